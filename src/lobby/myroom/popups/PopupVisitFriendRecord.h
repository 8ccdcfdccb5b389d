// Who has liked the player's room, and when. From here he goes to see theirs.
//
//   Ask(this, WebRequestMyRoomGetLike(), [](const WebResponseMyRoomGetLike& answer) {
//       PopupManager::Show<PopupVisitFriendRecord>(
//           {.answer = std::make_shared<WebResponseMyRoomGetLike>(answer)});
//   });
#pragma once
#include <memory>
#include <vector>

#include "data/records/RecordNames.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class RowList;
struct MyRoomLikeInstance;
struct WebResponseMyRoomGetLike;

class PopupVisitFriendRecord : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<const WebResponseMyRoomGetLike> answer;
        uint32_t playerId = 0;  // whose room is on the screen; 0: the player's own
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    void ShowLikesLeft();
    void ClickVisitBtn(uint32_t playerId);

    uint32_t _currentVisitPlayerId = 0;
    uint32_t _nextVisitPlayerId = 0;  // chosen here; 0: nobody
    std::vector<std::shared_ptr<MyRoomLikeInstance>> _likeList;

    Click NAMED(closeButton, &PopupVisitFriendRecord::Close);
    Child<Object> NAMED(countObj);
    Child<Label> NAMED(totalLikeCountLabel, Inside(countObj));
    Child<Label> NAMED(todayExtraLikeCountLabel, Inside(countObj));
    Child<RowList> NAMED(recordList);
    Child<Label> NAMED(maxRecordTextLabel);
};

}  // namespace vyr
