// The chat with other players.
#pragma once
#include <functional>

#include "data/enums/ChatChannelType.h"
#include "ui/ports/Port.h"

namespace engine {
class Object;
}

namespace vyr {

class ChatPort : public Port<ChatPort> {
  public:
    using Action = std::function<void()>;
    using Result = std::function<void(bool isDone)>;

    virtual bool IsInit() const { return true; }  // it needs no id of its service any more
    virtual void Init(const std::string& appId) {}
    virtual void LoginCheck(Result end) { Refuse(end); }
    virtual void JoinGlobalChannel(Result end) { Refuse(end); }
    virtual void LeaveChannel(ChatChannelType type, Action end) {
        if (end) end();
    }
    // Over the current screen, or below that object. Who is in a room has joined its channel before.
    virtual void ShowPopup(ChatChannelType channel, bool showClan, engine::Object* parent) {
        LogMissing("The chat");
    }
    virtual bool IsWaiting() const { return false; }       // for an answer
    virtual void DisconnectChatCheck() {}                  // the game's own connection is lost
    virtual void ReconnectChannels(Action end) { end(); }  // and is back

  private:
    void Refuse(const Result& end) {
        LogMissing("The chat");
        end(false);
    }
};

}  // namespace vyr
