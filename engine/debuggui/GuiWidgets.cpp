/*
 * Draws buttons, icons, coloured paragraphs and text fields with Dear ImGui. Button and Paragraph
 * reserve room with an empty item and paint their content through the window's draw list, while
 * TextField wraps InputText and checks edits in a callback. ShownRect reads ImGui's last item, so
 * call it right after the widget in question.
 */
#include "engine/debuggui/GuiWidgets.h"

#include <imgui.h>

#include "engine/platform/Screen.h"

#if IMGUI_VERSION_NUM < 19200  // Debian 12 and 13
namespace ImGui {
static ImFont* GetFontBaked() { return GetFont(); }
}  // namespace ImGui
#endif

namespace Engine::GuiWidgets {

namespace {

float AdvanceOf(const MarkedText::Letter& letter) {
    return ImGui::GetFontBaked()->GetCharAdvance(ImWchar(letter.code));
}

float WidthOfWord(const MarkedText& text, size_t first) {
    float width = 0;
    for (size_t i = first; i < text.letters.size() && text.letters[i].code > ' '; ++i)
        width += AdvanceOf(text.letters[i]);
    return width;
}

struct Edit {
    std::string before;
    bool (*accepts)(std::string_view);
};

// Runs inside InputText after an edit. DeleteChars and InsertChars keep ImGui's own text length
// and cursor in step with the buffer, which writing to Buf directly would not.
int TakeBackIfRefused(ImGuiInputTextCallbackData* field) {
    const Edit& edit = *static_cast<Edit*>(field->UserData);
    if (!edit.accepts || edit.accepts({field->Buf, size_t(field->BufTextLen)})) return 0;
    field->DeleteChars(0, field->BufTextLen);
    field->InsertChars(0, edit.before.c_str());
    return 0;
}

}  // namespace

bool Button(const char* id, std::string_view caption, Vector2 size, const Texture* icon, bool isCentered) {
    ImGui::PushID(id);
    // ImGui takes -FLT_MIN as "up to the right edge", whereas 0 would fit the hidden label.
    const bool isPressed = ImGui::Button("##button", {size.x > 0 ? size.x : -FLT_MIN, size.y});
    ImGui::PopID();
    if (!ImGui::IsItemVisible()) return isPressed;

    const ImVec2 min = ImGui::GetItemRectMin(), max = ImGui::GetItemRectMax();
    const char *begin = caption.data(), *end = begin + caption.size();
    const float padding = ImGui::GetStyle().FramePadding.x, side = icon ? std::round(size.y * 0.7f) : 0;
    // In a centred button of 200 by 40, the icon's side is 28, and with a caption 72 wide it
    // starts at (200 - 28 - 72) / 2 = 50.
    float x = min.x + (isCentered ? (max.x - min.x - side - ImGui::CalcTextSize(begin, end).x) / 2 : padding);
    if (icon) {
        Icon(*icon, {std::round(x), std::round(min.y + (size.y - side) / 2), side, side});
        x += side + padding / 2;
    }
    const ImVec4 clip{min.x, min.y, max.x - 1, max.y};
    ImGui::GetWindowDrawList()->AddText(nullptr, 0, {x, min.y + (size.y - ImGui::GetFontSize()) / 2},
                                        ImGui::GetColorU32(ImGuiCol_Text), begin, end, 0, &clip);
    return isPressed;
}

void Icon(const Texture& icon, Rect place) {
    ImGui::GetWindowDrawList()->AddImage(const_cast<Texture*>(&icon), {place.x, place.y},
                                         {place.Max().x, place.Max().y}, {0, 0}, {1, 1},
                                         ImGui::GetColorU32(ImGuiCol_Text));
}

void Paragraph(const MarkedText& text, float width) {
    ImDrawList& list = *ImGui::GetWindowDrawList();
    const ImVec2 origin = ImGui::GetCursorScreenPos();
    const float size = ImGui::GetFontSize(), lineHeight = std::round(size * 1.15f);
    Vector2 pen;
    for (size_t i = 0; i < text.letters.size(); ++i) {
        const MarkedText::Letter& letter = text.letters[i];
        // A word after a space is measured whole: at a width of 100, one that is 30 wide and would
        // start at 80 moves down. Its later letters are measured singly, so a word longer than a
        // line is broken.
        const bool beginsWord = i > 0 && text.letters[i - 1].code == ' ';
        const float needed = beginsWord ? WidthOfWord(text, i) : AdvanceOf(letter);
        if (letter.code == '\n' || (pen.x > 0 && pen.x + needed > width)) pen = {0, pen.y + lineHeight};
        if (letter.code == '\n') continue;

        const ImVec2 place{std::round(origin.x + pen.x), origin.y + pen.y};
        pen.x += AdvanceOf(letter);
        // The pen has already moved on, so skipping letters outside the clip rectangle doesn't
        // change the layout.
        if (place.y + size < list.GetClipRectMin().y || place.y > list.GetClipRectMax().y) continue;
        const Color color = text.spans[letter.span].color.value_or(kWhite);
        ImGui::GetFont()->RenderChar(&list, size, place, ImColor(color.r, color.g, color.b),
                                     ImWchar(letter.code));
    }
    ImGui::Dummy({width, pen.y + (pen.x > 0 ? lineHeight : 0)});
}

bool TextField(const char* id, std::string& text, float width, bool (*accepts)(std::string_view)) {
    Edit edit{text, accepts};
    ImGui::PushID(id);
    ImGui::SetNextItemWidth(width);
    constexpr size_t kRoomForTyping = 4096;
    // The closing zero takes one byte, so a call has room for 4095 new ones.
    std::string buffer = text + std::string(kRoomForTyping, '\0');
    ImGui::InputText("##field", buffer.data(), buffer.size(),
                     ImGuiInputTextFlags_AutoSelectAll | ImGuiInputTextFlags_CallbackEdit, TakeBackIfRefused,
                     &edit);
    ImGui::PopID();
    text = buffer.c_str();
    // A refused edit was put back to `before`, so it doesn't count as a change.
    return text != edit.before;
}

Rect ShownRect() {
    // ImGui's y runs downwards: on a screen 1080 high, an item from 100 to 140 gets y = 940 and
    // height 40.
    auto toScreen = [](ImVec2 min, ImVec2 max) {
        return Rect{min.x, Screen::Height() - max.y, max.x - min.x, max.y - min.y};
    };
    const ImDrawList& list = *ImGui::GetWindowDrawList();
    return toScreen(ImGui::GetItemRectMin(), ImGui::GetItemRectMax())
        .Intersection(toScreen(list.GetClipRectMin(), list.GetClipRectMax()));
}

}  // namespace Engine::GuiWidgets
