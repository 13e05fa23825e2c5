#include "engine/render/ShaderProgram.h"

#include <GLES3/gl3.h>

#include <array>
#include <stdexcept>
#include <string>

#include "engine/render/ShaderGlobals.h"

namespace Engine {
namespace {

constexpr char kVertexShader[] = R"(#version 300 es
uniform mat4 viewProjection;
uniform bool isWorld;
uniform vec4 _WorldTint;
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uvOfVertex;
layout(location = 2) in vec4 colorOfVertex;
layout(location = 3) in vec4 extraOfVertex;
out vec2 uv;
out vec4 color;
out vec4 extra;

void main() {
    gl_Position = viewProjection * vec4(position, 1.0);
    uv = uvOfVertex;
    vec4 tinted = isWorld ? colorOfVertex * _WorldTint : colorOfVertex;
    color = vec4(tinted.rgb * tinted.a, tinted.a);
    extra = extraOfVertex;
}
)";

constexpr char kFragmentShaderStart[] = R"(#version 300 es
precision mediump float;
uniform sampler2D image;
uniform sampler2D colorMap;
uniform highp vec4 fade;  // the fields of EdgeFade, in their order
// Points of a texture need highp: many phones calculate mediump with 16 bits, which are too few to tell the
// pixels of a large atlas apart.
in highp vec2 uv;
in vec4 color;
in highp vec4 extra;
out vec4 pixel;

void main() {
    // With this bias, the half-size copy is used only if the image is drawn at less than half its size.
    vec4 texel = texture(image, uv, -0.6);
)";

// Indexed by Shader. All colours have been multiplied by their opacity.
constexpr const char* kFragmentShaders[] = {
    R"(pixel = texel * color;)",
    R"(pixel = texel * color + vec4(extra.rgb, 0.0) * texel.a * color.a;)",
    R"(float brightness = max(texel.r, max(texel.g, texel.b)) / max(texel.a, 0.001);
       highp vec2 place = vec2(mix(extra.x, extra.z, brightness), (extra.y + extra.w) / 2.0);
       pixel = textureLod(colorMap, place, 0.0) * texel.a * color;)",
};

constexpr char kFragmentShaderEnd[] = R"(
    if (fade.y > 0.0) pixel *= clamp((gl_FragCoord.y - fade.x) / fade.y, 0.0, 1.0);
    if (fade.w > 0.0) pixel *= clamp((fade.z - gl_FragCoord.y) / fade.w, 0.0, 1.0);
}
)";

unsigned Compile(GLenum kind, const std::string& source) {
    unsigned shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (!isCompiled) {
        char log[1000] = "";
        glGetShaderInfoLog(shader, sizeof log, nullptr, log);
        throw std::runtime_error("Can't compile a shader: " + std::string(log) + source);
    }
    return shader;
}

struct Program {
    unsigned name;
    int viewProjection, isWorld, fade;

    explicit Program(const char* fragmentShader) : name(glCreateProgram()) {
        glAttachShader(name, Compile(GL_VERTEX_SHADER, kVertexShader));
        glAttachShader(name, Compile(GL_FRAGMENT_SHADER, std::string(kFragmentShaderStart) + fragmentShader +
                                                             kFragmentShaderEnd));
        glLinkProgram(name);
        viewProjection = glGetUniformLocation(name, "viewProjection");
        isWorld = glGetUniformLocation(name, "isWorld");
        fade = glGetUniformLocation(name, "fade");
        glUseProgram(name);
        glUniform1i(glGetUniformLocation(name, "image"), 0);
        glUniform1i(glGetUniformLocation(name, "colorMap"), 1);
    }
};

}  // namespace

void ShaderProgram::Use(Shader shader, const EdgeFade& fade, const Matrix4& viewProjection, DrawnBy drawnBy) {
    static const Program programs[]{Program(kFragmentShaders[0]), Program(kFragmentShaders[1]),
                                    Program(kFragmentShaders[2])};
    const Program& program = programs[static_cast<int>(shader)];
    glUseProgram(program.name);
    glUniformMatrix4fv(program.viewProjection, 1, false, viewProjection.m);
    glUniform1i(program.isWorld, drawnBy == DrawnBy::Camera);
    glUniform4f(program.fade, fade.lowerEdge, fade.fromLower, fade.upperEdge, fade.fromUpper);
    ShaderGlobals::Apply(program.name);
}

}  // namespace Engine
