// Founds a clan, for gold.
#pragma once
#include "data/enums/ResultCode.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class ClanForm;
class LobbyClanManager;

class LobbyClanWithoutClanCreateClan : public Component {
  public:
    void Init(LobbyClanManager& manager);

  private:
    bool CheckForm() const;  // tells what is wrong
    void ClickCreateBtn();
    void ResultClanCreate();
    void ErrorClanCreate(ResultCode code);

    Ref<LobbyClanManager> _manager;

    Child<ClanForm> NAMED(form);
    Click NAMED(clanCreateButton, &LobbyClanWithoutClanCreateClan::ClickCreateBtn);
    Child<Label> NAMED(clanCreatePriceLabel, Inside(clanCreateButton));
};

}  // namespace vyr
