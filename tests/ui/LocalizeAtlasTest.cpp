/*
 * Checks that waking sprites bring in the picture of the current language for the atlases named in
 * a list file, and only for those. The loader handed to Init stands in for the real pictures and
 * records each request, which shows how often an atlas is asked for.
 */
#include "ui/LocalizeAtlasManager.h"

#include <gtest/gtest.h>

#include <fstream>

#include "core/common/Log.h"
#include "engine/Engine.h"
#include "engine/Object.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Atlases.h"
#include "engine/widgets/Sprite.h"

namespace vyr {
namespace {

using namespace engine;

struct LocalizeAtlases : testing::Test {
    static EngineOptions WithList() {
        // Has a remark and a name with spaces around it, so the reader must skip the one and trim
        // the other. It is written before the engine starts.
        std::ofstream(testing::TempDir() + "/localizeatlases.txt") << "# with words\ntitles\n signs \n";
        EngineOptions options;
        options.Assets = testing::TempDir();
        return options;
    }
    Engine program{WithList()};

    // What the atlas shows once a sprite of it has woken.
    std::string PictureOf(const std::string& atlas) {
        Object* object = Object::Create("sprite");
        // Switched off while the sprite is added, so that it wakes with its atlas already set.
        object->Off();
        object->AddComponent<Sprite>()->SetAtlas(atlas);
        object->On();
        auto texture = Engine::Get<Atlases>().MaterialOf(atlas).MainTexture();
        return texture ? texture->Name() : "none";
    }
};

TEST_F(LocalizeAtlases, GetThePictureOfTheLanguageOnce) {
    EXPECT_EQ(PictureOf("titles"), "none");  // nobody has said yet which language it is
    std::vector<std::string> loaded;
    LocalizeAtlasManager::Init([&](const std::string& atlas) {
        loaded.push_back(atlas);
        return atlas == "signs" ? nullptr : Texture::Placeholder(atlas + "_Jpn");
    });
    EXPECT_EQ(PictureOf("titles"), "titles_Jpn");
    EXPECT_EQ(PictureOf("titles"), "titles_Jpn");
    EXPECT_EQ(PictureOf("buttons"), "none");
    EXPECT_EQ(PictureOf("signs"), "none");
    // Titles was wanted twice but loaded once, and buttons is not in the list, so nobody asked for
    // it.
    EXPECT_EQ(loaded, (std::vector<std::string>{"titles", "signs"}));
    EXPECT_TRUE(Log::Contains("the atlas signs has no picture"));
}

}  // namespace
}  // namespace vyr
