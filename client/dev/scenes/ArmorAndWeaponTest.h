#pragma once

#include <vector>

#include "client/battle/hits/animation/ESpecialAnimation.h"
#include "client/craft/ArmorPart4Add.h"
#include "platform/animation/Animator.h"
#include "platform/video/VideoPlayer.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    struct BaseWeaponType;
}

namespace Trelvane::Client
{
    struct WeaponParameters;

    // A test scene in which artists compare models side by side: armour with every weapon, heroes with their tools,
    // buildings, mobs and bosses. A click on a model gives its weapon's place to all others of its kind.
    struct ArmorAndWeaponTest : Component
    {
        using WeaponTypes = std::vector<const BaseWeaponType*>;

        std::vector<Link<Object>> Armors; // all that stands here
        std::string Weapon = "ResonatorSword";
        bool InT = false; // armour stands still
        Required<Object> ButtonsRoot;
        Required<VideoPlayer> Vp;
        FIELDS_AFTER(Component, Weapon, InT, ButtonsRoot, Vp)

        // ---- what stands here; each takes away what stood here before ----

        void GenerateArmors(const WeaponTypes& weapons);
        void GenerateArmorsAll();
        void GenerateWeapons(); // one kind, on what stands here
        void GeneratePesonsAndItems();
        void GenerateBuildings();
        void GenerateMobs();
        void GenerateBosses();

        // ---- what it does ----

        void BattleType(int type) { Animate("BattleType", type); }
        void Animate(AnimatorName trigger);
        void Animate(AnimatorName parameter, bool value);
        void Animate(AnimatorName parameter, int value);
        void Pose(ESpecialAnimation animation);
        void TPose();
        void MidLowPoly();
        void Video(); // the demonstration film, beside the models

        // ---- weapons and their places ----

        void RemoveWeapons();
        void RemoveWeaponDocks();
        void MoveAllDocksToZeroWeapons();
        void MoveAllModelsToZeroWeapons();

        void OnStart() override;
        void OnFrame() override;

    private:
        void Clear();
        Object& Spawn(const Object& prefab, Vector3 place);
        void GenerateRow(const std::string& model, bool isMedium, float z, const WeaponTypes& weapons);
        static void Fit(Object& model, const BaseWeaponType& weapon);
        void ShowItems(const Object& prefab, int column, float z);
        void AddMob(EMob mob, int place);
        void CopyPlaces(Object& model);
        std::vector<Animator*> Animators() const;
    };
}
