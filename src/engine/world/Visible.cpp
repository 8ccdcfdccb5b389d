/*
 * Each Visible enters itself in one shared list when it is made and leaves it when destroyed.
 */
#include "engine/world/Visible.h"

#include "engine/Component.h"

namespace engine {

std::vector<Visible*> Visible::_all;

Visible::Visible(Component& self) : _self(self) { _all.push_back(this); }
Visible::~Visible() { std::erase(_all, this); }

// Worked out at each call, so a change of layer counts from then on; layer 5 gives 32.
uint32_t Visible::Layers() const { return 1u << _self.GetObject()->Layer(); }

}  // namespace engine
