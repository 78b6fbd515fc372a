# How everything here is compiled, and the three kinds of targets: room, program, and their tests.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS ON)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)

option(SANITIZE "Find memory errors and undefined behaviour while running" OFF)

# The rules rely on whole numbers that wrap and on single precision that stays single.
add_compile_options(-fwrapv -ffp-contract=off -Wall -Wextra -Wno-missing-field-initializers
                    -Wno-ignored-attributes -Wno-dangling-else -Werror=return-type)
if(SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
  add_compile_definitions(DEBUG)
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # Cached objects serve every checkout of the project, precompiled headers included.
  set(CMAKE_CXX_COMPILER_LAUNCHER
      ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
  add_compile_options(-fpch-preprocess)
endif()

# room(name [FOLDER folder] LINKS rooms and libraries seen by users too [PRIVATE libraries of the .cpp files])
function(room name)
  cmake_parse_arguments(ARG "" "FOLDER" "LINKS;PRIVATE" ${ARGN})
  if(NOT ARG_FOLDER)
    set(ARG_FOLDER ${name})
  endif()
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARG_FOLDER}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  if(name STREQUAL "platform")
    list(FILTER sources EXCLUDE REGEX "/platform/network/")
  endif()

  # A folder that holds nothing but this room, under the name by which it is included.
  set(window ${CMAKE_BINARY_DIR}/rooms/${name})
  cmake_path(GET ARG_FOLDER PARENT_PATH above)
  file(MAKE_DIRECTORY ${window}/${above})
  file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${ARG_FOLDER} ${window}/${ARG_FOLDER} SYMBOLIC)

  add_library(${name} STATIC ${sources})
  target_include_directories(${name} PUBLIC ${window})
  target_link_libraries(${name} PUBLIC ${ARG_LINKS} PRIVATE ${ARG_PRIVATE})
  target_precompile_headers(${name} PRIVATE ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h)
endfunction()

# Records announce themselves to the type tables when a program starts, so no object file may be dropped.

function(keep_all_objects target)
  set_target_properties(${target} PROPERTIES LINK_LIBRARY_OVERRIDE
                        "WHOLE_ARCHIVE,common,platform,client,server")
endfunction()

function(program name main)
  add_executable(${name} ${main})
  target_link_libraries(${name} PRIVATE ${ARGN})
  keep_all_objects(${name})
endfunction()
