#pragma once

#include <vector>

#include "client/battle/brains/EMoveType.h"
#include "common/timers/FrameSkiper.h"
#include "platform/maths/Quaternion.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    struct PlayerAlly;
}

namespace Trelvane::Client
{
    struct EnemyProfile;
    struct Person;

    ENUM(EAllySpawn, int,
         NotSpawn, // they stay away
         Spawn,    // they come for battles
         NotHide)  // they are always there

    // On a hero: turns the allies whom the profile has in battle into units that follow him, reports their losses and
    // their experience, and brings reinforcements.
    struct AllyControlSystem : Component
    {
        static constexpr float RecreateInterval = 60; // seconds between reinforcements

        EAllySpawn Hide = EAllySpawn::Spawn;
        std::vector<Link<EnemyProfile>> Allies; // those who follow him
        Link<Person> SelectedAlly;
        int RecreateCount = 0;    // reinforcements owed
        float RecreateAtTime = 0; // engine time

        FIELDS_AFTER(Component, Hide)

        void SpawnAllAllies();                                // as many as the profile says
        EnemyProfile* SpawnAlly(const Ref<PlayerAlly>& ally); // near the hero, hidden until a battle
        EnemyProfile* SpawnAlly(const Ref<PlayerAlly>& ally, Transform* owner, Vector3 position, Quaternion rotation,
                                bool noHide, EMoveType move);
        void AddAlly(EnemyProfile& ally, Transform* owner, bool noHide, EMoveType move);

        void StartBattle();
        void FinishBattle();
        bool IsAnyAllyInBattle() const;
        Person* GetSelectedAlly() const; // or the strongest
        EnemyProfile* GetMaxCpAlly() const;

        void OnWake() override;
        void OnFrame() override;

    private:
        void MoveReserveToBattle();
        int CountOf(EMob kind) const;
        void OnFakeKill(EnemyProfile& ally);
        void OnAllyDie(Person& killed, Person* killer);
        void OnAllyKill(Person& killed, Person& killer);
        void Reinforce();
        EnemyProfile* SpawnFromReserve();
        void SendAway();

        FrameSkiper step_;
        bool finishBattle_ = true;
    };
}
