// Stores, packages, gachas and what is made out of goods.
#include "client/ClientPlayerInstance.h"
#include "client/PlayerNews.h"
#include "client/answers/Answers.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/rules/InterfaceMarks.h"
#include "data/load/InfoManager.h"
#include "data/records/StoreInstances.h"
#include "data/tables/PackageInfo.h"
#include "net/packets/BundlePackagePackets.h"
#include "net/packets/GachaPackets.h"
#include "net/packets/GoodsMakePackets.h"
#include "net/packets/PackagePackets.h"
#include "net/packets/PieceRecyclePackets.h"
#include "net/packets/StepPackagePackets.h"
#include "net/packets/StorePackets.h"

namespace vyr {

namespace {

using Player = ClientPlayerInstance;

// Fills the player's stores, packages, gachas, goods to be made and recycled pieces from the
// server's packets. AddStoreAnswers registers them in three groups. Lists that come in pages are
// added up, while schedules of gachas and goods to be made replace the former ones. A popup for a
// package also leaves a mark for the interface, depending on the group of the package.
void AddStores(Answers& all) {
    all.Push([](const ResponseStoreBuyLimit& push, Player& player) {
        if (push.BuyLimit) player.UpdateStoreBuyLimit(push.BuyLimit);
    });
    all.Push([](const ResponseStoreGetEventSchedule& push, Player& player) {
        for (const auto& schedule : push.StoreEventSchedules) player.RefreshStoreEventSchedule(schedule);
    });
    all.On([](const ResponseStoreGetLimits& page, Player& player) {
        for (const auto& limit : page.StoreBuyLimits) player.UpdateStoreBuyLimit(limit);
    });
    // Whoever asks empties the list before.
    all.On([](const ResponseStoreGetRandomGoods& page, Player& player) {
        for (const auto& goods : page.RandomGoods)
            player.StoreRandomGoods->RandomGoodList.Set(goods->StoreClassId, goods);
        // The date is set only with the last page, so until then the list does not pass for one
        // checked at the new time.
        if (page.IsEndPage) player.StoreRandomGoods->CheckDate = page.CheckDate;
        // Noted for every page, so the store can show the goods before the last one is in.
        PlayerNews::Note(PlayerPart::Store);
    });
    all.On([](const ResponseStoreGetPlayerShop& answer, Player& player) {
        // Stored even when empty; after a forced change of goods, a missing shop keeps the held
        // one.
        player.SetPlayerShop(answer.PlayerShop);
    });
    all.On([](const ResponseStoreForceChangeRandomGoods& answer, Player& player) {
        if (answer.PlayerShop) player.SetPlayerShop(answer.PlayerShop);
    });
}

// Registers the packages of all kinds. Lists and single changes use the same calls on the player,
// so a package that changes later goes the way it first came.
void AddPackages(Answers& all) {
    all.On([](const ResponsePackageGetMine& page, Player& player) {
        for (const auto& package : page.PackageList) player.AddPackage(package);
    });
    all.Push([](const ResponsePackageChangeMine& push, Player& player) {
        if (push.Package) player.AddPackage(push.Package);
    });
    all.Push([](const ResponsePackagePopupOpen& push, Player& player) {
        if (!push.PackagePopup) return;
        player.UpdatePackagePopup(push.PackagePopup);
        // A popup that was bought already is still stored above, but must not draw attention
        // again.
        if (push.PackagePopup->IsBoughtAlready()) return;
        int32_t classId = push.PackagePopup->PackageClassId;
        const PackageInfo* info = InfoManager::PackageInfos().Find(classId);
        // The group decides where the popup is announced: Store marks it for the store, None has
        // it shown by itself. Other groups, and classes the table lacks, get no mark.
        if (info && info->GroupId == PackageGroup::Store) InterfaceMarks::AddNewPackagePopupOpenStore(classId);
        if (info && info->GroupId == PackageGroup::None) InterfaceMarks::AddAutoShowPackagePopup(classId);
    });
    all.Push([](const ResponseStepPackageNotice& push, Player& player) {
        if (push.StepPackage) player.AddStepPackage(push.StepPackage);
    });
    all.Push([](const ResponseBundlePackageChange& push, Player& player) {
        if (push.BundlePackage) player.UpdateBundlePackage(push.BundlePackage);
    });
}

// Registers the gachas and whatever is made or recycled. The answer to a single play goes through
// the same update as the list, so both leave the player in the same form.
void AddMaking(Answers& all) {
    all.On([](const ResponseGachaGetScheduleList& answer, Player& player) {
        // Null and empty differ here: a null list keeps the held schedules, while an empty one
        // goes on and clears them.
        if (answer.GachaSchedules.IsNull()) return;
        player.GachaScheduleList.Clear();
        for (const auto& schedule : answer.GachaSchedules) player.AddGachaSchedule(schedule);
    });
    all.On([](const ResponseGachaBuy& answer, Player& player) {
        player.SetGachaLogRefreshLock(false);  // it lacks this draw
        // The lock above is lifted even when the answer has no gacha record to store.
        if (answer.PlayerGacha) player.UpdatePlayerGacha(answer.PlayerGacha);
    });
    all.On([](const ResponseGachaChangePickUp& answer, Player& player) {
        if (answer.PlayerGacha) player.UpdatePlayerGacha(answer.PlayerGacha);
    });

    all.On([](const ResponseGoodsMakeGetSchedule& answer, Player& player) {
        // Cleared without a check, so an answer with no schedules leaves none. The player's own
        // makes are only updated and not cleared.
        player.GoodMakeScheduleList.clear();
        for (const auto& schedule : answer.Schedules) player.AddGoodMakeScheduleList(schedule);
        for (const auto& make : answer.PlayerGoodsMakes) player.UpdatePlayerGoodMake(make);
    });
    all.On([](const ResponseGoodsMakePlay& answer, Player& player) {
        if (answer.PlayerGoodsMake) player.UpdatePlayerGoodMake(answer.PlayerGoodsMake);
    });
    all.On([](const ResponsePieceRecycleGetList& page, Player& player) {
        for (const auto& recycle : page.PieceRecycles) player.AddPieceRecycle(recycle);
    });
    all.On([](const ResponsePieceRecyclePlay& answer, Player& player) {
        if (answer.PieceRecycle) player.AddPieceRecycle(answer.PieceRecycle);
    });
}

}  // namespace

// Entry point for the stores; the three groups have no packet type in common.
void AddStoreAnswers(Answers& all) {
    AddStores(all);
    AddPackages(all);
    AddMaking(all);
}

}  // namespace vyr
