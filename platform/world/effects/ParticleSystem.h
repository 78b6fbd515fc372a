#pragma once

#include <functional>

#include "base/Enum.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Curve.h"
#include "platform/maths/Gradient.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Platform
{
    // Where particles come from and which way they fly: up the object's y axis within an angle, outwards from a ball
    // or a disc on the ground, upwards out of a box, or off the surface of a mesh.
    ENUM(EParticleSource, int, Cone, Ball, Disc, Box, Surface)

    // Many small lights, sparks, drops or puffs. They face the camera, and are drawn in one call with all that share
    // their material: "shaders/Spark" (none is given), "shaders/Smoke". On a widget they fly over the canvas, and all
    // lengths are in its units.
    class ParticleSystem final : public Renderer
    {
    public:
        FIELDS_AFTER(Renderer, Source, SourceSize, Angle, Surface, Rate, Burst, Duration, Loops, PlaysOnWake, Emits,
                     Life, Speed, Size, Variety, Color, Colors, Sizes, Gravity, Drag, Spin, Stretch, MovesAlong,
                     Picture, Target, Pull, IsUnscaled)
        OPERATIONS(&ParticleSystem::Play, &ParticleSystem::Stop, &ParticleSystem::Emit)

        EParticleSource Source = EParticleSource::Cone;
        Vector3 SourceSize{0.2f, 0.2f, 0.2f};
        float Angle = 25;           // half of the cone
        Link<MeshRenderer> Surface; // whose mesh sends them out

        float Rate = 20;    // a second
        int Burst = 0;      // at once when it begins to play
        float Duration = 2; // of one round, in seconds
        bool Loops = true;
        bool PlaysOnWake = true;
        bool Emits = true; // off: those that fly live on, new ones do not come

        float Life = 1;
        float Speed = 1.5f;
        float Size = 0.12f;
        float Variety = 0.3f; // of life, speed and size, in parts of them

        Platform::Color Color; // of new ones
        Gradient Colors;       // over the life of each, on top of its own colour
        Curve Sizes{{{0, 1, 0, 0}, {1, 1, 0, 0}}};

        Vector3 Gravity;
        float Drag = 0;          // part of the speed that is lost in a second
        float Spin = 0;          // degrees a second
        float Stretch = 0;       // how much longer they are drawn along their way, in seconds of it
        bool MovesAlong = false; // those that fly follow the object

        Ref<Sprite> Picture;     // of each; none: what the material draws
        Link<Transform> Target;  // draws them to itself and takes those that arrive
        float Pull = 20;         // how strongly, in metres a second for each second
        bool IsUnscaled = false; // of its time

        ParticleSystem() { CastsShadow = false; }

        void Play(); // with those below it
        void Stop(); // the same; what flies lives on
        void Clear();
        void Emit(int count);
        bool IsPlaying() const { return isPlaying_; }
        bool HasParticles() const { return !particles_.empty(); }
        int Count() const { return static_cast<int>(particles_.size()); }

        Bounds Box() const override;
        void Draw(DrawList& list) const override;
        void OnEnable() override;
        void OnLateFrame() override;

        // One that flies, as it looks now.
        struct Shown
        {
            Vector3 At; // in the world, or in pixels of the screen
            Vector3 Way;
            Platform::Color Tint;
            float Size;
            float Turn;
        };
        void Visit(const std::function<void(const Shown&)>& visit) const;

    private:
        struct Particle
        {
            Vector3 At;
            Vector3 Way; // in metres a second
            Platform::Color Tint;
            float Age;
            float Life;
            float Size;
            float Turn;
            float Spin;
        };
        struct Start
        {
            Vector3 At;
            Vector3 Way;
        };

        Start Choose() const; // in the object's space
        void Advance(float seconds);

        std::vector<Particle> particles_;
        float due_ = 0; // parts of particles that are still to come
        float played_ = 0;
        bool isPlaying_ = false;
        bool isOnCanvas_ = false;
    };
}
