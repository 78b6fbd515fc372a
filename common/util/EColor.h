#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The colour of a log line as 0xRRGGBB; Any stands for none in particular.
    ENUM(EColor, int, Any = 0x000000, Combat = 0xEE4400, Mobs = 0x772200, Reverse = 0xFF0001, SpawnSystem = 0x992200,
         Save = 0x1000FF, Load = 0x1000FF, Server = 0x8800BB, Player = 0xFFFF00, Terra = 0x884400, Building = 0x108888,
         Dialog = 0x118811, Map = 0x22BB00, UI = 0x00BB22, Help = 0x7799CC, Craft = 0x55BB88, Tutorial = 0x11BB88,
         Sound = 0x555588, TPRed = 0xFF0000, TPGreen = 0x008000, TPYellow = 0xFFFF00, TPBlue = 0x0000FF,
         TPMagenta = 0xFF00FF, TPSilver = 0xC0C0C0, TPPurple = 0x800080, TPLime = 0x00FF00, TPAqua = 0x00FFFF,
         TPOrange = 0xFFA500, TOlive = 0x808000, TPFuchsia = 0xFF00FF, TPMaroon = 0x800000, TPNavy = 0x000080)
}
