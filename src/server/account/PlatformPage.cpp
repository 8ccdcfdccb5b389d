/*
 * Signs players in with a name and a password, and registers a name when it is first used. Answer
 * reads the order and turns every standard exception into a logged warning and an empty answer;
 * SignIn makes the name a uniform key and then either compares the password's hash or stores a new
 * user. An older link by name alone is moved to the new user's id on the way.
 */
#include "server/account/PlatformPage.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

#include "core/common/Files.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/QzEncDec.h"

namespace vyr {

namespace {

constexpr size_t LongestText = 160;  // bytes of a name, and of a password

std::string HashOf(const std::string& password, const std::string& salt) {
    // These numbers need about 128 * 16384 * 8 bytes, 16 MiB, which stays under the limit of 64
    // MiB. A change to cost, blockSize or lanes gives other hashes, and no stored password would
    // match.
    constexpr uint64_t cost = 1 << 14, blockSize = 8, lanes = 1, mostMemory = 64 << 20;
    std::array<uint8_t, 32> hash;
    ConstBytes bytes = BytesOf(salt);
    if (EVP_PBE_scrypt(password.data(), password.size(), bytes.data(), bytes.size(), cost, blockSize, lanes,
                       mostMemory, hash.data(), hash.size()) != 1)
        throw Error("a password can't be hashed");
    return ToBase64(hash);
}

bool IsPasswordOf(const PlatformUser& user, const std::string& password) {
    std::string hash = HashOf(password, user.Salt);
    // The lengths are compared first because CRYPTO_memcmp reads the same number of bytes from
    // both. Its time doesn't depend on where they differ.
    return hash.size() == user.Hash.size() && CRYPTO_memcmp(hash.data(), user.Hash.data(), hash.size()) == 0;
}

}  // namespace

std::string PlatformPage::Answer(const std::string& json) {
    try {
        PlatformOrder order;
        ReadJson(json, order);
        return ToJson(SignIn(order));
    } catch (const std::exception& error) {
        Log::Warning(std::string("nobody can sign in so: ") + error.what());
        return ToJson(PlatformAnswer());
    }
}

PlatformAnswer PlatformPage::SignIn(const PlatformOrder& order) {
    // Case and outer spaces make no difference, and the platform in front keeps equal names of two
    // platforms apart.
    std::string name = ToLower(EnumName(order.Platform)) + ":" + ToLower(Trim(order.Name));
    bool isGood = IsEnumMember(order.Platform) && order.Platform != LoginPlatformType::None &&
                  !Trim(order.Name).empty() && !order.Password.empty();
    // With zeros at its end a password has the same hash.
    bool hasZero = order.Password.find('\0') != std::string::npos;
    if (!isGood || hasZero || name.size() > LongestText || order.Password.size() > LongestText) return {};
    if (const PlatformUser* user = _accounts.FindPlatformUser(name)) {
        if (!IsPasswordOf(*user, order.Password)) return {PlatformResult::WrongPassword, ""};
        PlatformAnswer answer{PlatformResult::SignedIn, user->SocialId};
        _accounts.NoteSignIn(name);
        return answer;
    }
    // Of a time without passwords: only who still plays it may choose one.
    uint32_t former = _accounts.FindLinked(order.Platform, name);
    // The caller must be the linked player and hold that player's key. With no link former is 0,
    // and the name is free.
    if (former && (former != order.PlayerId || !_accounts.IsKeyOf(former, order.IdKey)))
        return {PlatformResult::OnlyOnOldDevice, ""};
    PlatformUser user;
    user.Name = name;
    user.Salt = AccountStore::MakeKey();
    user.Hash = HashOf(order.Password, user.Salt);
    user.SocialId = name + "#" + AccountStore::MakeKey();
    _accounts.AddPlatformUser(user);
    // The link moves from the plain name to the new SocialId, so the next sign-in leads to the
    // same player.
    if (former) {
        _accounts.Unlink(order.Platform, name);
        _accounts.Link(former, order.Platform, user.SocialId);
    }
    return {PlatformResult::SignedIn, user.SocialId};
}

}  // namespace vyr
