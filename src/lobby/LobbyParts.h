// The screens of the lobby, and its popups that others open by their type.
#pragma once

namespace vyr {

void DefineLobbyScreens();

}  // namespace vyr
