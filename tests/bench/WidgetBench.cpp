/*
 * Measures drawing a full set of screens, once with nothing changed and once with 20 texts changed
 * in each frame. The widgets are built and drawn once before the loop, so that the first, complete
 * drawing is not part of the measured time. After that a turn changes its texts and draws.
 */
#include "engine/scene/SceneWork.hpp"
#include "engine/ui/Label.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/Sprite.hpp"
#include "engine/ui/WidgetWork.hpp"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

Ref<Atlas> OnePicture() {
    Atlas::Content content;
    content.pictures = {{"frame", {0, 0, 64, 64}, {8, 8, 8, 8}, {}}};
    return MakeShared<Atlas>(content, MakeShared<Texture>(Image::Plain(64, 64, {})));
}

// 60 panels with 2,000 widgets, half of them texts of a dozen letters.
std::vector<Label*> MakeScreens() {
    const Ref<Atlas> atlas = OnePicture();
    const Ref<Font> font = Font::Open("NotoSansCJK-Regular.ttc", 2);
    std::vector<Label*> labels;
    std::vector<Object*> panels;
    for (int i = 0; i < 60; ++i) {
        panels.push_back(&Object::Make("panel"));
        panels.back()->Add<Panel>().SetDepth(i % 7);
    }
    for (int i = 0; i < 1000; ++i) {
        // 1,000 frames over 60 panels: the first 40 panels get 17 each, the others 16.
        Object& frame = Object::Make("frame", panels[static_cast<size_t>(i) % panels.size()]);
        Sprite& sprite = frame.Add<Sprite>();
        sprite.SetAtlas(atlas);
        sprite.SetPictureName("frame");
        sprite.SetType(Sprite::Type::Sliced);
        Label& label = Object::Make("text", &frame).Add<Label>();
        label.SetDepth(1);
        label.SetFont(font);
        label.SetText("Lantern 1234");
        labels.push_back(&label);
    }
    return labels;
}

void Screens(benchmark::State& state) {
    const std::vector<Label*> labels = MakeScreens();
    WidgetWork::Draw();
    size_t turn = 0;
    for (auto _ : state) {
        for (int64_t i = 0; i < state.range(0); ++i) {
            ++turn;
            // 37 has no factor in common with 1,000, so 1,000 turns reach each label once. The
            // numbers stay between 1000 and 1996, so the text keeps its length. When a label's
            // turn comes again, turn % 997 has moved on by 3, so the new text really differs from
            // the old one.
            labels[turn * 37 % labels.size()]->SetText("Lantern " + std::to_string(1000 + turn % 997));
        }
        WidgetWork::Draw();
    }
    SceneWork::Clear();
}
// The argument is the number of texts changed in a frame. 0 shows what an unchanged picture costs.
BENCHMARK(Screens)->ArgName("changing")->Arg(0)->Arg(20)->Unit(benchmark::kMicrosecond);

} // namespace
