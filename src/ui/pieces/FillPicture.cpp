/*
 * Sets the external texture found for the path, then leaves the cutting around `middle` to the
 * picture's own Fill.
 */
#include "ui/pieces/FillPicture.h"

#include "engine/widgets/Picture.h"
#include "ui/ResourceManager.h"

namespace vyr {

void FillPicture(engine::Picture& picture, const std::string& path, float middle) {
    picture.SetTexture(ResourceManager::GetExternalTexture(path));
    picture.Fill(middle);
}

}  // namespace vyr
