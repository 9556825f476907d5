/*
 * Leads the player from the loaded stage through one hero after the other to the town or back to
 * the title. SetSelectRole stores the shown id in m_curSelectRole, and texts, skills and lock are
 * then read from that hero's table row. The account's list of unlocked heroes decides the lock: a
 * purchase adds to the list, Update sees that its size has changed, and CheckLocked draws the
 * buttons again. Open loads the stage, and both ways out release it.
 */
#include "game/screens/title/SelectRoleMediator.hpp"

#include "engine/base/Clock.hpp"
#include "engine/store/Store.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/CLoadingManager.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/objects/Factories.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/AchieveManager.hpp"
#include "game/features/shops/MoneyPrice.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/ScreensPort.hpp"
#include "game/screens/offers/HeroGiftMediator.hpp"
#include "game/screens/offers/SpecialHeroGiftMediator.hpp"
#include "game/screens/shared/LoadingCircleMediator.hpp"
#include "game/screens/tips/AttrTipMediator.hpp"
#include "game/screens/tips/SkillTipMediator.hpp"
#include "game/screens/title/MainMediator.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Ask.hpp"

namespace game {

using engine::Color;
using engine::Concat;
using engine::Vector3;

// --- opening ---

void SelectRoleMediator::Open(Handler<> callback) {
    // With the stage still there the panel opens at once: no new choice of hero and no opening
    // effect.
    if (m_stage.IsThere()) {
        ResourceMediator::Open(std::move(callback));
        return;
    }
    const int32_t last = Account().LastChooseHero();
    // The remembered id counts only if the table has such a row; otherwise the start hero takes
    // its place, so the lookups that follow find something.
    m_curSelectRole = HolderManager::m_PlayerHolder.Contains(last) ? last : DEFINE::START_AVATAR_ID;
    // StartEffect moves parts of the panel and opens the box on the stage, so it has to wait for
    // both: first the stage, then the panel.
    m_stage.Load([this, callback = std::move(callback)] {
        ResourceMediator::Open([this, callback] {
            StartEffect();
            callback();
        });
    });
}

// So that the next hero comes at once.
void SelectRoleMediator::Loading() {
    for (const auto& [id, hero] : HolderManager::m_PlayerHolder.GetDict()) {
        PreloadResources(hero.ModelPath);
        PreloadResources(LoadHelp::AnimatorPath(hero.ModelPath));
    }
}

void SelectRoleMediator::AddEvent() {
    ResourceMediator::AddEvent();
    btn_enterGame->SetClickDelegate([this] { OnEnterClick(); });
    // The arrows step by one id. SetSelectRole switches an arrow off where the neighbouring id has
    // no row, so heroes are reached only through consecutive ids.
    btn_left->SetClickDelegate([this] { SetSelectRole(m_curSelectRole - 1); });
    btn_right->SetClickDelegate([this] { SetSelectRole(m_curSelectRole + 1); });
    btn_lock->SetClickDelegate([this] { OnClickLock(); });
    btn_heroGift->SetClickDelegate([] { HeroGiftMediator::GetInst().Open(); });

    // The order of m_attributes must match the enum: index 0 is ATTR_STRENGTH, index 2 is
    // ATTR_STRENGTH + 2.
    for (size_t i = 0; i < m_attributes.size(); ++i) {
        AttrTipMediator::ShowWhileHeld(*m_attributes[i].button, EnumAttr::ATTR_STRENGTH + static_cast<int32_t>(i));
    }
}

void SelectRoleMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    UITool::LoadIconTexture(*tex_skillbg, "title_ration", eResType::Public);
    if (const PlayerContent* const hero = ShownHero()) {
        ShowWhoItIs(*hero); // the name comes before the hero
    }
    CheckLocked();
}

// A pack may have brought a hero.
void SelectRoleMediator::Update() {
    // CheckLocked stores the new size, so a change of the list is handled once and not at every
    // call.
    if (m_unlocked != Account().UnlockHeroList().size()) {
        CheckLocked();
        // This can only hide the button. Showing it is left to OfferHeroGift, which also asks
        // whether payment is possible.
        btn_heroGift->SetActive(btn_heroGift->IsActive() && CheckPopupHeroGift());
    }
}

// The box springs open; then hero and buttons come, and what there is to read slides in.
void SelectRoleMediator::StartEffect() {
    constexpr Vector3 Outside{1000, 0, 0}, Place{255, 0, 0}, Turned{0, 35, 0};
    constexpr auto Method = engine::Tween::Easing::EaseIn;
    SetSomebtnActive(false);
    if (engine::Object* const column = FindChild("right")) {
        column->GetTransform().SetLocalAngles(Turned);
        // The column travels for 0.8 seconds, while its fade waits 0.5 and lasts 0.3, so both end
        // together.
        Panel()->GetTweenPosition().Begin(column, Outside, Place, 0.8f, 0, Curve::AddCurve, Method);
        twAlpha.Begin(column, 0, 1, 0.3f, 0.5f, Curve::AddCurve, Method);
        twAlpha.Tween()->SetValue(0); // until the delay is over
    }
    UIManager::GetInst().IsLockWiskEvent(true, this);
    // The lock taken above in this panel's name must be given back here, at 0.55 seconds, when the
    // browsing buttons return.
    BrioCallBackManager::GetInst().AddCallBack(0.55f, [this] {
        SetSomebtnActive(true);
        UIManager::GetInst().EndLockOf(*this);
    });
    m_stage.OpenBox([this] { OnStartEffectFinished(); });
}

void SelectRoleMediator::OnStartEffectFinished() {
    LoadingCircleMediator::GetInst().Close();
    // The id is the one Open chose. The call is still needed, since it creates the first avatar,
    // sets the arrows and fills in attributes and skills.
    SetSelectRole(m_curSelectRole);
    OfferHeroGift();
}

void SelectRoleMediator::SetSomebtnActive(bool bActive) {
    const std::initializer_list<CElementBase*> browsing = {&*btn_pay,  &*btn_left,  &*btn_right,   &*btn_back,
                                                           &*lab_name, &*lab_level, &*tex_skillbg, &*lab_globalSkill};
    for (CElementBase* const widget : browsing) {
        widget->SetActive(bActive);
    }
    // The pack's button is hidden with the others but does not return with them, because it
    // depends on an offer being open.
    if (!bActive) {
        btn_heroGift->SetActive(false);
    }
}

// --- who is shown ---

const PlayerContent* SelectRoleMediator::ShownHero() const {
    // Gives nullptr for an id without a row, so callers test the result before they use it.
    return HolderManager::m_PlayerHolder.GetStaticInfo(m_curSelectRole);
}

void SelectRoleMediator::SetSelectRole(int32_t heroID) {
    m_curSelectRole = heroID;
    // Contains looks without logging, so trying the ids beyond both ends leaves no error in the
    // log, as GetStaticInfo would.
    btn_left->SetEnabled(HolderManager::m_PlayerHolder.Contains(heroID - 1));
    btn_right->SetEnabled(HolderManager::m_PlayerHolder.Contains(heroID + 1));
    m_stage.CreateAvatar(heroID);
    if (const PlayerContent* const hero = ShownHero()) {
        ShowWhoItIs(*hero);
        ShowAttributes(*hero);
        ShowSkills(*hero);
        CheckLocked();
        OfferSpecialHeroGift(*hero);
    }
}

void SelectRoleMediator::ShowWhoItIs(const PlayerContent& hero) {
    const auto unlocked = Account().GetUnlockHeroData(hero.Key);
    // A hero that the player does not have is shown at level 1.
    const int32_t level = unlocked ? unlocked->HeroLevel() : 1;
    lab_name->SetText(Common::GetText(hero.NpcName));
    lab_level->SetText(Concat("LV ", level));
    lab_describe->SetText(Common::GetText(hero.Describe));

    // What every hero gets once this one has come far.
    const bool given = level >= DEFINE::GLOBAL_HERO_SKILLUP_LEVEL;
    const SkillUpContent* const blessing = HolderManager::m_SkillUpHolder.GetStaticInfo(hero.GlobalSkillID);
    // The text is that of level 1 for every hero; only the colour and the grey background tell
    // whether the blessing is already given.
    lab_globalSkill->SetText(blessing ? SkillManager::GetSkillDesArgs(*blessing, 1) : "");
    lab_globalSkill->SetColor(given ? Color{1, 1, 1, 1} : Color::FromBytes(190, 190, 190));
    tex_skillbg->SetGrayscale(!given);
}

void SelectRoleMediator::ShowAttributes(const PlayerContent& hero) {
    const Color main = Color::FromBytes(0, 255, 0), other = Color::FromBytes(253, 224, 115);
    const FloatList* const values[] = {&hero.Strength, &hero.Agility, &hero.Intelligence};
    for (size_t i = 0; i < m_attributes.size(); ++i) {
        // MainAttr counts from 1 while i counts from 0: a MainAttr of 2 colours index 1, agility,
        // green.
        m_attributes[i].key->SetColor(hero.MainAttr == i + 1 ? main : other);
        if (const FloatList& value = *values[i]; value.size() == 2) { // at level 1, and for each further one
            // The codes in brackets colour only the growth: for the values 20 and 2, the 20 keeps
            // the label's colour and the + 2 turns green.
            m_attributes[i].value->SetText(Concat(value[0], "[00ff00] + ", value[1], "[-]"));
        }
    }
}

void SelectRoleMediator::ShowSkills(const PlayerContent& hero) {
    using Kind = SkillTipMediator::Kind;
    // Talent and skills share these steps. Without a row the icon name is empty and the tip
    // receives nullptr.
    const auto show = [](const Skill& skill, int32_t id, eResType icons, Kind kind) {
        const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(id);
        UITool::LoadIconTexture(*skill.icon, row ? row->SkillIcon : "", icons);
        SkillTipMediator::ShowWhileHeld(*skill.button, row, 1, kind);
    };
    show(m_tianfu, hero.Tianfu, eResType::ItemOrEquip, Kind::HeroTalent);
    for (size_t i = 0; i < m_skills.size(); ++i) {
        // Slots beyond the hero's list get id 0, which finds no row and logs nothing. With two
        // skills, the third slot is set this way instead of keeping the previous hero's skill.
        show(m_skills[i], i < hero.SkillList.size() ? hero.SkillList[i] : 0, eResType::Skill, Kind::Skill);
    }
}

// --- whether it may be played ---

void SelectRoleMediator::CheckLocked() {
    const PlayerContent* const hero = ShownHero();
    if (!hero) {
        return;
    }
    // A hero whose condition has been met counts as unlocked even if the account does not list it
    // yet; the next step then enters it there. Showing the hero is thus enough to receive it.
    const bool locked = Player().IsHeroLocked(hero->Key) && !IsEarned(*hero);
    if (!locked) {
        Account().AddUnlockHero(hero->Key);
    }
    // Read after the entry above, so that Update does not take this method's own addition for a
    // new change.
    m_unlocked = Account().UnlockHeroList().size();
    btn_lock->ShowGroup(locked);
    btn_enterGame->ShowGroup(!locked);
    if (!locked) {
        return;
    }
    const bool forDiamonds = hero->UnLockCondition == eUnlockHeroType::Diamond;
    lab_costNum->ShowGroup(forDiamonds);

    const std::string notYet = Common::GetText(Texts::Locked);
    // UnLockArg changes its meaning with the condition: an achievement's id, a price in diamonds,
    // a total paid or the id of a shop row.
    switch (hero->UnLockCondition) {
    case eUnlockHeroType::Achieve: {
        const AchieveContent* const feat = HolderManager::m_AchieveHolder.GetStaticInfo(hero->UnLockArg);
        ShowLock(notYet, false,
                 Common::GetTextS(Texts::JoinsAfterAchievement, feat ? Common::GetText(feat->Name) : ""));
        break;
    }
    case eUnlockHeroType::Diamond:
        ShowLock(Common::GetText(Texts::Recruit), true, "");
        lab_costNum->SetText(hero->UnLockArg);
        break;
    case eUnlockHeroType::Sponsor:
        ShowLock(notYet, false, Common::GetTextS(Texts::JoinsAfterSupport, hero->UnLockArg));
        break;
    case eUnlockHeroType::Signin:
        ShowLock(notYet, false, Common::GetText(Texts::JoinsAtSeventhCheckIn));
        break;
    case eUnlockHeroType::Pay: {
        const ShopContent* const pack = HolderManager::m_ShopHolder.GetStaticInfo(hero->UnLockArg);
        ShowLock(Concat(Common::GetText(Texts::BuyFor), " ", pack ? MoneyPrice(*pack) : ""), true, "");
        break;
    }
    default:
        break;
    }
}

// Only achievements and the total paid can be checked from here. Heroes with other conditions stay
// locked until something enters them in the account's list.
bool SelectRoleMediator::IsEarned(const PlayerContent& hero) const {
    switch (hero.UnLockCondition) {
    case eUnlockHeroType::Achieve:
        return AchieveManager::GetInst().IsAchieveCompleted(hero.UnLockArg);
    case eUnlockHeroType::Sponsor:
        // Reaching the sum is enough: a total of 30 meets an argument of 30.
        return Account().TotalPay() >= hero.UnLockArg;
    default:
        return false;
    }
}

// An empty condition hides its label, as for heroes that are bought with the button itself.
void SelectRoleMediator::ShowLock(const std::string& button, bool usable, const std::string& condition) {
    btn_lock->SetText(button);
    btn_lock->SetUsable(usable);
    lab_lock->SetActive(!condition.empty());
    lab_lock->SetText(condition);
}

void SelectRoleMediator::OnClickLock() {
    const PlayerContent* const hero = ShownHero();
    if (!hero) {
        return;
    }
    if (hero->UnLockCondition == eUnlockHeroType::Pay) {
        if (hero->UnLockArg == DEFINE::HERO_GIFT_SHOP_ID) {
            HeroGiftMediator::GetInst().Open();
        } else {
            SpecialHeroGiftMediator::GetInst().Open();
        }
        return;
    }
    // What remains besides diamonds cannot be settled by a click.
    if (hero->UnLockCondition != eUnlockHeroType::Diamond) {
        return;
    }
    // The price goes in as a negative change: a hero for 300 asks about -300.
    if (!Player().CheckDiamond(-hero->UnLockArg, this, true)) {
        return;
    }
    const std::string question = Common::GetTextS(Texts::AskToRecruit, hero->UnLockArg, Common::GetText(hero->NpcName));
    // Id and price are copied, since the answer comes later and must concern the hero in the
    // question, whichever is shown by then.
    Ask(question, [this, id = hero->Key, price = hero->UnLockArg] {
        // The lock is tested again before paying; the order matters, for a hero unlocked in the
        // meantime must not cost diamonds.
        if (Account().IsHeroLocked(id) && PayDiamonds(price, this)) {
            Account().AddUnlockHero(id); // Update shows it
        }
    });
}

// --- the hero pack ---

bool SelectRoleMediator::CheckPopupHeroGift() const {
    const ShopContent* const pack = HolderManager::m_ShopHolder.GetStaticInfo(DEFINE::HERO_GIFT_SHOP_ID);
    // One owned hero among the goods is enough to end the offer. The first number of each list is
    // taken as a hero id, and empty lists are passed over.
    return pack && std::ranges::none_of(pack->GetItem, [](const BaseIntContent& goods) {
               return !goods.list.empty() && !Account().IsHeroLocked(goods.list[0]);
           });
}

// It opens by itself from the second visit on.
void SelectRoleMediator::OfferHeroGift() {
    constexpr const char* HeroGiftPopup = "HeroGiftPopUp"; // of the store: there was a first visit
    if (!CheckPopupHeroGift() || !SDKManager::GetInst().CanPay()) {
        return;
    }
    btn_heroGift->SetActive(true);
    // The first visit only leaves the mark and shows the button; later visits find the mark and go
    // on to open the pack.
    if (!engine::Store::Has(HeroGiftPopup)) {
        engine::Store::SetText(HeroGiftPopup, "0");
        return;
    }
    const eSDKType channel = SDKManager::GetInst().SDKType();
    const bool offersLate = channel == eSDKType::Huawei || channel == eSDKType::Oppo;
    // On two channels the pack opens by itself only after the waiting time; its button is there
    // before that.
    if (!offersLate || engine::Clock::RealTime() >= DEFINE::HUAWEI_GIFT_WAIT_TIME) {
        HeroGiftMediator::GetInst().Open();
    }
}

// Whoever costs diamonds may come with a pack as well.
void SelectRoleMediator::OfferSpecialHeroGift(const PlayerContent& hero) {
    // A ShopID of 0 means that no pack belongs to the hero. SetSelectRole asks each time, so
    // coming back to a locked hero opens the pack again.
    if (hero.UnLockCondition == eUnlockHeroType::Diamond && hero.ShopID != 0 && Account().IsHeroLocked(hero.Key) &&
        SDKManager::GetInst().CanPay()) {
        SpecialHeroGiftMediator::GetInst().Open();
    }
}

// --- the way out ---

void SelectRoleMediator::OnEnterClick() {
    Player().InitNewPlayerData(m_curSelectRole);
    // The new player data must carry the chosen id before anything is torn down. If not, panel and
    // stage stay, and the player can choose again.
    if (!Player().MyAvatarData || Player().MyAvatarData->PlayerID() != m_curSelectRole) {
        return; // the log says why
    }
    Close();
    m_stage.Release();
    PartnerFactory::GetInst().ClearAllMemory(true);
    WeaponFactory::GetInst().ClearAllMemory(true);
    UiSceneFactory::GetInst().ClearAllMemory(true);
    LoadHelp::RemoveAllSkillIcon();
    CLoadingManager::GetInst().JumpTo(
        eGameState::ChooseRole, eGameState::Home, [] { screensPort.CHomeLoading.EnterScene(); }, true);
}

void SelectRoleMediator::GoBack() {
    Close();
    // The menu is switched on in the callback, once the title is open; the stage goes only after
    // the title was asked for.
    MainMediator::GetInst().Open([] { MainMediator::GetInst().ShowMainMenu(true); });
    m_stage.Release();
}

} // namespace game
