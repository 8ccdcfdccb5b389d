// Founds a clan, for gold.
#pragma once
#include "data/enums/ResultCode.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class ClanForm;
class LobbyClanManager;
class Price;

class LobbyClanWithoutClanCreateClan : public Component {
  public:
    // Has to run before the button is used, as it sets the manager and prepares the form.
    void Init(LobbyClanManager& manager);

  private:
    // Stops at the first problem, so one tap reports one of them.
    bool CheckForm() const;  // tells what is wrong
    void ClickCreateBtn();
    void ResultClanCreate();
    void ErrorClanCreate(ResultCode code);

    // Set in Init and used for errors that are not handled here.
    Ref<LobbyClanManager> _manager;

    Child<ClanForm> NAMED(form);
    Click NAMED(clanCreateButton, &LobbyClanWithoutClanCreateClan::ClickCreateBtn);
    Child<Price> NAMED(clanCreatePrice, Inside(clanCreateButton));
};

}  // namespace vyr
