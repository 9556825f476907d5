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
#include "game/core/CLoadingManager.hpp"
#include "game/core/CorePort.hpp"
#include "game/core/LoadHelp.hpp"

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>
#include <unistd.h>

namespace game {

class PackagedFiles : public testing::Test {
protected:
    PackagedFiles() {
        std::filesystem::create_directories(m_folder);
        engine::Folders::Set(m_folder, m_folder);
        engine::Clock::Reset();
        LoadHelp::ConnectNum = 15;
    }
    void TearDown() override { PumpUntilAllIsAnswered(); }
    ~PackagedFiles() override {
        CLoadingManager::GetInst().Release();
        corePort = CorePort();
        engine::Log::SetCallback({});
        engine::SceneWork::Clear();
        std::filesystem::remove_all(m_folder);
    }

    void Write(const std::string& path, const engine::PackedAsset& asset, bool scrambled = false) {
        engine::Bytes bytes = engine::PackBundle({asset});
        if (scrambled) {
            engine::AssetsEncrypt::EncryptBytes(bytes);
        }
        const std::filesystem::path file = m_folder / (path + ".android");
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file, std::ios::binary)
            .write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    }
    // An asset of the name that the queue looks for.
    void Write(const std::string& path, const std::string& kind, const engine::Bytes& bytes) {
        const std::string name = std::filesystem::path(path).stem();
        Write(path, {name, kind, bytes});
    }
    void WriteTemplate(const std::string& path, const engine::Data& tree) {
        engine::ByteWriter writer;
        engine::WriteData(writer, tree);
        Write(path, "template", writer.Take());
    }

    static void Pump(int times = 1) {
        for (int i = 0; i < times; ++i) {
            engine::Clock::Advance(0.02f);
            engine::Host::DeliverMessages();
            LoadHelp::Update();
            engine::SceneWork::Sweep();
            for (int wait = 0; wait < 20'000 && engine::FileRequest::Outstanding() > 0; ++wait) {
                std::this_thread::sleep_for(std::chrono::microseconds(100));
            }
        }
    }
    static void PumpUntilAllIsAnswered() {
        for (int i = 0; i < 500 && LoadHelp::IsSomethingInLoading(); ++i) {
            Pump();
        }
    }

private:
    std::filesystem::path m_folder = std::filesystem::temp_directory_path() / engine::Concat("packaged-", getpid());
};

} // namespace game
