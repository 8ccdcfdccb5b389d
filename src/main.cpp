#include <cstdio>
#include <string>
#include <vector>

#include "core/common/Errors.h"
#include "engine/Program.h"
#include "engine/widgets/WidgetScene.h"

static std::string DefineScenes() {
    engine::DefineWidgetScene();
    return "widgets";
}

int main(int count, char** values) {
    std::vector<std::string> arguments(values + 1, values + count);
    for (const std::string& argument : arguments) {
        if (argument != "--help") continue;
        std::fputs(engine::ProgramOptions::Help(), stdout);
        return 0;
    }
    try {
        return engine::RunProgram(engine::ProgramOptions::Parse(arguments), "Volleyball clubs", DefineScenes);
    } catch (const engine::ArgumentError& error) {
        std::fprintf(stderr, "%s\n%s", error.what(), engine::ProgramOptions::Help());
        return 2;
    }
}
