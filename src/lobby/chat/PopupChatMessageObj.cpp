/*
 * Fills one chat row from a ChatLine and lays it out by hand. Set keeps the date and the click
 * action, hands the parts of the line to the Show methods and calls Arrange last, because bubble,
 * name and time are placed by sizes and states that the earlier steps settle. UpdateRegistTime and
 * SetFocus may be called alone later; neither moves a part or changes the height.
 */
#include "lobby/chat/PopupChatMessageObj.h"

#include "client/rules/TextChecks.h"
#include "core/common/Utf8.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerTitleItemInfo.h"
#include "data/tables/SchoolInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/chat/ChatSpeaker.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::PopupChatMessageObj)

namespace vyr {

namespace {

constexpr float LeftEdge = 120, RightEdge = 948;  // of the bubbles
constexpr float NameHeight = 39, GapBelow = 33;
constexpr float WidestText = 514;
constexpr size_t LongestText = 300;  // what is longer was not written here

// The largest unit with at least one whole wins and the rest is dropped, so 90 minutes read as 1
// hour. Less than a minute, or a date ahead of the clock, falls through to the last text.
std::string PassTimeText(TimeSpan passed) {
    using enum LanguageKey;
    if (passed.Days() >= 1) return LanguageManager::GetText(PassTimeDay, passed.Days());
    if (passed.Hours() >= 1) return LanguageManager::GetText(PassTimeHour, passed.Hours());
    if (passed.Minutes() >= 1) return LanguageManager::GetText(PassTimeMinute, passed.Minutes());
    return LanguageManager::GetText(PassTimeMoment);
}

// Its upper left corner, from that of the row.
void Put(const Widget& part, float left, float top) {
    // The area need not begin at the object's own origin, so its offset is taken off: with area.x
    // = -50 and left = 120 the object goes to 170 and its edge to 120. Heights grow upwards, hence
    // the minus before top.
    Rect area = part.Area();
    part.GetObject()->SetLocalPosition({left - area.x, -top - area.Top(), 0});
}

}  // namespace

void PopupChatMessageObj::Set(const ChatLine& line, std::function<void()> clicked) {
    _date = line.Date;
    _clicked = std::move(clicked);
    speaker->SetActive(!line.IsMine);
    if (!line.IsMine) {
        speaker->Set(line.LeaderUnitClassId, line.OutlineClassId, line.Level);
        speaker->SetClickAction([this] { ClickSelf(); });
    }
    nameLabel->SetText(TextChecks::GetPlainName(line.Name));
    ShowChatBox(line.ChatBoxClassId);
    ShowSchool(line.BettingSchoolId);
    ShowText(line.Text);
    SetFocus(false);
    UpdateRegistTime();
    Arrange(line.IsMine);
}

void PopupChatMessageObj::ClickSelf() {
    // Called through a copy, so that the function stays alive even if the call leads to _clicked
    // being replaced.
    if (std::function<void()> clicked = _clicked) clicked();
}

void PopupChatMessageObj::ShowText(const std::string& text) {
    // The natural width is measured first; only a text wider than 514 is then held to that width
    // and grows downwards. A row that is set again has to start from free resizing, or it would
    // keep the fixed width of a longer text.
    textLabel->SetOverflow(TextOverflow::ResizeFreely);
    textLabel->SetText(TextChecks::GetPlainText(std::string(FirstCharacters(text, LongestText))));
    if (textLabel->Width() <= WidestText) return;
    textLabel->SetOverflow(TextOverflow::ResizeHeight);
    textLabel->SetWidth(WidestText);
}

void PopupChatMessageObj::ShowChatBox(int32_t classId) {
    constexpr float AlphaInMatch = 0.8f;
    const PlayerTitleItemInfo* item = InfoManager::PlayerTitleItemInfos().Find(classId);
    Sprite& ground = *chatBox->GetComponent<Sprite>();
    ground.SetName("PlayerTitleChatbox/titlechatbox_" + std::to_string(item ? item->ImgId : 0));
    ground.SetAlpha(LobbyManager::GetInstance() ? 1 : AlphaInMatch);
    textLabel->SetColor(item ? Color::FromHex("545969") : Color());
}

void PopupChatMessageObj::ShowSchool(int32_t schoolId) {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId);
    // Arrange reads this state to decide whether the name makes room for the icon.
    schoolTexture->SetActive(school != nullptr);
    if (school) ResourceManager::SetChatSchoolIconTexture(*schoolTexture, school->ImgId);
}

void PopupChatMessageObj::UpdateRegistTime() {
    registTimeLabel->SetText(PassTimeText(InfoManager::Now() - _date));
}

void PopupChatMessageObj::SetFocus(bool isFocused) { registTimeLabel->SetActive(!isFocused); }

float PopupChatMessageObj::Height() const { return _area->Height(); }

Rect PopupChatMessageObj::BubbleArea() const { return AreaIn(*chatBox->GetObject(), GetObject()); }

void PopupChatMessageObj::Arrange(bool isMine) {
    constexpr float beside = 27, above = 15, gap = 18, schoolRoom = 45;
    Widget& bubble = *chatBox->GetComponent<Widget>();
    // The printed width counts, not that of the label: a wrapped text whose longest line takes 480
    // gets a bubble of 534, not 568.
    bubble.SetSize(textLabel->PrintedSize().x + 2 * beside, textLabel->Height() + 2 * above);
    float left = isMine ? RightEdge - bubble.Width() : LeftEdge;
    Put(bubble, left, NameHeight);
    Put(*textLabel, left + beside, NameHeight + above);

    float school = schoolTexture->GetObject()->IsActiveSelf() ? schoolRoom : 0;
    Put(*schoolTexture, isMine ? RightEdge - schoolTexture->Width() : LeftEdge, 0);
    // The icon keeps the outer edge and the name moves inwards by 45: an own name 200 wide beside
    // an icon starts at 948 - 45 - 200 = 703.
    Put(*nameLabel, isMine ? RightEdge - school - nameLabel->Width() : LeftEdge + school, 0);
    nameLabel->SetColor(Color::FromHex(isMine ? "FFD45C" : "BCD0F2"));

    float time = registTimeLabel->Width(), bottom = NameHeight + bubble.Height();
    // The time stands on the inner side of the bubble, so for an own message its width must be
    // known by now. With a text 30 high the bubble is 60, bottom is 99 and the row becomes 132
    // high.
    Put(*registTimeLabel, isMine ? left - gap - time : left + bubble.Width() + gap,
        bottom - registTimeLabel->Height() - 6);
    _area->SetHeight(bottom + GapBelow);
}

}  // namespace vyr
