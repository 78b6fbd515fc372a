#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Enum.h"
#include "common/timers/FrameSkiper.h"
#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    struct EnemyProfile;
    struct Person;

    ENUM(EBossRuningType, int,
         Vosvratka, // home, for good: his attack is over
         LowHp)     // away from a fight that he is losing

    // Beside a unit and its brain: what makes it a boss. His routines run on the hub, so that a look into another
    // screen does not leave him in the middle of a leap; they end at his death.
    struct BaseBoss : Component
    {
        static constexpr float RuninigHpLimit = 0.3f; // share of his health below which he flees

        struct BossRuning
        {
            EBossRuningType RuningType;
            RoutineLink Runing;
        };

        std::optional<BossRuning> Runing;
        bool IsDeath = false;

        FIELDS_AFTER(Component)

        bool IsRuningNow() const { return Runing.has_value(); }
        virtual void BrakeRuning(); // back to the fight
        void ShowRunEffect();

        void OnWake() override;
        void OnStart() override;
        void OnDestroy() override { StopBossCorutines(); }

    protected:
        virtual void BossOnDie();
        RoutineLink CorutineStart(Routine routine);
        void StopBossCorutines();
        void StartRun(EBossRuningType type, Routine run);
        void Play(const std::string& sound); // of the battle
        Vector3 Position() const;

        Link<Person> person_;
        Link<EnemyProfile> enemy_;
        FrameSkiper second_;

    private:
        std::vector<RoutineLink> bossCoroutines_;
        Link<Object> runEffect_;
    };
}
