/*
 * Makes the one list of load steps that InfoManager goes through. LoadSteps.inc is included with
 * its kinds of entries defined as macros, each of which writes one LoadStep: name, element, file,
 * source and a function that does the work. The order of the entries there is therefore the order
 * of a full load.
 */
#include "data/load/LoadSteps.h"

#include "core/common/CommonBases.h"
#include "core/common/Numbers.h"
#include "data/load/AllTables.h"
#include "data/load/InfoManager.h"
#include "data/load/LoadRows.h"

namespace vyr {

namespace {

template <class T>
void MakeTable() {
    // Init comes before Replace, so readers do not meet a half-made table, and the old one stays
    // if Init throws.
    auto table = std::make_shared<T>();
    table->Init();
    InfoManager::Replace<T>(std::move(table));
}

// Links call the accessors by their plain names.
struct Steps : InfoManager {
    static std::vector<LoadStep> Make();
};

std::string ElementOf(std::string_view className) {
    // Drops the last four letters: "UnitInfo" gives the element "Unit" and, through FileOf, the
    // file "unit".
    return std::string(className.substr(0, className.size() - 4));
}
std::string FileOf(std::string_view className) { return ToLower(ElementOf(className)); }

// The step and its category come in as parameters because these functions capture nothing. The
// dots let an operation with commas in it pass as one.
#define STEP(...) [](const LoadStep& step, const XElement& category) { __VA_ARGS__; }

// The file name "constant" is also how InfoManager::Clear finds the steps that it runs once more
// without a document.
std::vector<LoadStep> Steps::Make() {
    return {
#define CONSTANTS(source, name) \
    {#name, "", "constant", TableSource::source, false, "", STEP(vyr::name::Init(category))},
#define ROWS_STEP(source, property, name, isOptional) \
    {#property,                                       \
     ElementOf(#name),                                \
     FileOf(#name),                                   \
     TableSource::source,                             \
     isOptional,                                      \
     "",                                              \
     STEP(Replace(LoadRows<vyr::name>(step.Name, step.Element, category)))},
#define ROWS(source, property, name) ROWS_STEP(source, property, name, false)
#define OPTIONAL_ROWS(source, property, name) ROWS_STEP(source, property, name, true)
#define DOCUMENT(source, name) \
    {#name,                    \
     "",                       \
     FileOf(#name),            \
     TableSource::source,      \
     false,                    \
     "",                       \
     STEP(Replace<vyr::name>(std::make_shared<vyr::name>(category)))},
#define LINK(name, operation, ...) \
    {#name "." #operation,         \
     "",                           \
     "",                           \
     TableSource::None,            \
     false,                        \
     #__VA_ARGS__,                 \
     STEP(vyr::name::operation(__VA_ARGS__))},
#define MADE(name) {#name, "", FileOf(#name), TableSource::None, false, "", STEP(MakeTable<vyr::name>())},
#define HOOK(name)                                                         \
    {                                                                      \
#name, "", "", TableSource::None, false, "",                       \
            STEP(if (Environment().Init##name) Environment().Init##name()) \
    }                                                                      \
    ,
#include "data/load/LoadSteps.inc"
    };
}

}  // namespace

std::span<const LoadStep> LoadSteps() {
    // Made at the first call and then kept unchanged, so the spans handed out stay valid.
    static const std::vector<LoadStep> steps = Steps::Make();
    return steps;
}

}  // namespace vyr
