// What actions do to the pictures and texts on the stage of a story.
#pragma once
#include "engine/Tween.h"
#include "story/script/DialogueActions.h"

namespace vyr {

class TextObject;
class TextureObject;

// Begins the change, from what is there now: once, evenly and without delay. Commands may say otherwise.
Tween StartAction(TextureObject& image, const DialogueActions::BasicImageAction& action);
Tween StartAction(TextObject& text, const DialogueActions::BasicImageAction& action);

// What it leaves behind, at once.
void ShowEnd(TextureObject& image, const DialogueActions::IImageAction& action);
void ShowEnd(TextObject& text, const DialogueActions::IImageAction& action);

}  // namespace vyr
