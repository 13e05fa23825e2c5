#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>

struct stb_vorbis;

namespace Engine::Audio {

// An Ogg Vorbis file in memory, decoded piece by piece while it plays, so that music starts at once and takes
// little memory.
class Stream {
  public:
    // Throws std::invalid_argument if `bytes` are no Ogg Vorbis file. They must outlive the stream.
    Stream(std::span<const char> bytes, bool loops);

    size_t Channels() const { return _channels; }
    // Returns the next samples, of all channels in turn, or an empty span at the end. They are valid until
    // the next call.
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
