#pragma once

#include <string>
#include <vector>

#include "base/Lifetime.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
    enum class ECollection : int;
    enum class EMob : int;

    struct Building;
}

namespace Trelvane::Platform
{
    class Sprite;
}

namespace Trelvane::Client
{
    // The fuel of a group of consumers. When it runs out they go bad one after another, until one item refuels all.
    struct PetrolTimer : Subscriber
    {
        float TimeToNext = 0; // fuel left, in seconds of one consumer
        ECollection Need;

        explicit PetrolTimer(ECollection need) : Need(need) {}
        virtual ~PetrolTimer() = default;

        void Time(float seconds);
        void TryPay();

        virtual void Pay() = 0;
        virtual void NoPetrol() = 0;
        virtual float GetSpeed() = 0;
        virtual void DoBad(float seconds) = 0;
        virtual Ref<Sprite> GetSprite() const = 0;
        virtual int BadCount() const = 0;
        virtual std::string ToString() const = 0;
    };

    // For the buildings of one kind: a bad one wears down to half its health.
    struct PetrolBuildTimer final : PetrolTimer
    {
        EBuilding Target;
        std::vector<Ref<Building>> Buildings, BadBuildings;

        PetrolBuildTimer(EBuilding target, ECollection need);

        void Pay() override;
        void NoPetrol() override;
        float GetSpeed() override;
        void DoBad(float seconds) override;
        Ref<Sprite> GetSprite() const override;
        int BadCount() const override;
        std::string ToString() const override;
    };

    // For the citizens of one fraction: a bad one wanders about.
    struct PetrolSimulAttackTimer final : PetrolTimer
    {
        EMob Target;

        PetrolSimulAttackTimer(EMob target, ECollection need) : PetrolTimer(need), Target(target) {}

        void Pay() override;
        void NoPetrol() override;
        float GetSpeed() override;
        void DoBad(float seconds) override;
        Ref<Sprite> GetSprite() const override;
        int BadCount() const override;
        std::string ToString() const override;
    };
}
