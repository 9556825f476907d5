/*
 * Requests the static tables and fills each holder as its file arrives. The requests are made
 * between StartLoading() and EndLoading(), within the jump from None to Login. The end of the
 * splash is reported separately to the same loading object.
 */
#include "game/app/ResourceManager.hpp"

#include "engine/base/Log.hpp"
#include "game/core/loading/CClientInitLoading.hpp"
#include "game/core/loading/CLoadingManager.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/core/shaders/ShaderConfigManager.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/screens/title/MainMediator.hpp"
#include "game/tables/BaseHolder.hpp"
#include "game/tables/HolderManager.hpp"

namespace game {

namespace {

constexpr float MaterialsWait = 0.3f; // seconds after the splash

} // namespace

void ResourceManager::StartDownload() {
    CLoadingManager::GetInst().JumpTo(
        eGameState::None, eGameState::Login,
        [] {
            CClientInitLoading& loading = CClientInitLoading::GetInst();
            loading.StartLoading();
            for (const auto& table : HolderManager::AssetDict()) {
                // The holder's name travels with the request and comes back in the callback, which
                // finds the right table by it.
                LoadHelp::LoadObject(table.holder, "resources/staticdata/" + table.key + ".brio3d", LoadPriority::High,
                                     LoadStaticDataCompleted);
            }
            CLoadingCommon::PreloadAtlas("atlas_ui_singlegame");
            loading.EndLoading();
        },
        false);
}

void ResourceManager::LoadStaticDataCompleted(const std::string& holder, const engine::Ref<engine::Referable>& table) {
    AnyHolder* const found = HolderManager::Find(holder);
    const engine::Ref<FileStreamHolder> rows = table.As<FileStreamHolder>();
    // Both an unknown holder and a file that is absent or of another type end in the log; the
    // other tables are still read.
    if (found && rows) {
        found->Init(rows->content);
    } else {
        engine::Log::Error("ResourceManager LoadStaticDataCompleted: the table of ", holder, " is missing");
    }
}

void ResourceManager::SplashedCompleted() {
    // Put off by 0.3 seconds, so that loading the materials does not fall together with opening
    // the main screen.
    BrioCallBackManager::GetInst().AddCallBack(MaterialsWait, [] { DynamicShader::LoadAllMaterials(); });
    ShaderConfigManager::GetInst().LoadShader();
    MainMediator::GetInst().Open([] { MainMediator::GetInst().ShowMainMenu(false); });
    CClientInitLoading::GetInst().SplashCompleted();
}

} // namespace game
