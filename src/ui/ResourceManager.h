// Pictures and files by the ids of the tables.
//
//   ResourceManager::SetSchoolIconTexture(*schoolTexture, school.ImgId);
//
// Patterns of objects come from GetTemplate<T>(), effects from VyrEffectManager, recorded moves from
// TimelineAsset::Find, videos play by their names. A file is looked for in the patch first, then in the
// assets; a picture that neither has is drawn after its name.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "data/enums/AssetBundleType.h"
#include "data/enums/UnitDetailImgType.h"
#include "data/enums/VyrClientEnums.h"
#include "data/tables/LanguageManager.h"
#include "ui/figure/TeamColors.h"

namespace engine {
class ParticleEffect;
class Picture;
class Texture;
}  // namespace engine

namespace vyr {
using namespace engine;

class SkillInfo;
class UnitInfo;

class ResourceManager {
  public:
    static void Init();
    static void UnloadAll();  // what was kept, for a restart

    // ---- Pictures by the ids of tables; id 0 or one below shows nothing, unless said otherwise ----

    // Kinds of one person share a picture's id: only the player tells which one it is.
    static void SetUnitIconTexture(Picture& picture, const UnitInfo& unit, Uniform shirt = {});
    static void SetUnitIconTexture(Picture& picture, int32_t imgId);
    static void SetCoachIconTexture(Picture& picture, int32_t iconId);
    static void SetSkillIconTexture(Picture& picture, const SkillInfo& skill, int32_t unitGroupId);
    static void SetEquipmentIconTexture(Picture& picture, int32_t imgId);
    static void SetStackItemIconTexture(Picture& picture, int32_t iconId);
    static void SetCharmIconTexture(Picture& picture, int32_t imgId);
    static void SetSchoolIconTexture(Picture& picture, int32_t imgId);
    static void SetChatSchoolIconTexture(Picture& picture, int32_t imgId);
    static void SetBuffIconTexture(Picture& picture, int32_t iconId);
    static void SetClanBuffIconTexture(Picture& picture, int32_t iconId);
    static void SetMyRoomObjectIconTexture(Picture& picture, int32_t imgId);
    static void SetMyRoomObjectBuffIconTexture(Picture& picture, int32_t imgId);
    static void SetMyRoomObjectRewardTexture(Picture& picture, int32_t imgId);
    static void SetEmoticonTexture(Picture& picture, int32_t classId);  // in the player's language
    static void SetEmoticonTexture(Picture& picture, int32_t classId, LanguageManager::LanguageCode language);
    static void SetOpenContentImgTexture(Picture& picture, int32_t id);
    static void SetOpenContentImgTexture(Picture& picture, int32_t id,
                                         LanguageManager::LanguageCode language);
    static void SetPlayerTitleStatTexture(Picture& picture, int32_t imgId,
                                          LanguageManager::LanguageCode language);
    static void SetPlayerTitleChatboxTexture(Picture& picture, int32_t id);  // 0: the usual one
    static void SetPlayerTitleOutlineTexture(Picture& picture, int32_t id);  // 0: the usual one
    static void SetStorePackageBgImgTexture(Picture& picture, int32_t id);
    static void SetStorePackageImgTexture(Picture& picture, int32_t id);
    static void SetStepPackageImgTexture(Picture& picture, int32_t id);
    static void SetActThumbnailIconTexture(Picture& picture, int32_t id);
    static void SetStageRewardIconTexture(Picture& picture, int32_t iconId);
    static void SetDialogImgTexture(Picture& picture, int32_t id);

    // The large picture of a unit or coach, in its own size; placed as that screen wants it.
    static void SetUnitDetailImg(Picture& picture, int32_t imgId, UnitDetailImgType type, Uniform shirt = {});

    // ---- Pictures by their names ----

    // Those that the program itself brings, kept once they are loaded: "LobbyBackground/5".
    static std::shared_ptr<const Texture> GetResourceTexture(std::string_view path);
    // A new one at each call, also where a picture must stand in; none without a name.
    static std::shared_ptr<Texture> GetExternalTexture(std::string_view path);
    static void SetExternalTexture(Picture& picture, std::string_view path);
    static std::shared_ptr<Texture> GetDialogueTexture(std::string_view fileName);  // none when it is missing
    static std::shared_ptr<const Texture> GetLocalizeAtlasTexture(const std::string& atlasName);

    // ---- Files and effects ----

    static std::string GetDialogueMoviePath(std::string_view movieName);

    // ---- nobody uses these so far ----

    static void SetSpecialSkillIconTexture(Picture& picture, const SkillInfo& skill, int32_t unitGroupId);
    static std::shared_ptr<const Texture> GetLobbyBackgroundTexture(int32_t id);
    static std::shared_ptr<const Texture> GetUnitBackgroundCrowDecoTexture(std::string_view name);
    static std::shared_ptr<const Texture> GetUnitTexture(UnitPartType partType, int32_t texId);
    static std::string GetAssetBundleFilePath(AssetBundleType type, std::string_view name);
    static std::string GetExternalVoicePath(std::string_view fileName);
    static void EffectDelayPlay(ParticleEffect& effect, float delay);
};

}  // namespace vyr
