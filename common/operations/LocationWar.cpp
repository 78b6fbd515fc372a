/*
 * Runs the war for a location as a race of flags between players and bosses. Finished operations
 * bring flags to the players; days that end and players who leave bring them to the bosses.
 * CheckResult compares the two and hands a decision to SetState, which clears the counts and
 * either starts the next battle or leaves the location at peace. Each player present has an entry
 * with his figures, from which the forces and the lists for GetWarTop are made.
 */
#include "common/operations/LocationWar.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/operations/LocationWars.h"
#include "common/player/CommonEvents.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/TerraBoss.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(LocationWar, LocationWarBoss, LocationWarPlayer, LocationWars)

    namespace
    {
        constexpr int FlagsToWinEarly = 21;

        // Takes at least 21 flags and more than double the other side's, with the half rounded
        // down: 21 beats 9 but not 10, and 20 does not even beat 0.
        bool WinsEarly(int flags, int otherFlags)
        {
            return flags >= FlagsToWinEarly && flags / 2 > otherFlags;
        }
    }

    // A new war is at peace, won by the bosses, and CheckResult leaves it so until SetState or
    // StartBattle is called. The state is set directly, so no event is raised.
    LocationWar::LocationWar(ELocation location)
        : LocationId(location), State(EWarState::BossWin), Boss(MakeRef<LocationWarBoss>())
    {
        Boss->Boss = Util::Rand2() ? EMob::SpecTechnoMage : EMob::SpecVarvar;
        Boss->Max = 100;
        _id = NameOf(location);
    }

    Ref<const Location> LocationWar::GetLocation() const
    {
        return LocationTypeData::Type(LocationId);
    }

    // In force: a land's state is Init, then Battle for good.
    EMapState LocationWar::GetTerraState() const
    {
        // None and Group count as a battle too.
        switch (State)
        {
        case EWarState::BossWin: return EMapState::BossWin;
        case EWarState::PlayersWin: return EMapState::PlayersWin;
        default: return EMapState::Battle;
        }
    }

    // ---- players come and go ----

    void LocationWar::OnPlayerEnterTerra(Player& player, BaseTerra& terra)
    {
        // A fresh entry, so flags from an earlier stay are gone. It has to be there before
        // UpdatePlayer, which comes back here when it finds none.
        Players[player._id] = MakeRef<LocationWarPlayer>();
        UpdatePlayer(player, terra);
    }

    void LocationWar::UpdatePlayer(Player& player, BaseTerra& terra)
    {
        if (const auto entry = CollectionsExtensions::TryGetValueOrDefaultLog(Players, player._id))
        {
            terra.GetAddPlayer(player);
            return entry->UpdatePlayer(player, terra);
        }
        CLOG(Info, fmt::format("LocationWar no player {0} in {1}", player.ToString(), NameOf(terra.Location)));
        OnPlayerEnterTerra(player, terra);
    }

    void LocationWar::OnPlayerLeaveTerra(const Player& player)
    {
        // Just a player who was there costs a flag; a second call for him changes nothing.
        if (Players.erase(player._id))
            ++BossesFlags;
    }

    void LocationWar::OnFinishOperation(const Player& player, int flags)
    {
        // The side gets its flags even when the player has no entry. Whether they decide the
        // battle is left to the next CheckResult.
        PlayersFlags += flags;
        if (const auto entry = CollectionsExtensions::TryGetValueOrDefaultLog(Players, player._id))
            entry->PlayerFlags += flags;
    }

    // ---- the battle ----

    void LocationWar::CalcProgress()
    {
        // Summed anew from the entries, so the forces are as fresh as each player's last update.
        BossesForce = PlayersCP = 0;
        for (const auto& [id, player] : Players)
        {
            BossesForce += player->BossesForce;
            PlayersCP += player->PlayerCP;
        }
    }

    float LocationWar::GetProgress() const
    {
        // The 1 avoids a division by zero and keeps the result below 1: 6 flags against 3 give
        // 0.6, and no flags at all give 0.
        return static_cast<float>(PlayersFlags) / static_cast<float>(PlayersFlags + BossesFlags + 1);
    }

    void LocationWar::OnDayEnd(int days)
    {
        // One flag a day, and one more for each full ten players: 25 players and 2 days make 6. A
        // location without players still gives one a day.
        BossesFlags += days * (static_cast<int>(Players.size()) / 10 + 1);
        CheckResult();
    }

    void LocationWar::CheckResult()
    {
        if (State != EWarState::Battle)
            return;
        // Time comes first: once it is up, a simple majority decides, and a tie goes to the
        // players. The early win matters just before that.
        if (FinishTime <= Times::Now)
            SetState(BossesFlags > PlayersFlags ? EWarState::BossWin : EWarState::PlayersWin);
        else if (WinsEarly(BossesFlags, PlayersFlags))
            SetState(EWarState::BossWin);
        else if (WinsEarly(PlayersFlags, BossesFlags))
            SetState(EWarState::PlayersWin);
    }

    void LocationWar::SetState(EWarState state)
    {
        // Logged before the counts are cleared and before StartBattle can replace the state.
        CLog::ActualInfo(fmt::format("{0}: {1}=>{2}", NameOf(LocationId), NameOf(State), NameOf(state)));
        // The old state is kept for the comparison at the end.
        const auto old = std::exchange(State, state);
        PlayersFlags = BossesFlags = 0;

        // Two locations are never at peace when the side that lives there wins.
        const auto finish = [this](ELocation startsAnew)
        {
            // When the bosses win L5KovchegPlayers, the state is BossWin for a moment and then
            // Battle again; in other locations BossWin stays and FinishTime records the moment.
            if (LocationId == startsAnew)
                StartBattle();
            else
                FinishTime = Times::Now;
        };
        switch (state)
        {
        case EWarState::BossWin: finish(ELocation::L5KovchegPlayers); break;
        case EWarState::PlayersWin: finish(ELocation::L5KovchegBoss); break;
        case EWarState::Battle: StartBattle(); break;
        default: CLog::Error("Set WarState to: " + NameOf(state));
        }
        // Raised at each call, the common event just when the requested state differs from the old
        // one. Both come last, so listeners see the final state, which may already be Battle after
        // a win.
        OnChangeState(*this);
        if (state != old)
            CommonEvents::OnLocationWarStateChange(*this);
    }

    void LocationWar::StartBattle()
    {
        // Overwrites the win that SetState may just have put here. The flags of the two sides are
        // cleared by SetState, not by this method.
        State = EWarState::Battle;
        Boss->Progress = 0;
        FinishTime = Times::After(GetLocation()->Time);
        // Each player's own flags start again from 0 with the battle; the rest of his entry stays.
        for (const auto& [id, player] : Players)
            player->ReStartBattle();
    }

    // ---- summaries ----

    void LocationWar::Order()
    {
        PlayersByCP.clear();
        for (const auto& [id, player] : Players)
            PlayersByCP.push_back(player);
        // Stable, so players with equal CP keep their order from Players.
        std::ranges::stable_sort(PlayersByCP, {}, [](const auto& player) { return player->CP; });
        PlayersByDays = PlayersByCP;
    }

    Ref<LocationWar> LocationWar::GetWarBase()
    {
        // Before the copy, so that it carries current forces.
        CalcProgress();
        auto war = MakeRef<LocationWar>(*this);
        // The copy is a message, not a stored record, so it gives up the entity's own data, such
        // as _id.
        static_cast<IEntity&>(*war) = {};
        war->Players.clear();
        war->PlayersByCP.clear();
        war->PlayersByDays.clear();
        // Otherwise the copy would carry the handlers registered on the original.
        war->OnChangeState.Clear();
        return war;
    }

    Ref<LocationWar> LocationWar::GetWarTop(int top)
    {
        Order();
        auto war = GetWarBase();
        // A negative top gives empty lists, and one beyond the number of players gives them all.
        // Order has made both lists equally long, so one count serves for both.
        const auto count = std::min(static_cast<size_t>(std::max(0, top)), PlayersByCP.size());
        war->PlayersByCP.assign(PlayersByCP.begin(), PlayersByCP.begin() + static_cast<ptrdiff_t>(count));
        war->PlayersByDays.assign(PlayersByDays.begin(), PlayersByDays.begin() + static_cast<ptrdiff_t>(count));
        return war;
    }

    std::string LocationWar::ToString() const
    {
        return fmt::format("{0} {1} {2}/{3}", NameOf(LocationId), NameOf(State), PlayersFlags, BossesFlags);
    }

    Ref<LocationWar> LocationWars::GetWar(ELocation location) const
    {
        return CollectionsExtensions::Find(Wars, [&](const auto& war) { return war->LocationId == location; });
    }

    void LocationWarPlayer::UpdatePlayer(Player& player, const BaseTerra& terra)
    {
        // Without a current hero these four keep their last values, while the rest is still
        // updated. PlayerFlags is not touched, so an update in mid-battle loses nothing.
        if (const auto hero = player.GetCurrentCharacter())
        {
            Hero = hero->HeroType;
            Zvanie = player.Rating.GetZvanie(hero.get());
            CP = hero->Rating.CpLocation.Max;
            Days = hero->Rating.Days.Value;
        }
        PlayerCP = player.Rating.TerraCP.Value;
        // Must restart from 0, or each update would add the same bosses again.
        BossesForce = 0;
        for (const auto& boss : terra.Bosses)
            BossesForce += boss->Force;
        Name = player.Account.NickName;
        Id = player._id;
    }
}
