/*
 * Looks up layout values by key in the scope that Builder has open, and parses them to the type of
 * the default. A missing key quietly gives the default; text that does not parse gives it too, but
 * is logged. Without an open scope each key counts as missing.
 */
#include "engine/Authored.h"

#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "engine/Builder.h"

namespace engine {

namespace {

struct Found {
    const LayoutNode* Node = nullptr;
    const std::string* Text = nullptr;
};

Found Find(const char* key) {
    if (const LayoutScope* scope = Builder::Scope()) {
        // The first node that has the key wins, so nodes further ahead in the scope override later
        // ones.
        for (const LayoutNode* node : *scope) {
            if (const std::string* text = node->Find(key)) return {node, text};
        }
    }
    return {};
}

template <class T, class Read>
T ReadOr(const char* key, T value, Read read) {
    Found found = Find(key);
    if (!found.Text) return value;
    std::optional<T> result = read(*found.Text);
    if (!result) LogBadAuthored(key);
    return result.value_or(value);
}

template <class V>
std::optional<V> ReadVector(std::string_view text) {
    V vector{0.0f};
    for (int i = 0; i < vector.length(); i++) {
        text = Trim(text);
        size_t end = std::min(text.find(' '), text.size());
        std::optional<float> number = TryParseFloat<float>(text.substr(0, end));
        if (!number) return std::nullopt;
        vector[i] = *number;
        text.remove_prefix(end);
        // The vector starts at zero, so "10 20" read as a vec3 gives (10, 20, 0).
        if (i == 1 && Trim(text).empty()) return vector;  // two numbers do for a place in a picture
    }
    // Text left over after the last number spoils the whole value: "1 2 3" is no vec2.
    if (!Trim(text).empty()) return std::nullopt;
    return vector;
}

}  // namespace

std::optional<std::string> FindAuthored(const char* key) {
    Found found = Find(key);
    return found.Text ? std::optional(*found.Text) : std::nullopt;
}

void LogBadAuthored(const char* key) {
    // Searches again to learn which node holds the text; if none does, nothing is logged.
    Found found = Find(key);
    if (found.Node) Log::Error(found.Node->Where + ": " + key + " can't be \"" + *found.Text + "\"");
}

float Authored(const char* key, float value) {
    return ReadOr(key, value, [](const std::string& text) { return TryParseFloat<float>(text); });
}
int Authored(const char* key, int value) {
    return ReadOr(key, value, [](const std::string& text) { return TryParseInteger<int>(text); });
}
bool Authored(const char* key, bool value) {
    return ReadOr(key, value, [](const std::string& text) { return TryParseBool(text); });
}
std::string Authored(const char* key, const char* value) { return FindAuthored(key).value_or(value); }
glm::vec2 Authored(const char* key, glm::vec2 value) { return ReadOr(key, value, ReadVector<glm::vec2>); }
glm::vec3 Authored(const char* key, glm::vec3 value) { return ReadOr(key, value, ReadVector<glm::vec3>); }

}  // namespace engine
