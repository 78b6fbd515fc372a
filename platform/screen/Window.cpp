/*
 * Opens an SDL window with an OpenGL ES 3 context, passes its events on and shows its frames. The
 * handle and context sit in a static State that outlives each Window: destroying a Window only
 * hides the handle, and the next Open shows it again, so what was loaded into the context remains.
 * Width and Height are pixels of the drawable, and they are what FromSystem scales places to.
 */
#include "platform/screen/Window.h"

#include <cstdlib>
#include <cstring>

#include <GLES3/gl3.h>
#include <SDL.h>
#include <SDL_opengles2.h>

#include "platform/drawing/RenderTarget.h"
#include "platform/input/Input.h"
#include "platform/screen/SystemEvents.h"

namespace Trelvane::Platform
{
    struct Window::State
    {
        SDL_Window* Handle = nullptr;
        SDL_GLContext Context = nullptr;
        bool IsOffscreen = false;
    };

    namespace
    {
        Window* current = nullptr;

        SDL_Window* CreateHandle(const char* title, int width, int height)
        {
            return SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                    SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
        }

        bool StartVideo(bool isOffscreen)
        {
            // SDL_SetMainReady stands for the setup that SDL's own main would do, so it precedes
            // the start. The hints too must come before SDL_InitSubSystem, which chooses the
            // driver.
            SDL_SetMainReady();
            const char* desktop = std::getenv("XDG_CURRENT_DESKTOP");
            if (isOffscreen)
                SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
            else if (desktop && std::strstr(desktop, "GNOME")) // what draws its title bars in Wayland may hang
                SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,wayland");
            SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"); // a mouse is no finger, and a finger no mouse
            SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
            return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
        }
    }

    Result<std::unique_ptr<Window>> Window::Open(const Settings& settings)
    {
        static State state;
        // Later openings reuse the handle and context, and with them the choice of offscreen or
        // not that the first successful one made.
        if (state.Handle)
        {
            std::unique_ptr<Window> window(new Window(state));
            SDL_SetWindowTitle(state.Handle, settings.Title.c_str());
            window->SetSize(settings.Width, settings.Height);
            SDL_ShowWindow(state.Handle);
            current = window.get();
            return window;
        }

        // Without a display server, as on a build machine, the window is offscreen even if the
        // settings don't ask for it.
        const bool hasDisplay = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
        state.IsOffscreen = settings.IsOffscreen || !hasDisplay;
        if (!StartVideo(state.IsOffscreen))
            return Failure{std::string("no video: ") + SDL_GetError()};

        // SDL reads these attributes when it creates the window and the context, so they are set
        // before both.
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
        state.Handle = CreateHandle(settings.Title.c_str(), settings.Width, settings.Height);
        if (!state.Handle)
            return Failure{std::string("no window: ") + SDL_GetError()};
        state.Context = SDL_GL_CreateContext(state.Handle);
        if (!state.Context)
        {
            // An empty handle sends the next Open through the whole creation again instead of the
            // reuse above.
            SDL_DestroyWindow(std::exchange(state.Handle, nullptr));
            return Failure{std::string("no OpenGL ES 3: ") + SDL_GetError()};
        }
        if (SDL_GL_ExtensionSupported("GL_EXT_sRGB_write_control"))
            glDisable(GL_FRAMEBUFFER_SRGB_EXT); // the colours are encoded already
        // SDL may begin with text input on; from here it stays off until SetWriting gets a place.
        SDL_StopTextInput();
        std::unique_ptr<Window> window(new Window(state));
        window->SetVerticalSync(state.IsOffscreen ? 0 : 1);
        current = window.get();
        return window;
    }

    Window* Window::Current()
    {
        return current;
    }

    Window::~Window()
    {
        current = nullptr;
        SDL_HideWindow(state_.Handle);
    }

    int Window::Width() const
    {
        int width, height;
        SDL_GL_GetDrawableSize(state_.Handle, &width, &height);
        return width;
    }

    int Window::Height() const
    {
        int width, height;
        SDL_GL_GetDrawableSize(state_.Handle, &width, &height);
        return height;
    }

    void Window::SetSize(int width, int height)
    {
        if (!state_.IsOffscreen)
            return SDL_SetWindowSize(state_.Handle, width, height);
        if (width == Width() && height == Height())
            return;
        // A hidden picture keeps its size: another one takes its place.
        auto* other = CreateHandle(SDL_GetWindowTitle(state_.Handle), width, height);
        // The context moves to the new window before the old one is destroyed, so it keeps a
        // surface to draw on; textures and buffers belong to the context and stay.
        SDL_GL_MakeCurrent(other, state_.Context);
        SDL_DestroyWindow(std::exchange(state_.Handle, other));
    }

    bool Window::IsOffscreen() const
    {
        return state_.IsOffscreen;
    }

    bool Window::IsFullScreen() const
    {
        // SDL_WINDOW_FULLSCREEN_DESKTOP contains this bit, so the test holds for the mode that
        // SetFullScreen sets.
        return SDL_GetWindowFlags(state_.Handle) & SDL_WINDOW_FULLSCREEN;
    }

    void Window::SetFullScreen(bool isFull)
    {
        SDL_SetWindowFullscreen(state_.Handle, isFull ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    }

    void Window::SetVerticalSync(int frames)
    {
        SDL_GL_SetSwapInterval(frames);
    }

    bool Window::TakeEvents(Input* to)
    {
        for (SDL_Event event; SDL_PollEvent(&event);)
        {
            // Events behind a quit stay in the queue. Without an Input the queue is still emptied,
            // and quitting and the screen saver still work.
            if (event.type == SDL_QUIT)
                return false;
            if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
                SDL_EnableScreenSaver(); // behind other windows it keeps no computer awake
            if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED)
                SDL_DisableScreenSaver();
            if (to)
                if (auto known = FromSystem(event, Width(), Height()))
                    to->Add(std::move(*known));
        }
        return true;
    }

    bool Window::HasMouse() const
    {
        return state_.IsOffscreen || SDL_GetMouseFocus(); // a test has its own
    }

    void Window::SetWriting(const Rect* place)
    {
        if (!place)
            return SDL_StopTextInput();
        // SDL wants the upper edge counted from the top: a place with Top 500 in a window 600 high
        // gets y = 600 - 500 = 100.
        const SDL_Rect rect{static_cast<int>(place->X), Height() - static_cast<int>(place->Top()),
                            static_cast<int>(place->Width), static_cast<int>(place->Height)};
        SDL_SetTextInputRect(&rect);
        SDL_StartTextInput();
    }

    void Window::Show()
    {
        SDL_GL_SwapWindow(state_.Handle);
        if (state_.IsOffscreen)
            glFinish(); // nothing else keeps frames from queueing up
    }

    Picture Window::Read() const
    {
        auto picture = RenderTarget::ReadPresent(Width(), Height());
        // Pixels take four bytes each with alpha last, so the loop visits 3, 7, 11 and so on.
        for (size_t alpha = 3; alpha < picture.Pixels.size(); alpha += 4)
            picture.Pixels[alpha] = 255; // nothing shines through a screen
        return picture;
    }
}
