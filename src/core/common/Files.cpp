#include "core/common/Files.h"

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <memory>

#include "core/common/Errors.h"

namespace engine {

namespace {

std::filesystem::path dataFolder;

[[noreturn]] void Throw(const char* what, const std::filesystem::path& path) {
    throw DataError(path.string() + " cannot be " + what + ": " + std::strerror(errno));
}

struct Close {
    void operator()(std::FILE* file) const { std::fclose(file); }
};
using File = std::unique_ptr<std::FILE, Close>;

template <class Bytes>
std::optional<Bytes> Read(const std::filesystem::path& path) {
    File file(std::fopen(path.c_str(), "rb"));
    if (!file && errno == ENOENT) return std::nullopt;
    if (!file) Throw("read", path);
    std::error_code error;
    size_t size = std::filesystem::file_size(path, error);
    errno = error.value();
    if (error) Throw("read", path);
    Bytes bytes(size, 0);
    if (std::fread(bytes.data(), 1, size, file.get()) != size) Throw("read", path);
    return bytes;
}

}  // namespace

std::optional<std::vector<uint8_t>> ReadFile(const std::filesystem::path& path) {
    return Read<std::vector<uint8_t>>(path);
}
std::optional<std::string> ReadTextFile(const std::filesystem::path& path) { return Read<std::string>(path); }

void WriteFile(const std::filesystem::path& path, std::span<const uint8_t> bytes) {
    std::error_code error;
    std::filesystem::create_directories(path.parent_path(), error);  // what is wrong shows below
    std::filesystem::path fresh = path;
    fresh += ".new";
    File file(std::fopen(fresh.c_str(), "wb"));
    if (!file) Throw("written", path);
    bool isWritten = std::fwrite(bytes.data(), 1, bytes.size(), file.get()) == bytes.size();
    isWritten = std::fclose(file.release()) == 0 && isWritten;
    if (!isWritten || std::rename(fresh.c_str(), path.c_str()) != 0) {
        int reason = errno;
        std::remove(fresh.c_str());
        errno = reason;
        Throw("written", path);
    }
}

const std::filesystem::path& DataFolder() {
    if (dataFolder.empty()) ThrowNull("the data folder");
    return dataFolder;
}
void SetDataFolder(std::filesystem::path folder) { dataFolder = std::move(folder); }

}  // namespace engine
