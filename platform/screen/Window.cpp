#include "platform/screen/Window.h"

#include <algorithm>
#include <cstdlib>

#include <GLES3/gl3.h>
#include <SDL.h>

namespace Trelvane::Platform
{
    struct Window::State
    {
        SDL_Window* Handle = nullptr;
        SDL_GLContext Context = nullptr;
        bool IsOffscreen = false;

        ~State()
        {
            if (Context)
                SDL_GL_DeleteContext(Context);
            if (Handle)
                SDL_DestroyWindow(Handle);
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
        }
    };

    namespace
    {
        bool StartVideo(bool isOffscreen)
        {
            SDL_SetMainReady();
            if (isOffscreen)
                SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
            return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
        }
    }

    Window::Window(std::unique_ptr<State> state) : state_(std::move(state)) {}

    Window::~Window() = default;

    Result<std::unique_ptr<Window>> Window::Open(const Settings& settings)
    {
        auto state = std::make_unique<State>();
        const bool hasDisplay = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
        state->IsOffscreen = settings.IsOffscreen || !hasDisplay;
        if (!StartVideo(state->IsOffscreen))
            return Failure{std::string("no video: ") + SDL_GetError()};

        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
        state->Handle = SDL_CreateWindow(settings.Title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                         settings.Width, settings.Height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
        if (!state->Handle)
            return Failure{std::string("no window: ") + SDL_GetError()};
        state->Context = SDL_GL_CreateContext(state->Handle);
        if (!state->Context)
            return Failure{std::string("no OpenGL ES 3: ") + SDL_GetError()};
        SDL_GL_SetSwapInterval(state->IsOffscreen ? 0 : 1);
        return std::unique_ptr<Window>(new Window(std::move(state)));
    }

    int Window::Width() const
    {
        int width, height;
        SDL_GL_GetDrawableSize(state_->Handle, &width, &height);
        return width;
    }

    int Window::Height() const
    {
        int width, height;
        SDL_GL_GetDrawableSize(state_->Handle, &width, &height);
        return height;
    }

    bool Window::IsOffscreen() const
    {
        return state_->IsOffscreen;
    }

    bool Window::TakeEvents()
    {
        for (SDL_Event event; SDL_PollEvent(&event);)
            if (event.type == SDL_QUIT)
                return false;
        return true;
    }

    void Window::Show()
    {
        SDL_GL_SwapWindow(state_->Handle);
        if (state_->IsOffscreen)
            glFinish(); // nothing else keeps frames from queueing up
    }

    Picture Window::Read() const
    {
        Picture picture{Width(), Height(), {}};
        const size_t row = static_cast<size_t>(picture.Width) * 4;
        picture.Pixels.resize(row * static_cast<size_t>(picture.Height));
        glPixelStorei(GL_PACK_ALIGNMENT, 1);
        glReadPixels(0, 0, picture.Width, picture.Height, GL_RGBA, GL_UNSIGNED_BYTE, picture.Pixels.data());
        for (int top = 0, bottom = picture.Height - 1; top < bottom; ++top, --bottom) // the screen starts at the bottom
            std::swap_ranges(picture.Pixels.begin() + top * row, picture.Pixels.begin() + (top + 1) * row,
                             picture.Pixels.begin() + bottom * row);
        for (size_t alpha = 3; alpha < picture.Pixels.size(); alpha += 4)
            picture.Pixels[alpha] = 255;
        return picture;
    }
}
