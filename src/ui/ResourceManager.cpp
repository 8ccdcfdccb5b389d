/*
 * Finds pictures by table id or by name and puts them on a Picture or hands them back. Most
 * setters by id build a path and go through Show to the Pictures cache, which LoadPicture fills.
 * Units, coaches and skills ask the Patched cache first and otherwise let Portraits draw the
 * figure. Both caches belong to a service of the engine, and UnloadAll empties them together with
 * the portraits.
 */
#include "ui/ResourceManager.h"

#include <filesystem>

#include "core/client/VyrCachedObject.h"
#include "core/common/Files.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "core/common/QzEncDec.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitDetailImgInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Engine.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Picture.h"
#include "engine/world/ParticleEffect.h"
#include "ui/figure/Portraits.h"

namespace vyr {

using LanguageCode = LanguageManager::LanguageCode;
using TexturePtr = std::shared_ptr<const Texture>;

namespace {

// The part after the last slash: "LobbyBackground/5" gives "5". A path without a slash comes back
// whole, because npos + 1 is 0.
std::string NameOf(std::string_view path) { return std::string(path.substr(path.find_last_of('/') + 1)); }

// Refuses an empty path and one with two dots in a row anywhere, even inside a name such as
// "a..b".
bool IsSafe(std::string_view path) { return !path.empty() && path.find("..") == std::string_view::npos; }

// The file of a picture below a folder, whatever its kind; "" when there is none.
std::string FindPicture(const std::string& folder, std::string_view path) {
    // The ending is added here, so paths come without one. Where both files exist, the png wins.
    for (const char* ending : {".png", ".jpg"}) {
        std::string file = folder + std::string(path) + ending;
        if (std::filesystem::exists(file)) return file;
    }
    return {};
}

// The result is "" when the patch has no such picture; LoadPicture and the Patched cache test for
// that to choose their next step.
std::string PatchedPicture(std::string_view path) {
    return FindPicture(InfoManager::Environment().PatchPath + "Textures/", path);
}

// The order decides what a player sees: a file of the patch beats a drawing, a drawing beats a
// file of the assets, and a placeholder stands in when all three are missing. Nothing is kept
// here; that is left to the Pictures cache.
std::shared_ptr<Texture> LoadPicture(std::string_view path) {
    std::string file = PatchedPicture(path);
    if (file.empty()) {
        if (std::shared_ptr<Drawing> drawing = Engine::Get<Drawings>().Find(path)) {
            auto texture = std::make_shared<Texture>(std::move(drawing));
            texture->SetName(std::string(path));
            return texture;
        }
        file = FindPicture(Engine::AssetPath("Client/Textures/"), path);
    }
    if (file.empty()) return Texture::Placeholder(NameOf(path));
    std::shared_ptr<Texture> texture = Texture::Load(file);
    texture->SetName(NameOf(path));
    return texture;
}

// Goes with the engine.
struct PictureCaches : Service {
    VyrCachedObject<std::string, TexturePtr> Pictures{300, LoadPicture};
    // Only those that came with a patch: others are drawn live.
    VyrCachedObject<std::string, TexturePtr> Patched{300, [](const std::string& path) -> TexturePtr {
                                                         // Null tells the setters that the patch has nothing,
                                                         // and they draw the figure instead.
                                                         std::string file = PatchedPicture(path);
                                                         return file.empty() ? nullptr : Texture::Load(file);
                                                     }};
};
PictureCaches& Caches() { return Engine::Get<PictureCaches>(); }

// An id of 0 or less clears the picture without asking the cache. Id 12 with
// "BuffIcon/bufficon_{0}" asks for "BuffIcon/bufficon_12".
void Show(Picture& picture, std::string_view pattern, int32_t id) {
    picture.SetTexture(id > 0 ? Caches().Pictures.Get(FormatText(pattern, id)) : nullptr);
}

// Adds the language to the pattern, not to the finished path. If its name in lower case is "en",
// "Emoticon/emoticon{0}" becomes "Emoticon/emoticon{0}_en"; the inner {0} comes in as an argument
// and is filled by the other Show, so id 7 gives "Emoticon/emoticon7_en".
void Show(Picture& picture, std::string_view pattern, int32_t id, LanguageCode language) {
    Show(picture, FormatText("{0}_{1}", pattern, ToLower(EnumName(language))), id);
}

// Walks the table in its own order and returns the first match, or null after a full pass.
template <class Info>
const Info* FindWhere(const InfoDict<Info>& infos, auto&& isIt) {
    for (const auto& [classId, info] : infos) {
        if (isIt(*info)) return info;
    }
    return nullptr;
}

const UnitInfo* FindUnitOfImg(int32_t imgId) {
    // A unit whose class id equals the image id is tried first, but counts only if its ImgId
    // agrees. Where several units share a picture, this one wins; otherwise it is the first that
    // the walk meets.
    if (const UnitInfo* unit = InfoManager::UnitInfos().Find(imgId); unit && unit->ImgId == imgId)
        return unit;
    return FindWhere(InfoManager::UnitInfos(), [=](const UnitInfo& unit) { return unit.ImgId == imgId; });
}

const CoachInfo* FindCoachOfIcon(int32_t iconId) {
    return FindWhere(InfoManager::CoachInfos(),
                     [=](const CoachInfo& coach) { return coach.IconId == iconId; });
}

// Null for an unknown group and for an empty one, where front() would be undefined.
const UnitInfo* FirstOfGroup(int32_t unitGroupId) {
    const UnitInfo::Group* group = UnitInfo::UsableUnitGroupList().Find(unitGroupId);
    return group && !group->empty() ? group->front() : nullptr;
}

}  // namespace

void ResourceManager::Init() { UnloadAll(); }

// The textures are shared pointers: one that is still held elsewhere lives on, and the next
// request loads or draws a new one.
void ResourceManager::UnloadAll() {
    Caches().Pictures.Clear();
    Caches().Patched.Clear();
    Portraits::Clear();
}

// ---- Figures: drawn live, unless a patch has brought a picture ----

void ResourceManager::SetUnitIconTexture(Picture& picture, const UnitInfo& unit, Uniform shirt) {
    // A picture of the patch is shown as it is, so the shirt matters only for the drawn figure.
    TexturePtr texture = Caches().Patched.Get(FormatText("UnitIcon/uniticon_{0}", unit.ImgId));
    picture.SetTexture(texture ? texture : Portraits::OfUnit(unit, shirt));
}

void ResourceManager::SetUnitIconTexture(Picture& picture, int32_t imgId) {
    // An image id does not tell which unit is meant, so the one that FindUnitOfImg picks is drawn,
    // in the default shirt. An id that no unit has goes to Show.
    if (const UnitInfo* unit = FindUnitOfImg(imgId)) return SetUnitIconTexture(picture, *unit);
    Show(picture, "UnitIcon/uniticon_{0}", imgId);
}

void ResourceManager::SetCoachIconTexture(Picture& picture, int32_t iconId) {
    TexturePtr texture = Caches().Patched.Get(FormatText("CoachIcon/coachicon_{0}", iconId));
    // The table is searched only when the patch has no picture. If no coach has the icon either,
    // texture stays null and Show takes over, which clears the picture for ids of 0 or less.
    if (const CoachInfo* coach = texture ? nullptr : FindCoachOfIcon(iconId))
        texture = Portraits::OfCoach(*coach);
    texture ? picture.SetTexture(texture) : Show(picture, "CoachIcon/coachicon_{0}", iconId);
}

// Many skills share an icon of a patch, but each is drawn with a move of its own.
void ResourceManager::SetSkillIconTexture(Picture& picture, const SkillInfo& skill, int32_t unitGroupId) {
    int32_t iconId = skill.IconId;
    // The narrowest name comes first: icon 5 for group 3 tries "SkillIcon/skillicon_5_3", then
    // "SkillIcon/skillicon_5". After that the skill is drawn with the first unit of the group,
    // which is null for an unknown group.
    TexturePtr texture = Caches().Patched.Get(FormatText("SkillIcon/skillicon_{0}_{1}", iconId, unitGroupId));
    if (!texture) texture = Caches().Patched.Get(FormatText("SkillIcon/skillicon_{0}", iconId));
    picture.SetTexture(texture ? texture : Portraits::OfSkill(skill, FirstOfGroup(unitGroupId)));
}

void ResourceManager::SetSpecialSkillIconTexture(Picture& picture, const SkillInfo& skill,
                                                 int32_t unitGroupId) {
    SetSkillIconTexture(picture, skill, unitGroupId);
}

void ResourceManager::SetUnitDetailImg(Picture& picture, int32_t imgId, UnitDetailImgType type,
                                       Uniform shirt) {
    // The id may belong to a unit or to a coach. After the patch the units are asked, then the
    // coaches, so a unit wins where both use the same number.
    TexturePtr texture = Caches().Patched.Get(FormatText("UnitDetailImg/unitdetailimg_{0}", imgId));
    if (!texture) {
        if (const UnitInfo* unit = FindUnitOfImg(imgId))
            texture = Portraits::WholeUnit(*unit, shirt);
        else if (const CoachInfo* coach = FindCoachOfIcon(imgId))
            texture = Portraits::WholeCoach(*coach, shirt);
    }
    texture ? picture.SetTexture(texture) : Show(picture, "UnitDetailImg/unitdetailimg_{0}", imgId);
    // The same size for a patched, a drawn and a loaded picture, so the places of the table fit
    // them all.
    picture.SetSize(Portraits::WholeSize.x, Portraits::WholeSize.y);
    // With None the object keeps the position and scale it has; only texture and size change.
    if (type == UnitDetailImgType::None) return;

    Object& object = *picture.GetObject();
    // Back to the middle and to scale 1 before the table is asked. Without this, a Picture used
    // again would keep the place of the former image when the new one has no entry. The z stays as
    // it is, here and below.
    object.SetLocalPosition({0, 0, object.LocalPosition().z});
    object.SetLocalScale({1, 1, 1});
    const auto* places = InfoManager::UnitDetailImgInfo().ImgDataList.Find(imgId);
    if (!places) return;
    for (const auto& place : *places) {
        // The first place of the wanted type counts; without one, the reset above stands.
        if (place.Type != type) continue;
        object.SetLocalScale({place.Scale, place.Scale, 1});
        object.SetLocalPosition({place.Offset.x, place.Offset.y, object.LocalPosition().z});
        return;
    }
}

// ---- Pictures by the ids of tables ----

void ResourceManager::SetEquipmentIconTexture(Picture& picture, int32_t imgId) {
    Show(picture, "EquipmentIcon/equipmenticon_{0}", imgId);
}
void ResourceManager::SetStackItemIconTexture(Picture& picture, int32_t iconId) {
    Show(picture, "StackItemIcon/stackitemicon_{0}", iconId);
}
void ResourceManager::SetCharmIconTexture(Picture& picture, int32_t imgId) {
    Show(picture, "CharmIcon/charmicon_{0}", imgId);
}
void ResourceManager::SetSchoolIconTexture(Picture& picture, int32_t imgId) {
    Show(picture, "SchoolIcon/schoolicon_{0}", imgId);
}
void ResourceManager::SetChatSchoolIconTexture(Picture& picture, int32_t imgId) {
    // The same path as in SetSchoolIconTexture, so both share one entry of the cache.
    Show(picture, "SchoolIcon/schoolicon_{0}", imgId);
}
void ResourceManager::SetBuffIconTexture(Picture& picture, int32_t iconId) {
    Show(picture, "BuffIcon/bufficon_{0}", iconId);
}
void ResourceManager::SetClanBuffIconTexture(Picture& picture, int32_t iconId) {
    Show(picture, "ClanBuffIcon/clanbufficon_{0}", iconId);
}
void ResourceManager::SetMyRoomObjectIconTexture(Picture& picture, int32_t imgId) {
    Show(picture, "MyRoomObject/myroomobject_{0}", imgId);
}
void ResourceManager::SetMyRoomObjectBuffIconTexture(Picture& picture, int32_t imgId) {
    Show(picture, "MyRoomObjectBuff/myroombuff_{0}", imgId);
}
void ResourceManager::SetMyRoomObjectRewardTexture(Picture& picture, int32_t imgId) {
    Show(picture, "MyRoomObjectReward/myroomreward_{0}", imgId);
}
void ResourceManager::SetEmoticonTexture(Picture& picture, int32_t classId) {
    SetEmoticonTexture(picture, classId, LanguageManager::Code());
}
void ResourceManager::SetEmoticonTexture(Picture& picture, int32_t classId, LanguageCode language) {
    Show(picture, "Emoticon/emoticon{0}", classId, language);
}
void ResourceManager::SetOpenContentImgTexture(Picture& picture, int32_t id) {
    SetOpenContentImgTexture(picture, id, LanguageManager::Code());
}
void ResourceManager::SetOpenContentImgTexture(Picture& picture, int32_t id, LanguageCode language) {
    Show(picture, "OpenContent/opencontent_{0}", id, language);
}
void ResourceManager::SetPlayerTitleStatTexture(Picture& picture, int32_t imgId, LanguageCode language) {
    Show(picture, "PlayerTitleStat/playertitlestat_{0}", imgId, language);
}
void ResourceManager::SetPlayerTitleChatboxTexture(Picture& picture, int32_t id) {
    // Does not use Show, because id 0 has a picture here and must not clear it. Ids below 0 are
    // raised to it: -1 and 0 both ask for "PlayerTitleChatbox/titlechatbox_0".
    picture.SetTexture(
        Caches().Pictures.Get(FormatText("PlayerTitleChatbox/titlechatbox_{0}", std::max(id, 0))));
}
void ResourceManager::SetPlayerTitleOutlineTexture(Picture& picture, int32_t id) {
    // Raised to 0 for the same reason as in the chatbox: 0 asks for
    // "PlayerTitleOutline/titleoutline_0".
    picture.SetTexture(
        Caches().Pictures.Get(FormatText("PlayerTitleOutline/titleoutline_{0}", std::max(id, 0))));
}
void ResourceManager::SetStorePackageBgImgTexture(Picture& picture, int32_t id) {
    Show(picture, "StorePackage/storepackagebg_{0}", id);
}
void ResourceManager::SetStorePackageImgTexture(Picture& picture, int32_t id) {
    Show(picture, "StorePackage/storepackage_{0}", id);
}
void ResourceManager::SetStepPackageImgTexture(Picture& picture, int32_t id) {
    Show(picture, "StorePackage/steppackage_{0}", id);
}
void ResourceManager::SetActThumbnailIconTexture(Picture& picture, int32_t id) {
    Show(picture, "Act/actthumbnail_{0}", id);
}
void ResourceManager::SetStageRewardIconTexture(Picture& picture, int32_t iconId) {
    Show(picture, "StageReward/stagereward_{0}", iconId);
}
void ResourceManager::SetDialogImgTexture(Picture& picture, int32_t id) {
    Show(picture, "DialogImg/dialogimg_{0}", id);
}

// ---- Pictures by their names ----

TexturePtr ResourceManager::GetResourceTexture(std::string_view path) {
    // Uses the cache of the setters by id, so a path asked for in both ways is one entry. A
    // refused path gives null and never becomes a key.
    return IsSafe(path) ? Caches().Pictures.Get(std::string(path)) : nullptr;
}

TexturePtr ResourceManager::GetLobbyBackgroundTexture(int32_t id) {
    return GetResourceTexture(FormatText("LobbyBackground/lobbybackground_{0}", id));
}

std::shared_ptr<Texture> ResourceManager::GetExternalTexture(std::string_view path) {
    // Goes past the cache: each call loads again, and UnloadAll has nothing to drop for it.
    return IsSafe(path) ? LoadPicture(path) : nullptr;
}

void ResourceManager::SetExternalTexture(Picture& picture, std::string_view path) {
    picture.SetTexture(GetExternalTexture(path));
}

TexturePtr ResourceManager::GetUnitBackgroundCrowDecoTexture(std::string_view name) {
    return GetResourceTexture(FormatText("UnitBackGround/{0}_crow", name));
}

TexturePtr ResourceManager::GetUnitTexture(UnitPartType partType, int32_t texId) {
    // Tested here because GetResourceTexture sees only a path and would look for a picture
    // numbered 0.
    if (texId <= 0) return nullptr;
    return GetResourceTexture(FormatText("Unit/{0}_{1}", ToLower(EnumName(partType)), texId));
}

std::shared_ptr<Texture> ResourceManager::GetDialogueTexture(std::string_view fileName) {
    if (!IsSafe(fileName)) return nullptr;
    // In the patch these files have a folder of their own beside "Textures/" and are encrypted, so
    // they are read whole and decoded from memory. The name is used as it is, while FindPicture
    // adds an ending for the assets.
    std::string path = InfoManager::Environment().PatchPath + "Dialogue/Texture/" + std::string(fileName);
    if (std::optional<std::string> contents = ReadTextFile(path)) {
        // Only points into contents, which must therefore live until the bytes have been
        // decrypted.
        const auto* bytes = reinterpret_cast<const uint8_t*>(contents->data());
        return Texture::Decode(QzEncDec::DecryptToText(ConstBytes(bytes, contents->size()),
                                                       InfoManager::Environment().AssetPassword));
    }
    std::string file = FindPicture(Engine::AssetPath("Client/Dialogue/Texture/"), fileName);
    return file.empty() ? LoadPicture("Dialogue/Texture/" + std::string(fileName)) : Texture::Load(file);
}

TexturePtr ResourceManager::GetLocalizeAtlasTexture(const std::string& atlasName) {
    // The language keeps the case of its enum name here, while Show puts it in lower case. Files
    // of the two kinds must be named accordingly.
    return GetExternalTexture(
        FormatText("LocalizeAtlas/{0}_{1}", atlasName, EnumName(LanguageManager::Code())));
}

// ---- Files and effects ----

std::string ResourceManager::GetAssetBundleFilePath(AssetBundleType type, std::string_view name) {
    // Only the name is put in lower case, the folder keeps the case of the enum: "Map01" ends the
    // path as "map01". Nothing here checks that the file exists.
    return InfoManager::Environment().PatchPath + EnumName(type) + "/" + ToLower(name);
}

std::string ResourceManager::GetExternalVoicePath(std::string_view fileName) {
    // A path in the patch folder, whether or not the file is there; the assets are not tried.
    return InfoManager::Environment().PatchPath + "Voice/" + std::string(fileName);
}

std::string ResourceManager::GetDialogueMoviePath(std::string_view movieName) {
    return InfoManager::Environment().PatchPath + "Dialogue/Movie/" + std::string(movieName);
}

void ResourceManager::EffectDelayPlay(ParticleEffect& effect, float delay) {
    // Effect and delay are parameters and not captures, because a coroutine copies its parameters
    // into its own frame. Captures would stay in the lambda, which is gone when this function
    // returns, long before the wait is over.
    auto play = [](Ref<ParticleEffect> effect, float delay) -> Routine {
        co_await Seconds(delay);
        effect->Play();
    };
    effect.StartRoutine(play(&effect, delay));
}

}  // namespace vyr
