#pragma once

#include <string>
#include <vector>

#include "base/Enum.h"
#include "base/Event.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/operations/LocationWarPlayer.h"
#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    enum class ELocation : int;
    enum class EMapState : int;
    struct Location;

    ENUM(EWarState, int, None, Battle, PlayersWin, BossWin, Group)

    struct LocationWarBoss
    {
        EMob Boss{};
        int Progress = 0;
        int Max = 0;

        FIELDS(Boss, Progress, Max)
    };

    // The contest between the players and the bosses of a location, counted in flags.
    struct LocationWar : IEntity
    {
        ELocation LocationId{};
        EWarState State = EWarState::None;
        int BossesForce = 0; // both forces as of the last CalcProgress
        int BossesFlags = 0;
        int PlayersCP = 0;
        int PlayersFlags = 0;
        int FinishTime = 0; // global second at which the battle ends, or was decided
        Ref<LocationWarBoss> Boss;
        OrderedMap<std::string, Ref<LocationWarPlayer>> Players; // who is there, by id
        std::vector<Ref<LocationWarPlayer>> PlayersByCP;         // as of the last Order
        std::vector<Ref<LocationWarPlayer>> PlayersByDays;

        FIELDS_AFTER(IEntity, LocationId, State, BossesForce, BossesFlags, PlayersCP, PlayersFlags, FinishTime, Boss,
                     Players, PlayersByCP, PlayersByDays)

        Event<LocationWar&> OnChangeState;

        LocationWar() = default;
        explicit LocationWar(ELocation location);

        Ref<const Location> GetLocation() const;
        EMapState GetTerraState() const;

        void OnPlayerEnterTerra(Player& player, BaseTerra& terra);
        void UpdatePlayer(Player& player, BaseTerra& terra);
        void OnPlayerLeaveTerra(const Player& player);
        void OnFinishOperation(const Player& player, int flags);
        void OnDayEnd(int days = 1); // the bosses get their flags of so many days

        void CalcProgress();
        float GetProgress() const; // the players' part of the flags
        void CheckResult();        // decides a battle that is over or won by far
        void SetState(EWarState state);
        void StartBattle();

        void Order();
        Ref<LocationWar> GetWarBase();       // without the players
        Ref<LocationWar> GetWarTop(int top); // what players are told: that, and the first of both lists

        std::string ToString() const override;
    };
}
