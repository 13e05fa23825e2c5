#pragma once

#include "engine/content/Installation.h"
#include "engine/core/Scene_testing.h"
#include "engine/fields/Assets.h"

// Has the assets of the whole program at hand.
class AppTest : public Engine::SceneTest {
  protected:
    AppTest() { Engine::Content::OpenShipped(); }
};
