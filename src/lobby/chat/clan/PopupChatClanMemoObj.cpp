/*
 * Fills one row of the clan's board from a memo. Set() picks between two looks by the memo's type,
 * a chat message for Normal and a single line of text for the others, and switches the other look
 * off, so a row can be filled again with a memo of another kind. Both paths read their payload
 * through ReadMemo() and end by setting the height of the row.
 */
#include "lobby/chat/clan/PopupChatClanMemoObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TextChecks.h"
#include "core/common/Errors.h"
#include "data/records/ClanInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "lobby/chat/ChatSpeaker.h"
#include "lobby/chat/PopupChatMessageObj.h"
#include "ui/ShowProfile.h"

COMPONENT(vyr::PopupChatClanMemoObj)

namespace vyr {

void PopupChatClanMemoObj::Set(const ClanMemoInstance& memo) {
    bool isNormal = memo.Type == ClanMemoInstance::MemoType::Normal;
    messageObj->SetActive(isNormal);
    basicObj->SetActive(!isNormal);
    isNormal ? SetNormalMemo(memo) : SetBasicMemo(memo);
}

void PopupChatClanMemoObj::UpdateRegistTime() { messageObj->UpdateRegistTime(); }

// What can't be read shows nothing of itself.
template <class T>
static T ReadMemo(const ClanMemoInstance& memo) {
    // A payload that throws Error or comes back null ends in a default T, so callers get empty
    // names and texts without a check of their own. T has to fit the memo's Type, as the cast
    // doesn't test it.
    try {
        if (auto read = memo.GetMemoClass()) return static_cast<const T&>(*read);
    } catch (const Error&) {
    }
    return {};
}

void PopupChatClanMemoObj::SetNormalMemo(const ClanMemoInstance& memo) {
    auto text = ReadMemo<ClanMemoInstance::MemoNormal>(memo);
    ChatLine line{.IsMine = memo.PlayerId == MyPlayer()->Id,
                  .Name = text.PlayerName.OrEmpty(),
                  .Text = text.Text.OrEmpty(),
                  .Date = memo.WriteTime};
    // A writer who isn't found among the members leaves the line with its defaults for level,
    // leader and outline.
    if (auto member = MyPlayer()->GetClanMember(memo.PlayerId)) {
        line.Level = PlayerInstance::GetLevelFromTotalExp(member->TotalExp);
        line.LeaderUnitClassId = member->LeaderUnitClassId;
        line.OutlineClassId = GetWornClassId(member->Outline);
        line.ChatBoxClassId = GetWornClassId(member->ChatBox);
    }
    // On the player's own lines the title held by MyPlayer() overrides the box from the member
    // list.
    if (line.IsMine && MyPlayer()->PlayerTitle)
        line.ChatBoxClassId = GetWornClassId(MyPlayer()->PlayerTitle->ChatBox);
    messageObj->Set(line, [id = memo.PlayerId] { ShowProfile(id); });
    _area->SetHeight(messageObj->Height());
}

void PopupChatClanMemoObj::SetBasicMemo(const ClanMemoInstance& memo) {
    constexpr float Height = 72;
    std::string name = TextChecks::GetPlainName(ReadMemo<ClanMemoInstance::MemoBasic>(memo).PlayerName.OrEmpty());
    basicLabel->SetText(IsEnumMember(memo.Type)
                            ? LanguageManager::TryParseGetText("ClanMemoType" + EnumName(memo.Type), name)
                            : name);
    _area->SetHeight(Height);
}

}  // namespace vyr
