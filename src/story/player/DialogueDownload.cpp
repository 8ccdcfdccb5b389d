/*
 * Shows the state of the download as a text and a bar, and tells whether the story may be skipped
 * meanwhile. OnStep does nothing until Show has been called; then it asks PatchManager at every
 * step until that reports success.
 */
#include "story/player/DialogueDownload.h"

#include "app/PatchManager.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ProgressBar.h"

COMPONENT(vyr::DialogueDownload)

namespace vyr {

void DialogueDownload::Show() {
    _updates = true;
    container->On();
}

bool DialogueDownload::MaySkip() const {
    const PatchManager* patch = PatchManager::GetInstance();
    // Only a running download holds the reader back; one that has stopped for whatever reason
    // doesn't.
    return IsSkipAble || !patch || patch->State() != DownloadState::Downloading;
}

void DialogueDownload::OnStep() {
    if (!_updates) return;
    const PatchManager& patch = *PatchManager::GetInstance();
    switch (patch.State()) {
        case DownloadState::Success:
            downloadLabel->SetText(LanguageManager::GetText(LanguageKey::DownloadFinishText));
            downloadProgress->SetValue(1);
            _updates = false;
            break;
        case DownloadState::Downloading:
            downloadLabel->SetText(LanguageManager::GetText(LanguageKey::DownloadProgress,
                                                            FormatText("{0:0.00%}", patch.ShowProgress())));
            downloadProgress->SetValue(patch.ShowProgress());
            break;
        // The bar keeps its value and the asking goes on, so a download that runs again is shown
        // again.
        default: downloadLabel->SetText("");
    }
}

}  // namespace vyr
