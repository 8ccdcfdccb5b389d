/*
 * Keeps the accounts and what belongs to them in one file, held in memory as _contents. Each entry
 * carries its player's records as bytes; Get turns them into a PlayerAccount on first use and
 * keeps it in _accounts, and Save turns the loaded ones back into bytes. Save does nothing until
 * _isChanged is set. Keys and transfer codes are stored only as fingerprints, so their text exists
 * just in what is returned to the caller. The constructor locks the file before reading it and
 * falls back on the spare if the file is damaged or missing.
 */
#include "server/account/AccountStore.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include "core/common/Files.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/QzEncDec.h"
#include "core/common/Utf8.h"
#include "server/account/Grant.h"

namespace vyr {

namespace {

using Digest = std::array<uint8_t, 32>;

Digest DigestOf(ConstBytes bytes) {
    Digest digest;
    EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_sha256(), nullptr);
    return digest;
}
// The same key gives the same fingerprint, so a key can be checked without being stored. Changing
// the digest or its encoding would make every stored key and code useless.
std::string FingerprintOf(const std::string& key) { return ToBase64(DigestOf(BytesOf(key))); }

// The file begins with this, and with the digest of all that follows. Older ones have neither.
constexpr std::string_view Mark = "accounts";

// Of what anybody can leave here without playing: accounts, sign-ins, questions.
constexpr int32_t MostUnused = 200;

// Looks only for the mark and enough length, 8 + 32 = 40 bytes. Whether the digest is right is for
// Contents::Read to find out.
bool HasChecksum(ConstBytes file) {
    return file.size() >= Mark.size() + sizeof(Digest) &&
           std::ranges::equal(BytesOf(Mark), file.first(Mark.size()));
}

}  // namespace

// Counts characters and not bytes, so letters that take several bytes in UTF-8 don't shorten the
// name allowed.
bool AccountStore::IsGoodName(const std::string& name) {
    constexpr size_t least = 2, most = 12;  // letters
    size_t length = CountCharacters(name);
    return least <= length && length <= most;
}

std::string AccountStore::MakeKey() {
    std::array<uint8_t, 24> bytes;
    if (RAND_bytes(bytes.data(), bytes.size()) != 1) throw Error("the system gives no random numbers");
    return ToBase64(bytes);
}

AccountStore::AccountStore(std::filesystem::path file) : _file(std::move(file)), _lock(TryLock(_file)) {
    if (!_lock)
        throw Error("the game already runs with the data in " + _file.parent_path().string() +
                    ": to play with it, add --join; to play apart, --data with another folder");
    // Both files are read before anything is written. If neither exists this is a first start, and
    // the contents stay empty.
    std::optional<std::vector<uint8_t>> latest = ReadFile(_file), before = ReadFile(SpareOf(_file));
    TryToWrite(latest ? latest->size() : 0);
    if (!latest && !before) return;
    std::string damage = latest ? _contents.Read(*latest) : "it is missing";
    if (damage.empty()) {
        // A file without a checksum can hold damage that shows only when a player's records are
        // read. The spare is therefore kept in _before, where Read can look for older records.
        if (before && !HasChecksum(*latest)) _before.Read(*before);
        return;
    }
    // Reading the spare replaces whatever the first attempt left in _contents.
    if (!before || !_contents.Read(*before).empty())
        throw DataError(_file.string() + " holds no accounts: " + damage);
    Log::Warning("the file before takes the place of " + _file.string() + ": " + damage);
    // Only a file that exists has to be moved aside by Write. _isChanged makes the next Save put a
    // good file in place even if nobody plays.
    _isDamaged = latest.has_value();
    _isChanged = true;
}

// Whoever could keep nothing should know before he plays.
void AccountStore::TryToWrite(size_t size) {
    // Writes as much as the present file holds and 64 KiB more, so that a full disk or a folder
    // without write access shows at the start. A failure only gives a warning; the server runs on.
    constexpr size_t roomForOneMore = 1 << 16;
    std::filesystem::path trial = _file.string() + ".trial";
    try {
        WriteFile(trial, std::vector<uint8_t>(size + roomForOneMore));
    } catch (const Error& error) {
        Log::Warning(std::string("the server will not be able to save: ") + error.what());
        _isFailing = true;
    }
    std::error_code ignored;
    std::filesystem::remove(trial, ignored);
}

// Answers what is wrong with them.
std::string AccountStore::Contents::Read(ConstBytes file) {
    *this = {};
    try {
        if (file.empty()) return "it is empty";
        bool isChecked = HasChecksum(file);
        // Older files have no mark, and their fields begin at the first byte.
        ConstBytes rest = isChecked ? file.subspan(Mark.size() + sizeof(Digest)) : file;
        if (isChecked && !std::ranges::equal(DigestOf(rest), file.subspan(Mark.size(), sizeof(Digest))))
            return "its checksum is another one";
        int32_t index = 0;
        // Reading stops quietly where the bytes end between two fields, so a file from before a
        // field was added leaves that field at its default.
        auto read = [&](auto&... fields) {
            ((static_cast<size_t>(index) < rest.size() ? ReadWhole(rest, index, fields) : void()), ...);
        };
        // This order is the file format. A new field can only go at the end, or files already
        // written would be misread.
        read(LastId, Entries, Keys, SocialAccounts, Codes, Questions, LastSeq, Clans, ClanHelps, Offers,
             Newcomers, PartnerId, PlatformUsers, RankedMatches, Growth);
        // Bytes left over belong to no known field. Accepting the file would lose them at the next
        // save.
        if (static_cast<size_t>(index) < rest.size()) return "nobody knows what its end is";
        return "";
    } catch (const Error& error) {
        *this = {};
        return error.what();
    }
}

// The last chance to keep what has changed. Save catches its exceptions, so none leaves the
// destructor.
AccountStore::~AccountStore() { Save(); }

std::optional<AccountStore::NewAccount> AccountStore::Create(const std::string& name,
                                                             const std::string& device) {
    // The name decides. If it is free, an account is made and the device noted as its newcomer; if
    // it is taken, only that newcomer gets through, with the same id and a new key. This lets a
    // device repeat a request whose answer was lost. One that sends no device text is not noted,
    // so its repeat is refused.
    DeviceKey newcomer;
    newcomer.Fingerprint = FingerprintOf(device);
    newcomer.Id = FindPlayer(name);
    if (newcomer.Id == 0) {
        Entry entry;
        entry.Id = newcomer.Id = ++_contents.LastId;
        entry.Name = name;
        // Runs before the new entry is added, which would itself count as unused.
        DropUnused();
        _contents.Entries.push_back(entry);
        if (!device.empty()) _contents.Newcomers.push_back(newcomer);
    } else if (!std::ranges::count(_contents.Newcomers, newcomer)) {
        return std::nullopt;
    }
    return NewAccount{newcomer.Id, RenewKey(newcomer.Id)};
}

// Anybody can make accounts. With many of them nobody ever comes.
void AccountStore::DropUnused() {
    // Unused are entries without records that are not loaded either. New entries go to the end, so
    // the front one is the oldest: with 200 unused, it makes room for the next.
    std::vector<uint32_t> unused;
    for (const Entry& entry : _contents.Entries) {
        if (entry.Records.IsNullOrEmpty() && !_accounts.Contains(entry.Id)) unused.push_back(entry.Id);
    }
    if (std::ssize(unused) >= MostUnused) Delete(unused.front());
}

// The pointer leads into the list of entries and is good only until one is added or removed.
AccountStore::Entry* AccountStore::Find(uint32_t id) {
    auto entry = std::ranges::find(_contents.Entries, id, &Entry::Id);
    return entry == _contents.Entries.end() ? nullptr : &*entry;
}

bool AccountStore::IsKeyOf(uint32_t id, const std::string& idKey) const {
    std::string fingerprint = FingerprintOf(idKey);
    auto entry = std::ranges::find(_contents.Entries, id, &Entry::Id);
    if (entry == _contents.Entries.end()) return false;
    DeviceKey key;
    key.Id = id;
    key.Fingerprint = fingerprint;
    // Three kinds of key open an account: its main key, those added by AddKey, and those offered
    // by UseCode that nobody has logged in with yet.
    return entry->KeyFingerprint == fingerprint || std::ranges::count(_contents.Keys, key) ||
           std::ranges::count(_contents.Offers, key);
}

// Any login ends the newcomer's right to ask for the account again. A login with an offered key
// completes a move to another device: that key becomes the main one, and all other keys, offers
// and codes of the account go. The id must exist.
void AccountStore::NoteLogin(uint32_t id, const std::string& idKey) {
    auto belongs = [id](const auto& record) { return record.Id == id; };
    std::erase_if(_contents.Newcomers.Make(), belongs);
    DeviceKey key;
    key.Id = id;
    key.Fingerprint = FingerprintOf(idKey);
    if (!std::ranges::count(_contents.Offers, key)) return;
    std::erase_if(_contents.Offers.Make(), belongs);
    std::erase_if(_contents.Codes.Make(), belongs);
    std::erase_if(_contents.Keys.Make(), belongs);
    Find(id)->KeyFingerprint = key.Fingerprint;
    if (_contents.PartnerId == id) _contents.PartnerId = 0;  // he has taken it along
    _isChanged = true;
}

// Adds a key beside the others, where RenewKey replaces the main one.
std::string AccountStore::AddKey(uint32_t id) {
    DeviceKey key;
    std::string idKey = MakeKey();
    key.Id = id;
    key.Fingerprint = FingerprintOf(idKey);
    _contents.Keys.push_back(key);
    _isChanged = true;
    return idKey;
}

std::string AccountStore::RenewKey(uint32_t id) {
    std::string idKey = MakeKey();
    Find(id)->KeyFingerprint = FingerprintOf(idKey);
    _isChanged = true;
    return idKey;
}

void AccountStore::SetPartner(uint32_t id) {
    _contents.PartnerId = id;
    _isChanged = true;
}

const std::string* AccountStore::FindName(uint32_t id) const {
    auto entry = std::ranges::find(_contents.Entries, id, &Entry::Id);
    return entry == _contents.Entries.end() ? nullptr : &entry->Name;
}

uint32_t AccountStore::FindPlayer(const std::string& name) const {
    auto found = std::ranges::find(_contents.Entries, name, &Entry::Name);
    return found == _contents.Entries.end() ? 0 : found->Id;
}

uint32_t AccountStore::SearchPlayer(const std::string& name) const {
    // An exact match goes first, since names that differ only in case can exist side by side. With
    // "Anna" and "anna", a search for "anna" finds the second, and one for "ANNA" whichever comes
    // first in the list.
    if (uint32_t id = FindPlayer(name)) return id;
    auto found = std::ranges::find(_contents.Entries, ToLower(name),
                                   [](const Entry& entry) { return ToLower(entry.Name); });
    return found == _contents.Entries.end() ? 0 : found->Id;
}
bool AccountStore::IsNameTaken(const std::string& name) const { return FindPlayer(name) != 0; }

// The id must exist, and the caller has to make sure that the name is free.
void AccountStore::Rename(uint32_t id, const std::string& name) {
    Find(id)->Name = name;
    _isChanged = true;
}

// Clans are not touched, so a member has to leave his clan before this. Whoever still holds the
// loaded account can use it, but Save goes by the entries and no longer writes it.
void AccountStore::Delete(uint32_t id) {
    auto belongs = [id](const auto& record) { return record.Id == id; };
    std::erase_if(_contents.Entries.Make(), belongs);
    std::erase_if(_contents.Keys.Make(), belongs);
    std::erase_if(_contents.SocialAccounts.Make(), belongs);
    std::erase_if(_contents.Codes.Make(), belongs);
    std::erase_if(_contents.Questions.Make(), belongs);
    std::erase_if(_contents.Offers.Make(), belongs);
    std::erase_if(_contents.Newcomers.Make(), belongs);
    _accounts.Remove(id);
    _isChanged = true;
}

ClanHelpBoard& AccountStore::ClanHelpsOf(uint32_t clanId) {
    // The board is made when a clan is first asked about.
    std::shared_ptr<ClanHelpBoard>& board = _contents.ClanHelps.GetOrAdd(int64_t{clanId});
    if (!board) board = std::make_shared<ClanHelpBoard>();
    return *board;
}

void AccountStore::RemoveClan(uint32_t clanId) {
    _contents.Clans.Remove(int64_t{clanId});
    _contents.ClanHelps.Remove(int64_t{clanId});
}

void AccountStore::KeepGrowth(std::vector<uint8_t> growth) {
    _contents.Growth = std::move(growth);
    _isChanged = true;
}

// ---- accounts of platforms ----

uint32_t AccountStore::FindLinked(LoginPlatformType platform, const std::string& socialId) const {
    for (const SocialAccount& account : _contents.SocialAccounts) {
        if (account.Platform == platform && account.SocialId == socialId) return account.Id;
    }
    return 0;
}

// Does not look for an existing link; callers ask FindLinked first, which would only ever see the
// earlier of two.
void AccountStore::Link(uint32_t id, LoginPlatformType platform, const std::string& socialId) {
    SocialAccount account;
    account.Id = id;
    account.Platform = platform;
    account.SocialId = socialId;
    _contents.SocialAccounts.push_back(account);
    _isChanged = true;
}

void AccountStore::Unlink(LoginPlatformType platform, const std::string& socialId) {
    std::erase_if(_contents.SocialAccounts.Make(), [&](const SocialAccount& account) {
        return account.Platform == platform && account.SocialId == socialId;
    });
    _isChanged = true;
}

void AccountStore::FillLinks(uint32_t id, SocialLink& links) const {
    for (const SocialAccount& account : _contents.SocialAccounts) {
        if (account.Id == id) links.SetSocialId(account.Platform, account.SocialId);
    }
}

const PlatformUser* AccountStore::FindPlatformUser(const std::string& name) const {
    auto user = std::ranges::find(_contents.PlatformUsers, name, &PlatformUser::Name);
    return user == _contents.PlatformUsers.end() ? nullptr : &*user;
}

bool AccountStore::IsSocialId(const std::string& socialId) const {
    return std::ranges::count(_contents.PlatformUsers, socialId, &PlatformUser::SocialId) > 0;
}

void AccountStore::NoteSignIn(const std::string& platformUser) {
    auto& users = _contents.PlatformUsers.Make();
    auto user = std::ranges::find(users, platformUser, &PlatformUser::Name);
    // Moves the user to the end, so the list runs from the longest absent to the latest: A, B, C
    // becomes B, C, A when A signs in. The name must be on the list.
    std::rotate(user, user + 1, users.end());
    _isChanged = true;
}

// Those who play with it stay, and those who are about to. Of the others those make room who have not signed
// in for longest.
void AccountStore::AddPlatformUser(const PlatformUser& user) {
    // IsSignedIn can be unset; then the links alone decide who is in use.
    auto isUnused = [this](const PlatformUser& one) {
        return !std::ranges::count(_contents.SocialAccounts, one.SocialId, &SocialAccount::SocialId) &&
               !(IsSignedIn && IsSignedIn(one.SocialId));
    };
    auto& users = _contents.PlatformUsers.Make();
    if (std::ranges::count_if(users, isUnused) >= MostUnused)
        users.erase(std::ranges::find_if(users, isUnused));
    users.push_back(user);
    _isChanged = true;
}

// ---- transfer codes ----

std::string AccountStore::MakeCode(uint32_t id, DateTime now) {
    constexpr std::string_view letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";  // none looks like another
    constexpr int daysValid = 30;
    std::array<uint8_t, 12> bytes;
    if (RAND_bytes(bytes.data(), bytes.size()) != 1) throw Error("the system gives no random numbers");
    std::string text;
    // There are 32 letters, which divide the 256 values of a byte evenly, so each is equally
    // likely. A byte of 200 gives 200 % 32 = 8, the letter J.
    for (uint8_t byte : bytes) text += letters[byte % letters.size()];

    // A player has one code at a time; a new one ends the old.
    std::erase_if(_contents.Codes.Make(), [id](const TransferCode& code) { return code.Id == id; });
    TransferCode code;
    code.Id = id;
    code.Fingerprint = FingerprintOf(text);
    code.ExpireDate = now.AddDays(daysValid);
    _contents.Codes.push_back(code);
    _isChanged = true;
    return text;
}

AccountStore::NewAccount AccountStore::UseCode(const std::string& name, const std::string& text,
                                               DateTime now) {
    auto code = std::ranges::find(_contents.Codes, FingerprintOf(text), &TransferCode::Fingerprint);
    if (code == _contents.Codes.end()) throw Refusal{ResultCode::AccountWrongCode};
    if (code->ExpireDate < now) throw Refusal{ResultCode::AccountCodeExpired};
    // Delete removes an account's codes with it, so the name is there to be found.
    if (*FindName(code->Id) != name) throw Refusal{ResultCode::AccountWrongName};
    // The code is not used up here. It goes when somebody logs in with an offered key, so a lost
    // answer can be asked for again until the code expires.
    NewAccount account{code->Id, MakeKey()};
    DeviceKey key;
    key.Id = account.Id;
    key.Fingerprint = FingerprintOf(account.IdKey);
    _contents.Offers.push_back(key);
    _isChanged = true;
    return account;
}

void AccountStore::AddQuestion(uint32_t id, const std::string& address, const std::string& text) {
    Question question;
    question.Id = id;
    question.Address = address;
    question.Text = text;
    _contents.Questions.push_back(question);
    // With the 201st question the oldest one goes.
    if (_contents.Questions.Count() > MostUnused)
        _contents.Questions.Make().erase(_contents.Questions.begin());
    _isChanged = true;
}

std::shared_ptr<PlayerAccount> AccountStore::Get(uint32_t id, DateTime now) {
    auto entry = std::ranges::find(_contents.Entries, id, &Entry::Id);
    if (entry == _contents.Entries.end()) return nullptr;
    std::vector<Deed> uncounted;  // they are not kept
    if (auto* known = _accounts.Find(id)) {
        bool isUsed = known->use_count() > 1;
        // A count above one means that somebody besides the store holds the account. Replacing it
        // then would leave two objects for one player, and changes to the older would not be
        // saved. So it moves to new tables only when nobody uses it.
        if (isUsed || (*known)->Tables == InfoManager::Hold()) return *known;
        entry->Records = ToBytes(**known);  // and is read again with the new tables
        // The deeds are not part of the records, so they are carried over to the new object by
        // hand.
        uncounted = std::move((*known)->Deeds);
        _accounts.Remove(id);
    }
    std::shared_ptr<PlayerAccount> account;
    // An entry without records belongs to a player who has not come yet; his account is made on
    // this first call.
    if (entry->Records.IsNullOrEmpty()) {
        account = PlayerAccount::MakeNew(id, entry->Name, now);
        if (HasTutorial) account->BeginTutorial(now);
        _isChanged = true;
    } else {
        account = Read(*entry);
        account->ForgetUnknown(now);
        account->CountTitles();
        account->GiveTutorialGear(now);
        std::ranges::move(uncounted, std::back_inserter(account->Deeds));
    }
    return _accounts.Add(id, account);
}

// Without a checksum, damage shows only now.
std::shared_ptr<PlayerAccount> AccountStore::Read(const Entry& entry) const {
    auto read = [](ConstBytes records) {
        auto account = std::make_shared<PlayerAccount>();
        int32_t index = 0;
        account->Deserialize(records, index);
        return account;
    };
    try {
        return read(entry.Records);
    } catch (const Error& error) {
        auto before = std::ranges::find(_before.Entries, entry.Id, &Entry::Id);
        // Without earlier records for this player the error goes on to the caller. Otherwise he
        // continues from the older ones.
        if (before == _before.Entries.end()) throw;
        Log::Warning("the records before take the place of those of " + entry.Name + ": " + error.what());
        return read(before->Records);
    }
}

bool AccountStore::IsReadable(uint32_t id) {
    const Entry* entry = Find(id);
    if (!entry) return false;
    // Loaded accounts and those without records need no trial. For the rest the outcome is
    // remembered, so damaged records are read and reported once.
    if (_accounts.Contains(id) || entry->Records.IsNullOrEmpty()) return true;
    if (const bool* known = _isReadable.Find(id)) return *known;
    try {
        Read(*entry);
        return _isReadable.Add(id, true);
    } catch (const Error& error) {
        Log::Error("nobody sees " + entry->Name + ", whose records can't be read: " + error.what());
        return _isReadable.Add(id, false);
    }
}

std::shared_ptr<PlayerAccount> AccountStore::FindOther(uint32_t id, DateTime now) {
    return IsReadable(id) ? Get(id, now) : nullptr;
}

std::vector<std::shared_ptr<PlayerAccount>> AccountStore::GetAll(DateTime now) {
    std::vector<std::shared_ptr<PlayerAccount>> accounts;
    for (const Entry& entry : _contents.Entries) {
        // Those who never came are passed over, because Get would make an account for each of
        // them.
        bool hasCome = !entry.Records.IsNullOrEmpty() || _accounts.Contains(entry.Id);
        if (hasCome && IsReadable(entry.Id)) accounts.push_back(Get(entry.Id, now));
    }
    return accounts;
}

void AccountStore::Write(ConstBytes contents) {
    if (_isDamaged) std::filesystem::rename(_file, _file.string() + ".damaged");
    _isDamaged = false;  // the spare stays the only good one until the new file is there
    Digest digest = DigestOf(contents);
    // The layout that Contents::Read expects: the mark in bytes 0 to 7, the digest in 8 to 39, the
    // contents from 40 on. The digest covers only the contents.
    std::vector<uint8_t> file(Mark.begin(), Mark.end());
    file.insert(file.end(), digest.begin(), digest.end());
    file.insert(file.end(), contents.begin(), contents.end());
    StoreFile(_file, file);
}

bool AccountStore::Save() {
    if (!_isChanged) {
        _isFailing = false;
        return true;
    }
    constexpr size_t mostNew = 1 << 14;  // since the last time, nearly always
    try {
        for (Entry& entry : _contents.Entries) {
            if (auto* account = _accounts.Find(entry.Id))
                entry.Records = ToBytes(**account, entry.Records.size() + mostNew);
        }
        std::vector<uint8_t> bytes = ToBytes(_contents, _saved.size() + mostNew);
        // Accounts can come out the same as last time, and then the disk is left alone. _saved
        // changes only after Write has succeeded, so a failed write is tried again.
        if (bytes != _saved) Write(bytes);
        _saved = std::move(bytes);
        _isChanged = _isFailing = false;
    } catch (const std::exception& error) {
        // Only the first failure in a row is logged. _isChanged stays set, so the next call tries
        // again.
        if (!std::exchange(_isFailing, true))
            Log::Error(std::string("the server can't save what players have reached, and goes on trying: ") +
                       error.what());
    }
    return !_isFailing;
}

}  // namespace vyr
