// Pictures that move: a sheet of frames on an object's material, each shown for a while.
#pragma once

#include "engine/render/Renderer.hpp"

namespace game {

class SpriteSheet : public engine::Component {
public:
    engine::Ref<engine::Texture> m_targetTex;
    int m_row = 1;
    int m_column = 1;
    float Pace = 1; // of the effect that it belongs to; 0: it stands still

protected:
    bool TakeMaterial();  // with the sheet on it, hidden; without either of them it is switched off
    void Show(int block); // counted row by row from the top left
    void Hide();
    engine::Ref<engine::Material> m_material;
    static void DescribeSheet(engine::Fields& fields);
};

// Counts in frames of the game, whatever its effect's pace, and begins anew each time it is switched on.
class ReadArrayTexture final : public SpriteSheet {
public:
    enum class ReadOrder : uint8_t { L2R, R2L, U2D, D2U }; // row by row, or column by column; the 2nd and 4th backwards
    ReadOrder m_readOrder = ReadOrder::L2R;
    int m_spaceFrame = 1; // updates a frame
    int m_startIndex = 0; // where each loop begins; at the last frame it stays for good
    int m_loopNum = 1;    // then it hides
    bool m_useFrame = true;
    int m_delayTime = 0;     // updates before it begins, or
    float m_delaySecond = 0; // seconds

    static int BlockOf(int frame, ReadOrder order, int rows, int columns);

    void OnEnable() override;
    void OnUpdate() override;
    static void Describe(engine::Fields& fields);

private:
    int m_curRunFrame = 0;
    float m_curRunTime = 0;
    int m_shown = 0; // updates
    bool m_stop = false;
};

// Counts in seconds, and takes its object away at the end.
class TextureUVAnimation final : public SpriteSheet {
public:
    engine::Ref<engine::Texture> mBack; // whose alpha cuts the sheet
    float changeInterval = 1;
    float mStartTime = 0;
    int LoopTimes = 1; // -1: for ever
    bool isDestroyMyself = true;

    void OnStart() override;
    static void Describe(engine::Fields& fields);

private:
    std::optional<float> Next();
    int m_tile = -1; // since its beginning
};

} // namespace game
