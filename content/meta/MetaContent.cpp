#include "content/meta/MetaContent.h"

#include <atomic>

#include "engine/platform/GameFolder.h"
#include "shared/dto/SharedGameData.proto.h"

namespace MetaContent {
namespace {

std::atomic<const SharedGameData*> replacement = nullptr;

SharedGameData Load() {
    SharedGameData data;
    if (!data.ParseFromString(Engine::GameFolder::Read("SharedGameData.bin")))
        throw std::runtime_error("SharedGameData.bin is damaged");
    return data;
}

}  // namespace

const SharedGameData& Get() {
    if (const SharedGameData* other = replacement) return *other;
    static const SharedGameData shipped = Load();
    return shipped;
}

Replacement::Replacement(const SharedGameData& data) : _earlier(replacement.exchange(&data)) {}

Replacement::~Replacement() { replacement = _earlier; }

}  // namespace MetaContent
