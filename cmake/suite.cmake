# Compiler settings for all folders, and a function for each kind of target.
#
#   suite_library(controls LINKS platform)        a shared library in the program folder
#   suite_program(Tavrix LINKS controls)          a program in the program folder
#   suite_module(morvane LINKS controls)          model/morvane/morvane.dll, loaded and unloaded while the suite runs
#   suite_tests(controls LINKS controls)          every *_test.cpp below this folder, as one program
#   suite_bench(controls LINKS controls)          every source in a folder called bench, as one program of ./bench
#   suite_resources(controls controls.rc)         dialogs, texts and pictures, embedded in such a target
#   suite_pictures(controls pictures)             pictures for such a script, painted from a table and drawings
#
# Each takes the sources below the current folder; a new file needs no registration.

find_package(GTest REQUIRED)

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_POSITION_INDEPENDENT_CODE ON)
set(CMAKE_BUILD_RPATH_USE_ORIGIN ON)
set(CMAKE_LIBRARY_OUTPUT_DIRECTORY ${SUITE_PROGRAM_DIR})

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CCACHE})
endif()

# Handlers often leave parameters unused, and records are often filled only in part.
add_compile_options(-Wall -Wextra -Wno-unused-parameter -Wno-missing-field-initializers)
# GCC 12 wrongly warns of overlapping copies where short texts are joined.
add_compile_options($<$<COMPILE_LANG_AND_ID:CXX,GNU>:-Wno-restrict>)
# Window styles of different enums are combined: WS_CHILD | BS_OWNERDRAW.
add_compile_options($<$<COMPILE_LANGUAGE:CXX>:-Wno-deprecated-enum-enum-conversion>)
# With GNU's unique symbols a module could never be unloaded. For all sources: modules and libraries share classes.
add_compile_options($<$<COMPILE_LANGUAGE:CXX>:-fno-gnu-unique>)
add_link_options(-fuse-ld=lld -Wl,-z,defs)
include_directories(${CMAKE_SOURCE_DIR})

if(SUITE_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

# Part of every program and library: registers it with the platform.
set(SUITE_MODULE_ENTRY ${CMAKE_SOURCE_DIR}/platform/resource/module_entry.cpp)

# The sources below the current folder that are shipped: no tests and their helpers, no benchmarks, no programs that run
# during the build (in folders called maker), and no folder that has a CMakeLists.txt of its own.
function(suite_sources result)
  file(GLOB_RECURSE sources RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} CONFIGURE_DEPENDS *.cpp)
  list(FILTER sources EXCLUDE REGEX "_test\\.cpp$|(^|/)(testing|bench|maker)/")
  file(GLOB_RECURSE scripts RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} CONFIGURE_DEPENDS CMakeLists.txt)
  list(REMOVE_ITEM scripts CMakeLists.txt)
  foreach(script IN LISTS scripts)
    cmake_path(GET script PARENT_PATH folder)
    list(FILTER sources EXCLUDE REGEX "^${folder}/")
  endforeach()
  set(${result} ${sources} PARENT_SCOPE)
endfunction()

function(suite_library name)
  cmake_parse_arguments(arg "" "" "LINKS" ${ARGN})
  suite_sources(sources)
  add_library(${name} SHARED ${sources} ${SUITE_MODULE_ENTRY})
  target_link_libraries(${name} PUBLIC ${arg_LINKS})
endfunction()

# Tests link <name>_objects: everything but main.cpp.
function(suite_program name)
  cmake_parse_arguments(arg "" "" "LINKS" ${ARGN})
  suite_sources(sources)
  list(REMOVE_ITEM sources main.cpp)
  suite_objects(${name} "${sources}" "${arg_LINKS}")
  add_executable(${name} main.cpp ${SUITE_MODULE_ENTRY})
  target_link_libraries(${name} PRIVATE ${name}_objects)
  set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${SUITE_PROGRAM_DIR})
endfunction()

# Tests link <name>_objects: the whole module.
function(suite_module name)
  cmake_parse_arguments(arg "" "" "LINKS" ${ARGN})
  suite_sources(sources)
  suite_objects(${name} "${sources}" "${arg_LINKS}")
  suite_loadable(${name} LINKS ${name}_objects)
  set_target_properties(${name} PROPERTIES LIBRARY_OUTPUT_DIRECTORY ${SUITE_PROGRAM_DIR}/model/${name})
endfunction()

function(suite_objects name sources links)
  add_library(${name}_objects OBJECT ${sources})
  target_link_libraries(${name}_objects PUBLIC ${links})
  set_target_properties(${name}_objects PROPERTIES CXX_VISIBILITY_PRESET hidden VISIBILITY_INLINES_HIDDEN ON)
endfunction()

# Builds <name>.dll, which can be unloaded at run time. Fails when a unique symbol would prevent that.
function(suite_loadable name)
  cmake_parse_arguments(arg "" "" "SOURCES;LINKS" ${ARGN})
  add_library(${name} MODULE ${arg_SOURCES} ${SUITE_MODULE_ENTRY})
  target_link_libraries(${name} PRIVATE ${arg_LINKS})
  target_link_options(${name} PRIVATE -Wl,-Bsymbolic -Wl,--exclude-libs,ALL)
  set_target_properties(${name} PROPERTIES PREFIX "" SUFFIX ".dll")
  add_custom_command(TARGET ${name} POST_BUILD VERBATIM
    COMMAND ${CMAKE_SOURCE_DIR}/cmake/no_unique_symbols.sh $<TARGET_FILE:${name}>)
endfunction()

# The tests run without a screen, each test suite in its own process. Suites after ALONE are long, or leave changes
# behind: each of their tests gets its own process.
function(suite_tests folder)
  cmake_parse_arguments(arg "" "" "LINKS;ALONE" ${ARGN})
  file(GLOB_RECURSE sources RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} CONFIGURE_DEPENDS *_test.cpp)
  if(NOT sources)
    return()
  endif()
  add_executable(${folder}_test ${sources} ${SUITE_MODULE_ENTRY})
  target_link_libraries(${folder}_test PRIVATE ${arg_LINKS} platform_testing test_main)
  target_compile_options(${folder}_test PRIVATE $<$<CONFIG:Debug>:-O0>)  # compiles in two thirds of the time
  suite_register_tests(${folder}_test ${folder} ALONE ${arg_ALONE} ENVIRONMENT QT_QPA_PLATFORM=offscreen)
endfunction()

# Adds the test suites of a program to CTest, as <folder>/<Suite>; each runs in its own process. The program lists its
# tests when it is built; tests.cmake.in reads the list whenever CTest starts.
function(suite_register_tests program folder)
  cmake_parse_arguments(arg "" "" "ALONE;ENVIRONMENT" ${ARGN})
  set(list ${CMAKE_CURRENT_BINARY_DIR}/${program}.txt)
  add_custom_command(TARGET ${program} POST_BUILD VERBATIM
    COMMAND $<TARGET_FILE:${program}> --gtest_list_tests > ${list})
  configure_file(${CMAKE_SOURCE_DIR}/cmake/tests.cmake.in ${list}.cmake @ONLY)
  set_property(DIRECTORY APPEND PROPERTY TEST_INCLUDE_FILES ${list}.cmake)
endfunction()

# For tests with real windows: starts a window manager on their display, and waits until it is ready.
string(CONCAT SUITE_WINDOW_MANAGER "early=$(mktemp); openbox --startup \"rm '$early'\" & "
  "while [ -e \"$early\" ]; do kill -0 $! || exit 1; sleep 0.1; done")

add_custom_target(bench)

function(suite_bench folder)
  cmake_parse_arguments(arg "" "" "LINKS" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
  list(FILTER sources INCLUDE REGEX "/bench/")
  add_executable(${folder}_bench EXCLUDE_FROM_ALL ${sources} ${SUITE_MODULE_ENTRY})
  target_link_libraries(${folder}_bench PRIVATE ${arg_LINKS} platform_testing bench_main)
  set_target_properties(${folder}_bench PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bench)
  add_dependencies(bench ${folder}_bench)
endfunction()

# Compiles SCRIPT.rc to FILE.res. More dependencies can follow, such as pictures that are made during the build.
function(suite_compile_resources script file)
  cmake_path(ABSOLUTE_PATH script)
  cmake_path(GET script PARENT_PATH folder)
  add_custom_command(OUTPUT ${file} DEPFILE ${file}.d WORKING_DIRECTORY ${folder} VERBATIM
    DEPENDS ${script} ${CMAKE_SOURCE_DIR}/cmake/rc.sh ${ARGN}
    COMMAND ${CMAKE_SOURCE_DIR}/cmake/rc.sh ${script} ${file} ${file}.d -I${CMAKE_SOURCE_DIR} -I${CMAKE_BINARY_DIR})
endfunction()

# Some drawings include the default phone, so all are painted anew when it changes.
file(GLOB SUITE_PHONE_DRAWINGS CONFIGURE_DEPENDS
  ${CMAKE_SOURCE_DIR}/model/morvane/default_phone/palette.txt
  ${CMAKE_SOURCE_DIR}/model/morvane/default_phone/drawings/*.svg)
if(NOT SUITE_PHONE_DRAWINGS)
  message(FATAL_ERROR "The default phone has no drawings where cmake/suite.cmake looks for them")
endif()

# Paints the table pictures/pictures.txt with the drawings beside it. A resource script takes the pictures in with
#   #include "pictures/NAME/pictures.rc"
# and depends on RESULT, which goes behind the script's name in suite_resources.
function(suite_pictures name result)
  set(folder ${CMAKE_CURRENT_SOURCE_DIR}/pictures)
  set(out ${CMAKE_BINARY_DIR}/pictures/${name})
  set(skins ${CMAKE_SOURCE_DIR}/skins)
  file(GLOB inputs CONFIGURE_DEPENDS ${folder}/*.txt ${folder}/*.svg ${skins}/drawings/*.svg ${skins}/night/*)
  add_custom_command(OUTPUT ${out}/pictures.rc VERBATIM COMMENT "Painting the pictures of ${name}"
    DEPENDS paint_pictures ${inputs} ${SUITE_PHONE_DRAWINGS}
    COMMAND paint_pictures ${folder}/pictures.txt ${skins}/night/palette.txt ${out} ${folder} ${skins}/drawings)
  set(${result} ${out}/pictures.rc PARENT_SCOPE)
endfunction()

function(suite_resources target script)
  set(file ${CMAKE_CURRENT_BINARY_DIR}/${target}.res)
  suite_compile_resources(${script} ${file} ${ARGN})
  file(CONFIGURE OUTPUT ${file}.S @ONLY CONTENT [[
.section .rodata.resources, "a", @progbits
.balign 16
.globl suite_resources_begin, suite_resources_end
.hidden suite_resources_begin, suite_resources_end
suite_resources_begin: .incbin "@file@"
suite_resources_end: .byte 0
.section .note.GNU-stack, "", @progbits
]])
  set_source_files_properties(${file}.S PROPERTIES OBJECT_DEPENDS ${file})
  target_sources(${target} PRIVATE ${file}.S)
endfunction()
