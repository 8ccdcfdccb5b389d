// What a player has of packages: those that were bought, those that go on giving, and offers that were made
// to this player alone.
//
// The store's unlisted rows (TabType None) sell packages and step packages. A package can be bought while its
// schedule or the player's offer of it runs.
#pragma once
#include "data/records/StoreInstances.h"
#include "data/tables/RewardGood.h"
#include "server/KeptFields.h"

namespace vyr {

class LocalServer;
class Peer;
struct PlayerAccount;

struct Packages : SerializeData {
    Dict<int32_t, std::shared_ptr<PackageInstance>> Bought{Present};       // by the schedule's package id
    Dict<int32_t, std::shared_ptr<PackagePopupInstance>> Offers{Present};  // by class, here and below
    Dict<int32_t, std::shared_ptr<StepPackageInstance>> Steps{Present};
    Dict<int64_t, std::shared_ptr<BundlePackageInstance>> Bundles{Present};  // by schedule
    KEPT_FIELDS(4, Bought, Offers, Steps, Bundles)
};

// Before a sale and after it. Goods of other kinds are let through. Refusal: the package is not for sale now.
void CheckPackageSale(const LocalServer& server, PlayerAccount& account, const RewardGoodFixed& good,
                      int32_t count);
void NotePackageSale(const LocalServer& server, Peer& peer, const RewardGoodFixed& good, int32_t count);
// A day on which the player came.
void CountPackageDay(Peer& peer);
// Steps that a new level reaches, and offers that open for what the player has come to.
void TellPackageNews(const LocalServer& server, Peer& peer);

}  // namespace vyr
