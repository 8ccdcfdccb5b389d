/*
 * Offers the ways from one store to the others. SetDetail builds the list without the current
 * store and fills a row for each entry; a row hands its type back through the click action, and
 * ClickStoreGoBtn changes the scene. A store can be missing from the list, or be listed with a
 * lock that its click answers with a toast.
 */
#include "lobby/store/PopupStoreMove.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StoreRules.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/ScheduleInstances.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupStoreMove)
COMPONENT(vyr::PopupStoreMoveObj)

namespace vyr {

static std::vector<ModeStoreType> StoresBeside(ModeStoreType current) {
    using enum ModeStoreType;
    // ContentOpen may be null; the content then counts as closed and its store is left out.
    auto isOpen = [](SystemContent content) {
        return MyPlayer()->ContentOpen && MyPlayer()->ContentOpen->IsOpenContent(content);
    };
    // The order here is the order of the rows, which is why RealPvP is added between the fixed
    // groups. From PvP, with no clan and no optional content open, the list is None, Event,
    // Tournament, OnAir, GachaMileage.
    std::vector<ModeStoreType> stores = {None, Event, Tournament, PvP};
    if (isOpen(SystemContent::RealPvp)) stores.push_back(RealPvP);
    stores.insert(stores.end(), {OnAir, GachaMileage});
    if (isOpen(SystemContent::FanCoin)) stores.push_back(Fan);
    if (MyPlayer()->PlayerClan) stores.push_back(Clan);
    if (isOpen(SystemContent::MyRoom)) stores.push_back(MyRoom);
    std::erase(stores, current);
    return stores;
}

void PopupStoreMove::SetDetail(const Values& current) {
    std::vector<ModeStoreType> stores = StoresBeside(current);
    _objs.Show(*storePattern, int(stores.size()), [&](int i, PopupStoreMoveObj& obj) {
        // The action must be set before a row can be clicked, since ClickGoBtn calls it without a
        // test for an empty function.
        obj.Init(Bound(this, &PopupStoreMove::ClickStoreGoBtn));
        obj.Set(stores[size_t(i)]);
    });
    LayOutAgain(*storeGrid);
}

void PopupStoreMove::ClickStoreGoBtn(ModeStoreType type) {
    LobbyManager& lobby = *LobbyManager::GetInstance();
    // None stands for the main store, which has a scene of its own and needs no mode.
    if (type == ModeStoreType::None)
        return lobby.ChangeLobbyScene(SceneType::LobbyStore, SceneLobbyStoreArg{});
    SceneLobbyStoreSpecialArg arg{.InitModeType = type};
    if (type == ModeStoreType::Event) {
        // The event is looked up at the click, not when the list was built, so one that has ended
        // meanwhile gives a toast instead of a scene without an event.
        auto event = MyPlayer()->GetActEventSchedule(InfoManager::Now());
        if (!event) return FrontUiManager::ShowToast(LanguageKey::ActEventScheduleEmpty);
        arg.ActEventClassId = event->ActEventClassId;
    }
    lobby.ChangeLobbyScene(SceneType::LobbyStoreSpecial, arg);
}

// ---- a store ----

static const char* MoneyOf(ModeStoreType type) {
    switch (type) {
        case ModeStoreType::PvP: return "pvppoint_icon";
        case ModeStoreType::Tournament: return "tournamentcoin";
        case ModeStoreType::Event: return "actevent_gold";
        case ModeStoreType::OnAir: return "live_point";
        case ModeStoreType::GachaMileage: return "mileage_pink";
        case ModeStoreType::RealPvP: return "realpvpcoin";
        case ModeStoreType::Fan: return "teamfancoin2";
        case ModeStoreType::Clan: return "clangold";
        case ModeStoreType::MyRoom: return "myroomcoin";
        // The main store, None, gets its sign here.
        default: return "gold";
    }
}

void PopupStoreMoveObj::Set(ModeStoreType type) {
    _type = type;
    signSprite->SetName(MoneyOf(type));
    titleLabel->SetText(GameTexts::Named("StoreMoveTitle", type));
    textLabel->SetText(GameTexts::Named("StoreMoveText", type));
    lockObj->SetActive(!StoreRules::IsOpenStore(type));
}

void PopupStoreMoveObj::ClickGoBtn() {
    // Asked again rather than read from lockObj, so a store that opened or closed since Set is
    // judged by its present state.
    if (!StoreRules::IsOpenStore(_type)) return FrontUiManager::ShowToast(LanguageKey::NotOpenStore);
    _clickAction(_type);
}

}  // namespace vyr
