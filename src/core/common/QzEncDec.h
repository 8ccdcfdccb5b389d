// Encryption of what is stored and fetched, under a password: AES with a 256-bit key, each block on its own,
// and a key that follows from the password alone. So all who know the password read each other's data; it
// hides contents, and equal blocks show as equal.
#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "core/common/SerializeData.h"

namespace vyr {

// Any thread may use an instance.
class QzEncDec {
  public:
    explicit QzEncDec(std::string_view password);                   // derives the key: 100 rounds of SHA-1
    static const QzEncDec& GetInstance(std::string_view password);  // kept until the program ends

    std::vector<uint8_t> Encrypt(ConstBytes clearData) const;
    // A wrong password or damaged data is a FormatError.
    std::vector<uint8_t> Decrypt(ConstBytes cipherData) const;

    static std::vector<uint8_t> Encrypt(ConstBytes clearData, std::string_view password);
    static std::vector<uint8_t> Encrypt(std::string_view text, std::string_view password);
    static std::vector<uint8_t> Decrypt(ConstBytes cipherData, std::string_view password);
    static std::string EncryptToText(std::string_view text, std::string_view password);  // as Base64
    static std::string DecryptToText(ConstBytes cipherData, std::string_view password);
    static std::string DecryptToText(std::string_view base64, std::string_view password);

  private:
    std::array<uint8_t, 32> _key;
};

std::string ToBase64(ConstBytes bytes);
std::vector<uint8_t> FromBase64(std::string_view text);  // FormatError

}  // namespace vyr
