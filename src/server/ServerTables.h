// Reads each document of assets/Server as the server does, one after the other: for the check of the tables.
#pragma once
#include <functional>
#include <string>

namespace vyr {

void ReadServerTables(void (*check)(const std::string& file, const std::function<void()>& read));

}  // namespace vyr
