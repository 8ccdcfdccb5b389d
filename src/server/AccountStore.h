// The accounts of all players, in one file. A player's records are read when that player comes, because
// they need the tables.
#pragma once
#include <filesystem>

#include "server/PlayerAccount.h"

namespace vyr {

class AccountStore {
  public:
    // A file that cannot be read is a DataError: nothing is written over it.
    explicit AccountStore(std::filesystem::path file);
    ~AccountStore();

    static std::string MakeKey();  // that nobody can guess

    struct NewAccount {
        uint32_t Id;
        std::string IdKey;  // told once; only its fingerprint is kept
    };
    std::optional<NewAccount> Create(const std::string& name);  // none when the name is taken
    bool IsKeyOf(uint32_t id, const std::string& idKey) const;
    std::shared_ptr<PlayerAccount> Get(uint32_t id, DateTime now);  // none without such an account

    int32_t GetRealPvpRanking(const PlayerAccount& account) const;  // among those who have come, from 1 on

    void NoteChange() { _isChanged = true; }
    void Save();  // if anything has changed; what fails is tried again the next time

  private:
    struct Entry : SerializeData {
        uint32_t Id = 0;
        std::string Name;
        std::string KeyFingerprint;
        Array<uint8_t> Records;  // of the PlayerAccount; none before the first login
        FIELDS(Id, Name, KeyFingerprint, Records)
    };
    struct Contents : SerializeData {
        uint32_t LastId = 0;
        List<Entry> Entries{Present};
        FIELDS(LastId, Entries)
    };

    std::filesystem::path _file;
    Contents _contents;
    Dict<uint32_t, std::shared_ptr<PlayerAccount>> _accounts;  // those that have come
    bool _isChanged = false;
    bool _isFailing = false;
};

}  // namespace vyr
