// Fetches the game's files anew when they have changed since the program was built.
//
// The content server tells a list of archives with their sizes and fingerprints. They are fetched one after
// another and kept until all are there; only then their files take the places of the old ones, and the
// version is written last. Whatever stops the program in between, the next start goes on from there, and
// never reads files of two versions.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/common/WebClient.h"
#include "data/enums/DownloadState.h"
#include "engine/Engine.h"

namespace vyr {
using namespace engine;

struct PatchList;
class PatchArchive;

class PatchManager : public Service {
  public:
    PatchManager();
    ~PatchManager() override;
    static PatchManager* GetInstance() { return &Engine::Get<PatchManager>(); }

    void Init(std::string zipPass);  // a piece of the archives' password; drops what runs
    // What is still to be fetched; below 0: it can't be told.
    void GetPatchFileSize(std::function<void(int64_t)> result);
    bool HasRoom() const;  // on this device
    void StartDownload();  // after the size is known

    DownloadState State() const { return _state; }
    float ShowProgress() const;  // 0 to 1
    int64_t LoadedBytes() const { return _loadedBytes; }
    int64_t AllBytes() const { return _allBytes; }

    static std::string InstalledVersion();  // empty: there is no whole patch
    static void DropPatch();                // it is damaged: the next start fetches it again

    void OnTouches() override;

  private:
    void TakeList(const WebAnswer& answer);
    void TakeArchive(const WebAnswer& answer);
    void FetchNext();
    void Install();
    void Fail(const std::string& why);

    std::string _zipPass;
    WebClient _web;
    std::function<void(int64_t)> _sizeResult;
    std::unique_ptr<PatchList> _list;
    size_t _next = 0;  // of the archives
    DownloadState _state{};
    int64_t _loadedBytes = 0, _allBytes = 0;
    bool _isFetching = false;
};

}  // namespace vyr
