#include "engine/render/Drawable.h"

#include <algorithm>
#include <bit>

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Engine {

AUTHORED(DepthGroup);

static std::vector<std::string> layerNames{"Default"};

void SortingLayer::SetNames(std::vector<std::string> names) { layerNames = std::move(names); }

SortingLayer SortingLayer::Find(std::string_view name) {
    auto found = std::ranges::find(layerNames, name);
    if (found == layerNames.end())
        throw std::invalid_argument("There is no sorting layer " + std::string(name));
    return {int(found - layerNames.begin())};
}

void SortingLayer::ReadFrom(const AuthoredValue& value) {
    try {
        *this = Find(value.Text());
    } catch (const std::invalid_argument& error) {
        value.Fail(error.what());
    }
}

uint64_t Drawable::SortingKey(const DrawList& list) const { return SortingKey(list, Object().Position()); }

uint64_t Drawable::SortingKey(const DrawList& list, Vector3 position) const {
    if (list.GroupKey) return *list.GroupKey;
    // Turns the float into an integer that sorts in the same order, also if it is negative.
    uint32_t distance = std::bit_cast<uint32_t>(list.DistanceOf(position));
    distance ^= distance >> 31 ? ~0u : 1u << 31;
    uint64_t layer = std::clamp(SortingLayer.number, 0, 0xffff);
    uint64_t order = std::clamp(SortingOrder, -0x8000, 0x7fff) + 0x8000;
    return layer << 48 | order << 32 | ~distance;
}

}  // namespace Engine
