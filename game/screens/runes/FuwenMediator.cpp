/*
 * Lists all runes of the table and lets those the hero has be given up for their stones. Each row
 * is handed a position, finds the rune there and draws it as known or unknown from the hero's
 * list. Giving one up goes through a question to FuwenManager; on success the stones are shown as
 * awards, the news of health and mana goes out and the row is redrawn.
 */
#include "game/screens/runes/FuwenMediator.hpp"

#include "game/core/Common.hpp"
#include "game/features/News.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/hero/PlayerInfoMediator.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

// --- a rune ---

FuwenComponent::FuwenComponent(CPanel& panel) : CBaseComponent(panel) {
    btn_clear->SetClickDelegate([this] { OnClickClear(); });
}

void FuwenComponent::InitData(int index) {
    // The table is walked to reach a position: for index 2, two runes are passed and the third is
    // drawn. An index beyond the end leaves the row as it was.
    for (const auto& [id, rune] : HolderManager::m_FuwenHolder.GetDict()) {
        if (index-- == 0) {
            SetAttr(rune);
            return;
        }
    }
}

void FuwenComponent::SetAttr(const FuwenContent& rune) {
    // Stored even for an unknown rune, before the early return, because OnClickClear compares it
    // later to learn what the row shows by then.
    m_fuwenID = rune.Key;
    const std::vector<int32_t> active = Hero().FuwenList();
    const bool isKnown = std::ranges::find(active, rune.Key) != active.end();
    lab_attr->ShowGroup(isKnown);
    Panel()->ShowChild("unknow", !isKnown);
    if (!isKnown) {
        return;
    }
    lab_attr->SetText(FuwenManager::GetInst().GetFuwenDescribe(rune.Key));
    // The order must be that of m_stones, red, green, blue, or icons and tips land on the wrong
    // pictures.
    const int32_t stones[] = {rune.RedItemID, rune.GreenItemID, rune.BlueItemID};
    for (size_t i = 0; i < std::size(stones); ++i) {
        UITool::LoadIconTexture(*m_stones[i], UITool::IconOf(stones[i]), eResType::ItemOrEquip, true);
        ItemTipMediator::ShowWhileHeld(*m_stones[i], stones[i], 1);
    }
}

void FuwenComponent::OnClickClear() {
    const int32_t cost = FuwenManager::GetInst().GetClearCost(m_fuwenID);
    // The answer comes later, when the row may be gone or show another rune. So the id is saved
    // now, and the clearing works from it and not from the row.
    Ask(Common::GetTextS(Texts::AskToTakeStonesBack, cost), [self = engine::Ref(this), id = m_fuwenID] {
        const FuwenManager::Clearing result = FuwenManager::GetInst().ClearFuwen(id);
        const FuwenContent* const rune = HolderManager::m_FuwenHolder.GetStaticInfo(id);
        if (result == FuwenManager::Clearing::TooFewDiamonds) {
            Refuse(Texts::NoDiamondsForStones);
        } else if (result == FuwenManager::Clearing::Done && rune) {
            for (const int32_t stone : {rune->BlueItemID, rune->RedItemID, rune->GreenItemID}) {
                HUDAwardMediator::GetInst().ShowAward(stone, 1, 1);
            }
            UIManager::GetInst().Tell(News::UpdateHpAndMp);
            // Redraws only a row that still exists and still shows this rune; the awards and the
            // news above do not depend on it.
            if (self && self->m_fuwenID == id) {
                self->SetAttr(*rune);
            }
        }
    });
}

// --- the screen ---

void FuwenMediator::UpdatePanel() {
    constexpr int MostRows = 8; // two more than can be seen
    BaseMediator::UpdatePanel();
    BlurBehind(eUICameraType::OrthographicTwo);
    m_fuwenList.ShowLong(static_cast<int>(HolderManager::m_FuwenHolder.GetDict().Size()), MostRows);
}

void FuwenMediator::Close(CButton* source) {
    // Read before the base class closes the screen. Otherwise a Close on a screen that is already
    // shut would start the effect of the hero's screen once more.
    const bool wasOpen = IsOpen();
    BaseMediator::Close(source);
    if (wasOpen && PlayerInfoMediator::GetInst().IsOpen()) {
        PlayerInfoMediator::GetInst().OpenEffect(); // its own blur again
    }
}

} // namespace game
