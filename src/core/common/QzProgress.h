// One progress from 0 to 1 out of steps that weigh differently. Every change is reported.
#pragma once
#include <functional>
#include <span>
#include <vector>

namespace vyr {

class QzProgress {
  public:
    QzProgress(std::span<const int32_t> steps, std::function<void(float)> progressCallback);
    QzProgress(std::initializer_list<int32_t> steps, std::function<void(float)> progressCallback)
        : QzProgress(std::span(steps.begin(), steps.size()), std::move(progressCallback)) {}

    float Progress() const { return _progress; }
    void SetProgress(float progress);
    void SetStepProgress(float p);  // how far the current step has come, from 0 to 1
    void NextStep();                // the current step is done

  private:
    float EndOf(size_t step) const { return step < _progressSteps.size() ? _progressSteps[step] : 1; }

    std::vector<float> _progressSteps;  // the whole progress at the end of each step
    size_t _currentStep = 0;
    float _progress = 0;
    std::function<void(float)> _progressCallback;
};

}  // namespace vyr
