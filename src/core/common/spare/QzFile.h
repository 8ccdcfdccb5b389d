// Files in the program's data folder, encrypted when a password is set.
#pragma once
#include <string>
#include <string_view>

#include "core/common/SerializeData.h"

namespace vyr::QzFile {

void SetPassword(std::string password);  // an empty one: files are kept as they are

void WriteFile(const std::string& filePath, ConstBytes bytes);
void WriteFile(const std::string& filePath, std::string_view text);

// Absent when there is no such file.
Array<uint8_t> ReadFileBytes(const std::string& filePath);
Text ReadFileText(const std::string& filePath);

}  // namespace vyr::QzFile
