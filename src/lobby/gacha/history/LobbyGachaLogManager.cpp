/*
 * Turns the player's draw log into a list with one row for a drawn good, filtered by kind.
 * ShowList flattens the draws of MyPlayer into _logList and gives the list its new count; the
 * callback set in InitDetail fills a row from that vector by its index. A new filter and a
 * refreshed log both lead back to ShowList, so rows and count change together. A row works out its
 * grade, name and note from the logged good and the static tables.
 */
#include "lobby/gacha/history/LobbyGachaLogManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/inventory/PopupLobbyMyInvenTab.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/pieces/ListScrollBar.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyGachaLogManager)
COMPONENT(vyr::LobbyGachaLogObj)

namespace vyr {

using ResultType = LobbyGachaLogManager::ResultType;
using GachaResult = LogGachaRewardInstance::GachaResult;

ShowLobbyContainerType LobbyGachaLogManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Property | ShowLobbyContainerType::Menu | ShowLobbyContainerType::Bottom;
}
std::string LobbyGachaLogManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::LogGacha);
}

void LobbyGachaLogManager::InitDetail() {
    // The callback reads _logList when a row is filled and keeps no copy, so it follows later
    // changes of the vector. It is set before ShowList gives the list its first count.
    logList->dragPanel->Init<LobbyGachaLogObj>(
        nullptr, [this](int index, LobbyGachaLogObj& row) { row.Set(_logList[size_t(index)]); });
    scrollBarCollider->Init(*logList->dragPanel);
    ShowList();
}

void LobbyGachaLogManager::BackDetail() {
    LobbyManager& lobby = *LobbyManager::GetInstance();
    // If the scene was added over another one, only it is taken away; otherwise the draw screen
    // has to be opened in its place.
    if (lobby.AddSceneDict.Contains(Type())) return lobby.RemoveLobbyScene(Type());
    lobby.ChangeLobbyScene(SceneType::LobbyGacha, SceneLobbyGachaArg{});
}

void LobbyGachaLogManager::CurrentRefresh() {
    MyPlayer()->RefreshGachaLogList(Bound(this, &LobbyGachaLogManager::RefreshLogList));
}
void LobbyGachaLogManager::RefreshLogList(bool isThere) {
    if (isThere) ShowList();
}

// Pieces and gold given in place of a unit or coach count as that unit or coach, so the filter
// finds them under who was drawn. A coupon counts as Unit whatever it brings. A type that is not
// listed becomes None, and such a good is seen only under All.
static ResultType KindOf(GoodType type) {
    switch (type) {
        case GoodType::Unit:
        case GoodType::UnitPiece:
        case GoodType::UnitOrPiece:
        case GoodType::GachaCoupon:
        case GoodType::PieceGoldUnit: return ResultType::Unit;
        case GoodType::Coach:
        case GoodType::CoachPiece:
        case GoodType::CoachOrPiece:
        case GoodType::PieceGoldCoach: return ResultType::Coach;
        case GoodType::SkillPiece:
        case GoodType::RandomSkillPiece_T1:
        case GoodType::RandomSkillPiece_T2:
        case GoodType::RandomSkillPiece_T3:
        case GoodType::RandomSkillPiece_T4: return ResultType::SkillPiece;
        case GoodType::Equipment:
        case GoodType::EquipmentPiece:
        case GoodType::RandomEquipment: return ResultType::EquipPiece;
        default: return ResultType::None;
    }
}

void LobbyGachaLogManager::ShowList() {
    _logList.clear();
    for (const auto& draw : MyPlayer()->GachaLogList) {
        for (const GachaResult& result : draw->ResultList) {
            ResultType kind = KindOf(result.Type);
            // The two enums are compared by number, so their members must keep the same order:
            // Coach is 2 in both. None and All share 0, and All is tested first, so it lets
            // through the other kinds as well as None.
            if (_currentSortType == SortType::All || int32_t(kind) == int32_t(_currentSortType))
                _logList.push_back({draw->GachaClassId, draw->BuyType, draw->LogDate, result, kind});
        }
    }
    // The member's name is the text key, so renaming a member also changes which text is looked
    // up.
    filterLabel->SetText(LanguageManager::TryParseGetText(EnumName(_currentSortType)));
    LayOutAgain(*filterButton->GetObject());
    logList->SetCount(int(_logList.size()), true);
}

void LobbyGachaLogManager::ClickFilter() {
    std::vector<std::string> names;
    // The popup hands back a position in this list, and ClickOrderType casts it to SortType. The
    // names must stay in enum order with none left out: index 2 gives Coach.
    for (SortType type : EnumMembers<SortType>())
        names.push_back(LanguageManager::TryParseGetText(EnumName(type)));
    PopupManager::Show<PopupLobbyMyInvenShowTypeTab>(
        {.button = filterButton->GetObject(),
         .names = names,
         .current = int(_currentSortType),
         .chosen = Bound(this, &LobbyGachaLogManager::ClickOrderType)});
}

void LobbyGachaLogManager::ClickOrderType(int index) {
    if (SortType(index) == _currentSortType) return;
    _currentSortType = SortType(index);
    ShowList();
}

// ---- a row ----

// A coupon tells the kind of those that its draw brings first.
static UnitType TypeOf(const GachaResult& result, bool isCoach) {
    int32_t classId = result.TypeValue;
    // A coupon's TypeValue is the id of a gacha, not of a unit or coach. It is replaced by the id
    // of the first good in the first group, and isCoach is decided anew, because Set passes false
    // for a coupon.
    if (result.Type == GoodType::GachaCoupon) {
        const GachaInfo* gacha = InfoManager::GachaInfos().Find(classId);
        if (!gacha || gacha->GroupDatas.empty() || gacha->GroupDatas[0].Goods.empty())
            return UnitType::Normal;
        const RewardGoodFixed& first = gacha->GroupDatas[0].Goods[0];
        isCoach = KindOf(first.Type) == ResultType::Coach;
        if (!isCoach && KindOf(first.Type) != ResultType::Unit) return UnitType::Normal;
        classId = first.TypeValue;
    }
    // Only the table that fits is searched, as the same number could mean a unit in one and a
    // coach in the other. An id that is not found ends as Normal.
    const CoachInfo* coach = isCoach ? InfoManager::CoachInfos().Find(classId) : nullptr;
    const UnitInfo* unit = isCoach ? nullptr : InfoManager::UnitInfos().Find(classId);
    return coach ? coach->Type : unit ? unit->Type : UnitType::Normal;
}

static std::string NameOf(const GachaResult& result, const GradeText& grade) {
    GoodType type = result.Type;
    // Pieces and gold are named after the unit or coach they stand for, and the note from ChangeOf
    // tells what was given instead.
    if (type == GoodType::UnitPiece || type == GoodType::PieceGoldUnit) type = GoodType::Unit;
    if (type == GoodType::CoachPiece || type == GoodType::PieceGoldCoach) type = GoodType::Coach;
    std::string name = GameTexts::GetGoodName(type, result.TypeValue, result.TypeValue2);
    return type == GoodType::GachaCoupon ? name : name + " (" + grade.Name + ")";
}

// An empty result means that there is nothing to note, and ShowName hides the label then.
static std::string ChangeOf(GoodType type) {
    auto note = [](LanguageKey key) { return "(" + LanguageManager::GetText(key) + ")"; };
    if (type == GoodType::UnitPiece || type == GoodType::CoachPiece) return note(LanguageKey::ChangePiece);
    bool isGold = type == GoodType::PieceGoldUnit || type == GoodType::PieceGoldCoach;
    return isGold ? note(LanguageKey::ChangePieceGold) : "";
}

static std::string GachaNameOf(int32_t classId, GachaBuyType type) {
    // For a chosen good the id belongs to another set of texts, so this case leaves before a gacha
    // title is looked up.
    if (type == GachaBuyType::ChoiceGood)
        return LanguageManager::GetTypeText(LanguageType::ChoiceGoodName, classId);
    std::string title = LanguageManager::GetTypeText(LanguageType::GachaMainTitle, classId);
    switch (type) {
        case GachaBuyType::Once: return title + " - " + LanguageManager::GetText(LanguageKey::GachaOnce);
        case GachaBuyType::Tenth: return title + " - " + LanguageManager::GetText(LanguageKey::GachaTenth);
        case GachaBuyType::Free: return title + " - " + LanguageManager::GetText(LanguageKey::Free);
        case GachaBuyType::FinalMileage:
            return title + " - " + LanguageManager::GetText(LanguageKey::GachaBonusReward);
        default: return title;
    }
}

// A row can be filled again for another good: the paths of the switch all reach ShowName and the
// tier goes off first, so nothing of the earlier good stays.
void LobbyGachaLogObj::Set(const LobbyGachaLogManager::GachaLogInfoData& log) {
    typeLabel->SetText(log.Kind == ResultType::None ? ""
                                                    : LanguageManager::TryParseGetText(EnumName(log.Kind)));
    gachaLabel->SetText(GachaNameOf(log.GachaClassId, log.BuyType));
    dateLabel->SetText(log.LogDate.ToString());
    tierSprite->Off();
    switch (log.Kind) {
        case ResultType::Unit:
        case ResultType::Coach: {
            GradeText grade = GradeText::Of(TypeOf(log.Result, log.Kind == ResultType::Coach));
            ShowName(NameOf(log.Result, grade), grade, ChangeOf(log.Result.Type));
            break;
        }
        case ResultType::SkillPiece: {
            const SkillInfo* skill = InfoManager::SkillInfos().Find(log.Result.TypeValue);
            // A skill that is missing from the table is graded as rarity 1.
            GradeText grade = GradeText::OfSkill(skill ? skill->Rarity : 1);
            ShowName(NameOf(log.Result, grade), grade, "");
            break;
        }
        case ResultType::EquipPiece: ShowGear(log.Result); break;
        default:
            ShowName(GameTexts::GetGoodName(log.Result.Type, log.Result.TypeValue, log.Result.TypeValue2), {},
                     "");
    }
    LayOutAgain(*GetObject());
}

void LobbyGachaLogObj::ShowName(const std::string& name, const GradeText& grade, const std::string& note) {
    nameLabel->SetText(name);
    nameLabel->SetColor(grade.Ink);
    noteLabel->SetActive(!note.empty());
    noteLabel->SetText(note);
}

// For gear, TypeValue is the equipment and TypeValue2 the school, whose name becomes the note. The
// name gets a default grade, since the tier sprite shows the rank.
void LobbyGachaLogObj::ShowGear(const GachaResult& result) {
    const EquipmentInfo* gear = InfoManager::EquipmentInfos().Find(result.TypeValue);
    std::string school = LanguageManager::GetTypeText(LanguageType::SchoolName, result.TypeValue2);
    ShowName(GameTexts::GetGoodName(result.Type, result.TypeValue, result.TypeValue2), {},
             "(" + school + ")");
    // Gear that the table does not know keeps its name and note but shows no tier.
    tierSprite->SetActive(gear != nullptr);
    if (gear) EquipmentRules::ShowEquipmentTier(gear->Tier, *tierSprite, *tierLabel, true);
}

}  // namespace vyr
