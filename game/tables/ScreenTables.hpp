// Rows and holders of the tables of texts, sounds, screens, tips and the tutorial.
#pragma once

#include "game/tables/BaseHolder.hpp"

namespace game {

// One text in seven languages; languages without a column (Janpan, Arab) show nothing.
struct GUITextContent : BaseContent {
    COLUMN(std::string, SimpleChinese);      // text for eLanguageType SimpleChinese (1)
    COLUMN(std::string, TraditionalChinese); // text for eLanguageType TraditionalChinese (2)
    COLUMN(std::string, English);            // text for eLanguageType English (3)
    COLUMN(std::string, YinDu);              // text for eLanguageType YinDu (4)
    COLUMN(std::string, TaiGuo);             // text for eLanguageType TaiGuo (5)
    COLUMN(std::string, HanGuo);             // text for eLanguageType Korean (6)
    COLUMN(std::string, YueNan);             // text for eLanguageType YueNan (7)
};
class GUITextHolder : public BaseHolder<GUITextContent> {};

// One sound effect or music track.
struct AudioContent : BaseContent {
    COLUMN(uint8_t, SoundType); // kind of sound; when an actor's sounds are broken off, those of every kind but 1 stop
    COLUMN(float, DelayTime);   // seconds from the end of loading to the first play
    COLUMN(int32_t, LoopCount); // number of plays; -1 repeats without end
    COLUMN(float, Interval);    // seconds between two plays
    // chance that the sound is loaded and played at all, in ten-thousandths (10000 = always)
    COLUMN(int32_t, Random);
    COLUMN(std::string, Path);  // asset path of the sound clip
};
class AudioHolder : public BaseHolder<AudioContent> {};

// Where and how a screen is shown. The splash screen and the loading screen need no row.
struct PanelContent : BaseContent {
    // name of the screen's panel, for example "panel_ui_hole"; screens find their row by this name
    COLUMN(std::string, PanelName);
    // UI camera of the screen, eUICameraType; for 3 and 4 the anchor is placed at run time and AnchorDot is not read
    COLUMN(uint8_t, UIType);
    COLUMN(uint8_t, AnchorDot); // anchor of the panel on its camera, eUIAnchor
    COLUMN(bool, IsFixed);      // the screen's fixed flag
    COLUMN(bool, IsConflict);   // the screen's conflict flag
    COLUMN(int32_t, Depth);
    COLUMN(bool, PopWindow);    // the screen opens as a pop-up window
    // collider flag, taken inverted: the screen's add-collider setting is the opposite of this value
    COLUMN(bool, AddCollider);
    COLUMN(bool, IsFade);       // the screen fades in and out
};
class PanelHolder : public BaseHolder<PanelContent> {};

// One particle effect shown inside a screen.
struct UIEffectContent : BaseContent {
    COLUMN(std::string, EffectPath); // asset path of the effect
    // seconds after which an effect played once is released; screens that wait for an effect wait this long
    COLUMN(float, Time);
};
class UIEffectHolder : public BaseHolder<UIEffectContent> {};

// A 3D scene behind a screen, with its fog.
struct UISceneContent : BaseContent {
    COLUMN(std::string, ScenePath);    // asset path of the 3D scene shown with a screen
    COLUMN(engine::Color, FogColor);   // fog colour while the UI scene is shown
    // fog mode while the UI scene is shown, handed to the engine's fog settings unchanged
    COLUMN(uint8_t, FogMode);
    COLUMN(float, FogDensity);
    COLUMN(float, FogStart);           // linear fog start distance
    COLUMN(float, FogEnd);             // linear fog end distance
    COLUMN(std::string, LightmapPath); // lightmap asset path; read by nobody
};
class UISceneHolder : public BaseHolder<UISceneContent> {};

// A tip of the title screen.
struct TipsContent : BaseContent {
    COLUMN(int32_t, Loadtips); // text id of one tip
};
class TipsHolder : public BaseHolder<TipsContent> {};

// One step of the forced tutorial, which starts at the first row of the table.
struct GuideContent : BaseContent {
    COLUMN(int32_t, NextID);               // id of the next step (a row of this table); 0 ends the guide
    COLUMN(uint8_t, GuideType);            // 1: walk to a town NPC; 2: tap a screen widget
    // type 1: a town NPC id (home NPC table, HomeNPCContent) in decimal; type 2: four names joined by "~": screen,
    // component, item and widget
    COLUMN(std::string, GudeiArg);
    // name of the widget, in the same component and item, that carries the pointer effect (type 2)
    COLUMN(std::string, EffectElement);
    COLUMN(int32_t, EffectID);             // UI effect id (UIEffectContent) shown on that widget
    COLUMN(engine::Vector3, Effectoffset); // local position of that effect
    COLUMN(int32_t, Tip);                  // text id shown in the guide box
};
class GuideHolder : public BaseHolder<GuideContent> {};

} // namespace game
