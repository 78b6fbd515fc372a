/*
 * Describes one device in plain values, which DeviceStatistic stores once for all its
 * measurements. Texts start blank and numbers at 0, so a zero can't be told from a value nobody
 * filled in.
 */
#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    // What a device can do.
    struct DeviceParams
    {
        std::string OS;
        std::string OSFamily;
        std::string Device;
        std::string DeviceType;
        int DeviceMemory = 0; // megabytes
        std::string Proc;
        int ProcCount = 0;
        int ProcFrequency = 0; // megahertz
        std::string GraphicsType;
        std::string Graphics;
        int GraphicsMemory = 0; // megabytes
        int MaxTexture = 0;     // pixels a side
        int MaxCubemap = 0;

        // Names every member above; a new one belongs here too.
        FIELDS(OS, OSFamily, Device, DeviceType, DeviceMemory, Proc, ProcCount, ProcFrequency, GraphicsType, Graphics,
               GraphicsMemory, MaxTexture, MaxCubemap)

        std::string ToString() const;
    };
}
