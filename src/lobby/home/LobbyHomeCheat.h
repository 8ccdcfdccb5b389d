// For developers, in builds for the test server: goods, missions, stories, rooms and replays at once.
#pragma once
#include "data/tables/RewardGood.h"
#include "engine/Component.h"

namespace engine {
class TextInput;
}

namespace vyr {

// The layout has two levels: cheatShowBtn stands by itself, and the input fields and the other
// buttons lie inside cheatGroup, which starts off. The handlers take no arguments, so a tap
// carries no value with it; what a cheat needs has to come from the members.
class LobbyHomeCheat : public Component {
  public:
    // LobbyHomeManager::InitDetail calls this once the training board is set up. The manager
    // declares its cheat child with StartsOff, so Init can run while the whole component is still
    // hidden.
    void Init();

  private:
    void ClickShowCheatList();
    void GetGood(const RewardGoodFixed& good, std::string name);
    void ClickGetGold();
    void ClickGetStaminaFree();
    void ClickGetStaminaPaid();
    void ClickGetHealthPotion();
    void ClickGetExpPotion();
    void ClickGetGoodBtn();
    void ClickUnitFullHealth();
    void ClickNewMailGet();
    void ClickQuestClear();
    void ClickShowDialogue();
    // No button below is bound to this one, unlike the Click handlers.
    void DialogueCheatEnd();
    void ClickOnAir();
    void ClickRoomOpen();
    void ClickBattleStartBtn();
    void ReplayBtn();
    void ClickVideoTest1();
    void ClickTestUnitList();
    void ClickGetMiniGachaPoint();

    int _addGold = Authored("addGold", 0);
    int _addStamina = Authored("addStamina", 0);
    int _addStackItem = Authored("addStackItem", 0);

    Click NAMED(cheatShowBtn, &LobbyHomeCheat::ClickShowCheatList);
    // Must stay declared ahead of the members that name it in Inside(cheatGroup): C++ builds
    // members in the order of declaration, so the group exists by the time they refer to it.
    Child<Object> NAMED(cheatGroup, StartsOff);
    Child<TextInput> NAMED(goodTypeInput, Inside(cheatGroup));
    Child<TextInput> NAMED(goodTypeValue1Input, Inside(cheatGroup));
    Child<TextInput> NAMED(goodTypeValue2Input, Inside(cheatGroup));
    Child<TextInput> NAMED(goodCountInput, Inside(cheatGroup));
    Click NAMED(goodBtn, &LobbyHomeCheat::ClickGetGoodBtn, Inside(cheatGroup));
    Child<TextInput> NAMED(dialogueIdInput, Inside(cheatGroup));
    Click NAMED(dialogueBtn, &LobbyHomeCheat::ClickShowDialogue, Inside(cheatGroup));
    Child<TextInput> NAMED(roomOpenInput, Inside(cheatGroup));
    Click NAMED(roomOpenBtn, &LobbyHomeCheat::ClickRoomOpen, Inside(cheatGroup));
    Child<TextInput> NAMED(questIdInput, Inside(cheatGroup));
    Click NAMED(questClearBtn, &LobbyHomeCheat::ClickQuestClear, Inside(cheatGroup));
    Child<TextInput> NAMED(stageIdInput, Inside(cheatGroup));
    Click NAMED(battleStartBtn, &LobbyHomeCheat::ClickBattleStartBtn, Inside(cheatGroup));
    Click NAMED(goldBtn, &LobbyHomeCheat::ClickGetGold, Inside(cheatGroup));
    Click NAMED(staminaFreeBtn, &LobbyHomeCheat::ClickGetStaminaFree, Inside(cheatGroup));
    Click NAMED(staminaPaidBtn, &LobbyHomeCheat::ClickGetStaminaPaid, Inside(cheatGroup));
    Click NAMED(healthPotionBtn, &LobbyHomeCheat::ClickGetHealthPotion, Inside(cheatGroup));
    Click NAMED(expPotionBtn, &LobbyHomeCheat::ClickGetExpPotion, Inside(cheatGroup));
    Click NAMED(fullHealthBtn, &LobbyHomeCheat::ClickUnitFullHealth, Inside(cheatGroup));
    Click NAMED(newMailBtn, &LobbyHomeCheat::ClickNewMailGet, Inside(cheatGroup));
    Click NAMED(onAirBtn, &LobbyHomeCheat::ClickOnAir, Inside(cheatGroup));
    Click NAMED(replayBtn, &LobbyHomeCheat::ReplayBtn, Inside(cheatGroup));
    // For this button and the two after it the member's name doesn't tell what a tap calls:
    // levelUpBtn runs ClickTestUnitList, rewardBtn ClickGetMiniGachaPoint and restartBtn
    // ClickVideoTest1. Follow the bound handler.
    Click NAMED(levelUpBtn, &LobbyHomeCheat::ClickTestUnitList, Inside(cheatGroup));
    Click NAMED(rewardBtn, &LobbyHomeCheat::ClickGetMiniGachaPoint, Inside(cheatGroup));
    Click NAMED(restartBtn, &LobbyHomeCheat::ClickVideoTest1, Inside(cheatGroup));
};

}  // namespace vyr
