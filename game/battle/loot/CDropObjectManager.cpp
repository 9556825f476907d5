/*
 * Makes the things that enemies or scripts leave behind, keeps them by index and moves them each
 * frame until they are his. An item's tables decide its look and its way of coming; gold that
 * flies straight goes to one shared DropGoldEx instead of becoming a thing of its own. Things
 * report their end through a delete list, which the next update works off. When the loot is to be
 * gathered, ComeToHim sets a flag that GiveRest reads, and Release puts everything back to the
 * start.
 */
#include "game/battle/loot/CDropObjectManager.hpp"

#include "engine/scene/Object.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/loot/CBaseDropObject.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ScriptTables.hpp"
#include "game/tables/SkillEnums.hpp"

namespace game {

namespace {

constexpr auto Gold = static_cast<int32_t>(DEFINE::ITEM_GOLD);

// What lies there, and how it behaves; without a row nothing does.
struct Look {
    const DropObjectContent* row = nullptr;
    std::string path;
};

// Equipment with a model comes first, then the item's own path. The row can still be null when a
// path is found, so callers test it.
Look LookOf(int32_t itemID) {
    constexpr uint32_t OfEquipment = 2001, OfItems = 2003;
    const EquipContent* const equip = EquipRow(itemID);
    const EquipModelContent* const model = equip ? equip->ModelLoader() : nullptr;
    if (model && !model->ModelPath.empty()) {
        return {HolderManager::m_DropObjectHolder.GetStaticInfo(OfEquipment), model->ModelPath.front()};
    }
    const ItemContent* const item = ItemRow(itemID);
    if (item && !item->m_path.empty()) {
        return {HolderManager::m_DropObjectHolder.GetStaticInfo(OfItems), item->m_path.front()};
    }
    return {};
}

} // namespace

// Asks for the coin's object before the first gold falls; without a row for gold nothing is
// loaded.
void CDropObjectManager::Init() {
    const Look coin = LookOf(Gold);
    if (coin.row) {
        LoadHelp::LoadObject("", coin.path, LoadPriority::Normal, nullptr, false, true);
    }
}

void CDropObjectManager::CreateDropObject(int32_t itemID, int32_t count, engine::Vector3 position) {
    auto item = engine::MakeShared<ItemData>();
    item->ItemID = itemID;
    item->Num = count;
    CreateDropObject(item, position);
}

void CDropObjectManager::CreateDropObject(const engine::Ref<ItemData>& item, engine::Vector3 position) {
    const Look look = LookOf(item->ItemID());
    // Counted even when nothing is made, so indexes have gaps and do not tell how many things lie
    // there.
    ++m_nIndex;
    if (!look.row) {
        return;
    }
    if (look.row->AdsorbMode == eDropObjectAdsorbMode::LineChase && item->ItemID() == Gold) {
        // Made with the first gold, whose path and radius then serve for all later gold until
        // Release.
        if (!m_dropGoldEx) {
            m_dropGoldEx = std::make_unique<DropGoldEx>(look.path, look.row->Radius);
            // ComeToHim may have been called before any gold fell, so a new DropGoldEx has to
            // learn of it here.
            m_dropGoldEx->SetAllCome(m_allCome);
        }
        m_dropGoldEx->CreateGold(item->Num(), position + engine::Up * 2.0f);
        return;
    }
    std::unique_ptr<CBaseDropObject> thing;
    switch (look.row->AdsorbMode) {
    case eDropObjectAdsorbMode::LineChase:
        thing = std::make_unique<CLineChaseDropObject>(*look.row, item);
        break;
    case eDropObjectAdsorbMode::LineChaseAndCircle:
        thing = std::make_unique<CLineChaseAndCircleDropObject>(*look.row, item);
        break;
    default:
        return;
    }
    thing->Init(m_nIndex, look.path, position);
    // A load that fails at once only puts the index on the delete list, so adding the thing after
    // Init is early enough for its removal.
    m_Dict.Add(m_nIndex, std::move(thing));
}

// Equipment is passed on as the very item, with whatever data it carries; other items are reduced
// to their ID and number.
void CDropObjectManager::AddBooty(const engine::Ref<ItemData>& item) {
    if (item->ItemID() == Gold) {
        Player().AddGold(item->Num(), false);
    } else if (HolderManager::m_EquipHolder.GetStaticInfo(item->ItemID())) {
        ItemManager::GetInst().AddEquip(item);
    } else {
        ItemManager::GetInst().AddItem(item->ItemID(), item->Num());
    }
}

void CDropObjectManager::ShowGold(int32_t count) {
    const ActorBody& hero = Avatar::GetInst().Body();
    const engine::Object* const spine = hero.Bone("BP_Spine");
    if (spine) {
        FlywordMediator::GetInst().CreateGetGold(spine->GetTransform().Position(), static_cast<uint32_t>(count));
        CParticleManager::GetInst().CreateBindEffect(DEFINE::AVATAR_PICKUP_GOLD_ID, *hero.Model());
    }
}

void CDropObjectManager::Update() {
    // Things ask for removal while the loop below runs over m_Dict, and erasing them there would
    // break it. So they go here, a frame later, and in a pause too.
    for (const int32_t index : std::exchange(m_deleteList, {})) {
        m_Dict.Remove(index);
    }
    if (m_dropGoldEx) {
        m_dropGoldEx->Update();
    }
    if (FightClock::IsPaused()) {
        return; // it waits for him as everything does
    }
    for (const auto& [index, thing] : m_Dict) {
        thing->Update();
    }
}

void CDropObjectManager::ComeToHim() {
    // Also holds for gold that falls later. The things in m_Dict do not fly because of it; it
    // counts for them only in GiveRest.
    m_allCome = true;
    if (m_dropGoldEx) {
        m_dropGoldEx->SetAllCome(true);
    }
}

void CDropObjectManager::GiveRest() {
    for (const auto& [index, thing] : m_Dict) {
        // Without the flag he gets only what lies within its radius, and the rest stays. Give
        // merely notes the index for removal, so the loop remains valid.
        if (m_allCome || thing->IsNear()) {
            thing->Give();
        }
    }
    if (m_dropGoldEx) {
        m_dropGoldEx->GiveRest();
    }
}

void CDropObjectManager::Release() {
    m_Dict.Clear();
    // Must be emptied along with the index: numbering starts again, and an old 3 left in the list
    // would remove the new thing with index 3.
    m_deleteList.clear();
    m_dropGoldEx = nullptr;
    m_nIndex = 0;
    m_allCome = false;
}

} // namespace game
