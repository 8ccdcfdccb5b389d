/*
 * Shows how a patch download gets on and reports its end once. Show keeps the callback and
 * switches the component on; OnStep then polls PatchManager until the end, switches itself off and
 * passes on the result. The download has to be started before Show, because OnStep takes a state
 * other than Downloading for the end.
 */
#include "app/start/StartDownload.h"

#include <array>

#include "app/GameManager.h"
#include "app/PatchManager.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UseResourceType.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "ui/front/FrontUiManager.h"
#include "ui/ports/ShowPorts.h"

COMPONENT(vyr::StartDownload)

namespace vyr {

// With one digit behind the point.
static std::string Tenths(int64_t value) {
    return std::to_string(value / 10) + "." + std::to_string(value % 10);
}
// Rounds up, so a single byte already counts as 0.1 MB, and 184,150,000 bytes give 1842 tenths,
// "184.2".
static int64_t TenthsOfMegabytes(int64_t bytes) { return (bytes * 10 + 999'999) / 1'000'000; }
std::string ToMegabytes(int64_t bytes) { return Tenths(TenthsOfMegabytes(bytes)) + " MB"; }

void StartDownload::Show(std::function<void(bool)> ended) {
    _ended = std::move(ended);
    titleLabel->SetText(LanguageManager::GetText(LanguageKey::Downloading));
    // At zero, the first step shows a tip at once.
    _tipSeconds = 0;
    On();
    if (PatchManager::InstalledVersion().empty()) ShowPrologue();
}

// The first download takes longest. The story came with the program.
void StartDownload::ShowPrologue() {
    constexpr int32_t prologue = 9;
    // Nothing is installed yet, so the story has to be read from the program's own tables.
    InfoManager::SetSource(UseResourceType::Client);
    auto seen = [] { GameManager::SetLocalValue(PlayerPrefKey::PrologueSeen, true); };
    if (FrontUiManager::ShowDialogue(prologue, seen)) DialoguePort::Get().ShowDownload();
}

void StartDownload::OnStep() {
    const PatchManager& patch = *PatchManager::GetInstance();
    float progress = patch.ShowProgress();
    sizeLabel->SetText(Tenths(TenthsOfMegabytes(patch.LoadedBytes())) + " / " +
                       ToMegabytes(patch.AllBytes()));
    progressBar->SetValue(progress);
    // Tenths of a percent, cut off: 0.4567 gives 456 and reads "45.6%".
    percentLabel->SetText(Tenths(static_cast<int64_t>(progress * 1000)) + "%");

    constexpr std::array tips = {LanguageKey::LoadingText1, LanguageKey::LoadingText2,
                                 LanguageKey::LoadingText3};
    constexpr float secondsOfTip = 4;
    if ((_tipSeconds -= Clock::RealDelta()) <= 0) {
        _tipSeconds = secondsOfTip;
        tipLabel->SetText(LanguageManager::GetText(tips[static_cast<size_t>(_tip++) % tips.size()]));
    }

    // After a success the player may finish the story first. A failure is reported without waiting
    // for it.
    bool isReading = patch.State() == DownloadState::Success && DialoguePort::Get().IsPlaying();
    if (patch.State() == DownloadState::Downloading || isReading) return;
    Off();
    // Emptied before the call and after Off, so the callback could call Show again without its new
    // state being undone.
    std::exchange(_ended, nullptr)(patch.State() == DownloadState::Success);
}

}  // namespace vyr
