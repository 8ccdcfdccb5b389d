// Somebody in the clan, or the clan itself, asks for help with a study.
#pragma once
#include <functional>
#include <memory>

#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class ChatSpeaker;
class ClanMark;

class PopupChatClanHelpObj : public Component {
  public:
    using HelpAction = std::function<void(uint32_t targetPlayerId, int32_t buffClassId)>;  // 0: the clan
    void Set(std::shared_ptr<ClanHelpInstance> help, HelpAction helpAction);

  private:
    bool IsMine() const;
    bool IsAlreadyHelped() const;
    void SetPlayerInfo();
    void SetClanInfo();
    void SetRemainTime();
    void SetButton();
    void ClickHelpBtn();

    std::shared_ptr<ClanHelpInstance> _help;
    std::shared_ptr<ClanMemberHelpInstance> _memberHelp;  // the same; none: it is the clan's
    HelpAction _helpAction;

    Child<ChatSpeaker> NAMED(speaker);
    Child<ClanMark> NAMED(clanMark);
    Child<Label> NAMED(nameLabel);
    Child<Picture> NAMED(buffTexture);
    Child<Sprite> NAMED(buffTypeSprite);
    Child<Label> NAMED(buffTypeLabel, Inside(buffTypeSprite));
    Child<Label> NAMED(remainTimeLabel);
    Child<ProgressBar> NAMED(helpCountProgress);
    Child<Label> NAMED(helpCountLabel);
    Click NAMED(helpButton, &PopupChatClanHelpObj::ClickHelpBtn);
    Child<Label> NAMED(helpButtonLabel, Inside(helpButton));
};

}  // namespace vyr
