/*
 * Keeps how far sounds carry, how they fade and the clips of one boss in a single record that is
 * loaded as a resource. The initial values of the members are also what SetDefault goes back to.
 */
#pragma once

#include <vector>

#include "client/toolkit/audio/ESound.h"
#include "platform/maths/Curve.h"
#include "platform/scenes/Resources.h"
#include "platform/sound/SoundClip.h"

namespace Trelvane::Client
{
    // The takes of all that one boss does.
    struct SoundData
    {
        using Clips = std::vector<Ref<SoundClip>>;

        // Each list holds the takes of one action, and Of picks the list by SoundType.
        Clips Attack, RangedAttack, Hurt, Block, Death;

        FIELDS(Attack, RangedAttack, Hurt, Block, Death)

        const Clips* Of(SoundType type) const; // none for steps
    };

    // How far the sounds of the world carry, in metres: assets/Audio/SoundSettings.data.
    struct SoundSettings
    {
        float CombatDistance = 12;
        float EnvDistance = 8;
        float TerraGrassDistance = 4;
        float TerraNanitsDistance = 2;
        float TerraRadiaciaDistance = 4;
        float TerraParasitDistance = 10;
        float TerraPlantDistance = 5;
        float BugMoveDistance = 20;
        float DronFlyDistance = 10;
        float DemonBurnDist = 7;
        float DronRepaiarDist = 5;
        float ActivateCapsuleDistance = 50;
        float SimulyantDist = 3;
        float Flag = 3;
        float ExplosionDist = 8;
        float TriggerImagesDist = 7;
        float spread = 360;                                         // degrees
        // Full loudness at a tenth of the distance, none at its end: with a distance of 12, that
        // is at 1.2 and at 12 metres.
        Curve rolloffMode{{{0.1F, 1, 0, -1.6F}, {1, 0, -0.4F, 0}}}; // loudness by the share of the distance
        SoundData BossFleaSoundData;

        FIELDS(CombatDistance, EnvDistance, TerraGrassDistance, TerraNanitsDistance, TerraRadiaciaDistance,
               TerraParasitDistance, TerraPlantDistance, BugMoveDistance, DronFlyDistance, DemonBurnDist,
               DronRepaiarDist, ActivateCapsuleDistance, SimulyantDist, Flag, ExplosionDist, TriggerImagesDist, spread,
               rolloffMode, BossFleaSoundData)

        static constexpr std::string_view Ending = ".data";
        // A failed load comes back in the Result, so check it before using the Ref.
        static Result<Ref<SoundSettings>> Load(const ResourceFile& file);

        void SetDefault(); // all but the clips
    };
}

// Has to be seen before anything uses the table of this Ref, so it stands in the header beside the
// type.
template <>
struct Trelvane::TypeTable<Trelvane::Ref<Trelvane::Client::SoundSettings>>
    : Trelvane::Platform::ResourceTable<Trelvane::Client::SoundSettings>
{
};
