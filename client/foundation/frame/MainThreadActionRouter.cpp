#include "client/foundation/frame/MainThreadActionRouter.h"

#include <memory>
#include <thread>

#include "client/foundation/injection/Generation.h"
#include "engine/core/Frame.h"
#include "engine/core/Log.h"

namespace Tallow {

using Larkhill::Callback;
using Larkhill::Generation;

namespace {

const std::thread::id mainThread = std::this_thread::get_id();

}  // namespace

MainThreadActionRouter::MainThreadActionRouter() : _generation(Generation::Number()) {}

bool MainThreadActionRouter::WasInitialized() const {
    std::lock_guard lock(_mutex);
    return _wasInitialized;
}

void MainThreadActionRouter::Initialize(Callback<> onInitialized) {
    std::vector<Callback<>> waiting;
    {
        std::lock_guard lock(_mutex);
        _wasInitialized = true;
        waiting.swap(_waiting);
    }
    for (Callback<>& action : waiting) {
        try {
            action();
        } catch (...) {
            Engine::Log::CurrentException("Routed action");
        }
    }
    onInitialized();
}

void MainThreadActionRouter::RunActionOnMainThread(Callback<> action) {
    if (!action || _generation != Generation::Number()) return;
    {
        std::lock_guard lock(_mutex);
        if (!_wasInitialized) return _waiting.push_back(std::move(action));
    }
    if (std::this_thread::get_id() == mainThread) return action();

    Engine::Post([generation = _generation, action = std::make_shared<Callback<>>(std::move(action))] {
        if (generation == Generation::Number()) (*action)();
    });
}

}  // namespace Tallow
