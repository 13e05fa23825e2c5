// Converts a part of the game data from JSON to its binary form:
//
//     compile-config FOLDER/LivesConfig.json PART LANGUAGE
//
// PART is the binary file to write. The JSON file is named after the message that it contains, here
// LivesConfig.

#include <google/protobuf/util/json_util.h>

#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "sim/database/AuthoredTexts.h"
#include "sim/database/Serialization.h"

namespace {

std::string Read(const std::filesystem::path& source) {
    std::ostringstream json;
    json << std::ifstream(source).rdbuf();
    return json.str();
}

std::string Compile(const std::filesystem::path& source, const std::string& language) {
    using namespace google::protobuf;
    using namespace TallowSimCoreLib::Game;
    const Descriptor* type =
        DescriptorPool::generated_pool()->FindMessageTypeByName("grovenova." + source.stem().string());
    if (!type) throw std::runtime_error("no message has this name");
    const std::unique_ptr<Message> part(MessageFactory::generated_factory()->GetPrototype(type)->New());

    const std::string json = AuthoredTexts::InLanguage(Read(source), language);
    if (const auto status = util::JsonStringToMessage(json, part.get()); !status.ok())
        throw std::runtime_error(status.ToString());
    return Serialize(*part);
}

}  // namespace

int main(int argc, char* argv[]) {
    if (argc != 4) {
        std::cerr << "usage: compile-config JSON PART LANGUAGE\n";
        return 2;
    }
    try {
        const std::string bytes = Compile(argv[1], argv[3]);
        if (std::ofstream(argv[2], std::ios::binary) << bytes << std::flush) return 0;
        std::cerr << argv[2] << ": can't be written\n";
    } catch (const std::exception& mistake) {
        std::cerr << argv[1] << ": " << mistake.what() << '\n';
    }
    return 1;
}
