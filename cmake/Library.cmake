include(GoogleTest)

# grove_library(NAME [DEPENDS targets...] [TEST_DEPENDS targets...] [EXCEPT files or folders...])
#
# A library of all sources below the current folder, and with it NAME_test of all the *_test.cpp: a new file
# needs no line anywhere. What stands in *_testing.h and *_testing.cpp serves tests alone.
function(grove_library name)
  cmake_parse_arguments(arg "" "" "DEPENDS;TEST_DEPENDS;EXCEPT" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
  foreach(path ${arg_EXCEPT})
    list(FILTER sources EXCLUDE REGEX "^${CMAKE_CURRENT_SOURCE_DIR}/${path}(/|$)")
  endforeach()
  set(tests ${sources})
  list(FILTER sources EXCLUDE REGEX "_test(ing)?\\.cpp$")
  if(GROVE_ONLY_BATTLE_HASHES)
    list(FILTER tests INCLUDE REGEX "/BattleHash_test\\.cpp$")
  else()
    list(FILTER tests INCLUDE REGEX "_test(ing)?\\.cpp$")
  endif()

  add_library(${name} STATIC ${sources})
  target_link_libraries(${name} PUBLIC grove_flags ${arg_DEPENDS})
  # Programs take in all of it, not only what they call by name: content files name components that nobody else does.
  target_link_options(
    ${name} INTERFACE LINKER:--whole-archive,$<TARGET_FILE:${name}>,--no-whole-archive)
  if(tests)
    grove_test(${name}_test SOURCES ${tests} DEPENDS ${name} ${arg_TEST_DEPENDS})
  endif()
endfunction()

# grove_test(NAME SOURCES files... [DEPENDS targets...])
function(grove_test name)
  cmake_parse_arguments(arg "" "" "SOURCES;DEPENDS" ${ARGN})
  add_executable(${name} ${arg_SOURCES})
  target_link_libraries(${name} PRIVATE grove_flags ${arg_DEPENDS} GTest::gmock GTest::gtest_main)
  cmake_path(GET CMAKE_BINARY_DIR FILENAME preset)
  gtest_discover_tests(
    ${name}
    TEST_PREFIX "${preset}/"
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    DISCOVERY_TIMEOUT 60
    PROPERTIES TIMEOUT 120)
endfunction()
