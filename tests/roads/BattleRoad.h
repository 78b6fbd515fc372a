#pragma once

#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "roads/WorldRoad.h"

namespace Trelvane::Roads
{
    // The cell east of the player's own: hostile and at full strength.
    Common::MapPos Field(const Common::BaseTerra& map);
    Client::TerraDataBehaviour& Field();
    Platform::Vector3 FieldCentre();

    // A map past the story, where deaths cost; no attack comes by itself, and no boss holds land.
    void Calm(Trelvane::Server::Profile& profile);

    void FixTheDice(); // at the start of a script
    Client::Person& HeroUnit();
    void SetAutopilot(bool isOn);
    // A creature of the field that goes for the hero, from so far east of him. Allies, capsules and other creatures
    // cannot kill it before the road does.
    Client::EnemyProfile& Summon(Common::EMob kind, float distance);
    // Kills it by the hero's own blows, though he is spared most of the work.
    void Finish(ScriptedPlayer& player, Platform::Link<Client::Person> unit);
    // A whole building of the player's, so many metres east and north of where he began.
    Common::Building& AddBuilding(Trelvane::Server::Profile& profile, Common::EBuilding kind, int east, int north);
    Client::BuildingFrontController& ViewOf(Common::EBuilding kind, size_t number = 0); // of the player's, as they came
    // As Await, for what takes longer than a minute of the game.
    void AwaitLong(ScriptedPlayer& player, const std::string& what, int minutes, const std::function<bool()>& test);
}
