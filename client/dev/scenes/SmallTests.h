#pragma once

#include "common/terra/EMob.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"
#include "platform/physics/ContactHandlers.h"

// What single developers try out in a test scene.
namespace Trelvane::Client
{
    // Every mob in a row, one a frame: those without a kind in their name first, bosses last. They only stand there.
    struct ShowMobsHelper : Component
    {
        FIELDS_AFTER(Component)

        void OnStart() override;

    private:
        Routine ShowAll();
    };

    // The colour in which each boss is shown.
    struct BossColorTest : Component
    {
        struct Show
        {
            EMob Boss;
            Color Color;
        };

        FIELDS_AFTER(Component)

        std::vector<Show> BossColors;

        void OnStart() override;
    };

    // How many pictures the interface bears, and how many the world.
    struct SimpleTest : Component
    {
        static constexpr int Copies = 2500;

        Required<Object> UIImage, Sprit;
        Required<Button> btn1, btn2;
        Required<Object> patent, Papa;
        Required<Platform::Text> Text;
        FIELDS_AFTER(Component, UIImage, Sprit, btn1, btn2, patent, Papa, Text)

        void OnStart() override;

    private:
        void AddImages() const;
        void AddSprites() const;
    };

    // The sector that a unit sees: its radius, and the angle to either side.
    struct SectorTest : Component
    {
        Required<Object> _cubeZero, _cubeTarget, _radiusCylinder;
        int _sectorRadius = 5;
        float _angleOfAttack = 10; // degrees
        FIELDS_AFTER(Component, _cubeZero, _cubeTarget, _radiusCylinder, _sectorRadius, _angleOfAttack)

        bool IsInCircle2() const;

        void OnFrame() override;
    };

    // Tells the log which of its hooks run, and what it touches.
    struct TempTest : Component, IContactHandler
    {
        FIELDS_AFTER(Component)

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;
        void OnContactBegin(const Contact& contact) override;
    };

    // Moves a widget along a wave towards another.
    struct SinMove : Component
    {
        Required<Rectangle> Target, Root, MoveTo;
        float XDelta = 10, YDelta = 10, Speed = 3, MaxX = 1000;
        FIELDS_AFTER(Component, Target, Root, MoveTo, XDelta, YDelta, Speed, MaxX)

        void OnFrame() override;

    private:
        float phase_ = 0;
    };
}
