/*
 * Finds, reads and decrypts the XML documents of the tables and runs the load steps that turn them
 * into tables. The source chosen in SetSource fixes the path prefixes, and each later read goes
 * through them, so the environment has to be set first. Everything is held in one file-wide state,
 * which also owns the tables and those that were replaced, so that old pointers stay good for a
 * while.
 */
#include "data/tables/InfoManager.h"

#include <filesystem>

#include "core/common/Log.h"
#include "data/tables/LoadSteps.h"
#if __has_include("core/common/QzEncDec.h")
#include "core/common/Files.h"
#include "core/common/QzEncDec.h"
#endif
#if __has_include("data/tables/GlobalInfo.h")
#include "data/tables/GlobalInfo.h"
#endif

namespace vyr {

namespace {

// Builds a path as prefix, name and suffix. The name must be a bare one: a slash, a backslash or
// two dots in it throw, so it can't lead out of the folder.
struct DocumentPath {
    std::string Before, After;
    std::string Of(const std::string& name) const {
        bool isOutside = name.find_first_of("/\\") != std::string::npos || name.find("..") != std::string::npos;
        if (isOutside) throw ArgumentError("\"" + name + "\" is no name of a document");
        return Before + name + After;
    }
};

// All that the loader knows, apart from the tables themselves.
struct State {
    InfoEnvironment Environment;
    UseResourceType Source = UseResourceType::Client;
    DocumentPath CommonXml, ClientXml, DialogueXml;
    DateTime Now;
    std::vector<std::pair<const void**, std::shared_ptr<const void>>> Tables;  // the places that name them, and their owners
    std::vector<std::shared_ptr<const void>> Replaced;
} state;

// Only patched documents are encrypted; the other sources are loaded as plain XML. The errors here
// don't name the file, because GetCategory puts the path before them.
XDocument ReadDocument(const std::string& path) {
    if (state.Source != UseResourceType::Patch) return XDocument::Load(path);
#if __has_include("core/common/QzEncDec.h")
    std::optional<std::vector<uint8_t>> bytes = ReadFile(path);
    if (!bytes) throw DataError("is missing");
    return XDocument::Parse(QzEncDec::DecryptToText(*bytes, state.Environment.AssetPassword), path);
#else
    throw DataError("cannot be decrypted");
#endif
}

// Only a missing file gives an empty category. One that exists but is damaged still throws.
XCategory OptionalCategory(const std::string& path) {
    return std::filesystem::exists(path) ? InfoManager::GetCategory(path) : XCategory();
}

// Runs the steps in the order of the given names, not in that of the step list. A name that fits
// no step is passed over silently.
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

// The prefixes are copied from the environment here, so a path that changes later has no effect
// until this is called again. Patched files have no ending: "Xml/data_" and a name make the whole
// file name, while the others end in ".xml".
void InfoManager::SetSource(UseResourceType type) {
    state.Source = type;
    if (type == UseResourceType::Patch) {
        const std::string& folder = state.Environment.PatchPath;
        state.CommonXml = {folder + "Xml/data_", ""};
        state.ClientXml = {folder + "Xml/clientdata_", ""};
        state.DialogueXml = {folder + "Dialogue/Xml/", ""};
        return;
    }
    std::string folder = state.Environment.StreamingAssetsPath;
#if __has_include("data/tables/GlobalInfo.h")
    if (type == UseResourceType::Local) folder = GlobalInfo().LocalResourcePath;
#endif
    state.CommonXml = {folder + "/Common/Xml/data_", ".xml"};
    state.ClientXml = {folder + "/Client/Xml/clientdata_", ".xml"};
    state.DialogueXml = {folder + "/Client/Dialogue/Xml/", ".xml"};
}

void InfoManager::Init(InitType type) {
#if __has_include("data/tables/GlobalInfo.h")
    SetSource(GlobalInfo().UseResourceType);
#endif
    if (state.Environment.IsDebug) Log::Info("InfoManager Init : " + EnumName(state.Source));
    switch (type) {
        case InitType::None: break;
        case InitType::Normal:
            for (const LoadStep& step : LoadSteps()) Run(step);
            break;
        case InitType::OnlyClient: LoadOnly({"SfxSoundInfo", "FontInfo", "StoryReplayInfos", "SoundInfos"}); break;
        case InitType::OnlyTitle: LoadOnly({"TitleImgScheduleInfos"}); break;
    }
}

// A step without a source gets an empty category and an empty file name; its errors then carry the
// name of the step instead.
void InfoManager::Run(const LoadStep& step) {
    if (!step.Run) return;
    std::string file;
    XCategory category;
    if (step.Source != TableSource::None) {
        file = (step.Source == TableSource::Server ? state.CommonXml : state.ClientXml).Of(step.File);
        category = step.IsOptional ? OptionalCategory(file) : GetCategory(file);
    }
    // Reading the document stays outside of this block, since GetCategory names the file in its
    // errors already and the path would otherwise stand there twice.
    try {
        step.Run(step, category);
    } catch (const Error& error) {
        throw TableError(file, (file.empty() ? step.Name : file) + ": " + error.what());
    }
}

void InfoManager::DropReplaced() { state.Replaced.clear(); }

void InfoManager::Clear() {
    // First the places are set to null, then the owners go with the old state; the other way round
    // they would point to freed tables for a moment.
    for (auto& [place, owner] : state.Tables) *place = nullptr;
    state = State();
}

void InfoManager::RefreshRandomSkillInfo() { LoadOnly({"RandomSkillInfo"}); }
void InfoManager::ReLoadUnitModelInfos() { LoadOnly({"UnitModelInfos"}); }

DateTime InfoManager::Now() { return state.Now; }
void InfoManager::SetNow(DateTime now) { state.Now = now; }

// Whatever goes wrong, from a missing file to a wrong root, leaves as a TableError that carries
// the path.
XCategory InfoManager::GetCategory(const std::string& filePath) {
    try {
        XCategory category(ReadDocument(filePath));
        if (category.Name() != "Category") throw DataError("its root is no Category");
        return category;
    } catch (const Error& error) {
        throw TableError(filePath, filePath + ": " + error.what());
    }
}

XCategory InfoManager::GetClientXmlCategory(const std::string& fileName) {
    return OptionalCategory(state.ClientXml.Of(fileName));
}
XCategory InfoManager::GetDialogueXml(const std::string& fileName) {
    return OptionalCategory(state.DialogueXml.Of(fileName));
}
std::string InfoManager::GetClientXmlFullPath(const std::string& fileName) { return state.ClientXml.Of(fileName); }

void InfoManager::KeepUntilRestart(std::shared_ptr<const void> replaced) {
    state.Replaced.push_back(std::move(replaced));
}

// A table is known by the address of its place, not by its content. On a reload the former owner
// moves to the replaced ones, so pointers to the old table hold until DropReplaced or Clear. The
// place itself is not written here.
void InfoManager::Keep(const void*& place, std::shared_ptr<const void> next) {
    for (auto& [known, owner] : state.Tables) {
        if (known != &place) continue;
        KeepUntilRestart(std::exchange(owner, std::move(next)));
        return;
    }
    state.Tables.emplace_back(&place, std::move(next));
}

}  // namespace vyr
