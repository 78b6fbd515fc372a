#pragma once

#include "platform/time/Routine.h"

// What the console does by itself over many frames.
namespace Trelvane::Client::Console
{
    void Connects();              // two more connections to a server on this machine
    Routine BuildMany(int count); // lands so many buildings of the first league around the hero, while there is room
    Routine SpawnLoadedEffect();  // an effect whose template was loaded beside the main thread

    Routine RunTutor();   // plays the tutorial to its end
    Routine SpeedTitan(); // hurries through the tasks up to the titan's ship
    Routine Go();         // from the first landing to the storage of its base
}
