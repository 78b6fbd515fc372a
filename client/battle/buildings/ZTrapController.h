#pragma once

#include <array>
#include <vector>

#include "client/battle/buildings/BuildingBehaviour.h"
#include "client/terrain/ITerraActiveElement.h"

namespace Trelvane::Common
{
    enum class ECollection : int;
}

namespace Trelvane::Client
{
    struct ZTrapElectroLingtningController;

    // A trap that the player loads with one item of a collection, which decides what it does to who steps on it.
    struct ZTrapController final : BuildingBehaviour, ITerraActiveElement
    {
        static constexpr float CooldownSeconds = 6;
        static constexpr float LightningSeconds = 120; // between two balls
        static constexpr size_t CountMaxLightings = 5;
        static constexpr float ActivationRadius = 2; // of the plant

        std::vector<Link<Object>> TrapPrefabs; // by the collection's number; the first child of each is what moves
        Required<Object> Root;
        Required<ZTrapElectroLingtningController> PrefabLightning;

        FIELDS_AFTER(BuildingBehaviour, TrapPrefabs, Root, PrefabLightning)

        ECollection Kind() const;
        bool IsArmed() const { return cooldown_ <= 0; }
        void BuildingOnClick() override;
        ETerraActiveElement TriggerGroup() const override { return ETerraActiveElement::Special; }
        void OnPersonNear(Person& person) override;

    private:
        void OnLanded() override;
        void Step() override;
        void EverySecond() override;
        void ShowModel();
        void CreateLightningTrap();
        static void ActiveGrassInvisible(Person& person);
        void ActiveSandTrap(Person& person);
        void ActiveEnergoTrap(Person& person);
        void ActivePlant(Person& person);
        void ActiveNanite(Person& person);

        Link<Object> trapObject_;
        ECollection shown_{};
        std::array<Link<ZTrapElectroLingtningController>, CountMaxLightings> lightnings_;
        Link<Person> previousTarget_; // whom the nanites hold, or have just let go
        float cooldown_ = 0;
        float untilLightning_ = LightningSeconds;
    };
}
