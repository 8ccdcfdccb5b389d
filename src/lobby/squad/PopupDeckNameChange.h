// Gives a squad another name.
//
//   PopupManager::Show<PopupDeckNameChange>({.deck = deck, .changed = [](const std::string& name) { … }});
#pragma once
#include <memory>
#include <string>

#include "data/records/RecordNames.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class TextInput;
}

namespace vyr {

class PopupDeckNameChange : public PopupBase {
  public:
    struct Values {
        // Shared with the caller and written to directly. It must be set before the popup is
        // shown, since ShowDetail reads its name.
        std::shared_ptr<DeckInstance> deck;
        // May be left empty. It runs only after an accepted name, just before the popup closes;
        // cancelling does not call it.
        std::function<void(const std::string&)> changed;
    };
    void SetDetail(const Values& values) { _values = values; }
    void InitDetail() override;
    void ShowDetail() override;

  private:
    void ClickChangeBtn();
    // Shows its own toast for a wrong length or a blank name.
    bool ValidChangeDeckName() const;

    Values _values;

    Child<TextInput> NAMED(changeNameInput);
    Click NAMED(cancelButton, &PopupDeckNameChange::Close);
    Click NAMED(changeButton, &PopupDeckNameChange::ClickChangeBtn);
    Click NAMED(closeButton, &PopupDeckNameChange::Close);
};

}  // namespace vyr
