// How loud music, effects and voices are before the player's own settings.
#pragma once
#include "core/common/XmlDataExtension.h"

namespace vyr {

class SoundVolumeInfo {
  public:
    CLASS_ENUM(SoundType, int32_t, Bgm, Sfx, Voice)

    explicit SoundVolumeInfo(const XElement& category) {
        for (const XElement& e : category.Elements("SoundVolume")) {
            SoundTypeMasterVolume.Add(GetEnum<SoundType>(e, "Type"), GetFloat(e, "MasterVolume"));
        }
    }

    Dict<SoundType, float> SoundTypeMasterVolume;
};

}  // namespace vyr
