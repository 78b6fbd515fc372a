#include "platform/world/World.h"

#include <optional>
#include <stdexcept>

#include <GLES3/gl3.h>

#include "platform/files/EngineLog.h"
#include "platform/interface/Interface.h"
#include "platform/world/Camera.h"
#include "platform/world/Frustum.h"
#include "platform/world/Light.h"
#include "platform/world/Renderer.h"
#include "platform/world/ScreenPass.h"
#include "platform/world/Surroundings.h"
#include "platform/world/WorldShaders.h"

namespace Trelvane::Platform
{
    namespace
    {
        World* current = nullptr;
    }

    World::World(Interface& interface) : before_(current)
    {
        current = this;
        interface.OnDrawWorld.Add(this, &World::DrawAll);
    }

    World::~World()
    {
        current = before_;
    }

    World& World::Current()
    {
        if (!current)
            throw std::logic_error("no world is drawn");
        return *current;
    }

    void World::DrawAll()
    {
        calls_ = 0;
        const auto cameras = Camera::All();
        for (const bool isScreen : {false, true}) // pictures that others show come first
            for (const auto* camera : cameras)
                if (!camera->Target == isScreen)
                    try
                    {
                        Draw(*camera);
                    }
                    catch (...)
                    {
                        EngineLog::Exception(camera->ToText());
                    }
    }

    void World::Gather(const Camera& camera)
    {
        const Frustum frustum(camera.ToScreen());
        seen_.Begin(camera);
        for (const auto* renderer : Renderer::All())
            if (camera.Sees(renderer->GetObject().Layer) && frustum.Touches(renderer->Box()))
            {
                renderer->MarkSeen();
                renderer->Draw(seen_);
            }
    }

    void World::Draw(const Camera& camera)
    {
        std::optional<RenderTarget::Use> use;
        if (camera.Target)
            use.emplace(*camera.Target);
        seen_.ResetCalls();

        const auto* sun = FrameValues::Sun();
        const bool hasShadow = sun && sun->HasShadows && shadow_.Draw(camera, *sun);
        Gather(camera);
        values_.Send(camera, hasShadow ? &shadow_ : nullptr);

        const Rect area = camera.Area();
        const auto x = static_cast<GLint>(area.X), y = static_cast<GLint>(area.Y);
        const auto width = static_cast<GLsizei>(area.Width), height = static_cast<GLsizei>(area.Height);
        glViewport(x, y, width, height);
        glEnable(GL_SCISSOR_TEST);
        glScissor(x, y, width, height);
        glDisable(GL_STENCIL_TEST);
        glDepthMask(GL_TRUE);
        const Color& back = camera.BackgroundColor;
        glClearColor(back.R * back.A, back.G * back.A, back.B * back.A, back.A);
        glClear(GL_DEPTH_BUFFER_BIT | (camera.Background == EBackground::Color ? GL_COLOR_BUFFER_BIT : 0u));

        glEnable(GL_DEPTH_TEST);
        glDepthFunc(GL_LEQUAL);
        shadow_.Bind();
        seen_.DrawSolid();
        if (camera.Background == EBackground::Sky)
        {
            const auto& own = Surroundings::Current().Sky;
            glDisable(GL_BLEND);
            ScreenPass::Draw(own ? *own : *WorldShaders::Get("Sky"));
        }
        seen_.DrawClear();
        glDisable(GL_SCISSOR_TEST);
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
        calls_ += seen_.Calls() + shadow_.Calls();
    }
}
