/*
 * Runs a location that players share: it looks up players and bosses, lets players join and passes
 * changes on to the cells. GetAddPlayer only makes sure that a player has a holding. InitNewTerra
 * goes further: it settles the start cell, puts a capsule there, captures the cell and ends with
 * PresendInitTerra, which sets up the holding from the player's buildings. The first player to do
 * so moves the map from Init to Battle and becomes its owner.
 */
#include "common/terra/BaseTerra.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/terra/Location.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/PositionExt.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    const Location& BaseTerra::GetLocation() const
    {
        // Location can be assigned from outside, so the looked-up data is kept together with the
        // value it was made for and renewed when the two differ.
        if (!location_ || locationOf_ != Location)
        {
            location_ = LocationTypeData::Type(Location);
            locationOf_ = Location;
        }
        return *location_;
    }

    bool BaseTerra::IsChapter() const
    {
        return GetLocation().Group == ELocationGroup::Chapter;
    }

    Ref<TerraPlayer> BaseTerra::GetPlayer(const Player& player) const
    {
        return GetPlayer(player._id);
    }

    Ref<TerraPlayer> BaseTerra::GetPlayer(std::string_view playerId) const
    {
        return CollectionsExtensions::Find(Players, [&](const auto& player) { return player->_id == playerId; });
    }

    // Nobody is found outside the grid or where the cell is missing.
    Ref<TerraPlayer> BaseTerra::GetPlayer(const MapPos& pos) const
    {
        const auto terra = Map.GetTerraOrNull(pos);
        return terra ? GetPlayer(terra->Owner) : nullptr;
    }

    Ref<TerraBoss> BaseTerra::GetBoss(std::string_view ownerId) const
    {
        return CollectionsExtensions::Find(Bosses, [&](const auto& boss) { return boss->GetIdOwner() == ownerId; });
    }

    Ref<TerraBoss> BaseTerra::GetBoss(EMob id) const
    {
        return CollectionsExtensions::Find(Bosses, [&](const auto& boss) { return boss->Id == id; });
    }

    // The place must be inside the grid and have a cell. GetTerra throws outside it, and this
    // happens before the boss enters the list.
    Ref<TerraBoss> BaseTerra::SetBoss(EMob id, const MapPos& terra)
    {
        auto boss = MakeRef<TerraBoss>(id, terra);
        Map.GetTerra(terra)->SetOwner(boss.get());
        Bosses.push_back(boss);
        return boss;
    }

    std::string BaseTerra::ToString() const
    {
        return fmt::format("{0}, {1}, Players={2}", Map.ToString(), Buildings.ToString(), Players.size());
    }

    // ---- joining and saving ----

    TerraPos BaseTerra::ChooseStartPos() const
    {
        if (!Map.StartPos.empty())
        {
            const auto& start = MathExtensions::RandomS(Map.StartPos);
            CLOG(Info, "AddPlayer on pos: " + start.ToString());
            return start;
        }
        const auto terra = Map.GetTerraOrNull(GetCentrPos());
        if (!terra)
            return PositionExt::GetCentrTerraPos(GetCentrPos());
        CLOG(Info, "AddPlayer on terra: " + terra->ToString());
        return terra->GetStartPos();
    }

    // Does not look for an earlier holding, so callers must do it first, as GetAddPlayer and
    // InitNewTerra do; otherwise the player would be listed twice. It also changes the profile,
    // whose Location now names this one.
    Ref<TerraPlayer> BaseTerra::AddPlayer(Player& player, const TerraPos& start)
    {
        auto added = MakeRef<TerraPlayer>(player, start, _id);
        Players.push_back(added);
        player.CurrenciesNds.OnNewTerra();
        player.Location = Location;
        return added;
    }

    Ref<TerraPlayer> BaseTerra::GetAddPlayer(Player& player)
    {
        const auto known = GetPlayer(player);
        return known ? known : AddPlayer(player, ChooseStartPos());
    }

    Result<Ref<TerraPlayer>> BaseTerra::InitNewTerra(Player& player)
    {
        // The cell is found first: who gets none leaves no trace, neither on the map nor in his profile.
        auto holding = GetPlayer(player);
        // Who has been here before starts from his old position, not from a new draw.
        auto start = holding ? holding->StartPosition : ChooseStartPos();
        auto terra = Map.GetTerraOrNull(PositionExt::GetMapPos(start));
        CLOG(Info, fmt::format("StartTerra = {0}, Owner = {1}", start.ToString(), terra ? terra->Owner : ""));
        const bool isFirst = State == EMapState::Init;
        // On a map still in Init the chosen cell is taken whoever owns it. Later it must be free
        // or the player's own: if it belongs to somebody else, a random free cell of type Start
        // replaces it, and without one the call fails.
        if (!terra || (!isFirst && !terra->Owner.empty() && terra->Owner != player._id))
        {
            terra = MathExtensions::RandomOrDeafultS(
                Map.GetTerras([](const auto& cell)
                              { return cell.Owner.empty() && cell.GetSpecialTerraType() == ESpecialTerra::Start; }));
            if (!terra)
                return Failure{"No free terras"};
            start = terra->GetStartPos();
            CLOG(Info, fmt::format("NewStartTerra: {0}", terra->ToString()));
        }

        std::erase_if(player.Bonuses.ActiveBonuses,
                      [](const auto& bonus) { return bonus.Id == EBonus::B01GapResistance; });
        if (!holding)
            holding = AddPlayer(player, start);
        // A known player may have been moved to another cell above, so his holding has to learn
        // the new start as well.
        holding->StartPosition = start;
        CLOG(Info, fmt::format("!!! Init terra state = {0}, players: {1}", NameOf(State), Players.size()));
        if (isFirst)
        {
            // From here on isFirst is false for later calls, which therefore respect the owners of
            // cells.
            State = EMapState::Battle;
            OwnerId = player._id;
        }

        auto capsule = MakeRef<Building>();
        capsule->Id = player.CapsuleType;
        capsule->HP = Building::MaxHP;
        capsule->Owner = player._id;
        capsule->X = start.x;
        capsule->Y = start.y;
        capsule->Z = start.z;
        capsule->T = Times::Now;
        // Must come before PresendInitTerra, which reads the player's buildings and should find
        // the capsule among them.
        Buildings.Add(capsule);

        holding->CaptureTerra(*terra, player);
        PresendInitTerra(player);
        return holding;
    }

    // Needs a player who already has a holding here, as the result of GetPlayer is used without a
    // check.
    void BaseTerra::PresendInitTerra(Player& player)
    {
        const auto holding = GetPlayer(player);
        // Made once, for the first player who gets here, and then shared by all players of this
        // location.
        if (!Targets)
            Targets = MakeRef<AchiverTargets>(AchiverTargets::Generate());
        holding->Reverse.GenerateReverseAttacks(*this, player, true);
        const auto buildings = Buildings.GetPlayerBuildings(player._id);
        holding->Init(buildings->BuildingsList, player);
        player.Rating.TerraCP.Set(buildings->CountCP());

        const auto hero = player.GetCurrentCharacter();
        player.Bonuses.DropCristallitsDay();
        // Without a current character the holding keeps the hero it had.
        if (hero)
            holding->Hero = hero->HeroType;
        if (player.Account.IsNewSession())
            player.UseNeuyaz();
        else
            player.Bonuses.RemoveOld();
    }

    // The part has only the id, name, owner and players; map, buildings and state keep their
    // defaults. The list of players is copied, but its refs point to the same holdings, so later
    // changes to them show in the part too.
    Ref<BaseTerra> BaseTerra::SavePart() const
    {
        auto part = MakeRef<BaseTerra>();
        part->_id = _id;
        part->Name = Name;
        part->OwnerId = OwnerId;
        part->Players = Players;
        return part;
    }

    void BaseTerra::OnChange(const TerraChangeCommand& command)
    {
        // Place and size come from a player's device.
        const auto terra = Map.GetTerraOrNull(command.Terra);
        // A place without a cell is ignored silently.
        if (!terra)
            return;
        constexpr float largest = 52; // the diagonal of a cell
        // The destruction is credited to the cell's owner, and only if he is a player here. A size
        // of 80 counts as 52 and one of -5 as 0, so the counter cannot go down.
        if (const auto owner = command.Destroy ? GetPlayer(terra->Owner) : nullptr)
            owner->Counters.Destroy += ToIntUp(MathExtensions::Clamp(command.Destroy->Size, 0.0F, largest));
        terra->OnChange(command);
    }

    // In force: TerrainDataDescription::RemovePlantsUnderBuild, only plants.
    std::optional<int> BaseTerra::RemoveTriggers(const Building& building)
    {
        const auto terra = Map.GetTerraOrNull(building.GetMapPos());
        // No value means that there was no cell, which a caller has to tell apart from a number.
        if (!terra)
            return std::nullopt;
        return terra->RemoveTrigger(building.GetTerraPos(), static_cast<float>(building.GetSize()));
    }
}
