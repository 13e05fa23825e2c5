#include "client/foundation/events/Dispatch.h"

#include <algorithm>

namespace Larkhill {

void Dispatch::RegisterHandler(DispatchHandler& handler) {
    if (!Has(&handler)) _handlers.push_back(&handler);
}

void Dispatch::RemoveHandler(DispatchHandler& handler) { std::erase(_handlers, &handler); }

void Dispatch::SendObject(const IDispatchable& event) {
    // Loops over copies, because handlers may remove each other and replace their functions.
    for (DispatchHandler* handler : std::vector(_handlers.rbegin(), _handlers.rend())) {
        if (!Has(handler)) continue;
        auto found = handler->_handlerMethods.find(typeid(event));
        if (found == handler->_handlerMethods.end()) continue;
        const auto method = found->second;
        method(event);
    }
}

bool Dispatch::Has(const DispatchHandler* handler) const {
    return std::ranges::count(_handlers, handler) > 0;
}

}  // namespace Larkhill
