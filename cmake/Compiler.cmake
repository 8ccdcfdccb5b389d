# Floats are rounded at each step, on client and server alike.
add_compile_options(-pthread -Wall -Wextra -Wno-unused-parameter -Wno-missing-field-initializers -ffp-contract=off -fno-fast-math)
add_link_options(-fuse-ld=lld)

# ccache tells precompiled headers apart by this sum, not by their bytes, so that it serves every checkout.
add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
file(SHA256 ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h PRECOMPILED_SUM)
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/CMakeFiles/core_common.dir/cmake_pch.hxx.pch.sum
  CONTENT "${PRECOMPILED_SUM} ${CMAKE_CXX_COMPILER_VERSION} ${VYR_SANITIZE} ${CMAKE_CXX_FLAGS_RELEASE}")

if(VYR_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer -g1)
  add_link_options(-fsanitize=address,undefined)
endif()
if(VYR_PARTIAL)
  add_link_options(-Wl,--warn-unresolved-symbols)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
    CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
    CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()
