// The player's hero in battle. There is one for the whole run; each battle begins with a new Init.
#pragma once

#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/thinking/NpcAI.hpp"
#include "game/core/Singleton.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/effects/particles/CEffectManage.hpp"

#include <map>

namespace game {

class Monster;

enum class eMouseClick { Onclick = 0, OnDoubleClick = 1, OnHoldClick = 2 };

class Avatar final : public BaseBattlePlayer, public SingletonObject<Avatar> {
public:
    bool Init(const NpcBirth& birth) override;
    void Discard() override {} // it stays for the next battle
    void SummonMercenary();    // the one that fights, beside the hero

    // --- the player's hand (actors/AvatarControl.cpp); points are in the world ---

    void Move(engine::Vector3 point); // towards it: runs, or steers a skill
    void Stand();                     // the stick was let go
    bool HandelClick(eMouseClick kind, engine::Vector3 point);
    bool UseSkillManully(uint32_t uiSkillType, engine::Vector3 turnDirection, bool bNewbieUse);
    bool InMouseControl = false; // led by hand since its last state began; automatic battle waits
    void ChangeAI(bool autoSkill);
    void PauseAvatarMove(bool pause); // a screen is open
    // Shows where a skill will go (SkillEffectContent), and how many metres far; 0 takes the marks away.
    void SetSkillEffect(uint32_t effectID, float reach = 0);

    // --- hits in a row ---

    void AddCombo();
    void ClearCombo();
    int32_t GetCombo() const { return m_wComboNum; }

    // --- arrows towards monsters that are far (actors/AvatarGuides.cpp) ---

    void CreateMonsterGuide(Monster& monster);
    void DeleteMonsterGuide(const Monster& monster);

    // --- skills of all that the hero has grown in (skills/HeroSkills.cpp) ---

    void ResetJewelSkillList(const std::vector<int32_t>& skills);
    void ResetEquipSkillList(const std::vector<int32_t>& skills);
    void ResetPhypleMapBuff();
    bool GetEquipQualityUp() const; // by luck: what drops now is one quality better
    void UpdateActiveSkills();      // it has learned, forgotten or bettered some while the fight waits
    void UpdateSkillPanel();        // the skill bar shows them

    // --- its life ---

    void LoadAI() override;
    void Update() override;
    void RrefeshHPComponent() override;
    void HpAdded() override;
    void MpChanged() override;
    void WasStruck(CBaseNpc& attacker, const SkillContent* skill) override;
    void HasDied(bool bNatural) override;
    void Resurrect(bool direct) override;
    void Release(eObjectDestroyType type) override;

protected:
    void LoadNpcCompleted(engine::Object& object) override;

private:
    bool OnClick(engine::Vector3 point);
    bool OnDoubleClick(engine::Vector3 point); // a roll
    bool OnHoldClick(engine::Vector3 point);
    void SetFollowCamera() const;
    void CollectSkills();
    NpcAI::SkillDict ActiveSkills();
    void ReplaceSkills(std::vector<int32_t>& present, const std::vector<int32_t>& next);
    void UpdateGuides();

    bool m_bDClickLocking = false; // in the middle of a roll
    FightTimer m_pRollTimer;
    engine::Vector3 m_avatarPosition{0}; // while a screen is open

    uint16_t m_wComboNum = 0;
    FightTimer m_ComboTimer;

    std::map<uint32_t, std::unique_ptr<CObject>> m_dgMosterGuideDict; // by the monster's index
    engine::Ref<engine::Object> m_goParentGuide;
    FightTimer m_guideTimer;

    CEffectManage m_effectManage;

    std::vector<int32_t> m_jewelSkillUpList; // SkillUpContent
    std::vector<int32_t> m_equipSkillList;
};

} // namespace game
