/*
 * Keeps what belongs to one terra: the markers and forts of its model, its enemies, its blocks and
 * the places on it. AddTagsAndBuilds reads a loaded model into TerraTags and TerraBuildings, and
 * later calls look up places such as the boss's lair among those tags. SetEnemyGroup chooses the
 * pack from the cell or from the mob that owns the land; Enemies then draws a list from it on
 * first demand and keeps it until the group is set again. HasEnemies decides from Data->TV and
 * from the boss state of the spawn point, which SpawnPoint makes when it is first asked for.
 */
#include "client/terrain/terra/TerraDataBehaviour.h"

#include <map>

#include "base/Records.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/chests/BoxSilverController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSphereController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/map/Shown.h"
#include "client/terrain/terra/TerraBuildingProfile.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/EFraction.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraRewards.h"
#include "platform/navigation/Navigation.h"
#include "platform/world/MeshRenderer.h"
#include "platform/world/effects/Decal.h"

namespace Trelvane::Client
{
    RECORDS(TerraDataBehaviour)

    namespace
    {
        constexpr float Half = 15;

        // Compares the whole value, so a marker that carries two tags matches none of these, while
        // GetTerraTag would find it by either. An empty answer tells AddTags that the marker is
        // not for a building.
        std::optional<EBuilding> BuildingOn(ETerraTag marker)
        {
            switch (marker)
            {
            case ETerraTag::TerraBunker: return EBuilding::TerraBunker;
            case ETerraTag::TerraMiner: return EBuilding::TerraMiner;
            case ETerraTag::TerraRadar: return EBuilding::TerraRadar;
            case ETerraTag::TerraZavod: return EBuilding::TerraZavod;
            case ETerraTag::TerraWarehouse: return EBuilding::TerraWarehouse;
            default: return std::nullopt;
            }
        }

        bool IsHeads()
        {
            return Chance::Source().Next(2) == 0;
        }

        Vector3 OnGround(Vector3 point)
        {
            return SceneComponentsExt::GetPositionOnTerra(point, SceneComponentsExt::NotOnTerra);
        }

        // A marker may lie inside a building of the land, where nobody gets to.
        Vector3 WithinReach(Vector3 point)
        {
            constexpr float toMesh = 15;
            // With no mesh within 15 the point is kept as it is, so the caller gets a place in any
            // case, if not always one that can be walked to.
            return Navigation::Nearest(point, toMesh).value_or(point);
        }

        // The second pack of the land. Those of the place's flock come first: a land draws its enemies from them.
        const EnemyGroup& PackOf(const Location& place)
        {
            constexpr int strong = 8; // the force of a place from which on four waves in five are of weak beetles
            static std::map<ELocation, EnemyGroup> packs;

            // Each location's pack is put together once and then kept. A terra stores the address
            // of what is returned, which stays good because the map is static and std::map does
            // not move its entries.
            const auto [known, isNew] = packs.try_emplace(place.Id, MobTypeList::Get().NewBugs);
            auto& pack = known->second;
            if (!isNew)
                return pack;
            // Nobody is dropped here: the kinds of the flock move to the front and the order is
            // otherwise kept. In a strong place the cut to MaxEnemyCount further down then spares
            // them first.
            for (auto* kinds : {&pack.Enemies, &pack.Bosses})
                std::ranges::stable_partition(*kinds, [&place](const auto& kind)
                                              { return HasAny(kind->CombatProfile()->PersonGroup, place.Flock); });
            if (place.Force < strong)
            {
                // The grown predators are more than a match for who has just come.
                std::ranges::stable_partition(pack.Enemies,
                                              [](const auto& kind) { return kind->Id != EMob::EnemyPredator3; });
                return pack;
            }
            // The first of each wave is so strong there that a new hero would never get through three waves of a flock.
            auto flock = std::exchange(pack.Enemies, {});
            flock.resize(static_cast<size_t>(pack.MaxEnemyCount));
            const auto& kinds = MobTypeList::Get().Mobs;
            const auto &shooter = kinds.at(EMob::BugShooter), &mage = kinds.at(EMob::BugMage);
            // With a MaxEnemyCount of 3 the three kinds left become 15 entries, each kind followed
            // by shooter, mage, shooter, mage, so one entry in five is of the flock.
            for (const auto& kind : flock)
                pack.Enemies.insert(pack.Enemies.end(), {kind, shooter, mage, shooter, mage});
            // The count has to grow with the list, from 3 to 15 in that case, or it would cover
            // only the first entries.
            pack.MaxEnemyCount = static_cast<int>(pack.Enemies.size());
            return pack;
        }

        // The great locations have a flock. It keeps to itself: one can go round its lands, and quests ask for the
        // beetles by name.
        const EnemyGroup& WildPack(const TerrainDataDescription& cell)
        {
            const auto& place = GlobalMapGenerator2::Model->GetLocation();
            const bool hasFlock = place.Flock != EPersonTarget::None && place.Flock != EPersonTarget::Acrid;
            // Both coordinates must be even, which is one cell in four: (2, 4) gets the flock, (2,
            // 3) the common bugs. Two such cells never touch, not even at a corner.
            return hasFlock && cell.X % 2 == 0 && cell.Y % 2 == 0 ? PackOf(place) : MobTypeList::Get().Bugs;
        }

        auto Having(ETerraTag kind)
        {
            // HasAll lets a marker with several tags be found by each of them. The link is tested
            // first, as a marker can be gone while the list still holds it.
            return [kind](const Link<TerraTag>& marker) { return marker && HasAll(marker->Tag, kind); };
        }
    }

    // Data exists from the start, so the methods can read it without a test.
    TerraDataBehaviour::TerraDataBehaviour() : Data(MakeRef<TerrainDataDescription>()) {}

    void TerraDataBehaviour::OnEnable()
    {
        PlayerOptionsExt::ApplyTreesOf(*this);
    }

    void TerraDataBehaviour::SetName(const std::string& name)
    {
        GetObject().Name = name;
        // The list starts with one empty tag for the first letters to go into. "12_888-1" gives
        // 12, 888 and 1; two signs in a row leave an empty tag between them, and an empty name
        // leaves a single empty one. GetTerraLevelY counts these tags.
        TerraIdTags.assign(1, "");
        for (const char sign : name)
            if (sign == '_' || sign == '-')
                TerraIdTags.emplace_back();
            else
                TerraIdTags.back() += sign;
    }

    void TerraDataBehaviour::DestroyWithSpawnPoint()
    {
        // The spawn point is an object of its own and would outlive the land. The field is read
        // directly because SpawnPoint would make a new one just to destroy it.
        if (spawnPoint_)
            spawnPoint_->DestroyObject();
        DestroyObject();
    }

    std::string TerraDataBehaviour::ToString() const
    {
        return Data->ToString();
    }

    // ---- markers of the model ----

    void TerraDataBehaviour::AddTagsAndBuilds(Object& model)
    {
        model.Name = "Gray";
        AddTags(ShownBelow<TerraTag>(model));
        AddTerraBuilds(ShownBelow<TerraBuildingProfile>(model));
        // Plants found earlier are kept. If there are none at all, the tree options are not
        // applied here and HidePlants will have nothing to flatten.
        if (!Plants)
            Plants = model.Child("Plants");
        if (!Plants)
            return Log::Error("Not found Plants for " + Name());
        PlayerOptionsExt::ApplyTreesOf(*this);
    }

    void TerraDataBehaviour::AddTags(const std::vector<TerraTag*>& tags)
    {
        TerraTags.assign(tags.begin(), tags.end());
        const bool isFirstLoad = Data->Triggers.empty();
        const bool isNearCentre = GlobalMapGenerator2::Model->GetCentrPos().IsNear(*Data);
        const auto& known = GlobalMapGenerator2::Model->Buildings;
        // On the first load each building marker may give its building; on later loads a coin is
        // tossed for each, so about half of the empty ones fill up. Near the centre none is added,
        // and a kind already known on this land is passed over.
        for (auto* marker : tags)
            if (const auto building = BuildingOn(marker->Tag))
            {
                if ((isFirstLoad || IsHeads()) && !isNearCentre &&
                    known.GetBuildings(*building, Data->GetPosition()).empty()) // a land without plants is always new
                    BuildingList::I().AddTerraBuilding(*building, marker->GetTransform());
            }
            else if (marker->Tag == ETerraTag::Flag)
                AddFlagMarker(*marker);
        // Where the market stands there is no room for a camp.
        if (!known.GetBuildings(EBuilding::TerraMarket, Data->GetPosition()).empty())
            PeekTerraTag(ETerraTag::TerraMarket);
    }

    void TerraDataBehaviour::AddFlagMarker(const TerraTag& marker)
    {
        if (!Data->Rewards)
            Data->Rewards = MakeRef<TerraRewards>();
        auto& markers = Data->Rewards->Positions;
        const auto place = ClientPositionExt::ToTerraPos(marker.GetTransform().Position());
        // The model may be loaded more than once, and its flag markers come again each time;
        // without this test the same place would be listed twice.
        if (std::ranges::none_of(markers, [&place](const auto& known) { return known->P.IsEqual(place); }))
            markers.push_back(MakeRef<TerraReward>(place, ETerraReward::Flag));
        std::ranges::for_each(markers, &GlobalGridController::ShowRewards);
    }

    void TerraDataBehaviour::AddTerraBuilds(const std::vector<TerraBuildingProfile*>& builds)
    {
        for (auto* fort : builds)
        {
            TerraBuildings.emplace_back(fort);
            // The fort moves from the model to the terra itself, so it stays when RemoveGray
            // switches the model off.
            fort->GetObject().SetParent(&GetObject());
        }
    }

    TerraTag* TerraDataBehaviour::GetTerraTag(ETerraTag tag) const
    {
        const auto found = std::ranges::find_if(TerraTags, Having(tag));
        return found == TerraTags.end() ? nullptr : found->Get();
    }

    // Takes the marker out of the list, so a second call does not find it again; the marker itself
    // is not destroyed. AddTags calls this for the removal alone and drops the result.
    TerraTag* TerraDataBehaviour::PeekTerraTag(ETerraTag tag)
    {
        auto* marker = GetTerraTag(tag);
        std::erase(TerraTags, marker);
        return marker;
    }

    // ---- enemies ----

    void TerraDataBehaviour::SetEnemyGroup(const Common::EnemyGroup* group)
    {
        // The group is pointed to and not owned, so it must live as long as the terra uses it.
        // Emptying enemies_ makes the next call of Enemies draw a new list.
        EnemyGroup = group;
        enemies_.clear();
        Boss = nullptr;
    }

    void TerraDataBehaviour::SetEnemyGroup()
    {
        const auto& mobs = MobTypeList::Get();
        // The wild pack is set first and remains for a land whose owner is no mob, for one with
        // Data->ITC, and for a mob without a group of its own. The call also clears the boss of an
        // earlier owner.
        SetEnemyGroup(&WildPack(*Data));
        // A player's id may begin with digits, and is no number of a mob for that.
        const auto kind = ParseEnum<EMob>(Data->Owner);
        if (!kind || Data->ITC)
            return;
        const auto* group = mobs.BossGroups.TryGet(*kind);
        if (!group)
            return Log::Error(fmt::format("Init boss terra failed: {0} -> {1}", Name(), NameOf(*kind)));
        // Assigned directly, as the call above has already emptied enemies_ and would set Boss
        // back to null.
        EnemyGroup = *group;
        Boss = GlobalMapGenerator2::Model->GetBoss(*kind);
    }

    const TerraDataBehaviour::Mobs& TerraDataBehaviour::Enemies()
    {
        return enemies_.empty() ? InitEnemyGroup() : enemies_;
    }

    const TerraDataBehaviour::Mobs& TerraDataBehaviour::InitEnemyGroup()
    {
        // The demons are returned without being stored, so enemies_ stays empty and the next call
        // of Enemies comes here again, by when a group may have been set.
        if (!EnemyGroup || EnemyGroup->Enemies.empty())
        {
            Log::Error("EnemyGroup not setted: " + ToString());
            return MobTypeList::Get().Demons.Enemies;
        }

        // The limit itself is shut out: with a MaxLevel of 5, mobs of level 4 may come and those
        // of level 5 may not.
        const int limit = LeagueData::GetLeague(PlayerModel::I->League()).MaxLevel();
        Mobs allowed;
        std::ranges::copy_if(EnemyGroup->Enemies, std::back_inserter(allowed),
                             [limit](const auto& mob) { return mob->Level < limit; });
        if (allowed.empty()) // then the weakest has to do
            allowed.push_back(std::ranges::min(EnemyGroup->Enemies, {}, &MobType::Level));
        // Filled with EnemyCount separate draws, so a kind can come up several times. The lower
        // bound of 1 covers a group whose MaxEnemyCount is zero.
        enemies_.clear();
        for (int i = 0; i < EnemyCount; ++i)
            enemies_.push_back(SceneComponentsExt::Random(allowed, std::max(EnemyGroup->MaxEnemyCount, 1)));
        return enemies_;
    }

    // Made on first use, and null for as long as there is no SpawnSystem. Code that must not bring
    // a spawn point into being asks MadeSpawnPoint instead.
    SpawPointController* TerraDataBehaviour::SpawnPoint()
    {
        if (!spawnPoint_ && SpawnSystem::I)
            spawnPoint_ = SpawnSystem::I->CreateSpawnPointForTerra(*this);
        return spawnPoint_;
    }

    SpawPointController* TerraDataBehaviour::MadeSpawnPoint() const
    {
        return spawnPoint_;
    }

    bool TerraDataBehaviour::HasEnemies()
    {
        // A silver land counts as held until its boss is known to be killed, so one without a
        // spawn point has enemies.
        if (Data->T == ETerraType::Silver)
            return !spawnPoint_ || spawnPoint_->BossState != EBossState::Killed;
        if (Data->TV > 0)
            return true;
        // With TV used up only a boss can still hold the land: one that is flagged, yet to spawn
        // or spawned. Without a spawn point the land is free here, the reverse of a silver one.
        return spawnPoint_ && (spawnPoint_->BossFlag || spawnPoint_->BossState == EBossState::NotSpawned ||
                               spawnPoint_->BossState == EBossState::Spawned);
    }

    EFraction TerraDataBehaviour::GetFraction() const
    {
        // An owned land is the player's unless Boss is set, and only SetEnemyGroup sets it; it has
        // to run after a change of owner for this answer to be right.
        return Data->Owner.empty() ? EFraction::Enemy : Boss ? EFraction::Boss : EFraction::Player;
    }

    void TerraDataBehaviour::InitForce()
    {
        // A copy of the force as it is now: a later change of boss or of the player's TerraForce
        // does not reach TL until this is called again.
        TL = GetForce();
    }

    int TerraDataBehaviour::GetForce() const
    {
        constexpr int ofDummy = 9;

        if (Boss)
            return Boss->Force;
        return Data->T == ETerraType::Dummy ? ofDummy : PlayerModel::I->Counters().TerraForce;
    }

    // ---- what stands on it ----

    void TerraDataBehaviour::ShowDecales(bool show)
    {
        const auto isDecal = [](const Object& node) { return Tags::IsDecal(node.GetTransform()); };
        for (auto* node : SceneComponentsExt::GetTransformsNodes(GetObject(), isDecal))
            node->SetActive(show);
    }

    // The other block queries narrow this list further. It holds plain pointers for use at once;
    // who keeps blocks over several frames should turn them into links, as DestroyRandom does.
    std::vector<MeshRenderer*> TerraDataBehaviour::GetDestroyes(const Object& top)
    {
        auto blocks = ShownBelow<MeshRenderer>(top);
        std::erase_if(blocks, [](const auto* block) { return !Tags::IsDestroy(*block); });
        return blocks;
    }

    std::vector<MeshRenderer*> TerraDataBehaviour::GetDestroyes() const
    {
        return GetDestroyes(GetObject());
    }

    std::vector<MeshRenderer*> TerraDataBehaviour::GetDestroyes(ETerraObject type) const
    {
        auto blocks = GetDestroyes();
        std::erase_if(blocks, [type](const auto* block) { return !Tags::IsDestroyOfType(type, *block); });
        return blocks;
    }

    std::vector<MeshRenderer*> TerraDataBehaviour::GetHarveCubes(const Object& top)
    {
        auto blocks = GetDestroyes(top);
        std::erase_if(blocks, [](const auto* block) { return !Tags::IsHarveCube(*block); });
        return blocks;
    }

    std::vector<Object*> TerraDataBehaviour::GetCubes(Object& root)
    {
        std::vector<Object*> cubes;
        // Goes through the transforms and not the renderers, so a cube without a mesh of its own
        // is found too.
        for (const auto* node : ShownBelow<Transform>(root))
            if (Tags::IsCube(*node))
                cubes.push_back(&node->GetObject());
        return cubes;
    }

    void TerraDataBehaviour::RemoveCubes()
    {
        // The blocks are switched off and not destroyed, and being inactive is how ShowBuildCubes
        // recognises a missing cube of a fort.
        for (auto* block : GetDestroyes())
            block->SetActive(false);
    }

    bool TerraDataBehaviour::HasStartCapsule() const
    {
        const auto landing = PlayerModel::I->Landing();
        return landing && landing->IsOnTerra(Data->GetPosition());
    }

    Ref<Building> TerraDataBehaviour::GetTacticalBuilding() const
    {
        // Null stands both for a land that cannot have such a building and for one where it is not
        // there; of several, the first is taken.
        if (!Data->ITCL())
            return nullptr;
        const auto all = BuildingList::I().Model->GetBuildings(Data->TB, Data->GetPosition());
        return all.empty() ? nullptr : all.front();
    }

    // ---- debris ----

    void TerraDataBehaviour::SpawnMusor()
    {
        constexpr float pause = 1200, risingSeconds = 2;
        constexpr int mostPieces = 3;

        // The check after a battle may come many times for one land; the pause of 1200 seconds,
        // twenty minutes, keeps debris from piling up.
        if (NextMusor > Times::TimeFromStartup)
            return;
        NextMusor = Times::TimeFromStartup + pause;
        if (spawnPoint_)
            for (const auto& sphere : spawnPoint_->SpawnSpheres)
                for (int left = sphere ? Chance::Source().Next(1, mostPieces + 1) : 0; left > 0; --left)
                    SpawnMusor(
                        ClientPositionExt::InsideUnitCircle(sphere->GetTransform().Position(), sphere->SpawnRadius));
        // The silver chest comes only half of the time, whether or not there were spheres to
        // scatter debris around.
        if (!IsHeads())
            return;
        if (const auto* lair = GetTerraTag(ETerraTag::SpawnBossPoint))
            CreateBoxSilver(WithinReach(lair->GetTransform().Position()), EEnviroment::BoxSilver, risingSeconds,
                            EMob::No);
        else
            Log::Error("No boss pos tag");
    }

    void TerraDataBehaviour::SpawnMusor(Vector3 point)
    {
        static constexpr std::array pieces{EEnviroment::SpaceShipPart1, EEnviroment::SpaceShipPart2,
                                           EEnviroment::SpaceShipPart3, EEnviroment::SpaceShipPart4};
        Clone(PrefabExt::GetPrefab(Chance::Source().Pick(pieces)),
              {.Parent = EffectsDb::Effects(), .Position = WithinReach(point), .Rotation = Chance::Turn()});
    }

    void TerraDataBehaviour::CreateBoxSilver(Vector3 pos, EEnviroment box, float time, EMob mob)
    {
        constexpr float depth = 3;

        // Starts 3 below its place and is moved up to it: for a height of 0.1 the chest rises from
        // -2.9.
        auto& chest =
            *Clone(PrefabExt::GetPrefab(box),
                   {.Parent = EffectsDb::Effects(), .Position = pos - Vector3::Up * depth, .Rotation = Chance::Turn()});
        chest.GetOrAddComponent<BoxSilverController>().Boss = mob;
        Tweens::Move(chest.GetTransform(), EAxis::Y, pos.Y, time);
    }

    // ---- places ----

    RectInt TerraDataBehaviour::GetRectInt(int radius) const
    {
        return ClientPositionExt::ToRectInt(ClientPositionExt::GetCentrPos(Data->GetPosition()), radius);
    }

    Rect TerraDataBehaviour::GetRect() const
    {
        const auto centre = ClientPositionExt::GetCentrPos(Data->GetPosition());
        // Reaches 15 to each side, so the land is a square of 30: around a centre at 45, 75 it
        // runs from 30 to 60 and from 60 to 90.
        return {centre.X - Half, centre.Z - Half, 2 * Half, 2 * Half};
    }

    bool TerraDataBehaviour::IsPointInTerra(Vector3 point) const
    {
        // Height plays no part: a point far above or below the land still counts as in it.
        return GetRect().Contains(point.XZ());
    }

    float TerraDataBehaviour::GetTerraLevelY() const
    {
        constexpr auto TagLevelPodval = "888", TagLevel1 = "1";
        constexpr float podval = -4.9F, upper = 3.2F, plain = 0.1F;

        // One 888 is not enough, and this test goes before the other: a name of "888_888_1" gives
        // -4.9, "888_1" gives 3.2 and "5_888" gives 0.1.
        if (std::ranges::count(TerraIdTags, TagLevelPodval) > 1)
            return podval;
        return std::ranges::count(TerraIdTags, TagLevel1) > 0 ? upper : plain;
    }

    Vector3 TerraDataBehaviour::GetRandomPointForMob(Vector3 pos, float dx, float dz)
    {
        return OnGround(pos + Vector3{Chance::Source().Between(-dx, dx), 0, Chance::Source().Between(-dz, dz)});
    }

    Vector3 TerraDataBehaviour::GetRandomPointForMob() const
    {
        constexpr float radius = 10;

        // Only the flat part of the way is used, so the point lies at most 10 from the middle
        // before it is set on the ground.
        const auto way = Chance::InBall(radius);
        return OnGround(GetTransform().Position() + Vector3{way.X, 0, way.Z});
    }

    Vector3 TerraDataBehaviour::GetRandomPointForMob(Vector3 targetMovePoint) const
    {
        constexpr float towards = 10, spread = 5;
        constexpr int tries = 20;

        const auto centre = GetTransform().Position();
        // The base lies 10 from the middle in the direction of the target, whatever the distance.
        // From 0, 0 towards 40, 0 it is 10, 0, and the points tried have X from 5 to 15 and Z from
        // -5 to 5.
        const auto base = centre + (targetMovePoint - centre).Unit() * towards;
        for (int i = 0; i < tries; ++i)
            if (const auto point = GetRandomPointForMob(base, spread, spread);
                Navigation::FindPath(point, targetMovePoint).IsFound())
                return point;
        // After 20 points without a path one more is taken untested, so the caller gets a point
        // but cannot rely on a way from it to the target.
        return GetRandomPointForMob(base, spread, spread);
    }
}
