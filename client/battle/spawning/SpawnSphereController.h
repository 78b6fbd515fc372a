#pragma once

#include "base/Enum.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Color.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct MobType;
}

namespace Trelvane::Platform
{
    class Decal;
    class LineRenderer;
    class SpriteRenderer;
    class WorldText;
}

namespace Trelvane::Client
{
    struct SpawPointController;
    struct TerraTag;

    ENUM(ESpawnSphere, int, Wave, Reverse, Boss, Bomb)

    // A ring on the ground that counts down to a wave, a boss or a bomb. Units of the player's side who stand in it
    // make it run faster, but no bomb.
    struct SpawnSphereController : Component
    {
        static constexpr float SecondsToSpawnMax = 45; // a full ring
        static constexpr float MinSpawnTime = 5;
        static constexpr float Mashtab = 50;    // size of the ring for a metre of radius
        static constexpr float MaxRadius = 510; // of that size
        static constexpr Color DefendColor{0.8f, 0.8f, 0.8f, 1};
        static constexpr Color ReverseColor{1, 0.75f, 0.75f, 1};

        Required<SpriteRenderer> EnemyImage;
        Required<LineRenderer> Rim;          // the whole ring, faint
        Required<LineRenderer> TimeProgress; // its part that is left
        Required<Decal> SpawnCentr;
        Required<WorldText> SecondsText;
        bool Speedable = true;

        Link<SpawPointController> SpawPoint;
        const MobType* Enemy = nullptr;
        Link<TerraTag> SpawnTag;
        ESpawnSphere Type = ESpawnSphere::Wave;
        float EnterRadius = 0;
        float SpawnRadius = 0;
        float SecondsToSpawn = 500;
        bool IsInit = false;  // the countdown of ShowTimer is still to be run
        float NextUpdate = 0; // engine time

        FIELDS_AFTER(Component, EnemyImage, Rim, TimeProgress, SpawnCentr, SecondsText, Speedable)

        // Both leave it hidden.
        void Init(SpawPointController& spawn, const MobType& enemy, TerraTag& spawnTag, float secondsToSpawn,
                  ESpawnSphere type);
        void ShowTimer(Vector3 position, const Ref<Sprite>& sprite, float spawnRadius, float enterRadius,
                       float secondsToSpawn, ESpawnSphere type);

        void Show(float wait); // a countdown from ShowTimer comes first
        void ShowReverse(float wait);
        void SetTime(float secondsToSpawn);
        void SetEnemy(const MobType& enemy);
        void SetColor(Color color);
        void Disable();

        void OnFrame() override;

    private:
        void ShowPicture(const Ref<Sprite>& sprite);
        float RingRadius() const;
        void Fire();
    };
}
