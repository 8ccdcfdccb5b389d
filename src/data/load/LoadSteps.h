// The steps of the full load as data; LoadSteps.inc tells what they are.
#pragma once
#include <span>
#include <string>

#include "core/common/XElement.h"

namespace vyr {

enum class TableSource { None, Common, Client };  // the folder of assets whose document a step reads

struct LoadStep {
    std::string Name;     // the property, or what is called
    std::string Element;  // the name of a row's element: "Unit"
    std::string File;     // the same in small letters: the name of the document
    TableSource Source = TableSource::None;
    bool IsOptional = false;  // may lack its document
    std::string Tables;       // of a link: those that it is given
    void (*Run)(const LoadStep& step, const XElement& category);
};

std::span<const LoadStep> LoadSteps();

}  // namespace vyr
