#pragma once

#include "client/ui/widgets/InfoImageController.h"
#include "common/timers/FrameSkiper.h"

namespace Trelvane::Common
{
    enum class EGerb : int;
}

namespace Trelvane::Client
{
    struct SimpleAnimator;
    struct SpawPointController;
    struct TerraCoinController;

    // The ribbon of a battle: the terra's coin, what has been earned so far, and what is still to be won.
    struct TerraUIConquestController : Component
    {
        static constexpr float IcoSize = 70, LentaFinPos = -135, FinSize = 104;

        Required<TerraCoinController> TerraCoin;
        Required<SimpleAnimator> SwordAnimator;
        Required<Transform> CooldownRoot, Root, Lenta, LentaFin;
        Required<Image> CooldownProgress;
        Required<InfoImageController> Luck, Mastery, Multykill, GoldCoins, BlackCoins, XP;
        Required<InfoImageController> FinCapture, FinDefend, FinBoss;

        FIELDS_AFTER(Component, TerraCoin, SwordAnimator, CooldownRoot, Root, Lenta, LentaFin, CooldownProgress, Luck,
                     Mastery, Multykill, GoldCoins, BlackCoins, XP, FinCapture, FinDefend, FinBoss)
        OPERATIONS(&TerraUIConquestController::OnDontWaitClick)

        int Fins = -1; // goals that are shown

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;
        void OnLateFrame() override;

        void AddCoin(SpawPointController* point);
        void OnDontWaitClick(); // ends the wait for further enemies
        void OnSkill();
        void OnHeroKillEnemy(int xp);
        void OnTakeBattleResults(EGerb type);
        void OnBattleStart();
        void OnBattlePreFinish();
        void ShowInfo();
        void MoveIcos();

    private:
        void ShowGoals();
        Routine Receive(Link<InfoImageController> goal);

        FrameSkiper second_{1};
        Link<InfoImageController> received_; // it stays while that is celebrated
        int xp_ = 0;
        bool isNew_ = false; // shown in this frame
    };
}
