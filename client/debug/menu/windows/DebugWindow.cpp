/*
 * Lays out one window of the debug menu, and moves, resizes and closes it. Places and sizes are
 * kept in units that grow right and down from the upper left corner, and are multiplied by the GUI
 * scale only when they are handed to ImGui or the backing. Draw rebuilds the entries if the level
 * or the tree has changed, draws them, and returns what was pressed. The caller then passes that
 * to Run, and calls PlaceBacking last, so that the backing matches the new position and state.
 * Dragging changes `_position` during the layout, so the window itself follows in the next frame.
 */
#include "client/debug/menu/windows/DebugWindow.h"

#include <imgui.h>

#include <algorithm>

#include "client/debug/menu/windows/DebugWindowOptions.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/debuggui/GuiWidgets.h"
#include "engine/fields/FieldList.h"
#include "engine/platform/Screen.h"
#include "engine/ui/UIImage.h"

namespace Brindle::DebugMenu {

using Engine::Rect;
using Engine::Vector2;
using ImGuiDebugMenuScaler::GetGuiScale;

namespace {

constexpr Rect kDefaultPosition{20, 20, 200, 200};
constexpr Rect kBackButtonRect{5, 5, 40, 25};
constexpr Vector2 kMinSize{100, 60}, kMaxSize{500, 400};
constexpr float kIconSize = 20;

// The number serves as the ImGui name of a window, so two windows with the same path stay
// separate.
int32_t nextWindowId = 10000;

// Rounds to whole pixels: at a scale of 1.5, 5 units are 7.5 and become 8.
ImVec2 ToPixels(Vector2 units) {
    return {std::round(units.x * GetGuiScale()), std::round(units.y * GetGuiScale())};
}

// A size of 50 by 450 becomes 100 by 400.
Vector2 AllowedSize(Vector2 size) { return Engine::Min(Engine::Max(size, kMinSize), kMaxSize); }

void DrawIcon(ResourceType icon, Vector2 corner) {
    // Leaves a margin of 3 units on each side, so the icon itself is 14 units wide.
    const ImVec2 min = ToPixels(corner + Vector2{3, 3}), size = ToPixels({kIconSize - 6, kIconSize - 6});
    Engine::GuiWidgets::Icon(DebugMenuResourceManager::GetTexture(icon), {min.x, min.y, size.x, size.y});
}

}  // namespace

ImGuiDebugWindowView::ImGuiDebugWindowView(DebugMenuViewModel model, int32_t options, Rect bounds,
                                           Engine::SceneObject& backings)
    : Model(std::move(model)),
      _id(nextWindowId++),
      _windowOptions(options),
      _position(bounds.width == 0 && bounds.height == 0 ? kDefaultPosition : bounds),
      _backing(Engine::SceneObject::Create(Model.RootPath.StringValue(), &backings, false)) {
    // Limits the size but keeps the upper left corner where it was.
    _position = Rect::FromCorners(_position.Min(), _position.Min() + AllowedSize(_position.Size()));
    _backing->SetAnchors({0, 1}, {0, 1});
    _backing->SetPivot({0, 1});
    _backing->Add<Engine::UIImage>().SetColor({1, 1, 1, 0.05f});
}

ImGuiDebugWindowView::~ImGuiDebugWindowView() {
    // The backing hangs below the shared `backings` object, so it would stay there if the view
    // didn't destroy it.
    if (_backing) Engine::Destroy(*_backing);
}

void ImGuiDebugWindowView::PlaceBacking() {
    _backing->SetActive(Model.IsOpen);
    // A closed window isn't drawn again, so the items of its last frame must be cleared here.
    if (!Model.IsOpen) return _drawn.clear();
    // The canvas counts upward from its upper left anchor, so y is negated: (20, 30) at a scale of
    // 2 becomes (40, -60).
    _backing->SetAnchoredPosition(Vector2{_position.x, -_position.y} * GetGuiScale());
    _backing->SetSizeDelta(_position.Size() * GetGuiScale());
}

// True when more than the right quarter of the window is beyond the right edge. With a screen of
// 1000 pixels, a width of 200 and a scale of 1, this begins just above x = 850.
bool ImGuiDebugWindowView::IsMarkedForRemoval() const {
    constexpr float kWindowWidthRemovalThreshold = 0.75f;
    return _windowOptions & DebugWindowOptions::CloseOnOutOfBounds &&
           (_position.x + _position.width * kWindowWidthRemovalThreshold) * GetGuiScale() >
               Engine::Screen::Width();
}

void ImGuiDebugWindowView::CreateOptions() {
    // Set before the early return, so a missing level is looked up again only when the path or the
    // revision changes.
    _entriesOf = {Model.CurrentPath, Model.Tree().Revision()};
    _entries.clear();
    const PathNode* level = Model.CurrentNode();
    if (!level) return;
    _title = level->Name.empty() ? "Debug Menu" : level->Name;
    // If the path leads to a command and not to a level, the window shows that command as its only
    // entry.
    for (const PathNode* node :
         level->IsLeaf() ? std::vector{level} : Model.Tree().CreateSortedChildrenList(*level)) {
        // The root has neither children nor a command when the menu is empty. Without this check,
        // DrawEntry would use a null command.
        if (node->IsLeaf() && !node->Data) continue;
        _entries.push_back({node, {}});
        _entries.back().state.IsExpanded = _windowOptions & DebugWindowOptions::OptionsExpandedByDefault &&
                                           node->Data &&
                                           node->Data->CommandType() == DebugMenuCommandType::Label;
    }
}

EntryRequests ImGuiDebugWindowView::Draw() {
    // A replaced command doesn't change the revision, so the entries keep their state and find the
    // new command through the node.
    if (_entriesOf != std::pair(Model.CurrentPath, Model.Tree().Revision())) CreateOptions();
    _drawn.clear();

    // Warns the player that the window will be closed if it is released here.
    const bool isRed = IsMarkedForRemoval() && _windowOptions & DebugWindowOptions::Draggable;
    ImGui::PushStyleColor(ImGuiCol_WindowBg,
                          isRed ? ImVec4{0.7f, 0.05f, 0.05f, 0.92f} : ImVec4{0.08f, 0.08f, 0.11f, 0.92f});
    ImGui::SetNextWindowPos(ToPixels(_position.Min()));
    ImGui::SetNextWindowSize(ToPixels(_position.Size()));
    ImGui::Begin(
        std::to_string(_id).c_str(), nullptr,
        ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoScrollWithMouse);
    EntryRequests requests;
    // The entries come before the header, because the back button changes the current path, while
    // `_entries` still belongs to the old level.
    DrawEntries(requests);
    DrawHeader();
    if (_windowOptions & DebugWindowOptions::Resizeable) DrawGrip();
    ImGui::End();
    ImGui::PopStyleColor();

    // Applied after the layout. The next Draw sees the new path and rebuilds the entries.
    if (requests.Level) Model.CurrentPath = *requests.Level;
    return requests;
}

void ImGuiDebugWindowView::DrawHeader() {
    const Vector2 corner = _position.Min();
    const ImVec2 backSize = ToPixels(kBackButtonRect.Size());
    const float textLeft = kBackButtonRect.Max().x + 5;
    const bool isDraggable = _windowOptions & DebugWindowOptions::Draggable;

    ImDrawList& list = *ImGui::GetWindowDrawList();
    // Cuts off a long title or path before it reaches the move icon.
    list.PushClipRect(ToPixels(corner),
                      ToPixels({_position.Max().x - (isDraggable ? kIconSize : 3), _position.Max().y}), true);
    list.AddText(ToPixels(corner + Vector2{textLeft, 5}), ImGui::GetColorU32(ImGuiCol_Text), _title.c_str());
    list.AddText(nullptr, ImGui::GetFontSize() * 0.75f, ToPixels(corner + Vector2{textLeft, 20}),
                 IM_COL32(185, 185, 195, 255), Model.CurrentPath.StringValue().c_str());
    list.PopClipRect();

    // The cursor is relative to the window, while the draw list above takes positions on the
    // screen.
    ImGui::SetCursorPos(ToPixels(kBackButtonRect.Min()));
    ImGui::BeginDisabled(!Model.CanGoBack());
    if (Engine::GuiWidgets::Button("back", "<", {backSize.x, backSize.y}, nullptr, true)) Model.GoBack();
    ImGui::EndDisabled();
    Record("back");
    if (!isDraggable) return;

    DrawIcon(ResourceType::MoveIcon, {_position.Max().x - kIconSize, corner.y});
    ImGui::SetCursorPos(ToPixels({kBackButtonRect.Max().x, 0}));
    // Begins to the right of the back button, so that it doesn't take the button's presses.
    ImGui::InvisibleButton("strip", ToPixels({_position.width - kBackButtonRect.Max().x, DragAreaHeight}));
    Record("strip");
    // DraggedTo asks about the last item, so no other item may be drawn between the strip and this
    // call.
    if (const auto place = DraggedTo(corner)) {
        _position.x = place->x;
        _position.y = place->y;
    }
}

void ImGuiDebugWindowView::DrawEntries(EntryRequests& requests) {
    ImGui::SetCursorPos(ToPixels({kBackButtonRect.x, kBackButtonRect.Max().y + 4}));
    // The ID comes from the path, so ImGui keeps a scroll position for each level.
    ImGui::BeginChild(ImGui::GetID(Model.CurrentPath.StringValue().c_str()));
    if (_entries.empty()) {
        ImGui::TextUnformatted("Unavailable");
        Record("text", "Unavailable");
    }
    for (Entry& entry : _entries) {
        // Stop if a label's function has changed the menu, because the nodes in _entries may no longer exist.
        if (Model.Tree().Revision() != _entriesOf->second) break;
        DrawEntry(*entry.node, _windowOptions & DebugWindowOptions::AllowStickyCreation, entry.state,
                  requests, _drawn);
    }
    ImGui::EndChild();
    Record("list");
}

// The grip is a child window, because only child windows are drawn above the list.
void ImGuiDebugWindowView::DrawGrip() {
    const Vector2 size{kIconSize, kIconSize};
    const ImVec2 windowSize = ImGui::GetWindowSize(), gripSize = ToPixels(size);
    ImGui::SetCursorPos({windowSize.x - gripSize.x, windowSize.y - gripSize.y});
    ImGui::BeginChild("grip", gripSize, false, ImGuiWindowFlags_NoDecoration);
    const ImVec2 place = ImGui::GetCursorScreenPos();
    // DrawIcon expects units and scales them itself, so the pixels are divided by the scale first.
    DrawIcon(ResourceType::ResizeIcon, Vector2{place.x, place.y} / GetGuiScale());
    ImGui::InvisibleButton("grip", gripSize);
    Record("grip");
    // The upper left corner stays fixed. If the pointer goes too far in or out, the size stops at
    // its limit.
    if (const auto corner = DraggedTo(_position.Max()))
        _position =
            Rect::FromCorners(_position.Min(), _position.Min() + AllowedSize(*corner - _position.Min()));
    ImGui::EndChild();
}

// Returns the new position of `corner`, in whole units, while the player drags the item that was drawn last.
// Returns nullopt if they don't drag it.
std::optional<Vector2> ImGuiDebugWindowView::DraggedTo(Vector2 corner) {
    if (!ImGui::IsItemActive() || !ImGui::IsMousePosValid()) return std::nullopt;
    Vector2 pointer = Vector2{ImGui::GetMousePos().x, ImGui::GetMousePos().y} / GetGuiScale();
    // Keep the title strip on the screen, except on the right: dragging the window out there closes it.
    constexpr float kMargin = 5;
    pointer = {std::max(pointer.x, kMargin),
               std::clamp(pointer.y, kMargin, ImGuiDebugMenuScaler::SourceScreenHeight - kMargin)};
    // Keeps the distance to the pointer from the first frame of the drag, so the window doesn't
    // jump. If the corner is at (20, 20) and is grabbed at (60, 30), the offset is (-40, -10), and
    // a pointer at (100, 50) puts the corner at (60, 40).
    if (ImGui::IsItemActivated()) _grabOffset = corner - pointer;
    return Vector2{std::round(pointer.x + _grabOffset.x), std::round(pointer.y + _grabOffset.y)};
}

void ImGuiDebugWindowView::Record(const char* part, const std::string& text) {
    // Parts of the window itself are listed under its root path, while entries are listed under
    // their own.
    _drawn.push_back({Model.RootPath, part, text, Engine::GuiWidgets::ShownRect()});
}

void ImGuiDebugWindowView::Run(const EntryRequests& requests) {
    // A command of another window may have ended this one since the layout.
    if (!requests.Command || requests.Command->HasEnded()) return;
    if (_windowOptions & DebugWindowOptions::CloseOnAction) {
        // Closes the window before the command runs, so it is closed even if the command throws.
        Model.IsOpen = false;
        Model.ResetToRoot();
    }
    try {
        requests.Command->Run(requests.Value);
    } catch (...) {
        // The exception stops here, so the caller can still handle the remaining windows of this
        // frame.
        Engine::Log::CurrentException("Debug command " + requests.Command->Path.StringValue());
    }
}

}  // namespace Brindle::DebugMenu
