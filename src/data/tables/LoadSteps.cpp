/*
 * Builds the ordered list of steps that load the tables: the macros turn the entries of
 * LoadSteps.inc into LoadStep values that carry the names and the function to run. A step reads a
 * document, makes a table without one, links tables or calls a hook of the environment. The steps
 * keep the order of the .inc file.
 */
#include "data/tables/LoadSteps.h"

#include "core/common/CommonBases.h"
#include "core/common/Numbers.h"
#include "data/tables/AllTables.h"
#include "data/tables/InfoManager.h"
#include "data/tables/LoadRows.h"

namespace vyr {

namespace {

template <class T>
void MakeTable() {
    // The table is registered only after Init; if Init throws, Replace is not reached.
    auto table = std::make_shared<T>();
    table->Init();
    InfoManager::Replace<T>(std::move(table));
}

// A table that is only named yet is left out of the load.
template <class T, class Body>
constexpr auto Run(Body) -> decltype(LoadStep::Run) {
    // For a type that is only declared, sizeof fails the test, so Run becomes null and must be
    // checked before a call.
    if constexpr (requires { sizeof(T); }) {
        return [](const LoadStep& step, const XElement& category) { Body().template operator()<T>(step, category); };
    } else {
        return nullptr;
    }
}

// Links call the accessors by their plain names.
struct Steps : InfoManager {
    static std::vector<LoadStep> Make();
};

// Drops the last four characters: MyRoomInfo gives the element MyRoom and the file myroom.
std::string ElementOf(std::string_view className) { return std::string(className.substr(0, className.size() - 4)); }
std::string FileOf(std::string_view className) { return ToLower(ElementOf(className)); }

// A generic lambda keeps T dependent, so its body is not instantiated for a type that is only
// declared. It must capture nothing, since Run creates it anew with Body().
#define STEP(...) []<class T>(const LoadStep& step, const XElement& category) { __VA_ARGS__; }

std::vector<LoadStep> Steps::Make() {
    return {
#define CONSTANTS(source, name) \
    {#name, "", "constant", TableSource::source, false, "", Run<vyr::name>(STEP(T::Init(category)))},
#define ROWS(source, property, name) \
    {#property, ElementOf(#name), FileOf(#name), TableSource::source, false, "", Run<vyr::name>(STEP(Replace(LoadRows<T>(step.Name, step.Element, category))))},
#define OPTIONAL_ROWS(source, property, name) \
    {#property, ElementOf(#name), FileOf(#name), TableSource::source, true, "", Run<vyr::name>(STEP(Replace(LoadRows<T>(step.Name, step.Element, category))))},
#define DOCUMENT(source, name) \
    {#name, "", FileOf(#name), TableSource::source, false, "", Run<vyr::name>(STEP(Replace<T>(std::make_shared<T>(category))))},
#define LINK(name, operation, ...) \
    {#name "." #operation, "", "", TableSource::None, false, #__VA_ARGS__, Run<vyr::name>(STEP(T::operation(__VA_ARGS__)))},
#define MADE(name) {#name, "", FileOf(#name), TableSource::None, false, "", Run<vyr::name>(STEP(MakeTable<T>()))},
#define HOOK(name)                                      \
    {#name, "", "", TableSource::None, false, "", \
     [](const LoadStep&, const XElement&) { if (Environment().Init##name) Environment().Init##name(); }},
#include "data/tables/LoadSteps.inc"
    };
}

}  // namespace

std::span<const LoadStep> LoadSteps() {
    // Built on the first call and kept, so the returned span stays valid afterwards.
    static const std::vector<LoadStep> steps = Steps::Make();
    return steps;
}

}  // namespace vyr
