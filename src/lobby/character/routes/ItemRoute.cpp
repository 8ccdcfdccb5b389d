/*
 * Turns the ways to obtain a good into rows that a list can show and into the jump behind each
 * row's button. Find gathers and sorts the ways, Of describes one of them, and GoTo opens the
 * stage popup, store or draw it stands for. Of and GoTo both pass through Visit, which casts the
 * record to its concrete type so that overload resolution picks the matching Describe or Go.
 * Nothing is kept between calls: schedules and the clock are read anew, so a way listed as open
 * can still be refused with a toast when tapped.
 */
#include "lobby/character/routes/ItemRoute.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ItemRoutes.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StageInstances.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/ActInfo.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "data/tables/StoreTabs.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/stage/PopupStageReady.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

namespace {

using Search = ItemRoute::Search;

constexpr Color StageColor = Color::Hex(0xFFAE00), StoreColor = Color::Hex(0x28C6E8),
                GachaColor = Color::Hex(0xF35B8D);

std::string Text(LanguageKey key) { return LanguageManager::GetText(key); }
std::string StageName(int32_t classId) {
    return LanguageManager::GetTypeText(LanguageType::StageName, classId);
}
// The stage is passed as text so that a hidden stage can put a word where the number would be; act
// 3 with "5" ends in "3-5".
std::string StageNumber(int32_t act, const std::string& stage) {
    return FormatText("{0} {1}-{2}", Text(LanguageKey::Stage), act, stage);
}
// A null list or a stage without a clear gives 0, not NoStage, so the row still shows its stars,
// unlit. The result is a set of bits: 5 (binary 101) lights the first and the third star.
int32_t StarsOf(const StageClears::Clears* clears, int32_t stageClassId) {
    const auto* clear = clears ? clears->Find(stageClassId) : nullptr;
    return clear ? static_cast<int32_t>(StageClearInstance::Star((*clear)->ClearStar)) : 0;
}

// The searched good goes to the popup only with a count above 0; a count of 0 means any amount,
// and a default good is handed over instead.
void ShowStageReady(StageEntrance entrance, int32_t actNum, int32_t stageNum, const Search& search) {
    PopupManager::Show<PopupStageReady>(
        {.entrance = std::move(entrance),
         .actNum = actNum,
         .stageNum = stageNum,
         .targetGood = search.good.Count > 0 ? search.good : RewardGoodFixed(),
         .closed = search.stageReadyClosed});
}

// ---- stages of the story ----

ItemRoute Describe(const ItemGetStageData& data) {
    std::string number = data.IsHidden ? Text(LanguageKey::HiddenStage) : std::to_string(data.StageNum);
    std::string name = StageName(data.StageClassId);
    int32_t season = ActInfo::GetSeasonId(data.ActClassId);  // each one counts its acts anew
    // The first season gets no prefix; from season 2 on, the season's text goes before the stage
    // name.
    if (season > 1) name = LanguageManager::GetText(LanguageKey::StorySeasonBtnText, season) + " · " + name;
    // The last two digits of the act's class id are its number, so an id of 203 shows act 3. Go
    // uses the same rule for the popup.
    return {"STORY",
            StageColor,
            StageNumber(data.ActClassId % 100, number),
            name,
            ActInfo::GetDifficulty(data.ActClassId),
            StarsOf(&MyPlayer()->StageClearList, data.StageClassId)};
}

void Go(const ItemGetStageData& data, bool isOpen, const Search& search) {
    if (!isOpen) return FrontUiManager::ShowToast(LanguageKey::NotOpenStage);
    // A hidden stage is passed as number 0, while its row shows a word.
    ShowStageReady({.Stage = InfoManager::StageInfos().At(data.StageClassId)}, data.ActClassId % 100,
                   data.IsHidden ? 0 : data.StageNum, search);
}

// ---- stages of an event ----

ItemRoute Describe(const ItemGetActEventData& data) {
    // Two ids are in play: ClassId finds the event's table entry, while ActEventId finds the
    // player's clears and, in Go, is compared with the schedule.
    const ActEventInfo& event = *InfoManager::ActEventInfo().At(data.ClassId);
    std::string name = StageName(data.StageClassId);
    const ActEventInfo::EventCategory* category = event.GetEventCategoryFromStageClassId(data.StageClassId);
    // The category is named only if the event has more than one, as it would tell nothing apart
    // otherwise.
    if (category && event.EventCategories.Count() > 1)
        name = "[" + LanguageManager::GetTypeText(LanguageType::ActEventCategoryName, category->NameId) +
               "] " + name;
    return {"EVENT",
            StageColor,
            StageNumber(data.ActNum, std::to_string(data.StageNum)),
            name,
            data.Difficulty,
            StarsOf(MyPlayer()->GetActEventStageClearList(data.ActEventId), data.StageClassId)};
}

void Go(const ItemGetActEventData& data, bool isOpen, const Search& search) {
    auto schedule = MyPlayer()->GetActEventSchedule(InfoManager::Now());
    // Checked before isOpen, so that an event that is over is reported as over and not as a locked
    // stage. Another event running now counts as over too, because the ids differ.
    if (!schedule || schedule->Id != data.ActEventId)
        return FrontUiManager::ShowToast(LanguageKey::ActEventScheduleEnd);
    if (!isOpen) return FrontUiManager::ShowToast(LanguageKey::NotOpenStage);
    ShowStageReady({.Stage = InfoManager::StageInfos().At(data.StageClassId), .ActEventId = schedule->Id},
                   data.ActNum, data.StageNum, search);
}

// ---- day dungeons ----

ItemRoute Describe(const ItemGetDayDungeonData& data) {
    // Difficulty::None makes the row hide its difficulty mark.
    return {"DAY",
            StageColor,
            LanguageManager::GetTypeTextEmpty(LanguageType::DayDungeonName, data.DayDungeonClassId),
            StageName(data.StageClassId),
            Difficulty::None,
            StarsOf(&MyPlayer()->StageClearList, data.StageClassId)};
}

void Go(const ItemGetDayDungeonData& data, bool isOpen, const Search& search) {
    const DayDungeonInfo& dungeon = *InfoManager::DayDungeonInfos().At(data.DayDungeonClassId);
    if (!isOpen) {
        // A dungeon can be closed for two reasons. If today is among its open days, the stage
        // itself is still locked; if not, the toast speaks of the day.
        bool isDay = dungeon.OpenDays.Contains(InfoManager::Now().DayOfWeek());
        return FrontUiManager::ShowToast(isDay ? LanguageKey::NotOpenStage
                                               : LanguageKey::NotOpenDayDungeonDay);
    }
    // The stage number is the place in StageIds counted from 1: the second id gives 2. An id that
    // is not in the list gives 0.
    auto stage = std::ranges::find(dungeon.StageIds, data.StageClassId);
    int32_t number =
        stage == dungeon.StageIds.end() ? 0 : static_cast<int32_t>(stage - dungeon.StageIds.begin()) + 1;
    ShowStageReady(
        {.Stage = InfoManager::StageInfos().At(data.StageClassId), .DayDungeonId = data.DayDungeonClassId},
        data.DayDungeonClassId, number, search);
}

// ---- stores ----

ItemRoute Describe(const ItemGetStoreData& data) {
    // ModeStoreType::None stands for the ordinary lobby store; Go branches on the same value to
    // choose the scene.
    ModeStoreType store = StoreTabs::GetStoreType(data.StoreTabType);
    std::string name = store == ModeStoreType::None ? Text(LanguageKey::LobbyMainMenuLobbyStore)
                                                    : GameTexts::GetStoreSpecialModeBackBtnName(store);
    // Stars is left at NoStage, which makes the row hide its stars; the draws do the same.
    return {"STORE", StoreColor,
            name + " - [" + GameTexts::GetStoreSpecialTabTypeName(data.StoreTabType) + "]"};
}

void Go(const ItemGetStoreData& data, bool isOpen, const Search& search) {
    if (!isOpen) return FrontUiManager::ShowToast(LanguageKey::NotOpenStore);
    LobbyManager* lobby = LobbyManager::GetInstance();
    ModeStoreType store = StoreTabs::GetStoreType(data.StoreTabType);
    if (store == ModeStoreType::None) {
        // In the two piece tabs the scene gets the class id of the searched good itself, in the
        // other tabs the target that the record names.
        bool isPiece =
            data.StoreTabType == StoreTabType::UnitPiece || data.StoreTabType == StoreTabType::CoachPiece;
        int32_t classId = isPiece ? search.good.TypeValue : data.TargetStoreClassId;
        return lobby->AddLobbyScene(SceneType::LobbyStore,
                                    SceneLobbyStoreArg{data.StoreTabType, data.SubTabIndex, classId},
                                    search.back);
    }
    SceneLobbyStoreSpecialArg arg{store, data.StoreTabType, 0, data.TargetStoreClassId};
    // The event store needs the class id of the event running now. Without a schedule a popup says
    // so and no scene is opened.
    if (store == ModeStoreType::Event) {
        auto schedule = MyPlayer()->GetActEventSchedule(InfoManager::Now());
        if (!schedule) return FrontUiManager::ShowCommonPopup("", Text(LanguageKey::ActEventScheduleEmpty));
        arg.ActEventClassId = schedule->ActEventClassId;
    }
    lobby->AddLobbyScene(SceneType::LobbyStoreSpecial, arg, search.back);
}

// ---- draws ----

ItemRoute Describe(const ItemGetGachaData& data) {
    const auto* schedule = MyPlayer()->GachaScheduleList.Find(data.ScheduleId);
    // A schedule that the player's list lacks leaves the name empty, and the brackets are shown
    // with nothing in them.
    std::string name =
        schedule ? LanguageManager::GetTypeText(LanguageType::GachaMainTitle, (*schedule)->ClassId) : "";
    return {"DRAW", GachaColor, "[" + name + "] " + Text(LanguageKey::LobbyMainMenuLobbyGacha)};
}

// The open flag is unnamed because the schedule decides here: it must exist and be running at the
// moment of the tap. The parameter stays so that GoTo can call each overload in the same way.
void Go(const ItemGetGachaData& data, bool, const Search& search) {
    const auto* schedule = MyPlayer()->GachaScheduleList.Find(data.ScheduleId);
    if (!schedule || !TimeTexts::IsRunning(**schedule))
        return FrontUiManager::ShowToast(LanguageKey::GachaScheduleEnd);
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyGacha, SceneLobbyGachaArg{data.ScheduleId},
                                               search.back);
}

// ---- all of them ----

template <class F>
auto Visit(const ItemGetData& data, F f) {
    using Type = ItemGetData::ItemGetType;
    // The casts are unchecked and rely on Type() matching the concrete class. The default branch
    // takes draws, so a new type needs its own case or it would be read as gacha data. As the
    // return type is deduced, f has to return the same type for each record.
    switch (data.Type()) {
        case Type::Story: return f(static_cast<const ItemGetStageData&>(data));
        case Type::ActEvent: return f(static_cast<const ItemGetActEventData&>(data));
        case Type::DayDungeon: return f(static_cast<const ItemGetDayDungeonData&>(data));
        case Type::Store: return f(static_cast<const ItemGetStoreData&>(data));
        default: return f(static_cast<const ItemGetGachaData&>(data));
    }
}

}  // namespace

// Collects the ways from five sources and returns them sorted; the result is empty if none of them
// knows the good.
std::vector<ItemRoute::Data> ItemRoute::Find(const RewardGoodFixed& good) {
    std::vector<Data> routes;
    auto add = [&](auto find) {
        // Each route is copied as its own concrete type. A copy made as plain ItemGetData would
        // cut off the fields that Visit's casts need later.
        for (auto& route : find(good.Type, good.TypeValue, good.TypeValue2))
            routes.push_back(std::make_shared<std::decay_t<decltype(route)>>(route));
    };
    add(ItemRoutes::ItemGetWayStageList);
    add(ItemRoutes::ItemGetWayActEventList);
    add(ItemRoutes::ItemGetWayDayDungeonList);
    add(ItemRoutes::ItemGetWayStoreList);
    add(ItemRoutes::ItemGetWayGachaList);
    // The tuple is compared from the left, and false sorts before true, hence the negation: an
    // open store (false, Store) comes before a closed story stage (true, Story). Equal keys keep
    // the order in which they were added.
    std::ranges::stable_sort(routes, {}, [](const Data& route) {
        return std::tuple(!ItemRoutes::IsOpenItemGetData(*route), route->Type(),
                          ItemRoutes::ItemGetDataSort(*route));
    });
    return routes;
}

ItemRoute ItemRoute::Of(const ItemGetData& data) {
    return Visit(data, [](const auto& route) { return Describe(route); });
}

// Openness is worked out once here and handed to the matching Go, which chooses its own words of
// refusal.
void ItemRoute::GoTo(const ItemGetData& data, const Search& search) {
    bool isOpen = ItemRoutes::IsOpenItemGetData(data);
    Visit(data, [&](const auto& route) { Go(route, isOpen, search); });
}

}  // namespace vyr
