// How far the download is.
#pragma once
#include <functional>

#include "engine/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace vyr {
using namespace engine;

std::string ToMegabytes(int64_t bytes);  // "184.2 MB"

class StartDownload : public Component {
  public:
    // The callback runs once, after the component has gone off, and is then dropped.
    void Show(std::function<void(bool isSuccess)> ended);
    void OnStep() override;

  private:
    void ShowPrologue();
    std::function<void(bool)> _ended;
    // Time left for the current tip; at zero or below the next one is due.
    float _tipSeconds = 0;
    // Runs on from one showing to the next.
    int _tip = 0;
    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(sizeLabel);
    Child<ProgressBar> NAMED(progressBar);
    Child<Label> NAMED(percentLabel);
    Child<Label> NAMED(tipLabel);
};

}  // namespace vyr
