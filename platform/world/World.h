#pragma once

#include <deque>
#include <memory>

#include "base/Event.h"
#include "platform/world/DrawList.h"
#include "platform/world/FrameValues.h"
#include "platform/world/SunShadow.h"
#include "platform/world/passes/EffectChain.h"
#include "platform/world/passes/Framebuffer.h"

namespace Trelvane::Platform
{
    class Camera;
    class Interface;

    // Draws what the cameras of all scenes see, below the canvases. There is one at a time: the newest.
    class World : public Subscriber
    {
    public:
        explicit World(Interface& interface);
        ~World();
        World(const World&) = delete;

        static World& Current();

        // One camera, now, on its target or the screen.
        void Draw(const Camera& camera);

        int Calls() const { return calls_; } // to the GPU for the last frame

    private:
        void DrawAll();
        void Gather(const Camera& camera);
        void WaitForCard();
        void DrawThings(const Camera& camera);
        const Framebuffer& FramebufferFor(const Camera& camera);

        World* before_;
        DrawList seen_;
        DrawList figures_; // those with a Silhouette
        SunShadow shadow_;
        FrameValues values_;
        EffectChain effects_;
        std::vector<std::unique_ptr<Framebuffer>> framebuffers_; // those of the last pictures
        std::deque<void*> fences_;                               // of the frames that the GPU has not finished
        int calls_ = 0;
    };
}
