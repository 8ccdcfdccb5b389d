/*
 * Draws the selected player and sends the orders for its lock, favourite mark and look.
 * RefreshUnit fetches the unit from the manager and hands it to the figure, the marks and the
 * stats; Init must have run before, as it sets the manager and gives the stats their icon. Each
 * order captures what it needs for its answer, and the answer draws from whoever is selected by
 * then. _shownUnitId remembers whose figure was last drawn, so that only a change of player makes
 * one jump in.
 */
#include "lobby/character/detail/LobbyCharacterBase.h"

#include "client/Ask.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "engine/world/FigureShape.h"
#include "lobby/character/detail/LobbyCharacterBaseStat.h"
#include "lobby/character/detail/LobbyCharacterManager.h"
#include "lobby/character/popups/PopupCharacterStatDetail.h"
#include "net/packets/UnitPackets.h"
#include "ui/ResourceManager.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/GradeGround.h"
#include "ui/figure/TeamColors.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyCharacterBase)

namespace vyr {

void LobbyCharacterBase::Init(LobbyCharacterManager* manager) {
    _manager = manager;
    _icon = MakeIcon<CommonUnitIcon>(iconObj, 30, 0.55f, false);
    _icon->nameLabel->Off();
    unitAnimator->Init(nullptr);
    constexpr float BallSeconds = 1.2f;
    // A full turn ends where it began, so the endless repeat shows no seam.
    TweenTurn(ball->GetObject(), 360, BallSeconds).Repeat(Tween::Forever);
    // The stats share this icon and fill it with each Set, so it has to be made first.
    stat->Init(_icon);
}

void LobbyCharacterBase::RefreshUnit(bool isUseTween) {
    std::shared_ptr<UnitInstance> unit = _manager->SelectUnit();
    const UnitInfo& info = *unit->Info;
    ShowFigure(*unit);
    RefreshMarks(*unit);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, info.ClassId));
    schoolLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolName, info.School));
    // Without a row for the school the picture keeps what it showed before.
    if (const SchoolInfo* school = InfoManager::SchoolInfos().Find(info.School))
        ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);
    // The index starts at 0, so rank 4 lights stars 0 to 3 and leaves 4 and 5 dark.
    for (int i = 0; i < rankStars.Count(); i++)
        rankStars[i].SetName(i < unit->Rank() ? "cha_rank_star_on" : "cha_rank_star_off");
    // With its own experience the unit shows as it is, not as a preview. Set comes before
    // UpdateGraph, which draws the copy that Set makes.
    stat->Set(unit, unit->TotalExp);
    stat->UpdateGraph(isUseTween);
}

void LobbyCharacterBase::ShowFigure(const UnitInstance& unit) {
    baseSprite->SetName(GradeGround::Below(unit.UnitType()));
    unitAnimator->SetUnit(unit.ClassId(), TeamColors::MySchool(), unit.GetModelId());
    unitAnimator->Act("player_Ball", Mood::Calm);
    unitAnimator->UnitAnimator()->SetRim(Color::Hex(0xDCEBFF));
    uint64_t before = std::exchange(_shownUnitId, unit.Id());
    // 0 means that nobody has shown yet, so the first figure simply stands there. The same unit
    // drawn again, as after a change of look, doesn't jump either.
    if (before != 0 && before != unit.Id()) JumpIn();
}

// Another player than before comes in from the side.
void LobbyCharacterBase::JumpIn() {
    constexpr float Way = 420, Seconds = 0.25f;
    Object* figure = unitAnimator->GetObject();
    // The goal is taken from the ground and not from the figure, whose own x may still be on its
    // way when the player steps on quickly.
    float place = baseSprite->GetObject()->LocalPosition().x;
    // It starts 420 to the left of the ground and keeps its height; easeOutBack carries it a
    // little too far before it settles.
    figure->SetLocalPosition({place - Way, figure->LocalPosition().y, 0});
    TweenX(figure, place, Seconds).Ease(EaseType::easeOutBack);
    unitAnimator->UnitAnimator()->SetCustomAni(UnitAniType::Custom, "player_In");
    unitAnimator->UnitAnimator()->PlayAni(UnitAniType::Custom);
}

// Puts ball and spin where the figure's ServeTran is, anew with each late step, because that place
// moves with the figure. They show only after the Wait or Custom motion, and Custom includes the
// jump in. While there is no figure hasBall is false, which also keeps the position below from
// being read.
void LobbyCharacterBase::OnLateStep() {
    const UnitAnimator* figure = unitAnimator->UnitAnimator();
    bool hasBall = figure && (figure->LastPlayAni() == UnitAniType::Wait ||
                              figure->LastPlayAni() == UnitAniType::Custom);
    for (Sprite* part : {ball.Get(), ballSpin.Get()}) {
        part->SetActive(hasBall);
        if (hasBall) part->GetObject()->SetPosition(figure->ServeTran()->Position());
    }
}

void LobbyCharacterBase::RefreshMarks(const UnitInstance& unit) {
    lockSprite->SetName(unit.IsLocked ? "Lock_on" : "Lock_off");
    favoriteSprite->SetName(unit.IsFavorite ? "Favorite_on" : "Favorite_off");
    const Array<int32_t>& models = unit.Info->ModelIds;
    // With a single look there is nothing to change to.
    modelChangeButton->SetActive(models.Count() > 1);
    auto model = std::ranges::find(models, unit.GetModelId()) - models.begin();
    // The names count from 1: with looks 101 and 102, a unit that wears 102 has index 1 and gets
    // costum_2_0.
    modelChangeSprite->SetName(FormatText("costum_{0}_0", model + 1));
}

// ---- marks: the answer counts for the unit that was asked for, whoever shows by then ----

void LobbyCharacterBase::ClickUnitLockBtn() {
    std::shared_ptr<UnitInstance> unit = _manager->SelectUnit();
    RequestUnitLock order;
    order.UnitId = unit->Id();
    order.IsLocked = !unit->IsLocked;
    // The wanted state is captured by value, because order is gone when the answer comes. The
    // marks are read from a newly fetched record, as the one from the click still tells the old
    // state.
    Ask(this, order, [this, isLocked = order.IsLocked] {
        FrontUiManager::ShowNews(isLocked ? LanguageKey::UnitLockText : LanguageKey::UnitUnlockText);
        RefreshMarks(*_manager->SelectUnit());
    });
}

void LobbyCharacterBase::ClickUnitFavoriteBtn() {
    std::shared_ptr<UnitInstance> unit = _manager->SelectUnit();
    RequestUnitFavorite order;
    // This order names the kind of its target beside the id, while the one for the lock takes just
    // a unit id.
    order.TargetType = RewardInstanceType::Unit;
    order.TargetId = unit->Id();
    order.IsFavorite = !unit->IsFavorite;
    Ask(this, order, [this, isFavorite = order.IsFavorite] {
        FrontUiManager::ShowNews(isFavorite ? LanguageKey::UnitFavoriteText
                                            : LanguageKey::UnitUnfavoriteText);
        RefreshMarks(*_manager->SelectUnit());
    });
}

// The next of its looks, and after the last the first.
void LobbyCharacterBase::ClickUnitModelChangeBtn() {
    std::shared_ptr<UnitInstance> unit = _manager->SelectUnit();
    const Array<int32_t>& models = unit->Info->ModelIds;
    auto current = std::ranges::find(models, unit->GetModelId());
    // A look that isn't in the list has no next one, so nothing is asked. This also covers an
    // empty list, where front() would be invalid.
    if (current == models.end()) return;
    // With looks 101, 102 and 103, 101 leads to 102 and 103 back to 101.
    int32_t next = current + 1 == models.end() ? models.front() : *(current + 1);
    // An id of 0 is not sent as a look.
    if (next == 0) return;
    RequestUnitChangeModelId order;
    order.UnitId = unit->Id();
    order.ModelId = next;
    Ask(this, order, [this] {
        FrontUiManager::ShowNews(LanguageKey::UnitModelChagneSuccess);
        // The figure itself has to take the new model, so refreshing the marks alone wouldn't do.
        // The graph is drawn without its tween.
        RefreshUnit(false);
    });
}

void LobbyCharacterBase::ClickStatDetailBtn() {
    PopupManager::Show<PopupCharacterStatDetail>({.unit = _manager->SelectUnit()});
}

void LobbyCharacterBase::HoldFigure(bool isHeld) { unitAnimator->Hold(isHeld); }

}  // namespace vyr
