#include "story/commands/DialogueCommands.h"

namespace vyr {

Routine PlayData(DialogueManager&, const DialogueInfo::MovieData*) { co_return; }

}  // namespace vyr
