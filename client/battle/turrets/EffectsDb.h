#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct BulletMortir;
    struct BulletProjectile;
    struct BulletTargetV2;
    struct StaffStars;

    // Where the shots and effects of a scene live, and the templates that they are made of. A scene with battles has it
    // from Prefabs/Scene/Units, together with the hit texts, the tap marker and the target rings.
    struct EffectsDb : Component
    {
        static inline Link<EffectsDb> I;

        Link<Transform> EffectsDock, BulletsDock;
        Link<BulletTargetV2> BulletPrefab;
        Link<BulletMortir> BulletMortirPrefab;
        Link<StaffStars> BulletStar;
        Link<BulletProjectile> SpecialProjectile;
        Link<Object> Respawn, Sphere, PlayerDeath, TurretDeath;
        Link<Object> Radiacia, Grass; // particles over a whole terra

        FIELDS_AFTER(Component, EffectsDock, BulletsDock, BulletPrefab, BulletMortirPrefab, BulletStar,
                     SpecialProjectile, Radiacia, Grass, Respawn, Sphere, PlayerDeath, TurretDeath)

        static Object* Effects(); // the two docks; none without a scene
        static Object* Bullets();
        static void ShowSpawnLight(Vector3 position);
        static Object* ShowSphere(Vector3 position, Vector3 toSize, float time);

        void OnWake() override;
    };
}
