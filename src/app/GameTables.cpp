/*
 * Picks the source of the game's tables, loads them, and then the texts. A record of source and
 * patch version is stored beside the tables, so a later call that would choose the same again
 * skips the reading. When patched tables or texts throw an Error, the patch is dropped and the
 * tables are loaded without it. The marks, limits, screen and atlas set-up at the end runs after
 * tables and texts are in place.
 */
#include "app/GameTables.h"

#include "app/PatchManager.h"
#include "client/rules/InterfaceMarks.h"
#include "client/rules/ScreenStyles.h"
#include "client/rules/StatLimits.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/GlobalInfo.h"
#include "data/tables/LanguageManager.h"
#include "ui/LocalizeAtlasManager.h"
#include "ui/ResourceManager.h"

namespace vyr {
namespace {

// Stands among the tables, and goes with them.
struct LoadedVersion {
    UseResourceType Source{};
    std::string Patch;

    friend bool operator==(const LoadedVersion&, const LoadedVersion&) = default;
    // Settles the source first and then reads it back, so the pair tells of the patch that is
    // installed at this moment.
    static LoadedVersion Chosen() {
        ChooseTableSource();
        return {InfoManager::GlobalInfo().UseResourceType, PatchManager::InstalledVersion()};
    }
};

void Load(UseResourceType source) {
    InfoManager::GlobalInfo().SetUseResourceType(source);
    InfoManager::Init(InfoManager::InitType::Normal);
}

void LoadPatched() {
    try {
        Load(UseResourceType::Patch);
    } catch (const Error& error) {
        // The next start fetches them anew; until then the program's own tables serve.
        Log::Warning(std::string("the patched tables can't be used: ") + error.what());
        PatchManager::DropPatch();
        Load(UseResourceType::Client);
    }
}

// Those that are there already stay.
void LoadTables() {
    LoadedVersion chosen = LoadedVersion::Chosen();
    const LoadedVersion* loaded = InfoManager::Find<LoadedVersion>();
    if (loaded && *loaded == chosen) return InfoManager::DropReplaced();
    chosen.Source == UseResourceType::Patch ? LoadPatched() : Load(chosen.Source);
    // Asks anew instead of storing `chosen`, since LoadPatched may have dropped the patch. The
    // pair is then Client with an empty version; with the old pair stored, the next call would
    // find a difference and read everything again.
    InfoManager::Replace(std::make_shared<const LoadedVersion>(LoadedVersion::Chosen()));
    InfoManager::DropReplaced();
}

void LoadTexts() {
    LanguageManager::UpdateExternalLanguage();
    LanguageManager::GetTutoText(0);  // reads them all, so that the tutorial never meets a damaged file
}

}  // namespace

void ChooseTableSource() {
    GlobalInfo& global = InfoManager::GlobalInfo();
    // Local is kept as it is; otherwise the installed version decides anew on each call.
    if (global.UseResourceType == UseResourceType::Local) return;
    bool isPatched = !PatchManager::InstalledVersion().empty();
    global.SetUseResourceType(isPatched ? UseResourceType::Patch : UseResourceType::Client);
}

void LoadGameTables() {
    LoadTables();
    try {
        LoadTexts();
    } catch (const Error& error) {
        // With no patch installed there is nothing to drop and fall back from, so the error goes
        // on to the caller.
        if (PatchManager::InstalledVersion().empty()) throw;
        Log::Warning(std::string("the patched texts can't be used: ") + error.what());
        PatchManager::DropPatch();
        // The version is gone, so the stored record no longer matches and the tables are read
        // again, in step with the texts.
        LoadTables();
        LanguageManager::Init(LanguageManager::Code());  // forgets what was read of them
        LoadTexts();
    }
    InterfaceMarks::LoadInterfaceMarks();
    StatLimits::InitStatLimits();
    ScreenStyles::SetScreenSleepTime();
    LocalizeAtlasManager::Init(ResourceManager::GetLocalizeAtlasTexture);
}

}  // namespace vyr
