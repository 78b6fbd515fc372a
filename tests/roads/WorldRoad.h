#pragma once

#include "common/player/goods/ECurrency.h"
#include "common/terra/ELocation.h"
#include "common/terra/positions/MapPos.h"
#include "platform/maths/Vector3.h"
#include "roads/RoadTest.h"

namespace Trelvane::Server
{
    class Profile;
}

namespace Trelvane::Roads
{
    // A road that begins on a location map:
    //
    //     MakeHero([](Server::Profile& profile) { ... });
    //     ASSERT_TRUE(PlayInWorld([](ScriptedPlayer& player) { WalkTo(player, Home() + Vector3{8, 0, 0}); }));
    class WorldRoad : public RoadTest
    {
    protected:
        using Arrangement = std::function<void(Trelvane::Server::Profile&)>;

        Common::ELocation Land = Common::ELocation::None; // whose map MakeHero makes; none: where every player begins

        // An account with a hero and a map that is the same on every run. His capsule stands in the middle of the
        // middle cell, with five level metres around it; all terras have level sides.
        void MakeHero(const Arrangement& arrange = nullptr);

        // Some of everything, with one order each at work and finished.
        static void MakeRich(Trelvane::Server::Profile& profile);

        // So many more of each kind, or none at all.
        static void AddDrones(Trelvane::Server::Profile& profile, int count = 200);
        static void TakeDrones(Trelvane::Server::Profile& profile);

        // Changes what the server has stored, or only reads it; between two runs.
        void Arrange(const Arrangement& arrange);

        // From the next run on he may use a developer's commands.
        void MakeDeveloper();

        // Who plays from now on is somebody new, on the same server. He needs a hero.
        void TakeAnotherPlayer();

        // One run of the game, in which the script begins when the hero has left his capsule and obeys.
        [[nodiscard]] bool PlayInWorld(const Script& script);

    private:
        std::vector<std::string> others_; // logins of those who have played before
    };

    // Through the loading screen, which is there or about to come, until the hero obeys.
    void EnterWorld(ScriptedPlayer& player);

    // "Mission complete!" in the lobby: he uncovers its prizes, closes it, and can start.
    void TakePrizes(ScriptedPlayer& player);

    Platform::Vector3 Home(); // where the landing capsule stands
    Platform::Vector3 Hero();
    int Money(Common::ECurrency currency); // that he has

    // Until all terras around the hero are loaded, can be walked on, and have their build grid.
    void AwaitLand(ScriptedPlayer& player);

    // The pixel at which a point of the world is seen. The camera is turned until no widget lies over it.
    Platform::Vector2 Aim(ScriptedPlayer& player, Platform::Vector3 point);

    // On what he sees, as a finger does it. An object is hit in the middle of its first collider.
    void TapWorld(ScriptedPlayer& player, Platform::Vector3 point);
    void TapWorld(ScriptedPlayer& player, const Platform::Object& object);
    void HoldWorld(ScriptedPlayer& player, const Platform::Object& object, float seconds);

    // By taps on the ground, until he stands so near; the height of the place does not matter.
    void WalkTo(ScriptedPlayer& player, Platform::Vector3 place, float near = 1.5F);

    // At once, for roads that are not about the walk.
    void PutHero(ScriptedPlayer& player, Platform::Vector3 place);
}
