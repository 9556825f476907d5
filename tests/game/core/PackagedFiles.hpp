// Tests of what the load queue brings: a folder of packaged files made by the test, and a clock turned by hand.
#pragma once

#include "engine/assets/AssetsEncrypt.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/assets/DataRecord.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/host/Host.hpp"
#include "engine/scene/SceneWork.hpp"
#include "game/core/CorePort.hpp"
#include "game/core/loading/CLoadingManager.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

namespace game {

// An object tree, as the queue looks for it below the packaged files.
inline void WriteTemplate(const engine::TestFolder& files, const std::string& path, const engine::Data& tree) {
    engine::ByteWriter bytes;
    engine::WriteData(bytes, tree);
    // The asset goes by the stem alone, while the file keeps the whole path: "resources/song.ogg"
    // becomes an asset "song" in the file "resources/song.ogg.android".
    const std::string name = std::filesystem::path(path).stem();
    files.Write(path + ".android", engine::PackBundle({{name, "template", bytes.Take()}}));
}

class PackagedFiles : public testing::Test {
protected:
    PackagedFiles() {
        engine::Folders::Set(m_folder.path, m_folder.path);
        engine::Clock::Reset();
        LoadHelp::ConnectNum = 15;
    }
    // Runs before the members of a derived fixture are destroyed, so answers still on their way
    // find the objects that their callbacks point to. The destructor would be too late for that.
    void TearDown() override { PumpUntilAllIsAnswered(); }
    ~PackagedFiles() override {
        CLoadingManager::GetInst().Release();
        LoadHelp::LetGoOfAll();
        corePort = CorePort();
        // A test's log callback may capture its own locals or members, so it must not outlive the
        // test.
        engine::Log::SetCallback({});
        engine::SceneWork::Clear();
    }

    void Write(const std::string& path, const engine::PackedAsset& asset, bool scrambled = false) {
        engine::Bytes bytes = engine::PackBundle({asset});
        if (scrambled) {
            // The finished bundle is scrambled in place as a whole, not the single asset in it.
            engine::AssetsEncrypt::EncryptBytes(bytes);
        }
        m_folder.Write(path + ".android", bytes);
    }
    // An asset of the name that the queue looks for.
    void Write(const std::string& path, const std::string& kind, const engine::Bytes& bytes) {
        const std::string name = std::filesystem::path(path).stem();
        Write(path, {name, kind, bytes});
    }
    void WriteTemplate(const std::string& path, const engine::Data& tree) { game::WriteTemplate(m_folder, path, tree); }

    static void Pump(int times = 1) {
        for (int i = 0; i < times; ++i) {
            engine::Clock::Advance(0.02f);
            engine::Host::DeliverMessages();
            LoadHelp::Update();
            engine::SceneWork::Sweep();
            // Waiting here lets the next round find the reads finished, rather than depend on the
            // speed of the disk. The wait ends after 20,000 naps of 100 microseconds, at least 2
            // seconds, so a read that hangs cannot hang the test.
            for (int wait = 0; wait < 20'000 && engine::FileRequest::Outstanding() > 0; ++wait) {
                std::this_thread::sleep_for(std::chrono::microseconds(100));
            }
        }
    }
    static void PumpUntilAllIsAnswered() {
        // Gives up without a word after 500 rounds, which are 10 seconds on the game's clock.
        for (int i = 0; i < 500 && LoadHelp::IsSomethingInLoading(); ++i) {
            Pump();
        }
    }

private:
    const engine::TestFolder m_folder;
};

} // namespace game
