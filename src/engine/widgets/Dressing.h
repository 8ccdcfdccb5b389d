// What a layout file says about the look of one object: the ground and letters of its style, its caption and
// sign. What that needs is added to the object.
#pragma once
#include <glm/vec2.hpp>
#include <string>

#include "engine/widgets/Styles.h"

namespace engine {

class LayoutNode;
class Object;

// The letters of those that have no style themselves: they look as what they stand in.
struct Letters {
    Style Look;
    bool IsCentered = false;
};

struct Dressed {
    glm::vec2 Size{-1};  // that its style or kind brings along; below 0: undecided
    Letters Inner;       // for what stands in it
    // Made for it: they stand in the object, save the ground of what can't have one itself, which lies below
    // it.
    Object* Ground = nullptr;
    Object* Sign = nullptr;
    Object* Caption = nullptr;
};

// Objects that only the layout knows of, and those made here, bear this tag.
inline constexpr const char* OrnamentTag = "ornament";
Object& MakeOrnament(Object& parent, std::string name, const LayoutNode* node);
Object* FindOrnament(const Object& parent, std::string_view name, const LayoutNode* node);

// While Authored reads the layout of the object. Without isNew nothing is changed that is there. The top of
// what is laid out can have nothing beside it.
Dressed Dress(Object& object, const Letters& around, bool isNew, bool isTop);

}  // namespace engine
