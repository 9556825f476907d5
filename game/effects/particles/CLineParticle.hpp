// One link of a chain of lightning: a line from one actor to the next, whom it hits a moment later.
#pragma once

#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"

#include <optional>

namespace game {

class CLineParticle final : public CParticle {
public:
    CLineParticle(uint32_t index, const ParticleContent& row, engine::Object& source, engine::Object& target,
                  const stLineInfo& lineInfo, const CParticleHitInfo* hitInfo, bool ignorePause);

    // --- for the skill, which finds the next one ---

    bool CheckLineCount() const; // whether the chain may go on
    const stLineInfo& LineInfo() const { return m_lineInfo; }
    bool Contain(const engine::Object& npc) const; // the chain has him already
    engine::Object* TargetTrans() const { return m_targetTrans.Get(); }

    void Update() override;

protected:
    void Shown(engine::Object& object) override;

private:
    void Hit();
    bool Hold(const char* end, const engine::Ref<engine::Object>& actor, const std::string& bone);

    stLineInfo m_lineInfo;
    int32_t m_nMaxCount;
    engine::Ref<engine::Object> m_srcTrans;
    engine::Ref<engine::Object> m_targetTrans;
    std::optional<CParticleHitInfo> m_hitResultInfo;
};

} // namespace game
