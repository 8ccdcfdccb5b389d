/*
 * Shows a skill of one of the player's units, with what the next level would bring if there are
 * pieces enough, and raises it. Refresh works out the price and keeps it in _price, which the
 * piece bar and the level-up button then rely on. A click goes through the check for gold, the
 * question about master pieces if some are missing, the request, and then the effect popup. While
 * that effect runs this popup's icon is off, and this also holds back refreshes until
 * EffectClosed.
 */
#include "lobby/character/skill/PopupSkillLevelUp.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/SkillRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/skill/PopupMasterSkillPieceUseConfirm.h"
#include "lobby/character/skill/PopupSkillLevelUpEffect.h"
#include "lobby/character/skill/SkillGainText.h"
#include "lobby/character/skill/SkillStatList.h"
#include "net/packets/UnitPackets.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/icon/SkillMatchUps.h"
#include "ui/pieces/Price.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupSkillLevelUp)

namespace vyr {

void PopupSkillLevelUp::InitDetail() {
    _skillIcon = MakeIcon<CommonSkillIcon>(iconObj, 20, 0.9f, nullptr, false);
    PlayerNews::Listen(this, {PlayerPart::Purse}, &PopupSkillLevelUp::RefreshWhenIdle);
}

void PopupSkillLevelUp::SetDetail(const Values& values) {
    _values = values;
    // Past this point Refresh and Pieces use the skill and the unit without a check.
    if (!_values.skill || !Unit()) return;
    iconObj->On();
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::SkillName, _values.skill->SkillClassId));
    kindLabel->SetText(SkillMatchUps::KindOf(*_values.skill->Info));
    matchUps->Set(*_values.skill->Info);
    matchUps->SetActive(!matchUps->IsEmpty());
    Refresh();
    statList->ResetPosition();
}

void PopupSkillLevelUp::CloseDetail() {
    statList->ResetValues();
    // The callback is taken out of _values before it runs, so it is called once, and it may open
    // this popup with new values without having them wiped afterwards.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

std::shared_ptr<const UnitInstance> PopupSkillLevelUp::Unit() const {
    return MyPlayer()->GetUnit(_values.unitId);
}

int32_t PopupSkillLevelUp::Pieces() const {
    // Pieces are counted by the skill's origin id and the unit's group, not by the id of the skill
    // shown.
    return MyPlayer()->GetGoodCount(GoodType::SkillPiece, _values.skill->OriginSkillClassId,
                                    Unit()->Info->GroupId);
}

int32_t PopupSkillLevelUp::MasterPieces() const {
    // Master pieces go by rarity alone, so skills of the same rarity draw on the same stock.
    return MyPlayer()->GetMasterSkillPiece(_values.skill->Info->Rarity);
}

// ---- how it stands ----

// While the new level is shown the old one waits below it.
void PopupSkillLevelUp::RefreshWhenIdle() {
    if (IsShow() && iconObj->IsActive() && _values.skill) Refresh();
}

void PopupSkillLevelUp::Refresh() {
    auto unit = Unit();
    const UnitSkillInfo::SkillData& skill = *_values.skill;
    int32_t level = unit->GetSkillLevel(skill.SkillClassId);
    _skillIcon->Set(unit, &skill);
    // Level 0 means not yet learned. A skill that cannot be raised at all is never grey.
    _skillIcon->SetGrey(level == 0 && skill.Info->UseLevelUp);
    _skillIcon->SetShowExpProgressBar(false);

    _price = skill.Info->UseLevelUp ? SkillRules::LevelUpNeedPrice(*skill.Info, level) : nullptr;
    bool canLevelUp = _price && Pieces() + MasterPieces() >= _price->NeedPiece;
    titleLabel->SetText(
        LanguageManager::GetText(canLevelUp ? LanguageKey::LevelUp : LanguageKey::DetailView));
    lockObj->SetActive(!skill.Info->UseLevelUp);
    levelUpButton->SetActive(canLevelUp);
    if (canLevelUp) price->Set(PropertyType::Gold, _price->NeedGold);
    levelUpButton->GetComponent<Sprite>()->SetGrey(!price->IsPayable());
    // Both of these read whether the button is on, and ShowSize the lock too, so they must follow
    // the SetActive calls above.
    ShowPieces(level);
    ShowSize();

    // A skill at level 0 is described as at level 1. At level 4 with pieces enough it compares 4
    // with 5; without them it compares 4 with 4, so there are no gains to mark. From level 0 it
    // compares 1 with 1, again without gains.
    int32_t shown = std::max(level, 1), next = canLevelUp ? level + 1 : shown;
    detailLabel->SetText(MarkGains(GameTexts::GetSkillText(unit->Info, *skill.Info, shown),
                                   GameTexts::GetSkillText(unit->Info, *skill.Info, next)));
    statList->Show(skill, shown, next);
}

void PopupSkillLevelUp::ShowPieces(int32_t level) {
    masterPieceObj->SetActive(levelUpButton->GetObject()->IsActiveSelf());
    masterPieceSprite->SetName(FormatText("master_skillpiece_{0}", _values.skill->Info->Rarity));
    masterPieceLabel->SetText(FormatText("{0:n0}", MasterPieces()));
    // No price can mean two things: the top level has been reached, which shows Max and a full
    // bar, or the skill is unlearned or cannot be raised, which shows a dash and an empty bar.
    bool isHighest = !_price && level > 0 && _values.skill->Info->UseLevelUp;
    pieceLabel->SetText(_price      ? FormatText("{0}/{1}", Pieces(), _price->NeedPiece)
                        : isHighest ? LanguageManager::GetText(LanguageKey::Max)
                                    : "-");
    // Only the skill's own pieces fill the bar. With 7 of 10 and 3 master pieces it stays at 0.7
    // and Sky, although the button is on.
    float part = _price && _price->NeedPiece > 0 ? float(Pieces()) / float(_price->NeedPiece) : isHighest;
    pieceBar->SetValue(part);
    pieceBar->SetTint(part >= 1 ? LookTint::Sun : LookTint::Sky);
}

// It ends where there is nothing more to show.
void PopupSkillLevelUp::ShowSize() {
    constexpr float Height = 972, MatchUps = 306, Foot = 102;
    bool hasFoot = lockObj->IsActiveSelf() || levelUpButton->GetObject()->IsActiveSelf();
    // 972 with everything, 870 without the foot, 666 without match-ups and 564 without either.
    _frame->SetHeight(Height - (matchUps->IsEmpty() ? MatchUps : 0) - (hasFoot ? 0 : Foot));
    LayOutAgain(*GetObject());
}

// ---- raising it ----

void PopupSkillLevelUp::ClickLevelUpBtn() {
    if (!_price || !Supply::HasProperty(PropertyType::Gold, _price->NeedGold)) return;
    // With 7 pieces of 10 this is 3. With 12 of 10 it is 0 and not -2, and the request goes out at
    // once without a question.
    int32_t missing = std::max(0, _price->NeedPiece - Pieces());
    if (missing == 0) return RequestLevelUp(0);
    // The stock is counted afresh at the click, as it may have shrunk since the button was shown.
    if (missing > MasterPieces()) return FrontUiManager::ShowToast(LanguageKey::LackPiece);
    PopupManager::ShowAddPopup<PopupMasterSkillPieceUseConfirm>(
        {.rarity = _values.skill->Info->Rarity, .count = missing, .use = Bound(this, [this, missing] {
                                                                      RequestLevelUp(missing);
                                                                  })});
}

void PopupSkillLevelUp::RequestLevelUp(int32_t masterPieces) {
    // Fetched before the request goes out, so that the effect is handed the unit from before the
    // raise.
    auto before = Unit();
    RequestUnitSkillLevelUp order;
    order.UnitId = _values.unitId;
    order.SkillClassId = _values.skill->OriginSkillClassId;
    // The level to reach: an unlearned skill at level 0 asks for 1.
    order.NextSkillLevel = static_cast<uint8_t>(before->GetSkillLevel(order.SkillClassId) + 1);
    order.UseMasterPieceCount = masterPieces;
    Ask(this, order, [this, before] { ShowEffect(before); });
}

void PopupSkillLevelUp::ShowEffect(std::shared_ptr<const UnitInstance> before) {
    // The effect takes its place from the icon, and only then is the icon switched off, so the two
    // are not seen on top of each other.
    PopupManager::ShowAddPopup<PopupSkillLevelUpEffect>(
        {.before = before,
         .skill = _values.skill,
         .place = iconObj->Position(),
         .closed = Bound(this, &PopupSkillLevelUp::EffectClosed)});
    iconObj->Off();
}

void PopupSkillLevelUp::EffectClosed() {
    // Switching the icon on lets news refresh the popup again, and the Refresh after it catches up
    // on the new level and on any news passed over meanwhile.
    iconObj->On();
    Refresh();
}

}  // namespace vyr
