/*
 * Shows numbers and dodges as textured quads in the world, and picked-up gold as a panel item.
 * preload fills a table of pictures by path, whose entries are null until they arrive.
 * CreateFlyword and CreateWordType choose what to show, get a group from FlywordFactory through
 * Stand, put pictures on it and hand it to Start, which leaves one motion running and has the
 * group returned when that ends. Gold takes another path: its FlyWordControl moves the item each
 * frame and removes it at the end.
 */
#include "game/effects/words/FlywordMediator.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Text.hpp"
#include "engine/render/Painter.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/words/FlywordFactory.hpp"
#include "game/effects/words/Flywords.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"

namespace game {

namespace {

constexpr float Cell = 0.2f; // of one digit
constexpr const char* GoldItem = "component_battlepickgold";
constexpr const char* DropItem = "(Button)equipcomponent";
constexpr const char* Dodge = "resources/other/flyword_miss/miss.tex";
constexpr const char* CriticalMark = "resources/other/flyword_critical/critical_state.tex";

// Height for a width of 1: a picture of 200 by 100 gives 0.5. A width of 0 counts as 1, so nothing
// is divided by zero.
float Tallness(const engine::Texture& picture) {
    return static_cast<float>(picture.Height()) / static_cast<float>(std::max(picture.Width(), 1));
}

// Gold that rises from where it was picked up, ever faster, and fades.
class FlyWordControl final : public engine::Component {
public:
    void Begin(CPanel& panel, engine::Vector3 place) {
        m_panel = &panel;
        m_anchorDot = place;
    }

    void OnUpdate() override {
        constexpr float Faster = 300; // units a second, each second
        constexpr float Solid = 0.8f;
        constexpr float Fade = 0.4f;
        const float seconds = engine::Clock::Delta();
        m_time += seconds;
        m_speed += Faster * seconds;
        m_up += m_speed * seconds;
        FlywordMediator& screen = FlywordMediator::GetInst();
        // The item is put at its anchor first, so that it stays over its place while the camera
        // moves; then the whole rise so far is added, not just this frame's share. After one
        // second that is about 156 units.
        screen.UpdatePosition(*m_panel, m_anchorDot);
        GetTransform().SetLocalPosition(GetTransform().LocalPosition() + engine::Up * m_up);
        // Full until 0.8 seconds, then down to 0.2 at 1.2 seconds, when the item is removed; at 1
        // second it is 0.6.
        m_panel->SetPanelAlpha(1 - 0.8f * std::clamp((m_time - Solid) / Fade, 0.0f, 1.0f));
        if (m_time >= Solid + Fade) {
            screen.RemoveItem(m_panel.Get());
        }
    }

private:
    engine::Ref<CPanel> m_panel;
    engine::Vector3 m_anchorDot{0};
    float m_time = 0;
    float m_speed = 6;
    float m_up = 0;
};

constexpr size_t MostPictures = 5; // in one quad

} // namespace

// Where one style of number has its pictures: with the path ending in "heal_", the digit 7 is
// "heal_7.tex" and the sign "heal_+.tex".
struct FlywordMediator::Pictures {
    std::string path; // before the sign and the digits
    std::string sign;

    std::string Sign() const { return path + sign + ".tex"; }
    std::string Digit(char digit) const { return path + digit + ".tex"; }
};

FlywordMediator::FlywordMediator()
    : BillboardMediator("panel_ui_flyword", "(DynamicComponent)flyword", {GoldItem, DropItem}) {}

void FlywordMediator::AddEvent() {
    BillboardMediator::AddEvent();
}

// --- pictures ---

const FlywordMediator::Pictures& FlywordMediator::PicturesOf(FlyWordType type) {
    static const Pictures role{"resources/other/flyword_avatarhit/avatarhit_", "-"};
    static const Pictures monster{"resources/other/flyword_monsterhit/monsterhit_", "-"};
    static const Pictures critical{"resources/other/flyword_critical/critical_", "-"};
    static const Pictures heal{"resources/other/flyword_heal/heal_", "+"};
    switch (type) {
    case FlyWordType::RoleDamage:
        return role;
    case FlyWordType::MonsterDamage:
        return monster;
    case FlyWordType::RoleHeading:
        return heal;
    // Critical hits of both sides share one style.
    default:
        return critical;
    }
}

// Asks for 46 pictures: the two words, and a sign and ten digits for each of the four styles.
void FlywordMediator::preload() {
    if (!m_flywordDict.empty()) {
        return;
    }
    std::vector<std::string> paths{Dodge, CriticalMark};
    for (const FlyWordType type :
         {FlyWordType::RoleDamage, FlyWordType::MonsterDamage, FlyWordType::RoleHeading, FlyWordType::RoleCritDamage}) {
        paths.push_back(PicturesOf(type).Sign());
        for (char digit = '0'; digit <= '9'; ++digit) {
            paths.push_back(PicturesOf(type).Digit(digit));
        }
    }
    for (const std::string& path : paths) {
        // The empty entry marks the picture as asked for, so a second call returns at the top even
        // if nothing has arrived yet.
        m_flywordDict[path];
        LoadHelp::LoadObject(path, path, LoadPriority::Normal, [this](const std::string& loaded, const auto& asset) {
            m_flywordDict[loaded] = asset.template As<engine::Texture>();
        });
    }
}

// Uses the same shader and number of texture slots as real words, and gives the group back right
// after drawing.
void FlywordMediator::WarmUp() const {
    engine::Object& word = FlywordFactory::GetInst().GetMemoryObj(1);
    SetPictures(*word.Children()[0], {CriticalMark});
    engine::Painter::WarmUp(word);
    FlywordFactory::GetInst().RemoveMemoryObj(word);
}

// Null both for a path never asked for and for a picture still on its way, so callers have to
// check before they read its size.
engine::Ref<engine::Texture> FlywordMediator::Picture(const std::string& path) const {
    const auto found = m_flywordDict.find(path);
    return found == m_flywordDict.end() ? nullptr : found->second;
}

// --- words over heads ---

void FlywordMediator::CreateFlyword(int64_t change, bool critical, const WordPlace& place) {
    // Healing is shown on the player's side only; an enemy's is dropped here, as is a change of 0.
    if (change == 0 || !CGameConfig::GetInst().ShowFlyWord() || (change > 0 && !place.ours)) {
        return;
    }
    const FlyWordType type = change > 0   ? FlyWordType::RoleHeading
                             : critical   ? FlyWordType::RoleCritDamage
                             : place.ours ? FlyWordType::RoleDamage
                                          : FlyWordType::MonsterDamage;
    constexpr int SignAndDigits = 3;
    // The three quads are the sign, the first five digits and the rest. A critical loss needs a
    // fourth for its mark; a critical healing gets none, though it moves like a critical hit.
    engine::Object* const word = Stand(SignAndDigits + (critical && change < 0 ? 1 : 0), place.position);
    if (!word) {
        return;
    }
    constexpr int64_t MostShown = 2147483647;
    // The lower bound comes before std::abs, since the smallest int64_t has no positive
    // counterpart. A loss of 3000000000 is written as 2147483647.
    Write(*word, engine::ToText(std::min(std::abs(std::max(change, -MostShown)), MostShown)), PicturesOf(type));
    // RoleCirtedTyp is asked last because asking has effects: it starts the one-second wait and
    // tells the camera. Enemies' critical hits have the same type and must not set it off; they,
    // and the hero's within that second, take the Flyword_bingo motion below.
    if (type == FlyWordType::RoleCritDamage && place.ours && RoleCirtedTyp()) {
        Start(*word, word->GetOrAdd<Flyword_crit>());
    } else if (critical) {
        Start(*word, word->GetOrAdd<Flyword_bingo>());
    } else if (change > 0) {
        Start(*word, word->GetOrAdd<Flyword_heal>());
    } else {
        auto& motion = word->GetOrAdd<Flyword_damage>();
        // An enemy 3 high gets a scale of 1.5, and so a line of 0.3 in FindFreeLine; below 2 and
        // above 4 the scale stays at 1 and 2.
        motion.EnemyScale = place.ours ? 0 : std::clamp(place.bodyHeight / 2, 1.0f, 2.0f);
        Start(*word, motion);
        if (!place.ours) {
            word->GetTransform().Move(engine::Up * FindFreeLine(place.position, Cell * motion.EnemyScale));
        }
    }
}

// Blows that land together would write over each other. Their numbers rise a metre a second.
float FlywordMediator::FindFreeLine(engine::Vector3 over, float line) {
    constexpr float Near = 0.5f;
    const double now = engine::Clock::GameTime();
    const auto heightOf = [now](const Rising& each) { return each.height + static_cast<float>(now - each.start); };
    // Numbers more than four lines up are out of the way. A start later than now means that the
    // game's clock was set back, and such an entry would otherwise stay for long.
    std::erase_if(m_rising, [&](const Rising& each) { return each.start > now || heightOf(each) > 4 * line; });
    // From the lowest up, one pass is enough, since each step aside only leads towards those still
    // to come. With a line of 0.2 and others at 0.05 and 0.2, the new one goes to 0.25, which is
    // too near the second, and then to 0.4.
    std::ranges::sort(m_rising, {}, heightOf);
    float height = 0;
    for (const Rising& each : m_rising) {
        if (Common::GetHorizontalDis(each.over, over) < Near && std::abs(heightOf(each) - height) < line) {
            height = heightOf(each) + line;
        }
    }
    m_rising.push_back({over, height, now});
    return height;
}

// A critical hit on the hero's side. Once a second it is felt: its number comes down hard, and a camera that lets
// bright things shine flashes red.
bool FlywordMediator::RoleCirtedTyp() {
    if (cirtParticle.IsStart() && !cirtParticle.IsExpired(false)) {
        return false;
    }
    cirtParticle.SetTimer(1);
    if (engine::Object* const camera = CCamera::GetInst().GetCameraObj()) {
        camera->Tell("OnDamage");
    }
    return true;
}

// Every dodge shows the same picture; the type only decides the side it moves to, -1 for
// RoleDodgeWord and 1 for others.
void FlywordMediator::CreateWordType(const WordPlace& place, FlyWordType type) {
    engine::Object* const word = CGameConfig::GetInst().ShowFlyWord() ? Stand(1, place.position + engine::Up) : nullptr;
    if (!word) {
        return;
    }
    engine::Object& quad = *word->Children()[0];
    SetPictures(quad, {Dodge});
    if (const auto picture = Picture(Dodge)) {
        // Always 0.5 high and as wide as the picture asks: 200 by 100 gives a width of 1. Until
        // the picture has arrived the quad keeps the scale it had.
        quad.GetTransform().SetLocalScale({0.5f / Tallness(*picture), 0.5f, 1});
    }
    auto& motion = word->GetOrAdd<Flyword_miss>();
    motion.moveDir = type == FlyWordType::RoleDodgeWord ? -1.0f : 1.0f;
    Start(*word, motion);
}

// On the line from the camera to who it belongs to, so that all are of a size.
engine::Object* FlywordMediator::Stand(int quads, engine::Vector3 over) const {
    constexpr float Distance = 10;
    const engine::Object* const camera = CCamera::GetInst().GetCameraObj();
    // Checked before a group is borrowed, since only Start arranges for its return; whoever gets a
    // word from here has to pass it on to Start.
    if (!camera) {
        return nullptr;
    }
    const engine::Vector3 eye = camera->GetTransform().Position();
    engine::Object& word = FlywordFactory::GetInst().GetMemoryObj(quads);
    word.GetTransform().SetPosition(Common::GetRayPosition(eye, over, Distance));
    word.GetTransform().SetForward(eye - word.GetTransform().Position());
    return &word;
}

void FlywordMediator::Start(engine::Object& word, Flyword_base& motion) const {
    for (Flyword_base* const other : word.GetAllBelow<Flyword_base>()) {
        other->SetEnabled(other == &motion); // the quads may have served another kind
    }
    // The motion sits on the word itself, so the reference lives as long as the callback. Settings
    // such as EnemyScale and moveDir are made before this call, ahead of Reset.
    motion.callback = [&word] { FlywordFactory::GetInst().RemoveMemoryObj(word); };
    motion.SetShown(IsOpen());
    motion.Reset();
}

// Needs at least one path, and uses no more than five. The material belongs to this quad alone, so
// other words keep their pictures.
void FlywordMediator::SetPictures(engine::Object& quad, const std::vector<std::string>& paths) const {
    const engine::Ref<engine::Material> material = quad.Get<engine::Renderer>()->SharedMaterial();
    material->SetInt("_WordCount", static_cast<int>(paths.size()));
    // All places have one: drivers prepare the shader anew for every other kind of picture.
    for (size_t i = 0; i < MostPictures; ++i) {
        // Slots past the last path repeat it: two paths fill them as 1, 2, 2, 2, 2, while
        // _WordCount says 2.
        material->SetTexture(engine::Concat("_WordTex", i + 1), Picture(paths[std::min(i, paths.size() - 1)]));
    }
}

// Sign, up to five digits, the others, and for critical hits a mark before all; along the word's x axis, which runs to
// the left of the screen.
void FlywordMediator::Write(engine::Object& word, const std::string& digits, const Pictures& pictures) const {
    const auto place = [&](size_t which, float x, const std::vector<std::string>& paths, engine::Vector2 size) {
        engine::Object& quad = *word.Children()[which];
        // Unused quads are hidden and used ones shown again, because a borrowed group may come
        // from a number of another length.
        quad.SetActive(!paths.empty());
        if (!paths.empty()) {
            SetPictures(quad, paths);
            quad.GetTransform().SetLocalPosition({x, 0, 0});
            quad.GetTransform().SetLocalScale({size.x, size.y, 1});
        }
    };
    const auto tall = [&](const std::string& path, float width) { // as the picture is
        const auto picture = Picture(path);
        // A picture that has not arrived counts as square.
        return engine::Vector2(width, picture ? width * Tallness(*picture) : width);
    };
    std::vector<std::string> first;
    std::vector<std::string> rest;
    for (const char digit : digits) {
        (first.size() < MostPictures ? first : rest).push_back(pictures.Digit(digit));
        // A missing digit is only logged; the word is still laid out with a place for it.
        if (!Picture(pictures.Digit(digit))) {
            MyLog::LogError("flyworld mediator SetTexture error texture is null:" + pictures.Digit(digit));
        }
    }
    const auto count = static_cast<float>(digits.size());
    // The first digits are centred on 0 and the sign touches their edge. "123" reaches from -0.3
    // to 0.3, so the sign, 0.2 wide, has its middle at 0.4. From five digits on that edge stays at
    // 0.5 and the sign at 0.6.
    const float side = digits.size() > MostPictures ? 0.6f : Cell / 2 * (count + 1);
    place(0, side, {pictures.Sign()}, tall(pictures.Sign(), Cell));
    place(1, 0, first, {Cell * static_cast<float>(first.size()), Cell});
    // The rest joins the first five at -0.5: of seven digits the last two are 0.4 wide with their
    // middle at -0.7, from -0.9 to -0.5.
    place(2, -Cell / 2 * count, rest, {Cell * static_cast<float>(rest.size()), Cell});
    // Only critical losses borrow a fourth quad. The mark is 0.6 wide and begins 0.1 beyond the
    // sign.
    if (word.Children().size() > 3) {
        place(3, side + 0.5f, {CriticalMark}, tall(CriticalMark, 0.6f));
    }
}

// --- on the screen ---

void FlywordMediator::CreateGetGold(engine::Vector3 place, uint32_t gold) {
    // Gold is an item of this screen, so nothing is added while it is closed. The coin and the
    // number are each optional in the item's layout.
    if (!IsOpen()) {
        return;
    }
    CPanel& panel = m_pDymComponent->AddItem(GoldItem);
    if (auto* const coin = panel.Get<CSprite>("(Sprite)pickgold")) {
        coin->ElementObj()->GetTransform().SetLocalScale({0.6f, 0.6f, 1});
    }
    if (auto* const number = panel.Get<CLabel>("(Label)picknumber")) {
        number->SetText(engine::Concat("X", gold));
    }
    panel.ElementObj()->GetOrAdd<FlyWordControl>().Begin(panel, place);
}

} // namespace game
