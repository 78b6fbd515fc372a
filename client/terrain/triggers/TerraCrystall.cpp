/*
 * Dresses a crystal column with a coloured light and shards, ties it to a trigger record, and
 * turns it into a cut stump when it is taken. On start the record is looked up by the column's
 * place in the terra's data, and a new one is made and sent to the server only if none is there.
 * IstantiateCrystall is the other way in: it puts a crystal where a column stood, and the new
 * component then goes through the same start.
 */
#include "client/terrain/triggers/TerraCrystall.h"

#include "base/Records.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/terra/TerraTrigger.h"
#include "platform/world/Light.h"

namespace Trelvane::Client
{
    RECORDS(TerraCrystall)

    // Not when it wakes: by its start the terra's stored changes have removed one that was cut long ago.
    void TerraCrystall::OnStart()
    {
        // Runs before the base's start, so that Trigger is already set there. Without a game there
        // is no light, shard or record.
        if (ServerController::Game)
            InitCrystall();
        TerraTriggerController::OnStart();
    }

    void TerraCrystall::InitCrystall()
    {
        constexpr int leastShards = 2, mostShards = 5;
        constexpr float shardCircle = 1.2F;
        static constexpr std::array shards{EEnviroment::CrystallSmall1, EEnviroment::CrystallSmall2,
                                           EEnviroment::CrystallSmall3};

        auto& chance = Chance::Source();
        const auto foot = GetTransform().Position();
        PrefabExt::Instantiate<Light>(EEnviroment::CrystallPointLight, &GetObject())->Color =
            chance.Pick(Colors::CristallLightColors);
        // Gives 2 to 5 shards. The bound is raised by one because Next leaves its upper end out.
        for (int left = chance.Next(leastShards, mostShards + 1); left > 0; --left)
            Clone(PrefabExt::GetPrefab(chance.Pick(shards)),
                  {.Parent = &GetObject(),
                   .Position = ClientPositionExt::OnUnitCircle(foot, shardCircle),
                   .Rotation = Chance::Turn()});

        const auto* terra = ServerComponentsExt::GetTerra(foot);
        // The light and the shards are in place by now; only the record is missing.
        if (!terra)
            return Log::Error(fmt::format("No terra under Crystall: {0}", Name()));
        const auto place = ClientPositionExt::ToTerraPos(foot);
        Trigger = terra->Data->GetTrigger(place);
        // A known record keeps its stage and is not sent again.
        if (Trigger)
            return;
        Trigger = MakeRef<TerraTrigger>(TerraTrigger{
            .RT = Times::Now, .P = place, .Type = ETerraTrigger::Crystall, .Stage = ETriggerStage::Danger});
        ServerController::Game->SendAddTrigger(*Trigger);
    }

    void TerraCrystall::TakeCollection(const Transform&)
    {
        ReportTaken();
        RemoveTakenButton();
        Trigger->SetTimeTakedNow();
        DropCrystall();
    }

    void TerraCrystall::DropCrystall()
    {
        // The stump is made first, as it needs the column's name and rotation. A name like
        // "Crystal_1x1_Stand_01 (3)" is cut at the space and gives "Crystal_1x1_Stand_01_Cut"; one
        // without a space or bracket is used whole.
        auto* stump = ReplaceByCrystall(GetObject(), GetTransform().Position(),
                                        Name().substr(0, Name().find_first_of(" (")) + "_Cut");
        DestroySystem::DestroyTerraBlock(GetObject(), false);
        // Bound to the stump, because the column is being destroyed.
        if (stump)
            AudioCollection::PlayOuterSoundBindTarget(*stump, AudioCollection::GameCrystalsBreak);
    }

    Object* TerraCrystall::ReplaceByCrystall(const Object& column, Vector3 position, const std::string& name)
    {
        // The copy hangs on the common effects object, not on the column, and so outlives it.
        return Clone(
            PrefabExt::GetPrefabCrystall(name),
            {.Parent = EffectsDb::Effects(), .Position = position, .Rotation = column.GetTransform().Rotation()});
    }

    void TerraCrystall::IstantiateCrystall(const Object& column)
    {
        const auto* collider = column.GetComponent<Collider>();
        if (!collider || !Tags::IsColonn(*collider))
            return;
        const auto box = collider->Box();
        // A column with "2000" in its name gives Crystal_2x1_Stand_01 or _02, any other
        // Crystal_1x1_Stand_01 or _02.
        const auto name = fmt::format("Crystal_{0}x1_Stand_0{1}", column.Name.find("2000") == std::string::npos ? 1 : 2,
                                      Chance::Source().Next(1, 3));
        // The foot is the centre of the collider's underside, wherever the column's own origin
        // lies.
        ReplaceByCrystall(column, {box.Center.X, box.Least().Y, box.Center.Z}, name)
            ->GetOrAddComponent<TerraCrystall>();
    }
}
