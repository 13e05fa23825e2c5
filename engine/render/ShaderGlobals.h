#pragma once

#include <memory>
#include <string>

#include "engine/math/Color.h"
#include "engine/math/Vector4.h"

namespace Engine {

class Texture;

// Values for the uniforms of shaders. Set gives the value to the uniform of this name and type in all shaders
// that have one. The shaders are in ShaderProgram.cpp. So far, the only uniform to set is "_WorldTint", a
// colour that tints what cameras draw.
namespace ShaderGlobals {

void Set(const std::string& name, float value);
void Set(const std::string& name, Vector4 value);
void Set(const std::string& name, Color value);
void Set(const std::string& name, std::shared_ptr<const Texture> value);

// Copies the global values to the uniforms of this shader program, which must be in use.
void Apply(unsigned program);

}  // namespace ShaderGlobals
}  // namespace Engine
