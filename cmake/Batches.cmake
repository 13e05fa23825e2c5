# This target compiles each source alone, to find missing includes: in a batch, a source can use what the others
# include. No program links the objects.
add_custom_target(alone)

# grove_batches(RESULT TARGET MOST sources...)
#
# Sets RESULT to the files to compile for these sources. Each of them is a batch: it includes all sources of a folder,
# because reading the headers takes far longer than compiling the code. A folder with more than MOST sources is
# halved, as often as needed, by the hashes of the file names. So a new source never brings two others together, whose
# private names might clash.
#
# A batch includes its sources by paths relative to the root, so that all checkouts share the compiler's cache.
# CMake's own unity builds write absolute paths.
function(grove_batches result target most)
  if(GROVE_FILE_BY_FILE)
    set(${result} ${ARGN} PARENT_SCOPE)
    return()
  endif()
  add_library(${target}_alone OBJECT EXCLUDE_FROM_ALL ${ARGN})
  target_link_libraries(${target}_alone PRIVATE $<TARGET_PROPERTY:${target},LINK_LIBRARIES> grove_unoptimised)
  # These options leave out the code of templates, which is most of each object. Errors in templates are still found.
  target_compile_options(${target}_alone PRIVATE -fno-implicit-templates -fno-implicit-inline-templates)
  add_dependencies(alone ${target}_alone)

  set(folders)
  foreach(source ${ARGN})
    cmake_path(ABSOLUTE_PATH source NORMALIZE)
    cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
    cmake_path(GET source PARENT_PATH folder)
    string(MAKE_C_IDENTIFIER ${folder} folder)
    list(APPEND folders ${folder})
    list(APPEND sources_in_${folder} ${source})
  endforeach()
  list(REMOVE_DUPLICATES folders)

  set(batches)
  foreach(folder ${folders})
    list(LENGTH sources_in_${folder} count)
    set(shares 1)
    while(count GREATER most)
      math(EXPR shares "${shares} * 2")
      math(EXPR count "(${count} + 1) / 2")
    endwhile()
    foreach(source ${sources_in_${folder}})
      string(MD5 hash ${source})
      string(SUBSTRING ${hash} 0 4 hash)
      math(EXPR share "0x${hash} % ${shares}")
      list(APPEND batches ${folder}${share})
      string(APPEND code_of_${folder}${share} "#include \"${source}\"\n")
    endforeach()
  endforeach()
  list(REMOVE_DUPLICATES batches)

  set(files)
  foreach(batch ${batches})
    set(file ${CMAKE_CURRENT_BINARY_DIR}/${target}.batches/${batch}.cpp)
    file(CONFIGURE OUTPUT ${file} CONTENT "${code_of_${batch}}")
    list(APPEND files ${file})
  endforeach()
  set(${result} ${files} PARENT_SCOPE)
endfunction()
