#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Link.h"

namespace Trelvane::Common
{
    struct Character;
    struct OperationParty;
    struct OperationPartyAttack;
    struct OtherPlayerContainer;
    struct Player;
    struct TerraPlayer;
}

namespace Trelvane::Client
{
    struct EnemyProfile;
    struct Person;
    struct PlayerOriginal;

    // Another player who was met in this run.
    struct OtherPlayer
    {
        Ref<Common::Player> Player;
        Ref<Common::Character> Character;     // the hero who is seen
        Ref<Common::TerraPlayer> TerraPlayer; // the holding on this map
        Link<PlayerOriginal> Original;
    };

    // Other players in this one's world: their avatars, and the movements that everybody sees.
    class Multiplayer
    {
    public:
        static Multiplayer& I();

        bool IsMultiplayer = false; // somebody else is here
        bool IsHost = true;         // tells the others of every movement
        std::vector<Ref<OtherPlayer>> Players;
        std::map<int, Link<Person>> Persons; // every battle unit, by the number of its object

        Ref<OtherPlayer> GetPlayer(const std::string& id) const; // or none
        Ref<OtherPlayer> OnAddPlayer(const OtherPlayerContainer& other);
        Ref<OtherPlayer> OnAddPlayer(const Ref<Player>& player, const Ref<TerraPlayer>& holding);

        // Another player's party attacks: its leader and units come, and so do the player's own.
        void OnAddPlayer(const OperationPartyAttack& attack);
        static std::vector<Link<EnemyProfile>> SpawnParty(const OperationParty& party, PlayerOriginal& hero);

        void SendMove(const Person& person, Vector3 target, bool force);
        void OnMove(int number, Vector3 target);

        void Add(Person& person);
        void Remove(const Person& person);

    private:
        std::map<int, float> toldAt_; // when each unit's aim was told
        float unitToldAt_ = -1;       // when that of any unit but a player's hero was
    };
}
