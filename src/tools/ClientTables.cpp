/*
 * Turns InfoManager to its local tables and writes a changed table back. The load step of that
 * name reads the document as a test and also tells which file to write.
 */
#include "tools/ClientTables.h"

#include <algorithm>

#include "core/common/Files.h"
#include "data/load/InfoManager.h"
#include "data/load/LoadSteps.h"
#include "data/tables/GlobalInfo.h"

namespace vyr {

void UseOwnTables() {
    InfoManager::GlobalInfo().SetUseResourceType(UseResourceType::Local);
    InfoManager::SetSource(UseResourceType::Local);
}

void WriteClientTable(std::string_view table, const XDocument& document) {
    // The name must equal that of a load step.
    auto step = std::ranges::find(LoadSteps(), table, &LoadStep::Name);
    if (step == LoadSteps().end()) throw ArgumentError("there is no table " + std::string(table));
    step->Run(*step, document.Root());  // what the game can't read is an error before the file changes
    std::string text = document.ToString();
    WriteFile(InfoManager::GetClientXmlFullPath(step->File), BytesOf(text));
}

}  // namespace vyr
