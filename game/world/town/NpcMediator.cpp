/*
 * Shows the townspeople's names and marks, and keeps them off one another and off the town's
 * buttons. ShowNames builds m_names; each frame LateUpdate places the panels, lets ShowWay move
 * the herald's, and ends with HideCovered, which has to come last because it compares the places
 * just set. ShowWay keeps m_showsWay, and while that is true HideCovered leaves the marks alone.
 * Named tells whose name or mark lies under a point of the screen.
 */
#include "game/world/town/NpcMediator.hpp"

#include "engine/render/Camera.hpp"
#include "engine/ui/EventCamera.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/MainStoryManager.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/MercenaryNameMediator.hpp"

namespace game {

void NpcMediator::ShowNames() {
    constexpr float Usual = 3; // metres above the ground
    ReleaseNpcName();
    SetCamera(CCamera::GetInst().GetCamera());
    for (const auto& npc : CHomeNpc::GetInst().All()) {
        const HomeNPCContent& row = npc->homeNpcLoader();
        CPanel& panel = m_pDymComponent->AddItem("component_npcname");
        if (auto* const name = panel.Get<CLabel>("(Label)systemname")) {
            name->SetText(row.Name == 0 || CHomeNpc::IsEmptied(row) ? "" : Common::GetText(row.Name));
            // Measured once, after the text is set, and kept for the hit test and the overlap
            // tests. A person without a name still gets a record, since the mark hangs on the same
            // panel.
            m_names.push_back({&panel, name, name->CalculatePrintedSize(),
                               row.Position + engine::Up * (row.height == 0 ? Usual : row.height),
                               &row == CHomeNpc::Herald(), row.Key});
        }
    }
}

void NpcMediator::ReleaseNpcName() {
    ClearItem();
    m_names.clear();
    // Reset with the panels, so that the next ShowWay sees a change and switches on the mark of
    // the new panel.
    m_showsWay = false;
}

int32_t NpcMediator::Named(engine::Vector2 point) const {
    constexpr engine::Vector2 Mark(80); // with its ring
    if (!IsOpen() || !MyCamera()) {
        return 0;
    }
    const auto isOn = [&](const CElementBase* widget, engine::Vector2 size) {
        const engine::Object* const object = widget ? widget->ElementObj() : nullptr;
        if (!object || !object->ActiveInScene()) {
            return false;
        }
        const engine::Vector2 middle(MyCamera()->WorldToScreen(object->GetTransform().Position()));
        // Twice the distance from the middle against the full size: at a scale of 1 a mark of 80
        // is hit 39 pixels off its middle, but not 40.
        return glm::all(glm::lessThan(glm::abs(point - middle) * 2.0f, size * UIManager::GetUIScale()));
    };
    // Takes the first hit. HideCovered leaves m_names sorted from near to far, so where two
    // overlap the nearer person answers.
    const auto found = std::ranges::find_if(m_names, [&](const NpcNameComponent& name) {
        return name.panel && (isOn(name.text.Get(), name.size) || isOn(name.panel->Get<CSprite>("(Sprite)pop"), Mark));
    });
    return found == m_names.end() ? 0 : found->npc;
}

void NpcMediator::LateUpdate() {
    for (const NpcNameComponent& name : m_names) {
        if (name.panel) {
            UpdatePosition(*name.panel, name.place);
        }
        if (name.panel && name.leadsToFights) {
            ShowWay(name);
        }
    }
    HideCovered();
}

bool NpcMediator::NeedsTheWay() {
    constexpr int32_t KnowsIt = 6; // level: three floors in a row bring the third
    // At level 5 the way is still shown, at 6 no longer. The hero's data is tested before his
    // level is asked for.
    return Account().IsGuideFished() == 1 && Player().MyAvatarData && Hero().Level() < KnowsIt;
}

void NpcMediator::ShowWay(const NpcNameComponent& herald) {
    constexpr uint32_t Ring = 10002304;
    const bool shows = NeedsTheWay();
    // Stores the new state and compares the old one, so the sprite and its particles are touched
    // when the answer changes and not every frame.
    if (std::exchange(m_showsWay, shows) != shows) {
        if (auto* const mark = herald.panel->Get<CSprite>("(Sprite)pop")) {
            mark->SetActive(shows);
            shows ? mark->CreateParticle(Ring) : mark->ReleaceParticle();
        }
    }
    const engine::Camera* const camera = GetCamera();
    if (!shows || !camera) {
        return;
    }
    // He may stand far up on the screen: a mark held lower would hang over somebody else's head.
    constexpr engine::Vector2 Lowest(0.08f, 0.2f), Highest(0.92f, 0.88f); // of the screen
    const engine::Vector3 seen = camera->WorldToViewport(herald.place);
    // A point behind the camera is projected mirrored, so x is turned round: 0.3 becomes 0.7. With
    // y at 0 the mark goes to the lower rim, which the clamp then lifts to 0.2.
    const engine::Vector2 part = seen.z > 0 ? engine::Vector2(seen) : engine::Vector2(1 - seen.x, 0); // behind
    const bool isInSight = seen.z > 0 && part == glm::clamp(part, 0.0f, 1.0f);
    // A herald off to the right at (1.3, 0.5) gets his mark at (0.92, 0.5). While he is in sight
    // nullptr is passed, which switches off the test against other people.
    const engine::Vector2 near = FreePlace(glm::clamp(part, Lowest, Highest), *camera, isInSight ? nullptr : &herald);
    // Replaces the place that LateUpdate has just given this panel. The viewport counts y from
    // below and the panel from above, so 0.2 becomes 0.8 of the standard height.
    herald.panel->SetPosition({near.x * DEFINE::STANDARD_WIDTH, (1 - near.y) * DEFINE::STANDARD_HEIGHT});
}

// Among the town's buttons the mark would look like one of them, and while the herald is `away` it would be taken for
// the mark of somebody whom it stands over. A question covers all: the mark stays where it is.
engine::Vector2 NpcMediator::FreePlace(engine::Vector2 part, const engine::Camera& camera,
                                       const NpcNameComponent* away) const {
    constexpr float Lowest = 0.2f, Step = 0.03f;
    const engine::Vector2 window = camera.PixelSize();
    // Pixels for one unit of the standard layout, so that the distances probed below fit any
    // window.
    const float unit = window.y / DEFINE::STANDARD_HEIGHT;
    // Probes up to 20 points, five across and four upwards, and stops at the first that hits
    // something.
    const auto isCovered = [&](engine::Vector2 place) {
        for (const float side : {-60.0f, -30.0f, 0.0f, 30.0f, 60.0f}) { // no gap between buttons is wider
            for (const float above : {0.0f, 40.0f, 80.0f, 110.0f}) {    // what a button is called stands below it
                if (engine::EventCamera::Under(place * window + engine::Vector2(side, above) * unit).object) {
                    return true;
                }
            }
        }
        return false;
    };
    const auto isSomebodys = [&](engine::Vector2 place) {
        return away && std::ranges::any_of(m_names, [&](const NpcNameComponent& name) {
                   const engine::Vector3 head = camera.WorldToViewport(name.place);
                   const engine::Vector2 above = place - engine::Vector2(head);
                   // The place is somebody's from 0.30 below the head to 0.08 above it, and less
                   // than 0.08 to either side. A head at (0.5, 0.6) thus claims y from 0.30 to
                   // 0.68. People behind the camera claim nothing.
                   return &name != away && head.z > 0 && std::abs(above.x) < 0.08f && std::abs(above.y + 0.11f) < 0.19f;
               });
    };
    // Tries lower places in steps of 0.03: from 0.5 to 0.47, 0.44 and so on. A place that starts
    // at 0.2 is not tested at all and comes back as it was.
    for (engine::Vector2 place = part; place.y > Lowest; place.y -= Step) {
        if (!isCovered(place) && !isSomebodys(place)) {
            return place;
        }
    }
    return part;
}

void NpcMediator::HideCovered() {
    const engine::Object* const camera = CCamera::GetInst().GetCameraObj();
    if (!camera) {
        return;
    }
    const engine::Vector3 eye = camera->GetTransform().Position();
    // The nearest come first and claim their room before those farther off. This changes the order
    // of m_names itself, so no index into it holds from one frame to the next.
    std::ranges::sort(m_names, {}, [&](const NpcNameComponent& name) { return glm::distance(name.place, eye); });
    std::vector<Area> taken;
    const auto isFree = [&](const Area& area) {
        return std::ranges::none_of(taken, [&](const Area& other) { return area.Meets(other); });
    };
    for (NpcNameComponent& name : m_names) {
        if (!name.panel || !name.text) {
            continue;
        }
        const Area area = AreaOf(*name.panel, *name.text, name.size);
        // A name that is hidden takes no room, so one farther away may still be shown there.
        name.isRead = isFree(area) && !IsUnderButton(name);
        name.text->SetAlpha(name.isRead ? 1 : 0);
        if (name.isRead) {
            taken.push_back(area);
        }
    }
    // Marks have a pass of their own after all names, so a name wins over any mark. As `taken`
    // holds the person's own name too, a mark that overlaps it is hidden.
    for (NpcNameComponent& name : m_names) {
        auto* const mark = name.panel && !m_showsWay ? name.panel->Get<CSprite>("(Sprite)pop") : nullptr;
        if (!mark) {
            continue;
        }
        const Area area = AreaOf(*name.panel, *mark, mark->GetSpriteSize());
        const bool shows = name.isRead && MainStoryManager::GetInst().GoesOnAt(name.npc) && isFree(area);
        mark->SetActive(shows);
        if (shows) {
            taken.push_back(area);
        }
    }

    CPanel* const follower = MercenaryNameMediator::GetInst().Name();
    // The mercenary comes last and gives way to every name and mark shown before.
    if (auto* const text = follower ? follower->Get<CLabel>("(Label)name") : nullptr) {
        text->SetAlpha(isFree(AreaOf(*follower, *text, text->CalculatePrintedSize())) ? 1 : 0);
    }
}

// The town's buttons stand before its people; a name between them could not be read, nor could theirs.
bool NpcMediator::IsUnderButton(const NpcNameComponent& name) const {
    const engine::Camera* const camera = GetCamera();
    // While the way is shown, the herald's panel stands where FreePlace put it, so probing at his
    // own place would say nothing about it.
    const bool keepsClear = m_showsWay && name.leadsToFights;
    if (!camera || !name.panel || keepsClear) {
        return false;
    }
    const engine::Vector2 window = camera->PixelSize();
    const engine::Vector3 part = camera->WorldToViewport(name.place);
    if (part.z <= 0 || part.x < 0 || part.x > 1 || part.y < 0 || part.y > 1) {
        return false;
    }
    const float unit = window.y / DEFINE::STANDARD_HEIGHT;
    // Five points across the printed width: a name 120 wide is probed at -60, -30, 0, 30 and 60
    // units, each at its own height and 44 above.
    for (const float side : {-0.5f, -0.25f, 0.0f, 0.25f, 0.5f}) {
        for (const float above : {0.0f, 44.0f}) { // what a button is called stands below it
            const engine::Vector2 point(part.x * window.x + side * name.size.x * unit,
                                        part.y * window.y + above * unit);
            if (engine::EventCamera::Under(point).object) {
                return true;
            }
        }
    }
    return false;
}

NpcMediator::Area NpcMediator::AreaOf(const CPanel& plate, const CElementBase& part, engine::Vector2 size) {
    // Adds the part's place in its plate to the plate's own, so areas can be compared if their
    // plates share a parent.
    return {engine::Vector2(plate.LocalPosition() + part.LocalPosition()), size};
}

bool NpcMediator::Area::Meets(const Area& other) const {
    // Areas meet if they overlap on both axes. Widths of 100 and 60 overlap with middles 79 apart,
    // as 158 is less than 160; at 80 they just touch, which does not count.
    return glm::all(glm::lessThan(glm::abs(middle - other.middle) * 2.0f, size + other.size));
}

void NpcMediator::Release() {
    ReleaseNpcName();
    BillboardMediator::Release();
}

} // namespace game
