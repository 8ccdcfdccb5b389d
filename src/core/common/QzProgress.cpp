/*
 * Turns weighted steps into one progress value and passes each change to the callback, if there is
 * one. Steps only move forward.
 */
#include "core/common/QzProgress.h"

#include "core/common/QzMath.h"

namespace vyr {

QzProgress::QzProgress(std::span<const int32_t> steps, std::function<void(float)> progressCallback)
    : _progressCallback(std::move(progressCallback)) {
    int64_t total = 0, sum = 0;
    // Weights 1 and 3 give the ends 0.25 and 1. The 64-bit sums keep large weights from
    // overflowing.
    for (int32_t weight : steps) total += weight;
    for (int32_t weight : steps) {
        sum += weight;
        _progressSteps.push_back(static_cast<float>(sum) / static_cast<float>(total));
    }
    // This already calls the callback, before the constructor returns.
    SetProgress(0);
}

void QzProgress::SetProgress(float progress) {
    _progress = progress;
    if (_progressCallback) _progressCallback(progress);
}

void QzProgress::SetStepProgress(float p) {
    // In the second of those steps, half way gives 0.625.
    float base = _currentStep > 0 ? EndOf(_currentStep - 1) : 0;
    SetProgress(_currentStep < _progressSteps.size()
                    ? QzMath::Lerp(base, EndOf(_currentStep), QzMath::Clamp(p, 0.f, 1.f))
                    : 1);
}

void QzProgress::NextStep() {
    // Read before the step advances; past the last step it is 1.
    float end = EndOf(_currentStep);
    _currentStep++;
    SetProgress(end);
}

}  // namespace vyr
