/*
 * Small components that share no state, each for trying out one thing in a scene. ShowMobsHelper
 * and BossColorTest read the mob list at the start, SimpleTest clones pictures when its buttons
 * are pressed, and SectorTest and SinMove work out their shapes and places anew in each frame.
 * TempTest only writes to the log.
 */
#include "client/dev/scenes/SmallTests.h"

#include <numbers>

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "platform/physics/Collider.h"
#include "platform/time/Clock.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    RECORDS(ShowMobsHelper, BossColorTest, SimpleTest, SectorTest, TempTest, SinMove)

    // ---- mobs ----

    void ShowMobsHelper::OnStart()
    {
        Run(ShowAll());
    }

    Routine ShowMobsHelper::ShowAll()
    {
        constexpr float step = 1.5F;

        std::vector<const MobType*> mobs;
        for (const auto& [id, type] : MobTypeList::Get().Mobs)
            mobs.push_back(type.get());
        const auto kindOf = [](const MobType* mob)
        {
            // False sorts before true and the first entry weighs most. The order is thus: no known
            // kind, Fraction, Bug, Enemy, Ally, and last whatever has "Boss" anywhere in its name.
            // The sort is stable, so mobs of one kind keep the order of the list.
            const auto name = NameOf(mob->Id);
            return std::tuple(name.find("Boss") != name.npos, name.starts_with("Ally"), name.starts_with("Enemy"),
                              name.starts_with("Bug"), name.starts_with("Fraction"));
        };
        std::ranges::stable_sort(mobs, {}, kindOf);
        auto place = GetTransform().Position();
        for (const auto* mob : mobs)
        {
            place.X += step;
            // All components but the renderers are removed, so nothing is left on the mob's own
            // object to move it or make it fight.
            if (auto* copy = Clone(PrefabExt::GetPrefab(*mob), {.Parent = &GetObject(), .Position = place}))
                for (auto* part : copy->GetObject().GetComponents<Component>())
                    if (!dynamic_cast<Renderer*>(part))
                        part->Destroy();
            // One mob a frame spreads the cost of cloning, so the scene does not stand still until
            // the last is made.
            co_await NextFrame();
        }
    }

    void BossColorTest::OnStart()
    {
        for (const auto& [boss, group] : MobTypeList::Get().BossGroups)
            BossColors.push_back({boss, Colors::GetColor(boss)});
    }

    // ---- crowds of pictures ----

    void SimpleTest::OnStart()
    {
        btn1->OnClick.Add(this, &SimpleTest::AddImages);
        btn2->OnClick.Add(this, &SimpleTest::AddSprites);
    }

    void SimpleTest::AddImages() const
    {
        constexpr float radius = 300, middle = 500;
        for (int copy = 0; copy < Copies; ++copy)
        {
            // The random point lies on the ground plane, so its Z serves as the Y of the screen.
            // The images fill a circle of radius 300 around (500, 500).
            const auto place = ClientPositionExt::InsideUnitCircle({}, radius);
            auto& image = *Clone(UIImage.Get(), {.Parent = patent});
            image.SetActive(true);
            image.GetComponent<Rectangle>()->SetPosition({middle + place.X, middle + place.Z});
        }
    }

    void SimpleTest::AddSprites() const
    {
        constexpr float radius = 10;
        for (int copy = 0; copy < Copies; ++copy)
            Clone(Sprit.Get(), {.Parent = Papa, .Position = ClientPositionExt::InsideUnitCircle({}, radius)})
                ->SetActive(true);
        // Counts all children of Papa, so the number grows by 2500 with each press.
        Text->Content = std::to_string(Papa->ChildCount());
    }

    // ---- shapes ----

    void SectorTest::OnFrame()
    {
        constexpr float thin = 0.05F;

        const auto start = _cubeZero->GetTransform().Position();
        const auto forward = _cubeZero->GetTransform().Forward() * static_cast<float>(_sectorRadius);
        // The end of the forward ray, turned around the vertical axis by this many degrees.
        const auto side = [&](float angle) { return start + Quaternion::Euler({0, angle, 0}) * forward; };
        auto& line = GetObject().GetOrAddComponent<LineRenderer>();
        line.Width = thin;
        // One unbroken line has to draw three rays, so it goes back through the start after the
        // middle one.
        line.Points = {side(-_angleOfAttack), start, start + forward, start, side(_angleOfAttack)};
        auto& cylinder = _radiusCylinder->GetTransform();
        // Twice the radius, which suits a cylinder mesh one unit across: radius 5 gives scale 10.
        // The height is kept.
        const float across = 2.0F * static_cast<float>(_sectorRadius);
        cylinder.SetScale({across, cylinder.Scale().Y, across});
    }

    bool SectorTest::IsInCircle2() const
    {
        // A target exactly on the radius is outside. Height counts towards the distance, and the
        // angle plays no part.
        return Vector3::Distance(_cubeTarget->GetTransform().Position(), _cubeZero->GetTransform().Position()) <
               static_cast<float>(_sectorRadius);
    }

    // ---- hooks ----

    namespace
    {
        constexpr const char* Sign = "SDS";
    }

    void TempTest::OnWake()
    {
        EngineLog::Info(Sign);
    }

    void TempTest::OnStart()
    {
        EngineLog::Info(Sign);
    }

    void TempTest::OnFrame()
    {
        EngineLog::Info(Sign);
    }

    void TempTest::OnContactBegin(const Contact& contact)
    {
        EngineLog::Info(fmt::format("{} {}", Sign, contact.Other.GetObject().Name));
    }

    // ---- waves ----

    void SinMove::OnFrame()
    {
        // Both places are local, so they give a true direction only if Root and MoveTo have the
        // same parent.
        const auto way = MoveTo->GetTransform().LocalPosition() - Root->GetTransform().LocalPosition();
        // The phase is the way along the wave and its sine the swing. At angle 0 with both deltas
        // 10, a phase of 1.57 puts the widget at about (15.7, -10).
        const float angle = std::atan2(way.Y, way.X), height = std::sin(phase_);
        Target->SetPosition({XDelta * (phase_ * std::cos(angle) - height * std::sin(angle)),
                             YDelta * (phase_ * std::sin(angle) - height * std::cos(angle))});
        phase_ += Clock::FrameSeconds() * Speed;
        // Past MaxX the widget jumps back and starts the wave again.
        if (phase_ > MaxX)
            phase_ = 0;
    }
}
