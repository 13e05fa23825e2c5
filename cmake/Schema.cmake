# A target that only generates the headers of all schemas, for editors.
add_custom_target(headers)

# grove_schema(NAME ROOT folder [DEPENDS schema libraries...])
#
# Adds a library of the messages that the .proto files below ROOT declare; ROOT is the folder that their imports start
# from. Every field also gets accessors under its exact name (tools/protoc-gen-names).
#
# X.proto becomes X.proto.h, which defines the messages of X.proto, but only declares the messages that X.proto
# imports. Include their own headers, too, if you use them. So a change of a message recompiles only the code that
# uses it.
#
# The generated sources are compiled in batches of 32, because protobuf's headers take longer to read than most of
# them. They are only optimised a little, because the accessors that battles call are inlined from the headers.
function(grove_schema name)
  cmake_parse_arguments(arg "" "ROOT" "DEPENDS" ${ARGN})
  set(root ${CMAKE_CURRENT_SOURCE_DIR}/${arg_ROOT})
  set(out ${CMAKE_CURRENT_BINARY_DIR}/${name})
  set(written ${out}.written)
  file(MAKE_DIRECTORY ${out} ${written})
  # The generated sources include a header of this name, which protobuf itself doesn't have.
  file(CONFIGURE OUTPUT ${out}/google/protobuf/descriptor.proto.h CONTENT
       "#include <google/protobuf/descriptor.pb.h>\n")
  file(GLOB_RECURSE protos CONFIGURE_DEPENDS RELATIVE ${root} ${root}/*.proto)
  list(TRANSFORM protos PREPEND ${root}/ OUTPUT_VARIABLE files)
  list(TRANSFORM protos REPLACE "\\.proto$" ".pb.cc" OUTPUT_VARIABLE sources)
  list(TRANSFORM protos REPLACE "(.*)\\.proto$" "${out}/\\1.proto.h" OUTPUT_VARIABLE headers)
  list(TRANSFORM sources PREPEND ${out}/ OUTPUT_VARIABLE generated)

  set(imports -I ${root})
  set(imported_files)
  foreach(library ${arg_DEPENDS})
    get_target_property(library_root ${library} GROVE_SCHEMA_ROOT)
    get_target_property(library_files ${library} GROVE_SCHEMA_FILES)
    list(APPEND imports -I ${library_root})
    list(APPEND imported_files ${library_files})
  endforeach()

  # protoc writes all files again when one schema has changed, so only the files that differ are copied.
  set(copy_changed ${CMAKE_CURRENT_FUNCTION_LIST_DIR}/CopyChanged.cmake)
  add_custom_command(
    OUTPUT ${headers} ${generated}
    COMMAND protobuf::protoc ${imports} --cpp_out=proto_h:${written} --names_out=${written}
            --plugin=protoc-gen-names=$<TARGET_FILE:protoc-gen-names> ${protos}
    COMMAND ${CMAKE_COMMAND} -DFROM=${written} -DTO=${out} -P ${copy_changed}
    DEPENDS ${files} ${imported_files} protoc-gen-names ${copy_changed}
    COMMENT "Generating ${name}"
    VERBATIM)

  set(batches)
  while(sources)
    list(SUBLIST sources 0 32 batch)
    list(REMOVE_ITEM sources ${batch})
    # Includes the headers of all sources first, because gcc forgets the definitions of a source if a later header
    # declares them again.
    set(code "#define ONLY_INCLUDES\n")
    foreach(source ${batch})
      string(APPEND code "#include \"${source}\"\n")
    endforeach()
    string(APPEND code "#undef ONLY_INCLUDES\n")
    foreach(source ${batch})
      # All sources have constants of these two names, so each source gets different names.
      string(MAKE_C_IDENTIFIER ${source} id)
      string(APPEND code "#define schemas schemas_${id}\n#define file_default_instances instances_${id}\n"
                         "#include \"${source}\"\n#undef schemas\n#undef file_default_instances\n")
    endforeach()
    list(LENGTH batches number)
    list(APPEND batches ${out}/batch${number}.cc)
    file(CONFIGURE OUTPUT ${out}/batch${number}.cc CONTENT "${code}")
  endwhile()

  add_custom_target(${name}_headers DEPENDS ${headers})
  add_dependencies(headers ${name}_headers)
  add_library(${name} STATIC ${batches} ${headers})
  target_compile_options(${name} PRIVATE -O1)
  target_include_directories(${name} SYSTEM PUBLIC ${out})
  target_link_libraries(${name} PUBLIC protobuf::libprotobuf Threads::Threads ${arg_DEPENDS})
  set_target_properties(${name} PROPERTIES GROVE_SCHEMA_ROOT ${root} GROVE_SCHEMA_FILES "${files}")
endfunction()
