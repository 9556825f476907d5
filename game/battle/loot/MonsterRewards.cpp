// What the death of a monster brings: the stage, missions and achievements hear of it; an enemy's death pays gold,
// equipment, items and experience.
#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Mercenary.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/loot/CDropObjectManager.hpp"
#include "game/battle/loot/DropOdds.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/WeaponManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/AchieveManager.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/ScriptTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

namespace {

using Item = engine::Ref<ItemData>;

bool IsSoulItem(int32_t itemID) {
    // Equipment is ruled out by its id first, so the item table is not asked for it.
    const ItemContent* const row = IsEquipID(itemID) ? nullptr : HolderManager::m_ItemHolder.GetStaticInfo(itemID);
    return row && row->Sort == eItemType::Soul;
}

// Once its card has risen.
void TellFound(const Item& item, int32_t count) {
    BrioCallBackManager::GetInst().AddCallBack(
        2.6f, [item, count] { battlePort.BattleGetItemMediiator.AddItemList(item->ItemID(), item->Quality(), count); });
}

// Sold or split at once, as the player wishes. False: it is kept.
bool AutoDealEquip(const Item& equip) {
    constexpr uint8_t Sell = 1;
    constexpr uint8_t Split = 2;
    const CGameConfig& wishes = CGameConfig::GetInst();
    // Each quality from 2 to 8 has its own bit in the player's wish: quality 4 is 1 << 3 = 8. Any
    // other quality shares the lowest bit with 1.
    const int32_t flag = equip->Quality() >= 2 && equip->Quality() <= 8 ? 1 << (equip->Quality() - 1) : 1;
    if ((wishes.AutoSellQuality() & flag) == 0) {
        return false;
    }
    // If he wishes to split but the feature is not open, neither branch applies, and the piece is
    // kept instead of being sold against his wish.
    if (wishes.AutoSell() == Split &&
        OpenManager::GetInst().IsOpen(eOpenType::Tiejiang)) { // the wish may be an older hero's
        ItemManager::GetInst().SplitEquip(equip, true);
    } else if (wishes.AutoSell() == Sell) {
        Player().AddGold(ItemManager::GetInst().SellItem(equip, true), true);
    } else {
        return false;
    }
    // A piece that does not go into the bag has this called on it, here and in FindEquip when
    // there is no room.
    equip->deleteKey();
    return true;
}

// What is sold or split at once needs no room.
void FindEquip(const Item& equip, engine::Vector3 place, bool hasRoom) {
    // The wish is carried out before the room is looked at, so a full bag still lets pieces be
    // sold or split.
    if (!equip || AutoDealEquip(equip)) {
        return;
    }
    if (!hasRoom) {
        equip->deleteKey();
        Refuse(Texts::CannotCarryMore);
        return;
    }
    FlywordMediator::GetInst().CreateDropItem(place, equip);
    ItemManager::GetInst().AddEquip(equip);
    TellFound(equip, 1);
}

// At most one entry of the row: id, odds, and how many or how good.
const IntList* DrawDrop(const DropItemContent& row, const DropOdds& odds, int32_t battleType) {
    // A named list, not a temporary, lets the choice below refer to the table's lists without
    // copying them. DrawDrop returns a pointer into the list, which must outlive the call.
    static const IntListList none;
    const IntListList& entries = battleType == eBattleType::Protect     ? row.ProtectDrop
                                 : battleType == eBattleType::Forver    ? row.ForverDrop
                                 : battleType == eBattleType::PhypleMap ? row.MapDrop
                                                                        : none;
    const float luck = DropLuck();
    std::vector<const IntList*> candidates;
    for (const BaseIntContent& entry : entries) {
        if (entry.list.size() < 2) {
            continue;
        }
        // Soul items get their own rate on top of the general one, which is applied in the
        // comparison below.
        const double weight = static_cast<double>(luck * static_cast<float>(entry.list[1])) *
                              (IsSoulItem(entry.list[0]) ? odds.soulRate : 1);
        // The odds are parts of a million. An entry with 20,000, a luck of 1.5 and a rate of 1.2
        // reaches 36,000, a chance of about 3.6 percent.
        if (odds.rate * weight >= engine::Random::Below(1'000'000)) {
            candidates.push_back(&entry.list);
        }
    }
    // Every entry has its own draw, but one winner is picked among those that passed. A further
    // entry in a row therefore makes the others a little rarer.
    return candidates.empty() ? nullptr : engine::Random::Pick(candidates);
}

void CheckDropList(int32_t dropID, const DropOdds& odds, int32_t battleType, engine::Vector3 place) {
    // An id without a row pays nothing, and so does a battle type that has no list of its own in
    // the row.
    const DropItemContent* const row = HolderManager::m_DropItemHolder.GetStaticInfo(dropID);
    const IntList* const drop = row ? DrawDrop(*row, odds, battleType) : nullptr;
    if (!drop) {
        return;
    }
    const int32_t id = drop->front();
    // The third number is optional and counts as 1. For equipment it is the quality, for items the
    // number of pieces.
    const int32_t amount = drop->size() > 2 ? (*drop)[2] : 1;
    // The fraction is cut off: a count of 1.9 gives one more piece.
    const auto more = static_cast<int32_t>(odds.count);
    if (HolderManager::m_EquipHolder.Contains(id)) {
        // Asked once for all pieces of this drop, so the answer does not change while the loop
        // fills the bag.
        const bool hasRoom = !ItemManager::GetInst().IsBagFull(id);
        uint8_t quality = static_cast<uint8_t>(amount);
        for (int32_t i = 0; i < 1 + more; ++i) {
            // A raise stays for the pieces after it: from quality 3, three pieces that are all
            // raised come as 4, 5 and 6.
            quality += Avatar::GetInst().GetEquipQualityUp() ? 1 : 0;
            FindEquip(ItemManager::GetInst().MapDropEquip(id, quality), place, hasRoom);
        }
    } else if (HolderManager::m_ItemHolder.Contains(id) && ItemManager::GetInst().HasRoom(id, Texts::CannotCarryMore)) {
        // All pieces come as one gain: an amount of 2, one more and 3 extra souls make 6 of a soul
        // item, but 3 of any other.
        const int32_t count = amount + more + (IsSoulItem(id) ? static_cast<int32_t>(odds.soulCount) : 0);
        if (const Item item = ItemManager::GetInst().AddItem(id, count)) {
            TellFound(item, count);
        }
    }
}

// The rune effect that adds drops against a race; 0 for none.
int32_t RaceDrop(int32_t race) {
    using namespace eFuwenType;
    static const std::map<int32_t, int32_t> runes = {
        {ePhyleType::Renzu, RenzuExtraDrop},       {ePhyleType::Jingling, JinglingExtraDrop},
        {ePhyleType::Airen, AirenExtraDrop},       {ePhyleType::Shouren, ShouzuExtraDrop},
        {ePhyleType::Wangling, WanglingExtraDrop}, {ePhyleType::Chongzu, ChongzuExtraDrop},
        {ePhyleType::Emo, EmoExtraDrop},           {ePhyleType::Longzu, LongzuExtraDrop},
        {ePhyleType::Bianyi, BianyiExtraDrop},     {ePhyleType::Kuilei, KuileiExtraDrop},
        {ePhyleType::God, TianshiExtraDrop},
    };
    const auto found = runes.find(race);
    // The effect's value is not a strength here but the id of a drop row, which CheckDropItem
    // hands to CheckDropList.
    return found == runes.end() ? 0 : FuwenManager::GetInst().CheckFuwenEffect(found->second);
}

} // namespace

// --- death ---

void Monster::HasDied(bool bNatural) {
    // Runs the consequences of a death in order: blood, the promise of loot, then the guide, the
    // triggers, the progress, the summoner's list and the music. The loot itself is paid a moment
    // later through PayLoot.
    const MonsterModelContent* const model = m_pMonsterLoader->ModelLoader();
    if (model && model->BehitBlood) {
        Signs().CreateParticle(DEFINE::MONSTER_BEHIT_BLOOD_ID);
    }
    const int32_t battle = CurrBattleScene()->BattleType;
    // Loot is owed for a natural death of an enemy, and not in these three kinds of battle.
    if (bNatural && NpcGroup() == eNpcGroup::Evil && battle != eBattleType::Tower && battle != eBattleType::Challenge &&
        battle != eBattleType::Destiny) {
        m_owesLoot = true;
        // The random delay spreads the payment when several monsters die at the same moment. The
        // flag set above stays up until PayLoot takes it down.
        BrioCallBackManager::GetInst().AddCallBack(engine::Random::Between(0.1f, 0.2f),
                                                   [self = engine::Ref<Monster>(this)] {
                                                       // The monster may be gone when the time is up, so
                                                       // the reference is tested before it is used.
                                                       if (self) {
                                                           self->PayLoot();
                                                       }
                                                   });
    }
    Avatar::GetInst().DeleteMonsterGuide(*this);
    const bool isEnemy = NpcGroup() == eNpcGroup::Evil;
    TriggerManager::GetInst().NpcDead(NpcType(), isEnemy);
    if (isEnemy) {
        TellProgress(bNatural);
    }
    if (m_pSummoner) {
        // The summoner must not go on counting an ally that is dead.
        std::erase(m_pSummoner->AllyList, Index());
    }
    if (IsBoss()) {
        CurrBattleScene()->PlayMusic(); // the next one brings his own
    }
}

void Monster::TellProgress(bool bNatural) const {
    const int32_t id = m_pMonsterLoader->Key;
    // Missions leave out unnatural deaths and monsters whose summoner type is Normal. The
    // achievements below have no such condition and count every enemy that HasDied reports.
    if (bNatural && m_eSummonerType != SummonerType::Normal) {
        MissionManager& missions = MissionManager::GetInst();
        missions.UpdateMission(eMissionType::KillMonsterNum, 0);
        if (IsEliteMonster()) {
            missions.UpdateMission(eMissionType::KillElite, 0);
        } else if (IsLeaderMonster()) {
            missions.UpdateMission(eMissionType::KillLeader, 0);
        } else if (IsBoss()) {
            missions.UpdateMission(eMissionType::KillBoss, id);
        }
        missions.UpdateMission(eMissionType::KillMonster, id);
    }
    AchieveManager& achievements = AchieveManager::GetInst();
    // Here the loader's field decides, not IsBoss() as for the missions, and it is asked before
    // the ranks. A monster marked there counts as a boss even if it is a leader or an elite too.
    if (m_pMonsterLoader->IsBoss) {
        achievements.UpdateAchieve(eAchieveType::KillBoss, id);
    } else if (IsLeaderMonster()) {
        achievements.UpdateAchieve(eAchieveType::KillLeader, 1);
    } else if (IsEliteMonster()) {
        achievements.UpdateAchieve(eAchieveType::KillElite, 1);
    }
    achievements.UpdateAchieve(eAchieveType::KillMonster, 1);
}

// --- what it pays ---

void Monster::PayLoot() {
    // The flag is cleared before anything is paid, so a second call, from wherever it comes, pays
    // nothing.
    if (std::exchange(m_owesLoot, false)) {
        CheckDropItem();
    }
}

void Monster::CheckDropItem() {
    struct Payout {
        bool equips;
        int32_t luck;
        int32_t quality;
        int32_t goldPiles;
        float exp;
    };
    // The first test that holds decides, so the order matters for a monster to which several
    // apply. A boss, for example, brings equipment made with a luck of 1,000, 8 piles of gold and
    // eight times the experience.
    const Payout pays = IsEliteMonster()    ? Payout{true, 0, 0, 1, 3}
                        : IsLeaderMonster() ? Payout{false, 0, 0, 20, 5}
                        : IsRareMonster()   ? Payout{true, 1'000'000, 1, 1000, 1000}
                        : IsBoss()          ? Payout{true, 1000, 0, 8, 8}
                                            : Payout{false, 0, 0, 1, 1};
    const int32_t battle = CurrBattleScene()->BattleType;
    const Avatar& hero = Avatar::GetInst();
    const DropOdds odds = FindDropOdds(battle); // once for each death
    const engine::Vector3 place = Body().GetPosition();

    // In a PhypleMap battle equipment can come from the drop lists alone.
    if (pays.equips && battle != eBattleType::PhypleMap) {
        const bool hasRoom = !ItemManager::GetInst().IsBagFull(0);
        int32_t quality = pays.quality;
        // One piece is certain to be tried, and the whole part of the count adds more: a count of
        // 2 makes three.
        for (int32_t i = 0; i < static_cast<int32_t>(odds.count) + 1; ++i) {
            quality += hero.GetEquipQualityUp() ? 1 : 0;
            FindEquip(
                ItemManager::GetInst().CreateEquipExtra(Level(), pays.luck, quality, eDropBattleType::NormalBattle),
                place, hasRoom);
        }
    }
    for (const int32_t dropID : m_pMonsterLoader->DropList) {
        CheckDropList(dropID, odds, battle, place);
    }
    if (battle == eBattleType::PhypleMap) {
        const ChallengeContent* const challenge =
            HolderManager::m_ChallengeHolder.GetStaticInfo(Player().CurrChallengeID);
        const int32_t dropID = challenge ? RaceDrop(challenge->Phyple) : 0;
        if (dropID != 0) {
            // Just the count and the rate are passed on. The soul bonuses fall back to their
            // defaults, 1 and 0, so the map's soul entries do not raise what the rune adds.
            CheckDropList(dropID, {.count = odds.count, .rate = odds.rate}, battle, place);
        }
    }

    GiveExp(pays.exp);
    // Without a model no gold is dropped, while items and experience have been given all the same.
    if (Body().Model()) {
        DropGold(pays.goldPiles);
    }
}

// To the hero, his mercenary and his weapon.
void Monster::GiveExp(float factor) const {
    const bool onRoad = CurrBattleScene()->BattleType == eBattleType::Forver;
    const int32_t difficulty = onRoad ? Account().ForverDifficulty() : 0;
    // Level 30 at difficulty 2 with a factor of 8 gives 600 * 1.4 * 8 = 6,720. Off the road the
    // difficulty is 0 and changes nothing.
    const float exp = static_cast<float>(Level() * 20) * (static_cast<float>(difficulty) * 0.2f + 1) * factor;
    // Hero and mercenary start from the same experience, but each adds his own bonus: with 0.5 the
    // 6,720 become 10,080.
    const auto gain = [&](const CBaseNpc& npc) {
        return engine::ToInt32((npc.Numbers().GetAttr(EnumAttr::ATTR_GETEXP) + 1) * static_cast<double>(exp));
    };
    Player().AddExp(gain(Avatar::GetInst()), false);
    if (const Mercenary* const mercenary = CurrBattleScene()->GetMercenary(); mercenary && !mercenary->IsDead()) {
        MercenaryManager::GetInst().AddMercenaryExp(mercenary->MyMercenaryData(), gain(*mercenary));
    }
    // The weapon's gain does not depend on the monster: it is 1 plus the rune effect.
    WeaponManager::GetInst().AddWeaponExp(FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::WeaponSoulAdd) + 1);
}

// Every pile is worth the same.
void Monster::DropGold(int32_t piles) const {
    constexpr float Apart = 0.5f;
    // Drawn once, before the loop. Level 10 gives 22 to 55 a pile, level 99 gives 200 to 500, and
    // from 100 on the range stays at 500 to 600.
    const int32_t gold =
        Level() <= 99 ? engine::Random::Between(2 * Level() + 2, 5 * Level() + 5) : engine::Random::Between(500, 600);
    const double more = Avatar::GetInst().Numbers().GetAttr(EnumAttr::ATTR_GETGOLD) + 1;
    // These carry the place from one pile to the next, so they must live outside the loop. The
    // first pile lies at offset 0, 0.
    int x = 0, z = 0, ring = 0;
    for (int32_t i = 0; i < piles; ++i) {
        CDropObjectManager::GetInst().CreateDropObject(DEFINE::ITEM_GOLD, engine::ToInt32(gold * more),
                                                       Common::GetJiugongPosition(x, z, Body().GetPosition(), Apart));
        Common::GetNextOffset(x, z, ring);
    }
}

} // namespace game
