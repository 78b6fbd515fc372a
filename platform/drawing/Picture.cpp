/*
 * Reads and writes PNG files through the simplified interface of libpng, which converts from and
 * to four bytes a pixel.
 */
#include "platform/drawing/Picture.h"

#include <filesystem>

#include <png.h>

namespace Trelvane::Platform
{
    Result<Picture> Picture::LoadPng(const std::string& path)
    {
        constexpr png_uint_32 Longest = 16'384;

        png_image image{};
        image.version = PNG_IMAGE_VERSION;
        if (!png_image_begin_read_from_file(&image, path.c_str()))
            return Failure{path + ": " + image.message};
        // Tested before any memory is taken for the pixels: at the limit they need 16384 * 16384 *
        // 4 bytes, 1 GiB. The image must be freed here because png_image_finish_read, which
        // otherwise does so, is not reached.
        if (image.width > Longest || image.height > Longest)
        {
            png_image_free(&image);
            return Failure{path + ": the picture is too large"};
        }

        // Set after the header is read, since that fills in the file's own format.
        image.format = PNG_FORMAT_RGBA;
        Picture picture{static_cast<int>(image.width), static_cast<int>(image.height), {}};
        picture.Pixels.resize(PNG_IMAGE_SIZE(image));
        if (!png_image_finish_read(&image, nullptr, picture.Pixels.data(), 0, nullptr))
            return Failure{path + ": " + image.message};
        return picture;
    }

    bool Picture::SavePng(const std::string& path) const
    {
        png_image image{};
        image.version = PNG_IMAGE_VERSION;
        image.width = static_cast<png_uint_32>(Width);
        image.height = static_cast<png_uint_32>(Height);
        image.format = PNG_FORMAT_RGBA;

        const std::string beside = path + ".new";
        if (!png_image_write_to_file(&image, beside.c_str(), 0, Pixels.data(), 0, nullptr))
            return false;
        std::error_code problem;
        // Replaces an old file of that name; with the error code, a failure is returned and not
        // thrown.
        std::filesystem::rename(beside, path, problem);
        return !problem;
    }
}
