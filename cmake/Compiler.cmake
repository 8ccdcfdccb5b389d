# Floats are rounded at each step, on client and server alike. FIELDS serves classes with and without a
# virtual VisitFields, so it cannot say override.
add_compile_options(-pthread -Wall -Wextra -Wno-unused-parameter -Wno-missing-field-initializers -Wno-inconsistent-missing-override -ffp-contract=off -fno-fast-math)
add_link_options(-fuse-ld=lld)

# Without the checks that come with each access to a member: the address sanitizer finds the same faults,
# and they cost half of the compiler's time.
if(VYR_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize=null,alignment,vptr,object-size,function
    -fno-sanitize-recover=undefined -fno-omit-frame-pointer -g1)
  add_link_options(-fsanitize=address,undefined)
endif()
if(VYR_PARTIAL)  # programs link before all of their functions are written
  add_link_options(-Wl,--warn-unresolved-symbols)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER /usr/bin/env
    CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
    CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()

# The standard headers are compiled once. CMake's own way names the file by its full path, which
# keeps ccache from serving other checkouts; a path relative to the build folder does not. ccache
# tells precompiled headers apart by the sum beside them.
string(TOUPPER "${CMAKE_BUILD_TYPE}" BUILD_KIND)
separate_arguments(BASE_FLAGS UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${BUILD_KIND}}")
get_directory_property(COMMON_FLAGS COMPILE_OPTIONS)
string(REPLACE "SHELL:" "" COMMON_FLAGS "${COMMON_FLAGS}")
function(precompile name)  # further flags
  set(flags ${BASE_FLAGS} ${COMMON_FLAGS} ${ARGN})
  add_custom_command(OUTPUT ${name}.pch
    COMMAND ${CMAKE_CXX_COMPILER} ${flags} -std=c++20 -Xclang -fno-pch-timestamp -fpch-instantiate-templates
      -x c++-header ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h -o ${name}.pch
    DEPENDS ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h VERBATIM)
  add_custom_target(${name} DEPENDS ${name}.pch)
  file(SHA256 ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h sum)
  file(CONFIGURE OUTPUT ${name}.pch.sum CONTENT "${sum} ${CMAKE_CXX_COMPILER_VERSION} ${flags}")
endfunction()
precompile(Precompiled)

# The tests spend their time below the screens: with the sanitizers, those layers are optimised a little.
if(VYR_SANITIZE)
  precompile(PrecompiledQuick -O1)
endif()

function(use_precompiled target)
  set(name Precompiled)
  if(VYR_SANITIZE AND target MATCHES "^(core_common|engine|core_client|tables|records|rules)$")
    set(name PrecompiledQuick)
    target_compile_options(${target} PRIVATE -O1)
  endif()
  add_dependencies(${target} ${name})
  target_compile_options(${target} PRIVATE -include-pch ${name}.pch)
endfunction()
