/*
 * Computes the fingerprint of an archive, and unpacks a zip with a password through a callback,
 * one whole file at a time. Path and size of an entry are checked before its contents are read.
 * Files are handed over as they come, so when a later entry throws, `take` has already had the
 * earlier ones.
 */
#include "app/PatchArchive.h"

#include <openssl/evp.h>
#include <zip.h>

#include <array>
#include <filesystem>
#include <memory>

#include "core/common/QzEncDec.h"

namespace vyr {
namespace {

// 256 << 20 is 268,435,456 bytes, or 256 MiB. The limit is applied before the buffer for a file is
// made.
constexpr uint64_t LargestFile = 256 << 20;

struct CloseArchive {
    void operator()(zip_t* archive) const { zip_discard(archive); }
};
struct CloseFile {
    void operator()(zip_file_t* file) const { zip_fclose(file); }
};

void CheckPath(const std::string& path) {
    std::filesystem::path parts(path);
    bool isBelow = !path.empty() && parts.is_relative() && path.find('\\') == std::string::npos;
    // Parts are compared as they stand and not resolved, so `a/../b` is refused just as `../b` is,
    // while a name such as `a..b` passes.
    for (const std::filesystem::path& part : parts) isBelow &= part != "..";
    if (!isBelow) throw DataError("a file of a patch leads out of its folder: " + path);
}

}  // namespace

std::string HashOfPatch(std::string_view bytes) {
    std::array<uint8_t, 32> digest;
    EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_sha256(), nullptr);
    return ToBase64(digest);
}

void UnpackPatch(const std::string& path, const std::string& password,
                 const std::function<void(const std::string&, const std::string&)>& take) {
    // Throws each time, so the code after a call to it can rely on what was tested.
    auto fail = [&path](const std::string& what) { throw DataError(path + ": " + what); };
    int error = 0;
    std::unique_ptr<zip_t, CloseArchive> archive(zip_open(path.c_str(), ZIP_RDONLY, &error));
    if (!archive) fail("no archive");
    zip_set_default_password(archive.get(), password.c_str());
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); i++) {
        zip_stat_t entry;
        if (zip_stat_index(archive.get(), static_cast<zip_uint64_t>(i), 0, &entry) != 0) fail("damaged");
        std::string name = entry.name;
        if (name.ends_with('/')) continue;
        CheckPath(name);
        if (entry.size > LargestFile) fail(name + " is too large");
        std::unique_ptr<zip_file_t, CloseFile> file(
            zip_fopen_index(archive.get(), static_cast<zip_uint64_t>(i), 0));
        std::string contents(entry.size, '\0');
        // A file that can't be opened and one that gives fewer bytes than its entry tells both end
        // here, so `take` doesn't get part of a file.
        if (!file || zip_fread(file.get(), contents.data(), contents.size()) !=
                         static_cast<zip_int64_t>(contents.size()))
            fail(name + " can't be read");
        take(name, contents);
    }
}

}  // namespace vyr
