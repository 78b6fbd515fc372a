#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A test scene that measures every template: how long many copies take to make, until the first frame, and how
    // fast the game runs with them. A table for a spreadsheet goes to the log of the server, or without one to
    // "PerfTest.txt" in the player's folder.
    struct PerfomanceTestController : Component
    {
        static constexpr const char* Folder = "Prefabs";
        static constexpr const char* File = "PerfTest.txt";

        float TestObjectsCount = 200; // copies of each
        float TestTime = 2;           // seconds of measuring
        float PauseTime = 0.5F;       // between the steps
        FIELDS_AFTER(Component, TestObjectsCount, TestTime, PauseTime)

        int Fps = 0; // frames so far
        int N = 0;   // the row

        void OnStart() override;
        void OnFrame() override { ++Fps; }

    private:
        Routine Measure();
        static void Save(const std::string& text);
    };
}
