/*
 * Finds out how large a vector picture is, renders it with librsvg and keeps the results by size.
 * The constructor only fills the list of layers, a plain SVG being one layer that covers the
 * whole. At chooses or makes a Texture and stamps it with the frame, by which Drawings later frees
 * old ones. Draw renders the layers into pixels given to it and changes nothing in the drawing.
 */
#include "engine/draw/Drawing.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <glm/vec2.hpp>
#include <sstream>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "engine/Clock.h"
#include "engine/draw/Texture.h"

namespace engine {

// The value of width="2400" in the first element.
static int MeasureIn(std::string_view head, std::string_view name) {
    size_t start = head.find("<svg"), end = head.find('>', start);
    if (end == std::string_view::npos) return 0;
    head = head.substr(start, end - start);
    // The space before the name keeps stroke-width="2" from being taken for width.
    std::string key = " " + std::string(name) + "=\"";
    size_t at = head.find(key);
    if (at == std::string_view::npos) return 0;
    head.remove_prefix(at + key.size());
    std::optional<float> value = TryParseFloat<float>(head.substr(0, head.find('"')));
    // 0 stands for a size that is missing, unreadable or out of range. Fractions are rounded up:
    // 100.2 becomes 101.
    return value && *value > 0 && *value <= 16384 ? int(std::ceil(*value)) : 0;
}

static glm::ivec2 SizeOf(const std::string& path) {
    // The first element has to end within these bytes. A file that can't be opened yields none of
    // them and so ends in the DataError below.
    char head[2048];
    std::ifstream file(path, std::ios::binary);
    file.read(head, sizeof head);
    std::string_view text(head, size_t(file.gcount()));
    glm::ivec2 size(MeasureIn(text, "width"), MeasureIn(text, "height"));
    if (size.x == 0 || size.y == 0) throw DataError(path + " tells no width and height");
    return size;
}

Drawing::Drawing(std::string path) : _path(std::move(path)) {
    if (_path.ends_with(".layers")) {
        ReadLayers();
        return;
    }
    glm::ivec2 size = SizeOf(_path);
    _width = size.x, _height = size.y;
    _layers = {{_path, 0, 0, double(_width), double(_height)}};
}

void Drawing::ReadLayers() {
    constexpr int Most = 16384;
    std::ifstream file(_path);
    std::string folder = _path.substr(0, _path.rfind('/') + 1), line;
    if (!(file >> _width >> _height) || std::min(_width, _height) < 1 || std::max(_width, _height) > Most)
        throw DataError(_path + " tells no width and height");
    // Skips the rest of the line with the size, which would otherwise be read as a layer.
    std::getline(file, line);
    while (std::getline(file, line)) {
        std::istringstream words(line);
        std::string name;
        double right = 0, up = 0;
        if (!(words >> name)) continue;
        // Both stay 0 when the line has only a name, which puts the layer in the middle.
        words >> right >> up;
        if (name.find('/') != std::string::npos) throw DataError(_path + " leads to another folder");
        std::string path = folder + name + ".svg";
        glm::dvec2 size = SizeOf(path);
        // From middles to the upper left corner, with y growing downwards. In a whole of 2400 x
        // 1080, "-236 337" puts the middle at 1200 - 236 = 964 and 540 - 337 = 203; half the
        // layer's own size is then taken off.
        _layers.push_back(
            {path, _width / 2.0 + right - size.x / 2, _height / 2.0 - up - size.y / 2, size.x, size.y});
    }
}

// A size gets its exact picture if fewer than three sizes have one, or if it was first asked for
// in an earlier frame and so seems to last. Otherwise a larger picture stands in for it.
std::shared_ptr<const Texture> Drawing::At(int width, int height) {
    constexpr size_t ExactAtOnce = 3, MostSizes = 24;
    uint64_t now = Clock::Frame();
    auto give = [&](Size& size) {
        size.LastShown = now;
        // It belongs to this drawing, so it must not keep it alive.
        std::shared_ptr<Drawing> self(std::shared_ptr<void>(), this);
        if (!size.Picture) size.Picture = std::make_shared<Texture>(std::move(self), size.Width, size.Height);
        return size.Picture;
    };
    auto exact = std::ranges::find_if(
        _sizes, [&](const Size& size) { return size.Width == width && size.Height == height; });
    if (exact == _sizes.end()) {
        // Sizes that were asked for but never drawn, or whose picture was freed, are forgotten
        // here. Those with a picture stay, so the list can grow beyond this number.
        if (_sizes.size() >= MostSizes) std::erase_if(_sizes, [](const Size& size) { return !size.Picture; });
        exact = _sizes.insert(exact = _sizes.end(), {width, height, now, now, nullptr});
    }
    auto drawn = std::ranges::count_if(_sizes, [](const Size& size) { return size.Picture != nullptr; });
    if (exact->Picture || size_t(drawn) < ExactAtOnce || exact->FirstAsked != now) return give(*exact);

    // It is growing or shrinking: the next larger one that is there, or one that will do for a while.
    auto isLarger = [&](const Size& size) {
        return size.Picture && size.Width >= width && size.Height >= height && size.Width <= 2 * width;
    };
    auto larger = std::ranges::find_if(_sizes, isLarger);
    if (larger != _sizes.end()) return give(*larger);
    // The new entry itself becomes half as large again: 100 x 40 turns into 150 x 60, which also
    // serves 110 x 44 in the next frame.
    exact->Width = width + width / 2, exact->Height = height + height / 2;
    return give(*exact);
}

void Drawing::Draw(uint32_t* pixels, int width, int height) const {
    // Its pixels are those of a texture: colours multiplied by the opacity.
    cairo_surface_t* surface = cairo_image_surface_create_for_data(
        reinterpret_cast<unsigned char*>(pixels), CAIRO_FORMAT_ARGB32, width, height, width * 4);
    cairo_t* canvas = cairo_create(surface);
    cairo_scale(canvas, double(width) / _width, double(height) / _height);
    // Later layers cover earlier ones. The pixels are not cleared first, so the layers blend with
    // whatever is in them.
    for (const Layer& layer : _layers) {
        GError* error = nullptr;
        RsvgRectangle whole{layer.Left, layer.Top, layer.Width, layer.Height};
        if (RsvgHandle* handle = rsvg_handle_new_from_file(layer.Path.c_str(), &error)) {
            rsvg_handle_render_document(handle, canvas, &whole, &error);
            g_object_unref(handle);
        }
        // A layer that fails is logged and left out; the others are still drawn.
        if (!error) continue;
        Log::Once(LogLevel::Warning, layer.Path + ": " + error->message);
        g_error_free(error);
    }
    cairo_destroy(canvas);
    cairo_surface_finish(surface);
    cairo_surface_destroy(surface);
}

}  // namespace engine
