#pragma once

#include <chrono>
#include <cstdint>

namespace Trelvane::Platform
{
    // The time of the game. It stands still during a frame; everything that a step of the game waits for
    // follows it, so that a test or a fast run changes the pace and nothing else.
    class Clock
    {
    public:
        static constexpr float PhysicsStep = 0.02f; // the steady pace of the physics, in scaled seconds
        static constexpr float LeastScale = 0.000001f;
        static constexpr float MostScale = 300;
        static constexpr float LongestFrame = 1.0f / 3; // of real time: after a stall the game does not jump
        static constexpr double Tolerance = 0.00001;    // a wait is not a frame longer because of a rounding

        // ---- what the game asks ----

        static float Seconds();      // since the start, scaled
        static float FrameSeconds(); // the length of the present frame, scaled
        static float UnscaledSeconds();
        static float UnscaledFrameSeconds();
        static int Frame();           // how many frames have begun
        static float FramesASecond(); // on average

        static float Scale();
        static void SetScale(float scale); // brought into its limits

        // ---- what the frame loop does ----

        // Fixed gives every frame this length and never waits; 0 measures real time.
        explicit Clock(float fixedFrame = 0);

        void BeginFrame();              // as the pace says
        void BeginFrame(float seconds); // of exactly this length
        bool IsRealTime() const { return fixedFrame_ == 0; }

    private:
        static Clock& Current();

        friend class FrameLoop;
        friend class Lifecycle;
        friend class Routines;
        friend struct Wait;
        using Steady = std::chrono::steady_clock;

        float fixedFrame_;
        float scale_ = 1;
        double scaled_ = 0; // sums in double precision: a day of short frames stays exact
        double unscaled_ = 0;
        float frame_ = 0;
        float unscaledFrame_ = 0;
        float smoothUnscaled_ = 0;
        int count_ = 0;
        Steady::time_point last_;
    };
}
