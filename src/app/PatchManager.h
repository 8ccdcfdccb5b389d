// Fetches what has changed in the game's files since they were shipped.
#pragma once
#include <functional>
#include <string>

#include "data/enums/DownloadState.h"

namespace vyr {

class PatchManager {
  public:
    static PatchManager* GetInstance();

    void Init(std::string zipPass);
    void GetPatchFileSize(std::function<void(int64_t)> result);  // below 0: it can't be told
    void StartDownload();

    DownloadState State() const;
    float ShowProgress() const;  // 0 to 1
};

}  // namespace vyr
