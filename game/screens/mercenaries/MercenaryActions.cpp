// What the buttons below a mercenary do.
#include "engine/base/Text.hpp"
#include "engine/ui/Touch.hpp"
#include "game/core/Common.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/mercenaries/MercenaryMediator.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/world/town/CPlayer.hpp"

namespace game {

namespace {

// Stored as the fight position when no mercenary fights, so no place in the roster may have this
// number.
constexpr uint8_t Nobody = 255;

std::string ColoredName(const MercenaryContent& row) {
    return InQualityColor(Common::GetText(row.Name), row.Quality);
}

} // namespace

void MercenaryMediator::OnClickEvolve() {
    // Cost holds the material's id and then its amount, hence the test for two entries. Without a
    // row or a known material there is no question at all.
    const MercenaryContent* const row = MercenaryProfile::RowOf(m_currData);
    const ItemContent* const material =
        row && row->Cost.size() > 1 ? HolderManager::m_ItemHolder.GetStaticInfo(row->Cost[0]) : nullptr;
    if (!material) {
        return;
    }
    // Kept for the answer, so the gold check names the same price as the question.
    const int32_t price = MercenaryManager::GetEvolvePrice(*m_currData);
    Ask(Common::GetTextS(Texts::AskToEvolve, ColoredName(*row), row->Cost[1], Common::GetText(material->Name), price),
        [this, price] {
            using enum MercenaryManager::Evolving;
            switch (MercenaryManager::GetInst().EvolveMercenary(m_currData)) {
            case Done:
                // The order matters: InitData draws the details without a new star, and the second
                // call draws them again with the burst. The other way round the burst would be
                // replaced at once.
                InitData();
                InitMercenaryInfo(m_currData, true);
                // Reloads whoever fights, who need not be the one that has just evolved.
                CPlayer::GetInst().ReloadMercenary(MercenaryManager::GetInst().GetCurrFightMercenary());
                Succeed(Texts::Evolved);
                break;
            case StarNotFull:
                Refuse(Texts::FirstFillThisStar);
                break;
            case TooLittleMaterial:
                Refuse(Texts::NoMaterialToEvolve);
                break;
            case TooLittleGold:
                Player().CheckGold(-price, this);
                break;
            default:
                break;
            }
        });
}

void MercenaryMediator::OnClickPromotion() {
    Ask(Common::GetText(Texts::AskForTrial), [this] {
        // Only the missing token is reported here; other results pass without a message.
        if (MercenaryManager::GetInst().JoinMercenaryTrial(m_currData) == MercenaryManager::Trial::NoPass) {
            Refuse(Texts::NeedsPromotionToken);
        }
    });
}

void MercenaryMediator::OnClickFight() {
    if (!m_currData || engine::Touch::Again()) { // it would undo the first one
        return;
    }
    AvatarData& hero = Hero();
    // The button is a switch: for the one who fights it stores Nobody and takes the model away,
    // for another it stores his position and loads him. InitData then renews the mark in the
    // roster and the button's text.
    const bool fights = hero.MercenaryFightPos() == m_currData->Pos();
    hero.MercenaryFightPos = fights ? Nobody : m_currData->Pos();
    CPlayer::GetInst().ReloadMercenary(fights ? nullptr : m_currData);
    InitData();
}

void MercenaryMediator::OnClickFire() {
    const MercenaryContent* const row = MercenaryProfile::RowOf(m_currData);
    if (!row) {
        return;
    }
    // Taken before the question, because the farewell is said after InitData, when m_currData is
    // already somebody else or nobody.
    const std::string name = ColoredName(*row);
    Ask(Common::GetTextS(Texts::AskToDismiss, name), [this, name] {
        // Has to be asked before the dismissal, while the fighter can still be compared with the
        // chosen one.
        const bool fought = MercenaryManager::GetInst().GetCurrFightMercenary() == m_currData;
        if (!MercenaryManager::GetInst().FireMercenary(m_currData)) {
            // Nothing has changed when the dismissal fails, so the roster and the town stay as
            // they are.
            return;
        }
        InitData();
        if (fought) {
            CPlayer::GetInst().ReloadMercenary(nullptr);
        }
        Say(Common::GetTextS(Texts::MercenaryHasLeft, name));
    });
}

void MercenaryMediator::OnClickRefreshSkill() {
    Ask(Common::GetText(Texts::AskToDrawSkills), [this] {
        using enum MercenaryManager::Training;
        const MercenaryManager::Training answer = MercenaryManager::GetInst().RefreshSkill(m_currData);
        if (answer == Done) {
            // The details are enough here, since the roster shows only name, level and who fights.
            InitMercenaryInfo(m_currData); // its numbers are others, too
            Succeed(Texts::NewSkillsDrawn);
        } else if (answer == NoItem) {
            Refuse(Texts::NoTokenOfMemories);
        }
    });
}

} // namespace game
