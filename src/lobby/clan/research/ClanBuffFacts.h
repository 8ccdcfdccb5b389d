// What a clan bonus is: its picture, its name with a level, and what it does at that level.
//
//   Child<ClanBuffFacts> NAMED(facts);
//   facts->Set(classId, level);
#pragma once
#include <string>

#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class ClanBuffFacts : public Component {
  public:
    void Set(int32_t classId, int32_t level);
    void SetWithMaxLevel(int32_t classId, int32_t level);  // "Lv.3/10"

    static std::string NameOf(int32_t classId);
    static std::string TextAt(int32_t classId, int32_t level);
    static void ShowIcon(Picture& picture, int32_t classId);

  private:
    void Show(int32_t classId, int32_t level, const std::string& levelText);

    Child<Picture> NAMED(iconTexture);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(textLabel);
};

// A bonus at its level, and at the next one.
class ClanBuffStep : public Component {
  public:
    void Set(int32_t classId, int32_t level);

  private:
    Child<Picture> NAMED(currBuffTexture);
    Child<Label> NAMED(currLevelLabel);
    Child<Picture> NAMED(nextBuffTexture);
    Child<Label> NAMED(nextLevelLabel);
};

}  // namespace vyr
