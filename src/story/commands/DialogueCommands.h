// What the data of a story's script do while they are played. A command is a function for its kind of data:
//
//     Routine PlayData(DialogueManager& player, const DialogueInfo::TouchData* data) {
//         while (!player.WasTouched()) co_await NextFrame();
//     }
//
// - It begins when the one before has ended, and the next one begins when its routine ends: what it does not
//   wait for goes on beside. So a command that has nothing to wait for ends in the same frame.
// - It is stopped wherever it waits when the player skips the story or the script goes to another scene. What
//   it changes lies in the player's parts, which go with the player; script and data live as long as he.
// - While player.IsSkipping(), scaled time runs five times as fast. Nothing waits for the reader then.
// - One that throws is left out, with a line in the log, and the story goes on.
// GoToScene and SelectScene end their scene, and are played by the player himself.
#pragma once
#include "engine/Routine.h"
#include "engine/Tween.h"
#include "story/player/DialogueManager.h"
#include "story/script/DialogueInfo.h"

namespace vyr {

// ---- what they wait for ----

Wait EndOf(Tween change);
Wait PauseOf(const DialogueActions::BasicImageAction& pause);  // among the actions of a picture or text

// ---- all of them ----

// By its kind
Routine PlayData(DialogueManager& player, const DialogueInfo::Data* data);

// PictureCommands.cpp
Routine PlayData(DialogueManager& player, const DialogueInfo::ImageData* data);
Routine PlayData(DialogueManager& player, const DialogueInfo::DestroyImageData* data);
// SpeechCommands.cpp
Routine PlayData(DialogueManager& player, const DialogueInfo::ChatData* data);
Routine PlayData(DialogueManager& player, const DialogueInfo::TouchData* data);
// TextCommands.cpp
Routine PlayData(DialogueManager& player, const DialogueInfo::TextData* data);
Routine PlayData(DialogueManager& player, const DialogueInfo::DestroyTextData* data);
// StageCommands.cpp
Routine PlayData(DialogueManager& player, const DialogueInfo::DelayData* data);
Routine PlayData(DialogueManager& player, const DialogueInfo::ScreenData* data);
Routine PlayData(DialogueManager& player, const DialogueInfo::ShakeData* data);
Routine PlayData(DialogueManager& player, const DialogueInfo::EmoticonData* data);
Routine PlayData(DialogueManager& player, const DialogueInfo::SoundData* data);
Routine PlayData(DialogueManager& player, const DialogueInfo::DragStartData* data);
Routine PlayData(DialogueManager& player, const DialogueInfo::DragEndData* data);
Routine PlayData(DialogueManager& player, const DialogueInfo::ZoomData* data);
// MovieCommand.cpp
Routine PlayData(DialogueManager& player, const DialogueInfo::MovieData* data);

}  // namespace vyr
