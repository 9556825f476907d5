// A picture from an atlas. It knows its atlas by name and shows nothing until somebody hands it over.
#pragma once

#include "engine/ui/Atlas.hpp"
#include "engine/ui/Widget.hpp"

#include <string>

namespace engine {

class Sprite final : public Widget {
public:
    enum class Type : uint8_t {
        Simple,
        Sliced, // borders keep their size
        Tiled,
        Filled,   // shows only a part, cut off like a bar or a clock; borders keep their size
        Advanced, // sliced, with a repeated middle
    };
    enum class FillDirection : uint8_t { Horizontal, Vertical, Radial90, Radial180, Radial360 };
    enum class Mirror : uint8_t { None, Horizontal, Vertical, Quartered };

    const std::string& AtlasName() const { return m_atlasName; } // empty or "null": none
    const Ref<Atlas>& GetAtlas() const { return m_atlas; }
    void SetAtlas(Ref<Atlas> atlas);
    const std::string& PictureName() const { return m_picture; }
    void SetPictureName(const std::string& name);

    Type GetType() const { return m_type; }
    void SetType(Type type);

    float FillAmount() const { return m_fillAmount; }
    void SetFillAmount(float amount); // 0 to 1
    void SetFillDirection(FillDirection direction, bool fromTheOtherEnd = false);

    // Repeats the picture, turned round, on the other half or quarters.
    void SetMirror(Mirror mirror);

    void MakePixelPerfect() override;
    Ref<Texture> GetTexture() const override;
    static void Describe(Fields& fields);

protected:
    void Fill(Geometry& geometry, Color color) const override;

private:
    std::string m_atlasName;
    std::string m_picture;
    Ref<Atlas> m_atlas;
    Type m_type = Type::Simple;
    float m_fillAmount = 1;
    FillDirection m_fillDirection = FillDirection::Horizontal;
    bool m_fillFromOtherEnd = false;
    Mirror m_mirror = Mirror::None;
};

} // namespace engine
