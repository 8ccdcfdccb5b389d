/*
 * Runs a whole draw show, from the first film to the closing of the list of results. Both Play
 * overloads store the goods and go through SetGachaVideo, which clears the last run and starts the
 * routine for gear, skills or characters. These routines play films and hand the goods to the
 * panels, and finish in ShowTotalResult, where the skip button can also lead. The routine handles
 * matter: whoever jumps elsewhere in the show must first stop the ones that are running.
 */
#include "lobby/gacha/show/GachaShowManager.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitOrder.h"
#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/enums/BgmType.h"
#include "data/enums/CameraLayer.h"
#include "data/enums/SceneChangeType.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/input/TouchBox.h"
#include "engine/media/VideoPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetTween.h"
#include "lobby/gacha/film/FilmScene.h"
#include "lobby/gacha/film/GachaFilm.h"
#include "lobby/gacha/show/GachaCharacter.h"
#include "lobby/gacha/show/GachaShowBoxShow.h"
#include "lobby/gacha/show/GachaShowCoachResult.h"
#include "lobby/gacha/show/GachaShowEquipmentResult.h"
#include "lobby/gacha/show/GachaShowSkillResult.h"
#include "lobby/gacha/show/GachaShowTotalResult.h"
#include "lobby/gacha/show/GachaShowUnitResult.h"
#include "lobby/gacha/show/GachaShowUnitShow.h"
#include "lobby/gacha/show/GachaShowWho.h"
#include "ui/SoundManager.h"
#include "ui/figure/FigureLooks.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/popup/ScreenFill.h"

COMPONENT(vyr::GachaShowManager)

namespace vyr {

constexpr int32_t BurstSound = 4177, ArrivalSound = 4178;  // of Normal ones, then of the better grades

// ---- its life ----

Ref<GachaShowManager> GachaShowManager::_instance;

// There is one instance, made on first use and moved to whichever parent asks for it next.
GachaShowManager* GachaShowManager::GetInstance(Object* parent) {
    if (!_instance) {
        Object* object = Object::Create("GachaShowManager");  // as large as the screen, wherever it goes
        object->SetLayer(static_cast<int>(CameraLayer::GachaShow));
        _instance = object->AddComponent<GachaShowManager>();
        _instance->Off();
    }
    Object* object = _instance->GetObject();
    if (object->Parent() != parent) object->SetParentAtOrigin(parent);
    return _instance;
}

// Gives nothing until the overload with a parent has made the instance.
GachaShowManager* GachaShowManager::GetInstance() { return _instance; }

void GachaShowManager::OnReady() {
    GachaShowStage::OnReady();
    BackKey::Add(this, BackKeyOrder::GachaResult, [this] { return PressBackKey(); });
    boxShow->Init(this);
    unitShow->Init(this);
    totalResult->Init(this);
    for (GachaShowGoodResult* panel : Panels()) panel->Init(this);
}

std::array<GachaShowGoodResult*, 4> GachaShowManager::Panels() const {
    return {unitResult, coachResult, equipmentResult, skillResult};
}

// The panels that can be closed take it; the show itself goes on. A popup over the list comes first.
bool GachaShowManager::PressBackKey() {
    if (popupPanel1->IsActive()) return false;
    if (unitResult->CanClose)
        unitResult->Hide();
    else if (coachResult->CanClose)
        coachResult->Hide();
    else if (totalResult->CanClose())
        totalResult->Hide();
    // Also true when nothing can be closed, as in the middle of a film.
    return true;
}

Object* GachaShowManager::PopupPlace() const {
    return IsActive() && totalResult->IsShow() ? popupPanel1->GetObject() : nullptr;
}

bool GachaShowManager::IsDuplicate(size_t goodIndex) const {
    return std::ranges::count(_changeRewardIndexList, static_cast<int32_t>(goodIndex)) > 0;
}

bool GachaShowManager::IsNew(size_t goodIndex) const {
    // An index of -1 becomes huge as a size_t and is caught here too. Pieces are not new either,
    // just whole units and coaches.
    if (goodIndex >= _gachaList.size() || IsDuplicate(goodIndex)) return false;
    GoodType type = _gachaList[goodIndex].Type;
    return type == GoodType::Unit || type == GoodType::Coach;
}

// ---- its start ----

void GachaShowManager::Play(GachaType gachaType, int32_t gachaClassId, std::vector<RewardGoodFixed> gachaList,
                            std::vector<int32_t> changeRewardIndexList,
                            std::vector<RewardGoodShowData> rewardList) {
    // Without a schedule IsPickUp is false for every good, so none is featured.
    _schedule = nullptr;
    _gachaList = std::move(gachaList);
    _changeRewardIndexList = std::move(changeRewardIndexList);
    On();
    totalResult->Set(gachaClassId, _gachaList, _changeRewardIndexList, std::move(rewardList));
    SetGachaVideo(gachaType);
}

void GachaShowManager::Play(std::shared_ptr<GachaScheduleInstance> schedule, GachaBuyType buyType,
                            std::vector<RewardGoodFixed> gachaList,
                            std::vector<int32_t> changeRewardIndexList,
                            std::vector<RewardGoodShowData> rewardList, RewardGoodFixed mileageReward) {
    _schedule = schedule;
    _gachaList = std::move(gachaList);
    _changeRewardIndexList = std::move(changeRewardIndexList);
    On();
    totalResult->Set(schedule, buyType, _gachaList, _changeRewardIndexList, std::move(rewardList),
                     mileageReward);
    SetGachaVideo(InfoManager::GachaInfos().At(schedule->ClassId)->GachaType);
}

void GachaShowManager::SetGachaVideo(GachaType gachaType) {
    if (!IsActive()) return Off();  // the player has gone on to another screen
    // A new show may start while the music of the last one still plays. The music from before is
    // then kept, so that CoShowTotalResult can bring it back.
    if (BgmType playing = SoundManager::CurrentBgmType();
        playing != BgmType::Gacha_1 && playing != BgmType::Gacha_2)
        _prevBgmType = playing;
    _coPlay.Stop();
    _coPlaySkillPiece.Stop();
    // Left running, the routine of the last list would switch the manager off in the middle of the
    // new show.
    _coShowTotalResult.Stop();
    if (MyPlayer()->GachaLogRefreshLock) MyPlayer()->SetGachaLogRefreshLock(false);
    _currentGachaIndex = -1;
    _iconicIndexList.clear();
    _greetedLevel = 0;
    SoundManager::PlayBgm(BgmType::Gacha_1);
    _isTimeLineShow = false;
    HideAllObj();
    Enter();
    // Loading runs beside the show; the play routines themselves wait for the sound.
    StartRoutine(_coLoadVideo, CoLoadVideo(gachaType));
    // Gear and skills leave the iconic list empty, so a skip takes them straight to the total
    // result.
    if (gachaType == GachaType::Equipment) return StartRoutine(_coPlay, CoPlayEquipment());
    if (gachaType == GachaType::Skill) return StartRoutine(_coPlay, CoPlaySkill());
    // The indices are gathered in ascending order, which the search in ClickSkipBtn needs.
    for (size_t i = 0; i < _gachaList.size(); i++) {
        auto who = GachaCharacter::Of(_gachaList[i]);
        if (who && who->Type() == UnitType::Iconic) _iconicIndexList.push_back(int(i));
    }
    unitShow->Set(_gachaList);
    StartRoutine(_coPlay, CoPlay(0, 0));
}

void GachaShowManager::HideAllObj() {
    rendererVideo->player->Stop();
    LeaveFilm();
    boxShow->Hide();
    unitShow->Hide();
    skipPanel->Off();
    currentIndexObj->Off();
    popupPanel1->Off();
    popupPanel2->Off();
    for (GachaShowGoodResult* panel : Panels()) panel->Hide();
    totalResult->Hide();
    touchText->Off();
    // A curtain still fading from a skipped intro would otherwise change the alpha again.
    Tween::CancelAll(curtain->GetObject());
    curtain->SetAlpha(0);
}

void GachaShowManager::ClickSkipBtn() {
    _coPlay.Stop();
    _coPlaySkillPiece.Stop();
    touchText->Off();
    // A skip during the intro leads to the line-up, not past it.
    if (_isTimeLineShow) return StartRoutine(_coPlay, CoPlay(0, 1));
    // Finds the first iconic one after the current good. With iconic ones at 3 and 7, a skip from
    // -1 goes to 3, from 3 to 7, and from 7 to the total result.
    auto next = std::ranges::upper_bound(_iconicIndexList, _currentGachaIndex);
    if (next == _iconicIndexList.end()) return ShowTotalResult();
    StartRoutine(_coPlay, CoPlay(*next, 2));
}

int GachaShowManager::GetGachaTypeIndex(const Dict<int, int>& gachaRateDict) {
    int sum = 0, total = 0;
    for (const auto& [index, weight] : gachaRateDict) sum += weight;
    int pick = Random::Below(sum + 1);
    // Adds up the weights until the sum reaches the pick: with 50 and 50, a pick of 60 passes the
    // first and stops at the second. An empty dictionary gives 1.
    for (const auto& [index, weight] : gachaRateDict) {
        total += weight;
        if (total >= pick) return index;
    }
    return 1;
}

// ---- players and coaches ----

bool GachaShowManager::IsPickUp(const RewardGoodFixed& good) const {
    if (!_schedule) return false;
    const GachaInfo& gacha = *InfoManager::GachaInfos().At(_schedule->ClassId);
    const auto* own = MyPlayer()->PlayerGachaList.Find(_schedule->Id);
    DateTime now = InfoManager::Now();
    // If the player has a record for this schedule, it decides which pick-up counts; otherwise the
    // start date of the schedule does.
    int32_t index =
        own ? (*own)->GetPickUpIndex(*_schedule, now) : gacha.GetPickUpIndex(_schedule->StartDate, now);
    if (!gacha.PickUp || index < 0 || size_t(index) >= gacha.PickUp->PickUpDatas.size()) return false;
    const auto& favoured = gacha.PickUp->PickUpDatas[size_t(index)].PickUpGoods;
    // Type and value decide; the second value and the count are not compared.
    return std::ranges::any_of(favoured, [&](const GachaInfo::PickUpGood& pickUp) {
        return pickUp.Good.Type == good.Type && pickUp.Good.TypeValue == good.TypeValue;
    });
}

bool GachaShowManager::IsFeatured(size_t goodIndex) const {
    // The first test also guards the second: an index found in the iconic list is known to lie
    // within the goods.
    return std::ranges::count(_iconicIndexList, int(goodIndex)) > 0 && IsPickUp(_gachaList[goodIndex]);
}

// Step 0 plays everything, step 1 begins with the line-up, and step 2 goes straight to the
// character at startIndex.
Routine GachaShowManager::CoPlay(int startIndex, int showStep) {
    touchText->Off();
    co_await Until([this] { return IsSoundLoaded(); });
    if (showStep == 0) co_await CoPlayIntro();
    if (showStep <= 1) co_await CoPlayUnitShow();
    // The routine that was skipped may have stopped anywhere, so the screen is cleared first. That
    // hides the skip button too, which is why it comes on afterwards.
    if (showStep == 2) HideAllObj();
    skipPanel->On();
    for (int i = startIndex; i < int(_gachaList.size()); i++) co_await CoPlayCharacter(i);
    ShowTotalResult();
}

Routine GachaShowManager::CoPlayIntro() {
    _isTimeLineShow = true;
    co_await Seconds(0.25f);
    TweenAlpha(curtain->GetObject(), 1, 0.25f);
    // Slightly longer than the fade of 0.25, so the curtain is closed when the screen behind is
    // hidden.
    co_await Seconds(0.3f);
    HideBehind();
    skipPanel->On();
    TweenAlpha(curtain->GetObject(), 0, 0.3f);

    std::optional<GachaCharacter> best;
    size_t bestIndex = 0;
    for (size_t i = 0; i < _gachaList.size(); i++) {
        auto who = GachaCharacter::Of(_gachaList[i]);
        // A later good must have more points to replace the best one, so among equals the first
        // stays.
        if (!who || (best && UnitOrder::PointsOf(who->Type()) <= UnitOrder::PointsOf(best->Type()))) continue;
        best = who;
        bestIndex = i;
    }
    UnitType type = best ? best->Type() : UnitType::Normal;
    bool isPickUpHit = std::ranges::any_of(_gachaList, [this](const auto& good) { return IsPickUp(good); });
    if (best) rendererVideo->SetStar({best->Look(), best->IsCoach(), IsFeatured(bestIndex)});

    // Half of the Iconic ones come like anybody else, and surprise in the line-up.
    int intro = type == UnitType::Iconic ? GetGachaTypeIndex({{1, 50}, {isPickUpHit ? 3 : 2, 50}}) : 1;
    co_await CoVideoPlay(1, intro, true, true);
    co_await CoVideoPlay(2, intro, false, false);
    // An intro of 2 or 3 leads to film 6. An Iconic that got intro 1 takes 1 or 2 at random and so
    // does not give itself away; other types take the variant of their own.
    int main = intro != 1                 ? 6
               : type == UnitType::Iconic ? GetGachaTypeIndex({{1, 50}, {2, 50}})
                                          : FilmGrade::VariantOf(type);
    for (int clip : {3, 4, 5}) co_await CoVideoPlay(clip, main, false, false);
}

Routine GachaShowManager::CoPlayUnitShow() {
    _isTimeLineShow = false;
    unitShow->Show();
    // The line-up gets one frame before the film goes off, so that no gap shows between them.
    co_await NextFrame();
    rendererVideo->Off();
    co_await unitShow->CoShow();
    unitShow->Hide();
}

Routine GachaShowManager::CoPlayCharacter(int index) {
    RewardGoodFixed good = _gachaList[size_t(index)];
    auto character = GachaCharacter::Of(good);
    if (!character) co_return;  // the list of all tells it
    SoundManager::StopBgm();
    StopSfxSound();
    ShowIndex(index);
    // Set before the film, because a skip during it searches on from this index.
    _currentGachaIndex = index;
    const FilmGrade& grade = FilmGrade::Of(character->Type());
    FigureLook look = character->Look();
    look.Face = int(grade.Level == 1 ? Mood::Glad : Mood::Shouting);
    rendererVideo->SetStar({look, character->IsCoach(), IsFeatured(size_t(index))});
    // Characters of level 3 are named and greeted later in their film than the others.
    float arrives = grade.Level == 3 ? 1.3f : 0.5f;
    co_await CoVideoPlay(7, FilmGrade::VariantOf(character->Type()), false, false, arrives,
                         [this, character, grade] {
                             who->Set(*character, IsNew(CurrentIndex()));
                             who->On();
                             Greet(grade);
                         });
    GachaShowGoodResult* panel =
        character->IsCoach() ? static_cast<GachaShowGoodResult*>(coachResult) : unitResult;
    panel->Show(good);
    BeginPart();
    co_await panel->CoShow(good);
    // CoShow ends with the reveal, but the panel stays until it is closed, and the next character
    // has to wait for that.
    co_await While([panel] { return panel->IsShow(); });
}

// Each grade has its fanfare once, and only when it is better than those before.
void GachaShowManager::Greet(const FilmGrade& grade) {
    // With levels 1, 3 and 2 in a row, the first two get Draw_1 and Draw_3 and the last one just a
    // sound. Stars count up to 5 there: 3 stars give 4178 + 2 = 4180.
    if (grade.Level > _greetedLevel)
        SoundManager::PlayBgmOnce("Draw_" + std::to_string(grade.Level));
    else
        Hear(ArrivalSound + std::min(grade.Stars, 5) - 1);
    _greetedLevel = std::max(_greetedLevel, grade.Level);
}

void GachaShowManager::ShowIndex(int index) {
    currentIndexObj->On();
    // Counts what is left, this good included: of ten goods the first shows 10 / 10 and the last 1
    // / 10.
    currentIndexLabel->SetText(FormatText("{0} / {1}", _gachaList.size() - size_t(index), _gachaList.size()));
}

// ---- gear ----

Routine GachaShowManager::CoPlayEquipment() {
    co_await Until([this] { return IsSoundLoaded(); });
    HideBehind();
    skipPanel->On();
    boxShow->SetPackages(_gachaList);
    co_await CoVideoPlay(2, 1, false, false);
    rendererVideo->Off();
    co_await boxShow->CoPlayBoxThrow();
    co_await Seconds(1);
    co_await CoWaitForTouch();
    // No skipping while the box opens; the button returns with the result panel.
    skipPanel->Off();
    co_await boxShow->CoPlayBoxOpen();
    skipPanel->On();
    // Shown with an empty good to bring up its opaque fill. A frame later the box can vanish
    // behind it, and CoFirstShow fades the fill out.
    equipmentResult->Show({});
    co_await NextFrame();
    boxShow->Hide();
    co_await equipmentResult->CoFirstShow();
    // The panel stays open from one piece to the next, so unlike the characters there is no Show
    // and no wait for closing in between.
    for (int i = 0; i < int(_gachaList.size()); i++) {
        ShowIndex(i);
        BeginPart();
        co_await equipmentResult->CoShow(_gachaList[size_t(i)]);
    }
    ShowTotalResult();
}

// ---- skills ----

// Who can learn it.
static FigureLook LookOfGroup(int32_t unitGroupId) {
    const UnitInfo* unit = InfoManager::UnitInfos().Find(UnitStats::GetDelegateUnitClassId(unitGroupId));
    return unit ? FigureLooks::OfUnit(*unit, FigureLooks::FindModel(*unit, 0), 0) : FigureLook::Somebody(10);
}

Routine GachaShowManager::CoPlaySkill() {
    co_await Until([this] { return IsSoundLoaded(); });
    HideBehind();
    skipPanel->On();
    co_await CoVideoPlay(1, 1, true, true);
    co_await CoVideoPlay(2, 1, false, false);
    for (int i = 0; i < int(_gachaList.size()); i++) {
        // A skill missing from the table is played as rarity 1.
        const SkillInfo* skill = InfoManager::SkillInfos().Find(_gachaList[size_t(i)].TypeValue);
        ShowIndex(i);
        rendererVideo->SetStar({LookOfGroup(_gachaList[size_t(i)].TypeValue2)});
        // Cleared before the film, since the piece that sets it starts from within the film.
        _isSkillPiecePlayEnd = false;
        int rarity = skill ? skill->Rarity : 1;
        // The moment of the burst is a share of the clip's length, so it moves along with clips of
        // different lengths.
        float bursts = GachaFilm::SecondsOf(FormatText("6_{0}", rarity)) * BoardBursts;
        co_await CoVideoPlay(6, rarity, false, false, bursts, [this, i] {
            Hear(BurstSound);
            PlaySkillPiece(i);
        });
        // The film and the reveal run side by side, and the reveal may be the longer one.
        co_await Until([this] { return _isSkillPiecePlayEnd; });
        // Set before the change begins, so that a callback which came at once would not be
        // overwritten.
        _isShowSceneChange = true;
        FrontUiManager::GetInstance()->sceneChange->Show(SceneChangeType::Type2,
                                                         Bound(this, &GachaShowManager::SceneChangeEnd));
        co_await While([this] { return _isShowSceneChange; });
        // The panel goes while the scene change covers it; the change itself is lifted shortly
        // after.
        skillResult->Hide();
        co_await Seconds(0.1f);
        FrontUiManager::GetInstance()->sceneChange->Hide();
    }
    ShowTotalResult();
}

// A handle of its own lets the reveal run beside the film and lets ClickSkipBtn stop both.
void GachaShowManager::PlaySkillPiece(int index) { StartRoutine(_coPlaySkillPiece, CoPlaySkillPiece(index)); }

Routine GachaShowManager::CoPlaySkillPiece(int index) {
    skillResult->Show({});
    co_await skillResult->CoFirstShow();
    co_await skillResult->CoShow(_gachaList[size_t(index)]);
    _isSkillPiecePlayEnd = true;
}

// ---- its end ----

void GachaShowManager::ShowTotalResult() {
    StopSfxSound();
    StartRoutine(_coShowTotalResult, CoShowTotalResult());
}

Routine GachaShowManager::CoShowTotalResult() {
    SoundManager::PlayBgm(_prevBgmType);
    HideAllObj();
    totalResult->Show();
    // From here on the player has closed the list, and what follows takes the show down.
    co_await While([this] { return totalResult->IsShow(); });

    _coLoadVideo.Stop();
    ShowBehind();
    RegachaRefreshAction = nullptr;
    // Taken out before it is called, so it runs once and may itself set up another show. It comes
    // last because Off would otherwise switch that new show off again.
    Action end = std::exchange(_endAction, nullptr);
    Off();
    if (end) end();
}

}  // namespace vyr
