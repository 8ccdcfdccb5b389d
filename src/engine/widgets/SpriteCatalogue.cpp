/*
 * Reads natural sizes from a text file into a map and answers questions for them by name. Patterns
 * are stored as plain keys that end in *, so a search needs no matching, just one lookup for each
 * possible beginning of the name.
 */
#include "engine/widgets/SpriteCatalogue.h"

#include <fstream>

#include "core/common/Log.h"
#include "core/common/Numbers.h"

namespace engine {

// Adds to what is there: a name that comes again, in this file or a later one, takes the newest
// size. A bad line is logged with its number and the rest is still read.
void SpriteCatalogue::Read(const std::string& path) {
    std::ifstream file(path);
    if (!file) return Log::Once(LogLevel::Warning, path + " is missing: sprites have their default size");
    std::string line;
    for (int number = 1; std::getline(file, line); number++) {
        std::string_view text = Trim(line);
        if (text.empty() || text[0] == '#') continue;
        // Without "=" the position is npos. Held to the length of the text, it leaves the size
        // empty, where substr would otherwise throw.
        size_t equals = std::min(text.find('='), text.size());
        std::string_view name = Trim(text.substr(0, equals)),
                         size = Trim(text.substr(std::min(equals + 1, text.size())));
        size_t space = std::min(size.find(' '), size.size());
        std::optional<float> width = TryParseFloat<float>(size.substr(0, space)),
                             height = TryParseFloat<float>(size.substr(space));
        if (!name.empty() && width && height && *width > 0 && *height > 0) {
            _sizes[std::string(name)] = {*width, *height};
        } else {
            Log::Error(path + ":" + std::to_string(number) + ": \"" + std::string(text) +
                       "\" is no \"name = width height\"");
        }
    }
}

glm::vec2 SpriteCatalogue::SizeOf(std::string_view name) const {
    if (auto entry = _sizes.find(name); entry != _sizes.end()) return entry->second;
    // Runs from the whole name down to length 0, so the longest pattern wins and a lone "*" comes
    // last. For "ab" it tries "ab*", "a*" and "*". The count starts one too high because it drops
    // before the body runs.
    for (size_t length = name.size() + 1; length-- > 0;) {
        auto entry = _sizes.find(std::string(name.substr(0, length)) + '*');
        if (entry != _sizes.end()) return entry->second;
    }
    Log::Once(LogLevel::Warning, "sprite \"" + std::string(name) + "\" is not in the catalogue");
    return DefaultSize;
}

}  // namespace engine
