#pragma once

#include <map>
#include <string_view>

#include "sdk/kestrel/core/StandIn.h"

namespace Kestrel {

// The listeners for groups, friends and chat. The client gets a new number for each listener, in place of a
// pointer. So if it removes a listener from before the last Kestrel_Start, no newer listener is removed by
// mistake.
struct SocialListeners {
    enum class Topic { GroupNotices, ChatLine, Messages, Unheard /* the stand-in never notifies them */ };
    struct Listener {
        Topic topic;
        void (*callback)();
        void* data;
    };

    template <class Callback, class Call>
    void ForEach(Topic topic, Call call) const {
        for (const auto& [number, listener] : added)
            if (listener.topic == topic) call(reinterpret_cast<Callback>(listener.callback), listener.data);
    }

    std::map<uintptr_t, Listener> added;
};

}  // namespace Kestrel
