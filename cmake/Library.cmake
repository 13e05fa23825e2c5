include(GoogleTest)

# grove_library(NAME [SANITIZE_TESTS] [DEPENDS targets...] [TEST_DEPENDS targets...] [EXCEPT files or folders...])
#
# Adds a library of all sources below the current folder, and the test program NAME_test of all *_test.cpp there. So a
# new file needs no line anywhere. Folders that have a CMakeLists.txt of their own are left out, and added as
# subdirectories. The files *_testing.h and *_testing.cpp are only for tests; tests of other libraries link
# NAME_testing to use them.
#
# In the preset `sanitize`, the sanitizers check the libraries of client/ and app/, but not their tests. These are
# compiled as in the release build, and so come from the compiler's cache. Use SANITIZE_TESTS for tests of templates,
# and for tests that check __SANITIZE_ADDRESS__.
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
  # Tests are not optimised, because that would only make the build longer: what they measure is the work of the
  # libraries.
  target_link_libraries(${name} PRIVATE grove_unoptimised)
  if(GROVE_SANITIZE)
    target_sources(${name} PRIVATE ${CMAKE_SOURCE_DIR}/cmake/NeverUnloads.cpp)
  endif()
  cmake_path(GET CMAKE_BINARY_DIR FILENAME preset)
  if(GROVE_SANITIZE AND NOT name MATCHES "^app")
    # Runs several tests in one process, because under the sanitizers a process takes longer to start than most tests
    # to run. The tests of app/ are the exception, because they play the game.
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
  # Under the sanitizers, the played tests also meet a slow server (see app/Player.h).
  set(environment "")
  if(GROVE_SANITIZE)
    set(environment ENVIRONMENT LATE_ANSWERS=1)
  endif()
  gtest_discover_tests(
    ${name}
    TEST_PREFIX "${preset}/"
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    NO_PRETTY_VALUES # many values have no readable form, only bytes and addresses
    TEST_FILTER -*DISABLED_* # these are measurements and films, which somebody starts by name
    DISCOVERY_MODE PRE_TEST
    DISCOVERY_TIMEOUT 120
    PROPERTIES TIMEOUT 600 ${environment})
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
  # Links the whole library into each program, and not only the objects that the program refers to, because some
  # components are only named in content files.
  target_link_options(${name} INTERFACE LINKER:--whole-archive,$<TARGET_FILE:${name}>,--no-whole-archive)
endfunction()

# Adds the debug information for the folders in GROVE_DEBUG. For all code, compiling would take a fifth longer, and
# the objects would be three times as large.
function(grove_debug_info target)
  foreach(wanted ${GROVE_DEBUG})
    get_filename_component(wanted ${CMAKE_SOURCE_DIR}/${wanted} ABSOLUTE)  # removes a slash at the end
    if(NOT IS_DIRECTORY ${wanted})
      message(FATAL_ERROR "GROVE_DEBUG: there is no folder ${wanted}")
    endif()
    cmake_path(IS_PREFIX wanted ${CMAKE_CURRENT_SOURCE_DIR} is_wanted)
    # A folder within a library stands for the whole library.
    while(NOT EXISTS ${wanted}/CMakeLists.txt)
      cmake_path(GET wanted PARENT_PATH wanted)
    endwhile()
    if(is_wanted OR wanted STREQUAL CMAKE_CURRENT_SOURCE_DIR)
      # Includes the classes of other folders, such as messages.
      target_compile_options(${target} PRIVATE -g -femit-class-debug-always)
      # These objects contain the path of their checkout, so the cache must not use them for another checkout.
      set(launcher ${CMAKE_CXX_COMPILER_LAUNCHER})
      list(REMOVE_ITEM launcher CCACHE_NOHASHDIR=1)
      set_property(TARGET ${target} PROPERTY CXX_COMPILER_LAUNCHER ${launcher})
    endif()
  endforeach()
endfunction()

# Sets RESULT to the nearest folders below the current one that have a CMakeLists.txt.
function(grove_folders_below result)
  file(GLOB_RECURSE folders CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} CMakeLists.txt)
  list(REMOVE_ITEM folders CMakeLists.txt)
  list(TRANSFORM folders REPLACE "/CMakeLists\\.txt$" "")
  foreach(folder ${folders})
    list(FILTER folders EXCLUDE REGEX "^${folder}/")
  endforeach()
  set(${result} ${folders} PARENT_SCOPE)
endfunction()
