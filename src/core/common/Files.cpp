#include "core/common/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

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

std::filesystem::path FreshOf(const std::filesystem::path& path) { return path.string() + ".new"; }

// Beside the old file
void WriteFresh(const std::filesystem::path& path, std::span<const uint8_t> bytes, bool isForGood) {
    std::error_code error;
    std::filesystem::create_directories(path.parent_path(), error);  // what is wrong shows below
    std::filesystem::path fresh = FreshOf(path);
    File file(std::fopen(fresh.c_str(), "wb"));
    if (!file) Throw("written", path);
    bool isWritten = std::fwrite(bytes.data(), 1, bytes.size(), file.get()) == bytes.size();
    if (isForGood) isWritten = std::fflush(file.get()) == 0 && fsync(fileno(file.get())) == 0 && isWritten;
    isWritten = std::fclose(file.release()) == 0 && isWritten;
    if (isWritten) return;
    int reason = errno;
    std::remove(fresh.c_str());
    errno = reason;
    Throw("written", path);
}

void TakePlace(const std::filesystem::path& path) {
    std::filesystem::path fresh = FreshOf(path);
    if (std::rename(fresh.c_str(), path.c_str()) == 0) return;
    int reason = errno;
    std::remove(fresh.c_str());
    errno = reason;
    Throw("written", path);
}

}  // namespace

std::optional<std::vector<uint8_t>> ReadFile(const std::filesystem::path& path) {
    return Read<std::vector<uint8_t>>(path);
}
std::optional<std::string> ReadTextFile(const std::filesystem::path& path) { return Read<std::string>(path); }

void WriteFile(const std::filesystem::path& path, std::span<const uint8_t> bytes) {
    WriteFresh(path, bytes, false);
    TakePlace(path);
}

void StoreFile(const std::filesystem::path& path, std::span<const uint8_t> bytes) {
    WriteFresh(path, bytes, true);
    std::error_code error;  // where files can't have two names, there is no spare
    std::filesystem::remove(SpareOf(path), error);
    std::filesystem::create_hard_link(path, SpareOf(path), error);
    TakePlace(path);
}
std::filesystem::path SpareOf(const std::filesystem::path& path) { return path.string() + ".spare"; }

std::shared_ptr<void> TryLock(const std::filesystem::path& path) {
    std::error_code error;
    std::filesystem::create_directories(path.parent_path(), error);
    struct Lock {
        explicit Lock(const std::string& name)
            : File(open(name.c_str(), O_CREAT | O_RDONLY | O_CLOEXEC, S_IRUSR | S_IWUSR)) {}
        ~Lock() { close(File); }
        const int File;  // below 0 where nothing can be written: then nobody harms anything either
    };
    auto lock = std::make_shared<Lock>(path.string() + ".lock");
    return lock->File < 0 || flock(lock->File, LOCK_EX | LOCK_NB) == 0 ? lock : nullptr;
}

const std::filesystem::path& DataFolder() {
    if (dataFolder.empty()) ThrowNull("the data folder");
    return dataFolder;
}
void SetDataFolder(std::filesystem::path folder) { dataFolder = std::move(folder); }

}  // namespace engine
