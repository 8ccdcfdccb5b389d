// What a clan says of itself, to be filled in: its mark, name and description, the level that it asks for,
// and how it is entered. Whoever founds one begins with an empty form; later its name stays.
#pragma once
#include <string>

#include "data/records/ClanInstances.h"
#include "engine/Component.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace vyr {
using namespace engine;

class ClanMark;
class ClanNeedLevel;
class TabRow;

class ClanForm : public Component {
  public:
    void Init();
    void SetNew();
    void Set(const ClanInstance& clan, bool isEditable);

    int32_t Mark() const { return _mark; }
    std::string Name() const;                // typed; both are empty where nothing was
    const std::string& Description() const;  // without ends of lines
    uint8_t NeedLevel() const;
    ClanInstance::ClanState State() const;

  private:
    void SetMark(int32_t mark);
    void SetRules(int32_t needLevel, ClanInstance::ClanState state);
    void SetEditable(bool isEditable);
    void ChangeName();
    void ChangeDescription();
    void ClickMark();

    int32_t _mark = 0;

    Child<ClanMark> NAMED(clanMark);
    Click NAMED(markButton, &ClanForm::ClickMark);
    Child<TextInput> NAMED(clanNameInput);
    Child<Label> NAMED(clanNameLengthLabel);
    Child<Object> NAMED(clanNameObj);  // where it can't be changed
    Child<Label> NAMED(clanNameLabel, Inside(clanNameObj));
    Child<TextInput> NAMED(clanDescriptionInput);
    Child<Label> NAMED(clanDescriptionLengthLabel);
    Child<ClanNeedLevel> NAMED(needLevel);
    Child<TabRow> NAMED(states);
};

}  // namespace vyr
