#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace PackAssets {

// An Ogg Vorbis file of these samples: the same bytes each time.
std::string EncodeVorbis(std::span<const int16_t> samples, int channels);

}  // namespace PackAssets
