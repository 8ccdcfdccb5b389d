// The players and coaches that the player has, or the album of all that exist: lists to search, filter and
// sort. A tap opens the page of that character. A third tab tells how far each school is collected.
//
//   lobby->AddLobbyScene(SceneType::LobbyCharacterInven,
//                        SceneLobbyCharacterInvenArg{CharacterInvenType::Unit, CharacterInvenMode::Book});
#pragma once
#include "data/enums/ListOrderTypes.h"
#include "data/enums/SceneArgTypes.h"
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {

class LobbyCharacterInvenCoach;
class LobbyCharacterInvenSchoolCollection;
class LobbyCharacterInvenUnit;
class ListOrder;
class TabRow;

class LobbyCharacterInvenManager : public LobbyScene {
  public:
    using CharacterType = CharacterInvenType;
    using ModeType = CharacterInvenMode;

    SceneType Type() const override { return SceneType::LobbyCharacterInven; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override;
    HelpType GetHelpType() const override;
    void InitDetail() override;
    void BackDetail() override;
    void CurrentRefresh() override { Refresh(false); }

    // ---- for its lists ----
    bool IsBook() const { return _mode == ModeType::Book; }  // also those that the player lacks
    const ListOrder& Order() const;
    void ShowCount(int owned, int listed);

  private:
    void ClickTab(int index);
    Routine CoChangeTab(CharacterType type);
    void SelectCharacterType(CharacterType type);
    bool IsSchool() const { return _currentCharacterType == CharacterType::SchoolCollection; }
    void Refresh(bool isResetScroll);

    std::vector<CharacterOrderType> OrderTypes() const;
    void ResetOrder(CharacterType type);
    void ResetScroll() { Refresh(true); }

    ModeType _mode = ModeType::Upgrade;
    CharacterType _currentCharacterType{};

    Child<TabRow> NAMED(tabs, Inside(rootObj));
    Child<Widget> NAMED(listObj, Inside(rootObj));
    Child<LobbyCharacterInvenUnit> NAMED(invenUnit, Inside(listObj));
    Child<LobbyCharacterInvenCoach> NAMED(invenCoach, Inside(listObj));
    Child<LobbyCharacterInvenSchoolCollection> NAMED(schoolCollection, Inside(listObj), StartsOff);
    Child<Label> NAMED(unitCountLabel, Inside(listObj));
    Child<ListOrder> NAMED(order, Inside(listObj));
};

}  // namespace vyr
