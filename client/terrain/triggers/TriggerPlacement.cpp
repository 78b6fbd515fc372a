/*
 * Finds places for new triggers and turns their records into objects. Create and Zaraza search for
 * a place, CreateStorage takes the one given, and all three go through AddRecord, which also tells
 * the server; none of them builds an object. Load takes a record, merges it with the one its terra
 * already keeps for that place, hands it to an object already standing there, and otherwise builds
 * one if the terra is loaded. Adopt and FindShown match records by place, not by type or pointer,
 * so two records must not share a position.
 */
#include "client/terrain/triggers/TerraTriggerController.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraGold.h"
#include "client/terrain/triggers/TerraGrass.h"
#include "client/terrain/triggers/TerraNanits.h"
#include "client/terrain/triggers/TerraParasit.h"
#include "client/terrain/triggers/TerraPlant.h"
#include "client/terrain/triggers/TerraRadiacia.h"
#include "client/terrain/triggers/TerraRadiant.h"
#include "client/terrain/triggers/TerraStorage.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Times.h"
#include "common/terra/Location.h"
#include "common/terra/TerraTrigger.h"
#include "common/texts/GameTexts.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        using Base = TerraTriggerController;
        using Grid = GlobalGridController;

        // Doubles as the test for a store: Create asks only whether there is a value, Load uses
        // the value as the look to clone. A new store kind needs a case here, or Create would pass
        // it to FindPlace, which logs an error and finds nothing.
        std::optional<EEnviroment> StorageOf(ETerraTrigger type)
        {
            switch (type)
            {
            case ETerraTrigger::Tank: return EEnviroment::TerraTank;
            case ETerraTrigger::Storage: return EEnviroment::TerraStorage;
            case ETerraTrigger::Eggs: return EEnviroment::TerraEggPlace;
            case ETerraTrigger::CristalsCollect: return EEnviroment::TerraCrystallPlace;
            case ETerraTrigger::FallenSoldier: return EEnviroment::TerraFallenSoldier;
            default: return std::nullopt;
            }
        }

        // The record is made in the data of the terra that is passed, so that terra must be the
        // one under pos. With _isTest set the record stays local and nothing goes to the server.
        Ref<TerraTrigger> AddRecord(const TerraDataBehaviour& terra, ETerraTrigger type, Vector3 pos)
        {
            auto record = terra.Data->CreateTrigger(type, ClientPositionExt::ToTerraPos(pos));
            if (!GlobalMapGenerator2::_isTest)
                ServerController::Game->SendAddTrigger(*record);
            return record;
        }

        // ---- where a new one can be ----

        std::optional<Vector3> SetPosOnCell(Vector3 pos, float radius)
        {
            // Each try draws a new random point and moves it to the centre of its cell, so the
            // answer can lie a little outside the radius. After three misses it gives up, even if
            // a free cell is left.
            constexpr int tries = 3;

            for (int i = 0; i < tries; ++i)
                if (const auto* cell = Grid::SetGridPoint(ClientPositionExt::InsideUnitCircle(pos, radius));
                    cell && cell->CanBuild() &&
                    !BuildingList::I().Model->GetWall(ClientPositionExt::ToTerraPos(cell->Center)))
                    return cell->Center;
            return std::nullopt;
        }

        // What grew on a block while a drone is at it would take the work upon itself, and the block would stay.
        bool IsFree(const MeshRenderer& block)
        {
            return Base::NoTrigger(block) &&
                   !(DestroySystem::I && DestroySystem::I->Destroieds.contains(&block.GetObject()));
        }

        // Takes the first fitting block in the order of the terra's list, neither the nearest nor
        // a random one. The height window is lopsided: with pos.Y at 10, centres from 9 to 13
        // pass. Blocks of a neighbouring terra are not looked at.
        std::optional<Vector3> SetPosOnDestroyElement(const TerraDataBehaviour& terra, Vector3 pos,
                                                      const Base::BlockTest& test, float radius)
        {
            constexpr float below = 1, above = 3;

            for (const auto* block : terra.GetDestroyes())
                if (const auto centre = block->Box().Center; centre.Y >= pos.Y - below && centre.Y <= pos.Y + above &&
                                                             ClientPositionExt::IsEqualXZ(centre, pos, radius) &&
                                                             IsFree(*block) && test(*block))
                    return centre;
            return std::nullopt;
        }

        std::optional<Vector3> SetPosOnBuilding(Vector3 pos, float radius)
        {
            // A copy, so sifting it leaves the model's own list alone. One building is drawn at
            // random from what is left, and the empty case has to be caught before Pick.
            auto near = BuildingList::I().Model->GetBuildings(ClientPositionExt::ToTerraPos(pos), radius);
            std::erase_if(near,
                          [](const auto& building)
                          {
                              const auto* view = BuildingExt::GetView(*building);
                              return !building->CanUpgrade() || !building->IsActive() || !view ||
                                     !Base::NoTrigger(*view);
                          });
            return near.empty() ? std::nullopt
                                : std::optional(ServerComponentsExt::GetPosition(*Chance::Source().Pick(near)));
        }

        // A kind without a case gets a line in the log and no place, which Create passes on as
        // false. Stores do not come here from Create, since it turns them off to CreateStorage
        // first.
        std::optional<Vector3> FindPlace(const TerraDataBehaviour& terra, ETerraTrigger type, Vector3 pos, float radius)
        {
            switch (type)
            {
            case ETerraTrigger::Plant:
            case ETerraTrigger::TerraGold: return SetPosOnCell(pos, radius);
            case ETerraTrigger::Parasit: return SetPosOnDestroyElement(terra, pos, &Tags::IsCube, radius);
            case ETerraTrigger::Radiant: return SetPosOnDestroyElement(terra, pos, &Tags::IsCrash, radius);
            case ETerraTrigger::Grass:
            case ETerraTrigger::Radiacia: return SetPosOnDestroyElement(terra, pos, &Tags::IsIce, radius);
            case ETerraTrigger::Nanits: return SetPosOnBuilding(pos, radius);
            default: Log::Error("Not implemented terra trigger " + NameOf(type)); return std::nullopt;
            }
        }

        // ---- objects for records ----

        // The record that the terra keeps for this place: the server's echo of a new one is another object.
        Ref<TerraTrigger> Adopt(const TerraDataBehaviour& terra, const Ref<TerraTrigger>& record)
        {
            const auto known = terra.Data->GetTrigger(record->P);
            if (!known)
                terra.Data->AddTrigger(record);
            return known ? known : record;
        }

        // A link in the list may be dead, hence the test of live. Its Trigger is read without a
        // test, so whoever adds a controller must set the record at once, before it starts and
        // enters the list.
        Base* FindShown(const TerraTrigger& record)
        {
            const auto found = std::ranges::find_if(Base::Triggers, [&record](const auto& live)
                                                    { return live && live->Trigger->P.IsEqual(record.P); });
            return found == Base::Triggers.end() ? nullptr : found->Get();
        }

        // The server has made it ripe or full again.
        void Renew(TerraTrigger& record, const TerraTrigger& news)
        {
            // exchange stores the new RT in any case and gives back the old one, so the plant is
            // reset only when the time has really changed.
            if (std::exchange(record.RT, news.RT) != news.RT)
                if (auto* plant = dynamic_cast<TerraPlant*>(FindShown(record)))
                    plant->IsTaked = false; // it looks again, also by day
            // The stage is taken over only when it leaves Off. A record that is at another stage
            // here keeps it, whatever the news says, so a store in use is not refilled.
            if (record.Stage != ETriggerStage::Off || news.Stage == ETriggerStage::Off)
                return;
            record.Stage = news.Stage;
            if (auto* storage = dynamic_cast<TerraStorage*>(FindShown(record)))
                storage->Refill();
        }

        // The block that a record means; nullptr without one.
        MeshRenderer* GetDestroyingObject(const TerraDataBehaviour& terra, const TerraTrigger& record)
        {
            const auto point = ClientPositionExt::ToVector3(record.P);
            auto blocks = terra.GetDestroyes();
            // Height is left out of this sift, so a whole stack of blocks within 1 of the point
            // stays in the running, and the full distance below decides. With centres at heights 1
            // and 3 and the point at 3, the upper block wins.
            std::erase_if(blocks, [point](const auto* block)
                          { return !ClientPositionExt::IsEqualXZ(block->Box().Center, point, 1) || !IsFree(*block); });
            const auto nearest = std::ranges::min_element(blocks, {}, [point](const auto* block)
                                                          { return Vector3::SqrDistance(block->Box().Center, point); });
            return nearest == blocks.end() ? nullptr : *nearest;
        }

        // Without a free block at the place no object is made, but the record stays with its
        // terra.
        template <class Kind>
        void AddOnNearestDestroing(const TerraDataBehaviour& terra, const Ref<TerraTrigger>& record)
        {
            if (auto* block = GetDestroyingObject(terra, *record))
                block->GetObject().template AddComponent<Kind>().Trigger = record;
        }

        // A started trigger of whatever kind within TriggerActivationRadius keeps the new object
        // from being made, while the record stays with the terra.
        template <class Kind>
        void InstantiateSingleTerraTrigger(const Ref<TerraTrigger>& record, EEnviroment look)
        {
            const auto point = ClientPositionExt::ToVector3(record->P);
            if (!Base::GetTriggersInRadius(point, Base::TriggerActivationRadius).empty())
                return;
            auto& object = *Clone(PrefabExt::GetPrefab(look), {.Parent = Base::TriggerRoot(), .Position = point});
            // The prefab may carry the component already; adding another blindly would give one
            // object two controllers.
            object.GetOrAddComponent<Kind>().Trigger = record;
            record->SetTimeActive();
            if (record->Stage == ETriggerStage::Init) // it would never ripen, and a tap would throw it away
                record->Stage = ETriggerStage::Danger;
            if (auto* cell = Grid::GetCell(point))
                cell->IsNoNavigation = true;
        }

        // Runs after the delay set in Load, so the cell, its building and the view are looked up
        // only now. If one of them is absent nothing is shown, and a view that has a trigger does
        // not get a second.
        void AddNanits(const Ref<TerraTrigger>& record)
        {
            const auto* cell = Grid::GetCell(record->P);
            const auto* view = cell && cell->Building ? BuildingExt::GetView(*cell->Building) : nullptr;
            if (!view)
                return;
            if (!Base::NoTrigger(*view))
                return Log::Error("Уже есть тригеер на " + view->Name());
            view->GetObject().AddComponent<TerraNanits>().Trigger = record;
        }
    }

    // True says only that a record was added, not that its object stands or that the hero has
    // spoken. For a store pos is the exact place; for other kinds it is the middle of a search
    // within radius.
    bool TerraTriggerController::Create(ETerraTrigger type, Vector3 pos, float radius)
    {
        const auto* terra = ServerComponentsExt::GetTerra(pos);
        if (!terra)
            return false;
        if (StorageOf(type))
            return CreateStorage(type, pos);
        const auto place = FindPlace(*terra, type, pos, radius);
        if (!place)
            return false;

        // A place may have no cell, and then only the terra and an older record can rule it out.
        // The older record matters whatever its type: Load would take the new one for news about
        // it.
        const auto* cell = Grid::GetCell(*place);
        const auto* under = ServerComponentsExt::GetTerra(*place); // the search may have crossed to a neighbour
        if (!under || (cell && (cell->Plate || !under->Data->ITC)) ||
            under->Data->GetTrigger(ClientPositionExt::ToTerraPos(*place)))
            return false;
        AddRecord(*under, type, *place);
        // It would take the place of an answer that he has not read yet. Of several nuggets he speaks once.
        const auto words = TextLocalExt::ReplicaTerraTrigger(type);
        // words is copied into both lambdas, because they may run long after Create has returned.
        Dock::DoWhen(
            UIImages::I, [words] { return UIImages::I->NextReplikaTime <= Times::Now || UIImages::I->IsSaid(words); },
            [words] { PlayerLinks::ShowReplicaSystem(words); });
        return true;
    }

    // Neither searches nor checks the ground, so the caller must bring a fitting place. Without a
    // terra the && stops before AddRecord would read through a null pointer.
    bool TerraTriggerController::CreateStorage(ETerraTrigger type, Vector3 pos)
    {
        const auto* terra = ServerComponentsExt::GetTerra(pos);
        if (!terra)
            Log::Error("No pos for Storage");
        return terra && AddRecord(*terra, type, pos);
    }

    // count is an upper limit: each nugget searches around its own random point, and one that
    // finds no cell is dropped without another try.
    void TerraTriggerController::CreateGolds(const MapPos& cell, int count)
    {
        constexpr int spread = 12;
        constexpr float searchRadius = 3;

        for (int i = 0; i < count; ++i)
            Create(ETerraTrigger::TerraGold, ClientPositionExt::ToVector3(cell.GetRandomPos(spread)), searchRadius);
    }

    // Adds at most one trigger a call: either a kind near the hero spreads or a new kind is drawn.
    // A spread that fails ends the call and is not followed by a draw.
    bool TerraTriggerController::CreateRandom()
    {
        constexpr int mostRoll = 5;
        constexpr size_t leastToSpread = 15;
        constexpr float spreadRadius = 2.5F;

        const auto hero = PlayerLinks::PlayerPosition;
        const auto* terra = ServerComponentsExt::GetTerra(hero);
        if (PlayerLinks::IsPodval() || !GlobalMapGenerator2::Model || !terra || !terra->Data->IsCanTrigger())
            return false;
        const auto cell = terra->Data->GetPosition();
        // One STeplica on this terra stops both ways, the spread and the draw.
        if (std::ranges::any_of(PlayerModel::I->GetBuildings(EBuilding::STeplica),
                                [cell](const auto& greenhouse) { return greenhouse->IsOnTerra(cell); }))
            return false;

        auto& chance = Chance::Source();
        // The roll is 1 to 5, so a spread grows likelier with the number standing near: with 3,
        // the rolls 1 and 2 pass, two in five; from 6 on each roll does. With none or one no roll
        // passes, so Pick never gets an empty list.
        if (auto near = GetTriggersInRadius(hero, TriggerActivationRadius);
            chance.Next(1, mostRoll + 1) < std::ssize(near))
        {
            const auto& source = *chance.Pick(near);
            // A kind spreads only where it is already common, with 15 or more on this terra, and
            // the new place is sought around the source instead of the hero.
            return source.Trigger->ZarazaTest() &&
                   GetTriggersOnLand(cell, source.Trigger->Type).size() >= leastToSpread &&
                   Create(source.Trigger->Type, source.Position, spreadRadius);
        }
        // The draw is made on the enum's numbers, so each number from Plant to Nanits must be a
        // kind that FindPlace has a case for. The 1 is added because the upper bound itself is not
        // drawn.
        const auto type = static_cast<ETerraTrigger>(
            chance.Next(ToNumber(ETerraTrigger::Plant), ToNumber(ETerraTrigger::Nanits) + 1));
        return std::ranges::count(GlobalMapGenerator2::Model->GetLocation().NoTriggers, type) == 0 &&
               Create(type, hero, TriggerActivationRadius);
    }

    // True means that an object for this place stands, so Load must not build another. One that
    // has this very record already is left as it is.
    bool TerraTriggerController::PutUnderShown(const Ref<TerraTrigger>& record)
    {
        auto* shown = FindShown(*record);
        if (!shown || shown->Trigger == record)
            return shown;
        // Grown before the comparison, so that the stage below is the present one. The object
        // stays and just its record is swapped; a store whose old record was Off and whose new one
        // is not has to be refilled here.
        record->TryGrow();
        const auto before = std::exchange(shown->Trigger, record);
        if (auto* storage = dynamic_cast<TerraStorage*>(shown);
            storage && before->Stage == ETriggerStage::Off && record->Stage != ETriggerStage::Off)
            storage->Refill();
        return true;
    }

    // May be called again for a place that is already known or shown: the record is then brought
    // up to date and no second object is made.
    void TerraTriggerController::Load(const Ref<TerraTrigger>& trigger)
    {
        constexpr float untilBuildingsStand = 2;

        const auto* terra = ServerComponentsExt::GetTerra(trigger->P);
        if (!terra)
            return;
        trigger->TryGrow();
        // From here on record is the one that counts, and trigger may be no more than the bearer
        // of news. PutUnderShown must come before Renew: in the other order a store that leaves
        // Off could be refilled by both.
        const auto record = Adopt(*terra, trigger);
        const bool isShown = PutUnderShown(record);
        if (record != trigger)
            Renew(*record, *trigger);
        // The data is up to date by now even for a terra that is not loaded; only the object is
        // left out.
        if (!terra->IsLoaded || isShown)
            return;
        // The first TryGrow ran on trigger, which may not be the adopted record, and Renew may
        // have changed RT or the stage since.
        record->TryGrow();
        if (const auto storage = StorageOf(record->Type))
            return InstantiateSingleTerraTrigger<TerraStorage>(record, *storage);
        switch (record->Type)
        {
        case ETerraTrigger::Plant: return TerraPlant::IstantiatePlant(record);
        case ETerraTrigger::Parasit: return AddOnNearestDestroing<TerraParasit>(*terra, record);
        case ETerraTrigger::Radiant: return AddOnNearestDestroing<TerraRadiant>(*terra, record);
        case ETerraTrigger::Grass: return AddOnNearestDestroing<TerraGrass>(*terra, record);
        case ETerraTrigger::Radiacia: return AddOnNearestDestroing<TerraRadiacia>(*terra, record);
        // The lambda holds its own reference to the record, since this call is long over when the
        // delay ends.
        case ETerraTrigger::Nanits: return Dock::SetDelay(terra, untilBuildingsStand, [record] { AddNanits(record); });
        case ETerraTrigger::TerraGold: return InstantiateSingleTerraTrigger<TerraGold>(record, EEnviroment::TerraGold);
        case ETerraTrigger::Crystall: return; // a part of its terra, which finds its record itself
        default: Log::Error("Not implemented terra trigger " + NameOf(record->Type));
        }
    }

    // In force: CreateRandom, by a roll and among many of a kind.
    Ref<TerraTrigger> TerraTriggerController::Zaraza(ETerraTrigger type, const BlockTest& test)
    {
        constexpr float reach = 3;

        // The hero must be within 5 of the source, while the new block is sought within 3 of it.
        // The caller gets the new record itself, or null when nothing was added.
        if (!Trigger->ZarazaTest() || !PlayerLinks::IsNear(Position, TriggerActivationRadius))
            return nullptr;
        const auto* terra = ServerComponentsExt::GetTerra(Position);
        const auto place = terra ? SetPosOnDestroyElement(*terra, Position, test, reach) : std::nullopt;
        // place has a value only if terra was found, so this one test covers both.
        return place ? AddRecord(*terra, type, *place) : nullptr;
    }
}
