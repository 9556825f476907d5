/*
 * Plays a grid of frames by moving the texture window of a material from tile to tile.
 * TakeMaterial has to succeed before Show is used, as it fetches the material and leaves the
 * renderer hidden until the first frame. ReadArrayTexture counts updates and maps each frame to a
 * tile by its reading order, while TextureUVAnimation goes row by row and tells Repeat how long to
 * wait.
 */
#include "game/effects/placed/SpriteSheets.hpp"

#include "engine/base/Clock.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

REGISTER_COMPONENT(ReadArrayTexture);
REGISTER_COMPONENT(TextureUVAnimation);

using engine::Vector2;

// --- what both do ---

bool SpriteSheet::TakeMaterial() {
    engine::Renderer* const renderer = GetObject().Get<engine::Renderer>();
    m_material = renderer ? renderer->GetMaterial() : nullptr;
    if (!m_material || !m_targetTex) {
        MyLog::LogError(m_material ? "fatal error  no texture" : "SpriteSheet: there is no material");
        SetEnabled(false);
        return false;
    }
    m_material->SetTexture("_MainTex", m_targetTex);
    Hide();
    return true;
}

void SpriteSheet::Show(int block) {
    const Vector2 size = Vector2(1) / Vector2(std::max(m_column, 1), std::max(m_row, 1));
    // Texture offsets count from the bottom, so the row is turned over. With 4 columns and 2 rows,
    // block 5 is column 1 of the lower row: (1, 0) * (0.25, 0.5) = (0.25, 0). The mask gets the
    // same window, which keeps it aligned with the sheet.
    const Vector2 place = Vector2(block % m_column, m_row - 1 - block / m_column) * size;
    for (const char* const picture : {"_MainTex", "_MaskTex"}) {
        m_material->SetTextureScale(picture, size);
        m_material->SetTextureOffset(picture, place);
    }
    GetObject().Get<engine::Renderer>()->SetEnabled(true);
}

void SpriteSheet::Hide() {
    GetObject().Get<engine::Renderer>()->SetEnabled(false);
}

void SpriteSheet::DescribeSheet(engine::Fields& fields) {
    fields.Add("sheet", &SpriteSheet::m_targetTex);
    fields.Add("rows", &SpriteSheet::m_row);
    fields.Add("columns", &SpriteSheet::m_column);
}

// --- by frames ---

int ReadArrayTexture::BlockOf(int frame, ReadOrder order, int rows, int columns) {
    const bool backwards = order == ReadOrder::R2L || order == ReadOrder::D2U;
    const int place = backwards ? rows * columns - 1 - frame : frame;
    // By columns, the remainder picks the row and the quotient the column. With 2 rows and 3
    // columns, U2D gives blocks 0, 3, 1, 4, 2, 5; D2U runs through the same list from its end.
    return order == ReadOrder::L2R || order == ReadOrder::R2L ? place : place % rows * columns + place / rows;
}

void ReadArrayTexture::OnEnable() {
    m_curRunFrame = 0;
    m_curRunTime = 0;
    m_shown = 0;
    // A sheet of a single block stops here, before its material is touched.
    m_stop = m_row * m_column < 2 || !TakeMaterial();
}

void ReadArrayTexture::OnUpdate() {
    if (m_stop || Pace == 0) {
        return;
    }
    // Both counters grow during the delay, but only the one that m_useFrame chooses ends it.
    if (m_useFrame ? m_curRunFrame < m_delayTime : m_curRunTime < m_delaySecond) {
        ++m_curRunFrame;
        m_curRunTime += engine::Clock::Delta();
        return;
    }
    const int count = m_row * m_column;
    const int first = std::clamp(m_startIndex, 0, count - 1), round = count - first;
    const int frame = m_shown++ / std::max(m_spaceFrame, 1);
    // With 8 blocks, first 2 and 2 loops, round is 6 and it hides at frame 12. When round is 1
    // this doesn't apply, and the last block stays.
    if (round > 1 && frame >= round * std::max(m_loopNum, 1)) {
        m_stop = true;
        return Hide();
    }
    Show(BlockOf(first + frame % round, m_readOrder, m_row, m_column));
}

void ReadArrayTexture::Describe(engine::Fields& fields) {
    DescribeSheet(fields);
    fields.Add("order", &ReadArrayTexture::m_readOrder, {"L2R", "R2L", "U2D", "D2U"});
    fields.Add("updates", &ReadArrayTexture::m_spaceFrame);
    fields.Add("first", &ReadArrayTexture::m_startIndex);
    fields.Add("loops", &ReadArrayTexture::m_loopNum);
    fields.Add("countsUpdates", &ReadArrayTexture::m_useFrame);
    fields.Add("delayUpdates", &ReadArrayTexture::m_delayTime);
    fields.Add("delay", &ReadArrayTexture::m_delaySecond);
}

// --- by seconds ---

void TextureUVAnimation::OnStart() {
    if (!TakeMaterial()) {
        return;
    }
    // A mask of another size is refused, and the sheet plays on without it.
    if (mBack && (mBack->Width() != m_targetTex->Width() || mBack->Height() != m_targetTex->Height())) {
        MyLog::LogError("BackTexture's size is not equal FrontTexture!");
    } else if (mBack) {
        m_material->SetTexture("_MaskTex", mBack);
    }
    Repeat([this] { return Next(); });
}

std::optional<float> TextureUVAnimation::Next() {
    const int tiles = m_row * m_column;
    if (Pace == 0) {
        return 0;
    }
    // The first call shows nothing and waits for the delay and one interval: (1 + 0.5) / 2 = 0.75
    // seconds for a delay of 1, an interval of 0.5 and a pace of 2.
    if (m_tile < 0) {
        m_tile = 0;
        return (mStartTime + changeInterval) / Pace;
    }
    if (LoopTimes >= 0 && m_tile >= tiles * LoopTimes) {
        return std::nullopt;
    }
    Show(m_tile++ % tiles);
    // Tested right after the last tile, so the object goes without another interval. If it isn't
    // to be destroyed, the last tile stays visible.
    if (isDestroyMyself && LoopTimes >= 0 && m_tile >= tiles * LoopTimes) {
        GetObject().Destroy();
        return std::nullopt;
    }
    return changeInterval / Pace;
}

void TextureUVAnimation::Describe(engine::Fields& fields) {
    DescribeSheet(fields);
    fields.Add("mask", &TextureUVAnimation::mBack);
    fields.Add("interval", &TextureUVAnimation::changeInterval);
    fields.Add("delay", &TextureUVAnimation::mStartTime);
    fields.Add("loops", &TextureUVAnimation::LoopTimes);
    fields.Add("destroys", &TextureUVAnimation::isDestroyMyself);
}

} // namespace game
