/*
 * Keeps accounts in one file and in two forms: entries with their records as bytes, and live
 * objects for those that were asked for. The constructor reads the file, Get turns an entry's
 * bytes into a live account, and Save turns live accounts back into bytes and writes everything.
 * Save does nothing unless _isChanged is set. Of a key only the SHA-256 fingerprint is stored, so
 * what Create returns can't be looked up later.
 */
#include "server/AccountStore.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include "core/common/Files.h"
#include "core/common/Log.h"
#include "core/common/QzEncDec.h"

namespace vyr {

namespace {

std::string FingerprintOf(const std::string& key) {
    std::array<uint8_t, 32> digest;
    EVP_Digest(key.data(), key.size(), digest.data(), nullptr, EVP_sha256(), nullptr);
    return ToBase64(digest);
}

}  // namespace

std::string AccountStore::MakeKey() {
    std::array<uint8_t, 24> bytes;
    // Anything but 1 means that the bytes aren't random, and a key made of them could be guessed.
    if (RAND_bytes(bytes.data(), bytes.size()) != 1) throw Error("the system gives no random numbers");
    return ToBase64(bytes);
}

AccountStore::AccountStore(std::filesystem::path file) : _file(std::move(file)) {
    std::optional<std::vector<uint8_t>> bytes = ReadFile(_file);
    if (!bytes) return;
    try {
        int32_t index = 0;
        _contents.Deserialize(*bytes, index);
    } catch (const Error& error) {
        // Thrown instead of starting empty, since a later Save would then replace the file. No
        // file at all is fine and means no accounts yet.
        throw DataError(_file.string() + " holds no accounts: " + error.what());
    }
}

AccountStore::~AccountStore() {
    try {
        Save();
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
}

std::optional<AccountStore::NewAccount> AccountStore::Create(const std::string& name) {
    for (const Entry& entry : _contents.Entries) {
        if (entry.Name == name) return std::nullopt;
    }
    // LastId is part of the saved contents, so numbering goes on after a restart: after 4 comes 5.
    NewAccount account{++_contents.LastId, MakeKey()};
    Entry entry;
    entry.Id = account.Id;
    entry.Name = name;
    entry.KeyFingerprint = FingerprintOf(account.IdKey);
    _contents.Entries.push_back(entry);
    _isChanged = true;
    return account;
}

bool AccountStore::IsKeyOf(uint32_t id, const std::string& idKey) const {
    auto entry = std::ranges::find(_contents.Entries, id, &Entry::Id);
    return entry != _contents.Entries.end() && entry->KeyFingerprint == FingerprintOf(idKey);
}

std::shared_ptr<PlayerAccount> AccountStore::Get(uint32_t id, DateTime now) {
    auto entry = std::ranges::find(_contents.Entries, id, &Entry::Id);
    if (entry == _contents.Entries.end()) return nullptr;
    if (auto* known = _accounts.Find(id)) {
        // One reference is the store's own. If somebody else holds the account, he must get the
        // same object, even with old tables, or two copies would drift apart.
        bool isUsed = known->use_count() > 1;
        if (isUsed || (*known)->Tables == InfoManager::Hold()) return *known;
        // Keeps what changed in the live account before it is dropped.
        entry->Records = ToBytes(**known);  // and is read again with the new tables
        _accounts.Remove(id);
    }
    std::shared_ptr<PlayerAccount> account;
    // Create stores no records, so a new account is built here when it is first asked for.
    if (entry->Records.IsNullOrEmpty()) {
        account = PlayerAccount::MakeNew(id, entry->Name, now);
        _isChanged = true;
    } else {
        account = std::make_shared<PlayerAccount>();
        int32_t index = 0;
        account->Deserialize(entry->Records, index);
    }
    return _accounts.Add(id, account);
}

int32_t AccountStore::GetRealPvpRanking(const PlayerAccount& account) const {
    int32_t better = 0;
    auto standing = [](const SeasonRealPvpInstance& season) {
        // Compared from left to right: tier 3 with 10 points beats tier 2 with 900.
        return std::tuple(season.TierIndex, season.PvpPoint, season.TierPoint);
    };
    // Counts only accounts that are loaded. Equals share a place: two at the top are both 1, and
    // the next is 3.
    for (const auto& [id, other] : _accounts) better += standing(*other->Season) > standing(*account.Season);
    return better + 1;
}

void AccountStore::Save() {
    if (!std::exchange(_isChanged, false)) return;
    for (Entry& entry : _contents.Entries) {
        // Accounts that aren't loaded keep the bytes they have, so saving needn't read them.
        if (auto* account = _accounts.Find(entry.Id)) entry.Records = ToBytes(**account);
    }
    WriteFile(_file, ToBytes(_contents));
}

}  // namespace vyr
