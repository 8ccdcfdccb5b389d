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
function(precompile name header)  # further flags
  set(compile ${CMAKE_CXX_COMPILER} ${BASE_FLAGS} ${COMMON_FLAGS} ${ARGN} -std=c++20
    -I${CMAKE_SOURCE_DIR}/src -I${CMAKE_SOURCE_DIR} -x c++-header ${CMAKE_SOURCE_DIR}/cmake/${header})
  list(JOIN compile " " line)
  add_custom_command(OUTPUT ${name}.pch ${name}.pch.sum
    COMMAND ${compile} -Xclang -fno-pch-timestamp -fpch-instantiate-templates -o ${name}.pch -MD -MF ${name}.d -MT ${name}.pch
    COMMAND sh -c "{ ${line} -E -P -o -; echo ${CMAKE_CXX_COMPILER_VERSION}; } | sha256sum > ${name}.pch.sum"
    DEPENDS ${CMAKE_SOURCE_DIR}/cmake/${header} DEPFILE ${name}.d VERBATIM)
  add_custom_target(${name} DEPENDS ${name}.pch)
endfunction()
precompile(Precompiled Precompiled.h)
precompile(PrecompiledScreens Screens.h -DB2_SHARED)

# The tests spend their time below the screens: with the sanitizers, those layers are optimised.
if(VYR_SANITIZE)
  precompile(PrecompiledQuick Precompiled.h -O2)
endif()

function(use_precompiled target)
  set(name Precompiled)
  if(VYR_SANITIZE AND target MATCHES "^(core_common|engine|core_client|tables|records|rules|net|client|server)$")
    set(name PrecompiledQuick)
    target_compile_options(${target} PRIVATE -O2)
  elseif(VYR_UNITS AND target MATCHES "^(ui|app|screens|program|test_ui|test_court|test_screens)$")
    set(name PrecompiledScreens)
  endif()
  add_dependencies(${target} ${name})
  target_compile_options(${target} PRIVATE -include-pch ${name}.pch)
endfunction()
