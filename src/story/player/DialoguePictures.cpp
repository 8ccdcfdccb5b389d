#include "story/player/DialoguePictures.h"

#include "app/ResourceManager.h"
#include "core/client/VyrCachedObject.h"
#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "engine/Engine.h"
#include "engine/draw/Texture.h"

namespace vyr::DialoguePictures {

namespace {

using TexturePtr = std::shared_ptr<const Texture>;

TexturePtr Load(const std::string& fileName) {
    std::shared_ptr<Texture> picture = ResourceManager::GetDialogueTexture(fileName);
    if (picture) picture->SetName(fileName);
    return picture;
}

struct FacePlaces {
    Dict<std::string, glm::vec2> All{Present};
    FacePlaces() {
        XCategory category = InfoManager::GetDialogueXml("dialogueunit");
        if (!category) return;
        for (XElement e : category.Elements("DialogueUnit"))
            All.Set(GetString(e, "FileName"), {GetFloat(e, "X"), GetFloat(e, "Y")});
    }
};

// Stories show the same few people and places again and again.
struct Album : Service {
    static constexpr int MostPictures = 12;
    VyrCachedObject<std::string, TexturePtr> Pictures{MostPictures, Load};
    std::optional<FacePlaces> Faces;
};

}  // namespace

TexturePtr Get(const std::string& fileName) {
    return fileName.empty() ? nullptr : Engine::Get<Album>().Pictures.Get(fileName);
}

glm::vec2 FacePlace(const std::string& fileName) {
    std::optional<FacePlaces>& faces = Engine::Get<Album>().Faces;
    if (!faces) faces.emplace();
    const glm::vec2* place = faces->All.Find(fileName);
    return place ? *place : glm::vec2(0);
}

void Clear() {
    Engine::Get<Album>().Pictures.Clear();
    Engine::Get<Album>().Faces.reset();
}

}  // namespace vyr::DialoguePictures
