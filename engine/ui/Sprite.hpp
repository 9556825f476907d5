// A picture from an atlas. It knows its atlas by name and shows nothing until somebody hands it over.
#pragma once

#include "engine/render/Atlas.hpp"
#include "engine/ui/Widget.hpp"

#include <string>

namespace engine {

class Sprite final : public Widget {
public:
    enum class Type : uint8_t {
        Simple,
        Sliced,   // borders keep their size
        Tiled,    // repeated in its own size
        Filled,   // sliced, and cut off to a part of it, like a bar or a clock
        Advanced, // sliced, with a repeated middle
    };
    Type GetType() const { return m_type; }
    void SetType(Type type);

    const std::string& AtlasName() const { return m_atlasName; } // empty or "null": none
    const Ref<Atlas>& GetAtlas() const { return m_atlas; }
    void SetAtlas(Ref<Atlas> atlas);
    const std::string& PictureName() const { return m_picture; }
    void SetPictureName(const std::string& name);
    void SetVariant(const std::string& ending); // shows the picture of that name and ending, if the atlas has it

    float FillAmount() const { return m_fillAmount; }
    void SetFillAmount(float amount); // 0 to 1
    // Radial ones turn clockwise: about the lower left corner, the middle of the lower edge, or the centre.
    enum class FillDirection : uint8_t { LeftToRight, BottomToTop, Radial90, Radial180, Radial360 };
    void SetFillDirection(FillDirection direction, bool backwards = false);

    // Shows the picture on the left or upper half, and turned round on the other.
    enum class Mirror : uint8_t { None, Horizontal, Vertical, Quartered };
    void SetMirror(Mirror mirror);

    void MakePixelPerfect() override;
    Ref<Texture> GetTexture() const override;
    static void Describe(Fields& fields);

protected:
    void Fill(Geometry& geometry, const DrawPlace& place) const override;

private:
    const Atlas::Picture* FindPicture() const;

    std::string m_atlasName;
    std::string m_picture;
    std::string m_variant;
    Ref<Atlas> m_atlas;
    Type m_type = Type::Simple;
    float m_fillAmount = 1;
    FillDirection m_fillDirection = FillDirection::LeftToRight;
    bool m_fillBackwards = false;
    Mirror m_mirror = Mirror::None;
};

} // namespace engine
