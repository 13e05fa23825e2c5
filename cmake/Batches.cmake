# grove_batches(RESULT TARGET MOST sources...)
#
# What to compile for the sources: one unit for each folder, since its headers take far longer to read than its
# code. A folder of more than MOST is halved by the hashes of its file names, as often as needed: so a new file
# never brings two old ones together, whose private names might clash.
#
# The units include their sources relative to the root, which lets every checkout share the compiler's cache;
# CMake's own unity builds write absolute paths.
function(grove_batches result target most)
  if(GROVE_FILE_BY_FILE)
    set(${result} ${ARGN} PARENT_SCOPE)
    return()
  endif()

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
