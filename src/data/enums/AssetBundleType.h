// The kinds of asset bundles. A member bears the name of their folder.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(AssetBundleType, int32_t, None, Animation, UnitModel, ExtraUnitModel, Effect, FurnitureMesh, Timeline,
     Font, BattleMap, SkillTimeline, EffectFont, Etc, SpriteAtlas, TitleImgPref)

}  // namespace vyr
