/*
 * Builds the list of coaches, from the album or from those owned, and opens a coach's page on a
 * tap. Refresh gathers pointers from the table into _coachList, sorts them and then gives out
 * their count; the cards read that vector by index, so it must be complete by then. The sorting
 * helpers reduce an order to one key for each coach and compare those keys.
 */
#include "lobby/character/inven/LobbyCharacterInvenCoach.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitOrder.h"
#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "lobby/character/inven/ListOrder.h"
#include "lobby/character/inven/LobbyCharacterInvenCoachObj.h"
#include "lobby/character/inven/LobbyCharacterInvenManager.h"
#include "lobby/character/inven/NameSearch.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::LobbyCharacterInvenCoach)

namespace vyr {

namespace {

using Coaches = std::vector<const CoachInfo*>;

std::string NameOf(const CoachInfo& info) {
    return LanguageManager::GetTypeText(LanguageType::CoachName, info.ClassId);
}

// A coach the player lacks can be listed in the album. It has the overall of level 1 and rank 1,
// but 0 as its level and rank, which puts it behind owned ones with 1 or more when the order
// descends.
int64_t KeyOf(const CoachInfo& info, CharacterOrderType order) {
    std::shared_ptr<CoachInstance> coach = MyPlayer()->GetOwnCoach(info.ClassId);
    switch (order) {
        case CharacterOrderType::Overall:
            return CoachInstance::GetOverall(info.ClassId, coach ? coach->Level() : 1,
                                             coach ? coach->Rank() : 1);
        case CharacterOrderType::Level: return coach ? coach->Level() : 0;
        case CharacterOrderType::Type: return UnitOrder::PointsOf(info.Type);
        case CharacterOrderType::Favorite: return coach && coach->IsFavorite;
        case CharacterOrderType::Rank: return coach ? coach->Rank() : 0;
        // With the same key for every coach, the stable sort leaves the list as it was.
        default: return 0;
    }
}

// Equal ones stay as they are in the table.
void SortBy(Coaches& coaches, bool isDescending, auto keyOf) {
    std::ranges::stable_sort(coaches, [=](const CoachInfo* a, const CoachInfo* b) {
        // Descending swaps the operands instead of reversing the result, so equal keys keep their
        // order both ways: 3, 5a, 5b becomes 5a, 5b, 3.
        return isDescending ? keyOf(*b) < keyOf(*a) : keyOf(*a) < keyOf(*b);
    });
}

void Sort(Coaches& coaches, CharacterOrderType order, bool isDescending) {
    // This order ignores isDescending. Pairs compare by group first and by points second, so (2,
    // 9) comes before (3, 1).
    if (order == CharacterOrderType::GroupId)
        return SortBy(coaches, false, [](const CoachInfo& info) {
            return std::pair(info.GroupId, UnitOrder::PointsOf(info.Type));
        });
    if (order != CharacterOrderType::Name)
        return SortBy(coaches, isDescending, [=](const CoachInfo& info) { return KeyOf(info, order); });
    // In Japanese the table's own number decides; in other languages the displayed name does,
    // compared as a plain string.
    if (LanguageManager::Code() == LanguageCode::Jpn)
        SortBy(coaches, isDescending, [](const CoachInfo& info) { return info.JpnOrder; });
    else
        SortBy(coaches, isDescending, NameOf);
}

}  // namespace

void LobbyCharacterInvenCoach::Init(LobbyCharacterInvenManager* manager) {
    // Sets _manager, which the functions given to the cards below rely on.
    LobbyCharacterInvenList::Init(manager);
    list->dragPanel->Init<LobbyCharacterInvenCoachObj>(
        [this](int, LobbyCharacterInvenCoachObj& card) {
            card.Init(_manager->IsBook(), [this](const CoachInfo& info) { ClickCoach(info); });
        },
        [this](int index, LobbyCharacterInvenCoachObj& card) {
            card.Set(*_coachList[static_cast<size_t>(index)]);
        });
}

void LobbyCharacterInvenCoach::Refresh(bool isResetScroll) {
    _coachList.clear();
    int owned = 0;
    for (const auto& [classId, info] : InfoManager::CoachInfos()) {
        bool isOwned = MyPlayer()->GetOwnCoach(info->ClassId) != nullptr;
        bool isListed =
            _manager->IsBook() ? info->IsShowBook || UnitOrder::IsShowBookCharacter(classId, true) : isOwned;
        if (!isListed || !nameSearch->Finds(NameOf(*info))) continue;
        _coachList.push_back(info);
        // Counted after the search, so both numbers speak of what is listed: 3 found in the album,
        // 2 of them owned, gives 2 and 3.
        owned += isOwned;
    }
    Sort(_coachList, _manager->Order().Type(), _manager->Order().IsDescending());
    ShowCards(owned, static_cast<int>(_coachList.size()), isResetScroll);
}

void LobbyCharacterInvenCoach::ClickCoach(const CoachInfo& info) {
    LobbyManager* lobby = LobbyManager::GetInstance();
    if (_manager->IsBook())
        return lobby->AddLobbyScene(
            SceneType::LobbyCharacterBook,
            SceneLobbyCharacterBookArg{info.ClassId, CharacterBookType::Coach, false});
    // The page receives the list as it is searched and sorted here.
    lobby->AddLobbyScene(SceneType::LobbyCoach,
                         SceneLobbyCoachArg{MyPlayer()->GetCoachIdByClassId(info.ClassId), _coachList,
                                            CoachUpgradeType::None});
}

}  // namespace vyr
