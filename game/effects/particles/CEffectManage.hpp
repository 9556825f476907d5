// Marks on the ground while a skill is aimed: how far it reaches, around the hero, and where it will land, under the
// finger. The table SkillEffectContent says when they show, and for how long.
#pragma once

#include "engine/scene/Object.hpp"

#include <map>
#include <memory>

namespace game {

class CObject;
struct SkillEffectContent;

enum class eAvatarEffect : uint8_t { None = 0, SkillSelectRange = 1, Projector = 2 };

class CEffectManage {
public:
    CEffectManage();
    ~CEffectManage();
    // In the place of the last one of its kind. `reach` is how far a skill goes, in metres; 0: as the mark was drawn.
    void SetEffect(uint32_t dwEffectID, engine::Object& avatar, float reach = 0);
    void Update(); // once a frame
    void Release();

private:
    struct Mark {
        const SkillEffectContent* row;
        std::unique_ptr<CObject> object;
        double start; // game time
        float reach;
    };
    bool Shows(const Mark& mark) const;
    void PutAroundHero(const Mark& mark) const;
    void PutUnderFinger(const Mark& mark) const;

    std::map<eAvatarEffect, Mark> m_EffectDict;
    engine::Ref<engine::Object> m_pAvatar;
};

} // namespace game
