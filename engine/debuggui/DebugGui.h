#pragma once

#include <deque>
#include <memory>

#include "engine/platform/Input.h"
#include "engine/render/DrawList.h"
#include "engine/render/Texture.h"

struct ImGuiContext;

namespace Engine {

// Dear ImGui on the engine's input and drawing. Its points are pixels from the upper left of the screen, and
// its texture ids are addresses of Textures. There is one at a time.
class DebugGui {
  public:
    static constexpr float kFontSize = 12;  // before it is scaled

    explicit DebugGui(std::string fontFile);  // the bytes of a TrueType font
    DebugGui(const DebugGui&) = delete;
    ~DebugGui();

    // ImGui may be called between the two. `scale` is that of its font and its distances.
    void BeginFrame(float scale);
    void EndFrame();
    // In place of them, for a frame without windows: it forgets what is held.
    void SkipFrame();

    void Draw();  // the last frame, over all that is on the screen

    static bool IsPointerHeld();

  private:
    void SetScale(float scale);
    void HandOverInput();

    ImGuiContext* _context;
    std::string _fontFile;
    std::unique_ptr<Texture> _fontTexture;
    float _scale = 0;
    std::deque<InputEvent> _waitingInput;
    bool _hasFrame = false;
    DrawList _list;
};

}  // namespace Engine
