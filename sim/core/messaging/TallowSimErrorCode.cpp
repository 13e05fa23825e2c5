#include "sim/core/messaging/TallowSimErrorCode.h"

namespace TallowSimCoreLib::Messaging {

std::string ToString(TallowSimErrorCode code) {
    switch (code) {
#define CODE(name)                 \
    case TallowSimErrorCode::name: \
        return #name;
        TALLOW_SIM_ERROR_CODES(CODE)
#undef CODE
    }
    return std::to_string(static_cast<int>(code));
}

}  // namespace TallowSimCoreLib::Messaging
