#pragma once

// Glyphs of the icon font that widgets need themselves. They follow those of the game.
namespace Trelvane::Platform::Icons
{
    constexpr const char *Star = "\uea2b", *Check = "\uea2c", *Lock = "\uea2d", *Info = "\uea2e", *Search = "\uea2f",
                         *Clock = "\uea30", *Plus = "\uea31", *Gear = "\uea32", *Warning = "\uea33", *Person = "\uea34",
                         *Coins = "\uea35", *Globe = "\uea36", *Trash = "\uea37", *Sound = "\uea38",
                         *Envelope = "\uea39", *Down = "\uea3a", *Left = "\uea3b", *Right = "\uea3c", *Close = "\uea3d",
                         *Up = "\uea3e";
}
