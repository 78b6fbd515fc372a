# How everything here is compiled, and the three kinds of targets: room, program, and their tests.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS ON)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)

option(SANITIZE "Find memory errors and undefined behaviour while running" OFF)

# The rules rely on whole numbers that wrap and on single precision that stays single.
add_compile_options(-fwrapv -ffp-contract=off -Wall -Wextra -Wno-missing-field-initializers -Wno-dangling-else
                    -Werror=return-type)
# The standard library warns of its own stable_sort, the BSON library of its own alignment.
add_compile_options(-Wno-deprecated-declarations -Wno-align-mismatch -Wno-potentially-evaluated-expression)
if(SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined -no-pie) # a fixed address saves millions of relocations at each start
endif()
if(CMAKE_BUILD_TYPE STREQUAL "Debug")
  add_compile_definitions(DEBUG)
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/tools/compile)
  add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
endif()

# Thin archives: a library only names its object files, so a change in one of them does not copy all.
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcT <TARGET> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_APPEND "<CMAKE_AR> qT <TARGET> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_FINISH "")
set(CMAKE_OPTIMIZE_DEPENDENCIES ON)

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
  precompile(${name} ${name})
endfunction()

# Gives a target the precompiled header of a room, and more headers.
function(precompile target room)
  if(NOT EXISTS ${CMAKE_SOURCE_DIR}/cmake/precompiled/${room}.h)
    set(room base)
  endif()
  target_include_directories(${target} PRIVATE ${CMAKE_SOURCE_DIR}/cmake)
  target_precompile_headers(${target} PRIVATE <precompiled/${room}.h> ${ARGN})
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

# Builds the files of a folder into a library, as the table FileResource::Files.
function(embed_files target folder)
  file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/${folder} ${folder}/*)
  set(contents "")
  set(rows "")
  set(number 0)
  foreach(file ${files})
    set(path ${CMAKE_SOURCE_DIR}/${folder}/${file})
    list(APPEND paths ${path})
    string(APPEND contents "asm(\"file${number}: .incbin \\\"${path}\\\"\\nfile${number}End: .byte 0\");\n"
                           "extern const char file${number}[], file${number}End[];\n")
    string(APPEND rows "    {\"${file}\", file${number}, file${number}End},\n")
    math(EXPR number "${number} + 1")
  endforeach()
  set(source ${CMAKE_BINARY_DIR}/${target}-files.cpp)
  file(CONFIGURE OUTPUT ${source} @ONLY CONTENT [[
#include "common/texts/FileResource.h"

asm(".section .rodata");
@contents@asm(".text");

constinit const Trelvane::Common::FileResource::File Trelvane::Common::FileResource::Files[] = {
@rows@    {}};
]])
  set_source_files_properties(${source} PROPERTIES OBJECT_DEPENDS "${paths}")
  add_library(${target}-files OBJECT ${source})
  target_include_directories(${target}-files PRIVATE ${CMAKE_SOURCE_DIR})
  set_target_properties(${target}-files PROPERTIES CXX_COMPILER_LAUNCHER "") # a cache would not see the files change
  target_sources(${target} PRIVATE $<TARGET_OBJECTS:${target}-files>)
endfunction()
