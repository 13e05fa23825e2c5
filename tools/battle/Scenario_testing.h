#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>

#include "sim/database/AuthoredData.h"
#include "sim/database/Databases_testing.h"

// Gives each test a folder of its own. The folder contains the combat data from kFixtureFolder as
// "fixture.bin".
class TestFolder : public testing::Test {
  protected:
    TestFolder() {
        using namespace TallowSimCoreLib::Game;
        std::filesystem::create_directories(folder);
        Write("fixture.bin", AuthoredData::Read(kFixtureFolder).SerializeAsString());
    }
    ~TestFolder() { std::filesystem::remove_all(folder); }

    std::filesystem::path Write(const std::string& name, const std::string& text) const {
        std::ofstream(folder / name) << text;
        return folder / name;
    }

    const std::filesystem::path folder =
        std::filesystem::path(testing::TempDir()) / ("battle" + std::to_string(getpid()));
};
