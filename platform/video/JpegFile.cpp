/*
 * Encodes a picture of four bytes a pixel as a JPEG in memory, then writes the result to a file in
 * one go. Write owns the row buffer and the encoder, while Encode fills the encoder's Bytes and
 * Count. An error in the library jumps back into Encode, which answers false, so the file is not
 * touched unless the encoding has finished.
 */
#include "platform/video/JpegFile.h"

#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <span>

#include <jpeglib.h>

#include "platform/files/Files.h"

namespace Trelvane::Platform
{
    namespace
    {
        // The library leaves a failed call by a long jump, so that nothing in here may need a destructor.
        struct Encoder
        {
            jpeg_error_mgr Errors{};
            std::jmp_buf Failed{};
            jpeg_compress_struct Work{};
            unsigned char* Bytes = nullptr;
            unsigned long Count = 0;

            ~Encoder() { std::free(Bytes); }

            bool Encode(const Picture& picture, int quality, unsigned char* row)
            {
                Work.err = jpeg_std_error(&Errors);
                // Creating the compressor clears the struct but keeps err and client_data, so both
                // can be set first, and the error handler finds its way back from the start.
                Work.client_data = this;
                Errors.error_exit = [](j_common_ptr work)
                { std::longjmp(static_cast<Encoder*>(work->client_data)->Failed, 1); };
                Errors.output_message = [](j_common_ptr) {};
                if (setjmp(Failed))
                {
                    jpeg_destroy_compress(&Work);
                    return false;
                }
                jpeg_create_compress(&Work);
                jpeg_mem_dest(&Work, &Bytes, &Count);
                Work.image_width = static_cast<JDIMENSION>(picture.Width);
                Work.image_height = static_cast<JDIMENSION>(picture.Height);
                Work.input_components = 3;
                Work.in_color_space = JCS_RGB;
                jpeg_set_defaults(&Work);
                jpeg_set_quality(&Work, quality, TRUE);
                jpeg_start_compress(&Work, TRUE);
                const auto* pixel = picture.Pixels.data();
                while (Work.next_scanline < Work.image_height)
                {
                    // Drops the fourth byte of each pixel: the pixel at x = 2 goes from byte 8 of
                    // its source row to byte 6 of this one.
                    for (int x = 0; x < picture.Width; ++x, pixel += 4)
                        std::copy_n(pixel, 3, row + 3 * x);
                    jpeg_write_scanlines(&Work, &row, 1);
                }
                jpeg_finish_compress(&Work);
                jpeg_destroy_compress(&Work);
                return true;
            }
        };
    }

    std::string JpegFile::Write(const Picture& picture, const std::string& path, int quality)
    {
        // A negative width would turn into a huge size here, so it counts as 0; the library then
        // refuses the picture when the compression starts.
        std::vector<unsigned char> row(static_cast<size_t>(std::max(picture.Width, 0)) * 3);
        Encoder encoder;
        if (!encoder.Encode(picture, quality, row.data()))
            return path + ": the picture can't be encoded";
        return Files::Write(path, std::span<const uint8_t>(encoder.Bytes, encoder.Count));
    }
}
