// Plays a battle without a screen; see kUsage.

#include <iostream>
#include <stdexcept>

#include "tools/battle/BattlePlayer.h"

int main(int argc, char* argv[]) {
    if (argc == 2 && argv[1] == std::string("--help")) {
        std::cout << kUsage;
        return 0;
    }
    Options options;
    try {
        options = ReadOptions(argc, argv);
    } catch (const std::invalid_argument& mistake) {
        std::cerr << mistake.what() << "; --help lists the options\n";
        return 2;
    }
    const bool isReplay = !options.Replay.empty();
    const std::filesystem::path& file = isReplay ? options.Replay : options.Scenario;
    std::unique_ptr<BattlePlayer> player;
    try {
        Scenario scenario = isReplay ? ReadRecord(file) : ReadScenario(file);
        for (const auto& fault : scenario.LeftOut)
            std::cerr << file.string() << ": left out of the database: " << fault.ToString() << '\n';
        player = std::make_unique<BattlePlayer>(std::move(scenario), options, std::cout);
    } catch (const std::exception& error) {
        std::cerr << file.string() << ": " << error.what() << '\n';
        return 2;
    }
    try {
        const bool isFine = player->Play();
        if (!std::cout.flush()) throw std::runtime_error("The output can't be written");
        return isFine ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
