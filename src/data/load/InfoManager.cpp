/*
 * Loads the data tables and settings and keeps their owners. SetEnvironment comes first, since the
 * paths are built from it; Init then picks the source of the documents and runs the load steps,
 * and those that make a table put it in through Replace once it is finished. Readers go straight
 * to a static pointer for each table class, while the one state object here holds the owners. A
 * replaced table moves to the current generation and dies once DropReplaced has begun a new one
 * and nobody holds that or an earlier one. Settings are read apart from this, at their first use.
 */
#include "data/load/InfoManager.h"

#include <chrono>
#include <filesystem>

#include "core/common/Files.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/QzEncDec.h"
#include "core/common/SteadyTime.h"
#include "data/load/LoadRows.h"
#include "data/load/LoadSteps.h"
#include "data/tables/AnimationCurveInfo.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/GlobalInfo.h"
#include "data/tables/OverrideInfoUnit.h"
#include "data/tables/SoundVolumeInfo.h"
#include "data/tables/TestInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

struct DocumentPath {
    std::string Before, After;
    std::string Of(const std::string& name) const {
        bool isOutside =
            name.find_first_of("/\\") != std::string::npos || name.find("..") != std::string::npos;
        if (isOutside) throw ArgumentError("\"" + name + "\" is no name of a document");
        return Before + name + After;
    }
};

// The tables that were replaced between two restarts. Who holds an older generation may use all that were
// replaced since.
struct Generation {
    std::vector<std::shared_ptr<const void>> Replaced;
    std::shared_ptr<Generation> Next;
};

// All that the loader knows, apart from the tables themselves.
struct State {
    InfoEnvironment Environment;
    UseResourceType Source = UseResourceType::Client;
    DocumentPath CommonXml, ClientXml, DialogueXml;
    DateTime Now;
    SteadyTime Steady;
    std::chrono::steady_clock::time_point SetAt;  // when the time was told last
    // The places that name them, and their owners.
    std::vector<std::pair<const void**, std::shared_ptr<const void>>> Tables;
    std::shared_ptr<Generation> Current = std::make_shared<Generation>();
    bool IsWhole = true;  // the last load came to its end

    std::unique_ptr<BuildInfo> Build;
    std::unique_ptr<ServerInfo> Server;
    std::unique_ptr<GlobalInfo> Global;
    std::unique_ptr<SoundVolumeInfo> SoundVolume;
    std::unique_ptr<NationInfo> Nation;
    std::unique_ptr<TestInfo> Test;
} state;

XDocument ReadDocument(const std::string& path) {
    if (state.Source != UseResourceType::Patch) return XDocument::Load(path);
    std::optional<std::vector<uint8_t>> bytes = ReadFile(path);
    if (!bytes) throw DataError("is missing");
    return XDocument::Parse(QzEncDec::DecryptToText(*bytes, state.Environment.AssetPassword), path);
}

// The way of reading is handed in because documents that came with the program are read as plain
// XML even when the source is Patch. An Error thrown on the way leaves here as a TableError with
// the path.
XCategory ReadCategory(const std::string& path, XDocument (*read)(const std::string& path)) {
    try {
        XCategory category(read(path));
        if (category.Name() != "Category") throw DataError("its root is no Category");
        return category;
    } catch (const Error& error) {
        throw TableError(path, path + ": " + error.what());
    }
}

XCategory GetCategory(const std::string& path) { return ReadCategory(path, ReadDocument); }
XCategory OptionalCategory(const std::string& path) {
    // Only a missing file counts as no document; one that is there but damaged is still an error.
    return std::filesystem::exists(path) ? GetCategory(path) : XCategory();
}

// Goes by the order of the names given, not by that of the full load. Links are steps with names
// of their own, so they do not run here unless named.
void LoadOnly(std::initializer_list<std::string_view> names) {
    for (std::string_view name : names) {
        for (const LoadStep& step : LoadSteps()) {
            if (step.Name == name) InfoManager::Run(step);
        }
    }
}

}  // namespace

void ThrowNoRow(std::string_view table, int32_t classId) {
    throw KeyError(std::string(table) + " has no row " + std::to_string(classId));
}

void InfoManager::SetEnvironment(InfoEnvironment environment) { state.Environment = std::move(environment); }
const InfoEnvironment& InfoManager::Environment() { return state.Environment; }

void InfoManager::SetSource(UseResourceType type) {
    state.Source = type;
    if (type == UseResourceType::Patch) {
        const std::string& folder = state.Environment.PatchPath;
        // Patched documents have no ending: "skill" becomes PatchPath + "Xml/data_skill", but
        // "assets/Common/Xml/data_skill.xml" among the tables that came with the program.
        state.CommonXml = {folder + "Xml/data_", ""};
        state.ClientXml = {folder + "Xml/clientdata_", ""};
        state.DialogueXml = {folder + "Dialogue/Xml/", ""};
        return;
    }
    const std::string& folder = type == UseResourceType::Local ? GlobalInfo().LocalResourcePath
                                                               : state.Environment.StreamingAssetsPath;
    state.CommonXml = {folder + "/Common/Xml/data_", ".xml"};
    state.ClientXml = {folder + "/Client/Xml/clientdata_", ".xml"};
    state.DialogueXml = {folder + "/Client/Dialogue/Xml/", ".xml"};
}

void InfoManager::Init(InitType type) {
    SetSource(GlobalInfo().UseResourceType);
    if (state.Environment.IsDebug) Log::Info("InfoManager Init : " + EnumName(state.Source));
    switch (type) {
        case InitType::None: break;
        case InitType::Normal:
            state.IsWhole = false;
            // The new units are as the documents tell, whatever a server said before.
            UnitInfo::SetOverrideInfos({});
            for (const LoadStep& step : LoadSteps()) Run(step);
            state.IsWhole = true;
            break;
        case InitType::OnlyClient:
            LoadOnly({"SfxSoundInfo", "FontInfo", "StoryReplayInfos", "SoundInfos"});
            break;
        case InitType::OnlyTitle: LoadOnly({"TitleImgScheduleInfos"}); break;
    }
}

std::string InfoManager::PathOf(const LoadStep& step) {
    // Made tables, links and hooks read no document, even where a made one has a file name.
    if (step.Source == TableSource::None) return "";
    return (step.Source == TableSource::Common ? state.CommonXml : state.ClientXml).Of(step.File);
}

XCategory InfoManager::GetCategory(const LoadStep& step) {
    std::string file = PathOf(step);
    if (file.empty()) return {};
    return step.IsOptional ? OptionalCategory(file) : vyr::GetCategory(file);
}

void InfoManager::Run(const LoadStep& step) {
    std::string file = PathOf(step);
    // Outside the try, since ReadCategory has already put the path into its errors; caught below,
    // they would name it twice.
    XCategory category = GetCategory(step);
    try {
        step.Run(step, category);
    } catch (const Error& error) {
        throw TableError(file, (file.empty() ? step.Name : file) + ": " + error.what());
    }
}

void InfoManager::DropReplaced() {
    if (!state.IsWhole) return;
    auto next = std::make_shared<Generation>();
    // The old generation gets its link before the state lets go of it. A match that took Hold()
    // two restarts ago thus keeps what was replaced in its own generation and in both that
    // followed.
    state.Current->Next = next;
    state.Current = next;
}

std::shared_ptr<const void> InfoManager::Hold() { return state.Current; }

void InfoManager::Clear() {
    // The pointers that readers use are static and lie outside the state, so they are emptied
    // before the owners go.
    for (auto& [place, owner] : state.Tables) *place = nullptr;
    for (const LoadStep& step : LoadSteps()) {
        // The step is called directly with no element, since InfoManager::Run would read the
        // document again.
        if (step.File == "constant") step.Run(step, XElement());  // back to what they are without it
    }
    // Takes the environment and the paths with it, so SetEnvironment has to be called again before
    // another load.
    state = State();
}

void InfoManager::RefreshRandomSkillInfo() { LoadOnly({"RandomSkillInfo"}); }
void InfoManager::ReLoadUnitModelInfos() { LoadOnly({"UnitModelInfos"}); }

DateTime InfoManager::Now() { return state.Now; }
void InfoManager::SetNow(DateTime now) {
    using Clock = std::chrono::steady_clock;
    double passed = std::chrono::duration<double>(Clock::now() - state.SetAt).count();
    state.SetAt = Clock::now();
    state.Now = now;
    // At least one second is handed on even when frames follow closely: 0.016 seconds passed gives
    // 1.0, a pause of 5 seconds gives 5.0.
    state.Steady.GoOnTo(now, std::max(1.0, passed));
}
DateTime InfoManager::Steady() { return state.Steady.Now(); }
// Keeps the distance from now: with Now at 12:00:10, Steady at 12:00:08 and a time of 12:00:04,
// the result is 12:00:02, 6 seconds back on either clock.
DateTime InfoManager::ToSteady(DateTime time) { return Steady() + (time - Now()); }
bool InfoManager::IsOld(DateTime time, double seconds) {
    // With 60 seconds, a time of 12:00:00 is old from 12:01:00 on, that moment included, and also
    // at 11:59:59.
    return Now() < time || Now() >= time.AddSeconds(seconds);
}

// What is read once, and then kept.
template <class T, class... Args>
T& Settings(std::unique_ptr<T>& kept, const std::string& key, const char* element, const Args&... args) {
    if (!kept) {
        XCategory category = InfoManager::GetResourceXmlCategory(key);
        try {
            // Without an element name the root itself is handed over. The document ends with this
            // block, so T has to copy what it needs. If T throws, kept stays empty and the next
            // call reads again.
            kept = std::make_unique<T>(element ? category.Element(element) : category, args...);
        } catch (const Error& error) {
            throw DataError("data_" + key + ".xml: " + error.what());
        }
    }
    return *kept;
}

BuildInfo& InfoManager::BuildInfo() { return Settings(state.Build, "build", "Build"); }
ServerInfo& InfoManager::ServerInfo() {
    const vyr::BuildInfo& build = BuildInfo();
    return Settings(state.Server, "server_" + EnumName(build.NationType()), nullptr, build.ServerType());
}
GlobalInfo& InfoManager::GlobalInfo() { return Settings(state.Global, "global", "Global"); }
SoundVolumeInfo& InfoManager::SoundVolumeInfo() {
    return Settings(state.SoundVolume, "soundvolume", nullptr);
}
NationInfo& InfoManager::NationInfo() { return Settings(state.Nation, "nation", nullptr); }
TestInfo& InfoManager::TestInfo() { return Settings(state.Test, "test", nullptr); }

const InfoDict<AnimationCurveInfo>& InfoManager::AnimationCurveInfos() {
    using Curves = InfoDict<AnimationCurveInfo>;
    if (!Find<Curves>())
        Replace(LoadRows<AnimationCurveInfo>("AnimationCurveInfos", "AnimationCurve",
                                             GetResourceXmlCategory("animationcurve")));
    return *Find<Curves>();
}

// References handed out by these four accessors end here. The server settings go with the build
// settings because they were chosen by them.
void InfoManager::ClearClientXml() {
    state.Build.reset();
    state.Server.reset();
    state.Global.reset();
    state.SoundVolume.reset();
}

XCategory InfoManager::GetResourceXmlCategory(const std::string& key) {
    DocumentPath path{state.Environment.BuiltInPath + "/Xml/data_", ".xml"};
    return ReadCategory(path.Of(ToLower(key)), XDocument::Load);
}
XCategory InfoManager::GetServerXmlCategory(const std::string& key) {
    DocumentPath path{state.Environment.StreamingAssetsPath + "/Server/Xml/serverdata_", ".xml"};
    return ReadCategory(path.Of(key), XDocument::Load);
}

XCategory InfoManager::GetClientXmlCategory(const std::string& fileName) {
    return OptionalCategory(state.ClientXml.Of(fileName));
}
XCategory InfoManager::GetDialogueXml(const std::string& fileName) {
    return OptionalCategory(state.DialogueXml.Of(fileName));
}
std::string InfoManager::GetClientXmlFullPath(const std::string& fileName) {
    return state.ClientXml.Of(fileName);
}

void InfoManager::KeepUntilRestart(std::shared_ptr<const void> replaced) {
    state.Current->Replaced.push_back(std::move(replaced));
}

// The address of the static pointer serves as the key of its table. Replace moves that pointer
// only after this returns, and the old owner goes to the current generation, so rows that somebody
// still reads stay alive.
void InfoManager::Keep(const void*& place, std::shared_ptr<const void> next) {
    for (auto& [known, owner] : state.Tables) {
        if (known != &place) continue;
        KeepUntilRestart(std::exchange(owner, std::move(next)));
        return;
    }
    state.Tables.emplace_back(&place, std::move(next));
}

}  // namespace vyr
