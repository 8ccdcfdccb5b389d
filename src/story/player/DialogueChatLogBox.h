// What somebody has said in a story, one line after the other: his face, his name and a bubble.
#pragma once
#include <string>

#include "engine/Component.h"
#include "story/script/DialogueTextInfo.h"

namespace engine {
class Label;
class Picture;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class DialogueChatLogBox : public Component {
  public:
    void Set(const DialogueTextInfo::Name& name, const std::string& text, bool isLeft);
    int32_t NameId() const { return _nameId; }
    void AddText(const std::string& text);
    float Height() const { return _height; }  // it begins at its place

  private:
    void SetChat(const std::string& text);

    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(iconBgSprite, Inside(iconObj));
    Child<Picture> NAMED(iconTexture, Inside(iconObj));
    Child<Label> NAMED(nameLabel);
    Child<Sprite> NAMED(chatBgSprite);
    Child<Label> NAMED(chatLabel);

    int32_t _nameId = 0;
    bool _isLeft = true;
    float _height = 0;
};

}  // namespace vyr
