// The skills that an actor has, and what a skill in flight carries along.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"
#include "game/core/time/FightClock.hpp"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace game {

class CBaseNpc;
struct SkillContent;
struct SkillUpContent;

// A skill's level, together with its row.
class CSkillupInfo {
public:
    CSkillupInfo(int32_t level, const SkillUpContent* loader, CBaseNpc* pNpc); // a missing row is logged

    const SkillUpContent* SkillUpLoader() const { return skilluploader; } // may be nullptr
    int32_t SkillLevel() const { return m_skillupLevel; }
    void ChangeSkillLevel(int32_t level) { m_skillupLevel = level; }

    int32_t TotalSkillLevel() const; // with what the owner's attributes add
    float GetAttrPromotion() const;  // what the level adds to the skill's numbers, a fraction
    int32_t GetCostValue() const;

private:
    int32_t m_skillupLevel;
    const SkillUpContent* skilluploader;
    engine::Ref<CBaseNpc> m_pNpc;
};
using SkillupInfoPtr = std::shared_ptr<CSkillupInfo>; // buffs and auras may outlive the skill

// A skill that is used.
class CInitiativeSkill {
public:
    explicit CInitiativeSkill(uint32_t uiSkillID, SkillupInfoPtr skillupInfo = nullptr);
    // Another step of a chain; the cooldown runs on. Nothing happens without such a row.
    void SetSkill(uint32_t uiSkillID, SkillupInfoPtr skillupInfo = nullptr);
    void SetLevel(int32_t level);

    float CD() const; // seconds left
    void SetCD(float seconds) { m_CDTimer.SetTimer(seconds); }

    uint32_t GetSkillID() const;                                            // 0 without a row
    const SkillContent* GetSkillInfo() const { return m_pSkillInfo; }       // nullptr without a row
    const SkillupInfoPtr& GetSkillUpInfo() const { return m_pSkillupInfo; } // monsters' skills have none
    uint32_t GetSkillUpID() const;

private:
    const SkillContent* m_pSkillInfo = nullptr;
    SkillupInfoPtr m_pSkillupInfo;
    FightTimer m_CDTimer;
};

// One that works by itself.
class CUnActiveSkill {
public:
    explicit CUnActiveSkill(SkillupInfoPtr skillupInfo) : m_pSkillupInfo(std::move(skillupInfo)) {}

    bool IsCD();
    void SetCD(); // as its row says
    void SetCD(float seconds) { m_pTimer.SetTimer(seconds); }
    float GetCD() const { return m_pTimer.GetLeftTime(); }

    const SkillupInfoPtr& GetSkillUpInfo() const { return m_pSkillupInfo; }
    uint32_t GetSkillUpID() const;

    int32_t KillMonsterNum = 0; // since its last kill script

private:
    SkillupInfoPtr m_pSkillupInfo;
    FightTimer m_pTimer;
};

// What a script wants to hear of the next hit of a skill: who was hit, and whether he dodged.
struct SkillHitResult {
    uint32_t loaderKey = 0; // SkillContent
    std::function<void(CBaseNpc& target, bool dodged)> callback;
};

// The same at the moment of the hit, whether or not there is anybody: the place.
struct SkillHitWithoutTarget {
    uint32_t loaderKey = 0;
    std::function<void(engine::Vector3 point)> callback;
};

} // namespace game
