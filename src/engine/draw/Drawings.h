// The game's own pictures: art/FAMILY/NAME.svg (or .layers, see Drawing.h), beside the assets. The README there tells how they are named.
//
//   Engine::Get<Drawings>().Find("main/home_floor")
//   Engine::Get<Drawings>().Find("StackItemIcon/stackitemicon_101")   // the name that the tables give
#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Engine.h"

namespace engine {

class Drawing;

class Drawings : public Service {
  public:
    Drawings();

    // By the path below art, or below one of the families whose names are those of the tables and atlases.
    // Without one for the player's language, the one for all.
    std::shared_ptr<Drawing> Find(std::string_view name);

    void OnDraw() override;  // frees what has not been seen for long when much is kept

  private:
    std::string _folder;
    std::map<std::string, std::string, std::less<>> _paths;  // by each name that leads there
    std::map<std::string, std::shared_ptr<Drawing>> _drawings;
};

}  // namespace engine
