/*
 * Draws one row of the bonus list and passes its two clicks on with the row's class id. Init
 * supplies the callbacks and must come before any click; Set then gives the row a kind and a
 * class, and may do so again with another class. Refresh reads the current state on each call, and
 * the countdown calls it again when a study's time is over, so the row changes to its finish
 * button by itself.
 */
#include "lobby/clan/research/LobbyClanWithClanShowTypeBuffObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "ui/pieces/ButtonLook.h"
#include "lobby/clan/research/ClanBuffFacts.h"
#include "ui/effect/CommonEffect.h"
#include "ui/pieces/Countdown.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeBuffObj)

namespace vyr {

void LobbyClanWithClanShowTypeBuffObj::Init(Action study, Action buy) {
    _study = std::move(study);
    _buy = std::move(buy);
    studyRemainTime->Write = &TimeTexts::GetTimeString;
}

void LobbyClanWithClanShowTypeBuffObj::Set(ClanBuffKind kind, int32_t classId) {
    // A row can be handed another class, and the glow of the former one must not stay on it. When
    // the class is the same the glow plays on through a redraw.
    if (classId != _classId && _studyFinishEffect) _studyFinishEffect->Hide();
    _kind = kind;
    _classId = classId;
    Refresh();
}

void LobbyClanWithClanShowTypeBuffObj::Refresh() {
    facts->SetWithMaxLevel(_classId, _kind.LevelOf(_classId));
    ShowStudy();
    ShowActivation();
    LayOutAgain(*GetObject());
}

void LobbyClanWithClanShowTypeBuffObj::ShowStudy() {
    bool isAllowed = _kind.May(ClanPermission::ClanBuffLevelUp);
    // Without permission any style turns grey, but the text stays, so a member can still see how
    // the study stands.
    auto look = [this, isAllowed](const char* style, LanguageKey text) {
        SetButtonLook(*studyButton, *studyBtnLabel, isAllowed ? style : "grey button", text);
    };
    auto buff = _kind.Find(_classId);
    bool isStudied = buff && buff->IsStartedLevelUp();
    bool isPlaying = isStudied && buff->IsPlayingLevelUp(InfoManager::Now());
    studyRemainTimeObj->SetActive(isPlaying);
    // The row may still be counting for an earlier study. Stopping first covers the paths below
    // that don't start it again.
    studyRemainTime->Stop();
    // The button glows only when a click would finish the study: its time is over and the player
    // may do it.
    SetFinishBtnEffect(isStudied && !isPlaying && isAllowed);
    if (isPlaying) {
        look("mint button", LanguageKey::ClanBuffStudying);
        // At the end Refresh finds the study started but no longer playing, and falls through to
        // the finish look.
        return studyRemainTime->Start(buff->GetEndDate(), [this] { Refresh(); });
    }
    if (isStudied) return look("sky button", LanguageKey::ClanBuffStudyFinish);
    int32_t level = _kind.LevelOf(_classId);
    // These tests come in the same order as in ShowStudyPopup, so the button names the reason a
    // click would give. At level 4 of 10 with management at 4, the button asks for a higher
    // management level.
    if (level >= InfoManager::ClanBuffInfos().At(_classId)->MaxLevel)
        return look("grey button", LanguageKey::ClanBuffMaxLevel);
    if (level < MyPlayer()->GetClanBuffManagementLevel(_kind.IsMine))
        return look("steel button", LanguageKey::ClanBuffStudyStart);
    look("grey button", LanguageKey::NeedBuffManagementLevelUp);
}

void LobbyClanWithClanShowTypeBuffObj::ShowActivation() {
    bool isActive = _kind.IsActive(_classId);
    // The two flags are independent: an active bonus keeps its extend text for a member who may
    // not buy, only in grey.
    bool isPossible = _kind.LevelOf(_classId) > 0 && _kind.May(ClanPermission::ClanBuffBuy);
    SetButtonLook(*buyButton, *buyBtnLabel,
                  isPossible ? (isActive ? "mint button" : "sky button") : "grey button",
                  isActive ? LanguageKey::ClanBuffActivationExtend : LanguageKey::ClanBuffActivate);
}

// ---- effects ----

void LobbyClanWithClanShowTypeBuffObj::PlayFinishEffect() {
    constexpr int32_t FinishGlow = 90363;
    CommonEffect::PlayAt(_studyFinishEffect, facts->GetObject(), FinishGlow);
}

void LobbyClanWithClanShowTypeBuffObj::SetFinishBtnEffect(bool isShown) {
    constexpr int32_t ButtonGlow = 90362;
    if (!isShown) {
        if (_studyFinishBtnEffect) _studyFinishBtnEffect->Hide();
        return;
    }
    // The effect is made once for the row, then hidden and played again as the state changes.
    if (!_studyFinishBtnEffect) {
        _studyFinishBtnEffect = CommonEffect::Make(studyButton->GetObject(), ButtonGlow);
        _studyFinishBtnEffect->SetQueueBeside(*studyButton->GetComponent<Sprite>(), -1);
    }
    _studyFinishBtnEffect->Play();
}

}  // namespace vyr
