#include "engine/assets/AssetsEncrypt.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/host/Host.hpp"
#include "game/core/CLoadingBase.hpp"
#include "game/core/CLoadingManager.hpp"
#include "game/core/CorePort.hpp"

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>

using namespace engine;
using namespace game;

namespace {

// A packaged-files folder of text assets.
class LoadHelpTest : public testing::Test {
protected:
    LoadHelpTest() {
        m_folder = std::filesystem::temp_directory_path() / ("load-help-" + std::to_string(getpid()));
        std::filesystem::create_directories(m_folder / "resources/effect/shader");
        Folders::Set(m_folder, m_folder);
        Clock::Reset();
        LoadHelp::ConnectNum = 15;
    }
    ~LoadHelpTest() override {
        Pump(20);
        LoadHelp::ClearDeterministicList();
        CLoadingManager::GetInst().Release();
        corePort = CorePort();
        std::filesystem::remove_all(m_folder);
    }

    void Write(const std::string& path, const std::string& asset, bool scrambled = false) {
        ByteWriter text;
        text.PutText("text of " + asset + std::string(100, '.'));
        Bytes bytes = PackBundle({{asset, "text", text.Take()}});
        if (scrambled) {
            AssetsEncrypt::EncryptBytes(bytes);
        }
        std::ofstream(m_folder / (path + ".android"), std::ios::binary)
            .write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    }

    static void Pump(int times = 1) {
        for (int i = 0; i < times; ++i) {
            Clock::Advance(0.02f);
            Host::DeliverMessages();
            LoadHelp::Update();
            for (int wait = 0; wait < 2000 && FileRequest::Outstanding() > 0; ++wait) {
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
            }
        }
    }

    // Writes every answer down.
    LoadDelegate Answer() {
        return [this](const std::string& interim, const Ref<Referable>& object) {
            const Ref<Asset> asset = object.As<Asset>();
            m_answers += interim + "=" + (asset ? asset->Name() : "nothing") + " ";
        };
    }
    void Load(const std::string& interim, const std::string& path, bool keepBundle = false, bool keepObject = false) {
        LoadHelp::LoadObject(interim, path, LoadPriority::Normal, Answer(), keepBundle, keepObject);
    }

    std::filesystem::path m_folder;
    std::string m_answers;
};

class Step : public CLoadingBase {
public:
    std::string Name() const override { return "Step"; }
    void LoadingCompleted() override {
        ++completed;
        if (next) {
            std::exchange(next, nullptr)();
        }
    }
    std::function<void()> next;
    int completed = 0;
};

} // namespace

TEST_F(LoadHelpTest, EveryoneGetsExactlyOneAnswer) {
    Write("resources/good.x", "good");
    Write("resources/other.x", "another name");
    Load("a", "resources/good.x");
    Load("joined", "resources/good.x");
    Load("unnamed", "resources/other.x");
    Load("missing", "resources/missing.x");
    Load("joined too", "resources/missing.x");
    Load("none", "");
    Load("none", "0");
    Load("outside", "resources/../../secret");
    LoadHelp::LoadObject("asks inside", "resources/good.x", LoadPriority::Normal,
                         [&](const std::string&, const Ref<Referable>&) { Load("late", "resources/good.x"); });
    Pump(15);
    EXPECT_EQ(m_answers,
              "outside=nothing a=good joined=good late=good unnamed=nothing missing=nothing joined too=nothing ");
    EXPECT_FALSE(LoadHelp::IsSomethingInLoading());
}

TEST_F(LoadHelpTest, ScrambledFilesArePutBackInOrder) {
    Write("resources/secret.x", "secret", true);
    Load("s", "resources/secret.x");
    Pump(6);
    EXPECT_EQ(m_answers, "s=secret ");
}

TEST_F(LoadHelpTest, KeptThingsAnswerInsideTheCall) {
    Write("resources/icon.tex", "icon");
    Write("resources/panel_ui_a.x", "panel_ui_a");
    Write("resources/effect/shader/s.x", "s");
    Load("", "resources/icon.tex", false, true);
    Load("", "resources/panel_ui_a.x", true);
    Load("", "resources/effect/shader/s.x", true);
    Load("", "resources/missing.x", true);
    Pump(15);
    m_answers.clear();
    Load("icon", "resources/icon.tex");
    Load("panel", "resources/panel_ui_a.x", true);
    EXPECT_EQ(m_answers, "icon=icon panel=panel_ui_a ");
    LoadHelp::RemoveObject("resources/icon.tex", true);
    EXPECT_FALSE(LoadHelp::IsInMemory("resources/icon.tex"));

    Write("resources/missing.x", "missing"); // a failure is not kept: the next one tries again
    Load("again", "resources/missing.x", true);
    Pump(6);
    LoadHelp::ClearDeterministicList();
    m_answers.clear();
    Load("shader", "resources/effect/shader/s.x", true);
    Load("gone", "resources/missing.x", true);
    EXPECT_EQ(m_answers, "shader=s ");
}

TEST_F(LoadHelpTest, OnlyTheFirstFewAdvance) {
    LoadHelp::ConnectNum = 2;
    for (const char* name : {"a", "b", "c"}) {
        Write("resources/" + std::string(name) + ".x", name);
        Load(name, "resources/" + std::string(name) + ".x");
    }
    Pump(4);
    EXPECT_EQ(m_answers, "a=a b=b ");
    Pump(5);
    EXPECT_EQ(m_answers, "a=a b=b c=c ");
}

TEST_F(LoadHelpTest, LoadingStepsEndWhenAllIsDoneAndMayOpenTheNextOne) {
    Write("resources/a.x", "a");
    Step step;
    CLoadingManager& manager = CLoadingManager::GetInst();
    std::vector<eGameState> states;
    corePort.SetGameState = [&](eGameState state) { states.push_back(state); };
    const auto open = [&](std::initializer_list<const char*> paths) {
        manager.StartAddUrl(step, 5, true);
        for (const char* path : paths) {
            Load("", path);
        }
        manager.EndAddUrl();
    };
    step.next = [&] { open({}); }; // an empty batch ends in the next frame
    open({"resources/a.x", "resources/missing.x"});
    EXPECT_EQ(manager.GetProgress(), 0);
    EXPECT_EQ(states, (std::vector{
                          eGameState::LOADING,
                      }));
    float last = 0;
    for (int i = 0; i < 20 && step.completed < 2; ++i) {
        Pump();
        manager.Update();
        if (step.completed == 0) {
            EXPECT_GE(manager.GetProgress(), last); // a try that fails does not look like the end
            last = manager.GetProgress();
        }
    }
    EXPECT_EQ(step.completed, 2);
    EXPECT_EQ(m_answers, "=a =nothing ");
}
