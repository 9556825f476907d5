// What flies up in a battle: damage and healing over heads, gold that was picked up, cards of what was found.
//
// The numbers are no widgets: they stand in the world, always as far from the camera, and look at it.
#pragma once

#include "engine/render/Texture.hpp"
#include "game/core/time/Timer.hpp"
#include "game/save/ItemData.hpp"
#include "game/ui/panels/BillboardMediator.hpp"

#include <map>
#include <vector>

namespace game {

class Flyword_base;

enum class FlyWordType {
    RoleDamage = 1, // of the hero's side
    MonsterDamage = 2,
    RoleCritDamage = 4,
    MonsterCritDamage = 5,
    RoleDodgeWord = 7,
    MonsterDodgeWord = 8,
    RoleHeading = 9, // healed
};

// Over whom a word stands.
struct WordPlace {
    engine::Vector3 position{0};
    float bodyHeight = 0;
    bool ours = false; // on the player's side
};

class FlywordMediator : public BillboardMediator, public SingletonObject<FlywordMediator> {
public:
    FlywordMediator();

    // --- over heads ---

    void preload();      // the pictures, once
    void WarmUp() const; // draws a word where nobody sees it, or the first blow would stop the picture
    void CreateFlyword(int64_t change, bool critical, const WordPlace& place); // health lost or won
    void CreateWordType(const WordPlace& place, FlyWordType type);             // a dodge

    // --- on the screen ---

    void CreateGetGold(engine::Vector3 place, uint32_t gold);
    // A card of it rises where it was found. Screens know how: they fill the slot, and the grid with cards of theirs.
    std::function<void(engine::Vector3 place, const engine::Ref<ItemData>& item)> CreateDropItem = [](auto, auto&) {};
    CDynamicComponent& DropItems() const { return *m_equipDynamic; }

    void AddEvent() override;

private:
    struct Pictures;
    static const Pictures& PicturesOf(FlyWordType type);
    engine::Ref<engine::Texture> Picture(const std::string& path) const;
    engine::Object* Stand(int quads, engine::Vector3 over) const;
    void SetPictures(engine::Object& quad, const std::vector<std::string>& paths) const;
    void Write(engine::Object& word, const std::string& digits, const Pictures& pictures) const;
    void Start(engine::Object& word, Flyword_base& motion) const;
    bool RoleCirtedTyp();
    float FindFreeLine(engine::Vector3 over, float line);

    struct Rising {
        engine::Vector3 over{0};
        float height = 0; // in the beginning
        double start = 0;
    };
    std::vector<Rising> m_rising; // numbers over enemies that have only just begun to rise

    Bound<CDynamicComponent> m_equipDynamic{this, "(DynamicComponent)dropitem"};
    Timer cirtParticle;                                                // since the last word that came down hard
    std::map<std::string, engine::Ref<engine::Texture>> m_flywordDict; // by path; absent until it has arrived
};

} // namespace game
