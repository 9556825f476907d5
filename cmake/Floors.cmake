# The standard headers that nearly every file uses, compiled once for the whole house.
file(WRITE ${CMAKE_BINARY_DIR}/precompiled.cpp "// Its headers matter.\n")
add_library(precompiled OBJECT ${CMAKE_BINARY_DIR}/precompiled.cpp)
target_link_libraries(precompiled PRIVATE house_rules engine_libraries)
target_precompile_headers(precompiled PRIVATE
  <algorithm> <array> <cmath> <cstdint> <functional> <map> <memory> <optional> <span> <string> <string_view>
  <unordered_map> <utility> <variant> <vector> <glm/glm.hpp> <glm/gtc/quaternion.hpp>)

# A precompiled header differs from clone to clone though its content is the same. ccache takes this file's word for it.
file(READ ${CMAKE_CURRENT_LIST_FILE} floors)
file(READ /usr/include/glm/detail/setup.hpp glm)
string(SHA256 content "${floors}${glm}${CMAKE_CXX_COMPILER_VERSION}${CMAKE_CXX_FLAGS}${EMBERROAD_SANITIZE}")
file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/precompiled.dir/cmake_pch.hxx.gch.sum ${content})

function(use_precompiled_headers target)
  target_precompile_headers(${target} REUSE_FROM precompiled)
endfunction()

# add_floor(name SOURCES folder… [BELOW floor] [LIBRARIES library…])
#
# One object library holding every source below the folders. Whoever links it gets the floors below as well.
# Objects, not archives: components and screens enter themselves in registries, and a linker drops archive
# members that nobody calls.
function(add_floor name)
  cmake_parse_arguments(FLOOR "" "BELOW" "SOURCES;LIBRARIES" ${ARGN})
  set(sources)
  foreach(folder ${FLOOR_SOURCES})
    file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.cpp)
    list(APPEND sources ${found})
  endforeach()
  list(FILTER sources EXCLUDE REGEX "game/app/Main\\.cpp$")

  add_library(${name} INTERFACE)
  if(FLOOR_BELOW)
    target_link_libraries(${name} INTERFACE ${FLOOR_BELOW})
  endif()
  target_link_libraries(${name} INTERFACE house_rules ${FLOOR_LIBRARIES})
  if(sources)
    add_library(${name}_objects OBJECT ${sources})
    target_link_libraries(${name}_objects PRIVATE house_rules engine_libraries)
    use_precompiled_headers(${name}_objects)
    target_sources(${name} INTERFACE $<TARGET_OBJECTS:${name}_objects>)
  endif()
endfunction()
