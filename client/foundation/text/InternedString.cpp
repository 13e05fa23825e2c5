/*
 * Finds or adds the text in one pool for the whole process, so equal texts share one address.
 */
#include "client/foundation/text/InternedString.h"

#include <mutex>
#include <unordered_set>

#include "client/foundation/text/FastStringComparer.h"

namespace Vantor::Text {

InternedString::InternedString(std::string_view text) {
    using Pool = std::unordered_set<std::string, Tallow::FastStringComparer, Tallow::FastStringComparer>;
    static std::mutex mutex;
    static Pool& pool = *new Pool;  // never deleted: static names point to it

    std::lock_guard lock(mutex);
    auto found = pool.find(text);
    // The address stays valid when the pool grows: a rehash does not move the elements.
    _text = &*(found != pool.end() ? found : pool.emplace(text).first);
}

}  // namespace Vantor::Text
