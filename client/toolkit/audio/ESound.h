#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // How a weapon or a mob sounds. The names are parts of the names of sounds.
    ENUM(ESound, int, None, Aggregator, Chain, Disc, Ionic, Resonator, Sonic, Wave, Trimmer, Voidshield, Silencerod,
         Wandoffeed, Fieldgenerator, Wavedistorner, Vibrosav, Bayonet, Assault, Rockets, Flat, Halberd, Sharp, Legend,
         LegendHack, Demon = 50, Ghost, Animal, Eater, Acrid, Human, Predator, DemonBurn = 100)

    // What a boss does when it is heard. Animations name these by number.
    ENUM(SoundType, int, Step, Attack, RangeAttack, Block, Hurt, Death)
}
