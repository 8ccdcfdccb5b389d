// The popups of the lobby that others open by their type.
#pragma once

namespace vyr {

void ProvideLobbyPopups();

}  // namespace vyr
