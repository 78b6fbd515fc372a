/*
 * Finds pixels where a tap would reach a given point or object, and turns a far goal into single
 * taps on the ground. A candidate must lie on the screen with no widget over it; for objects and
 * steps a ray from the camera must also meet the right thing first. When nothing fits, the camera
 * is turned and the search goes on, so a pixel holds only until the camera moves again.
 */
#include "roads/WorldTaps.h"

#include "client/core/InputManager.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/Layers.h"
#include "platform/interface/Interface.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/Physics.h"
#include "roads/WorldRoad.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        constexpr float Arm = 6; // metres: so far from the hero the ground is on every screen

        // A tap on a place for a flag would open the list of flags.
        bool IsPlaceForFlag(Vector2 pixel)
        {
            // All hits along the ray are looked through, triggers included, because the first hit
            // alone need not be the selector.
            std::vector<Hit> hits;
            Physics::CastAll(CameraSystem::MainCamera->RayThrough(pixel), hits,
                             {.Layers = static_cast<LayerMask>(Client::Layers::ClickMask), .Triggers = true});
            return std::ranges::any_of(hits, [](const Hit& hit) { return hit.Tag() == "Selector"; });
        }

        // The ray must meet the ground within 0.7 metres of the point; a hit farther off means
        // that something nearer hides it. A hit exists only if there was a pixel, so the last
        // check can use it.
        bool IsBareGround(Vector3 point)
        {
            const auto pixel = OpenPixelOf(point);
            const auto hit = pixel ? Physics::Cast(CameraSystem::MainCamera->RayThrough(*pixel)) : std::nullopt;
            return hit && hit->Tag() == "Ground" && Vector3::Distance(hit->Point, point) < 0.7F &&
                   !IsPlaceForFlag(*pixel);
        }

        // The farthest point of a path within an arm's length that a tap would reach.
        std::optional<Vector3> NextStep(const NavPath& path)
        {
            // Goes along the path in half metres and keeps the last point that passed. If those at
            // 5.5 and 6 metres are hidden, the one at 5 is taken. The distance is straight from
            // the start, not along the bends. The path must have a corner.
            std::optional<Vector3> step;
            auto point = path.Corners.front();
            for (const auto corner : path.Corners)
                while (point != corner && Vector3::Distance(point, path.Corners.front()) < Arm)
                    if (point = Vector3::MoveTowards(point, corner, 0.5F); IsBareGround(point))
                        step = point;
            return step;
        }

        void TurnCamera(ScriptedPlayer& player)
        {
            constexpr float step = 50;

            CameraSystem::I->RotateImmidiate(CameraSystem::I->CamRoot->Angles().Y + step);
            player.Wait(0.05F);
        }

        template <class Look>
        std::optional<Vector2> LookAround(ScriptedPlayer& player, Look look)
        {
            // Eight views 50 degrees apart, from 0 to 350, cover the full circle. After a vain
            // search the camera has turned 400 degrees and stands 40 past its start, so a second
            // search sees from new angles.
            constexpr int turns = 8;

            for (int turn = 0; turn < turns; ++turn, TurnCamera(player))
                if (const auto pixel = look())
                    return pixel;
            return std::nullopt;
        }
    }

    Vector3 CentreOf(const Object& object)
    {
        const auto* collider = object.GetComponentBelow<Collider>();
        return collider ? collider->Box().Center : object.GetTransform().Position();
    }

    std::optional<Vector2> OpenPixelOf(Vector3 point)
    {
        constexpr float border = 8;

        const auto& camera = *CameraSystem::MainCamera;
        const auto pixel = camera.ToPixels(point).XY();
        // The topmost widget at the pixel must be the one that takes the world's input; any other
        // would catch the tap.
        const auto* touched = camera.IsOnScreen(point, border) ? Interface::Current().At(pixel) : nullptr;
        return touched && touched->GetComponent<InputManager>() ? std::optional(pixel) : std::nullopt;
    }

    std::optional<Vector2> FindPixel(ScriptedPlayer& player, Vector3 point)
    {
        return LookAround(player, [point] { return OpenPixelOf(point); });
    }

    // Better where nothing stands before it: the hero himself may hide its middle.
    std::optional<Vector2> FindPixel(ScriptedPlayer& player, const Object& object)
    {
        // Shares of the collider's size, tried in this order. All stay under half, so inside the
        // box: 0.35 of a height of 2 metres is 0.7 above the middle.
        static constexpr std::array parts{Vector3{},
                                          Vector3{0, 0.35F, 0},
                                          Vector3{0.35F, 0.2F, 0},
                                          Vector3{-0.35F, 0.2F, 0},
                                          Vector3{0, 0.2F, 0.35F},
                                          Vector3{0, 0.2F, -0.35F}};

        const Link<const Object> thing = &object; // it may go while he looks round
        const auto inFront = [&thing]() -> std::optional<Vector2>
        {
            const auto* collider = thing ? thing->GetComponentBelow<Collider>() : nullptr;
            const auto size = collider ? collider->Box().Size : Vector3::Zero;
            for (const auto part : parts)
            {
                const auto way = Vector3{size.X * part.X, size.Y * part.Y, size.Z * part.Z};
                const auto pixel = thing ? OpenPixelOf(CentreOf(*thing) + way) : std::nullopt;
                const auto hit = pixel ? Physics::Cast(CameraSystem::MainCamera->RayThrough(*pixel)) : std::nullopt;
                if (hit && hit->GetObject().IsBelow(*thing))
                    return pixel;
            }
            return std::nullopt;
        };
        const auto pixel = LookAround(player, inFront);
        // If no part is in front from any side, the centre is accepted even when hidden, as long
        // as no widget covers it. An object that has gone gives nothing.
        return pixel || !thing ? pixel : FindPixel(player, CentreOf(*thing));
    }

    // For objects that may be out of sight or gone: it returns false where HoldWorld would throw.
    bool TryTapWorld(ScriptedPlayer& player, const Object& object, float seconds)
    {
        const auto pixel = FindPixel(player, object);
        if (pixel)
            player.Hold(*pixel, seconds);
        return pixel.has_value();
    }

    bool StepTowards(ScriptedPlayer& player, Vector3 place)
    {
        constexpr float reach = 7, farthest = 20;

        // A building may have come down around him: he walks out of it.
        const auto start = Navigation::Nearest(Hero(), reach);
        // Aims at most 20 metres ahead and at the hero's own height, so that the goal stays near
        // the loaded land: for a place 100 metres away, the path is sought to a point 20 metres
        // on.
        const auto ahead = Vector3::MoveTowards(Hero(), {place.X, Hero().Y, place.Z}, farthest);
        const auto goal = Navigation::Nearest(ahead, reach);
        const auto path = start && goal ? Navigation::FindPath(*start, *goal) : NavPath();
        const auto step = path.IsFound() ? NextStep(path) : std::nullopt;
        // NextStep has just found this point open and the camera has not moved since, so the pixel
        // is there. Without a step the camera turns, and the next call tries from another side.
        if (step)
            player.Hold(OpenPixelOf(*step).value(), 0);
        else
            TurnCamera(player);
        return step.has_value();
    }
}
