/*
 * Shows one school's collection: its missions, and the characters that count for the chosen one.
 * Show stores the school and picks a first mission. That choice, a tap on a mission and the return
 * from another screen end in Refresh, which redraws the missions, rebuilds _dataList for _type and
 * then sets the list's count. The rows read _dataList by index, so it has to be filled before the
 * count is set. A tap on a character leads to its own screen or to the album.
 */
#include "lobby/character/school/LobbyCharacterInvenSchoolCollectionDetail.h"

#include <algorithm>
#include <tuple>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/school/PopupSchoolCollectionDetail.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/ResourceManager.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/pieces/ListScrollBar.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyCharacterInvenSchoolCollectionDetail)
COMPONENT(vyr::LobbyCharacterInvenSchoolCollectionDetailMissionObj)
COMPONENT(vyr::LobbyCharacterInvenSchoolCollectionDetailListObj)

namespace vyr {

using Detail = LobbyCharacterInvenSchoolCollectionDetail;
using MissionObj = LobbyCharacterInvenSchoolCollectionDetailMissionObj;
using CharacterObj = LobbyCharacterInvenSchoolCollectionDetailListObj;
using CharacterKind = SchoolCollectionUnitData::UnitType;

namespace {

// The player's data can hold a record of a unit that is not born; here that counts as not owned
// and gives null. Callers that want the record itself, such as ShowUnit for its best rank, ask
// MyPlayer directly.
std::shared_ptr<UnitInstance> FindUnit(int32_t classId) {
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnitByClassId(classId);
    return unit && unit->IsBorned() ? unit : nullptr;
}

std::shared_ptr<CoachInstance> FindCoach(int32_t classId) {
    std::shared_ptr<CoachInstance> coach = MyPlayer()->GetCoachByClassId(classId);
    return coach && coach->IsBorned() ? coach : nullptr;
}

// Whoever was owned once counts.
bool IsCollected(const SchoolCollectionUnitData& data) {
    // Coaches are judged by whether the player has them now. For units a BestRank above 0 is
    // enough, so one that has left still counts.
    if (data.Type == CharacterKind::Coach) return FindCoach(data.ClassId) != nullptr;
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnitByClassId(data.ClassId);
    return unit && unit->BestRank > 0;
}

// By schools; there the coaches first, then the versions of one character together.
auto PlaceOf(const SchoolCollectionUnitData& data) {
    // Tuples are compared from the left, so the 0 for coaches and 1 for units decides before the
    // group: in school 5, a coach (5, 0, 9) comes before a unit (5, 1, 2). The class id settles
    // what is left. Both returns must have the same type for the deduced auto, hence the
    // conversion of unit.School.
    if (data.Type == CharacterKind::Coach) {
        const CoachInfo& coach = *InfoManager::CoachInfos().At(data.ClassId);
        return std::tuple(coach.School, 0, coach.GroupId, data.ClassId);
    }
    const UnitInfo& unit = *InfoManager::UnitInfos().At(data.ClassId);
    return std::tuple(int32_t{unit.School}, 1, unit.GroupId, data.ClassId);
}

}  // namespace

void Detail::OnReady() {
    // The first function wires a row's tap to ClickIcon, the second fills the row from _dataList
    // at the index it is given.
    list->dragPanel->Init<CharacterObj>(
        [this](int, CharacterObj& obj) {
            obj.Init([this](const SchoolCollectionUnitData& data) { ClickIcon(data); });
        },
        [this](int index, CharacterObj& obj) { obj.Set(_dataList[static_cast<size_t>(index)]); });
    scrollBarCollider->Init(*list->dragPanel);
}

void Detail::Show(const SchoolCollectionInfo& info) {
    // Only the address is kept, and later clicks and refreshes read through it, so the info has to
    // outlive them. The list of schools passes entries of the loaded table.
    _info = &info;
    bool isAll = info.ClassId == SchoolCollectionInfo::AllSchoolClassId;
    ResourceManager::SetSchoolIconTexture(*schoolTexture, SchoolProgress::PictureOf(info));
    titleLabel->SetText(
        LanguageManager::GetText(LanguageKey::SchoolCollectionMission, SchoolProgress::NameOf(info)));
    textLabel->SetText(LanguageManager::GetText(isAll ? LanguageKey::SchoolCollectionMissionTextAllSchool
                                                      : LanguageKey::SchoolCollectionMissionText));
    _types.clear();
    for (const auto& [type, data] : info.CollectDatas) {
        // A mission without a star to reach gets no row.
        if (info.GetMaxStar(type) > 0) _types.push_back(type);
    }
    missionView->ResetPosition();
    // The whole school is chosen first if it has data for that, and also if no mission is left;
    // otherwise the first mission in _types. The call also does the first Refresh, so _info and
    // _types must be set by now.
    ClickMissionObj(_types.empty() || info.CollectDatas.Contains(CollectType::SchoolRank)
                        ? CollectType::SchoolRank
                        : _types[0]);
}

void Detail::ClickMissionObj(CollectType type) {
    _type = type;
    Refresh(true);
}

// The scroll position is reset when another mission is chosen, and kept when the player returns
// from a character's screen.
void Detail::Refresh(bool isResetScroll) {
    ShowMissions();
    ListCharacters();
    auto collected = std::ranges::count_if(_dataList, IsCollected);
    // With 3 of 12 characters collected, the text ends in "(3/12)". The total is that of the
    // chosen mission, not of the school.
    countLabel->SetText(FormatText("{0} ({1:n0}/{2:n0})",
                                   LanguageManager::GetText(LanguageKey::SchoolCollectionList), collected,
                                   _dataList.size()));
    list->SetCount(static_cast<int>(_dataList.size()), isResetScroll);
}

void Detail::ShowMissions() {
    _objList.Show(*missionPattern, static_cast<int>(_types.size()), [&](int i, MissionObj& obj) {
        CollectType type = _types[static_cast<size_t>(i)];
        // The type is captured by value, because the local variable is gone by the time of a tap.
        obj.Init([this, type] { ClickMissionObj(type); }, [this, type] { ClickDetailBtn(type); });
        obj.Set(*_info, type);
        obj.SetSelected(type == _type);
    });
}

// Rebuilds the list for _info and _type. A school that is in neither table leaves it empty, and
// the count then reads 0/0.
void Detail::ListCharacters() {
    _dataList.clear();
    if (const auto* positions = UnitInfo::SchoolUnitList().Find(_info->ClassId)) {
        for (const auto& [position, units] : *positions) {
            // The mission for the whole school takes the units of each position; any other takes
            // those of its own position alone.
            if (_type != CollectType::SchoolRank &&
                position != SchoolCollectionInfo::CollectTypeToPosition(_type))
                continue;
            for (const UnitInfo* unit : units) _dataList.push_back({CharacterKind::Unit, unit->ClassId});
        }
    }
    const CoachInfo::Group* coaches = CoachInfo::SchoolCoachList().Find(_info->ClassId);
    // Coaches count for the whole school only, not for a position.
    if (coaches && _type == CollectType::SchoolRank) {
        for (const CoachInfo* coach : *coaches) _dataList.push_back({CharacterKind::Coach, coach->ClassId});
    }
    // Units were added position by position, so the sort is what brings the versions of one
    // character together and puts the coaches in front.
    std::ranges::stable_sort(_dataList, {}, PlaceOf);
}

void Detail::ClickDetailBtn(CollectType type) {
    PopupManager::Show<PopupSchoolCollectionDetail>({.info = _info, .type = type});
}

// Those that the player has, where their rank can be raised; the others in the album.
void Detail::ClickIcon(const SchoolCollectionUnitData& data) {
    LobbyManager* lobby = LobbyManager::GetInstance();
    // Handed to whichever screen opens, so that ranks and counts are drawn anew on the way back.
    auto refresh = Bound(this, &Detail::CurrentDataRefresh);
    bool isCoach = data.Type == CharacterKind::Coach;
    // What counts is having the character now. A unit that has left therefore opens in the album,
    // although IsCollected still counts it.
    if (isCoach && FindCoach(data.ClassId))
        return lobby->AddLobbyScene(
            SceneType::LobbyCoach,
            SceneLobbyCoachArg{MyPlayer()->GetCoachIdByClassId(data.ClassId), {}, CoachUpgradeType::Rank},
            refresh);
    if (!isCoach && FindUnit(data.ClassId))
        return lobby->AddLobbyScene(SceneType::LobbyCharacter,
                                    SceneLobbyCharacterArg{MyPlayer()->GetUnitIdByClassId(data.ClassId),
                                                           {},
                                                           CharacterUpgradeType::Rank},
                                    refresh);
    lobby->AddLobbyScene(
        SceneType::LobbyCharacterBook,
        SceneLobbyCharacterBookArg{data.ClassId,
                                   isCoach ? CharacterBookType::Coach : CharacterBookType::Unit},
        refresh);
}

// ---- something to collect ----

void MissionObj::OnWake() {
    // The action is looked up at the tap, so Init can replace it each time the missions are
    // redrawn.
    _touches->Clicked.Add(this, [this] { _clickAction(); });
}

void MissionObj::Init(std::function<void()> clickAction, std::function<void()> detailAction) {
    _clickAction = std::move(clickAction);
    _detailAction = std::move(detailAction);
}

void MissionObj::Set(const SchoolCollectionInfo& info, SchoolProgress::CollectType type) {
    SchoolProgress progress(info, type);
    nameLabel->SetText(SchoolProgress::NameOf(info) + " " + GameTexts::GetSchoolCollectionTypeName(type));
    progressLabel->SetText(progress.ToText());
    totalStatLabel->SetText(progress.BonusText());
}

void MissionObj::SetSelected(bool isSelected) {
    // The selected mission is marked by another sprite alone; ShowMissions sets this for each row,
    // which also clears the earlier mark.
    bgSprite->SetName(isSelected ? "collection_container_select" : "collection_container");
}

// ---- a character ----

void CharacterObj::OnWake() {
    // Passes on the row's current _data, so a row that was given another character reports the new
    // one.
    _touches->Clicked.Add(this, [this] { _clickAction(_data); });
}

// Makes both icons for the row, because it may show a unit at one time and a coach at another; Set
// turns on the one that fits.
void CharacterObj::Init(std::function<void(const SchoolCollectionUnitData&)> clickAction) {
    constexpr int Depth = 10;
    constexpr float Scale = 0.7f;
    _clickAction = std::move(clickAction);
    _unitIcon = MakeIcon<CommonUnitIcon>(iconObj, Depth, Scale, true);
    _coachIcon = MakeIcon<CommonCoachIcon>(iconObj, Depth, Scale, true, nullptr);
    // The casts to the shared base give the list a single element type.
    for (CharacterCard* card : {static_cast<CharacterCard*>(_unitIcon), static_cast<CharacterCard*>(_coachIcon)}) {
        // The icon takes no touches itself; a tap is handled by the row's own touch box.
        card->SetTouchable(false);
        card->nameLabel->Off();
    }
}

void CharacterObj::Set(const SchoolCollectionUnitData& data) {
    // Stored before the icons are drawn, as ShowUnit and ShowCoach read the class id from it.
    _data = data;
    bool isCoach = data.Type == CharacterKind::Coach;
    _unitIcon->SetActive(!isCoach);
    _coachIcon->SetActive(isCoach);
    isCoach ? ShowCoach() : ShowUnit();
}

// Stars tell how far it has come, also when it has left since.
void CharacterObj::ShowUnit() {
    // Two lookups on purpose: record may be a unit that has left, unit is null for it. With a
    // BestRank of 4, such a unit is grey but shows rank 4; one without a record shows 0.
    std::shared_ptr<UnitInstance> record = MyPlayer()->GetUnitByClassId(_data.ClassId);
    std::shared_ptr<UnitInstance> unit = FindUnit(_data.ClassId);
    if (unit)
        _unitIcon->Set(unit);
    else
        _unitIcon->Set(InfoManager::UnitInfos().At(_data.ClassId), 0, 1, 1);
    _unitIcon->SetShowPieceProgressObj(false);
    // Has to come after Set, so that the best rank replaces the rank the icon got there.
    _unitIcon->SetRank(record ? record->BestRank : 0);
    _unitIcon->unitTexture->SetGrey(!unit);
    _unitIcon->frameSprite->SetGrey(!unit);
    _unitIcon->schoolTexture->SetGrey(!unit);
    _unitIcon->leftBottomObj->SetActive(unit != nullptr);
}

void CharacterObj::ShowCoach() {
    std::shared_ptr<CoachInstance> coach = FindCoach(_data.ClassId);
    if (coach)
        _coachIcon->Set(coach, false);
    else
        _coachIcon->Set(InfoManager::CoachInfos().At(_data.ClassId), 0, 1, 0, false);
    _coachIcon->SetShowPieceProgressObj(false);
    // For a coach the player lacks the rank is 0; one that is owned keeps what Set gave it. No
    // best rank is looked up here, unlike for units.
    if (!coach) _coachIcon->SetRank(0);
    _coachIcon->imgTexture->SetGrey(!coach);
    _coachIcon->frameSprite->SetGrey(!coach);
    _coachIcon->bottomLeftObj->SetActive(coach != nullptr);
}

}  // namespace vyr
