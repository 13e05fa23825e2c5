#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>

// A folder of its own for every test.
class TestFolder : public testing::Test {
  protected:
    TestFolder() { std::filesystem::create_directories(folder); }
    ~TestFolder() { std::filesystem::remove_all(folder); }

    std::filesystem::path Write(const std::string& name, const std::string& text) const {
        std::ofstream(folder / name) << text;
        return folder / name;
    }

    const std::filesystem::path folder =
        std::filesystem::path(testing::TempDir()) / ("battle" + std::to_string(getpid()));
};
