include(GoogleTest)

# grove_library(NAME [SANITIZE_TESTS] [DEPENDS targets...] [TEST_DEPENDS targets...] [EXCEPT files or folders...])
#
# A library of all sources below the current folder, and with it NAME_test of all the *_test.cpp: a new file
# needs no line anywhere. A folder below that has a CMakeLists.txt of its own is added as what that says.
# What stands in *_testing.h and *_testing.cpp serves tests alone; those of other folders link NAME_testing.
#
# Under the sanitizers the tests of client/ and app/ drive sanitized libraries, but are themselves the objects of the
# release build, which the cache has. SANITIZE_TESTS is for tests of templates, and those that ask for
# __SANITIZE_ADDRESS__.
function(grove_library name)
  cmake_parse_arguments(arg "SANITIZE_TESTS" "" "DEPENDS;TEST_DEPENDS;EXCEPT" ${ARGN})
  grove_folders_below(nested)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} *.cpp)
  foreach(path ${arg_EXCEPT} ${nested})
    list(FILTER sources EXCLUDE REGEX "^${path}(/|$)")
  endforeach()
  set(tests ${sources})
  set(testing ${sources})
  list(FILTER sources EXCLUDE REGEX "_test(ing)?\\.cpp$")
  list(FILTER testing INCLUDE REGEX "_testing\\.cpp$")
  if(GROVE_ONLY_BATTLE_HASHES)
    list(FILTER tests INCLUDE REGEX "Hash_test\\.cpp$")
  else()
    list(FILTER tests INCLUDE REGEX "_test\\.cpp$")
  endif()

  grove_archive(${name} SOURCES ${sources} DEPENDS grove_flags ${arg_DEPENDS})
  set_property(GLOBAL APPEND PROPERTY GROVE_LIBRARIES ${name})
  grove_archive(${name}_testing SOURCES ${testing} DEPENDS ${name} ${arg_TEST_DEPENDS} GTest::gmock)
  if(tests)
    grove_test(${name}_test SOURCES ${tests} DEPENDS ${name}_testing)
    if(name MATCHES "^(client|app)" AND NOT arg_SANITIZE_TESTS)
      set_property(TARGET ${name}_test PROPERTY GROVE_PLAIN ON)
    endif()
  endif()

  foreach(folder ${nested})
    add_subdirectory(${folder})
  endforeach()
endfunction()

# For a folder that is no library itself: adds each folder below it that has a CMakeLists.txt.
function(grove_add_folders)
  grove_folders_below(folders)
  foreach(folder ${folders})
    add_subdirectory(${folder})
  endforeach()
endfunction()

# grove_test(NAME SOURCES files... [DEPENDS targets...])
function(grove_test name)
  cmake_parse_arguments(arg "" "" "SOURCES;DEPENDS" ${ARGN})
  grove_batches(batches ${name} 10 ${arg_SOURCES})
  add_executable(${name} ${batches})
  grove_debug_info(${name})
  target_link_libraries(${name} PRIVATE grove_flags ${arg_DEPENDS} GTest::gmock GTest::gtest_main)
  # What tests measure is the libraries' work: optimising the tests themselves only makes the build longer.
  target_link_libraries(${name} PRIVATE grove_unoptimised)
  if(GROVE_SANITIZE)
    target_sources(${name} PRIVATE ${CMAKE_SOURCE_DIR}/cmake/NeverUnloads.cpp)
  endif()
  cmake_path(GET CMAKE_BINARY_DIR FILENAME preset)
  if(GROVE_SANITIZE AND NOT name MATCHES "^app")
    # Under the sanitizers a process takes longer to start than most tests to run, unless they play the game.
    list(LENGTH arg_SOURCES files)
    math(EXPR last "${files} / 4")
    math(EXPR shards "${last} + 1")
    foreach(shard RANGE ${last})
      add_test(NAME ${preset}/${name}.${shard} COMMAND ${name} --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
      set_tests_properties(${preset}/${name}.${shard} PROPERTIES TIMEOUT 900 ENVIRONMENT
                           "GTEST_TOTAL_SHARDS=${shards};GTEST_SHARD_INDEX=${shard}")
    endforeach()
    return()
  endif()
  gtest_discover_tests(
    ${name}
    TEST_PREFIX "${preset}/"
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    DISCOVERY_MODE PRE_TEST
    DISCOVERY_TIMEOUT 120
    PROPERTIES TIMEOUT 600)
endfunction()

function(grove_archive name)
  cmake_parse_arguments(arg "" "" "SOURCES;DEPENDS" ${ARGN})
  if(NOT arg_SOURCES)
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE ${arg_DEPENDS})
    return()
  endif()
  grove_batches(batches ${name} 20 ${arg_SOURCES})
  add_library(${name} STATIC ${batches})
  grove_debug_info(${name})
  target_link_libraries(${name} PUBLIC ${arg_DEPENDS})
  # Programs take in all of it, not only what they call by name: content files name components that nobody else does.
  target_link_options(${name} INTERFACE LINKER:--whole-archive,$<TARGET_FILE:${name}>,--no-whole-archive)
endfunction()

# Gives the debugger lines and variables where GROVE_DEBUG says so: for all code it would be a fifth more compiling and
# three times the objects.
function(grove_debug_info target)
  foreach(wanted ${GROVE_DEBUG})
    get_filename_component(wanted ${CMAKE_SOURCE_DIR}/${wanted} ABSOLUTE)  # without a slash at its end
    if(NOT IS_DIRECTORY ${wanted})
      message(FATAL_ERROR "GROVE_DEBUG: there is no folder ${wanted}")
    endif()
    cmake_path(IS_PREFIX wanted ${CMAKE_CURRENT_SOURCE_DIR} is_wanted)
    # A folder within a library stands for all of it.
    while(NOT EXISTS ${wanted}/CMakeLists.txt)
      cmake_path(GET wanted PARENT_PATH wanted)
    endwhile()
    if(is_wanted OR wanted STREQUAL CMAKE_CURRENT_SOURCE_DIR)
      # With the classes of other folders, too: messages, for one.
      target_compile_options(${target} PRIVATE -g -femit-class-debug-always)
      # These objects hold the checkout's path, so that the cache must not give them to another.
      set(launcher ${CMAKE_CXX_COMPILER_LAUNCHER})
      list(REMOVE_ITEM launcher CCACHE_NOHASHDIR=1)
      set_property(TARGET ${target} PROPERTY CXX_COMPILER_LAUNCHER ${launcher})
    endif()
  endforeach()
endfunction()

# The nearest folders below the current one that have a CMakeLists.txt.
function(grove_folders_below result)
  file(GLOB_RECURSE folders CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} CMakeLists.txt)
  list(REMOVE_ITEM folders CMakeLists.txt)
  list(TRANSFORM folders REPLACE "/CMakeLists\\.txt$" "")
  foreach(folder ${folders})
    list(FILTER folders EXCLUDE REGEX "^${folder}/")
  endforeach()
  set(${result} ${folders} PARENT_SCOPE)
endfunction()
