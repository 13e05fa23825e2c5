# Generates the headers of all schemas: editors need them, and no more.
add_custom_target(headers)

# grove_schema(NAME ROOT folder [DEPENDS schema libraries...])
#
# A library of the messages that the .proto files below ROOT declare; ROOT is the folder that their imports start
# from. Every field also gets accessors under its exact name (tools/protoc-gen-names).
#
# X.proto becomes X.proto.h, which declares its own messages and only names those that it imports: whoever uses these
# includes their headers as well, and nobody is compiled anew for a message that he doesn't use.
#
# The generated sources are compiled 32 at a time, and lightly optimised: protobuf's headers take longer to
# read than most of them, and the accessors that battles call are inlined from the headers.
function(grove_schema name)
  cmake_parse_arguments(arg "" "ROOT" "DEPENDS" ${ARGN})
  set(root ${CMAKE_CURRENT_SOURCE_DIR}/${arg_ROOT})
  set(out ${CMAKE_CURRENT_BINARY_DIR}/${name})
  set(written ${out}.written)
  file(MAKE_DIRECTORY ${out} ${written})
  # The generated sources ask for this name, which the library itself doesn't have.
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

  # protoc writes them all anew, whichever schema has changed.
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
    # First the headers of all: gcc forgets what a source has defined if a later header declares it again.
    set(code "#define ONLY_INCLUDES\n")
    foreach(source ${batch})
      string(APPEND code "#include \"${source}\"\n")
    endforeach()
    string(APPEND code "#undef ONLY_INCLUDES\n")
    foreach(source ${batch})
      # All sources use these two names for constants of their own.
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
