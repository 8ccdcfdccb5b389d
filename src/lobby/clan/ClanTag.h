// A small tag behind a name, each in its colour: what a member is in the clan, or how a clan is entered.
//
//   Child<ClanTag> NAMED(memberTypeTag);
//   memberTypeTag->Set(member->MemberType);
#pragma once
#include "data/records/ClanInstances.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class ClanTag : public Component {
  public:
    void Set(ClanMember role);  // None: no tag
    void Set(ClanInstance::ClanState entry);

  private:
    void Show(const char* tint, const std::string& text);

    Beside<Sprite> NAMED(_ground);
    Child<Label> NAMED(textLabel);
};

}  // namespace vyr
