// How far the player has collected the characters of a school, and what the side of that school gains by it.
//
//   SchoolProgress progress(info, CollectType::SchoolRank);
//   progress.ToText();      // "45% (55/120)"
//   progress.BonusText();   // "Power +2, Jump +2"
#pragma once
#include <string>

#include "data/tables/SchoolCollectionInfo.h"

namespace vyr {

struct SchoolProgress {
    using CollectType = SchoolCollectionInfo::CollectType;

    SchoolProgress(const SchoolCollectionInfo& info, CollectType type);

    int32_t Collected = 0, Most = 0;  // stars
    int32_t Percent = 0;
    const StatMap<int32_t>* Bonus = nullptr;  // none below the first step

    float Part() const { return Most > 0 ? float(Collected) / float(Most) : 0; }
    std::string ToText() const;
    std::string BonusText() const;
    static std::string BonusText(StatType stat, int32_t value);

    static std::string NameOf(const SchoolCollectionInfo& info);
    static int32_t PictureOf(const SchoolCollectionInfo& info);  // of ResourceManager::SetSchoolIconTexture
};

}  // namespace vyr
