#include "engine/debuggui/DebugGui.h"

#include <GLES3/gl3.h>
#include <imgui.h>

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/math/Projection.h"
#include "engine/platform/Clipboard.h"
#include "engine/platform/Screen.h"

namespace Engine {

namespace {

#if IMGUI_VERSION_NUM < 18700  // Debian 12 has 1.86
constexpr ImGuiKey ImGuiMod_Ctrl = ImGuiKey_COUNT, ImGuiMod_Shift = ImGuiKey_COUNT + 1;

void AddKeyEvent(ImGuiIO& io, ImGuiKey key, bool isDown) {
    if (key < ImGuiKey_COUNT) io.KeyMap[key] = key;
    io.KeysDown[key] = isDown;
    io.KeyCtrl = io.KeysDown[ImGuiMod_Ctrl];
    io.KeyShift = io.KeysDown[ImGuiMod_Shift];
}
#else
void AddKeyEvent(ImGuiIO& io, ImGuiKey key, bool isDown) { io.AddKeyEvent(key, isDown); }
#endif

constexpr std::pair<ImGuiKey, Key> kKeys[] = {
    {ImGuiKey_LeftArrow, Key::Left},
    {ImGuiKey_RightArrow, Key::Right},
    {ImGuiKey_Home, Key::Home},
    {ImGuiKey_End, Key::End},
    {ImGuiKey_Backspace, Key::Backspace},
    {ImGuiKey_Delete, Key::Delete},
    {ImGuiKey_Enter, Key::Enter},
    {ImGuiKey_A, Key::A},
    {ImGuiKey_C, Key::C},
    {ImGuiKey_V, Key::V},
    {ImGuiKey_X, Key::X},
    {ImGuiKey_Z, Key::Z},
    {ImGuiMod_Ctrl, Key::LeftControl},
    {ImGuiMod_Ctrl, Key::RightControl},
    {ImGuiMod_Shift, Key::LeftShift},
    {ImGuiMod_Shift, Key::RightShift},
};

// The characters in ImGui's font: Latin, Cyrillic, punctuation from hyphens to the ellipsis, and "▶".
constexpr ImWchar kLetters[] = {0x20, 0xFF, 0x400, 0x45F, 0x2010, 0x2026, 0x25B6, 0x25B6, 0};

void ReleaseAll(ImGuiIO& io) {
    io.MouseDown[0] = false;
    for (auto [meaning, key] : kKeys)
        AddKeyEvent(io, meaning, false);
}

// Tells ImGui whether the key is down. Returns true if ImGui uses the key and did not know this yet.
bool SetKey(ImGuiIO& io, Key key, bool isDown) {
    const auto used = std::ranges::find(kKeys, key, &std::pair<ImGuiKey, Key>::second);
    if (used == std::end(kKeys)) return false;
    const bool hasChanged = ImGui::IsKeyDown(used->first) != isDown;
    AddKeyEvent(io, used->first, isDown);
    return hasChanged;
}

// Passes an event on to ImGui. Returns true if ImGui must run a frame before it gets the next event:
// otherwise the next event could undo this one, or the two would be applied in the wrong order.
bool Apply(const InputEvent& event, ImGuiIO& io) {
    using enum InputEvent::Kind;
    switch (event.kind) {
        case PointerDown:
        case PointerUp:
        case PointerMove:
            io.MousePos = {event.position.x, Screen::Height() - event.position.y};
            if (event.kind == PointerMove || event.button != InputEvent::kLeft) return false;
            io.MouseDown[0] = event.kind == PointerDown;
            return true;
        case Wheel:
            io.MouseWheel += event.wheel.y;
            return false;
        case KeyDown:
        case KeyUp:
            return SetKey(io, event.key, event.kind == KeyDown);
        case Text:
            io.AddInputCharactersUTF8(event.text.c_str());
            return true;
        case PointerCancel:
        case FocusLost:
        case Paused:
            io.MousePos = {-FLT_MAX, -FLT_MAX};  // moves the mouse away, so that the release clicks nothing
            ReleaseAll(io);
            return true;
        default:
            return false;
    }
}

Vertex ToVertex(const ImDrawVert& vertex) {
    const ImVec4 color = ImGui::ColorConvertU32ToFloat4(vertex.col);
    return {{vertex.pos.x, Screen::Height() - vertex.pos.y, 0},
            {vertex.uv.x, 1 - vertex.uv.y},
            {color.x, color.y, color.z, color.w},
            {}};
}

// Adds the triangles of one drawing command of ImGui to `list`. Copies only the vertices that the command
// uses, because `source` may be long.
void AddCommand(const ImDrawList& source, const ImDrawCmd& command, DrawList& list) {
    if (command.ElemCount == 0) return;
    const ImDrawIdx* firstIndex = source.IdxBuffer.Data + command.IdxOffset;
    std::vector<uint16_t> indices(firstIndex, firstIndex + command.ElemCount);
    const auto [first, last] = std::ranges::minmax(indices);
    for (uint16_t& index : indices)
        index -= first;
    std::vector<Vertex> vertices;
    for (int index = first; index <= last; ++index)
        vertices.push_back(ToVertex(source.VtxBuffer[command.VtxOffset + index]));

    const ImVec4& clip = command.ClipRect;
    const Rect shown{clip.x, Screen::Height() - clip.w, clip.z - clip.x, clip.w - clip.y};
    list.Add(0, {.texture = reinterpret_cast<const Texture*>(command.GetTexID()), .clip = shown}, vertices,
             indices);
}

}  // namespace

DebugGui::DebugGui(std::string fontFile) : _context(ImGui::CreateContext()), _fontFile(std::move(fontFile)) {
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;
    io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
    io.SetClipboardTextFn = [](void*, const char* text) { Clipboard::SetText(text); };
    io.GetClipboardTextFn = [](void*) {
        static std::string text;
        return (text = Clipboard::Text()).c_str();
    };
}

DebugGui::~DebugGui() { ImGui::DestroyContext(_context); }

void DebugGui::SetScale(float scale) {
    if (std::exchange(_scale, scale) == scale) return;
    ImGuiStyle& style = ImGui::GetStyle() = {};
    style.WindowRounding = 5;
    style.FrameRounding = style.GrabRounding = 3;
    style.WindowPadding = {5, 5};
    style.FramePadding = {6, 4};
    style.ItemSpacing = {3, 3};
    style.ScrollbarSize = 12;
    style.WindowMinSize = {1, 1};
    style.ScaleAllSizes(scale);

    ImFontAtlas& atlas = *ImGui::GetIO().Fonts;
    ImFontConfig config;
    config.FontDataOwnedByAtlas = false;
    config.OversampleH = 1;  // no oversampling, because each character begins at a whole pixel
    config.PixelSnapH = true;
    atlas.Clear();
    atlas.AddFontFromMemoryTTF(_fontFile.data(), _fontFile.size(),
                               std::max(1.0f, std::round(kFontSize * scale)), &config, kLetters);
    Image image;
    uint8_t* pixels;
    atlas.GetTexDataAsRGBA32(&pixels, &image.width, &image.height);
    for (int row = image.height - 1; row >= 0; --row)
        image.pixels.insert(image.pixels.end(), pixels + 4 * image.width * row,
                            pixels + 4 * image.width * (row + 1));
    _fontTexture = std::make_unique<Texture>(std::move(image));
    atlas.SetTexID(_fontTexture.get());
}

// ImGui only sees the state of the input when a frame begins, so it gets at most one press or release in each
// frame. A quick tap takes two frames.
void DebugGui::HandOverInput() {
    ImGuiIO& io = ImGui::GetIO();
    std::ranges::copy(Input::Events(), std::back_inserter(_waitingInput));
    for (bool hasChanged = false; !hasChanged && !_waitingInput.empty(); _waitingInput.pop_front())
        hasChanged = Apply(_waitingInput.front(), io);
}

void DebugGui::BeginFrame(float scale) {
    SetScale(scale);
    HandOverInput();
    ImGuiIO& io = ImGui::GetIO();
    io.DisplaySize = {float(Screen::Width()), float(Screen::Height())};
    io.DeltaTime = std::max(Time::RealDelta(), 1e-4f);
    ImGui::NewFrame();
}

void DebugGui::EndFrame() {
    ImGui::Render();
    _hasFrame = true;
}

void DebugGui::SkipFrame() {
    if (!std::exchange(_hasFrame, false)) return;
    _waitingInput.clear();
    Apply({InputEvent::Kind::FocusLost}, ImGui::GetIO());
}

bool DebugGui::IsPointerHeld() { return ImGui::GetIO().MouseDown[0]; }

void DebugGui::Draw() {
    if (!_hasFrame || Screen::Framebuffer() == Screen::kNoFramebuffer) return;
    const Matrix4 view = Projection::Orthographic(0, Screen::Width(), 0, Screen::Height(), -1, 1);
    _list.Clear({}, view);
    const ImDrawData& data = *ImGui::GetDrawData();
    for (int i = 0; i < data.CmdListsCount; ++i)
        for (const ImDrawCmd& command : data.CmdLists[i]->CmdBuffer)
            AddCommand(*data.CmdLists[i], command, _list);
    glBindFramebuffer(GL_FRAMEBUFFER, Screen::Framebuffer());
    glViewport(0, 0, Screen::Width(), Screen::Height());
    _list.Draw(view, DrawnBy::ScreenCanvas);
}

}  // namespace Engine
