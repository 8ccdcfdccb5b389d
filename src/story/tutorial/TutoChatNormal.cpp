#include "story/tutorial/TutoChatNormal.h"

#include <algorithm>

#include "app/GameManager.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "story/tutorial/TutoChat.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::TutoChatNormal)

namespace vyr {

void TutoChatNormal::OnReady() {
    nameLabel->SetText(LanguageManager::GetText(LanguageKey::TutorialCoachName));
}

bool TutoChatNormal::IsDue(const TutorialInfo::TutoChatNormal& data) const {
    return !data.IsSkipCheck || GameManager::GetLocalBool(PlayerPrefKey::TutoSkipCheck, false);
}

// ---- What he says ----

Routine TutoChatNormal::Play(const TutorialInfo::TutoChatNormal* data, bool isBeforeButton, float freeTop) {
    constexpr const char* coach = "coach_11";
    TutoChat* chat = TutoChat::GetInstance();
    _freeTop = freeTop;
    On();
    TutoChat::ShowPerson(*coachTexture, coach);
    for (size_t i = 0; i < data->ChatIds.size(); i++) {
        const std::string* text = LanguageManager::GetTutoText(data->ChatIds[int(i)]);
        if (!text) continue;
        Place(*text, data->PositionType, data->IsSkipCheck);
        TutoChat::PlayTutoVoice(*data, i);
        co_await chat->CoType(chatLabel.Get(), *text);
        if (data->IsSkipCheck)
            co_await CoAskForSkip();
        else if (!isBeforeButton || i + 1 < data->ChatIds.size())
            co_await chat->CoWaitForTouch(nextArrow.Get());
    }
}

// The balloon is as large as its text, beside him; on the right side both are turned round.
void TutoChatNormal::Place(std::string text, TutorialInfo::ChatPositionType position, bool hasQuestion) {
    _text = text;
    _position = position;
    using enum TutorialInfo::ChatPositionType;
    constexpr float widestText = 960, edge = 190, leastWidth = 560, coachRoom = 348, margin = 36,
                    nameRoom = 36, questionRoom = 108;
    bool isLeft = position == TopLeft || position == BottomLeft;
    bool isTop = position == TopLeft || position == TopRight;
    Rect screen = _panel->Area();

    chatLabel->SetOverflow(TextOverflow::ResizeHeight);
    chatLabel->SetWidth(std::min(widestText, screen.width - coachRoom - edge - margin));
    chatLabel->SetText(text);
    int lines = chatLabel->LineCount();
    float width = std::max(chatLabel->PrintedSize().x + edge, leastWidth);
    float height = lines < 4 ? 250 : 50 * static_cast<float>(lines) + 100;
    float x = isLeft ? screen.x + coachRoom : screen.Right() - coachRoom - width;
    float y = isTop ? screen.Top() - std::max(margin, _freeTop) - nameRoom - height
                    : screen.y + margin + (hasQuestion ? questionRoom : 0);
    textSprite->SetSize(width, height);
    textSprite->GetObject()->SetLocalPosition({x + width / 2, y + height / 2, 0});
    for (Object* part : {nextArrow.Get(), skipObj.Get()}) part->On();  // to be placed, too
    LayOutAgain(*textSprite->GetObject());
    for (Object* part : {nextArrow.Get(), skipObj.Get()}) part->Off();

    Rect coach = coachTexture->Area();
    coachTexture->SetFlip(!isLeft);
    float coachX = isLeft ? screen.x + coachRoom / 2 : screen.Right() - coachRoom / 2;
    float coachY = isTop ? screen.Top() - coach.height / 2 - margin : screen.y + coach.height / 2;
    coachTexture->GetObject()->SetLocalPosition({coachX, coachY, 0});
}

void TutoChatNormal::MakeRoomFor(Rect button) {
    using enum TutorialInfo::ChatPositionType;
    glm::vec3 middle = textSprite->GetObject()->Position();
    glm::vec2 size = textSprite->Size();
    Rect balloon{middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
    if (!IsActive() || Intersect(balloon, button).IsEmpty()) return;
    bool isLeft = _position == TopLeft || _position == BottomLeft;
    bool isTop = _position == TopLeft || _position == TopRight;
    Place(_text, isTop ? (isLeft ? BottomLeft : BottomRight) : (isLeft ? TopLeft : TopRight), false);
}

// ---- Whether to skip it all ----

Routine TutoChatNormal::CoAskForSkip() {
    _isSkipCheck = true;
    skipObj->On();
    while (_isSkipCheck) co_await NextFrame();
    skipObj->Off();
    co_await NextFrame();
}

void TutoChatNormal::ClickSkipOkBtn() {
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::ConfirmSkipOk),
                                    Bound(this, &TutoChatNormal::ConfirmSkipOk), nullptr);
}
void TutoChatNormal::ClickSkipCancelBtn() {
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::ConfirmSkipCancel),
                                    Bound(this, &TutoChatNormal::ConfirmSkipCancel), nullptr);
}

void TutoChatNormal::ConfirmSkipOk() {
    _isSkipCheck = false;
    if (_skipAction) _skipAction();
}

}  // namespace vyr
