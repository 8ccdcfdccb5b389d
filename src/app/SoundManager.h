// Sounds and voices by the names and numbers of the tables.
#pragma once
#include <string_view>

#include "data/enums/ExceptionSfxType.h"

namespace vyr {

class SoundManager {
  public:
    // The number of this playing; 0 when there is no such sound.
    static int PlaySfxSound(int32_t soundId, bool isLoop);
    static int PlaySfxSound(ExceptionSfxType type, bool isLoop);
    static void StopSfx(int playing);

    static void PlayVoice(std::string_view voiceName);  // nothing without a name
};

}  // namespace vyr
