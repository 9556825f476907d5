// A place to walk and fight in, as its source tells it (scenes/NAME.scene.json, with its light maps NAME_light_0.png, …
// beside it), and its parts as object trees.
//
// Sources count x to the left, as the files of models do. Everything that comes out of here counts it to the right.
#pragma once

#include "tools/content/Templates.hpp"

namespace content {

class SceneFile {
public:
    // Throws a Fault when the file is not right.
    explicit SceneFile(Source& source);

    const engine::Data& operator[](std::string_view key) const { return m_content[key]; }

    static engine::Vector3 At(const engine::Data& point);
    static engine::Vector3 Angles(const engine::Data& degrees); // about x, y and z
    // An object at its "at", turned by its "turn" or "rotation", as large as its "scale" says.
    static engine::Data MakeObject(const std::string& name, const engine::Data& placed);
    // The lens is what happens to its picture: a list of components, or nothing.
    static engine::Data MakeCamera(engine::Vector3 at, engine::Vector3 look, const engine::Data& fieldOfView,
                                   const engine::Data& lens);

    struct Ground { // which is walked on
        engine::Vector3 middle;
        engine::Vector2 size;
    };
    Ground GetGround() const;
    engine::Data MakeGroundLight(float shadowHeight) const; // the component

    // Adds the light maps to the source's bundle, and answers with their names.
    engine::Data::List AddLightMaps() const;

    [[noreturn]] void Blame(const std::string& what) const;

private:
    void Check() const;

    Source& m_source;
    engine::Data m_content;
};

} // namespace content
