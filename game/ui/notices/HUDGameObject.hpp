// Cards that appear one after the other, rise, push the older ones up and fade: tips and awards. On the object that
// they hang below.
#pragma once

#include "engine/base/Curve.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "game/ui/lists/CDynamicComponent.hpp"

#include <vector>

namespace game {

class HUDGameObject final : public engine::Component {
public:
    engine::Ref<CDynamicComponent> ItemCDynamicComponent; // gets the cards back

    // In real seconds: rise and alpha since a card started to move, scale since it was added.
    engine::Curve offsetCurve = engine::Curve::Line(0.3f, 0, 3, 60);
    engine::Curve alphaCurve = engine::Curve::Line(1, 1, 3, 0);
    engine::Curve scaleCurve = engine::Curve::Line(0, 0, 0.15f, 1.3f);

    // It moves after `stayDuration` seconds; `size` is its height. There are 20 at most: then the oldest goes.
    void Add(CPanel& card, float stayDuration = 0, float size = 50);
    bool IsVisible() const { return !m_list.empty(); }
    void Clear(); // gives all cards back

    void OnUpdate() override;
    static void Describe(engine::Fields& fields);

private:
    struct Entry {
        engine::Ref<CPanel> card;
        double time; // when it was added
        double movementStart;
        float size;
        float offset = 0;
    };
    bool Move(Entry& entry) const; // false when it has faded
    void Delete(size_t place);
    std::vector<Entry> m_list; // by the start of their movement
};

} // namespace game
