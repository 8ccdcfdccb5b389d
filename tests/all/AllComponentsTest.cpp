// Builds every component of the game once, with all that it declares and what its layout file says. A class
// whose functions are not all written yet shows here as an undefined symbol.
#include "Interface.h"
#include "core/common/Log.h"
#include "engine/Component.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"

#define COMPONENT_CLASS(scope, name) \
    namespace scope {                \
    class name;                      \
    }
#include "AllComponents.inc"
#undef COMPONENT_CLASS

using namespace vyr;

namespace {

#define COMPONENT_CLASS(scope, name) &TypeOf<scope::name>,
constexpr TypeGetter all[] = {
#include "AllComponents.inc"
};

struct AllComponentsTest : InterfaceTest {};

TEST_F(AllComponentsTest, CanBeBuilt) {
    Log::SetQuiet(true);
    Log::Clear();
    for (TypeGetter type : all) {
        if (!type().Make) continue;
        SCOPED_TRACE(type().Name);
        EXPECT_NO_THROW(GetTemplate(type()));
    }
    for (const Log::Line& line : Log::Lines()) {
        if (line.Level == LogLevel::Error) ADD_FAILURE() << line.Text;
    }
}

}  // namespace
