/*
 * Draws one place of the bracket, either empty or with a school. Set starts from SetEmpty, which
 * also puts out the name, the ring and the result icon, so SetCurrent, SetWin and ShowResultIcon
 * have to come after it. SetWin and the result icon work through tweens, which go on after the
 * call returns.
 */
#include "lobby/tournament/LobbyGameTournamentMatchSchoolObj.h"

#include "data/load/InfoManager.h"
#include "data/tables/SchoolInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::LobbyGameTournamentMatchSchoolObj)

namespace vyr {

void LobbyGameTournamentMatchSchoolObj::SetEmpty() {
    emptySprite->On();
    for (Object* part : {bgSprite->GetObject(), schoolTexture->GetObject(), resultIconSprite->GetObject(),
                         mySchoolEffectSprite->GetObject(), nameLabel->GetObject()})
        part->Off();
}

void LobbyGameTournamentMatchSchoolObj::Set(int32_t schoolClassId, bool isMine) {
    SetEmpty();
    emptySprite->Off();
    bgSprite->On();
    schoolTexture->On();
    // The greying from SetWin may still be running when the place is filled again, and would paint
    // over the colours set below.
    for (Object* part : {bgSprite->GetObject(), schoolTexture->GetObject()}) Tween::CancelAll(part);
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolClassId);
    ResourceManager::SetSchoolIconTexture(*schoolTexture, school ? school->ImgId : 0);
    bgSprite->SetColor(isMine ? Color::Hex(0x63FFE9) : Color());
    schoolTexture->SetColor({});
}

void LobbyGameTournamentMatchSchoolObj::SetCurrent(const std::string& playerName) {
    bool isHere = !playerName.empty();
    nameLabel->SetActive(isHere);
    nameLabel->SetText(playerName);
    mySchoolEffectSprite->SetActive(isHere);
    Object* ring = mySchoolEffectSprite->GetObject();
    // The pulse never ends by itself. Without this, each call would add another one, and the ring
    // would keep the size at which the last one stopped.
    Tween::CancelAll(ring);
    ring->SetLocalScale(glm::vec3(1));
    if (isHere) TweenScale(ring, {1.14f, 1.14f, 1}, 0.75f).ThereAndBack(Tween::Forever);
}

// A winner keeps its colours. This does not undo an earlier grey, which only Set does.
void LobbyGameTournamentMatchSchoolObj::SetWin(bool isWin) {
    if (isWin) return;
    for (Object* part : {bgSprite->GetObject(), schoolTexture->GetObject()})
        TweenColor(part, Color{0.5f, 0.5f, 0.5f}, 0.5f);
}

void LobbyGameTournamentMatchSchoolObj::ShowResultIcon(bool isWin) {
    resultIconSprite->On();
    resultIconSprite->SetName(isWin ? "kit/disc:mint check/F12C" : "kit/disc:coral close/F156");
    resultIconSprite->SetAlpha(0);
    TweenAlpha(resultIconSprite->GetObject(), 1, 0.35f);
}

// Fades the icon out but leaves its object on. SetEmpty is what turns it off.
void LobbyGameTournamentMatchSchoolObj::HideResultIcon() {
    TweenAlpha(resultIconSprite->GetObject(), 0, 0.35f);
}

}  // namespace vyr
