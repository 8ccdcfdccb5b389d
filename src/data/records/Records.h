// Ties the records into the tables and packets that make them by their type. Call it once at the start.
#pragma once

namespace vyr {

void InitRecords();

}  // namespace vyr
