// How far the download of the resources is.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(DownloadState, int32_t, None, Downloading, Failed, Success)

}  // namespace vyr
