// How far the first download is, while a story shortens the time.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
class ProgressBar;
}  // namespace engine

namespace vyr {
using namespace engine;

class DialogueDownload : public Component {
  public:
    void Show();
    bool IsSkipAble = false;  // the story may be skipped although the download still runs
    bool MaySkip() const;

    void OnStep() override;

  private:
    Beside<Panel> NAMED(_panel);
    Child<Object> NAMED(container, StartsOff);
    Child<Label> NAMED(downloadLabel, Inside(container));
    Child<ProgressBar> NAMED(downloadProgress, Inside(container));
    bool _updates = false;
};

}  // namespace vyr
