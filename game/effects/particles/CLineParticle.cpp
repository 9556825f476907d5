/*
 * Draws a line between two actors and reports one hit on the target shortly after it is shown. The
 * constructor adds the target to a list behind a shared pointer, so lines given the same list know
 * whom the others have reached. Update holds both ends on the actors and removes the line once
 * Hold fails.
 */
#include "game/effects/particles/CLineParticle.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/particles/Actors.hpp"

#include <algorithm>

namespace game {

using engine::Object;
using engine::Ref;
using engine::Vector3;

namespace {

constexpr const char* FirstEnd = "Bone001"; // of the line's object
constexpr const char* LastEnd = "Bone002";
constexpr float TimeToHit = 0.1f;      // seconds
constexpr float HeightWithoutBone = 2; // metres
constexpr float LengthWithoutTarget = 20;

} // namespace

// The largest count is the first of FlyArgs but at least 1: no entry or 0 gives 1, and 3 gives 3.
CLineParticle::CLineParticle(uint32_t index, const ParticleContent& row, Object& source, Object& target,
                             const stLineInfo& lineInfo, const CParticleHitInfo* hitInfo, bool ignorePause)
    : CParticle(index, row, ignorePause), m_lineInfo(lineInfo),
      m_nMaxCount(row.FlyArgs.empty() ? 1 : std::max(engine::ToInt32(row.FlyArgs[0]), 1)), m_srcTrans(&source),
      m_targetTrans(&target) {
    if (hitInfo) {
        m_hitResultInfo = *hitInfo;
    }
    // Contain reads the list without asking, so there has to be one from here on.
    if (!m_lineInfo.targetlist) {
        m_lineInfo.targetlist = std::make_shared<std::vector<Ref<Object>>>();
    }
    if (!Contain(target)) {
        m_lineInfo.targetlist->emplace_back(&target);
    }
}

bool CLineParticle::CheckLineCount() const {
    // Stricter than the test in Shown: with a largest count of 3, the third line still hits but
    // allows no fourth.
    return m_lineInfo.count < m_nMaxCount;
}

bool CLineParticle::Contain(const Object& npc) const {
    return std::ranges::any_of(*m_lineInfo.targetlist, [&](const Ref<Object>& one) { return one.Get() == &npc; });
}

void CLineParticle::Shown(Object&) {
    if (m_lineInfo.count <= m_nMaxCount) {
        BrioCallBackManager::GetInst().AddCallBack(TimeToHit, [self = Ref(this)] {
            if (self && self->GetGameObj()) {
                self->Hit();
            }
        });
    }
}

void CLineParticle::Hit() {
    // Copied first, because the report may end this effect while it runs.
    const std::optional<CParticleHitInfo> info = m_hitResultInfo;
    if (!info || !m_targetTrans || !m_targetTrans->ActiveInScene()) {
        return;
    }
    if (const std::optional<uint32_t> index = Actors::IndexOf(m_targetTrans->Root())) {
        info->Report(GetParticleIndex(), *index, eChaseState::None);
    } else {
        Remove();
    }
}

void CLineParticle::Update() {
    CParticle::Update();
    if (!Playing()) {
        return;
    }
    // The first line leaves from the bone in its row, later ones from the spine.
    const std::string& from = m_lineInfo.count == 1 ? GetParticleInfo().BindPoint : DEFINE::BONE_Spine;
    if (!Hold(FirstEnd, m_srcTrans, from) || !Hold(LastEnd, m_targetTrans, DEFINE::BONE_Spine)) {
        Remove();
    }
}

// Keeps an end of the line on somebody. False when there is no such end, or he has gone and the line would stay for
// ever.
bool CLineParticle::Hold(const char* end, const Ref<Object>& actor, const std::string& bone) {
    Object* const held = GetGameObj()->Descendant(end);
    if (!held) {
        return false;
    }
    if (!actor) {
        // The address tells which end this is. If the target has gone, its end lies 20 metres
        // before the source; if the source has gone, its end stays where it was.
        if (&actor == &m_targetTrans && m_srcTrans) {
            const engine::Transform& source = m_srcTrans->GetTransform();
            held->GetTransform().SetPosition(source.Position() + source.Forward() * LengthWithoutTarget);
        }
        return true;
    }
    // A negative time never runs out, so only here can a dead or inactive actor end the line.
    if (m_fLastTime < 0 && !(actor->ActiveInScene() && Actors::Lives(actor->Root()))) {
        return false;
    }
    const Object* const found = Common::GetBone(*actor, bone);
    // Without the bone, a point two metres above his position serves.
    held->GetTransform().SetPosition(found ? found->GetTransform().Position()
                                           : actor->GetTransform().Position() + engine::Up * HeightWithoutBone);
    return true;
}

} // namespace game
