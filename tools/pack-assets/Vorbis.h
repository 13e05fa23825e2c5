#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace PackAssets {

// Encodes the samples as an Ogg Vorbis file. The same samples always give the same bytes.
std::string EncodeVorbis(std::span<const int16_t> samples, int channels);

}  // namespace PackAssets
