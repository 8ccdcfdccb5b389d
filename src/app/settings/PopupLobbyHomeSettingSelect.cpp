/*
 * Offers a few names and reports the index of the chosen one. Choose only notes the index and
 * closes; AfterCloseDetail passes it on, or stays silent when it is still -1.
 */
#include "app/settings/PopupLobbyHomeSettingSelect.h"

#include "engine/widgets/Label.h"
#include "ui/pieces/PickButton.h"

COMPONENT(vyr::PopupLobbyHomeSettingSelect)

namespace vyr {

std::vector<std::string> LanguageNames() { return {"한국어", "English", "日本語"}; }

void PopupLobbyHomeSettingSelect::ShowDetail() {
    _chosen = -1;
    titleLabel->SetText(_values.title);
    for (int i = 0; i < choices.Count(); i++) {
        // There are four buttons: with three names the last one is hidden, and a fifth name would
        // not be shown.
        bool isUsed = static_cast<size_t>(i) < _values.names.size();
        choices[i].SetActive(isUsed);
        if (!isUsed) continue;
        choices[i].Init(i, [this](int index) { Choose(index); });
        choices[i].Set(_values.names[static_cast<size_t>(i)]);
        choices[i].SetSelected(i == _values.selected);
    }
}

void PopupLobbyHomeSettingSelect::Choose(int index) {
    _chosen = index;
    Close();
}

void PopupLobbyHomeSettingSelect::AfterCloseDetail() {
    auto selected = std::exchange(_values.selectedAction, nullptr);
    if (_chosen >= 0 && selected) selected(_chosen);
}

}  // namespace vyr
