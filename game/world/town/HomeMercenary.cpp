/*
 * Lets a mercenary's body walk after the hero. Follow looks up the table rows, loads the body
 * behind the hero and, when the model has come, makes it walk and shows its name. From then on
 * Update measures the distance and has the body run or stand, while UpdateSpeed can be called
 * again whenever the numbers change.
 */
#include "game/world/town/HomeMercenary.hpp"

#include "engine/physics/CharacterController.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/world/town/MercenaryNameMediator.hpp"

namespace game {

namespace {

// This and ModelOf pass a null on, so callers need to test just the last result: where there is a
// model, there is a row too.
const MercenaryContent* RowOf(const engine::Ref<MercenaryData>& data) {
    return data ? HolderManager::m_MercenaryHolder.GetStaticInfo(data->MercenaryID()) : nullptr;
}

const MonsterModelContent* ModelOf(const MercenaryContent* row) {
    return row ? HolderManager::m_MonsterModelHolder.GetStaticInfo(row->ModelID) : nullptr;
}

} // namespace

void HomeMercenary::Follow(const engine::Ref<MercenaryData>& data, engine::Object& hero) {
    constexpr float Behind = 4;
    Release();
    const MercenaryContent* const row = RowOf(data);
    const MonsterModelContent* const model = ModelOf(row);
    if (!model) {
        return;
    }
    // Set before Load, because the callback reads m_data for the speed and the name.
    m_data = data;
    m_hero = &hero;
    const engine::Transform& place = hero.GetTransform();
    m_body.Load({.model = model->Path,
                 .animator = model->AniPath,
                 .weapon = row->WeaponID,
                 .name = model->Path,
                 .position = place.Position() - place.Forward() * Behind,
                 .rotation = place.Rotation()},
                [this](engine::Object* body) {
                    if (body) {
                        if (auto* const controller = body->Get<engine::CharacterController>()) {
                            controller->SetEnabled(false); // or he would stand in his hero's way
                        }
                        // Must come before UpdateSpeed: SetSpeed does nothing while there is no
                        // agent.
                        m_body.LetWalk(360);
                        UpdateSpeed();
                        MercenaryNameMediator::GetInst().SetName(m_data, *body);
                    }
                });
}

void HomeMercenary::UpdateSpeed() {
    const MercenaryContent* const row = RowOf(m_data);
    if (const MonsterModelContent* const model = ModelOf(row)) {
        // The attribute is a factor on the row's speed: 1.2 with a MoveSpeed of 5 gives 6.
        const double share = MercenaryManager::GetInst().GetCard(m_data, true).GetAttr(EnumAttr::ATTR_SPEED);
        m_body.SetSpeed(static_cast<float>(share) * row->MoveSpeed, model->AniMoveSpeed);
    }
}

// Between near and far it goes on with what it does.
void HomeMercenary::Update() {
    // The gap keeps the clips from flickering. At 4.5 a runner still runs and one who stands still
    // stands; with a single limit, small steps of the hero would switch them again and again.
    constexpr float Near = 4, Far = 5;
    m_body.Update();
    if (!m_body.Animator() || !m_hero) {
        return;
    }
    const engine::Vector3 hero = m_hero->GetTransform().Position();
    const float distance = Common::GetHorizontalDis(m_body.Position(), hero);
    if (distance > Far) {
        m_body.RunTo(hero);
    } else if (distance <= Near) {
        m_body.Stand(0.1f);
    }
}

void HomeMercenary::Release() {
    // Follow calls Release too, so it may run with nobody there; then the name is left alone.
    if (m_data) {
        MercenaryNameMediator::GetInst().ClearName();
    }
    m_body.Release();
    m_data = nullptr;
}

} // namespace game
