// The moments at which an actor's skills strike, and what follows for whoever is struck. `bByScript` is that of
// UseSkillCommandArg.
#pragma once

#include "game/battle/skills/Commands.hpp"
#include "game/battle/skills/SkillRecords.hpp"

#include <optional>
#include <vector>

namespace game {

class ActorHits {
public:
    explicit ActorHits(CBaseNpc& npc) : m_npc(npc) {}
    void Clear(); // the actor leaves the battle

    // One moment of a skill.
    struct HitFrame {
        const SkillContent* skill = nullptr;
        bool bByScript = false;
        std::optional<UseSkillInfo> info;
        HitResultCallback callback;
    };
    void AttackResult(const HitFrame& frame); // unless the actor is busy with something else by now
    // Everybody in its area, or one of them. False: it is not for him.
    void HitResultWithoutTarget(const SkillContent& skill, const UseSkillInfo* info,
                                const HitResultCallback& callback = {}, bool bByScript = false);
    bool HitResult(const SkillContent& skill, CBaseNpc& target, bool mute = false, bool bByScript = false);

    void BeHit(uint32_t defenceID, CBaseNpc& attacker, const SkillContent* skill, bool mute, bool bByScript);

    // The next hit of a skill is told, once.
    void Listen(SkillHitResult hook) { SkillResultList.push_back(std::move(hook)); }
    void Listen(SkillHitWithoutTarget hook) { ScriptSkillHitList.push_back(std::move(hook)); }

private:
    bool StillStrikes(const HitFrame& frame) const;
    void Dodge(bool bByScript);

    CBaseNpc& m_npc;
    std::vector<SkillHitResult> SkillResultList;
    std::vector<SkillHitWithoutTarget> ScriptSkillHitList;
};

} // namespace game
