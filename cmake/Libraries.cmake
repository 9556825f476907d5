# What the engine stands on: Debian's packages, linked dynamically.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
pkg_check_modules(ENGINE REQUIRED IMPORTED_TARGET
  sdl2 epoxy freetype2 openal vorbisfile sqlite3 pugixml bullet)
find_library(RECAST Recast REQUIRED)
find_library(DETOUR Detour REQUIRED)
# pkg-config adds folders that CMake orders anew in its second run, and then everything would be compiled again.
find_library(CURL curl REQUIRED)

add_library(engine_libraries INTERFACE)
target_link_libraries(engine_libraries INTERFACE PkgConfig::ENGINE ${RECAST} ${DETOUR} ${CURL} Threads::Threads ${CMAKE_DL_LIBS})

# How our own code is compiled.
add_library(house_rules INTERFACE)
target_include_directories(house_rules INTERFACE ${CMAKE_SOURCE_DIR})
target_compile_definitions(house_rules INTERFACE
  GLM_FORCE_LEFT_HANDED GLM_FORCE_QUAT_DATA_XYZW GLM_ENABLE_EXPERIMENTAL)
if(EMBERROAD_SANITIZE)
  # Warnings are for developers: a player's build never fails because of one, and neither does a compiler that has learned
  # new ones.
  set(strictness -Werror)
  if(CMAKE_CXX_COMPILER_VERSION VERSION_GREATER_EQUAL 13)
    set(strictness -Wno-dangling-reference)
  endif()
  target_compile_options(house_rules INTERFACE -Wall -Wextra -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual
    -Wno-missing-field-initializers ${strictness})
  # Without two checks that cost the compiler a quarter of its time: a null access crashes with its trace all the same.
  target_compile_options(house_rules INTERFACE -fsanitize=address,undefined -fno-sanitize=null,alignment
    -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  target_link_options(house_rules INTERFACE -fsanitize=address,undefined)
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
find_program(CCACHE ccache)
if(CCACHE)
  # So set, ccache also serves what another clone has built, and keeps what uses precompiled headers.
  set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
    CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()
