/*
 * Slides a banner in from its side, lets it stand for a while and slides it out again. Init must
 * run first, since it stores the schools and the two x places that the rest relies on. Show fills
 * the banner for a point and ShowCoach for a coach; they share labels and pictures, so each clears
 * or hides what the other may have left. Both then restart the one routine in _coShow, which
 * slides in, waits and ends in CoLeave. Leave cuts that wait short.
 */
#include "match/hud/BattleScoreShow.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/ClanBuffInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleScoreBoard.h"
#include "match/hud/ColorPlate.h"
#include "match/rules/VyrBattleArgs.h"
#include "ui/ResourceManager.h"
#include "ui/figure/Portraits.h"
#include "ui/icon/CommonCoachIcon.h"

COMPONENT(vyr::BattleScoreShow)

namespace vyr {

using LanguageType = LanguageManager::LanguageType;

// The object must still stand at its laid-out place here, because that x becomes the shown one.
// Hidden is 720 further out: shown at -300 on side 0 gives -1020, on side 1 it would be 420.
void BattleScoreShow::Init(int side, const std::array<int32_t, 2>& schools) {
    constexpr float width = 720;
    _schools = schools;
    _shownX = GetObject()->LocalPosition().x;
    _hiddenX = _shownX + (side == 0 ? -width : width);
    SetColors(side + 1);
    Off();
}

// Teams count from 1, the schools from 0. When both teams are of one school, team 2 takes the away
// colors, or the two banners would look alike.
void BattleScoreShow::SetColors(int team) {
    bool isAway = team == 2 && _schools[0] == _schools[1];
    ground->SetColor(ColorPlate::OfSchool(_schools[size_t(team - 1)], isAway).Ground);
}

void BattleScoreShow::Show(const Point& point) {
    const BattleUnit& shown = point.Shown;
    // The ground follows the team of the unit shown, whichever side the banner is on.
    SetColors(shown.Team);
    titleLabel->SetText(
        LanguageManager::GetText(point.IsWon ? LanguageKey::ScoreGet : LanguageKey::ScoreLose));
    nameLabel->SetText(point.Name);
    std::string how = BattleScoreBoard::GetScoreText(point.How, BattleScoreBoard::Saying::Banner);
    textLabel->SetText(point.AtFault.empty() ? how : point.AtFault + ": " + how);
    coachTextLabel->SetText("");
    constexpr Rect chest{0.14f, 0.42f, 0.72f, 0.56f};  // and head, of the whole figure
    figure->On();
    // The sad figure needs both a lost point and a named team at fault; a point lost without a
    // fault keeps the usual figure.
    bool isSad = !point.IsWon && !point.AtFault.empty();
    figure->SetTexture(isSad ? Portraits::SadUnit(*shown.UnitInfo, shown.Shirt)
                             : Portraits::WholeUnit(*shown.UnitInfo, shown.Shirt));
    figure->SetUvRect(chest);
    coachIconObj->SetActive(false);
    for (Picture& picture : buffPictures) picture.Off();
    // An old routine left running would reach its CoLeave and switch the banner off under the new
    // content.
    _coShow.Stop();
    On();
    StartRoutine(_coShow, CoShow(point.IsGreat ? 2.2f : 1.5f));
}

// Gives an empty text if the coach's buff isn't in the table. The powers are read at the coach's
// level and rank and handed over in the order of the effects.
static std::string GetBuffText(const CoachInfo& coach, const VyrBattleCoachArg& arg) {
    const BuffInfo* buff = InfoManager::BuffInfos().Find(coach.BuffClassId);
    if (!buff) return {};
    std::vector<float> powers;
    for (const BuffInfo::EffectData& effect : buff->EffectDatas)
        powers.push_back(effect.Power.GetValue(coach.GetBuffLevel(arg.Level, arg.Rank)));
    std::string text =
        LanguageManager::GetTypeTextWithLevel(LanguageType::BuffDetailText, buff->ClassId, powers);
    // Each effect in a line of its own.
    for (size_t at = text.find(", "); at != std::string::npos; at = text.find(", ", at + 1))
        text.replace(at, 2, ",\n");
    return text;
}

// A class id of 0 means no coach, and the banner then stays as it was. The ground isn't colored
// here, so it keeps the colors of the last point, or those from Init.
void BattleScoreShow::ShowCoach(const VyrBattleCoachArg& coach) {
    constexpr int iconDepth = 20;
    if (coach.CoachClassId == 0) return;
    const CoachInfo* info = InfoManager::CoachInfos().At(coach.CoachClassId);
    // The icon is made at the first coach and then used again, so these settings are needed just
    // once.
    if (!_coachIcon) {
        _coachIcon = MakeIcon<CommonCoachIcon>(coachIconObj, iconDepth, 0.6f, false, nullptr);
        _coachIcon->SetShowPieceProgressObj(false);
        _coachIcon->nameLabel->Off();
    }
    // The icon takes total experience rather than a level, so the level is turned into it through
    // the coaches' own table.
    int32_t exp =
        InfoManager::ExpTableInfos().At(ConstantInfo::Coach.ExpTableId)->LevelToTotalExp(coach.Level);
    _coachIcon->Set(info, exp, coach.Rank, 0, false);
    titleLabel->SetText(LanguageManager::GetTypeText(LanguageType::CoachName, coach.CoachClassId));
    nameLabel->SetText("");
    textLabel->SetText("");
    coachTextLabel->SetText(GetBuffText(*info, coach));
    figure->Off();
    coachIconObj->SetActive(true);
    ShowBuffs();
    _coShow.Stop();
    On();
    StartRoutine(_coShow, CoShow(2.2f));
}

// Clan buffs come first, then room objects, and once the five pictures are used up the rest are
// dropped. Two clan buffs and one object light pictures 4, 3 and 2; 1 and 0 are then switched off,
// as an earlier call may have left them on.
void BattleScoreShow::ShowBuffs() {
    const ClientPlayerInstance& player = *MyPlayer();
    int left = buffPictures.Count();  // from the right end of the banner on
    auto next = [&]() -> Picture* {
        if (left == 0) return nullptr;
        buffPictures[--left].On();
        return &buffPictures[left];
    };
    for (const auto& [slot, buff] : player.ClanMemberBuffSlotList) {
        const ClanBuffInfo* info =
            InfoManager::ClanBuffInfos().Find(buff->GetActivateBuffClassId(InfoManager::Now()));
        // This leans on the order of the enum: types before BattleBuffNormalBuffFan are passed
        // over, so a new type must be put on the right side of it.
        if (!info || info->PlayerBuffType < PlayerBuffType::BattleBuffNormalBuffFan) continue;
        if (Picture* picture = next()) ResourceManager::SetClanBuffIconTexture(*picture, info->IconId);
    }
    for (const auto& object : *player.GetInstalledMyRoomObjects()) {  // those of a closed room don't help
        const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(object->ClassId);
        if (!info || !info->BattleBuff) continue;
        if (Picture* picture = next())
            ResourceManager::SetMyRoomObjectBuffIconTexture(*picture, info->BattleBuff->ImgId);
    }
    while (left > 0) buffPictures[--left].Off();
}

constexpr float bannerSlideSeconds = 0.18f;

// Starts from the hidden place even if the banner was still in view. The wait includes the slide:
// for 2.2 it is 2.38 seconds in all.
Routine BattleScoreShow::CoShow(float seconds) {
    GetObject()->SetLocalPosition({_hiddenX, GetObject()->LocalPosition().y, 0});
    TweenX(GetObject(), _shownX, bannerSlideSeconds).Ease(EaseType::easeOutBack);
    co_await Seconds(bannerSlideSeconds + seconds);
    co_await CoLeave();
}

// Stopping the routine ends the wait in CoShow; the slide out then begins wherever the banner
// stands.
void BattleScoreShow::Leave() {
    if (!_coShow) return;
    _coShow.Stop();
    StartRoutine(_coShow, CoLeave());
}

Routine BattleScoreShow::CoLeave() {
    // A slide in that is still under way would otherwise pull against the one going out.
    Tween::CancelAll(GetObject());
    TweenX(GetObject(), _hiddenX, bannerSlideSeconds).RealTime();
    co_await RealSeconds(bannerSlideSeconds);
    Off();
}

}  // namespace vyr
