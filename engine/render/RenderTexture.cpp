#include "engine/render/RenderTexture.h"

#include <GLES3/gl3.h>

namespace Engine {

Image RenderTarget::Read() const {
    Image image{width, height, std::vector<uint8_t>(size_t{4} * width * height)};
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    return image;
}

RenderTexture::~RenderTexture() {
    if (_framebuffer) glDeleteFramebuffers(1, &_framebuffer);
}

RenderTarget RenderTexture::Target() const {
    if (!_framebuffer) Make();
    return {_framebuffer, Width(), Height()};
}

void RenderTexture::Make() const {
    // The framebuffer that is bound now. It is bound again at the end, because a camera may be drawing on it.
    int current;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &current);
    Allocate(1);
    Fill(0, 0, Width(), Height(), std::vector<uint8_t>(size_t{4} * Width() * Height()).data());
    glGenFramebuffers(1, &_framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _name, 0);
    glBindFramebuffer(GL_FRAMEBUFFER, current);
}

}  // namespace Engine
