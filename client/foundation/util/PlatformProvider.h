#pragma once

#include "client/foundation/injection/Object.h"
#include "client/foundation/util/EnumNames.h"

namespace Larkhill {

// Never change the names, because servers and content use them.
enum class Platform : int32_t {
    UNKNOWN = -1,
    WILDCARD = 0,
    StandaloneOSXUniversal = 2,
    StandaloneOSXIntel = 4,
    StandaloneWindows = 5,
    WebPlayer = 6,
    WebPlayerStreamed = 7,
    Wii = 8,
    iOS = 9,
    PS3 = 10,
    XBOX360 = 11,
    Android = 13,
    StandaloneGLESEmu = 14,
    NaCl = 16,
    StandaloneLinux = 17,
    FlashPlayer = 18,
    StandaloneWindows64 = 19,
    MetroPlayer = 21,
    StandaloneLinux64 = 24,
    StandaloneLinuxUniversal = 25,
    WP8Player = 26,
    StandaloneOSXIntel64 = 27,
    BB10 = 28,
    EDITOR = 999,
};
ENUM_NAMES(Platform, UNKNOWN, WILDCARD, StandaloneOSXUniversal, StandaloneOSXIntel, StandaloneWindows,
           WebPlayer, WebPlayerStreamed, Wii, iOS, PS3, XBOX360, Android, StandaloneGLESEmu, NaCl,
           StandaloneLinux, FlashPlayer, StandaloneWindows64, MetroPlayer, StandaloneLinux64,
           StandaloneLinuxUniversal, WP8Player, StandaloneOSXIntel64, BB10, EDITOR)

}  // namespace Larkhill

namespace Tallow {

class IPlatformProvider {
  public:
    virtual Larkhill::Platform GetPlatform() const = 0;
};

class PlatformProvider final : public Larkhill::Object, public IPlatformProvider {
  public:
    // This is the client for phones, whatever it runs on, so it must get the server's offers for phones.
    Larkhill::Platform GetPlatform() const override { return Larkhill::Platform::Android; }
};

}  // namespace Tallow
