#include "tools/pack-assets/Synthesis.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <numbers>
#include <sstream>

#include "engine/audio/SoundId.h"

namespace PackAssets {

namespace {

using Engine::Audio::kSampleRate;
using nlohmann::json;

constexpr double kTurn = 2 * std::numbers::pi;
// In seconds. A note that takes less time to begin or to end makes a click.
constexpr double kShortestRamp = 0.002;

size_t FramesOf(double seconds) { return std::lround(seconds * kSampleRate); }

// Rounds off a step of a wave, which would otherwise sound out of tune at high pitches.
double SoftStep(double phase, double step) {
    if (phase < step) return -std::pow(1 - phase / step, 2);
    return phase > 1 - step ? std::pow(1 + (phase - 1) / step, 2) : 0;
}

double Saw(double phase, double step) { return 2 * phase - 1 - SoftStep(phase, step); }

// The shapes of sound waves from which an instrument can choose. `at` returns one sample of the wave, and is
// null for noise. `phase` is the place in the wave's period, from 0 to 1, and `step` is how far the phase
// moves from one sample to the next. `age` is the time since the note began, in seconds. The overtones of
// some waves fade with the age.
constexpr struct Wave {
    std::string_view name;
    double (*at)(double phase, double step, double age);
} kWaves[] = {
    {"sine", [](double phase, double, double) { return std::sin(kTurn * phase); }},
    {"triangle",
     [](double phase, double, double) { return 4 * std::abs(std::fmod(phase + 0.75, 1) - 0.5) - 1; }},
    {"saw", [](double phase, double step, double) { return Saw(phase, step); }},
    {"square", [](double phase, double step,
                  double) { return Saw(phase, step) - Saw(std::fmod(phase + 0.5, 1), step); }},
    {"pluck",
     [](double phase, double, double age) {
         return std::sin(kTurn * phase + 1.8 * std::exp(-9 * age) * std::sin(kTurn * phase));
     }},
    {"marimba",
     [](double phase, double, double age) {
         return std::sin(kTurn * phase) + 0.4 * std::exp(-28 * age) * std::sin(4 * kTurn * phase);
     }},
    {"bell",
     [](double phase, double, double age) {
         return std::sin(kTurn * phase + 1.2 * std::exp(-5 * age) * std::sin(3 * kTurn * phase));
     }},
    {"noise", nullptr},
};

double FrequencyOf(const std::string& note) {
    const size_t degree = std::string_view("C.D.EF.G.A.B").find(note.front());
    const int accidental = note.size() < 3 ? 0 : note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
    if (degree == note.npos || note.size() != (accidental ? 3u : 2u) || !isdigit(uint8_t(note.back())))
        throw std::runtime_error(note + " is no note, such as C4, F#3 or Bb5");
    return 440 * std::exp2((int(degree) + accidental - 9) / 12.0 + note.back() - '4');
}

// A frequency that glides through some values, each a number or a note.
struct Sweep {
    Sweep(const json& layer, const char* member) {
        if (!layer.contains(member)) return;
        for (const json& value : layer[member].is_array() ? layer[member] : json::array({layer[member]})) {
            values.push_back(value.is_string() ? FrequencyOf(value) : value.get<double>());
            if (values.back() <= 0) throw std::runtime_error(std::string(member) + " must be above 0");
        }
    }

    double At(double progress) const {
        if (values.size() < 2) return values.empty() ? 440 : values[0];
        const double place = std::min(progress, 0.999999) * (values.size() - 1);
        const size_t index = place;
        return values[index] * std::pow(values[index + 1] / values[index], place - index);
    }

    std::vector<double> values;
};

// A low-pass filter with two stages, each of 6 dB per octave.
struct Lowpass {
    double Pass(double sample, double frequency) {
        const double share = 1 - std::exp(-kTurn * frequency / kSampleRate);
        first += share * (sample - first);
        return second += share * (first - second);
    }

    double first = 0, second = 0;
};

// One instrument of a sound, which adds its notes to the mix.
class Layer {
  public:
    // `side` is -1 for the left ear, 1 for the right ear, and 0 for both.
    Layer(const json& layer, double transposition, int side, std::vector<double>& mix)
        : _layer(layer),
          _transposition(transposition),
          _side(side),
          _sideGain(std::min(1.0, 1 + side * layer.value("pan", 0.0))),
          _mix(mix) {
        CheckMembers(layer, {"wave", "pitch", "notes", "step", "repeat", "at", "length", "attack", "decay",
                             "release", "gain", "lowpass", "highpass", "vibrato", "tremolo", "accents",
                             "loose", "detune", "pan"});
        _wave = std::ranges::find(kWaves, layer.value("wave", "sine"), &Wave::name);
        if (_wave == std::end(kWaves)) throw std::runtime_error("there is no wave " + layer["wave"].dump());
    }

    void Play() {
        const double at = _layer.value("at", 0.0), step = _layer.value("step", 0.25);
        std::vector<std::string> steps;
        for (int round = 0; round < _layer.value("repeat", 1); ++round) {
            std::istringstream notes(_layer.value("notes", "x"));
            for (std::string word; notes >> word;)
                if (word != "|") steps.push_back(word);
        }
        const auto accents = _layer.value("accents", std::vector<double>{1});
        const auto detune = _layer.value("detune", std::vector<double>{0});
        const double loose = _layer.value("loose", 0.0);
        for (size_t i = 0; i < steps.size(); ++i) {
            if (steps[i] == "." || steps[i] == "-") continue;
            size_t held = 1;
            while (i + held < steps.size() && steps[i + held] == "-")
                ++held;
            std::istringstream chord(steps[i]);
            for (std::string note; std::getline(chord, note, '+');) {
                Sweep pitch(_layer, "pitch");
                if (note != "x") pitch.values = {FrequencyOf(note)};
                const double late = loose > 0 ? loose * (1 + Noise()) / 2 : 0;
                const double accent = accents[i % accents.size()] * (loose > 0 ? 1 + 0.1 * Noise() : 1);
                // Spreads the voices of a choir between the left and the right.
                for (size_t voice = 0; voice < detune.size(); ++voice) {
                    const double place =
                        detune.size() < 2 ? 0 : 0.6 * (2.0 * voice / (detune.size() - 1) - 1);
                    PlayNote(pitch, at + i * step + late, _layer.value("length", held * step),
                             std::exp2(detune[voice] / 1200),
                             accent * _sideGain * (1 + _side * place) / std::sqrt(detune.size()));
                }
            }
        }
    }

  private:
    void PlayNote(const Sweep& pitch, double at, double length, double bentBy, double accent) {
        const double attack = std::max(_layer.value("attack", 0.0), kShortestRamp);
        const double release = std::max(_layer.value("release", 0.03), kShortestRamp);
        const double decay = _layer.value("decay", 1e9), gain = _layer.value("gain", 1.0) * accent;
        const auto [vibratoRate, vibratoDepth] = _layer.value("vibrato", std::pair(0.0, 0.0));
        const auto [tremoloRate, tremoloDepth] = _layer.value("tremolo", std::pair(0.0, 0.0));
        const Sweep lowpass(_layer, "lowpass"), highpass(_layer, "highpass");
        const size_t first = FramesOf(at), count = FramesOf(length + release);
        _mix.resize(std::max(_mix.size(), first + count + 1));

        Lowpass low, high;
        double phase = 0;
        for (size_t i = 0; i < count; ++i) {
            const double age = double(i) / kSampleRate, progress = double(i) / count;
            const double bend =
                vibratoDepth == 0 ? 1 : std::exp2(vibratoDepth / 12 * std::sin(kTurn * vibratoRate * age));
            const double step = pitch.At(progress) * _transposition * bentBy * bend / kSampleRate;
            double sample = _wave->at ? _wave->at(phase, step, age) : Noise();
            phase = std::fmod(phase + step, 1);
            if (!lowpass.values.empty()) sample = low.Pass(sample, lowpass.At(progress) * _transposition);
            if (!highpass.values.empty()) sample -= high.Pass(sample, highpass.At(progress) * _transposition);
            if (tremoloDepth != 0) sample *= 1 - tremoloDepth * (1 - std::cos(kTurn * tremoloRate * age)) / 2;
            _mix[first + i] += sample * gain * std::exp(-age / decay) *
                               std::min({1.0, age / attack, (length + release - age) / release});
        }
    }

    double Noise() {
        _noise = _noise * 1664525u + 1013904223u;
        return int32_t(_noise) / 2147483648.0;
    }

    const json& _layer;
    const double _transposition;
    const int _side;
    const double _sideGain;
    std::vector<double>& _mix;
    const Wave* _wave;
    uint32_t _noise = 1;
};

void AddEcho(std::vector<double>& mix, double seconds, double share) {
    constexpr int kEchoes = 4;
    const std::vector<double> dry = mix;
    mix.resize(dry.size() + kEchoes * FramesOf(seconds));
    for (int echo = 1; echo <= kEchoes; ++echo) {
        const double gain = std::pow(share, echo);
        for (size_t i = 0, delay = echo * FramesOf(seconds); i < dry.size(); ++i)
            mix[i + delay] += dry[i] * gain;
    }
}

// Adds the echo of a small room, which gets duller with each reflection. `size` is in seconds.
void AddRoom(std::vector<double>& mix, double size, double share, int side) {
    constexpr double kWalls[] = {0.0297, 0.0371, 0.0411, 0.0437}, kDoors[] = {0.005, 0.0017};
    const size_t length = mix.size() + FramesOf(size);
    std::vector<double> room(length);
    for (double wall : kWalls) {
        const size_t delay = FramesOf(wall * (1 + 0.04 * side));
        const double kept = std::pow(0.001, wall / size);
        std::vector<double> line(length);
        double dull = 0;
        for (size_t i = 0; i < length; ++i) {
            if (i >= delay) dull += 0.6 * (line[i - delay] - dull);
            line[i] = (i < mix.size() ? mix[i] : 0) + kept * dull;
            if (i >= delay) room[i] += line[i - delay] / std::size(kWalls);
        }
    }
    for (double door : kDoors) {
        const size_t delay = FramesOf(door);
        std::vector<double> line(length);
        for (size_t i = 0; i < length; ++i) {
            const double back = i >= delay ? line[i - delay] : 0;
            line[i] = room[i] + 0.7 * back;
            room[i] = back - 0.7 * line[i];
        }
    }
    mix.resize(length);
    for (size_t i = 0; i < length; ++i)
        mix[i] += share * room[i];
}

// Takes what still sounds after the end of a loop, and adds it to the loop's beginning.
void WrapAround(std::vector<double>& mix, size_t frames) {
    if (frames == 0) throw std::runtime_error("a loop needs its length in seconds");
    for (size_t i = frames; i < mix.size(); ++i)
        mix[i % frames] += mix[i];
    mix.resize(frames);
}

}  // namespace

void CheckMembers(const json& object, std::initializer_list<std::string_view> known) {
    for (const auto& [name, value] : object.items())
        if (std::ranges::find(known, name) == known.end())
            throw std::runtime_error("there is no \"" + name + "\" here");
}

namespace {

std::vector<double> Mix(const json& sound, double semitones, int side) {
    std::vector<double> mix;
    for (const json& layer : sound.at("layers"))
        Layer(layer, std::exp2(semitones / 12), side, mix).Play();
    if (sound.contains("echo")) AddEcho(mix, sound["echo"].at(0), sound["echo"].at(1));
    if (sound.contains("room")) AddRoom(mix, sound["room"].at(0), sound["room"].at(1), side);
    if (sound.contains("loop")) WrapAround(mix, FramesOf(sound["loop"]));
    return mix;
}

}  // namespace

std::vector<int16_t> Synthesise(const json& sound, double semitones) {
    std::vector<double> mix;
    if (sound.value("stereo", false)) {
        const std::vector<double> left = Mix(sound, semitones, -1), right = Mix(sound, semitones, 1);
        for (size_t i = 0; i < std::min(left.size(), right.size()); ++i)
            mix.insert(mix.end(), {left[i], right[i]});
    } else {
        mix = Mix(sound, semitones, 0);
    }

    double peak = 0;
    for (double sample : mix)
        peak = std::max(peak, std::abs(sample));
    const double gain = sound.value("gain", 0.5);
    if (peak == 0 || gain <= 0 || gain > 1)
        throw std::runtime_error("it needs notes, and a gain above 0 and up to 1");
    std::vector<int16_t> samples;
    for (double sample : mix)
        samples.push_back(std::lround(sample / peak * gain * INT16_MAX));
    return samples;
}

}  // namespace PackAssets
