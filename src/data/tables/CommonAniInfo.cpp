/*
 * Reads the shared animation entries into a dictionary keyed by animation type, and turns an
 * animation into its left-handed twin when the left hand does it.
 */
#include "data/tables/CommonAniInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

namespace {

// Each pair is the right-handed animation, then the left-handed one; the lookup depends on that
// order.
constexpr std::pair<UnitAniType, UnitAniType> LeftHandAnis[] = {
    {UnitAniType::SpikeReady, UnitAniType::SpikeReady_L},
    {UnitAniType::SpikeHit, UnitAniType::SpikeHit_L},
    {UnitAniType::FakeSpike, UnitAniType::FakeSpike_L},
    {UnitAniType::SideSpikeReady, UnitAniType::SideSpikeReady_L},
    {UnitAniType::SideSpikeHit, UnitAniType::SideSpikeHit_L},
};

}  // namespace

CommonAniInfo::AniData::AniData(const XElement& e)
    : AniType(GetEnum<UnitAniType>(e, "AniType")),
      HitTime(GetFloat(e, "HitTime")),
      HitPos(GetVector3(e, "HitPos")) {
    // Stays empty without the element, so readers must test it first.
    if (XElement eyes = e.Element("EyeWrap")) EyeWrap.emplace(eyes);
}

CommonAniInfo::CommonAniInfo(const XElement& category) {
    AniDatas = ReadChildren<AniData>(category, "Data", &AniData::AniType);
}

UnitAniType CommonAniInfo::GetHandAni(UnitAniType type, HandType hand) {
    if (hand == HandType::Left) {
        for (auto [right, left] : LeftHandAnis) {
            if (type == right) return left;
        }
    }
    // The right hand, or a type without a pair, such as SpikeReady_L, keeps its animation.
    return type;
}

}  // namespace vyr
