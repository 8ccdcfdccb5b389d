/*
 * Asks the content server for a list of archives, fetches those that are not on the device yet and
 * unpacks them into the patch folder. The order of calls is Init, GetPatchFileSize, and
 * StartDownload once the size is known, since the download reads the list which that answer
 * brought. OnTouches looks for an answer once a frame and gives it to TakeList while a size
 * callback waits, else to TakeArchive. What these throw ends in Fail.
 */
#include "app/PatchManager.h"

#include <filesystem>

#include "app/GameManager.h"
#include "app/PatchArchive.h"
#include "core/common/Files.h"
#include "core/common/JsonFields.h"
#include "core/common/Log.h"
#include "core/common/QzEncDec.h"
#include "data/load/InfoManager.h"
#include "data/tables/ServerInfo.h"
#include "net/ProtocolSettings.h"

namespace vyr {
namespace {

namespace fs = std::filesystem;

fs::path Folder() { return GameManager::PatchPath(); }
fs::path VersionFile() { return Folder() / "version"; }
// Only the last part of the server's name is used: `a/b.zip` is kept as `Download/b.zip`.
fs::path ArchiveOf(const PatchFile& file) { return Folder() / "Download" / fs::path(file.Name).filename(); }

bool IsFetched(const PatchFile& file) {
    std::error_code error;
    // The size is compared first, so that only a file of the right length is read and hashed. A
    // missing file sets `error` and counts as not fetched.
    if (fs::file_size(ArchiveOf(file), error) != static_cast<uintmax_t>(file.Size) || error) return false;
    return HashOfPatch(ReadTextFile(ArchiveOf(file)).value_or("")) == file.Hash;
}

// Tables are unreadable on this device, and have no ending there.
void WriteUnpacked(const std::string& path, const std::string& contents) {
    fs::path place = Folder() / path;
    if (place.extension() != ".xml") return WriteFile(place, BytesOf(contents));
    // `replace_extension` changes `place` itself: `a/b.xml` is encrypted and written as `a/b`.
    WriteFile(place.replace_extension(),
              QzEncDec::Encrypt(std::string_view(contents), GameManager::AssetPassword()));
}

}  // namespace

struct PatchList {
    std::string Version;  // empty: there is no patch
    Array<PatchFile> Files;
    NAMED_FIELDS(Version, Files)
};

PatchManager::PatchManager() = default;
PatchManager::~PatchManager() = default;

std::string PatchManager::InstalledVersion() {
    try {
        return ReadTextFile(VersionFile()).value_or("");
    } catch (const Error&) {
        return "";
    }
}

// Pictures, sounds and stories go with the tables that name them. Matches that were kept stay.
void PatchManager::DropPatch() {
    std::error_code error;
    // The version goes first. If the program stops during the removal, what is left no longer
    // counts as an installed patch.
    fs::remove(VersionFile(), error);
    // The paths are gathered before anything is removed, so the folder doesn't change while it is
    // being walked.
    std::vector<fs::path> patched;
    for (const auto& entry : fs::directory_iterator(Folder(), error)) {
        if (entry.path().filename() != "Replay") patched.push_back(entry.path());
    }
    for (const fs::path& path : patched) fs::remove_all(path, error);
}

// Drops a waiting size callback without calling it, and the list with it, so the size has to be
// asked for again before a download. The installed patch is not touched.
void PatchManager::Init(std::string zipPass) {
    _zipPass = std::string(ProtocolSettings::BasicPass) + std::move(zipPass);
    _web.Cancel();
    _sizeResult = nullptr;
    _list.reset();
    _isFetching = false;
    _state = DownloadState::None;
    _loadedBytes = _allBytes = 0;
}

void PatchManager::GetPatchFileSize(std::function<void(int64_t)> result) {
    _sizeResult = std::move(result);
    _web.Get(InfoManager::ServerInfo().CdnServer.HttpAddress + "/patch/list");
}

void PatchManager::OnTouches() {
    if (!_sizeResult && !_isFetching) return;
    std::optional<WebAnswer> answer = _web.TakeAnswer();
    if (!answer) return;
    try {
        _sizeResult ? TakeList(*answer) : TakeArchive(*answer);
    } catch (const std::exception& error) {
        Fail(error.what());
    }
}

void PatchManager::TakeList(const WebAnswer& answer) {
    if (!answer.IsSuccess()) return Fail("no list: " + answer.Error + " " + std::to_string(answer.Status));
    _list = std::make_unique<PatchList>();
    ReadJson(answer.Body, *_list);
    _allBytes = 0;
    if (!_list->Version.empty() && _list->Version != InstalledVersion()) {
        for (const PatchFile& file : _list->Files) {
            // One that is there already only has to be unpacked.
            _allBytes += IsFetched(file) ? 1 : std::max<int64_t>(file.Size, 1);
        }
    }
    // The member is emptied before the callback runs, so the callback can start the download at
    // once and the next answer isn't taken for a list.
    std::exchange(_sizeResult, nullptr)(_allBytes);
}

bool PatchManager::HasRoom() const {
    std::error_code error;
    fs::create_directories(Folder(), error);
    fs::space_info space = fs::space(Folder(), error);
    constexpr int64_t unpacked = 3;  // times as much, beside the archive
    // If the free space can't be told, the answer is yes. Otherwise 100 MB to fetch need more than
    // 300 MB free.
    return error || static_cast<int64_t>(space.available) > _allBytes * unpacked;
}

float PatchManager::ShowProgress() const {
    if (_state == DownloadState::Success) return 1;
    // Archives that were there already add to the whole but not to what is loaded. In the case of
    // 301 above, this ends at 300/301, and only Success gives 1.
    return _allBytes ? static_cast<float>(_loadedBytes) / static_cast<float>(_allBytes) : 0;
}

void PatchManager::StartDownload() {
    _state = DownloadState::Downloading;
    _loadedBytes = 0;
    _next = 0;
    FetchNext();
}

// Starts at most one request and returns; TakeArchive calls it again after storing the answer.
// Archives kept from an earlier run are skipped, and when none is left to fetch, the installation
// begins.
void PatchManager::FetchNext() {
    for (; _next < _list->Files.size(); _next++) {
        const PatchFile& file = _list->Files[static_cast<int64_t>(_next)];
        if (IsFetched(file)) continue;
        _isFetching = true;
        return _web.Get(InfoManager::ServerInfo().CdnServer.HttpAddress + "/patch/" + file.Name);
    }
    _isFetching = false;
    Install();
}

void PatchManager::TakeArchive(const WebAnswer& answer) {
    const PatchFile& file = _list->Files[static_cast<int64_t>(_next)];
    if (!answer.IsSuccess()) return Fail(file.Name + ": " + answer.Error);
    if (answer.Body.size() != static_cast<size_t>(file.Size) || HashOfPatch(answer.Body) != file.Hash)
        return Fail(file.Name + " is not what the list tells");
    WriteFile(ArchiveOf(file), BytesOf(answer.Body));
    _loadedBytes += file.Size;
    _next++;
    FetchNext();
}

void PatchManager::Install() {
    std::error_code error;
    // Without its version file a half-unpacked patch counts as none. The archives are deleted only
    // after the new version is written, so until then another run finds them in Download and can
    // unpack them again without fetching.
    fs::remove(VersionFile(), error);
    for (const PatchFile& file : _list->Files) UnpackPatch(ArchiveOf(file).string(), _zipPass, WriteUnpacked);
    WriteFile(VersionFile(), BytesOf(_list->Version));
    fs::remove_all(Folder() / "Download", error);
    _state = DownloadState::Success;
}

void PatchManager::Fail(const std::string& why) {
    Log::Warning("the patch fails: " + why);
    _isFetching = false;
    // While the size is being asked for, the caller learns of the failure by -1 and the state
    // stays as it is. Later on the state alone tells it.
    if (_sizeResult) return std::exchange(_sizeResult, nullptr)(-1);
    _state = DownloadState::Failed;
}

}  // namespace vyr
