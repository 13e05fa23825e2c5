#pragma once

#include "engine/math/Matrix4.h"
#include "engine/render/DrawList.h"

namespace Engine::ShaderProgram {

// Has OpenGL draw with this shader from now on. Textures 0 and 1 are the style's texture and colour map.
void Use(Shader shader, const Matrix4& viewProjection, DrawnBy drawnBy);

}  // namespace Engine::ShaderProgram
