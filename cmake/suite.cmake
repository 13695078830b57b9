# What all floors share: compiler settings, and one function for each kind of thing that is built.
#
#   suite_library(controls LINKS platform)        a shared library in the program folder
#   suite_program(Tavrix LINKS controls)          a program in the program folder
#   suite_module(morvane LINKS controls)          model/morvane/morvane.dll, loaded and unloaded while the suite runs
#   suite_tests(controls LINKS controls)          every *_test.cpp below this folder, as one program
#
# Each takes the sources below the current folder; a new file needs no registration.

include(GoogleTest)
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
# A unique symbol would keep a module in memory for ever. One set of flags for all, since classes cross the borders.
add_compile_options($<$<COMPILE_LANGUAGE:CXX>:-fno-gnu-unique>)
add_link_options(-fuse-ld=lld -Wl,-z,defs)
include_directories(${CMAKE_SOURCE_DIR})

if(SUITE_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

# Lets others link to a folder whose first source is still to come.
set(SUITE_EMPTY ${CMAKE_BINARY_DIR}/empty.cpp)
if(NOT EXISTS ${SUITE_EMPTY})
  file(TOUCH ${SUITE_EMPTY})
endif()

# The sources below the current folder that are shipped: no tests, no benchmarks, no helpers of tests.
function(suite_sources result)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
  list(FILTER sources EXCLUDE REGEX "(_test|_bench)\\.cpp$|/testing/")
  set(${result} ${sources} PARENT_SCOPE)
endfunction()

function(suite_library name)
  cmake_parse_arguments(arg "" "" "LINKS" ${ARGN})
  suite_sources(sources)
  add_library(${name} SHARED ${sources} ${SUITE_EMPTY})
  target_link_libraries(${name} PUBLIC ${arg_LINKS})
endfunction()

# All but main.cpp is kept in <name>_objects, for the tests. Without main.cpp there is no program yet.
function(suite_program name)
  cmake_parse_arguments(arg "" "" "LINKS" ${ARGN})
  suite_sources(sources)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  suite_objects(${name} "${sources}" "${arg_LINKS}")
  if(EXISTS ${CMAKE_CURRENT_SOURCE_DIR}/main.cpp)
    add_executable(${name} main.cpp)
    target_link_libraries(${name} PRIVATE ${name}_objects)
    set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${SUITE_PROGRAM_DIR})
  endif()
endfunction()

# The whole module is kept in <name>_objects, for the tests. Its symbols are its own: hidden, and bound inside.
function(suite_module name)
  cmake_parse_arguments(arg "" "" "LINKS" ${ARGN})
  suite_sources(sources)
  suite_objects(${name} "${sources}" "${arg_LINKS}")
  suite_loadable(${name} ${name}_objects)
  set_target_properties(${name} PROPERTIES LIBRARY_OUTPUT_DIRECTORY ${SUITE_PROGRAM_DIR}/model/${name})
endfunction()

function(suite_objects name sources links)
  add_library(${name}_objects OBJECT ${sources} ${SUITE_EMPTY})
  target_link_libraries(${name}_objects PUBLIC ${links})
  set_target_properties(${name}_objects PROPERTIES CXX_VISIBILITY_PRESET hidden VISIBILITY_INLINES_HIDDEN ON)
endfunction()

# <name>.dll, which really leaves the memory when it is unloaded. A unique symbol would keep it, so it stops the build.
function(suite_loadable name)
  add_library(${name} MODULE ${SUITE_EMPTY})
  target_link_libraries(${name} PRIVATE ${ARGN})
  target_link_options(${name} PRIVATE -Wl,-Bsymbolic -Wl,--exclude-libs,ALL)
  set_target_properties(${name} PROPERTIES PREFIX "" SUFFIX ".dll")
  add_custom_command(TARGET ${name} POST_BUILD VERBATIM
    COMMAND sh -c "! readelf -W --dyn-syms '$<TARGET_FILE:${name}>' | grep ' UNIQUE '")
endfunction()

# Each test is known to CTest as <folder>/<Suite>.<Test>, and runs in a process of its own, without a screen.
function(suite_tests folder)
  cmake_parse_arguments(arg "" "" "LINKS" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *_test.cpp)
  if(NOT sources)
    return()
  endif()
  add_executable(${folder}_test ${sources})
  target_link_libraries(${folder}_test PRIVATE ${arg_LINKS} platform_testing)
  gtest_discover_tests(${folder}_test TEST_PREFIX ${folder}/ DISCOVERY_MODE PRE_TEST
    PROPERTIES ENVIRONMENT QT_QPA_PLATFORM=offscreen)
endfunction()
