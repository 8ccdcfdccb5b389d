// The accounts of all players, in one file. A player's records are read when that player comes, because
// they need the tables.
//
// An account has a key for each device that plays it. Keys are told once; only their fingerprints are kept.
#pragma once
#include <filesystem>

#include "server/account/PlayerAccount.h"

namespace vyr {

// Somebody who signs in at a platform.
struct PlatformUser : SerializeData {
    std::string Name;        // with that of the platform
    std::string Salt, Hash;  // of the password
    std::string SocialId;
    KEPT_FIELDS(0, Name, Salt, Hash, SocialId)
};

class AccountStore {
  public:
    // An Error when another program uses the file: the last one to save would win.
    // The file before stays beside it, and takes the place of one that is damaged or gone. When neither can
    // be read, that is a DataError: nothing is written over them.
    explicit AccountStore(std::filesystem::path file);
    ~AccountStore();

    bool HasTutorial = false;  // new players begin with it
    std::function<bool(const std::string& socialId)> IsSignedIn;  // at a platform, and here now

    static std::string MakeKey();  // that nobody can guess
    static bool IsGoodName(const std::string& name);

    struct NewAccount {
        uint32_t Id;
        std::string IdKey;
    };
    // None when the name is taken; not by one who has made it on this device and has never come.
    std::optional<NewAccount> Create(const std::string& name, const std::string& device = "");
    bool IsKeyOf(uint32_t id, const std::string& idKey) const;
    void NoteLogin(uint32_t id, const std::string& idKey);
    std::string AddKey(uint32_t id);  // for one more device
    // Of the second player on this machine, who gets a new key whenever he comes; 0: he never came.
    uint32_t PartnerId() const { return FindName(_contents.PartnerId) ? _contents.PartnerId : 0; }
    void SetPartner(uint32_t id);
    std::string RenewKey(uint32_t id);  // the one before is worth nothing
    bool IsNameTaken(const std::string& name) const;
    uint32_t FindPlayer(const std::string& name) const;    // 0: nobody has that name
    uint32_t SearchPlayer(const std::string& name) const;  // in any letter case, if need be
    void Rename(uint32_t id, const std::string& name);
    uint32_t NextSeq() { return ++_contents.LastSeq; }  // numbers what several players share
    Dict<int64_t, std::shared_ptr<ClanRecord>>& Clans() { return _contents.Clans; }
    // Matches of the season: who loses if the server ends with them, and who wins. 0: the computer.
    Dict<uint32_t, uint32_t>& RankedMatches() { return _contents.RankedMatches; }
    ClanHelpBoard& ClanHelpsOf(uint32_t clanId);
    void RemoveClan(uint32_t clanId);
    bool IsDeleted(uint32_t id) const { return id && id <= _contents.LastId && !FindName(id); }
    const std::string* FindName(uint32_t id) const;  // none without such an account
    void Delete(uint32_t id);                        // its id is never given again

    // How far live players have grown, as TvUnitGrowth.cpp writes it. None: nobody has counted yet.
    ConstBytes Growth() const { return _contents.Growth.Items(); }
    void KeepGrowth(std::vector<uint8_t> growth);

    // ---- accounts of platforms ----

    uint32_t FindLinked(LoginPlatformType platform, const std::string& socialId) const;  // 0: none
    void Link(uint32_t id, LoginPlatformType platform, const std::string& socialId);
    void Unlink(LoginPlatformType platform, const std::string& socialId);
    void FillLinks(uint32_t id, SocialLink& links) const;
    const PlatformUser* FindPlatformUser(const std::string& name) const;
    bool IsSocialId(const std::string& socialId) const;  // somebody has signed in for it
    void AddPlatformUser(const PlatformUser& user);
    void NoteSignIn(const std::string& platformUser);  // who makes room for others later than those before

    // ---- codes that bring an account to another device, once ----

    std::string MakeCode(uint32_t id, DateTime now);  // in place of an earlier one
    // Throws the Refusal when it can't be used. With the first login by the new key the code ends, and the
    // other devices lose theirs.
    NewAccount UseCode(const std::string& name, const std::string& code, DateTime now);

    void AddQuestion(uint32_t id, const std::string& address, const std::string& text);  // for the support
    // None without such an account; an Error when its records can't be read.
    std::shared_ptr<PlayerAccount> Get(uint32_t id, DateTime now);
    // For whoever looks at others: there is none then, either. What is stored of it stays as it is.
    std::shared_ptr<PlayerAccount> FindOther(uint32_t id, DateTime now);
    bool IsReadable(uint32_t id);
    std::vector<std::shared_ptr<PlayerAccount>> GetAll(DateTime now);  // of those who have ever come

    void NoteChange() { _isChanged = true; }
    bool Save();  // if anything has changed; false: it fails, and is tried again the next time
    bool IsFailing() const { return _isFailing; }

  private:
    struct Entry : SerializeData {
        uint32_t Id = 0;
        std::string Name;
        std::string KeyFingerprint;
        Array<uint8_t> Records;  // of the PlayerAccount; none before the first login
        KEPT_FIELDS(4, Id, Name, KeyFingerprint, Records)
    };
    struct DeviceKey : SerializeData {
        uint32_t Id = 0;
        std::string Fingerprint;
        KEPT_FIELDS(2, Id, Fingerprint)
        bool operator==(const DeviceKey& other) const {
            return Id == other.Id && Fingerprint == other.Fingerprint;
        }
    };
    struct SocialAccount : SerializeData {
        uint32_t Id = 0;
        As<uint8_t, LoginPlatformType> Platform{};
        std::string SocialId;
        KEPT_FIELDS(3, Id, Platform, SocialId)
    };
    struct TransferCode : SerializeData {
        uint32_t Id = 0;
        std::string Fingerprint;
        DateTime ExpireDate;
        KEPT_FIELDS(3, Id, Fingerprint, ExpireDate)
    };
    struct Question : SerializeData {
        uint32_t Id = 0;
        std::string Address;
        std::string Text;
        KEPT_FIELDS(3, Id, Address, Text)
    };
    struct Contents : SerializeData {
        uint32_t LastId = 0;
        List<Entry> Entries{Present};
        List<DeviceKey> Keys{Present};
        List<SocialAccount> SocialAccounts{Present};
        List<TransferCode> Codes{Present};
        List<Question> Questions{Present};
        uint32_t LastSeq = 0;
        Dict<int64_t, std::shared_ptr<ClanRecord>> Clans{Present};
        Dict<int64_t, std::shared_ptr<ClanHelpBoard>> ClanHelps{Present};
        List<DeviceKey> Offers{Present};     // by a code; nobody has come with them yet
        List<DeviceKey> Newcomers{Present};  // who have never come, and their device
        uint32_t PartnerId = 0;
        List<PlatformUser> PlatformUsers{Present};
        Dict<uint32_t, uint32_t> RankedMatches{Present};
        Array<uint8_t> Growth;
        FIELDS(LastId, Entries, Keys, SocialAccounts, Codes, Questions, LastSeq, Clans, ClanHelps, Offers,
               Newcomers, PartnerId, PlatformUsers, RankedMatches, Growth)
        std::string Read(ConstBytes file);
    };
    Entry* Find(uint32_t id);
    void DropUnused();
    std::shared_ptr<PlayerAccount> Read(const Entry& entry) const;
    void TryToWrite(size_t size);
    void Write(ConstBytes contents);

    std::filesystem::path _file;
    std::shared_ptr<void> _lock;
    Contents _contents;
    Contents _before;                                          // of the spare, where the file has no checksum
    bool _isDamaged = false;                                   // the file that lies there
    Dict<uint32_t, std::shared_ptr<PlayerAccount>> _accounts;  // those that have come
    Dict<uint32_t, bool> _isReadable{Present};                 // of others who have been looked up
    std::vector<uint8_t> _saved;
    bool _isChanged = false;
    bool _isFailing = false;
};

}  // namespace vyr
