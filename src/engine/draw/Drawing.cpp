#include "engine/draw/Drawing.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <fstream>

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
    std::string key = " " + std::string(name) + "=\"";
    size_t at = head.find(key);
    if (at == std::string_view::npos) return 0;
    head.remove_prefix(at + key.size());
    std::optional<float> value = TryParseFloat<float>(head.substr(0, head.find('"')));
    return value && *value > 0 && *value <= 16384 ? int(std::ceil(*value)) : 0;
}

Drawing::Drawing(std::string path) : _path(std::move(path)) {
    char head[2048];
    std::ifstream file(_path, std::ios::binary);
    file.read(head, sizeof head);
    std::string_view text(head, size_t(file.gcount()));
    _width = MeasureIn(text, "width"), _height = MeasureIn(text, "height");
    if (_width == 0 || _height == 0) throw DataError(_path + " tells no width and height");
}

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
    exact->Width = width + width / 2, exact->Height = height + height / 2;
    return give(*exact);
}

void Drawing::Draw(uint32_t* pixels, int width, int height) const {
    GError* error = nullptr;
    RsvgHandle* handle = rsvg_handle_new_from_file(_path.c_str(), &error);
    if (handle) {
        // Its pixels are those of a texture: colours multiplied by the opacity.
        cairo_surface_t* surface = cairo_image_surface_create_for_data(
            reinterpret_cast<unsigned char*>(pixels), CAIRO_FORMAT_ARGB32, width, height, width * 4);
        cairo_t* canvas = cairo_create(surface);
        cairo_scale(canvas, double(width) / _width, double(height) / _height);
        RsvgRectangle whole{0, 0, double(_width), double(_height)};
        rsvg_handle_render_document(handle, canvas, &whole, &error);
        cairo_destroy(canvas);
        cairo_surface_finish(surface);
        cairo_surface_destroy(surface);
        g_object_unref(handle);
    }
    if (!error) return;
    Log::Once(LogLevel::Warning, _path + ": " + error->message);
    g_error_free(error);
}

}  // namespace engine
