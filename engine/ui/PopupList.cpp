/*
 * Lets one of several texts be chosen from a list that exists only while it is open. Open builds a
 * panel with a background and a row for each item, and gives each of them a PopupPart that sends
 * touches back to the owner. A click on a row closes the list and passes its text to SetValue,
 * which updates the label and tells onChange. The list also closes when the selection goes
 * elsewhere, when the items change and when the component is disabled.
 */
#include "engine/ui/PopupList.hpp"

#include "engine/physics/Collider.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/Sprite.hpp"
#include "engine/ui/UiRoot.hpp"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(PopupList);

namespace {
constexpr float Rim = 8;   // above the first item and below the last one
constexpr int Margin = 16; // beside their texts

Ref<PopupList> s_opened; // last
} // namespace

// On the open list and on each of its items.
class PopupPart final : public Component, public TouchListener {
public:
    // PopupList names this class as a friend, which lets it use the colours and CloseWithoutTouch.
    // On the background the item stays unset, so only OnSelect does anything there.
    Ref<PopupList> owner;
    std::optional<std::string> item;

    void OnPress(bool down) override {
        if (item && owner) {
            // On release the row of the current value keeps the chosen colour, the others go back
            // to the text colour.
            const bool lit = down || *item == owner->Value();
            GetObject().Get<Widget>()->SetColor(lit ? owner->m_chosenColor : owner->m_textColor);
        }
    }
    void OnClick() override {
        if (item && owner) {
            owner->Close();
            owner->SetValue(*item);
        }
    }
    void OnSelect(bool selected) override {
        if (!selected && owner) {
            owner->CloseWithoutTouch();
        }
    }
};

void PopupList::SetItems(std::vector<std::string> items) {
    m_items = std::move(items);
    // Open rows would still show the old items. The value stays, even if the new items lack it.
    Close();
}

void PopupList::SetValue(const std::string& value) {
    if (value == m_value) {
        return;
    }
    m_value = value;
    if (m_label) {
        m_label->SetText(value);
    }
    Tell(onChange);
}

// --- the open list ---

void PopupList::Open() {
    // It hangs at the top of the screen's panels, so that nothing cuts it off or lies over it.
    Panel* outermost = nullptr;
    for (Panel* panel = Panel::Above(GetObject()); panel;
         panel = panel->GetObject().Parent() ? Panel::Above(*panel->GetObject().Parent()) : nullptr) {
        outermost = panel;
    }
    const Widget* const button = GetObject().Get<Widget>();
    if (IsOpen() || m_items.empty() || !outermost || !button) {
        return;
    }
    s_opened = this;
    m_list = &Object::Make("list");
    m_list->SetLayer(GetObject().Layer());
    m_list->SetParent(&outermost->GetObject(), Object::Keep::LocalPose);
    m_list->Add<Panel>().SetDepth(Panel::InOrder().back()->Depth() + 1);

    const auto [below, above] = RoomAround();
    const auto rows = static_cast<float>(m_items.size());
    // Rows shrink to the larger room: ten items with 400 units above and 200 below get (400 - 16)
    // / 10 = 38.4 instead of 56, which makes the list 400 high and hangs it above.
    const float rowHeight = std::min(static_cast<float>(m_rowHeight), (std::max(below, above) - 2 * Rim) / rows);
    const float height = rows * rowHeight + 2 * Rim;
    Sprite& background = m_list->Add<Sprite>();
    background.SetPivot(Pivot::TopCenter);
    background.SetSize(button->Width(), static_cast<int>(height));
    background.SetAtlas(m_atlas);
    background.SetPictureName(m_background);
    background.SetType(Sprite::Type::Sliced);
    background.FitCollider();
    m_list->Add<PopupPart>().owner = this;
    for (size_t i = 0; i < m_items.size(); ++i) {
        // The pivot is at the top, so the rows go down from 0: with a height of 56 their middles
        // are at -36, -92 and so on.
        AddItem(m_items[i], {0, -Rim - (static_cast<float>(i) + 0.5f) * rowHeight},
                {button->Width(), rowHeight});
    }
    const Rect rect = button->LocalRect();
    const float top = below >= height ? rect.y : rect.y + rect.height + height;
    m_list->GetTransform().SetPosition(GetTransform().ToWorld({rect.x + rect.width / 2, top, 0}));
}

PopupList::Room PopupList::RoomAround() const {
    constexpr float Half = UiRoot::DesignHeight / 2;
    const Rect rect = GetObject().Get<Widget>()->LocalRect();
    const UiRoot* const root = GetObject().GetAbove<UiRoot>();
    const auto onScreen = [&](float y) { return root->GetTransform().ToLocal(GetTransform().ToWorld({0, y, 0})).y; };
    // onScreen follows root, so it may be called only when there is one; without it all the room
    // counts as below.
    return root ? Room{onScreen(rect.y) + Half, Half - onScreen(rect.y + rect.height)} : Room{2 * Half, 0};
}

void PopupList::AddItem(const std::string& item, Vector2 middle, Vector2 size) {
    Object& object = Object::Make(item);
    object.SetLayer(m_list->Layer());
    object.SetParent(m_list.Get(), Object::Keep::LocalPose);
    object.GetTransform().SetLocalPosition({middle, 0});
    Label& label = object.Add<Label>();
    label.SetDepth(1);
    label.SetFont(m_font);
    label.SetFontSize(m_fontSize);
    label.SetOverflow(Label::Overflow::Shrink);
    label.SetAlignment(Label::Alignment::ToLeft);
    // A button 300 wide gives a text 268 wide, but the collider takes the whole row.
    label.SetSize(static_cast<int>(size.x) - 2 * Margin, static_cast<int>(size.y));
    label.SetText(item);
    label.SetColor(item == m_value ? m_chosenColor : m_textColor);
    object.Add<BoxCollider>().SetSize({size, 0});
    PopupPart& part = object.Add<PopupPart>();
    part.owner = this;
    part.item = item;
}

void PopupList::Close() {
    if (m_list) {
        m_list->Destroy();
        m_list = nullptr;
    }
}

bool PopupList::CloseOpened() {
    // s_opened stays set after Close, so it alone does not mean an open list.
    if (!s_opened || !s_opened->IsOpen()) {
        return false;
    }
    s_opened->Close();
    return true;
}

void PopupList::CloseWithoutTouch() {
    const Object* const selected = EventCamera::Selected();
    // The button counts as inside: if the list closed here, the button's OnClick would open it
    // again.
    if (m_list && !(selected && (selected->IsBelow(*m_list) || selected == &GetObject()))) {
        Close();
    }
}

void PopupList::OnClick() {
    IsOpen() ? Close() : Open();
}

void PopupList::OnSelect(bool selected) {
    if (!selected) {
        CloseWithoutTouch();
    }
}

void PopupList::OnStart() {
    // A value from the fields goes straight into m_value, not through SetValue, so the label gets
    // it here.
    if (m_label && !m_value.empty()) {
        m_label->SetText(m_value);
    }
}

void PopupList::OnDisable() {
    Close();
}

void PopupList::Describe(Fields& fields) {
    fields.Add("items", &PopupList::m_items);
    fields.Add("value", &PopupList::m_value);
    fields.Add("label", &PopupList::m_label);
    fields.Add("atlas", &PopupList::m_atlasName);
    fields.Add("background", &PopupList::m_background);
    fields.Add("font size", &PopupList::m_fontSize);
    fields.Add("row height", &PopupList::m_rowHeight);
    fields.Add("text color", &PopupList::m_textColor);
    fields.Add("chosen color", &PopupList::m_chosenColor);
}

} // namespace engine
