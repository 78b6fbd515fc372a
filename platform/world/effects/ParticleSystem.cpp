/*
 * Moves up to 5000 short-lived particles and shows them as quads that face the camera or, on a
 * widget, through a ParticleGraphic on the same object. Each late frame Advance() first moves and
 * removes what flies, then Emit() adds new ones at the starts that Choose() picks. MovesAlong
 * decides the space of the stored places: when off, Emit() converts them to the world once; when
 * on, they stay in the object's space, and Box() and Visit() convert them at each reading.
 */
#include "platform/world/effects/ParticleSystem.h"

#include <algorithm>

#include "platform/interface/Rectangle.h"
#include "platform/maths/Chance.h"
#include "platform/maths/Maths.h"
#include "platform/time/Clock.h"
#include "platform/world/SpriteRenderer.h"
#include "platform/world/WorldShaders.h"
#include "platform/world/effects/ParticleGraphic.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr size_t Most = 5000; // of one system

        float Between(float least, float greatest)
        {
            return least + (greatest - least) * static_cast<float>(Chance::Source().NextDouble());
        }
    }

    void ParticleSystem::Play()
    {
        for (auto* system : GetComponentsBelow<ParticleSystem>())
        {
            system->isPlaying_ = true;
            // Starts the round over even while one is running; particles that already fly are
            // kept, and the burst comes on top of them.
            system->played_ = system->due_ = 0;
            system->Emit(system->Burst);
        }
    }

    void ParticleSystem::Stop()
    {
        for (auto* system : GetComponentsBelow<ParticleSystem>(true))
            system->isPlaying_ = false;
    }

    void ParticleSystem::Clear()
    {
        particles_.clear();
    }

    void ParticleSystem::OnEnable()
    {
        Renderer::OnEnable();
        isOnCanvas_ = GetComponentAbove<Rectangle>();
        if (isOnCanvas_)
            GetObject().GetOrAddComponent<ParticleGraphic>();
        // Being disabled does not end the playing, so a system that is enabled again goes on with
        // its round instead of sending a second burst.
        if (!PlaysOnWake || isPlaying_)
            return;
        isPlaying_ = true;
        played_ = due_ = 0;
        Emit(Burst);
    }

    ParticleSystem::Start ParticleSystem::Choose() const
    {
        const Vector3 half = SourceSize / 2;
        switch (Source)
        {
        case EParticleSource::Ball:
        {
            // The place is stretched by the half size on each axis, while the direction stays that
            // of the unit ball.
            const Vector3 way = Chance::OnBall();
            return {way * half, way};
        }
        case EParticleSource::Disc:
        {
            const Vector2 way = Chance::OnCircle();
            return {{way.X * half.X, 0, way.Y * half.Z}, {way.X, 0, way.Y}};
        }
        case EParticleSource::Box:
            return {{Between(-half.X, half.X), Between(-half.Y, half.Y), Between(-half.Z, half.Z)}, Vector3::Up};
        case EParticleSource::Surface:
            if (const MeshRenderer* from = Surface; from && from->Mesh && !from->Mesh->Points.empty())
            {
                const auto& mesh = *from->Mesh;
                const auto index = static_cast<size_t>(Chance::Source().Next(0, static_cast<int>(mesh.Points.size())));
                const Matrix& there = from->GetTransform().ToWorld();
                const Vector3 way = index < mesh.Normals.size() ? mesh.Normals[index] : Vector3::Up;
                // The mesh lies in another object's space, so the point goes through the world
                // into this one's, as Emit() expects of every start.
                return {GetTransform().ToLocal(there.Point(mesh.Points[index])),
                        GetTransform().DirectionToLocal(from->GetTransform().DirectionToWorld(way))};
            }
            // A surface that is gone, or whose mesh is missing or has no points, sends its
            // particles out like a cone.
            [[fallthrough]];
        case EParticleSource::Cone: break;
        }
        const Vector2 place = Chance::InCircle();
        // Tilts about x and z in degrees, drawn together from a disc so that the beam is round and
        // not square.
        const Vector2 lean = Chance::InCircle() * Angle;
        return {{place.X * half.X, 0, place.Y * half.Z}, Quaternion::Euler(lean.X, 0, lean.Y) * Vector3::Up};
    }

    void ParticleSystem::Emit(int count)
    {
        const auto& place = GetTransform();
        const float scale = place.WorldScale().Y;
        // With a Variety of 0.3, a speed of 1.5 lands between 1.05 and 1.95.
        const auto vary = [this](float value) { return value * Between(1 - Variety, 1 + Variety); };
        // At the limit the rest of the count is dropped, not saved for later.
        for (; count > 0 && particles_.size() < Most; --count)
        {
            const Start start = Choose();
            // A life of at least 0.01 keeps Visit() from dividing by zero. Without spin they all
            // start at turn 0; with it each starts at an angle of its own.
            Particle particle{start.At,   start.Way.Unit() * vary(Speed),  Color,     0, std::max(vary(Life), 0.01f),
                              vary(Size), Between(0, Spin == 0 ? 0 : 360), vary(Spin)};
            if (!MovesAlong)
            {
                particle.At = place.ToWorld(particle.At);
                particle.Way = place.DirectionToWorld(particle.Way) * scale;
                particle.Size *= scale;
            }
            particles_.push_back(particle);
        }
    }

    void ParticleSystem::Advance(float seconds)
    {
        // A drag of 2 over 0.1 seconds keeps 0.8 of the speed. The lower bound matters in long
        // frames, where a negative factor would turn the particles round.
        const float kept = std::max(0.0f, 1 - Drag * seconds);
        // Brought into the space of the stored particles, as the two are subtracted below.
        const Vector3 target = !Target      ? Vector3::Nowhere
                               : MovesAlong ? GetTransform().ToLocal(Target->Position())
                                            : Target->Position();
        for (auto& particle : particles_)
        {
            particle.Age += seconds;
            if (Target)
            {
                const Vector3 rest = target - particle.At;
                particle.Way += rest.Unit() * (Pull * seconds);
                // Arrived when the rest is shorter than the particle or its next step; a fast one
                // could otherwise jump over the target. At speed 30 and 0.02 seconds it is taken
                // within 0.6. The full age lets the sweep below remove it in this same frame.
                if (rest.Length() < std::max(particle.Size, particle.Way.Length() * seconds))
                    particle.Age = particle.Life;
            }
            particle.Way = (particle.Way + Gravity * seconds) * kept;
            particle.At += particle.Way * seconds;
            particle.Turn += particle.Spin * seconds;
        }
        std::erase_if(particles_, [](const Particle& particle) { return particle.Age >= particle.Life; });
    }

    void ParticleSystem::OnLateFrame()
    {
        const float seconds = IsUnscaled ? Clock::UnscaledFrameSeconds() : Clock::FrameSeconds();
        // Comes before the check for playing, so that particles of a stopped system live out their
        // time, and before Emit(), so that new ones are first shown at their start.
        Advance(seconds);
        if (!isPlaying_)
            return;
        played_ += seconds;
        if (Emits)
        {
            // The fraction waits for later frames: a rate of 20 at 60 frames a second adds a third
            // each time, about one particle in three frames.
            due_ += Rate * seconds;
            const int count = static_cast<int>(std::min(due_, static_cast<float>(Most)));
            due_ -= static_cast<float>(count);
            Emit(count);
        }
        if (played_ < Duration)
            return;
        played_ = 0;
        isPlaying_ = Loops;
        // Each new round of a looping system begins with the burst again, as Play() does.
        if (Loops && Emits)
            Emit(Burst);
    }

    Bounds ParticleSystem::Box() const
    {
        if (particles_.empty())
            return {GetTransform().Position(), {}};
        Vector3 least = particles_[0].At, greatest = least;
        float size = 0;
        for (const auto& particle : particles_)
        {
            const Vector3& at = particle.At;
            least = {std::min(least.X, at.X), std::min(least.Y, at.Y), std::min(least.Z, at.Z)};
            greatest = {std::max(greatest.X, at.X), std::max(greatest.Y, at.Y), std::max(greatest.Z, at.Z)};
            // Counts the whole speed, as the bounds do not know which part of it the camera will
            // see.
            size = std::max(size, particle.Size + particle.Way.Length() * Stretch);
        }
        const Vector3 margin{size, size, size};
        const auto box = Bounds::Between(least - margin, greatest + margin);
        return MovesAlong ? box.Through(GetTransform().ToWorld()) : box;
    }

    void ParticleSystem::Visit(const std::function<void(const Shown&)>& visit) const
    {
        const auto& place = GetTransform();
        const float scale = MovesAlong ? place.WorldScale().Y : 1;
        for (const auto& particle : particles_)
        {
            const float age = particle.Age / particle.Life;
            visit({MovesAlong ? place.ToWorld(particle.At) : particle.At,
                   MovesAlong ? place.DirectionToWorld(particle.Way) * scale : particle.Way,
                   particle.Tint * Colors.At(age) * Tint, particle.Size * Sizes.At(age) * scale, particle.Turn});
        }
    }

    void ParticleSystem::Draw(DrawList& list) const
    {
        // The ParticleGraphic paints these already; drawing here would show them twice.
        if (isOnCanvas_)
            return;
        const auto look = !Materials.empty() ? MaterialOf(0) : WorldShaders::Get(Picture ? "Bright" : "Spark");
        // One item serves for all particles; only its place and tint change from one to the next.
        DrawItem item{.Shape = MeshShape::Plain(EMeshShape::Quad).get(), .Look = look.get(), .Order = Order};
        if (Picture)
            std::tie(item.Picture, item.On) = SpriteRenderer::PlaceOf(*Picture);
        const Vector3 right = list.Right(), up = list.Up(), front = Vector3::Cross(right, up);
        Visit(
            [&](const Shown& particle)
            {
                const float size = particle.Size, turn = particle.Turn;
                // The camera's axes turned by the particle's angle: at 90 degrees x points up and
                // y to the left.
                Vector3 x = right * (Cos(turn) * size) + up * (Sin(turn) * size);
                Vector3 y = up * (Cos(turn) * size) - right * (Sin(turn) * size);
                if (Stretch > 0)
                {
                    const Vector3& way = particle.Way;
                    // Only the motion across the view stretches the quad, not that towards the
                    // camera. Size 0.1, a seen speed of 5 and a Stretch of 0.1 give a length of
                    // 0.6, while the width stays 0.1. The direction of flight replaces the turn.
                    const Vector3 seen = right * Vector3::Dot(way, right) + up * Vector3::Dot(way, up);
                    y = seen.Unit() * (size + seen.Length() * Stretch);
                    x = Vector3::Cross(y, front).Unit() * size;
                }
                const Vector3& at = particle.At;
                // The two sides, the front and the place fill the matrix directly; the size is
                // already in the lengths of x and y.
                item.Place.Values = {x.X,     x.Y,     x.Z,     0, y.X,  y.Y,  y.Z,  0,
                                     front.X, front.Y, front.Z, 0, at.X, at.Y, at.Z, 1};
                item.Tint = particle.Tint;
                list.Add(item);
            });
    }
}
