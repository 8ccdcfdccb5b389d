# Read by ./play and ./test: installs the Debian packages that are missing, and builds.

packages=(
    clang-16 lld-16 libclang-rt-16-dev cmake ninja-build ccache pkg-config
    libsdl2-dev libsdl2-ttf-dev libsdl2-image-dev libsdl2-mixer-dev libasound2-dev librsvg2-dev libbox2d-dev
    libglm-dev libpugixml-dev nlohmann-json3-dev libssl-dev libcurl4-openssl-dev libzip-dev
    libgtest-dev libgmock-dev libbenchmark-dev
    fonts-noto-cjk fonts-noto-color-emoji fonts-materialdesignicons-webfont fonts-freefont-ttf
)

# Where nothing can be installed it goes on: a font may be missing, and the build tells what it can't do without.
install_missing() {
    command -v dpkg-query >/dev/null || { echo "This needs Debian, or its packages: ${packages[*]}"; exit 1; }
    local missing=() name
    for name in "${packages[@]}"; do
        dpkg-query -W -f='${Status}' "$name" 2>/dev/null | grep -q 'ok installed' || missing+=("$name")
    done
    [ ${#missing[@]} -eq 0 ] && return
    local root=()
    if [ "$(id -u)" -ne 0 ]; then
        command -v sudo >/dev/null || { echo "Install these as root: ${missing[*]}"; return; }
        root=(sudo)
    fi
    echo "Installing with ${root[*]:+sudo }apt-get: ${missing[*]}"
    { "${root[@]}" apt-get update -qq &&
        "${root[@]}" env DEBIAN_FRONTEND=noninteractive \
            apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null; } || echo "That failed."
}

build() {  # preset, targets
    local preset=$1
    shift
    cmake --preset "$preset" >/dev/null
    cmake --build --preset "$preset" ${*:+--target "$@"}
}
