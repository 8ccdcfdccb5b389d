// The sounds that the interface plays by name.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/enums/ExceptionSfxType.h"

namespace vyr {

class SfxSoundInfo {
  public:
    explicit SfxSoundInfo(const XElement& category) {
        for (const XElement& e : category.Elements("SfxSound")) {
            SoundDataList.Add(GetEnum<ExceptionSfxType>(e, "Type"), GetInt(e, "SoundId"));
        }
    }

    Dict<ExceptionSfxType, int32_t> SoundDataList;

    // Find gives a pointer to the stored id, or null for a type that has no entry. The null
    // becomes 0, so callers can ask for a type without checking first.
    int32_t GetSoundId(ExceptionSfxType type) const {  // 0: none
        const int32_t* id = SoundDataList.Find(type);
        return id ? *id : 0;
    }
};

}  // namespace vyr
