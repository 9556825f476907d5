// A button that opens a list to choose one entry from.
#pragma once

#include "engine/render/Atlas.hpp"
#include "engine/ui/Label.hpp"
#include "engine/ui/Listeners.hpp"
#include "engine/ui/TouchListener.hpp"

#include <string>
#include <vector>

namespace engine {

class PopupList final : public Component, public Control, public Teller<PopupList> {
public:
    const std::vector<std::string>& Items() const { return m_items; }
    void SetItems(std::vector<std::string> items);
    const std::string& Value() const { return m_value; }
    void SetValue(const std::string& value);
    Listeners<> onChange; // also of changes made by code

    bool IsOpen() const { return bool(m_list); }
    void Open(); // below the button or, without room there, above it; its rows get lower before they leave the screen
    void Close();
    static bool CloseOpened(); // the one that is open; false without one

    const std::string& AtlasName() const { return m_atlasName; } // empty or "null": none
    const Ref<Atlas>& GetAtlas() const { return m_atlas; }
    void SetAtlas(Ref<Atlas> atlas) { m_atlas = std::move(atlas); }
    void SetFont(Ref<Font> font) { m_font = std::move(font); }

    void OnClick() override;
    void OnSelect(bool selected) override;
    void OnStart() override;
    void OnDisable() override;
    static void Describe(Fields& fields);

private:
    friend class PopupPart;
    struct Room {
        float below, above; // from the button to the edge of the screen
    };
    Room RoomAround() const;
    void AddItem(const std::string& item, Vector2 middle, Vector2 size);
    void CloseWithoutTouch();

    std::vector<std::string> m_items;
    std::string m_value;
    Ref<Label> m_label; // shows the value
    std::string m_atlasName;
    Ref<Atlas> m_atlas;
    Ref<Font> m_font;
    std::string m_background = "panel";
    int m_fontSize = 22;
    int m_rowHeight = 56;
    Color m_textColor = Color::FromBytes(0xF3, 0xEB, 0xDD);
    Color m_chosenColor = Color::FromBytes(0xF0, 0x8A, 0x3C);
    Ref<Object> m_list; // while it is open
};

} // namespace engine
