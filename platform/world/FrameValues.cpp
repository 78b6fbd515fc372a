/*
 * Gathers what the shaders need for one picture (camera, sun, lamps, ambient light, fog) and
 * uploads it as one uniform block. Send fills the whole block anew at each call: Sun picks the
 * strongest sun, LampsFor picks the point and spot lights, and the rest is read from the camera
 * and the current settings. The buffer is made at the first Send and deleted by the destructor, so
 * both need the GL context.
 */
#include "platform/world/FrameValues.h"

#include <algorithm>
#include <array>

#include <GLES3/gl3.h>

#include "platform/maths/Maths.h"
#include "platform/time/Clock.h"
#include "platform/world/Camera.h"
#include "platform/world/Light.h"
#include "platform/world/Quality.h"
#include "platform/world/SunShadow.h"
#include "platform/world/Surroundings.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr size_t MostLamps = 32;
        // Indexed by the camera's render path: path 1 allows 8 lamps, path 3 all 32. No entry may
        // exceed MostLamps, because Send writes the chosen lamps into an array of that size.
        constexpr size_t LampsOnPath[] = {0, 8, 16, MostLamps};
        using Four = std::array<float, 4>;

        // Three groups of four floats. Single numbers ride in the fourth place, which keeps the
        // 16-byte steps that vectors have in a uniform block.
        struct Lamp
        {
            Four At;    // and its range
            Four Color; // and the cosine of half a spot's angle; -2 for a point
            Four Along;
        };

        // The block `Frame` of the shaders, in its order.
        struct Values
        {
            Matrix ToScreen, FromScreen, ToShadow;
            Four Eye;      // and the seconds since the start
            Four ToSun;    // and how dark shadows are
            Four SunColor; // and the number of lamps
            Four Sky;      // and whether it is mirrored
            Four Equator, Ground;
            Four Fog;      // its colour, and whether there is any
            Four FogRange; // start, end, width and height of the picture
            std::array<Lamp, MostLamps> Lamps;
        };

        Four Pack(Vector3 value, float rest)
        {
            return {value.X, value.Y, value.Z, rest};
        }
        Four Pack(Color value, float rest)
        {
            return {value.R, value.G, value.B, rest};
        }

        std::vector<const Light*> LampsFor(const Camera& camera)
        {
            const auto& place = camera.GetTransform();
            // Lamps are ranked around a point ahead of the camera, not around the camera itself: a
            // Far of 40 puts it 10 ahead, a Far of 1000 only 15.
            const Vector3 middle = place.Position() + place.Forward() * std::min(camera.Far / 4, 15.0f);
            std::vector<const Light*> lamps;
            for (const auto* light : Light::All())
                if (light->Kind != ELight::Sun && light->Intensity > 0)
                    lamps.push_back(light);
            const size_t count = std::min(lamps.size(), LampsOnPath[std::clamp(ToNumber(camera.RenderPath), 0, 3)]);
            // Sorts only the first count lamps, by the distance to the edge of their range. A lamp
            // 20 away with range 15 (5) goes before one 8 away with range 2 (6).
            std::ranges::partial_sort(
                lamps, lamps.begin() + static_cast<std::ptrdiff_t>(count), {}, [&](const Light* lamp)
                { return Vector3::Distance(lamp->GetTransform().Position(), middle) - lamp->Range; });
            lamps.resize(count);
            return lamps;
        }
    }

    FrameValues::~FrameValues()
    {
        if (buffer_)
            glDeleteBuffers(1, &buffer_);
    }

    const Light* FrameValues::Sun()
    {
        const Light* sun = nullptr;
        // Of equally strong suns the one enabled first wins, since only a greater intensity
        // replaces it.
        for (const auto* light : Light::All())
            if (light->Kind == ELight::Sun && (!sun || light->Intensity > sun->Intensity))
                sun = light;
        return sun;
    }

    void FrameValues::Send(const Camera& camera, const SunShadow* shadow)
    {
        const auto& around = Surroundings::Current();
        const auto* sun = Sun();
        const Rect area = camera.Area();
        Values values;
        values.ToScreen = camera.ToScreen();
        values.FromScreen = values.ToScreen.Inverse();
        values.ToShadow = shadow ? shadow->ToTexture() : Matrix{};
        values.Eye = Pack(camera.GetTransform().Position(), Clock::Seconds());
        // The direction is towards the sun, hence the minus. Without a sun it is up, and the
        // colour below is black.
        values.ToSun = Pack(sun ? -sun->GetTransform().Forward() : Vector3::Up, shadow ? shadow->Strength() : 0.0f);
        const auto lamps = LampsFor(camera);
        values.SunColor = Pack(sun ? sun->Color * sun->Intensity : Color::Black, static_cast<float>(lamps.size()));
        values.Sky = Pack(around.AmbientSky, Quality::Current().HasReflections ? 1.0f : 0.0f);
        values.Equator = Pack(around.AmbientEquator, 0);
        values.Ground = Pack(around.AmbientGround, 0);
        values.Fog = Pack(around.FogColor, around.HasFog ? 1.0f : 0.0f);
        // The end stays beyond the start, so that the span between them is not zero: start and end
        // both 10 give 10 and 10.01.
        values.FogRange = {around.FogStart, std::max(around.FogEnd, around.FogStart + 0.01f), area.Width, area.Height};
        // Slots from lamps.size() on are not filled; the count in SunColor tells how many hold a
        // lamp.
        for (size_t i = 0; i < lamps.size(); ++i)
        {
            const auto& lamp = *lamps[i];
            const auto& place = lamp.GetTransform();
            // A spot with an angle of 50 stores the cosine of 25. No cosine is as low as -2, so a
            // point light can't be taken for a spot.
            values.Lamps[i] = {Pack(place.Position(), lamp.Range),
                               Pack(lamp.Color * lamp.Intensity, lamp.Kind == ELight::Spot ? Cos(lamp.Angle / 2) : -2),
                               Pack(place.Forward(), 0)};
        }

        if (!buffer_)
            glGenBuffers(1, &buffer_);
        glBindBuffer(GL_UNIFORM_BUFFER, buffer_);
        // Gives the buffer a new store each time, so that the driver need not wait for draws that
        // still read the old values.
        glBufferData(GL_UNIFORM_BUFFER, sizeof(values), &values, GL_STREAM_DRAW);
        glBindBufferBase(GL_UNIFORM_BUFFER, 0, buffer_);
    }
}
