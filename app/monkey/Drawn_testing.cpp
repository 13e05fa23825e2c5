#include "app/monkey/Drawn_testing.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Renderer.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UIImage.h"

namespace Tallow {
namespace {

constexpr float kInvisible = 0.02f;  // players don't notice what has less alpha than this

void AddGraphic(const Engine::Graphic& graphic, Drawn drawn, std::vector<Drawn>& all) {
    const Engine::SceneObject& object = graphic.Object();
    drawn.place = Engine::Canvas::ScreenRectOf(object);
    drawn.color = graphic.Color();
    drawn.color.a *= Engine::CanvasGroup::AlphaOf(object);
    if (drawn.color.a > kInvisible) all.push_back(std::move(drawn));
}

void AddObject(const Engine::SceneObject& object, const std::string& parents, std::vector<Drawn>& all) {
    if (!object.IsActive()) return;
    const std::string name = parents + "/" + object.Name();
    for (const Engine::Component* component : object.Components()) {
        if (!component->IsActive()) continue;
        if (const auto* label = dynamic_cast<const Engine::Label*>(component);
            label && !label->Text().empty()) {
            AddGraphic(*label, {.object = name, .content = label->Text()}, all);
        } else if (const auto* image = dynamic_cast<const Engine::UIImage*>(component)) {
            AddGraphic(*image,
                       {.object = name,
                        .content = image->Sprite() ? image->Sprite()->name : "",
                        .fill = image->FillAmount()},
                       all);
        } else if (const auto* renderer = dynamic_cast<const Engine::Renderer*>(component);
                   renderer && renderer->Sprite && renderer->Color.a > kInvisible) {
            const auto at = object.Position(), scale = object.Scale();
            all.push_back({name, renderer->Sprite->name, {at.x, at.y, scale.x, scale.y}, renderer->Color});
        }
    }
    for (const Engine::SceneObject* child : object.Children())
        AddObject(*child, name, all);
}

}  // namespace

std::vector<Drawn> ListDrawn(const Engine::SceneObject& root) {
    std::vector<Drawn> all;
    AddObject(root, "", all);
    return all;
}

}  // namespace Tallow
