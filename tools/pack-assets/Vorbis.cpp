#include "tools/pack-assets/Vorbis.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <stdexcept>

#include "engine/audio/SoundId.h"

namespace PackAssets {
namespace {

// Encodes samples as Ogg Vorbis. The destructor clears the structs of the libraries in the order that
// they need.
struct Encoder {
    explicit Encoder(int channels) {
        constexpr float kQuality = 0.4f;
        vorbis_info_init(&info);
        if (vorbis_encode_init_vbr(&info, channels, Engine::Audio::kSampleRate, kQuality) != 0)
            throw std::runtime_error("this sound can't be encoded");
        vorbis_analysis_init(&state, &info);
        vorbis_block_init(&state, &block);
        ogg_stream_init(&stream, 1);
    }
    Encoder(const Encoder&) = delete;
    ~Encoder() {
        ogg_stream_clear(&stream);
        vorbis_block_clear(&block);
        vorbis_dsp_clear(&state);
        vorbis_info_clear(&info);
    }

    void WriteHeaders() {
        vorbis_comment comment;
        vorbis_comment_init(&comment);
        ogg_packet headers[3];
        vorbis_analysis_headerout(&state, &comment, &headers[0], &headers[1], &headers[2]);
        for (ogg_packet& header : headers)
            ogg_stream_packetin(&stream, &header);
        vorbis_comment_clear(&comment);
        ogg_page page;
        while (ogg_stream_flush(&stream, &page))  // ends the page, because the sound must begin on a new one
            Write(page);
    }

    void WriteBlocks() {
        ogg_packet packet;
        ogg_page page;
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            while (vorbis_bitrate_flushpacket(&state, &packet)) {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page))
                    Write(page);
            }
        }
    }

    void Write(const ogg_page& page) {
        file.append(reinterpret_cast<const char*>(page.header), page.header_len);
        file.append(reinterpret_cast<const char*>(page.body), page.body_len);
    }

    vorbis_info info;
    vorbis_dsp_state state;
    vorbis_block block;
    ogg_stream_state stream;
    std::string file;
};

}  // namespace

std::string EncodeVorbis(std::span<const int16_t> samples, int channels) {
    Encoder encoder(channels);
    encoder.WriteHeaders();
    constexpr size_t kFramesAtOnce = 4096;
    for (size_t rest = samples.size() / channels; rest > 0;) {
        const size_t frames = std::min(rest, kFramesAtOnce);
        float** buffer = vorbis_analysis_buffer(&encoder.state, int(frames));
        for (size_t i = 0; i < frames * channels; ++i)
            buffer[i % channels][i / channels] = samples[i] / 32768.f;
        vorbis_analysis_wrote(&encoder.state, int(frames));
        encoder.WriteBlocks();
        samples = samples.subspan(frames * channels);
        rest -= frames;
    }
    vorbis_analysis_wrote(&encoder.state, 0);
    encoder.WriteBlocks();
    return std::move(encoder.file);
}

}  // namespace PackAssets
