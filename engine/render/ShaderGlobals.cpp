#include "engine/render/ShaderGlobals.h"

#include <GLES3/gl3.h>

#include <map>
#include <variant>

#include "engine/render/Texture.h"

namespace Engine::ShaderGlobals {
namespace {

using TexturePointer = std::shared_ptr<const Texture>;

constexpr int kFirstUnit = 2;  // texture units 0 and 1 are for the textures of a DrawStyle

// Never freed. When the program ends, the textures in it are deleted together with OpenGL's context.
auto& globals = *new std::map<std::string, std::variant<float, Vector4, TexturePointer>>{
    {"_WorldTint", Vector4{1, 1, 1, 1}}};

}  // namespace

void Set(const std::string& name, float value) { globals[name] = value; }
void Set(const std::string& name, Vector4 value) { globals[name] = value; }
void Set(const std::string& name, Color value) {
    globals[name] = Vector4{value.r, value.g, value.b, value.a};
}
void Set(const std::string& name, TexturePointer value) { globals[name] = std::move(value); }

void Apply(unsigned program) {
    int unit = kFirstUnit;
    for (const auto& [name, value] : globals) {
        int location = glGetUniformLocation(program, name.c_str());
        if (location < 0) continue;
        if (const auto* number = std::get_if<float>(&value)) {
            glUniform1f(location, *number);
        } else if (const auto* vector = std::get_if<Vector4>(&value)) {
            glUniform4f(location, vector->x, vector->y, vector->z, vector->w);
        } else if (const auto& texture = std::get<TexturePointer>(value)) {
            texture->Bind(unit);
            glUniform1i(location, unit++);
        }
    }
}

}  // namespace Engine::ShaderGlobals
