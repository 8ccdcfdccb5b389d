// Whole files, read and written at once.
#pragma once
#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// None when there is no such file. Any other failure is a DataError that names it.
std::optional<std::vector<uint8_t>> ReadFile(const std::filesystem::path& path);
std::optional<std::string> ReadTextFile(const std::filesystem::path& path);

inline std::span<const uint8_t> BytesOf(std::string_view text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

// Writes beside the old file and then takes its place, so that there is always a whole one. Makes its folder.
void WriteFile(const std::filesystem::path& path, std::span<const uint8_t> bytes);

// For what must never be lost, and is nobody else's business: it is on the disk when this returns, even if
// the power fails then, and its owner alone can read it. The file before stays beside it. There is always one
// of the two: whoever finds none at the path takes the spare.
void StoreFile(const std::filesystem::path& path, std::span<const uint8_t> bytes);
std::filesystem::path SpareOf(const std::filesystem::path& path);  // "….spare"

// Nobody else gets this lock ("….lock") while it lives; it ends with the program, too. None: somebody has it.
std::shared_ptr<void> TryLock(const std::filesystem::path& path);

// Where the program keeps what it stores on this machine.
const std::filesystem::path& DataFolder();  // a NullError until it is set
void SetDataFolder(std::filesystem::path folder);

}  // namespace engine
