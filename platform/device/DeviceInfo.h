#pragma once

#include <string>

namespace Trelvane::Platform
{
    // What the game runs on. What the system doesn't tell stays empty or 0.
    struct DeviceInfo
    {
        std::string Id;    // the same in every run; nothing about the machine can be learnt from it
        std::string Name;  // that its owner gave it
        std::string Model; // that its maker gave it
        std::string Type = "Desktop";
        std::string System; // with its version
        std::string SystemFamily;
        int Memory = 0; // in megabytes
        std::string Processor;
        int ProcessorCount = 0;
        int ProcessorFrequency = 0; // in megahertz

        // Known while a window is open.
        std::string GraphicsType;
        std::string Graphics;
        int GraphicsMemory = 0; // in megabytes
        int LargestTexture = 0; // its side, in pixels
        int LargestCubeMap = 0;

        static DeviceInfo Get(); // reads files of the system: no call for every frame
    };
}
