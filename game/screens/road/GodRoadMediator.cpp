/*
 * Draws the road from what GodRoadManager says is lit: one lamp for each row of the table, glowing
 * chains between lit lamps, and the count of stones. AddEvent makes the lamps in table order, and
 * CheckStatus later relies on that order to pair them with their rows. A tap on a lamp leads to a
 * refusal or a question; on yes, LearnRoad or ForgetRoad asks the manager to act and turns its
 * answer into a redraw or a message. No lit state is kept here apart from the list of chains that
 * glow.
 */
#include "game/screens/road/GodRoadMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/effects/placed/WayPointLines.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/tips/AttrTexts.hpp"
#include "game/screens/tips/GodRoadTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"
#include "game/ui/widgets/UIScrollNumber.hpp"
#include "game/world/previews/ViewControls.hpp"

namespace game {

REGISTER_SCREEN(GodRoadMediator);

using engine::Concat;

namespace {

constexpr uint8_t Small = 1; // the Sort of plain lamps
// The Sort of lamps that OnRoadClick refuses to light while ReliceManager already has a relic.
constexpr uint8_t OnlyOne = 3;

std::string StoneName() {
    const ItemContent* const stone = HolderManager::m_ItemHolder.GetStaticInfo(DEFINE::GOD_ROAD_ITEM_ID);
    // Without a table row for the stone the name is empty, and the texts are put together without
    // it.
    return stone ? Common::GetText(stone->Name) : std::string();
}

// UIEffectContent; 0 for chains that never glow.
uint32_t GlowOf(const std::string& chain) {
    // The mark may stand anywhere in the name, and suolian2 is looked for first: "suolian2_5"
    // gives 10003801, "suolian3_1" gives 10003802, and a name with neither gives 0.
    return chain.find("suolian2") != std::string::npos   ? 10003801
           : chain.find("suolian3") != std::string::npos ? 10003802
                                                         : 0;
}

} // namespace

// --- a lamp ---

GodRoadComponent::GodRoadComponent(CPanel& panel, const GodRoadContent& road, Handler<> onClick)
    : WidgetHolder(panel), m_road(road), m_button(this, Concat("(Button)", road.Key)),
      spr_active(this, Concat("(Sprite)", road.Key, "_a")) {
    m_button->SetClickDelegate(std::move(onClick));
    GodRoadTipMediator::ShowWhileHeld(*m_button, road);
}

void GodRoadComponent::SetActive(bool active) {
    // Plain lamps swap between two pictures. The others have one picture, which is greyed together
    // with the button while they are dark.
    if (m_road.Sort == Small) {
        spr_active->SetSprite(active ? "btn_craftsman_floor1" : "btn_craftsman_floor2");
    } else {
        m_button->SetGrayscale(!active);
        spr_active->SetGrayscale(!active);
    }
}

// --- the road ---

void GodRoadMediator::AddEvent() {
    ResourceMediator::AddEvent();
    lab_material->SetText("0");
    // If the label has no object, materialUiScroll stays empty and CheckStatus leaves out the
    // count.
    if (engine::Object* const label = lab_material->ElementObj()) {
        materialUiScroll = &label->GetOrAdd<UIScrollNumber>();
    }
    UITool::LoadIconTexture(*tex_material, UITool::IconOf(DEFINE::GOD_ROAD_ITEM_ID), eResType::ItemOrEquip);

    m_drag = FindChild("center/drag");
    if (engine::Object* const ground = FindChild("center/drag/ground")) {
        MoveRoadWith(*ground);
    }
    for (const auto& [roadID, row] : HolderManager::m_GodRoadHolder.GetDict()) {
        // The lamp and its click handler both keep a reference to this row beyond the loop, so the
        // rows must stay where they are for as long as the lamps live.
        const GodRoadContent& road = row;
        m_roadList.push_back(std::make_unique<GodRoadComponent>(*Panel(), road, [this, &road] { OnRoadClick(road); }));
        if (engine::Object* const button = m_roadList.back()->Button().ElementObj()) {
            // A drag may begin on a lamp as well as on the ground, so each button gets the same
            // control.
            MoveRoadWith(*button);
        }
    }
}

// The control sits on the object that is touched but moves m_drag, so AddEvent has to find m_drag
// before it calls this.
void GodRoadMediator::MoveRoadWith(engine::Object& touched) {
    auto& drag = touched.GetOrAdd<EasyDragCamera>();
    drag.dragTrans = m_drag;
    drag.rect = {-300, -1200, 600, 1200};
}

void GodRoadMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    CheckStatus();
    BlurBehind();
    // When IsReturning() holds, the road stays where the player dragged it; otherwise it starts
    // from the middle again.
    if (m_drag && !IsReturning()) {
        m_drag->GetTransform().SetLocalPosition({0, 0, 0});
    }
}

void GodRoadMediator::CheckStatus() {
    // The exchange empties the list while the old glows are taken off, because LightChains fills
    // it again below. Without this step, a chain would go on glowing after one of its lamps was
    // put out.
    for (const engine::Ref<CSprite>& chain : std::exchange(m_litChains, {})) {
        chain->ReleaceParticle();
    }
    // Walks the lamps in step with the table. This holds only while m_roadList has one lamp for
    // each row in the same order, as AddEvent builds it; an extra row would carry the iterator
    // past the end.
    auto lamp = m_roadList.begin();
    for (const auto& [roadID, road] : HolderManager::m_GodRoadHolder.GetDict()) {
        const bool isLit = GodRoadManager::GetInst().IsRoadActive(roadID);
        (*lamp++)->SetActive(isLit);
        if (isLit) {
            LightChains(road);
        }
    }
    if (materialUiScroll) {
        materialUiScroll->StartScroll(ItemManager::GetInst().GetItemNum(DEFINE::GOD_ROAD_ITEM_ID));
    }
}

// Conditions and Suolians run side by side: entry i of a group names another lamp, and the same
// entry in Suolians names the chain to it. The caller has checked that this lamp burns, so a chain
// glows when the other one burns too. Entries without a partner are passed over: with lamps {3, 4}
// and a single chain, only lamp 3 is looked at.
void GodRoadMediator::LightChains(const GodRoadContent& road) {
    for (size_t group = 0; group < std::min(road.Conditions.size(), road.Suolians.size()); ++group) {
        const IntList& others = road.Conditions[group].list;
        const StringList& chains = road.Suolians[group].list;
        for (size_t i = 0; i < std::min(others.size(), chains.size()); ++i) {
            const uint32_t glow = GlowOf(chains[i]);
            CSprite* const chain = glow != 0 && GodRoadManager::GetInst().IsRoadActive(others[i])
                                       ? Panel()->Get<CSprite>(Concat("(Sprite)", chains[i]))
                                       : nullptr;
            if (chain) {
                chain->CreateParticle(glow, [](const CUIEffectLoading& light) {
                    if (auto* const ribbon = light.EffectObj()->GetBelow<LineMesh>()) {
                        ribbon->Reset();
                    }
                });
                // Remembered so that the next CheckStatus can take the glow off again.
                m_litChains.emplace_back(chain);
            }
        }
    }
}

// --- lighting lamps and putting them out ---

void GodRoadMediator::OnRoadClick(const GodRoadContent& road) {
    // What can be refused at once is refused before the question. LearnNewRoad still has the last
    // word after a yes, and a lack of stones is found only there.
    const GodRoadManager& roads = GodRoadManager::GetInst();
    const std::string name = Common::GetText(road.Name);
    if (!roads.IsRoadActive(road.Key)) {
        if (!roads.IsRoadConditionCan(road.Key)) {
            Refuse(Common::GetTextS(Texts::CannotBeLitYet, name));
        } else if (road.Sort == OnlyOne && ReliceManager::GetInst().GetRelice()) {
            Refuse(Texts::OneRelicLampAtATime);
        } else {
            // The warning is looked up only for lamps whose Extra is 0. It gets a line of its own
            // above the question, and an empty one leaves no blank line.
            const std::string inVain = road.Extra == 0 ? AttrTexts::WhyInVain(road.SkillUpID) : "";
            Ask(Concat(inVain, inVain.empty() ? "" : "\n",
                       Common::GetTextS(Texts::AskToLight, name, int32_t{road.CostItemNUm}, StoneName())),
                [this, &road] { LearnRoad(road); });
        }
    } else if (road.Key != DEFINE::GOD_ROAD_START_ID) {
        // The starting lamp never gets here, so a tap on it while it burns does nothing.
        Ask(Common::GetTextS(road.Sort == OnlyOne ? Texts::AskToPutOutRelicLamp : Texts::AskToPutOut, name,
                             GodRoadManager::ForgetCost(road), StoneName()),
            [this, &road] { ForgetRoad(road); });
    }
}

void GodRoadMediator::LearnRoad(const GodRoadContent& road) {
    using enum GodRoadManager::Learning;
    switch (GodRoadManager::GetInst().LearnNewRoad(road.Key)) {
    case Done:
        // Lighting one lamp can also light chains that are listed with other lamps, so everything
        // is drawn again and not just this lamp.
        CheckStatus();
        break;
    case TooFewStones:
        Refuse(Common::GetTextS(Texts::NotEnoughOf, StoneName(), int32_t{road.CostItemNUm}));
        break;
    case OthersFirst:
        Refuse(Texts::LampsBeforeAreDark);
        break;
    // The full name keeps this answer apart from the constant OnlyOne above, which is a Sort.
    case GodRoadManager::Learning::OnlyOne:
        Refuse(Texts::OneRelicLampAtATime);
        break;
    case Impossible:
        break;
    }
}

void GodRoadMediator::ForgetRoad(const GodRoadContent& road) {
    using enum GodRoadManager::Forgetting;
    switch (GodRoadManager::GetInst().ForgetRoad(road.Key)) {
    case Done:
        CheckStatus();
        break;
    case Needed:
        Refuse(Common::GetTextS(Texts::OthersWereLitFromIt, Common::GetText(road.Name)));
        break;
    case TooFewDiamonds:
        // The price goes in as a negative change. ForgetRoad is not tried again from here, so the
        // player has to tap the lamp once more.
        Player().CheckDiamond(-GodRoadManager::ForgetCost(road), this, true);
        break;
    case NotLearned:
        break;
    }
}

} // namespace game
