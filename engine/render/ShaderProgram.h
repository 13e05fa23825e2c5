#pragma once

#include "engine/math/Matrix4.h"
#include "engine/render/DrawList.h"

namespace Engine::ShaderProgram {

// Makes OpenGL draw with this shader and this fade from now on. Texture units 0 and 1 are for the style's
// texture and colour map.
void Use(Shader shader, const EdgeFade& fade, const Matrix4& viewProjection, DrawnBy drawnBy);

}  // namespace Engine::ShaderProgram
