/*
 * Keeps one material for each atlas name, made when first asked for.
 */
#include "engine/widgets/Atlases.h"

namespace engine {

Material& Atlases::MaterialOf(std::string_view atlas) {
    auto found = _materials.find(atlas);
    return found != _materials.end() ? found->second : _materials[std::string(atlas)];
}

}  // namespace engine
