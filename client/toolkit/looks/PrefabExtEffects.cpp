/*
 * Loads the templates of effects and shots, clones them into the world and sets when the clones
 * go. The helpers at the top choose the parent, report a missing template and set the lifetime,
 * and the public methods differ mainly in which of them they use. The templates of shots are kept
 * in a map that is filled on first use and reset with the run. Cast effects are also fitted to the
 * size of the person who casts.
 */
#include <map>

#include <fmt/format.h>

#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/core/Statics.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/abilities/EAbilityEnergy.h"
#include "common/equipment/combat/EEnergy.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/util/Util.h"

namespace Trelvane::Client
{
    namespace
    {
        Object* EffectsParent()
        {
            // Null while there is no EffectsDb or it has no dock; the effect is then cloned
            // without a parent.
            return EffectsDb::I && EffectsDb::I->EffectsDock ? &EffectsDb::I->EffectsDock->GetObject() : nullptr;
        }

        const Object* FindOrLog(EVisualEffect e)
        {
            const auto* original = PrefabExt::GetPrefab(e);
            if (!original)
                Log::Error(fmt::format("EVisualEffect.{0} префаб не найден", NameOf(e)));
            return original;
        }

        Object* GoneAfter(float seconds, Object* effect)
        {
            // A null effect is handed on as it is, so callers can wrap a clone without a test of
            // their own.
            if (effect)
                effect->Destroy(seconds);
            return effect;
        }

        Object* GoneAfterSome(float seconds, Object* effect)
        {
            // Here 0 or less means that the effect stays, whereas GoneAfter passes the 0 on to
            // Destroy.
            return seconds > 0 ? GoneAfter(seconds, effect) : effect;
        }
    }

    Object* PrefabExt::GetPrefab(EVisualEffect e)
    {
        return CacheAny<Object>::Load("Prefabs/Effects/" + NameOf(e));
    }

    Object* PrefabExt::GetRandomPrefab(EVisualEffect first, int count)
    {
        // A random number is added to that of the first member, so the variants must stand next to
        // each other in EVisualEffect and keep their order.
        return GetPrefab(static_cast<EVisualEffect>(ToNumber(first) + Util::Rand(count)));
    }

    Object* PrefabExt::GetPrefab(EEnergy e, int size)
    {
        return CacheAny<Object>::Load(fmt::format("Prefabs/Effects/EnergyShields/Energy{0}{1}", NameOf(e), size));
    }

    Object* PrefabExt::GetPrefabMelee(EEnergy e, int)
    {
        // The size is not used: one melee template serves all sizes of an energy.
        return CacheAny<Object>::Load("Prefabs/Effects/EnergyShields/MeleeEnergy" + NameOf(e));
    }

    float PrefabExt::GetHalfTime(EVisualEffect e)
    {
        switch (e)
        {
        case EVisualEffect::ExplosionCapsule: return 3;
        case EVisualEffect::ExplosionGenerator:
        case EVisualEffect::ExplosionGeneratorBig:
        case EVisualEffect::ExplosionSuperBuilding: return 1;
        case EVisualEffect::ExplosionTurret: return 0.3F;
        default: return 0;
        }
    }

    namespace
    {
        std::map<EShot, AttackEffectPrefabs> attackEffects; // points into the templates, which a run takes with it
    }

    RESETS(Run, attackEffects)

    const AttackEffectPrefabs& PrefabExt::GetPrefab(EShot shot)
    {
        // try_emplace adds an empty entry only for a shot not seen yet, so LoadPrefab runs once
        // for each shot until the reset. Parts that were not found are kept as null and not looked
        // up again. Later additions to a std::map don't move its entries, so the reference stays
        // good until the map is reset.
        const auto [found, isNew] = attackEffects.try_emplace(shot);
        if (isNew)
            found->second = LoadPrefab(shot);
        return found->second;
    }

    AttackEffectPrefabs PrefabExt::LoadPrefab(EShot shot)
    {
        // Three templates share one beginning: Prefabs/Bullets/, the shot's name, then the part.
        // Each is looked up by itself, so a shot may lack some of them.
        const auto path = BulletsPath + NameOf(shot);
        return {shot, CacheAny<Object>::Load(path + "Missile"), CacheAny<Object>::Load(path + "Explosion"),
                CacheAny<Object>::Load(path + "Muzzle")};
    }

    Object* PrefabExt::ShowEffect(EVisualEffect e, Person& person, Vector3 position, Quaternion rotation, float seconds)
    {
        // Being a child of the person, the effect moves and goes with him. It uses GoneAfter, so 0
        // seconds doesn't keep it.
        return GoneAfter(
            seconds, Clone(FindOrLog(e), {.Parent = &person.GetObject(), .Position = position, .Rotation = rotation}));
    }

    Object* PrefabExt::ShowEffect(EVisualEffect e, Vector3 position, float seconds)
    {
        return ShowEffect(e, position, {}, seconds);
    }

    Object* PrefabExt::ShowEffect(EVisualEffect e, Vector3 position, Quaternion rotation, float seconds)
    {
        return GoneAfterSome(
            seconds, Clone(FindOrLog(e), {.Parent = EffectsParent(), .Position = position, .Rotation = rotation}));
    }

    Object* PrefabExt::Instantiate(EVisualEffect e, Vector3 position, float seconds)
    {
        return Instantiate(e, position, {}, seconds);
    }

    Object* PrefabExt::Instantiate(EVisualEffect e, Vector3 position, Quaternion rotation, float seconds)
    {
        // Unlike ShowEffect, this sets no parent, logs no missing template and doesn't keep the
        // effect at 0 seconds.
        return GoneAfter(seconds, Clone(GetPrefab(e), {.Position = position, .Rotation = rotation}));
    }

    Object* PrefabExt::Instantiate(EVisualEffect e, float seconds)
    {
        return GoneAfter(seconds, Clone(GetPrefab(e)));
    }

    Object* PrefabExt::Instantiate(EVisualEffect e, Object* root, float seconds)
    {
        return GoneAfterSome(seconds, Clone(GetPrefab(e), {.Parent = root}));
    }

    Transform* PrefabExt::ShowCastEffect(EAbilityEnergy energy, Person& person, const std::string& stage, float seconds)
    {
        // Other energies end here, before a path is made for them.
        if (energy != EAbilityEnergy::Rage && energy != EAbilityEnergy::Morale)
            return nullptr;
        return ShowCastEffect(person, seconds,
                              CacheAny<Transform>::Load("Prefabs/Effects/Cast/Buff" + NameOf(energy) + stage));
    }

    Transform* PrefabExt::ShowCastEffect(Person& person, float seconds, const Transform* effect)
    {
        if (!effect)
            return nullptr;
        const auto& place = person.GetTransform();
        // Raised by half the person's size and scaled by all of it: at Size 2 the effect stands 1
        // above his position at scale 2.
        auto* shown = Clone(effect, {.Parent = &person.GetObject(),
                                     .Position = place.Position() + Vector3::Up * (0.5F * person.Size),
                                     .Rotation = place.Rotation()});
        shown->SetScale(person.Size);
        GoneAfterSome(seconds, &shown->GetObject());
        return shown;
    }

    Transform* PrefabExt::ShowCastEffect(EVisualEffect e, Person& person, float seconds)
    {
        const auto* original = GetPrefab(e);
        // The test must come before GetTransform, which needs an object to be called on.
        return original ? ShowCastEffect(person, seconds, &original->GetTransform()) : nullptr;
    }
}
