/*
 * Gives an atlas its picture in the player's language when one of its sprites wakes. Init reads
 * the atlas names, keeps the loader and registers SetAtlas with the engine's Atlases, which share
 * one material among the sprites of an atlas.
 */
#include "ui/LocalizeAtlasManager.h"

#include <fstream>

#include "core/common/Collections.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "engine/widgets/Atlases.h"
#include "engine/widgets/Sprite.h"

namespace vyr {
using namespace engine;

namespace {

// Goes with the engine, as the atlases do.
struct LocalizeAtlases : Service {
    HashSet<std::string> AtlasData;
    LocalizeAtlasManager::GetLocalizeAtlasTexture GetTexture;
};

// The names of the localised atlases, one a line.
HashSet<std::string> ReadAtlasData(const std::string& path) {
    HashSet<std::string> names(Present);
    // A file that cannot be opened yields no lines, so no atlas counts as localised.
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        std::string_view name = Trim(line);
        if (!name.empty() && name[0] != '#') names.Add(std::string(name));
    }
    return names;
}

}  // namespace

void LocalizeAtlasManager::Init(GetLocalizeAtlasTexture getTexture) {
    LocalizeAtlases& atlases = Engine::Get<LocalizeAtlases>();
    atlases.AtlasData = ReadAtlasData(Engine::AssetPath("localizeatlases.txt"));
    atlases.GetTexture = std::move(getTexture);
    // Set last, so that SetAtlas finds the names and the loader in place.
    Engine::Get<Atlases>().SpriteWoke = SetAtlas;
}

void LocalizeAtlasManager::SetAtlas(const Sprite& sprite) {
    LocalizeAtlases& atlases = Engine::Get<LocalizeAtlases>();
    if (!atlases.AtlasData.Contains(sprite.Atlas())) return;
    Material& material = Engine::Get<Atlases>().MaterialOf(sprite.Atlas());
    // An atlas that has its texture is done. After a failed load the next sprite tries again.
    if (material.MainTexture()) return;
    if (auto texture = atlases.GetTexture(sprite.Atlas()))
        material.SetMainTexture(std::move(texture));
    else
        Log::Once(LogLevel::Warning, "the atlas " + sprite.Atlas() + " has no picture in this language");
}

}  // namespace vyr
