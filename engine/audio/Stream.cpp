#include "engine/audio/Stream.h"

#define STB_VORBIS_HEADER_ONLY
#include <stb/stb_vorbis.h>

#include <stdexcept>

#include "engine/audio/SoundId.h"

namespace Engine::Audio {

Stream::Stream(std::span<const char> bytes, bool loops) : _loops(loops) {
    int error = 0;
    _file.reset(stb_vorbis_open_memory(reinterpret_cast<const uint8_t*>(bytes.data()), int(bytes.size()),
                                       &error, nullptr));
    if (!_file) throw std::invalid_argument("no Ogg Vorbis (error " + std::to_string(error) + ")");
    const stb_vorbis_info info = stb_vorbis_get_info(_file.get());
    _channels = info.channels;
    if (_channels > 2 || info.sample_rate != kSampleRate)
        throw std::invalid_argument("streamed sound has one or two channels at " +
                                    std::to_string(kSampleRate) + " Hz");
}

std::span<const int16_t> Stream::Next() {
    const auto read = [&] {
        return stb_vorbis_get_samples_short_interleaved(_file.get(), _channels, _samples.data(),
                                                        int(_samples.size()));
    };
    int frames = read();
    if (frames == 0 && _loops && stb_vorbis_seek_start(_file.get())) frames = read();
    return {_samples.data(), size_t(frames) * _channels};
}

void Stream::Close::operator()(stb_vorbis* file) const { stb_vorbis_close(file); }

}  // namespace Engine::Audio
