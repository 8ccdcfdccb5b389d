/*
 * Turns names and table ids into resource paths and fetches the textures behind them. Each getter
 * builds its path and hands it to FindPicture, which makes null out of a placeholder, so a caller
 * has just one pointer to test.
 */
#include "lobby/myroom/RoomPictures.h"

#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/MyRoomFloorImgInfo.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Texture.h"
#include "ui/ResourceManager.h"

namespace vyr {

using RoomPictures::TexturePtr;

static TexturePtr FindPicture(const std::string& path) {
    TexturePtr picture = ResourceManager::GetResourceTexture(path);
    // A placeholder counts as nothing here; passed on, it would be drawn as if it were the real
    // picture.
    return picture && picture->IsPlaceholder() ? nullptr : picture;
}

std::string RoomPictures::PathOf(const std::string& name, bool isOnWall) {
    return (isOnWall ? "myroom_wall_atlas/" : "myroom_object_atlas/") + name;
}
TexturePtr RoomPictures::GetObjectSprite(const std::string& name) { return FindPicture(PathOf(name, false)); }
TexturePtr RoomPictures::GetWallSprite(const std::string& name) { return FindPicture(PathOf(name, true)); }
TexturePtr RoomPictures::GetExtra(const std::string& name) { return FindPicture("extra/" + name); }

TexturePtr RoomPictures::GetFloorTexture(int32_t floorImgId) {
    const MyRoomFloorImgInfo* info = InfoManager::MyRoomFloorImgInfos().Find(floorImgId);
    // A floor without a table row counts as odd: 5 tiles or no row give "odd", 4 tiles give
    // "even".
    bool isOdd = !info || info->TileCount % 2 == 1;
    return FindPicture(
        FormatText("MyRoomFloorTexture/myroomfloortexture_{0}_{1}", floorImgId, isOdd ? "odd" : "even"));
}

TexturePtr RoomPictures::GetSign(bool isForRent) {
    return FindPicture(isForRent ? "MyRoomFloorTexture/rent" : "MyRoomFloorTexture/sale");
}

TexturePtr RoomPictures::GetBackground(int32_t imgId, bool isFront) {
    return FindPicture(
        FormatText("MyRoomBackground/myroombackground_{0}_{1}", imgId, isFront ? "front" : "back"));
}

TexturePtr RoomPictures::GetCloud(int32_t imgId) {
    std::string path = FormatText("MyRoomBackground/myroombackground_{0}_cloud", imgId);
    // Drawings is asked first, so for a background without a cloud ResourceManager gets no
    // request.
    return Engine::Get<Drawings>().Find(path) ? FindPicture(path) : nullptr;
}

}  // namespace vyr
