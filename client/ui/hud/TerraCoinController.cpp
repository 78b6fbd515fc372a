/*
 * Runs the coin of one terra. Init binds it to a spawn point and decides between two modes: in a
 * reverse attack the ring is a clock, otherwise half of it is the mobs and two quarters are the
 * guard and the boss. OnFrame then moves the ring until the terra has no enemies, sets IsDone and
 * plays the effect, at whose end the coin turns gold. IsCurrent is set from outside, by
 * TerraUIConquestController, and governs the fire.
 */
#include "client/ui/hud/TerraCoinController.h"

#include "base/Records.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/bosses/MahpellaController.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "common/terra/TerrainDataDescription.h"
#include "platform/maths/Maths.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(TerraCoinController)

    namespace
    {
        constexpr float MobsSector = 0.5f, SmallSector = 0.25f;
        constexpr int PowerOfFighter = 52;
    }

    std::string TerraCoinController::FirePath(int waveCp, int allies)
    {
        // The player counts as one fighter beside his allies. With one ally the side is worth 52 *
        // 2 = 104: a wave of 103 gives blue and "mini", 104 blue and "max", 105 red and "max". Red
        // never goes with "mini".
        const int ours = PowerOfFighter * (allies + 1);
        return std::string(waveCp > ours ? RedMainPath : BlueMainPath) + (waveCp >= ours ? Max : Mini);
    }

    void TerraCoinController::OnWake()
    {
        // The scene's colour and sprite are saved before play changes them, for Init and OnFrame
        // to go back to.
        mobsColor_ = MobsProgress->Color;
        plain_ = Coin->Sprite;
        Effect->OnTotalFinished.Add(this,
                                    [this]
                                    {
                                        Effect->SetActive(false);
                                        Coin->Sprite = GoldSprite;
                                    });
    }

    void TerraCoinController::Init(SpawPointController& point)
    {
        SpawPoint = &point;
        Reverse = point.ReverseAttack;
        // The point's own attack comes first; failing that, an active one at the terra's position
        // is taken.
        if (const auto& waves = ReverseAttackSystem::I; !Reverse && point.Terra && waves) // it has a point of its own
            Reverse = waves->GetActiveAttack(point.Terra->Data->GetPosition());
        IsDone = false;
        Force->Content = std::to_string(point.EarnedCp);
        MobsProgress->IsClockwise = Reverse;
        MobsProgress->FillFrom = Reverse ? ESide::Top : ESide::Right;
        MahpellaProgress->SetActive(!Reverse);
        BossProgress->SetActive(!Reverse);
        Effect->SetActive(false);
        // Undoes the gold of the last terra. The saved sprite is empty until OnWake has run.
        if (plain_)
            Coin->Sprite = plain_;
    }

    void TerraCoinController::OnFrame()
    {
        // Set before the early return, so that the fire goes out in the frame after the terra is
        // cleared.
        Fire->SetActive(IsCurrent && !IsDone);
        if (IsDone)
            return;
        // Keeps the alpha the picture has now, so a fade under way is not undone.
        MobsProgress->Color = (Reverse ? ReverseTimerColor : mobsColor_).WithAlpha(MobsProgress->Alpha());
        if (Reverse)
        {
            // In this mode the ring shows time alone: the steps for mobs, bosses and clearing
            // below are not reached, nor is the fire's path renewed.
            MobsProgress->FillAmount = Reverse->TimeProcent();
            return;
        }
        if (!SpawPoint || !SpawPoint->Terra)
            return;
        auto& terra = *SpawPoint->Terra;
        // Glides by at most one whole ring a second instead of jumping. A TV of 0.6 aims at 0.3,
        // and 1 fills the mobs' half.
        MobsProgress->FillAmount =
            MoveTowards(MobsProgress->FillAmount, terra.Data->TV * MobsSector, Clock::FrameSeconds());
        ShowBossHealth();
        if (!terra.HasEnemies())
        {
            // Done once for each Init: from the next frame on, OnFrame returns before it gets
            // here, so the effect is not started again.
            IsDone = true;
            MobsProgress->FillAmount = 0;
            ShowEffect();
        }
        if (IsCurrent)
            AdjustFire();
    }

    void TerraCoinController::ShowBossHealth()
    {
        // Needs a bound SpawPoint; OnFrame has tested it before the call.
        const auto& point = *SpawPoint;
        const auto* guard = point.Mahpella ? point.Mahpella->GetComponent<Person>() : nullptr;
        MahpellaProgress->FillAmount = guard ? guard->GetHealthCoef() * SmallSector : 0;
        // A boss who has not come yet counts as whole, a killed one as nothing.
        float boss = point.BossState == EBossState::Killed ? 0 : 1;
        // The largest of the three divides, so the share never passes 1 and a missing maximum
        // can't cause a division by zero. With 300 of 400 lives it is 0.75, which fills 0.1875 of
        // the ring.
        if (point.BossState == EBossState::Spawned)
            boss = point.BossLife / std::max({point.BossLife, point.MaxBossLife, 1.0f});
        BossProgress->FillAmount = boss * SmallSector;
    }

    void TerraCoinController::ShowEffect()
    {
        Effect->SetActive(true);
        Effect->Play();
    }

    void TerraCoinController::AdjustFire()
    {
        const auto& allies = PlayerLinks::PlayerAllies;
        const std::pair sides{SpawPoint->WaveCp, allies ? static_cast<int>(allies->Allies.size()) : 0};
        // The path is set again just when the wave or the number of allies has changed, so the
        // animation isn't restarted every frame. The starting pair of -1 and -1 matches no real
        // count of allies, so the first call sets it.
        if (std::exchange(sides_, sides) != sides)
            Fire->SetPath(FirePath(sides.first, sides.second));
    }
}
