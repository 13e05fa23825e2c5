#pragma once

#include <map>
#include <string_view>

#include "sdk/kestrel/core/StandIn.h"

namespace Kestrel {

// Those who listen to groups, friends and chat. A listener's pointer is a number, so that one of an earlier
// start can be removed without harm.
struct SocialListeners {
    enum class Topic { GroupNotices, ChatLine, Messages, Unheard /* the stand-in tells nothing of it */ };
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
