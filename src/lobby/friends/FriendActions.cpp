/*
 * Sends the player's friend orders and brings the local lists into line with the answers. The
 * lists change in the callbacks, not when an order is sent, so a failed order leaves them alone
 * unless the error says that the entry is gone. A new friend in an answer leads on to a second
 * order, which fetches the friend's state.
 */
#include "lobby/friends/FriendActions.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/WebPacketResult.h"
#include "data/records/FriendInstances.h"
#include "data/tables/LanguageManager.h"
#include "net/web/FriendMessages.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

// There is nothing left to answer or to end.
static bool IsGone(int32_t error) {
    WebPacketResult code = static_cast<WebPacketResult>(error);
    return code == WebPacketResult::FriendIsNotMine || code == WebPacketResult::FriendAlready ||
           code == WebPacketResult::FriendNotFound;
}

void FriendActions::TellError(int32_t error) {
    // Negative codes go another way than the web results and have to be caught before the cast
    // below.
    if (error < 0) return ShowRefusal(error);
    FrontUiManager::ShowToast(LanguageManager::GetWebError(static_cast<WebPacketResult>(error)));
}

void FriendActions::Request(const std::shared_ptr<FriendInstance>& player, std::function<void()> end) {
    WebRequestFriendRequest order;
    order.TargetPlayerId = player->PlayerId;
    // The captured pointer keeps the player alive until the answer comes. end runs after success
    // and failure alike and must not be empty, as it is called without a test.
    Ask(
        order,
        [player, end](const WebResponseFriendRequest&) {
            MyPlayer()->AddFriendRequestList(player);
            FrontUiManager::ShowNews(LanguageKey::CompleteRequest);
            end();
        },
        [end](int32_t error) {
            TellError(error);
            end();
        });
}

static void FetchState(uint32_t friendId) {
    WebRequestFriendGetState order;
    order.FriendIds.push_back(friendId);
    // A failure passes without a word: the friend is in the list already, and just the state is
    // missing.
    Ask(
        order,
        [](const WebResponseFriendGetState& answer) { MyPlayer()->SetFriendStates(answer.FriendStates); },
        [](int32_t) {});
}

void FriendActions::Answer(const FriendRequestInstance& request, bool isAccept) {
    WebRequestFriendAccept order;
    order.AcceptSeq = request.Seq;
    order.TargetPlayerId = request.PlayerId;
    order.IsAccept = isAccept;
    // The callbacks hold a copy of Seq, because the request itself may be gone when the answer
    // comes.
    Ask(
        order,
        [seq = request.Seq](const WebResponseFriendAccept& answer) {
            // An answer without a new friend just takes the request off the list.
            if (answer.NewFriend) {
                MyPlayer()->AddFriend(FriendType::Normal, answer.NewFriend);
                FetchState(answer.NewFriend->PlayerId);
            }
            MyPlayer()->RemoveFriendRequest(seq);
        },
        [seq = request.Seq](int32_t error) {
            // After other errors the request stays, so that the player can answer it again.
            if (IsGone(error)) MyPlayer()->RemoveFriendRequest(seq);
            TellError(error);
        });
}

void FriendActions::Remove(const FriendInstance& oldFriend) {
    WebRequestFriendRemove order;
    order.RemoveSeq = oldFriend.Seq;
    Ask(
        order,
        [seq = oldFriend.Seq](const WebResponseFriendRemove&) { MyPlayer()->RemoveFriend(seq); },
        [seq = oldFriend.Seq](int32_t error) {
            // A friend that is gone already leaves the list as after a success, though the error
            // is still told.
            if (IsGone(error)) MyPlayer()->RemoveFriend(seq);
            TellError(error);
        });
}

}  // namespace vyr
