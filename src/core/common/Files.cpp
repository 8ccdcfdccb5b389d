/*
 * Reads whole files into memory, and replaces files by writing a new one beside them and renaming
 * it over the path, so that a write that breaks off leaves the old file as it was. Both writers go
 * through WriteFresh and TakePlace; StoreFile also syncs to the disk, restricts the rights and
 * moves the previous file to the spare. Failures travel in errno until Throw turns them into a
 * DataError, so nothing may disturb errno on the way. Lock files and the data folder's path are
 * kept here as well.
 */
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

// Empty means not set yet, and DataFolder throws then.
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
    // Only a missing file gives none; a file that exists but may not be opened is an error.
    if (!file && errno == ENOENT) return std::nullopt;
    if (!file) Throw("read", path);
    std::error_code error;
    size_t size = std::filesystem::file_size(path, error);
    // file_size reports through its own error code, while Throw reads errno, so the reason is
    // carried over.
    errno = error.value();
    if (error) Throw("read", path);
    Bytes bytes(size, 0);
    // A file that shrank since its size was taken is a failure, not a shorter result. An empty
    // file gives empty bytes, which differ from none.
    if (std::fread(bytes.data(), 1, size, file.get()) != size) Throw("read", path);
    return bytes;
}

[[noreturn]] void GiveUp(const std::filesystem::path& fresh, const std::filesystem::path& path) {
    // Removing the half-made file may change errno, so the first reason is kept for the message.
    int reason = errno;
    std::remove(fresh.c_str());
    errno = reason;
    Throw("written", path);
}

// Beside the old file. What has the name already, a link perhaps, is replaced and never written through.
std::filesystem::path WriteFresh(const std::filesystem::path& path, std::span<const uint8_t> bytes,
                                 mode_t rights, bool isForGood) {
    std::error_code error;
    std::filesystem::create_directories(path.parent_path(), error);  // what is wrong shows below
    std::filesystem::path fresh = path.string() + ".new";
    unlink(fresh.c_str());
    // O_EXCL makes this fail if something takes the name again after the unlink. The rights count
    // only when a file is created, so it has to be a new one.
    int number = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, rights);
    if (number < 0) Throw("written", path);
    File file(fdopen(number, "wb"));
    bool isWritten = std::fwrite(bytes.data(), 1, bytes.size(), file.get()) == bytes.size();
    // The flush must come before the sync: fsync sees only what has left the buffer of the FILE.
    if (isForGood) isWritten = std::fflush(file.get()) == 0 && fsync(number) == 0 && isWritten;
    // The last bytes may be written only on closing, so its result counts too. The release keeps
    // Close from closing the file a second time.
    isWritten = std::fclose(file.release()) == 0 && isWritten;
    if (!isWritten) GiveUp(fresh, path);
    return fresh;
}

// Both names lie in one folder, so the rename stays within one file system and swaps the file in a
// single step.
void TakePlace(const std::filesystem::path& fresh, const std::filesystem::path& path) {
    if (std::rename(fresh.c_str(), path.c_str()) != 0) GiveUp(fresh, path);
}

}  // namespace

std::optional<std::vector<uint8_t>> ReadFile(const std::filesystem::path& path) {
    return Read<std::vector<uint8_t>>(path);
}
std::optional<std::string> ReadTextFile(const std::filesystem::path& path) { return Read<std::string>(path); }

void WriteFile(const std::filesystem::path& path, std::span<const uint8_t> bytes) {
    constexpr mode_t everybody = 0666;  // less what the system's settings take away
    TakePlace(WriteFresh(path, bytes, everybody, false), path);
}

void StoreFile(const std::filesystem::path& path, std::span<const uint8_t> bytes) {
    // The new file is complete before the old one moves. Should TakePlace fail after that move,
    // the old content is still there as the spare.
    std::filesystem::path fresh = WriteFresh(path, bytes, S_IRUSR | S_IWUSR, true);
    std::error_code error;
    // symlink_status does not follow links, so a link never becomes the spare. With nothing at the
    // path, an earlier spare stays as it is.
    if (std::filesystem::is_regular_file(std::filesystem::symlink_status(path, error)))
        std::filesystem::rename(path, SpareOf(path), error);
    TakePlace(fresh, path);
}
std::filesystem::path SpareOf(const std::filesystem::path& path) { return path.string() + ".spare"; }

// The lock belongs to the open descriptor and ends when the last shared_ptr closes it. LOCK_NB
// answers at once instead of waiting, and O_CLOEXEC keeps a program started from here from holding
// the lock on. The lock file itself stays in the folder.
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
