#include "tools/battle/Scenario.h"

#include <gtest/gtest.h>
