/*
 * Gives the picture for a script's name and, where needed, the face to lay over it. What the
 * resources lack is drawn instead, and both kinds go through the same cache under their file name.
 * The places of faces are read at the first face that needs one and then kept beside the cache.
 * Clear drops both, so the next Get starts afresh.
 */
#include "story/player/DialoguePictures.h"

#include "core/client/VyrCachedObject.h"
#include "core/common/Log.h"
#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "engine/Engine.h"
#include "engine/draw/Texture.h"
#include "story/player/DialogueFigures.h"
#include "ui/ResourceManager.h"

namespace vyr::DialoguePictures {

namespace {

using TexturePtr = std::shared_ptr<const Texture>;

struct Loaded {
    TexturePtr Picture;
    // Tells Get that the figure was drawn, so a face must not be laid over it.
    bool IsDrawn = false;
};

Loaded Load(const std::string& fileName) {
    std::shared_ptr<Texture> picture = ResourceManager::GetDialogueTexture(fileName), drawn;
    // A placeholder counts as missing. If nothing can be drawn either, the placeholder stays.
    if (!picture || picture->IsPlaceholder()) drawn = DrawDialogueFigure(fileName);
    if (drawn) picture = drawn;
    if (picture) picture->SetName(fileName);
    return {picture, drawn != nullptr};
}

// Stories show the same few people and places again and again.
struct Album : Service {
    static constexpr int MostPictures = 30;
    VyrCachedObject<std::string, Loaded> Pictures{MostPictures, Load};
    std::optional<Dict<std::string, glm::vec2>> Faces;
};

}  // namespace

// An error in the data is logged and ends the reading; the places found before it are still
// returned.
Dict<std::string, glm::vec2> ReadFacePlaces() {
    Dict<std::string, glm::vec2> places(Present);
    try {
        XCategory category = InfoManager::GetDialogueXml("dialogueunit");
        for (XElement e : category.Elements("DialogueUnit"))
            places.Set(GetString(e, "FileName"), {GetFloat(e, "X"), GetFloat(e, "Y")});
    } catch (const Error& error) {
        Log::Error(error.what());
    }
    return places;
}

// A face lies over a picture by the same artist. Who is drawn has it in his picture.
Shown Get(const std::string& fileName, int32_t faceId) {
    if (fileName.empty()) return {};
    Album& album = Engine::Get<Album>();
    Loaded whole = album.Pictures.Get(fileName);
    // Face 5 of unit_101 is looked up as unit_101_5; zero and less ask for no face.
    Loaded face = faceId > 0 ? album.Pictures.Get(fileName + "_" + std::to_string(faceId)) : Loaded();
    if (whole.IsDrawn && face.IsDrawn) return {face.Picture};
    // A drawn half and a loaded half do not fit together, so the whole picture is shown without a
    // face.
    if (whole.IsDrawn || face.IsDrawn || !face.Picture || face.Picture->IsPlaceholder())
        return {whole.Picture};
    if (!album.Faces) album.Faces = ReadFacePlaces();
    const glm::vec2* place = album.Faces->Find(fileName);
    // Without an entry the face lies on the middle of the picture.
    return {whole.Picture, face.Picture, place ? *place : glm::vec2(0)};
}

void Clear() {
    Engine::Get<Album>().Pictures.Clear();
    Engine::Get<Album>().Faces.reset();
}

}  // namespace vyr::DialoguePictures
