// The event that runs now, as the hub announces it: one with a story, or a set of stages.
//
//   if (auto event = HubEvent::WithStory()) nameLabel->SetText(event->Name);
#pragma once
#include <optional>
#include <string>

#include "core/common/DateTime.h"

namespace vyr {
using namespace engine;

struct HubEvent {
    std::string Name;
    DateTime End;
    std::string Banner;  // its picture comes with a patch; empty: it has none

    static std::optional<HubEvent> WithStory();
    static std::optional<HubEvent> OfStages();
};

}  // namespace vyr
