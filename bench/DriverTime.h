/*
 * Finds out how much processor time a thread spends inside a chosen set of OpenGL ES and SDL
 * calls. DRIVER_CALL defines a function of the same name in the program, which forwards to the
 * next definition that the dynamic linker knows and holds a DriverTime for as long as the real
 * call lasts. Each of these objects adds its span to one shared sum, Milliseconds, for the program
 * to read. The sum is a plain double without a lock, so the calls have to come from one thread.
 * The macro lines below define ordinary functions, not inline ones, so only one source file of a
 * program can include this header.
 */
#pragma once

#include <dlfcn.h>
#include <time.h>

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

namespace Trelvane
{
    // Processor time of the calling thread: while it sleeps or waits in the kernel, this clock
    // stands still.
    inline double ThreadMilliseconds()
    {
        timespec time;
        ::clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        // 2 s and 500,000 ns give 2000.5.
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    }

    // What this thread has spent in the graphics driver. The program's own functions below stand before the driver's.
    struct DriverTime
    {
        // Nothing here sets it back to zero; the cost of one stretch is the difference of two
        // readings.
        static inline double Milliseconds = 0;

        DriverTime() : begin_(ThreadMilliseconds()) {}
        // Adds the part of both clock readings that lies outside the span, so the sum holds the
        // measuring too.
        ~DriverTime() { Milliseconds += ThreadMilliseconds() - begin_ + Unseen(); }

    private:
        // What two looks at the clock cost beside the time between them: it is dear, and a frame has a thousand calls.
        static double Unseen()
        {
            // Measured once, when the first object ends, and kept.
            static const double unseen = []
            {
                constexpr int times = 1000;
                double seen = 0;
                const double begin = ThreadMilliseconds();
                for (int i = 0; i < times; ++i)
                {
                    const double look = ThreadMilliseconds();
                    seen += ThreadMilliseconds() - look;
                }
                // If 1,000 pairs take 0.9 ms and their spans add up to 0.4 ms, each pair hides
                // 0.0005 ms.
                return (ThreadMilliseconds() - begin - seen) / times;
            }();
            return unseen;
        }

        double begin_;
    };
}

// The last arguments must repeat the parameter names in order. The pointer is looked up at the
// first call, before the time starts, so the search is not counted.
#define DRIVER_CALL(result, name, parameters, ...)                                             \
    extern "C" result name parameters                                                          \
    {                                                                                          \
        static const auto real = reinterpret_cast<decltype(&name)>(::dlsym(RTLD_NEXT, #name)); \
        const Trelvane::DriverTime time;                                                       \
        return real(__VA_ARGS__);                                                              \
    }

// Those that do the work of others too, which only wait to be carried out.
DRIVER_CALL(void, glDrawElements, (GLenum mode, GLsizei count, GLenum type, const void* indices), mode, count, type,
            indices)
DRIVER_CALL(void, glDrawElementsInstanced,
            (GLenum mode, GLsizei count, GLenum type, const void* indices, GLsizei times), mode, count, type, indices,
            times)
DRIVER_CALL(void, glDrawArrays, (GLenum mode, GLint first, GLsizei count), mode, first, count)
DRIVER_CALL(void, glBufferData, (GLenum target, GLsizeiptr size, const void* data, GLenum usage), target, size, data,
            usage)
DRIVER_CALL(void, glTexSubImage2D,
            (GLenum target, GLint level, GLint x, GLint y, GLsizei width, GLsizei height, GLenum format, GLenum type,
             const void* pixels),
            target, level, x, y, width, height, format, type, pixels)
DRIVER_CALL(void, glClear, (GLbitfield mask), mask)
DRIVER_CALL(void, glFinish, (), )
DRIVER_CALL(void, glGenerateMipmap, (GLenum target), target)
DRIVER_CALL(void, glLinkProgram, (GLuint program), program)
DRIVER_CALL(void, glCompileShader, (GLuint shader), shader)
DRIVER_CALL(void, glGetProgramiv, (GLuint program, GLenum name, GLint* value), program, name, value)
DRIVER_CALL(void, glBlitFramebuffer,
            (GLint x0, GLint y0, GLint x1, GLint y1, GLint toX0, GLint toY0, GLint toX1, GLint toY1, GLbitfield mask,
             GLenum filter),
            x0, y0, x1, y1, toX0, toY0, toX1, toY1, mask, filter)
DRIVER_CALL(GLenum, glClientWaitSync, (GLsync sync, GLbitfield flags, GLuint64 timeout), sync, flags, timeout)
DRIVER_CALL(void, SDL_GL_SwapWindow, (SDL_Window * window), window)
