// Makes a part of the game data of its JSON form: compile-config FOLDER/LivesConfig.json PART

#include <google/protobuf/util/json_util.h>

#include <filesystem>
#include <fstream>
#include <iostream>

#include "sim/database/Serialization.h"

namespace {

// A comment has a line of its own.
std::string ReadWithoutComments(const std::filesystem::path& source) {
    std::ifstream file(source);
    std::string json;
    for (std::string line; std::getline(file >> std::ws, line);)
        if (!line.starts_with("//")) json += line + '\n';
    return json;
}

std::string Compile(const std::filesystem::path& source) {
    using namespace google::protobuf;
    const Descriptor* type =
        DescriptorPool::generated_pool()->FindMessageTypeByName("grovenova." + source.stem().string());
    if (!type) throw std::runtime_error("no message has this name");
    const std::unique_ptr<Message> part(MessageFactory::generated_factory()->GetPrototype(type)->New());

    if (const auto status = util::JsonStringToMessage(ReadWithoutComments(source), part.get()); !status.ok())
        throw std::runtime_error(status.ToString());
    return TallowSimCoreLib::Game::Serialize(*part);
}

}  // namespace

int main(int argc, char* argv[]) {
    if (argc != 3) {
        std::cerr << "usage: compile-config JSON PART\n";
        return 2;
    }
    try {
        const std::string bytes = Compile(argv[1]);
        if (std::ofstream(argv[2], std::ios::binary) << bytes << std::flush) return 0;
        std::cerr << argv[2] << ": can't be written\n";
    } catch (const std::exception& mistake) {
        std::cerr << argv[1] << ": " << mistake.what() << '\n';
    }
    return 1;
}
