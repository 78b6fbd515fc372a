#pragma once

// What makes a base look alive beside its citizens. Each call is a throw of the dice.
namespace Trelvane::Client::AmbientLife
{
    void DronSimulyation();   // a drone mends a building, or looks at a stone
    void AnimalSimulyation(); // a herd comes by on a neighbouring terra
}
