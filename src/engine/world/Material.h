// How the surface of something looks: a shader and its values by name.
//
// All shaders draw alike here. They react to "_Color", "_TintColor" and "_MainTint" (multiplied), "_Alpha",
// "_ColorProgress" (towards white), "_Brightness", "_InvertColor", "_Hue" and "_Grayscale", and to "_FaceTex"
// in
// "_FaceRect" (lowest and highest texture place). Other values are only kept.
#pragma once
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Color.h"

namespace engine {

class Texture;
struct Paint;

class Shader {
  public:
    const std::string& Name() const { return _name; }
    // Those listed in assets/shaders.txt; none for others, which is logged once.
    static const Shader* Find(std::string_view name);

  private:
    friend class ShaderList;
    std::string _name;
};

class Material {
  public:
    explicit Material(const Shader* shader = nullptr) : _shader(shader) {}  // copies have the same values

    const Shader* GetShader() const { return _shader; }
    void SetShader(const Shader* shader) { _shader = shader; }

    static constexpr int DefaultQueue = 2000;
    int Queue = DefaultQueue;
    glm::vec2 MainScale{1.0f}, MainOffset{0.0f};  // of the main texture

    // Names as in "_Alpha". What was never set is 0, white, or no texture.
    float GetFloat(std::string_view name) const { return GetVector(name).x; }
    Color GetColor(std::string_view name) const;
    glm::vec4 GetVector(std::string_view name) const;
    std::shared_ptr<const Texture> GetTexture(std::string_view name) const;
    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    void SetFloat(std::string_view name, float value) { SetVector(name, {value, 0, 0, 0}); }
    void SetColor(std::string_view name, Color value) {
        SetVector(name, {value.r, value.g, value.b, value.a});
    }
    void SetVector(std::string_view name, glm::vec4 value);
    void SetTexture(std::string_view name, std::shared_ptr<const Texture> texture);
    std::shared_ptr<const Texture> MainTexture() const { return GetTexture("_MainTex"); }
    void SetMainTexture(std::shared_ptr<const Texture> texture) {
        SetTexture("_MainTex", std::move(texture));
    }

    // For those who draw: one colour over all, and the picture with what a colour alone can't say.
    Color Tint() const;
    std::shared_ptr<const Texture> Apply(const std::shared_ptr<const Texture>& picture) const;
    Color Apply(Color color) const;  // the same for what has no picture
    Paint GetPaint() const;          // of its main texture; valid as long as nothing is set

  private:
    struct Value {
        std::string Name;
        glm::vec4 Numbers{0.0f};
        std::shared_ptr<const Texture> Picture;
    };
    // Red, green and blue each from all three and a constant.
    struct ColorChange {
        glm::vec4 Rows[3];
        bool IsNone;
    };

    const Value* Find(std::string_view name) const;
    Value& Place(std::string_view name);
    ColorChange GetColorChange() const;

    const Shader* _shader;
    std::vector<Value> _values;
    // The last picture that Apply made, and of what.
    mutable std::shared_ptr<const Texture> _applied, _appliedTo;
};

}  // namespace engine
