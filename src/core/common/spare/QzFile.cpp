/*
 * Keeps files below the data folder, with one password shared by the whole process deciding their
 * form on disk. Writes pass through the byte overload and reads through ReadFileBytes, so
 * encryption and decryption each have one place. Files carry no mark of their form, so the
 * password must be the same at reading as it was at writing.
 */
#include "core/common/spare/QzFile.h"

#include "core/common/Files.h"
#include "core/common/QzEncDec.h"
#include "core/common/Utf8.h"

namespace vyr::QzFile {

namespace {

std::string password;

}  // namespace

void SetPassword(std::string value) { password = std::move(value); }

// The engine:: prefix is needed: inside this namespace a plain WriteFile means these overloads.
void WriteFile(const std::string& filePath, ConstBytes bytes) {
    std::filesystem::path path = DataFolder() / filePath;
    if (password.empty())
        engine::WriteFile(path, bytes);
    else
        engine::WriteFile(path, QzEncDec::Encrypt(bytes, password));
}

void WriteFile(const std::string& filePath, std::string_view text) { WriteFile(filePath, BytesOf(text)); }

Array<uint8_t> ReadFileBytes(const std::string& filePath) {
    std::optional<std::vector<uint8_t>> bytes = engine::ReadFile(DataFolder() / filePath);
    // The optional tells a missing file from one without content, and a missing one never reaches
    // Decrypt.
    if (!bytes) return {};
    return password.empty() ? std::move(*bytes) : QzEncDec::Decrypt(*bytes, password);
}

Text ReadFileText(const std::string& filePath) {
    Array<uint8_t> bytes = ReadFileBytes(filePath);
    // Asks for null, not for length: a missing file stays absent as text, too.
    if (bytes.IsNull()) return {};
    return ToUtf8({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

}  // namespace vyr::QzFile
