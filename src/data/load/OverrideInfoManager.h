// Changes to rows of the tables that the server sends after a login. The newest set counts, and a new login
// begins without any.
#pragma once
#include "data/tables/OverrideInfoUnit.h"

namespace vyr::OverrideInfoManager {

void InitForLogin();
// A record of a unit that the tables lack is skipped. What is looked up by the shown units is built anew.
void SetOverrideInfos(const List<std::shared_ptr<OverrideInfoUnit>>& overrideInfos);

}  // namespace vyr::OverrideInfoManager
