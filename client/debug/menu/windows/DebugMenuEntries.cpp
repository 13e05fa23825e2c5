/*
 * Lays out the controls of a single menu entry with ImGui and notes what was pressed. DrawEntry
 * builds a short-lived EntryLayout, so whatever must last until the next frame, such as typed text
 * or a label's cached text, is kept in the caller's EntryState. A press doesn't run the command:
 * it fills EntryRequests, which the window hands on after the layout. The command's own functions
 * for captions, choices and label texts do run during the layout, and go through Ask. Drawn items
 * are also added to a list with their text and place.
 */
#include "client/debug/menu/windows/DebugMenuEntries.h"

#include <fmt/format.h>
#include <imgui.h>

#include <algorithm>

#include "client/debug/menu/windows/DebugWindowOptions.h"
#include "client/debug/menu/windows/NumberInput.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "engine/core/DeviceClock.h"
#include "engine/core/Log.h"
#include "engine/debuggui/GuiWidgets.h"
#include "engine/platform/Clipboard.h"

namespace Brindle::DebugMenu {

namespace {

namespace Widgets = Engine::GuiWidgets;
namespace TallowLog = Tallow::TallowLog;

// Draws one entry of the debug menu. Each frame creates a new EntryLayout for each entry.
class EntryLayout {
  public:
    EntryLayout(const PathNode& node, EntryState& state, EntryRequests& requests,
                std::vector<DrawnItem>& drawn)
        : _path(node.Path),
          _name(node.Name),
          _command(node.Data),
          _state(state),
          _requests(requests),
          _drawn(drawn) {}

    void DrawPushpin() {
        if (SmallButton("pin", "", &DebugMenuResourceManager::GetTexture(ResourceType::PinIcon)))
            _requests.Pin = _path;
        ImGui::SameLine();
    }

    void DrawLevel() {
        if (WideButton("", _name + " >")) _requests.Level = _path;
    }

    void DrawCommand() {
        const DebugMenuCommandType type = _command->CommandType();
        if (type == DebugMenuCommandType::SimpleAction) {
            // An empty value means that the command is run without a parameter.
            if (WideButton("", Caption())) Request({});
            return;
        }
        const ResourceType icon =
            _state.IsExpanded ? ResourceType::ExpandedIcon : ResourceType::CollapsedIcon;
        // The icon was chosen before the press, so it changes one frame later than the controls
        // below.
        if (WideButton("", Caption(), &DebugMenuResourceManager::GetTexture(icon))) _state.IsExpanded ^= true;
        if (!_state.IsExpanded) return;

        // Unindent is reached even if a function of the command throws, because Ask catches the
        // exception.
        ImGui::Indent(_side);
        if (type == DebugMenuCommandType::ParamAction) DrawParameter();
        if (type == DebugMenuCommandType::ToggleGroup) DrawToggleGroup();
        if (type == DebugMenuCommandType::Label) DrawLabel();
        ImGui::Unindent(_side);
    }

  private:
    // Calls a function of the command. If the function throws, logs the exception and returns an empty value,
    // so that the other entries are still drawn.
    template <class Function>
    auto Ask(const Function& function) const -> decltype(function()) {
        try {
            return function();
        } catch (...) {
            TallowLog::Error(Tallow::LogCategory::System, "The debug entry " + _path.StringValue() +
                                                              " threw " + Engine::Log::DescribeException());
            return {};
        }
    }

    // Adds the dynamic label to the name, as in "Speed: 12". If the label is blank or its function
    // throws, the name stands alone.
    std::string Caption() const {
        const std::string text = _command->Options.DynamicLabel ? Ask(_command->Options.DynamicLabel) : "";
        return Larkhill::StringUtils::Trim(text).empty() ? _name : _name + ": " + text;
    }

    void DrawParameter() {
        // Resets the input if the command was replaced by one whose parameter has another type.
        const DebugValue initial = *_command->InitialValue();
        if (!_state.Value || _state.Value->index() != initial.index()) {
            _state.Value = initial;
            const float* number = std::get_if<float>(&initial);
            // The number must start as a text that the input filter accepts. If ToText writes it
            // in another form, fixed notation with six decimals is used, so 2.5 would become
            // "2.500000".
            _state.Field = ToText(initial);
            if (number && !NumberInput::IsFloatText(_state.Field))
                _state.Field = fmt::format("{:f}", *number);
        }
        ImGui::Spacing();
        // The type held by the variant picks the DrawInput overload. The overload edits the value
        // in place, so the state already contains what Apply will send.
        std::visit([this](auto& value) { DrawInput(value); }, *_state.Value);
        ImGui::Spacing();
    }

    void DrawInput(bool& value) {
        // ImGui takes the ID only from "###input", so the checkbox stays the same item when its
        // caption changes.
        ImGui::Checkbox(value ? "True###input" : "False###input", &value);
        Record("input", ToText(value));
        DrawApply();
    }

    void DrawInput(std::string& value) {
        // Leaves three sides of room for the Apply button, but never gets narrower than four. With
        // a side of 20 and 230 pixels available, the field is 170 wide.
        Widgets::TextField("input", value, std::max(4 * _side, ImGui::GetContentRegionAvail().x - 3 * _side));
        Record("input", value);
        DrawApply();
    }

    void DrawInput(float& value) {
        if (Widgets::TextField("input", _state.Field, 4 * _side, NumberInput::IsFloatText))
            value = NumberInput::ReadFloat(_state.Field, value, _command->Options);
        // Refills only a field that was left empty. Other text stays as typed, and isn't rewritten
        // from the value. IsItemActive refers to the last item, so this check must directly follow
        // the text field.
        if (!ImGui::IsItemActive() && _state.Field.empty()) _state.Field = ToText(value);
        Record("input", _state.Field);
        DrawApply();
    }

    void DrawInput(int32_t& value) {
        const DebugMenuCommandOptions& options = _command->Options;
        const bool hasSlider = options.Min && options.Max;
        if (Widgets::TextField("input", _state.Field, (hasSlider ? 2.5f : 4) * _side))
            value = NumberInput::ReadInt(_state.Field, value, *_command);
        // Unlike the float field, this one is rewritten whenever it isn't being edited, so that it
        // follows the slider. The slider is drawn later, so its change shows up here in the next
        // frame.
        if (!ImGui::IsItemActive()) _state.Field = ToText(value);
        Record("input", _state.Field);
        if (!hasSlider) return DrawApply();

        // Use a 64-bit slider, because ImGui's 32-bit sliders accept only half of the range.
        const int64_t min = NumberInput::MinOf(options), max = NumberInput::MaxOf(options);
        int64_t position = value;
        ImGui::SameLine();
        ImGui::SetNextItemWidth(-FLT_MIN);
        ImGui::SliderScalar("##slider", ImGuiDataType_S64, &position, &min, &max, "",
                            ImGuiSliderFlags_NoInput);
        // Also brings a typed number into the range before the button shows it: between 0 and 10,
        // a 12 would become 10.
        value = std::clamp(position, min, max);
        Record("slider", "");
        if (WideButton("apply", fmt::format("Apply ({})", value))) Request(value);
    }

    void DrawApply() {
        ImGui::SameLine();
        if (WideButton("apply", "Apply")) Request(_state.Value);
    }

    void DrawToggleGroup() {
        const DebugMenuCommandOptions& options = _command->Options;
        // Without a DynamicValue this is nullopt, which equals no item, so none gets the star.
        const std::optional chosen =
            options.DynamicValue ? std::optional(Ask(options.DynamicValue)) : std::nullopt;
        // If the provider throws, the list is empty and no buttons are drawn.
        for (const std::string& item : Ask(options.DataProvider))
            if (WideButton(item, item == chosen ? item + " *" : item)) Request(item);
    }

    void DrawLabel() {
        const double now = Engine::DeviceClock::SecondsSinceStartup();
        // The first update happens at once. After that, with an interval of 1 second and a read at
        // 10.0, the next read comes in the first frame after 11.0.
        if (_state.IsUpdating &&
            (!_state.LastUpdateTime || now - *_state.LastUpdateTime > _command->Options.RefreshInterval)) {
            _state.LastUpdateTime = now;
            // If the read throws, the text is empty until the next update. The time is already
            // set, so the error is logged once per interval and not in each frame.
            _state.CachedText = Ask([this] { return _command->Read(); });
            _state.ShownText = Engine::ReadMarkup(_state.CachedText, {});
        }
        // The pause button and the copy button stand in a column of their own, so that they hide no text.
        Widgets::Paragraph(_state.ShownText,
                           std::max(_side, ImGui::GetContentRegionAvail().x - 2.3f * _side));
        Record("text", _state.CachedText);

        // Makes the two small buttons half transparent. The matching PopStyleVar is needed, or
        // else the items after them would fade too.
        ImGui::PushStyleVar(ImGuiStyleVar_Alpha, 0.5f);
        ImGui::SameLine();
        if (SmallButton("copy", "...")) {
            TallowLog::Log(Tallow::LogLevel::Info, Tallow::LogCategory::System,
                           fmt::format("{} (Timestamp: {:.2f}):\n{}", _name, now, _state.CachedText));
            Engine::Clipboard::SetText(_state.CachedText);
        }
        ImGui::SameLine();
        // While paused, the text stays as it was, and the copy button copies that text. After
        // resuming, the old update time still counts, so an overdue label is read in the next
        // frame.
        if (SmallButton("pause", _state.IsUpdating ? "‖" : "▶")) _state.IsUpdating ^= true;
        ImGui::PopStyleVar();
    }

    bool WideButton(const std::string& part, const std::string& caption,
                    const Engine::Texture* icon = nullptr) {
        // The slash keeps these IDs apart from those of the small buttons and inputs. Otherwise an
        // item of a choice that is called "copy" or "input" could clash with them.
        const bool isPressed = Widgets::Button(('/' + part).c_str(), caption, {0, _side}, icon);
        Record(part, caption);
        return isPressed;
    }

    bool SmallButton(const char* part, const char* caption, const Engine::Texture* icon = nullptr) {
        const bool isPressed = Widgets::Button(part, caption, {_side, _side}, icon, true);
        Record(part, caption);
        return isPressed;
    }

    // Must be called right after the item is drawn, because ShownRect isn't told which item is
    // meant.
    void Record(const std::string& part, const std::string& text) {
        _drawn.push_back({_path, part, text, Widgets::ShownRect()});
    }

    // The window's entries share one EntryRequests, so a second press in the same frame would
    // replace the first.
    void Request(std::optional<DebugValue> value) {
        _requests.Command = _command;
        _requests.Value = std::move(value);
    }

    // These are copies, because a function of the command can change the menu while the entry is
    // drawn, and the node may then be gone.
    const PathString _path;
    const std::string _name;
    const CommandPtr _command;
    EntryState& _state;
    EntryRequests& _requests;
    std::vector<DrawnItem>& _drawn;
    // The height of a row in whole pixels: at a GUI scale of 1.5 it is 30.
    const float _side = std::round(20 * ImGuiDebugMenuScaler::GetGuiScale());
};

}  // namespace

// The path on the ID stack keeps equal parts of different entries apart, such as two "apply"
// buttons. A leaf must have a command, because DrawCommand reads its type without a check;
// CreateOptions leaves out leaves that have none.
void DrawEntry(const PathNode& node, bool hasPushpin, EntryState& state, EntryRequests& requests,
               std::vector<DrawnItem>& drawn) {
    EntryLayout layout(node, state, requests, drawn);
    ImGui::PushID(node.Path.StringValue().c_str());
    if (hasPushpin) layout.DrawPushpin();
    if (node.IsLeaf())
        layout.DrawCommand();
    else
        layout.DrawLevel();
    ImGui::PopID();
}

}  // namespace Brindle::DebugMenu
