/*
 * Draws a picture for each camera when the interface asks for the world, those with a target
 * before those on the screen. For each one it draws the sun's shadow, gathers what is in sight,
 * draws that into a framebuffer of its own, lets the effects change the result and copies it to
 * the camera's area. The lists and the shadow are shared by all cameras and filled anew, so one
 * must be finished before the next begins. At the end of the frame, fences keep the program from
 * running too far ahead of the GPU.
 */
#include "platform/world/World.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include <GLES3/gl3.h>

#include "platform/files/EngineLog.h"
#include "platform/interface/Interface.h"
#include "platform/world/Camera.h"
#include "platform/world/Frustum.h"
#include "platform/world/Light.h"
#include "platform/world/OcclusionCulling.h"
#include "platform/world/Quality.h"
#include "platform/world/Renderer.h"
#include "platform/world/Silhouette.h"
#include "platform/world/Surroundings.h"
#include "platform/world/WorldPlace.h"
#include "platform/world/WorldShaders.h"
#include "platform/world/passes/CameraEffect.h"
#include "platform/world/passes/Outline.h"
#include "platform/world/passes/ScreenPass.h"

namespace Trelvane::Platform
{
    namespace
    {
        World* current = nullptr;

        OcclusionCulling* CullingOf(const Camera& camera)
        {
            auto* culling = camera.GetComponent<OcclusionCulling>();
            return culling && culling->IsEnabled() ? culling : nullptr;
        }

        bool KeepsDepth(const Camera& camera)
        {
            const auto readsIt = [](const Ref<Component>& component)
            {
                const auto* effect = dynamic_cast<const CameraEffect*>(component.get());
                return effect && effect->IsEnabled() && effect->ReadsDepth();
            };
            // An outline anywhere in the scenes is enough, whether this camera sees it or not.
            return camera.DepthTexture != EDepthTexture::None || !Outline::All().empty() ||
                   std::ranges::any_of(camera.GetObject().Components(), readsIt);
        }
    }

    World::World(Interface& interface) : before_(current)
    {
        current = this;
        interface.OnDrawWorld.Add(this, &World::DrawAll);
    }

    // Worlds must go in the reverse order of their making, since each puts back the one that was
    // current before it.
    World::~World()
    {
        for (auto* fence : fences_)
            glDeleteSync(static_cast<GLsync>(fence));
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
        GLint screen = 0;
        glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &screen);
        WorldPlace::FollowAll();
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
                        // A camera that fails loses its own picture, not those of the others.
                        EngineLog::Exception(camera->ToText());
                        glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(screen)); // others go on there
                    }
        WaitForCard();
    }

    void World::WaitForCard()
    {
        const auto most = static_cast<size_t>(std::max(0, Quality::Current().QueuedFrames));
        fences_.push_back(glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0));
        // With two queued frames, the third waits for the first. With none, the frame waits for
        // its own fence.
        for (; fences_.size() > most; fences_.pop_front())
        {
            constexpr GLuint64 Longest = 200'000'000; // nanoseconds: a GPU that is lost must not stop the game
            const auto fence = static_cast<GLsync>(fences_.front());
            // The flush makes sure that the fence reaches the GPU; otherwise the wait might run to
            // its end. After 0.2 seconds the fence is dropped, finished or not.
            glClientWaitSync(fence, GL_SYNC_FLUSH_COMMANDS_BIT, Longest);
            glDeleteSync(fence);
        }
    }

    void World::Gather(const Camera& camera)
    {
        const Frustum frustum(camera.ToScreen());
        seen_.Begin(camera);
        const auto isInSight = [&](const Bounds& box) { return frustum.Touches(box); };
        const auto gather = [&](const Renderer& renderer)
        {
            if ((renderer.IsHidden() && !camera.Target) || !camera.Sees(renderer.GetObject().Layer) ||
                !isInSight(renderer.Box()))
                return;
            // Its box decides: it counts as seen even if its Draw adds nothing.
            renderer.MarkSeen();
            renderer.Draw(seen_);
        };
        RendererGrid::Current().ForEach(isInSight, gather);
    }

    const Framebuffer& World::FramebufferFor(const Camera& camera)
    {
        const Rect area = camera.Area();
        constexpr size_t Kept = 4;
        auto& quality = Quality::Current();
        const float resolution = quality.Fitted(camera.IsResolutionDynamic);
        // At a resolution of 0.75, 1000 pixels become 750. No side falls below 1, as a texture of
        // no size cannot be drawn on.
        const auto length = [resolution](float pixels)
        { return std::max(1, static_cast<int>(std::lround(pixels * resolution))); };
        const int width = length(area.Width), height = length(area.Height);
        const auto known = std::ranges::find_if(framebuffers_, [&](const auto& framebuffer)
                                                { return framebuffer->Fits(width, height, quality.SmoothEdges); });
        // Of A, B, C with C known, the order becomes C, A, B. The one unused for longest therefore
        // stands last and is the first to go when there are more than four.
        if (known != framebuffers_.end())
            std::rotate(framebuffers_.begin(), known, known + 1); // the last one used comes first
        else
            framebuffers_.insert(framebuffers_.begin(),
                                 std::make_unique<Framebuffer>(width, height, quality.SmoothEdges));
        framebuffers_.resize(std::min(framebuffers_.size(), Kept));
        return *framebuffers_.front();
    }

    void World::Draw(const Camera& camera)
    {
        const Rect area = camera.Area();
        if (area.Width < 1 || area.Height < 1)
            return;
        GLint screen = 0;
        // Asked here as well, because Draw may be called for a single camera outside DrawAll.
        glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &screen);
        glDisable(GL_STENCIL_TEST);
        glDisable(GL_SCISSOR_TEST);
        seen_.ResetCalls();

        const auto* sun = FrameValues::Sun();
        // The shadow is drawn last in this chain, so it costs nothing when an earlier condition
        // already rules it out.
        const bool hasShadow =
            camera.RenderPath != ERenderPath::VertexLit && sun && sun->HasShadows && shadow_.Draw(camera, *sun);
        // Before Gather, which leaves out hidden renderers.
        if (auto* culling = CullingOf(camera))
            culling->Follow(camera);
        Gather(camera);
        // Without a shadow for this camera it gets none, as shadow_ may still hold one drawn for
        // another.
        values_.Send(camera, hasShadow ? &shadow_ : nullptr);
        const auto& framebuffer = FramebufferFor(camera);
        framebuffer.Begin();
        DrawThings(camera);
        effects_.Begin(framebuffer.Develop(KeepsDepth(camera)));
        if (!Outline::All().empty())
            Outline::DrawAll(effects_, camera, seen_);
        // Effects work in the order of the components, each on the chain as the last one left it.
        for (const auto& component : camera.GetObject().Components())
            if (auto* effect = dynamic_cast<CameraEffect*>(component.get()); effect && effect->IsEnabled())
                effect->Change(effects_, camera);

        glBindFramebuffer(GL_FRAMEBUFFER, camera.Target ? camera.Target->Frame() : static_cast<GLuint>(screen));
        // The framebuffer may be smaller or larger than the area; the copy stretches it to fit.
        glViewport(static_cast<GLint>(area.X), static_cast<GLint>(area.Y), static_cast<GLsizei>(area.Width),
                   static_cast<GLsizei>(area.Height));
        // What a camera leaves free shows the one before it.
        camera.Background == EBackground::Nothing ? glEnable(GL_BLEND) : glDisable(GL_BLEND);
        // Colours are already multiplied by their alpha, so the source counts in full: half-clear
        // red (0.5, 0, 0, 0.5) over blue gives (0.5, 0, 0.5).
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        const auto& copy = WorldShaders::Get("Copy");
        copy->Set("_MainTex", effects_.Source());
        ScreenPass::Draw(*copy);
        glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(screen));
        calls_ += seen_.Calls() + shadow_.Calls();
    }

    void World::DrawThings(const Camera& camera)
    {
        // Behind a sky, or with nothing, the picture starts out clear.
        const Color back = camera.Background == EBackground::Color ? camera.BackgroundColor : Color::Clear;
        // A closed mask would keep the old depths through glClear.
        glDepthMask(GL_TRUE);
        glClearColor(back.R * back.A, back.G * back.A, back.B * back.A, back.A);
        glClear(GL_DEPTH_BUFFER_BIT | GL_COLOR_BUFFER_BIT);
        glEnable(GL_DEPTH_TEST);
        glDepthFunc(GL_LEQUAL);
        shadow_.Bind();
        seen_.DrawSolid();
        // The solid things must have left their depths by now, and the clear ones are not to count
        // as cover.
        if (auto* culling = CullingOf(camera))
            culling->Test(camera);
        Silhouette::DrawAll(camera, figures_);
        if (camera.Background == EBackground::Sky)
        {
            // The sky comes after the solid things, but before the clear ones, which have to blend
            // over it.
            const auto& own = Surroundings::Current().Sky;
            glDisable(GL_BLEND);
            ScreenPass::Draw(own ? *own : *WorldShaders::Get("Sky"));
        }
        seen_.DrawClear();
        // The effects and the copy that follow cover the whole picture and must not be held back
        // by depths.
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
    }
}
