#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/battle/reverse/AttacksForTerra.h"
#include "common/terra/holding/ReverseAttack.h"
#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Common
{
    struct MapPos;
    struct PlayerReverseAttacks;
}

namespace Trelvane::Client
{
    struct ReverseAttackActive;
    struct SpawPointController;

    // The enemy strikes back. The server plans when and where; this watches the clock and plays each attack out.
    struct ReverseAttackSystem : Component
    {
        static inline Link<ReverseAttackSystem> I;

        Required<SpawPointController> SpawnPointPrefab;
        std::vector<Link<ReverseAttackActive>> ActiveAttacks;
        float DisableTime = 0; // engine time

        FIELDS_AFTER(Component, SpawnPointPrefab)

        // The plan is the one in the player's holding, so that what a kill adds to its times counts here.
        static PlayerReverseAttacks& AttackList();
        static bool IsUnderAttack(); // one is running

        void OnLoad(const PlayerReverseAttacks& reverse); // a new plan has come
        void SetTimeToAll(int seconds);
        static void LeaveTimeToWarn(); // none comes before he has been warned of it

        // No attack comes, and no clock runs, until the player is ready. Whom he has called, or who is there, comes.
        static bool IsHeld();
        static void Hold();
        static void Release(); // the clock runs again
        void CallHeld();       // he is ready: they come at once

        // That any display of its time is to show: none while it is held, 0 once it is there.
        static std::optional<int> ShownSeconds(const ReverseAttack& attack);

        void TellEnd(ReverseAttack& attack);
        void AddReverseAttak(const MapPos& target, const MapPos& frontier, float seconds);
        void Stop(bool block); // running attacks finish; with block no new ones begin
        void Clear();          // they are forgotten, and nobody is told

        // Asks the server to let it come at once, for gold; tells the player why that can't be. True when it was asked.
        bool CallSooner(const Ref<ReverseAttack>& attack);

        Ref<ReverseAttack> GetNearestAttak() const; // a running one, else the next; or none
        ReverseAttackActive* GetActiveAttack(const MapPos& terra) const;
        AttacksForTerra GetAttacksForTerra(const MapPos& terra) const;
        std::string ToDebugString() const;

        void OnWake() override { I = this; }
        void OnEnable() override;
        void OnDisable() override;
        void OnFrame() override;

    private:
        bool IsRunning(const ReverseAttack& attack) const;
        bool HasTerras(const Ref<ReverseAttack>& attack);
        void Warn(const Ref<ReverseAttack>& attack);
        void Begin(const Ref<ReverseAttack>& attack);
        bool HasEnded(const ReverseAttack& planned) const;

        bool wasDisabled_ = false;
        int lastFrame_ = 0;                // global second
        std::vector<ReverseAttack> ended_; // with the second of its end as its time
        Ref<ReverseAttack> hurried_;       // he has called it, and awaits the answer, whose plan brings it at once
        std::vector<Ref<ReverseAttack>> withoutTerras_; // already in the log
    };
}
