/*
 * Reads the list of known shaders and works out from a material's named values how a surface is
 * painted. What one multiplied colour can express goes into Tint; turned hues, greys, inversion,
 * whitening and a pasted face need new pixels, which Apply makes. GetPaint joins both for the main
 * texture. Apply keeps its last result and Place drops it, so values have to be changed through
 * Place.
 */
#include "engine/world/Material.h"

#include <fstream>
#include <glm/common.hpp>
#include <map>

#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "engine/Engine.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"

namespace engine {

// Reads the file once, when it is made; if that is missing the list stays empty. Blank lines and
// those that begin with # are skipped, and a name listed twice has one entry. Entries of a map
// don't move, so pointers from Find last as long as the list.
class ShaderList : public Service {
  public:
    ShaderList() {
        std::string path = Engine::AssetPath("shaders.txt");
        std::ifstream file(path);
        if (!file) Log::Warning("No file " + path);
        std::string line;
        while (std::getline(file, line)) {
            std::string name(Trim(line));
            if (!name.empty() && name[0] != '#') _shaders[name]._name = name;
        }
    }
    const Shader* Find(std::string_view name) const {
        auto found = _shaders.find(name);
        return found == _shaders.end() ? nullptr : &found->second;
    }

  private:
    std::map<std::string, Shader, std::less<>> _shaders;
};

const Shader* Shader::Find(std::string_view name) {
    const Shader* shader = Engine::Get<ShaderList>().Find(name);
    if (!shader) Log::Once(LogLevel::Warning, "No shader " + std::string(name));
    return shader;
}

const Material::Value* Material::Find(std::string_view name) const {
    auto found =
        std::find_if(_values.begin(), _values.end(), [&](const Value& value) { return value.Name == name; });
    return found == _values.end() ? nullptr : &*found;
}

// Gives the value to write to, adding it if it is new. The kept picture is dropped first, since it
// may depend on the value. The reference holds only until another value is added, as the vector
// may then move.
Material::Value& Material::Place(std::string_view name) {
    _applied = _appliedTo = nullptr;
    if (const Value* value = Find(name)) return const_cast<Value&>(*value);
    return _values.emplace_back(Value{std::string(name)});
}

glm::vec4 Material::GetVector(std::string_view name) const {
    const Value* value = Find(name);
    return value ? value->Numbers : glm::vec4(0.0f);
}

Color Material::GetColor(std::string_view name) const {
    const Value* value = Find(name);
    if (!value) return {};
    return {value->Numbers.x, value->Numbers.y, value->Numbers.z, value->Numbers.w};
}

std::shared_ptr<const Texture> Material::GetTexture(std::string_view name) const {
    const Value* value = Find(name);
    return value ? value->Picture : nullptr;
}

// An equal value is left alone, so setting the same numbers again doesn't make Apply paint anew. A
// new name is added even with zeros, because Has tells it from an unset one.
void Material::SetVector(std::string_view name, glm::vec4 value) {
    const Value* old = Find(name);
    if (!old || old->Numbers != value) Place(name).Numbers = value;
}

void Material::SetTexture(std::string_view name, std::shared_ptr<const Texture> texture) {
    const Value* old = Find(name);
    if (!old || old->Picture != texture) Place(name).Picture = std::move(texture);
}

Color Material::Tint() const {
    Color tint;
    for (const char* name : {"_Color", "_TintColor", "_MainTint"}) tint = tint * GetColor(name);
    // An unset number reads as 0, so without Has a material lacking these values would be
    // invisible or black.
    if (Has("_Alpha")) tint.a *= std::clamp(GetFloat("_Alpha"), 0.0f, 1.0f);
    if (Has("_Brightness")) {
        float brightness = std::max(GetFloat("_Brightness"), 0.0f);
        tint.r *= brightness, tint.g *= brightness, tint.b *= brightness;
    }
    return tint;
}

// Gathers all changes in one matrix, each step working on the rows left by those before: hue,
// grey, inverse, white. White comes last, so a "_ColorProgress" of 1 gives white whatever the
// others say.
Material::ColorChange Material::GetColorChange() const {
    glm::vec4 rows[3] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}};
    bool isNone = true;
    auto mixWith = [&](float amount, const glm::vec4(&other)[3]) {
        if (amount == 0) return;
        isNone = false;
        for (int i = 0; i < 3; ++i) rows[i] = glm::mix(rows[i], other[i], amount);
    };
    // Whole turns change nothing and are skipped. For 1/3 the cosine is -0.5, so same and next are
    // 0 and last is 1: red becomes green, green blue, and blue red. The three add up to 1, which
    // keeps greys as they are.
    if (float hue = GetFloat("_Hue"); hue != std::floor(hue)) {  // a turn about the greys
        isNone = false;
        float angle = hue * 6.2831853f, same = (1 + 2 * std::cos(angle)) / 3,
              side = std::sin(angle) / std::sqrt(3.0f);
        float next = (1 - std::cos(angle)) / 3 - side, last = (1 - std::cos(angle)) / 3 + side;
        rows[0] = {same, next, last, 0}, rows[1] = {last, same, next, 0}, rows[2] = {next, last, same, 0};
    }
    glm::vec4 grey = rows[0] * 0.299f + rows[1] * 0.587f + rows[2] * 0.114f;
    mixWith(std::clamp(GetFloat("_Grayscale"), 0.0f, 1.0f), {grey, grey, grey});
    glm::vec4 one(0, 0, 0, 1);
    mixWith(std::clamp(GetFloat("_InvertColor"), 0.0f, 1.0f), {one - rows[0], one - rows[1], one - rows[2]});
    mixWith(std::clamp(GetFloat("_ColorProgress"), 0.0f, 1.0f), {one, one, one});
    return {{rows[0], rows[1], rows[2]}, isNone};
}

Color Material::Apply(Color color) const {
    ColorChange change = GetColorChange();
    glm::vec4 rgb(color.r, color.g, color.b, 1);
    auto row = [&](int i) { return std::clamp(glm::dot(change.Rows[i], rgb), 0.0f, 1.0f); };
    return change.IsNone ? color : Color{row(0), row(1), row(2), color.a};
}

// Gives back the picture itself if there is nothing to change. The face is pasted before the
// colours change, so it is recoloured too. Only one result is kept; applying another picture
// replaces it.
std::shared_ptr<const Texture> Material::Apply(const std::shared_ptr<const Texture>& picture) const {
    ColorChange change = GetColorChange();
    std::shared_ptr<const Texture> face = GetTexture("_FaceTex");
    glm::vec4 area = GetVector("_FaceRect");
    bool hasFace = face && area.z > area.x && area.w > area.y;
    if (!picture || (change.IsNone && !hasFace)) return picture;
    if (_appliedTo == picture) return _applied;

    int width = picture->Width(), height = picture->Height();
    auto result = std::make_shared<Texture>(width, height);  // a copy of a vector file would be drawn anew
    std::copy_n(picture->Pixels(), size_t(width) * size_t(height), result->Pixels());
    result->SetName(picture->Name());
    if (hasFace) {
        glm::vec4 box = area * glm::vec4(width, height, width, height);
        int left = std::max(int(box.x), 0), right = std::min(int(box.z), width);
        // The area counts from below, rows from above. With a height of 100 and 0.5 to 0.75 in y,
        // box.y is 50 and box.w 75, which covers rows 25 to 49.
        for (int y = std::max(int(height - box.w), 0); y < std::min(int(height - box.y), height); ++y) {
            int v = std::clamp(int((y - (height - box.w)) / (box.w - box.y) * face->Height()), 0,
                               face->Height() - 1);
            for (int x = left; x < right; ++x) {
                int u = std::clamp(int((x - box.x) / (box.z - box.x) * face->Width()), 0, face->Width() - 1);
                Texture::Pixel above = face->Row(v)[u], &below = result->Row(y)[x];
                // Two channels at a time, as parts of 255
                auto left = [rest = 255 - (above >> 24)](uint32_t two) {
                    // Divides by 255 with rounding, using shifts alone. A part of 200 with a rest
                    // of 128 gives 25600 + 128 = 25728; adding its upper byte, 100, makes 25828,
                    // and the shift leaves 100.
                    two = two * rest + 0x800080;
                    return (two + (two >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
                };
                below = above + (left(below & 0xFF00FF) | left(below >> 8 & 0xFF00FF) << 8);
            }
        }
    }
    if (!change.IsNone) {
        // Colours are multiplied by their opacity, so the constant is too.
        int rows[3][4];
        for (int i = 0; i < 3; ++i) {
            for (int j = 0; j < 4; ++j) rows[i][j] = int(std::lround(change.Rows[i][j] * 256));
        }
        for (Texture::Pixel *pixel = result->Pixels(), *end = pixel + size_t(width) * height; pixel != end;
             ++pixel) {
            // Results are held to a, not 255, since no channel may exceed its opacity. Inverting r
            // = 64 at a = 128 gives (-256 * 64 + 256 * 128) >> 8 = 64.
            int a = *pixel >> 24, r = *pixel >> 16 & 255, g = *pixel >> 8 & 255, b = *pixel & 255;
            if (a == 0) continue;
            auto row = [&](int i) {
                return uint32_t(std::clamp(
                    (rows[i][0] * r + rows[i][1] * g + rows[i][2] * b + rows[i][3] * a) >> 8, 0, a));
            };
            *pixel = uint32_t(a) << 24 | row(0) << 16 | row(1) << 8 | row(2);
        }
    }
    _appliedTo = picture;
    return _applied = std::move(result);
}

Paint Material::GetPaint() const {
    Paint paint;
    // The paint has a bare pointer: the picture is kept alive by the material's values or by
    // _applied.
    paint.Picture = Apply(MainTexture()).get();
    paint.Tint = paint.Picture ? Tint() : Apply(Tint());
    paint.UvScale = MainScale, paint.UvOffset = MainOffset;
    paint.HidesOthers = Queue < 3000 && paint.Tint.a >= 1;
    return paint;
}

}  // namespace engine
