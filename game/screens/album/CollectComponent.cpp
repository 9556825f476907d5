/*
 * One card of the monster collection: it shows the monster, the quality reached and the souls held
 * towards the next one. The constructor connects the buttons and draws both halves, of which
 * ShowMonster draws what stays the same and ShowQuality what depends on progress. A click on the
 * add button asks CollectManager to raise the quality and turns its answer into an effect or a
 * message.
 */
#include "game/screens/album/CollectComponent.hpp"

#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/growth/CollectManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/screens/album/CollectInfoMediator.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"

namespace game {

CollectComponent::CollectComponent(CPanel& panel, const CollectContent& monster, Handler<> onRaised)
    : WidgetHolder(panel), m_monster(monster), m_onRaised(std::move(onRaised)) {
    btn_click->SetClickDelegate([this] { CollectInfoMediator::GetInst().SetInfo(m_monster); });
    btn_add->SetClickDelegate([this] { OnClickAdd(); });
    ShowMonster();
    ShowQuality();
}

void CollectComponent::ShowMonster() {
    const MonsterContent* const row = HolderManager::m_MonsterHolder.GetStaticInfo(m_monster.MonsterID);
    // A monster without a table row leaves the name empty and the boss mark hidden.
    lab_name->SetText(row ? Common::GetText(row->NpcName) : "");
    spr_isBoss->SetActive(row && row->IsBoss);
    if (const CollectLockContent* const page = CollectManager::GetPage(m_monster.Race)) {
        UITool::LoadIconTexture(*tex_quality, page->Racebg, eResType::Public);
    }
    // Set before the model is requested, so the placing is not missed if loading completes at
    // once.
    npcLoading.loadComplete = [this] { npcLoading.Place(m_monster.CameraPos, {0, 180, 0}); };
    npcLoading.CreatNpc(m_monster.MonsterID, NpcLoading::Monster);
}

void CollectComponent::ShowQuality() {
    const int32_t quality = CollectManager::GetQuality(m_monster.Key);
    const int32_t next = CollectManager::GetNextQuality(quality);
    // 0 means that no higher quality is left, so there is no needed number to show or divide by.
    if (next == 0) {
        lab_process->SetText("Max");
        bar_process->SetValue(1);
    } else {
        const int32_t held = ItemManager::GetInst().GetItemNum(m_monster.ItemID);
        const int32_t needed = CollectManager::GetNeedNum(next, m_monster.IsBoss);
        lab_process->SetText(engine::Concat(held, " / ", needed));
        // As whole numbers, 3 held of 10 needed would give 0; as floats they fill 0.3 of the bar.
        bar_process->SetValue(static_cast<float>(held) / static_cast<float>(needed));
    }
    btn_add->SetGrayscale(next == 0);

    const std::vector<std::string> bonus = Common::GetTechStr(CollectManager::GetAttr(m_monster, quality));
    lab_attr->SetText(bonus.empty() ? "" : bonus.front());

    // Qualities start at 1 and the names at index 0: quality 3 takes index 2. A monster not yet
    // collected has quality 0 and borrows the first frame, shown in grey.
    spr_quality->SetSprite(DEFINE::ITEM_FRAME_NAME[static_cast<size_t>(std::max(quality, 1) - 1)]);
    const bool isNew = quality == 0;
    spr_quality->SetGrayscale(isNew);
    spr_isBoss->SetGrayscale(isNew);
    tex_quality->SetGrayscale(isNew);
    npcLoading.SetGray(isNew ? 1 : 0);
}

void CollectComponent::OnClickAdd() {
    using enum CollectManager::Raising;
    switch (CollectManager::GetInst().QualityUp(m_monster.Key)) {
    case Done:
        // The owner is told before the effect starts. The card does not redraw its own numbers
        // here.
        m_onRaised();
        Celebrate();
        break;
    case TooFewSouls:
        Refuse(Texts::NotEnoughSouls);
        break;
    case Highest:
        Succeed(Texts::AtHighestQuality);
        break;
    case Unknown:
        break;
    }
}

void CollectComponent::Celebrate() {
    constexpr uint32_t RisingSoul = 10004201; // UIEffectContent
    // The former effect is released first, so that quick raises do not pile up effects on the
    // card.
    spr_quality->ReleaceParticle();
    spr_quality->CreateParticle(RisingSoul, [](CUIEffectLoading& soul) { // as large as the card
        soul.EffectObj()->GetTransform().SetLocalPosition({0, -18.98f, 0});
        soul.EffectObj()->GetTransform().SetLocalScale({1.24f, 1.27f, 1});
    });
}

} // namespace game
