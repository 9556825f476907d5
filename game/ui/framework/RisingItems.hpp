// Things that appear one after the other, rise, push the older ones up and fade: tips and award cards. On the object
// that they hang below.
#pragma once

#include "engine/base/Curve.hpp"
#include "engine/scene/Object.hpp"

#include <memory>
#include <vector>

namespace engine {
class Fields;
}

namespace game {

class RisingItems : public engine::Component {
public:
    // In real seconds: rise and alpha since it started to move, scale since it was added.
    engine::Curve offsetCurve = engine::Curve::Line(0.3f, 0, 3, 60);
    engine::Curve alphaCurve = engine::Curve::Line(1, 1, 3, 0);
    engine::Curve scaleCurve = engine::Curve::Line(0, 0, 0.15f, 1.3f);

    bool IsVisible() const { return !m_list.empty(); }

    void OnUpdate() override;

protected:
    struct Entry {
        virtual ~Entry() = default; // ends what it shows
        virtual engine::Object* GetObject() const = 0;
        virtual void SetAlpha(float alpha) = 0;

        double time = 0; // when it was added
        float stay = 0;  // seconds before it moves
        float size = 50; // its height
        double MovementStart() const { return time + stay; }

    private:
        friend class RisingItems;
        float offset = 0;
    };
    void Add(std::unique_ptr<Entry> entry); // the oldest one goes when there are more than 20
    static void DescribeCurves(engine::Fields& fields);

    std::vector<std::unique_ptr<Entry>> m_list; // by the start of their movement
};

} // namespace game
