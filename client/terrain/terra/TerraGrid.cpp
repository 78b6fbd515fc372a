/*
 * Furnishes a terra with flags, rewards, storages and faults on randomly drawn cells of the global
 * grid. InitTerraGrid leads the work: it refreshes the free cells, has GenerateRewards fill
 * Data->Rewards if there are no positions yet, shows the markers and then places triggers. Order
 * matters throughout, because a shown marker takes its cell from later searches: flags choose
 * first, capsules next, and the other rewards share what remains. Outside test mode a new set also
 * goes to the server. The getters below read the stored set, and some of them generate it when it
 * is absent.
 */
#include "client/terrain/terra/TerraDataBehaviour.h"

#include "client/base/grid/GlobalGridController.h"
#include "client/core/Dock.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/map/GridTerrainsController.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/toolkit/widgets/SpriteShower.h"
#include "client/tutorial/StoryRules.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/TerraTrigger.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    namespace
    {
        using Grid = GlobalGridController;
        using Cells = TerraDataBehaviour::Cells;

        // The flag search starts with the smaller radius and goes to the second one only if it
        // found no place and the terra has no flag tag.
        constexpr int TerraRadius = 15, TerraFlagsRadius = 12, TerraFlagsRadius2 = 14, TerraMahpellaRadius = 12;
        // Both are compared with distances between positions, whereas CapsuleSize counts cells.
        constexpr float DistanceBetveenFlags = 7, MinDistanceToSpawnPoint = 3;
        constexpr int CapsuleSize = 3; // in cells

        // Both ends can come up, which is why one is added to the upper bound: Between(0, 1)
        // serves as a coin toss.
        int Between(int least, int most)
        {
            return Chance::Source().Next(least, most + 1);
        }

        // Turns the grid's plain pointers into links, the form in which the terra keeps its cells.
        Cells Linked(const Grid::Cells& cells)
        {
            return {cells.begin(), cells.end()};
        }

        // Swaps the drawn entry with the last one and pops it, so nothing has to be shifted, but
        // the list loses its order. The list must not be empty. The returned cell outlives the pop
        // because the list holds only pointers or links to cells.
        template <class List>
        GridCell& TakeAny(List& cells)
        {
            std::swap(Chance::Source().Pick(cells), cells.back());
            GridCell& cell = *cells.back();
            cells.pop_back();
            return cell;
        }

        // Leaves the grid alone, so a marker made here blocks no cell until it is shown.
        Ref<TerraReward> MarkerAt(Vector3 point, ETerraReward kind)
        {
            return MakeRef<TerraReward>(ClientPositionExt::ToTerraPos(point), kind);
        }

        // A marker that is shown takes its cell out of all later searches.
        Ref<TerraReward> ShowMarker(const GridCell& cell, ETerraReward kind)
        {
            auto marker = MarkerAt(cell.Center, kind);
            Grid::ShowRewards(marker);
            return marker;
        }

        // Filters at the moment of the draw, since markers shown after the list was filled may
        // have taken some of its cells. The drawn cell stays in the list; if a marker is then
        // shown on it, the next call drops it.
        GridCell* AnyFree(Cells& cells)
        {
            std::erase_if(cells, [](const auto& cell) { return !Grid::IsFreeCell(cell); });
            return cells.empty() ? nullptr : Chance::Source().Pick(cells).Get();
        }

        // Returns at least one flag. It first wants places of three by three cells and adds the
        // terra's own flag tags as they stand, without a distance test. If both give nothing,
        // single cells within the wider radius will do, and after that any cell of FreeCellsCache.
        TerraDataBehaviour::Markers ChooseFlags(TerraDataBehaviour& terra)
        {
            auto flags = terra.GenerateFlagPositions(TerraFlagsRadius, CapsuleSize);
            for (const auto& marker : terra.TerraTags)
                if (marker && marker->Tag == ETerraTag::Flag)
                    flags.push_back(MarkerAt(marker->GetTransform().Position(), ETerraReward::Flag));
            if (!flags.empty())
                return flags;
            LOG(Warning, "InitTerraGrid Меcто для флага не найдено в радиусе 12 м. от центра для " + terra.Name());
            flags = terra.GenerateFlagPositions(TerraFlagsRadius2, 1);
            if (flags.empty())
                flags.push_back(MarkerAt(Chance::Source().Pick(terra.FreeCellsCache)->Center, ETerraReward::Flag));
            return flags;
        }

        // Has to run before GenerateRewards goes through the reward kinds: if even places of two
        // by two cells are lacking, it adds a Person instead, and that loop then looks for a cell
        // for it.
        void AddCapsuleReward(const TerraDataBehaviour& terra, TerraRewards& reward)
        {
            constexpr int mostPlaces = 3;

            auto cells = Grid::GetCellsForBuilding(terra.GetRectInt(TerraMahpellaRadius), CapsuleSize);
            if (cells.empty())
                cells = Grid::GetCellsForBuilding(terra.GetRectInt(TerraMahpellaRadius), CapsuleSize - 1);
            if (cells.empty())
            {
                LOG(Warning, "No place for mahpella and reward on " + terra.Name());
                return reward.Rewards.push_back(ETerraReward::Person);
            }
            // Drawn once, before the loop, so all places of this terra get the same kind. Rewards
            // receives it once per place: with two places left it is entered twice.
            const auto kind = Chance::Source().Pick(TerraRewards::RewardCapsule);
            for (int i = 0; i < mostPlaces && !cells.empty(); ++i)
            {
                reward.Positions.push_back(ShowMarker(TakeAny(cells), kind));
                reward.Rewards.push_back(kind);
            }
        }

        // False when the kind needs a place and the terra has none left.
        bool PlaceReward(Cells& free, TerraRewards& reward, ETerraReward kind)
        {
            // A field reward spreads one to eight markers around a free cell, within this radius.
            constexpr int fieldRadius = 3, mostInField = 8;

            const bool isField = kind == ETerraReward::Gold || kind == ETerraReward::Element ||
                                 kind == ETerraReward::Defence || kind == ETerraReward::Attack;
            // Kinds outside this list need no cell here and are kept at once, even on a full
            // terra.
            if (!isField && kind != ETerraReward::Anomaly && kind != ETerraReward::Person)
                return true;
            const auto* cell = AnyFree(free);
            if (cell && isField)
                std::ranges::copy(
                    TerraDataBehaviour::GenerateRewardsRandom(ClientPositionExt::ToRectInt(cell->Center, fieldRadius),
                                                              kind, Between(1, mostInField)),
                    std::back_inserter(reward.Positions));
            else if (cell)
                ShowMarker(*cell, kind);
            // The pointer becomes the answer: null means that no free cell was left, and the
            // caller then drops the kind.
            return cell;
        }

        Cells CellsForTriggers(const TerraDataBehaviour& terra)
        {
            constexpr int radius = 14, size = 2;

            auto cells = Grid::GetCellsForBuilding(terra.GetRectInt(radius), size);
            for (const auto& marker : terra.TerraTags)
                if (marker)
                    std::erase_if(cells,
                                  [place = marker->GetTransform().Position()](const auto* cell)
                                  {
                                      // The comparison is strict, so a cell exactly 3 away from a
                                      // tag stays.
                                      return !Grid::IsCanTrigger(cell) ||
                                             Vector3::Distance(cell->Center, place) < MinDistanceToSpawnPoint;
                                  });
            return Linked(cells);
        }
    }

    void TerraDataBehaviour::InitTerraGrid()
    {
        constexpr float untilNextTry = 1;

        const bool isSilver = Data->T == ETerraType::Silver;
        Grid::ShowGridPoints(*this, std::nullopt);
        // This call also fills FreeCellsCache, on which GenerateRewards depends further down.
        if (GetFreeCells().empty())
        {
            // Silver terras do not try again; the others repeat the whole method after a second.
            if (!isSilver)
                Dock::SetDelay(this, untilNextTry, [this] { InitTerraGrid(); });
            // An empty set keeps GetRewards from returning null and from starting this method
            // again on each call.
            if (!Data->Rewards)
                Data->Rewards = MakeRef<TerraRewards>();
            return;
        }

        // Testing the positions too lets a later try replace the empty set left by a failed one.
        if (!Data->Rewards || Data->Rewards->Positions.empty())
            GenerateRewards();
        // Needed for a set that was already in Data, whose markers have not been shown by this
        // call. GetRewards inside it finds the set and so does not lead back here.
        ShowRewards();
        if (StoryRules::LandsHaveNoStores())
            return;
        auto cells = CellsForTriggers(*this);
        // A terra that already has a storage among its triggers gets no more, so repeated calls do
        // not pile them up.
        if (std::ranges::none_of(Data->Triggers,
                                 [](const auto& trigger) { return EnumsExtensions::IsStorage(trigger->Type); }))
            AddStorages(cells, Between(1, 2));
        // Draws from what AddStorages left in the list.
        if (!isSilver)
            AddFaults(cells, Between(5, 8));
    }

    const Cells& TerraDataBehaviour::GetFreeCells()
    {
        // The assignment yields the member itself, so the returned reference is to the cache and
        // not to a temporary.
        return FreeCellsCache = Linked(Grid::GetFreeCells(GetRectInt(TerraRadius)));
    }

    void TerraDataBehaviour::AddStorages(Cells& cells, int count)
    {
        for (; count > 0 && !cells.empty(); --count)
            TerraTriggerController::CreateStorage(Chance::Source().Pick(TerraTrigger::TerraStorages),
                                                  TakeAny(cells).Center);
    }

    void TerraDataBehaviour::AddFaults(Cells& cells, int count)
    {
        constexpr float lowest = -1;
        static constexpr std::array faults{EEnviroment::Fault1, EEnviroment::Fault2, EEnviroment::Fault3,
                                           EEnviroment::Fault4, EEnviroment::Fault5, EEnviroment::Fault6};

        // A cell below the lowest height uses up its turn: with a count of 5 and one such cell
        // drawn, four faults appear.
        for (; count > 0 && !cells.empty(); --count)
            if (const auto centre = TakeAny(cells).Center; centre.Y >= lowest)
                Clone(
                    PrefabExt::GetPrefab(Chance::Source().Pick(faults)),
                    {.Parent = GridTerrainsController::I->FaultsRoot, .Position = centre, .Rotation = Chance::Turn()});
    }

    // ---- rewards ----

    void TerraDataBehaviour::GenerateRewards()
    {
        const auto reward = TerraRewards::GenerateRewards();
        reward->Positions = ChooseFlags(*this);
        // The flags were only built so far. Showing them now takes their cells before the capsules
        // look for room.
        std::ranges::for_each(reward->Positions, &Grid::ShowRewards);
        AddCapsuleReward(*this, *reward);
        // The kinds are moved out first because the loop refills the same list, keeping only those
        // that PlaceReward accepted.
        for (const auto kinds = std::exchange(reward->Rewards, {}); const auto kind : kinds)
            if (PlaceReward(FreeCellsCache, *reward, kind))
                reward->Rewards.push_back(kind);
        // One extra marker if a cell is left. It goes into Positions only, not into the list of
        // reward kinds.
        if (const auto* cell = AnyFree(FreeCellsCache))
            reward->Positions.push_back(
                ShowMarker(*cell, Between(0, 1) ? ETerraReward::Bochka : ETerraReward::Teplica));

        if (!GlobalMapGenerator2::_isTest)
            ServerController::Game->SendTerraRewardsAdd(*reward);
        // Comes last, so nothing called above may use GetRewards: with no set stored, it would
        // start InitTerraGrid again in the middle of the work.
        Data->Rewards = reward;
    }

    TerraDataBehaviour::Markers TerraDataBehaviour::GenerateFlagPositions(int flagRadius, int size) const
    {
        auto cells = Grid::GetCellsForBuilding(GetRectInt(flagRadius), size);
        std::vector<Vector3> places;
        // The limit is drawn anew on each pass. With two places found, a draw of 2 ends the search
        // and 3 or 4 continues it; four places always end it. Refused cells leave the list as
        // well, so the loop ends even if nothing fits.
        while (!cells.empty() && std::ssize(places) < Between(2, 4))
        {
            const auto centre = TakeAny(cells).Center;
            // A new place must be more than 7 away from each earlier one: 7 exactly is refused.
            // Close cells can thus leave fewer than two flags.
            if (std::ranges::all_of(places, [centre](Vector3 other)
                                    { return Vector3::Distance(centre, other) > DistanceBetveenFlags; }))
                places.push_back(centre);
        }
        Markers flags;
        for (const auto place : places)
            flags.push_back(MarkerAt(place, ETerraReward::Flag));
        return flags;
    }

    TerraDataBehaviour::Markers TerraDataBehaviour::GenerateRewardsRandom(const RectInt& rect, ETerraReward reward,
                                                                          int count)
    {
        Markers markers;
        // The cells are looked up once and each is used at most once: a count of 8 with five free
        // cells gives five markers.
        for (auto cells = Grid::GetFreeCells(rect); count > 0 && !cells.empty(); --count)
            markers.push_back(ShowMarker(TakeAny(cells), reward));
        return markers;
    }

    bool TerraDataBehaviour::IsRewardsInit() const
    {
        return Data->Rewards != nullptr;
    }

    Ref<TerraRewards> TerraDataBehaviour::GetRewards()
    {
        // InitTerraGrid stores a set even when it finds no free cell, so the result is not null,
        // but its positions may be empty.
        if (!IsRewardsInit())
            InitTerraGrid();
        return Data->Rewards;
    }

    const Cells& TerraDataBehaviour::FlagPositions()
    {
        // The local reference keeps the set alive during the loop. Markers for which the grid has
        // no cell are left out.
        if (flagPositions_.empty())
            for (const auto rewards = GetRewards(); const auto& marker : rewards->Positions)
                if (auto* cell = marker->R == ETerraReward::Flag ? Grid::GetCell(marker->P) : nullptr)
                    flagPositions_.emplace_back(cell);
        return flagPositions_;
    }

    bool TerraDataBehaviour::HasFlagPositions()
    {
        return std::ranges::any_of(FlagPositions(), [](const auto& cell) { return Grid::IsCanBuild(cell); });
    }

    Cells TerraDataBehaviour::GetRewardsFromGroung() const
    {
        // Reads the grid itself and not Data->Rewards, so it reports cells that hold a reward now,
        // of whatever kind.
        return Linked(Grid::GetAllCells(ClientPositionExt::GetCentrPos(Data->GetPosition()), TerraRadius,
                                        [](const GridCell* cell) { return cell->Reward != nullptr; }));
    }

    void TerraDataBehaviour::ShowRewards()
    {
        const auto rewards = GetRewards();
        std::ranges::for_each(rewards->Positions, &Grid::ShowRewards);
    }

    void TerraDataBehaviour::ShowRewardsInfoTest() const
    {
        constexpr float height = 6, step = 2, scale = 8;

        // Tests the stored set directly, because GetRewards would generate one just for this
        // display.
        if (!Data->Rewards || !SpriteShower::I)
            return;
        auto place = GetTransform().Position();
        for (const auto kind : Data->Rewards->Rewards)
        {
            SpriteShower::I->GenerateSprites(place.X, height, place.Z, scale, NameOf(kind),
                                             {ImageExt::GetSprite(kind)});
            // Lines the sprites up along Z: three rewards stand at Z, Z + 2 and Z + 4.
            place.Z += step;
        }
    }

    Vector3 TerraDataBehaviour::GetMahpellaPosition() const
    {
        // The first matching marker wins, and a terra without rewards is not made to generate
        // them.
        if (Data->Rewards)
            for (const auto& marker : Data->Rewards->Positions)
                if (marker->IsMahpella())
                    return SceneComponentsExt::GetPositionOnTerra(ClientPositionExt::ToVector3(marker->P),
                                                                  SceneComponentsExt::NotOnTerra);
        return {};
    }
}
