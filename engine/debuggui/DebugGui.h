#pragma once

#include <deque>
#include <memory>

#include "engine/platform/Input.h"
#include "engine/render/DrawList.h"
#include "engine/render/Texture.h"

struct ImGuiContext;

namespace Engine {

// Runs Dear ImGui with the engine's input and drawing. ImGui's points are pixels from the upper left of the
// screen, and its texture ids are addresses of Textures. Only one DebugGui may exist at a time.
class DebugGui {
  public:
    static constexpr float kFontSize = 12;  // before BeginFrame scales it

    explicit DebugGui(std::string fontFile);  // the bytes of a TrueType font
    DebugGui(const DebugGui&) = delete;
    ~DebugGui();

    // Call ImGui only between BeginFrame and EndFrame. `scale` applies to ImGui's font and distances.
    void BeginFrame(float scale);
    void EndFrame();
    // Call this instead of BeginFrame and EndFrame if a frame has no ImGui windows. It tells ImGui that the
    // pointer and all keys have been released.
    void SkipFrame();

    void Draw();  // draws the last ImGui frame over everything on the screen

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
