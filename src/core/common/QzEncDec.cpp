/*
 * Encrypts and decrypts bytes with AES through OpenSSL and converts between bytes and Base64. The
 * static functions look up the instance for a password in a shared map, which derives the key on
 * first use, and then go through Run, as the member functions do. The map is guarded by a mutex;
 * an instance is not changed after its construction, so the encryption itself needs no lock. Text
 * goes through encryption and then Base64, and back in the opposite order.
 */
#include "core/common/QzEncDec.h"

#include <openssl/evp.h>
#include <openssl/sha.h>

#include <memory>
#include <mutex>

#include "core/common/Files.h"
#include "core/common/Utf8.h"

namespace vyr {

namespace {

using Hash = std::array<uint8_t, SHA_DIGEST_LENGTH>;

// The same wherever stored data must be read.
constexpr std::string_view salt = "court-side-13";

Hash HashOf(std::string_view data) {
    Hash hash;
    SHA1(reinterpret_cast<const uint8_t*>(data.data()), data.size(), hash.data());
    return hash;
}
std::string_view ViewOf(const Hash& hash) {
    return {reinterpret_cast<const char*>(hash.data()), hash.size()};
}

std::vector<uint8_t> Run(bool encrypt, const std::array<uint8_t, 32>& key, ConstBytes input) {
    // OpenSSL takes lengths as int. The margin of 32 leaves room for the padding in the output
    // size.
    if (input.size() > INT32_MAX - 32) throw ArgumentError("too much data for the cipher");
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                            EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes when encrypting: 5 bytes become 16, and 16 become 32. The buffer
    // is cut to the real length at the end.
    std::vector<uint8_t> output(input.size() + 16);
    int size = 0, rest = 0;
    // The chain stops at the first failing step, including a context that could not be created.
    // When decrypting, the final step checks the padding and refuses input that does not end on a
    // whole block.
    bool isRight =
        context &&
        EVP_CipherInit_ex(context.get(), EVP_aes_256_ecb(), nullptr, key.data(), nullptr, encrypt) &&
        EVP_CipherUpdate(context.get(), output.data(), &size, input.data(), static_cast<int>(input.size())) &&
        EVP_CipherFinal_ex(context.get(), output.data() + size, &rest);
    if (!isRight)
        throw FormatError(encrypt ? "the data cannot be encrypted"
                                  : "the password is wrong or the data damaged");
    output.resize(static_cast<size_t>(size + rest));
    return output;
}

// Guards instances, including the creation of a missing entry.
std::mutex lock;
Dict<std::string, std::unique_ptr<QzEncDec>> instances;

}  // namespace

// Stored data depends on every step here, so a changed salt, round count or order makes it
// unreadable. The first hash and the 98 of the loop make 99, and first is the hundredth. It
// supplies 20 bytes of the key; the other 12 come from second, which hashes the same base behind a
// "1".
QzEncDec::QzEncDec(std::string_view password) {
    Hash base = HashOf(std::string(password) + std::string(salt));
    for (int i = 1; i < 99; i++) base = HashOf(ViewOf(base));
    Hash first = HashOf(ViewOf(base));
    Hash second = HashOf("1" + std::string(ViewOf(base)));
    std::copy(first.begin(), first.end(), _key.begin());
    std::copy_n(second.begin(), _key.size() - first.size(), _key.begin() + first.size());
}

const QzEncDec& QzEncDec::GetInstance(std::string_view password) {
    std::lock_guard guard(lock);
    // The map holds pointers, so a returned reference stays valid when further passwords are
    // added. Entries are never removed. If the constructor throws, the empty entry is filled by
    // the next call.
    std::unique_ptr<QzEncDec>& instance = instances.GetOrAdd(std::string(password));
    if (!instance) instance = std::make_unique<QzEncDec>(password);
    return *instance;
}

std::vector<uint8_t> QzEncDec::Encrypt(ConstBytes clearData) const { return Run(true, _key, clearData); }
std::vector<uint8_t> QzEncDec::Decrypt(ConstBytes cipherData) const { return Run(false, _key, cipherData); }

std::vector<uint8_t> QzEncDec::Encrypt(ConstBytes clearData, std::string_view password) {
    return GetInstance(password).Encrypt(clearData);
}
std::vector<uint8_t> QzEncDec::Encrypt(std::string_view text, std::string_view password) {
    return Encrypt(BytesOf(text), password);
}
std::vector<uint8_t> QzEncDec::Decrypt(ConstBytes cipherData, std::string_view password) {
    return GetInstance(password).Decrypt(cipherData);
}
std::string QzEncDec::EncryptToText(std::string_view text, std::string_view password) {
    return ToBase64(Encrypt(text, password));
}
std::string QzEncDec::DecryptToText(ConstBytes cipherData, std::string_view password) {
    std::vector<uint8_t> bytes = Decrypt(cipherData, password);
    return ToUtf8({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}
std::string QzEncDec::DecryptToText(std::string_view base64, std::string_view password) {
    // The decoded vector selects the overload for raw bytes and lives until that call has
    // returned.
    return DecryptToText(FromBase64(base64), password);
}

std::string ToBase64(ConstBytes bytes) {
    // Every 3 bytes begun make 4 characters, so 5 bytes make 8. The extra one is for the zero that
    // EVP_EncodeBlock writes at the end, which pop_back removes.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), bytes.data(), static_cast<int>(bytes.size()));
    text.pop_back();
    return text;
}

std::vector<uint8_t> FromBase64(std::string_view text) {
    static constexpr std::string_view alphabet =
        "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    // All is checked before decoding, so line breaks and blanks are refused and '=' may stand only
    // at the end. Empty text passes and gives no bytes.
    bool isRight =
        text.size() % 4 == 0 && text.size() < INT32_MAX &&
        text.substr(0, text.size() - padding).find_first_not_of(alphabet) == std::string_view::npos;
    if (!isRight) throw FormatError("the text is not Base64");
    std::vector<uint8_t> bytes(text.size() / 4 * 3);
    EVP_DecodeBlock(bytes.data(), reinterpret_cast<const uint8_t*>(text.data()),
                    static_cast<int>(text.size()));
    // EVP_DecodeBlock writes 3 bytes for each 4 characters, with zeros for the padding. "QQ=="
    // gives 3, of which 1 is kept.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

}  // namespace vyr
