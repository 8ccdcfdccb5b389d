/*
 * Runs the question before a rank-up, from the price to the server's answer. SetDetail fills the
 * common part and lets the derived popup add its own through ShowGrowth; ShowDetail then starts
 * the star and the arrow. A tap on the button either tells what is lacking or sends the order.
 * Success closes the popup, and the caller hears of it in AfterCloseDetail; a refusal leaves it
 * open.
 */
#include "lobby/character/popups/RankUpPopup.h"

#include <utility>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "net/packets/UnitPackets.h"
#include "ui/Supply.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/icon/CharacterCard.h"
#include "ui/pieces/Price.h"

namespace vyr {

void RankUpPopup::InitDetail() {
    PlayerNews::Listen(this, {PlayerPart::Purse}, &RankUpPopup::RefreshProperty);  // gold may be bought
}

void RankUpPopup::SetDetail(const Values& values) {
    _values = values;
    _isShowRankUpEffect = false;
    const Grower& who = _values.who;
    nameLabel->SetText(who.Name());
    originRankLabel->SetText(FormatText("RANK {0}", who.Record().Rank()));
    updateRankLabel->SetText(FormatText("RANK {0}", who.Record().Rank() + 1));
    piecePrice->Set(who.PiecesForRankUp());
    piecePrice->signSprite->SetName("kit/disc:sun puzzle/F431");
    goldPrice->Set(who.GoldForRankUp());
    ShowGrowth(who);
    RefreshProperty();
}

// The star that is new.
void RankUpPopup::ShowDetail() {
    constexpr int32_t NextStarEffect = 90235;
    // Sprites count from 0, so the present rank is the index of the star to come: at rank 2 it is
    // index 2, the third star.
    Object* star = NextCard().rankSprites[_values.who.Record().Rank()].GetObject();
    if (!_starEffect) _starEffect = CommonEffect::Make(star, NextStarEffect);
    // The effect is made once and kept. Another opening may need another star, so it is moved
    // there each time.
    _starEffect->GetObject()->SetParentAtOrigin(star);
    _starEffect->Play();
    arrowLabel->SetAlpha(1);
    TweenAlpha(arrowLabel->GetObject(), 0.2f, 0.5f).ThereAndBack(Tween::Forever);
}

void RankUpPopup::RefreshProperty() {
    // News of the purse can come before SetDetail has given anyone to show, as listening starts in
    // InitDetail.
    if (!_values.who || !MyPlayer()) return;
    rankUpButton->GetComponent<Sprite>()->SetGrey(!_values.who.CanRankUp());
}

void RankUpPopup::ClickRankUpBtn() {
    const Grower& who = _values.who;
    // The grey look does not stand in for this test: a tap that cannot be served gets an
    // explanation.
    if (!who.CanRankUp()) return TellLack();
    FrontUiManager::GetInstance()->questProgress->SetShowLock(true);
    RequestUnitRankUp order;
    order.TargetType = who.Record().Type();
    order.TargetId = who.Record().Id();
    // The order names the rank to reach and not a step, so at rank 3 it says 4.
    order.NextRank = uint8_t(who.Record().Rank() + 1);
    Ask(this, order, &RankUpPopup::ResultUnitRankUp, &RankUpPopup::RefusedUnitRankUp);
}

// Gold is sold; pieces are not.
void RankUpPopup::TellLack() const {
    const Grower& who = _values.who;
    // With enough pieces, gold is what remains to be dealt with, and that goes to Supply.
    // Otherwise a toast names the pieces, and the gold as well if that is short too: 8 of 10
    // pieces with enough gold names pieces alone.
    if (who.Piece() >= who.PiecesForRankUp().Count) {
        Supply::HasGood(who.GoldForRankUp());
        return;
    }
    std::string lack = LanguageManager::GetText(who.Unit ? LanguageKey::UnitPiece : LanguageKey::CoachPiece);
    if (!MyPlayer()->IsExistGood(who.GoldForRankUp()))
        lack += ", " + LanguageManager::GetText(LanguageKey::Gold);
    FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::LackGoods, lack));
}

void RankUpPopup::ResultUnitRankUp() {
    // Just noted here; AfterCloseDetail reads it once the popup has gone.
    _isShowRankUpEffect = true;
    Close();
}

void RankUpPopup::RefusedUnitRankUp(ResultCode code) {
    // The lock was put on when the order was sent. The popup stays open after a refusal, so it
    // must come off again.
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    ShowRefusal(code);
}

void RankUpPopup::CloseDetail() {
    _starEffect->Hide();
    // The arrow's blinking has no end of its own and would run on.
    Tween::CancelAll(arrowLabel->GetObject());
}

void RankUpPopup::AfterCloseDetail() {
    // Taken out before the call, so it cannot run twice, and the callback may open this popup with
    // new values without their being cleared afterwards. It is dropped as well when nothing was
    // ranked up.
    auto rankedUp = std::exchange(_values.rankedUp, nullptr);
    if (_isShowRankUpEffect && rankedUp) rankedUp();
}

}  // namespace vyr
