#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>

struct stb_vorbis;

namespace Engine::Audio {

// An Ogg Vorbis file in memory, decoded while it plays: music neither waits to be unpacked nor fills memory.
class Stream {
  public:
    // Throws std::invalid_argument for anything else. The bytes have to outlive it.
    Stream(std::span<const char> bytes, bool loops);

    size_t Channels() const { return _channels; }
    // The samples that come next, of all channels in turn, until the next call; none at the end.
    std::span<const int16_t> Next();

  private:
    struct Close {
        void operator()(stb_vorbis* file) const;
    };

    std::unique_ptr<stb_vorbis, Close> _file;
    const bool _loops;
    int _channels = 0;
    std::array<int16_t, 2048> _samples;
};

}  // namespace Engine::Audio
