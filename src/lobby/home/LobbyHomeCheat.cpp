/*
 * Offers testers a panel of shortcuts, shown only when the build's server type is Test. The goods
 * buttons build a RequestCheatGoods and report the answer, others send a single request, and the
 * rest open screens, dialogues or replays on the client. Typed numbers go through NumberIn, and
 * input that cannot be read ends the click with nothing done.
 */
#include "lobby/home/LobbyHomeCheat.h"

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/Gains.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/PopupRewardType.h"
#include "data/load/InfoManager.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/TextInput.h"
#include "lobby/home/HomeCourt.h"
#include "lobby/home/LobbyHomeBattle.h"
#include "lobby/myroom/visit/RoomVisits.h"
#include "lobby/shell/LobbyManager.h"
#include "match/play/BattleReplayManager.h"
#include "net/packets/CheatPackets.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyHomeCheat)

namespace vyr {

namespace {

// Empty when the text is not a number of type T, so callers can tell bad input from a typed 0.
template <class T>
std::optional<T> NumberIn(const TextInput& input) {
    return TryParseInteger<T>(input.Value());
}

RequestCheatGoods OrderOf(const RewardGoodFixed& good) {
    RequestCheatGoods order;
    order.GoodType = good.Type;
    order.TypeValue = good.TypeValue;
    order.TypeValue2 = good.TypeValue2;
    order.AddCnt = good.Count;
    return order;
}

// Wraps a currency as a good: the property goes into the type value, and the second value is
// unused and 0.
RewardGoodFixed Purse(PropertyType type, int32_t count) {
    return {GoodType::Property, static_cast<int32_t>(type), 0, count};
}

}  // namespace

void LobbyHomeCheat::Init() {
    SetActive(InfoManager::BuildInfo().ServerType() == ServerInfo::ServerType::Test);
}

void LobbyHomeCheat::ClickShowCheatList() { cheatGroup->SetActive(!cheatGroup->IsActive()); }

// ---- goods ----

void LobbyHomeCheat::GetGood(const RewardGoodFixed& good, std::string name) {
    // Count and name are captured by value, because the answer comes after this method has
    // returned.
    Ask(this, OrderOf(good), [count = good.Count, name = std::move(name)](const ResponseCheatGoods&) {
        FrontUiManager::ShowNews(LanguageManager::GetText(LanguageKey::CheatSuccess, count, name));
        // Brings the shown amounts up to date once the server has confirmed.
        LobbyManager::GetInstance()->UpdatePlayerProperty();
    });
}

void LobbyHomeCheat::ClickGetGold() { GetGood(Purse(PropertyType::Gold, _addGold), "Gold"); }
void LobbyHomeCheat::ClickGetStaminaFree() {
    GetGood(Purse(PropertyType::StaminaFree, _addStamina), "StaminaFree");
}
void LobbyHomeCheat::ClickGetStaminaPaid() {
    GetGood(Purse(PropertyType::StaminaPaid, _addStamina), "StaminaPaid");
}
void LobbyHomeCheat::ClickGetHealthPotion() {
    // The fields are the type, its value, a second value and the count.
    GetGood({GoodType::StackItem, 1, 0, _addStackItem}, "HealthPotion");
}
void LobbyHomeCheat::ClickGetExpPotion() {
    GetGood({GoodType::StackItem, 101, 0, _addStackItem}, "ExpPotion");
}

void LobbyHomeCheat::ClickGetGoodBtn() {
    const std::string& typed = goodTypeInput->Value();
    // A type field left empty stands for the default text it displays.
    auto type = TryParseEnum<GoodType>(typed.empty() ? goodTypeInput->DefaultText() : typed);
    auto value = NumberIn<int32_t>(*goodTypeValue1Input), count = NumberIn<int32_t>(*goodCountInput);
    bool hasValue2 = !goodTypeValue2Input->Value().empty();
    // Left empty it becomes 0, which is a valid value. Text that is no number gives an empty
    // optional, and the next line stops.
    auto value2 = hasValue2 ? NumberIn<int32_t>(*goodTypeValue2Input) : 0;
    if (!type || !value || !value2 || !count) return;
    Ask(this, OrderOf({*type, *value, *value2, *count}),
        [](const ResponseCheatGoods&, const Gains& gains) { FrontUiManager::ShowCommonReward(gains); });
}

void LobbyHomeCheat::ClickGetMiniGachaPoint() {
    Gains gains;
    // Five groups with one good of 100 gold each, made up here to look at the reward window; the
    // server is not asked and nothing is gained.
    gains.Goods.assign(5, {Purse(PropertyType::Gold, 100)});
    FrontUiManager::ShowCommonReward(gains);
}

// ---- what else the server does ----

void LobbyHomeCheat::ClickUnitFullHealth() { Ask(RequestCheatUnitFullHealth()); }
void LobbyHomeCheat::ClickNewMailGet() { Tell(RequestCheatNewMail()); }

void LobbyHomeCheat::ClickQuestClear() {
    auto id = NumberIn<uint32_t>(*questIdInput);
    if (!id) return;
    RequestCheatQuestClear order;
    order.QuestId = *id;
    Tell(order);
}

// ---- ways ----

// The court stands still meanwhile.
void LobbyHomeCheat::ClickShowDialogue() {
    // Read before the court is paused, so a bad id leaves the match running.
    auto id = NumberIn<int32_t>(*dialogueIdInput);
    if (!id) return;
    Engine::Get<HomeCourt>().LobbyHomeBattleShow(false);
    // When no dialogue could be shown, the end handler is called by hand; otherwise the court
    // would stay paused.
    if (!FrontUiManager::ShowDialogue(*id, Bound(this, &LobbyHomeCheat::DialogueCheatEnd)))
        DialogueCheatEnd();
}

void LobbyHomeCheat::DialogueCheatEnd() { Engine::Get<HomeCourt>().LobbyHomeBattleShow(true); }

void LobbyHomeCheat::ClickOnAir() {
    HomeCourt& court = Engine::Get<HomeCourt>();
    // Passing IsPause as isShown turns the state round: a paused match goes on, a running one
    // stops.
    if (court.CurrentLobbyHomeBattle) court.LobbyHomeBattleShow(court.CurrentLobbyHomeBattle->IsPause);
}

void LobbyHomeCheat::ClickRoomOpen() {
    if (auto id = NumberIn<uint32_t>(*roomOpenInput)) RoomVisits::Visit(*id);
}

void LobbyHomeCheat::ClickBattleStartBtn() {
    auto id = NumberIn<int32_t>(*stageIdInput);
    // An empty field and an unknown id both end up as null and are dropped below.
    const StageInfo* stage = id ? InfoManager::StageInfos().Find(*id) : nullptr;
    if (!stage) return;
    // Leads to the squad screen with the stage preset, not straight into the match. The battle
    // type is Story whatever stage was typed.
    LobbyManager::GetInstance()->ChangeLobbyScene(
        SceneType::LobbySquad,
        SceneLobbySquadArg{.InitBattleType = BattleType::Story, .StageInfoData = stage});
}

void LobbyHomeCheat::ReplayBtn() {
    constexpr uint32_t last = 1;
    const BattleReplayManager& replays = BattleReplayManager::Now();
    // Data and notices are fetched under the same number, so they belong to one recording; both
    // are needed to start.
    const auto* data = replays.GetLocalReplayData(last);
    auto notices = replays.GetLocalReplayNoticeList(last);
    if (!data || notices.empty()) return FrontUiManager::ShowToast("");
    // The battle type and stage come from the recording, and the notices are handed over rather
    // than copied.
    BattleEntry::Now().StartReplay(InfoManager::Now(), data->BattleType, data->StageClassId,
                                   std::move(notices));
}

void LobbyHomeCheat::ClickVideoTest1() { GameManager::RestartGame(); }
void LobbyHomeCheat::ClickTestUnitList() { FrontUiManager::ShowPlayerLevelUp(); }

}  // namespace vyr
