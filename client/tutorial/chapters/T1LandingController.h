#pragma once

#include <functional>
#include <optional>

#include "client/tutorial/ChapterController.h"

namespace Trelvane::Common
{
    struct TerrainDataDescription;
}

namespace Trelvane::Client
{
    enum class EOpen : int;

    struct BoxController;
    struct DroidDestroyTimer;
    struct NpcSpawnPointController;
    struct QuestPersonProfile;

    // The first landing: the hero finds the wounded captain, heals him, beats the first bugs, gets a weapon and takes
    // the neighbouring land, from which the first boss comes.
    struct T1LandingController : ChapterController
    {
        using Mobs = std::vector<Link<EnemyProfile>>;

        static inline Link<T1LandingController> I;

        Required<NpcSpawnPointController> CapitanPosition;
        Required<Transform> CapitanPositionStay;                               // during the attack
        Required<Transform> BossPos, FinalBattlePos;                           // he walks from one to the other
        Required<Transform> Quest03HealBoxes, Quest03Destroy, Quest04BagStart; // each child is a thing or place
        std::vector<Required<Transform>> Quest05Chests;
        Link<Transform> Quest07Block; // closes the way to the next terra
        Required<Transform> Quest07Blocks;
        Required<Transform> T7CamPoint1, T7CamPoint2;
        float CapBattleTime = 0;     // ticks in which the hero aims at the captain
        bool IsForgeOpening = false; // what is said now would lie over its first lesson

        FIELDS_AFTER(ChapterController, CapitanPosition, CapitanPositionStay, BossPos, FinalBattlePos, Quest03HealBoxes,
                     Quest03Destroy, Quest04BagStart, Quest05Chests, Quest07Block, Quest07Blocks, T7CamPoint1,
                     T7CamPoint2)

        static Routine Final(); // the boss breaks out

        void OnWake() override;
        void OnEnable() override;
        void OnLateFrame() override;

    protected:
        void Init() override;
        void UpdateTask(const Ref<Daylik>& task) override;
        void OnUpdateDaylik(const DaylikAction& daylikAction) override;
        void RareUpdate() override;

    private:
        static bool IsNothingDone();
        QuestPersonProfile* SpawnCapitan() const;
        void CapitanDoing();
        void HealCap();
        bool TryBeginAttack();
        void BeginAttack();
        void ShowChests();
        static void TryCraftOrTakeWeapon(bool isComplete);
        static bool HasWeapon();

        void UpdateHealBoxes(const Daylik& task);
        void PointAtStone() const;
        void UpdateMobs(const Daylik& task);
        static void ExplainEndOfBattle();
        void UpdateCraft(const Ref<Daylik>& task);
        void OfferForge() const;
        bool SayForgeComes(); // while it does
        static bool MustForge();
        void UpdateCapture();

        // The waves: the next one comes when the last is dead and nobody explains anything.
        void UpdateMobCount(const std::function<Mobs(int)>& addMobs, const Transform& spawnPosRoot);
        Mobs AddMobsT4(int count);
        static Mobs AddMobs(TerraDataBehaviour& terra, Vector3 start, Vector3 target, int count,
                            const std::vector<EMob>& types);

        void OnTryOpen(BoxController& box, EOpen result);
        void OnLootboxShow();
        void OnTerraCaptured(const Ref<TerrainDataDescription>& terra);
        void OnDestroyStone(DroidDestroyTimer& timer);
        EnemyProfile* SpawnBoss();

        Mobs _enemies; // of the present wave
        Link<EnemyProfile> boss_;
        std::optional<float> attackTalk_; // when the captain was asked how one fights
        bool isOffered_ = false;          // the way out of the story: its page would sweep away a talk
        bool isToldOfBlock_ = false;
        FrameSkiper walkWords_{12};
        FrameSkiper waitWords_{12};
    };
}
