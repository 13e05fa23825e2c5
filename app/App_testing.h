#pragma once

#include "engine/content/Installation.h"
#include "engine/core/Scene_testing.h"
#include "engine/fields/Assets.h"

// Opens the game's shipped assets.
class AppTest : public Engine::SceneTest {
  protected:
    AppTest() { Engine::Content::OpenShipped(); }
};
