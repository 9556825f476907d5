/*
 * Shows a weapon made of pieces that all hang on one bind object, which bobs and turns as a whole.
 * InitEquip keeps the offsets and the list of pieces, and Preload fetches their files;
 * PreloadCompleted then builds the bind object and hangs each piece on it. EquipBind is for
 * afterwards: it fits BP_Spine to the distance of the camera and so needs a model that stands.
 */
#include "game/world/previews/EquipLoading.hpp"

#include "engine/render/Camera.hpp"
#include "engine/ui/Tween.hpp"
#include "game/core/curves/AnimationCurveTool.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/effects/relics/RelicsSpinWithMouse.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

using engine::Object;
using engine::Vector3;

namespace {

// Gives zero unless the entry at that place has exactly three numbers, so a short or missing list
// leaves the piece unshifted and unturned.
Vector3 VectorAt(const FloatListList& list, size_t place) {
    const FloatList numbers = place < list.size() ? list[place].list : FloatList();
    return numbers.size() == 3 ? Vector3(numbers[0], numbers[1], numbers[2]) : Vector3(0);
}

} // namespace

void EquipLoading::InitEquip(const SpecialWeaponContent& weapon) {
    const EquipModelContent* const model = HolderManager::m_EquipModelHolder.GetStaticInfo(weapon.ModelID);
    m_bindPosOffset = weapon.bindOffset;
    m_pieces.clear();
    std::vector<std::string> files;
    // Without a model row the list is empty, and Preload still runs, so that the last weapon goes.
    for (const std::string& path : model ? model->ModelPath : StringList()) {
        if (LoadHelp::IsNone(path)) {
            continue;
        }
        const size_t i = m_pieces.size();
        files.push_back(path);
        m_pieces.push_back({path, VectorAt(weapon.weaponPosOffset, i), VectorAt(weapon.weaponRotateOffset, i)});
    }
    Preload(files);
}

void EquipLoading::PreloadCompleted() {
    Object& bind = Object::Make("equipBind", &Rig());
    Object::Make("BP_Step", &bind).GetTransform().SetLocalPosition({0, -1.02f, -0.28f}); // effects look for them
    Object::Make("BP_Spine", &bind);
    Stand(bind);
    bind.GetTransform().SetLocalPosition(m_bindPosOffset);
    bind.Add<RelicsSpinWithMouse>().time = 5;
    for (const Piece& piece : m_pieces) {
        // The callback has its own copy of the piece and a Ref to the bind object, so it depends
        // neither on the loop nor on m_pieces, which the next InitEquip clears.
        Make(piece.path, eObjectType::Weapon, [piece, bind = engine::Ref(&bind)](Object& weapon) {
            weapon.SetParent(bind.Get(), Object::Keep::LocalPose);
            weapon.GetTransform().SetLocalPosition(piece.position);
            weapon.GetTransform().SetLocalAngles(piece.degrees);
        });
    }
    constexpr float Depth = 0.12f, Seconds = 2;
    // The bob runs between the offset and a point 0.12 below it: an offset with y = 0.5 swings
    // down to 0.38 and back, two seconds each way.
    auto& bob = engine::TweenPosition::Begin(bind, Seconds, m_bindPosOffset - engine::Up * Depth);
    bob.easing = engine::Tween::Easing::EaseIn;
    bob.curve = AnimationCurveTool::BaseCurve(AnimationCurveTool::CurveBaseType::SubCurve);
    bob.style = engine::Tween::Style::PingPong;
    LoadAllComplete();
}

// Effects are made for bodies: here they are as large as the weapon, and in its middle.
Object* EquipLoading::EquipBind() {
    // Null is returned as long as no model stands. A model without BP_Spine is still returned,
    // only nothing is resized.
    Object* const spine = Model() ? Model()->Child("BP_Spine") : nullptr;
    if (spine) {
        constexpr float Size = 0.33f; // for each metre that the camera has stepped back
        const Vector3 eye = Rig().GetBelow<engine::Camera>()->GetTransform().Position();
        const float distance = Model()->GetTransform().Position().z - eye.z;
        // Puts the spine straight ahead of the camera at the depth of the model. At a distance of
        // 3 the scale becomes 0.99, so effects keep their size in the picture however far the
        // camera stands.
        spine->GetTransform().SetPosition(eye + engine::Forward * distance);
        spine->GetTransform().SetLocalScale(Vector3(distance * Size));
    }
    return Model();
}

} // namespace game
