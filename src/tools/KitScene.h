// All parts that the screens are made of, on one page: ./play --scene widgets
#pragma once

namespace vyr {

void DefineKitScene();

}  // namespace vyr
