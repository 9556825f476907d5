/*
 * Reads an actor's index from the name of his model and asks the battle scene about him. Lives
 * builds on IndexOf, so a model whose name is no index counts as not living.
 */
#include "game/effects/particles/Actors.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/scene/Object.hpp"
#include "game/effects/EffectTarget.hpp"
#include "game/effects/EffectsPort.hpp"

namespace game::Actors {

std::optional<uint32_t> IndexOf(const engine::Object& model) {
    const std::optional<int64_t> number = engine::ParseInt64(model.Name());
    // "12" gives 12, while "-1" and "4294967296" are numbers but do not fit into 32 bits without a
    // sign, so they give nothing.
    return number && std::in_range<uint32_t>(*number) ? std::optional(static_cast<uint32_t>(*number)) : std::nullopt;
}

bool Lives(const engine::Object& model) {
    const std::optional<uint32_t> index = IndexOf(model);
    const EffectTarget* const actor = index ? effectsPort.BattleScene.GetNpc(*index) : nullptr;
    return actor && !actor->IsDead();
}

} // namespace game::Actors
