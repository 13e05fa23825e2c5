#pragma once

#include <memory>
#include <string>

#include "engine/math/Color.h"
#include "engine/math/Vector4.h"

namespace Engine {

class Texture;

// Values for all shaders that have a uniform of this name and kind; they last until they are set again. The
// shaders stand in ShaderProgram.cpp: so far they know the colour "_WorldTint", which multiplies all that
// cameras draw.
namespace ShaderGlobals {

void Set(const std::string& name, float value);
void Set(const std::string& name, Vector4 value);
void Set(const std::string& name, Color value);
void Set(const std::string& name, std::shared_ptr<const Texture> value);

// Gives them to the program of OpenGL that is in use.
void Apply(unsigned program);

}  // namespace ShaderGlobals
}  // namespace Engine
