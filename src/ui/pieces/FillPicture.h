// Fills a widget with a picture of any shape, without the picture's own frame. What is too much on one side
// is cut off; `middle`, 0 to 1 from the left, is what stands in the middle then, as far as the picture
// reaches.
//
//   FillPicture(*posterTexture, "QuestMissionEventBg/questmissioneventbg_1", 0.5f);
#pragma once
#include <string>

namespace engine {
class Picture;
}

namespace vyr {

void FillPicture(engine::Picture& picture, const std::string& path, float middle);

}  // namespace vyr
