// An archive of the content server, as it stands in the patch folder until it is unpacked.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/common/SerializeData.h"

namespace vyr {
using namespace engine;

// What the content server tells.
struct PatchFile {
    std::string Name;
    int64_t Size = 0;
    std::string Hash;  // SHA-256, as Base64
    NAMED_FIELDS(Name, Size, Hash)
};

std::string HashOfPatch(std::string_view bytes);

// Calls back with each file: its path below the patch folder, and its contents. An archive that can't be
// read, or whose paths lead elsewhere, is a DataError.
void UnpackPatch(const std::string& archive, const std::string& password,
                 const std::function<void(const std::string& path, const std::string& contents)>& take);

}  // namespace vyr
