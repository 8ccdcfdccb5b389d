// Asking for friendship, answering and ending it. The player's lists follow, whatever screen shows by then; who
// shows them hears of it by PlayerNews.
#pragma once
#include <functional>
#include <memory>

#include "data/records/RecordNames.h"

namespace vyr {

namespace FriendActions {

void Request(const std::shared_ptr<FriendInstance>& player, std::function<void()> end);
void Answer(const FriendRequestInstance& request, bool isAccept);
void Remove(const FriendInstance& oldFriend);
void TellError(int32_t error);  // of the web service

}  // namespace FriendActions
}  // namespace vyr
