// The collection of one school: what is to be collected and what that brings, and the characters that count.
#pragma once
#include "client/records/SchoolCollectionUnitData.h"
#include "lobby/character/school/SchoolProgress.h"
#include "ui/Rows.h"

namespace engine {
class Grid;
class Label;
class Picture;
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonCoachIcon;
class CommonUnitIcon;
class ListScrollBar;
class RowList;

// Something to collect: the whole school, or its players at one position.
class LobbyCharacterInvenSchoolCollectionDetailMissionObj : public Component {
  public:
    void Init(std::function<void()> clickAction, std::function<void()> detailAction);
    void Set(const SchoolCollectionInfo& info, SchoolProgress::CollectType type);
    void SetSelected(bool isSelected);

    void OnWake() override;

  private:
    void ClickDetailBtn() { _detailAction(); }

    std::function<void()> _clickAction, _detailAction;

    Beside<Sprite> NAMED(bgSprite);
    Beside<TouchBox> NAMED(_touches);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(progressLabel);
    Child<Label> NAMED(totalStatLabel);
    Click NAMED(detailButton, &LobbyCharacterInvenSchoolCollectionDetailMissionObj::ClickDetailBtn);
};

// One of the characters, grey as long as the player lacks it.
class LobbyCharacterInvenSchoolCollectionDetailListObj : public Component {
  public:
    void Init(std::function<void(const SchoolCollectionUnitData&)> clickAction);
    void Set(const SchoolCollectionUnitData& data);

    void OnWake() override;

  private:
    void ShowUnit();
    void ShowCoach();

    std::function<void(const SchoolCollectionUnitData&)> _clickAction;
    SchoolCollectionUnitData _data;
    Ref<CommonUnitIcon> _unitIcon;
    Ref<CommonCoachIcon> _coachIcon;

    Beside<TouchBox> NAMED(_touches);
    Child<Object> NAMED(iconObj);
};

class LobbyCharacterInvenSchoolCollectionDetail : public Component {
  public:
    using CollectType = SchoolCollectionInfo::CollectType;

    void Show(const SchoolCollectionInfo& info);
    void CurrentDataRefresh() { Refresh(false); }  // a screen that was opened here has gone again

    void OnReady() override;

  private:
    void Refresh(bool isResetScroll);
    void ShowMissions();
    void ListCharacters();
    void ClickMissionObj(CollectType type);
    void ClickDetailBtn(CollectType type);
    void ClickIcon(const SchoolCollectionUnitData& data);

    const SchoolCollectionInfo* _info = nullptr;
    CollectType _type{};
    std::vector<CollectType> _types;  // by their missions
    std::vector<SchoolCollectionUnitData> _dataList;
    Rows<LobbyCharacterInvenSchoolCollectionDetailMissionObj> _objList;

    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(textLabel);
    Child<ScrollView> NAMED(missionView);
    Child<Grid> NAMED(missionGrid, Inside(missionView));
    Template<LobbyCharacterInvenSchoolCollectionDetailMissionObj> NAMED(missionPattern, Inside(missionGrid));
    Child<Label> NAMED(countLabel);
    Child<RowList> NAMED(list);
    Child<ListScrollBar> NAMED(scrollBarCollider);
};

}  // namespace vyr
