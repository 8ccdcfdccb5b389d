// What goes on from frame to frame until it is done. Its owner keeps the handle; dropping that ends it.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "core/common/Log.h"

namespace vyr {

// Takes the seconds since the last frame; false: done.
using FrameStep = std::function<bool(float delta)>;
using StepHandle = std::shared_ptr<FrameStep>;

class FrameSteps {
  public:
    // Takes the place of what the handle held. The first step is made at once, with no time gone.
    void Start(StepHandle& handle, FrameStep step) {
        auto kept = std::make_shared<FrameStep>(std::move(step));
        handle = kept;
        if ((*kept)(0)) _steps.push_back(kept);
    }

    void Update(float delta) {
        for (const std::weak_ptr<FrameStep>& step : std::exchange(_steps, {})) {
            try {
                if (StepHandle kept = step.lock(); kept && (*kept)(delta)) _steps.push_back(kept);
            } catch (const std::exception& error) {
                engine::Log::Error(std::string("what went on from frame to frame ends: ") + error.what());
            }
        }
    }

  private:
    std::vector<std::weak_ptr<FrameStep>> _steps;
};

}  // namespace vyr
