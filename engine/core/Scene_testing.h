#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/core/Scene.h"

namespace Engine {

// Gives each test an empty scene. Logged errors are added to `errors`. If any are left there at the end, the
// test fails, so a test that expects errors must take them out.
class SceneTest : public testing::Test {
  protected:
    SceneTest()
        : _listening(Log::Listen([this](Log::Level level, const std::string& message) {
              if (level >= Log::Level::Error) errors.push_back(message);
          })) {}

    ~SceneTest() override {
        while (!SceneObject::Roots().empty())
            DestroyNow(*SceneObject::Roots().front());
        EXPECT_THAT(errors, testing::IsEmpty());
        Log::StopListening(_listening);
    }

    std::vector<std::string> errors;

  private:
    int _listening;
};

}  // namespace Engine
