/*
 * Reads pictures into engine images of four bytes a pixel. ReadPicture chooses the way by the
 * file's ending. An SVG is first drawn by the program rsvg-convert into a PNG in the workshop
 * folder, and is then decoded as any PNG or JPEG is. So both ways meet in DecodePicture, which
 * ends with ColorRims.
 */
#include "tools/content/Picture.hpp"

#include "engine/assets/Checksum.hpp"
#include "engine/base/Text.hpp"
#include "tools/content/Files.hpp"

#include <cstring>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#pragma GCC diagnostic pop

namespace content {

namespace fs = std::filesystem;
using engine::Bytes;
using engine::Concat;
using engine::Image;

namespace {

// Alpha is the last of a pixel's four bytes in memory, which is the highest byte of a
// little-endian word.
constexpr uint32_t AlphaBits = 0xFF000000;

// Transparent pixels beside visible ones take their colour: when a picture is scaled they are mixed.
void ColorRims(Image& image) {
    const size_t width = static_cast<size_t>(image.width);
    const size_t count = image.pixels.size() / 4;
    std::vector<uint32_t> pixels(count);
    std::memcpy(pixels.data(), image.pixels.data(), image.pixels.size());
    for (size_t i = 0; i < count; ++i) {
        if (pixels[i] & AlphaBits) {
            continue;
        }
        // At a border the pixel stands in for the neighbour it lacks; being transparent, it fails
        // the test below. With width 4 and 8 pixels, pixel 4 gets 4, 5, 0 and 4.
        const size_t neighbours[] = {i % width > 0 ? i - 1 : i, i % width < width - 1 ? i + 1 : i,
                                     i >= width ? i - width : i, i + width < count ? i + width : i};
        for (const size_t neighbour : neighbours) {
            if (pixels[neighbour] & AlphaBits) {
                // The alpha stays 0, so the pixel takes a colour and is still unseen.
                const uint32_t color = pixels[neighbour] & ~AlphaBits;
                std::memcpy(&image.pixels[i * 4], &color, 4);
                break;
            }
        }
    }
}

// The words reach the program without a shell, so spaces in paths need no quotes. It waits for the
// end, and only an exit code of 0 counts as success.
bool RunProgram(const std::vector<std::string>& words) {
    std::vector<char*> arguments;
    for (const std::string& word : words) {
        arguments.push_back(const_cast<char*>(word.c_str()));
    }
    arguments.push_back(nullptr);
    pid_t process = 0;
    int status = 0;
    return posix_spawnp(&process, arguments[0], nullptr, nullptr, arguments.data(), environ) == 0 &&
           waitpid(process, &status, 0) == process && status == 0;
}

} // namespace

bool IsPicture(const std::string& file) {
    const std::string ending = fs::path(file).extension();
    return ending == ".svg" || ending == ".png" || ending == ".jpg";
}

Image ReadPicture(Source& source, const std::string& file, float scale) {
    return file.ends_with(".svg") ? DrawSvg(source, file, source.ReadText(file), scale)
                                  : DecodePicture(file, source.Read(file));
}

Image DecodePicture(const std::string& file, std::span<const uint8_t> bytes) {
    Image image;
    // Puts the bottom row first. This variant sets the flag for the calling thread only, so each
    // thread that decodes has to set it.
    stbi_set_flip_vertically_on_load_thread(1);
    stbi_uc* const pixels =
        stbi_load_from_memory(bytes.data(), static_cast<int>(bytes.size()), &image.width, &image.height, nullptr, 4);
    if (!pixels) {
        throw Fault{file, 0, Concat("cannot be read as a picture: ", stbi_failure_reason())};
    }
    image.pixels.assign(pixels, pixels + static_cast<size_t>(image.width) * static_cast<size_t>(image.height) * 4);
    stbi_image_free(pixels);
    ColorRims(image);
    return image;
}

// Drawing takes longer than all the rest, so drawn pictures are kept under the checksum of what they show.
Image DrawSvg(Source& source, const std::string& file, const std::string& svg, float scale) {
    // The scale is part of the key, so one SVG at two scales gives two drawings. The file's name
    // is not, so equal SVGs share one.
    const std::string key = Concat(scale, " ", svg);
    const uint64_t sum = engine::Checksum({reinterpret_cast<const uint8_t*>(key.data()), key.size()});
    const fs::path drawn = source.Workshop() / Concat(sum, ".png");
    if (!fs::exists(drawn)) {
        const size_t thread = std::hash<std::thread::id>()(std::this_thread::get_id());
        // Two threads may draw the same SVG at once; the thread in the name keeps their files
        // apart.
        const std::string text = source.Workshop() / Concat(sum, ".", thread, ".svg");
        WriteFile(text, {svg.begin(), svg.end()});
        const bool fine = RunProgram({"rsvg-convert", "--unlimited", "-z", Concat(scale), "-o", text + ".png", text});
        fs::remove(text);
        if (!fine) {
            throw Fault{file, 0, "rsvg-convert cannot draw it"};
        }
        // The PNG gets its final name only when it is complete, so another thread that finds it
        // there never reads half a picture.
        fs::rename(text + ".png", drawn);
    }
    Bytes bytes;
    ReadFile(drawn, bytes);
    return DecodePicture(file, bytes);
}

} // namespace content
