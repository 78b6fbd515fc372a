/*
 * Runs the slow background work of the world from the frame loop. OnFrame counts frames, and once
 * a second, if there is a player, it takes the next of six jobs in turn, so that their work does
 * not fall into one frame. HalfMinute has a further counter of its own and does its work less
 * often than its turn comes. Times::LastActionTime links the parts: the events subscribed in
 * OnStart renew it, and IdleEvents measures from it how long the player has been still.
 */
#include "client/battle/map/Game3dTimersSystem.h"

#include "base/Records.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/base/info/OrdersSelection.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/bonuses/ArtBonusesSystem.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/buildings/DelivererController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/services/AndroidNotificationManager.h"
#include "client/services/FPSCounter.h"
#include "client/terrain/terra/TerraApostateController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/terrain/view/DayControl.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/options/ResolutionSwitcher.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EServerCommand.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/MathExtensions.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RECORDS(Game3dTimersSystem)

    namespace
    {
        // The sun stands still: the clock is set back whenever it has gone on a little.
        void HoldDayTime(float hour)
        {
            // DayTime is a share of the day while SetDayTime gets hours. With noon held, a DayTime
            // of 0.55 is 13.2 and goes back to 12; at 16 the clock is outside the window and runs
            // on until it comes round to noon.
            constexpr float drift = 3, hoursInDay = 24;

            if (DayControl::I && MathExtensions::IsBetween(DayControl::I->DayTime * hoursInDay, hour, hour + drift))
                DayControl::I->SetDayTime(hour);
        }

        // False when it is over.
        bool Neuyaz(int endSecond)
        {
            // ActiveBonuses calls this on each of its turns, so the buff is given anew with the
            // time that remains: 90 seconds now, about 84 on the next turn. Zero seconds left
            // still counts as running.
            const int left = Times::GlobalSecondsFromNow(endSecond);
            if (left >= 0)
            {
                PlayerLinks::ImmortalEnd = endSecond;
                PlayerLinks::PlayerPerson->AddBuff(PersonBuff::Immortal(static_cast<float>(left)),
                                                   PlayerLinks::PlayerPerson);
            }
            else
                LOG(Info, "Immortal end: " + Times::GlobalSecondToDateTime(endSecond).ToText());
            return left >= 0;
        }

        // Lifts citizens below the level up to it and leaves the others alone. The health share is
        // read from the citizen before the new profile goes in and is passed along with it.
        void TrainCitizens(int level)
        {
            for (const auto& citizen : PersonList::I().Simuls())
                if (citizen->Level < level)
                {
                    const auto trained = MobTypeList::GetMobType(citizen->Id).CombatProfile();
                    trained->AddForceToAlly(0, level, 0);
                    citizen->InitCastProfile(trained, citizen->GetHealthCoef());
                    citizen->ShowLevel(level);
                }
        }

        void AdaptResolution()
        {
            if (ResolutionSwitcher::IsInWindow())
                return;
            const auto& options = PlayerOptions::I();
            if (!options.AutoChangeResolution || options.BlockAutoChangeResolution)
                return ResolutionSwitcher::SetResolutionNormal();
            // Between the two bounds nothing changes, which keeps the resolution from swinging to
            // and fro. With FPS60 an average of 35 asks for less, 58 for more, and 50 leaves it.
            const auto [tooFew, plenty] = options.FPS60 ? std::pair(40.0f, 55.0f) : std::pair(20.0f, 25.0f);
            if (const float frames = FPSCounter::I().AvgFps; frames < tooFew || frames > plenty)
                ResolutionSwitcher::AddResolution(frames > plenty, true);
        }
    }

    void Game3dTimersSystem::OnStart()
    {
        constexpr float minute = 60;

        second_ = FrameSkiper(1);
        halfMinute_ = FrameSkiper(minute / 2);
        minute_ = FrameSkiper(minute);
        artefacts_ = FrameSkiper(ArtBonusesSystem::Interval);
        // Idle time has to count from the start of the world, not from an older action.
        Times::SetLastActionNow();
        // Takes arguments of whatever number and type, so one handler fits events with different
        // signatures.
        const auto onAction = [](const auto&...) { Times::SetLastActionNow(); };
        ServerController::Game->OnUpdateCurrency.Add(this, onAction);
        GameEvents::OnHeroKillEnemy.Add(this, onAction);
        GameEvents::OnScreenChange.Add(this, onAction);
        AndroidNotificationManager::I().Init();
    }

    void Game3dTimersSystem::OnDisable()
    {
        // Undoes what AdaptResolution may have changed; in a window that function changes nothing
        // either.
        if (!ResolutionSwitcher::IsInWindow())
            ResolutionSwitcher::SetResolutionNormal();
    }

    void Game3dTimersSystem::OnFrame()
    {
        // The order here is the order of the turns. Count must stay last, as it is the divisor in
        // OnFrame; a new job before it lengthens the round by a second for the others too.
        enum EJob
        {
            Rare,
            Idle,
            Bonuses,
            Informer,
            Delivery,
            Orders,
            Count
        };

        // Stands before the early return because it has to see every frame, while the average is
        // taken once a second.
        FPSCounter::I().CountFPS();
        if (!second_.Frame() || !PlayerLinks::IsPlayer || !GameEvents::IsPlayer)
            return;
        FPSCounter::I().AverageFps();
        if (artefacts_.Frame())
            ArtBonusesSystem::I().SetBonuses();
        switch (++ticks_ % Count)
        {
        case Idle: return IdleEvents();
        case Bonuses: return ActiveBonuses();
        case Informer: return DaylikTaskInformer::I ? DaylikTaskInformer::I->ShowTaskInfo() : void();
        case Delivery: Run(DelivererController::ShowDelivery()); return;
        case Orders: return OrdersSelection::TryShow();
        // Takes the turn of Rare, the one job without a case of its own.
        default: return HalfMinute();
        }
    }

    // The world stirs around a player who does nothing.
    void Game3dTimersSystem::IdleEvents()
    {
        constexpr float bored = 10, asleep = 40, longGame = 600;

        // Two stages: from 10 idle seconds on, each turn calls CreateRandom; from 40 on, the turn
        // goes on to the dialog or the bonus as well.
        const float idle = Times::TimeFromStartup - Times::LastActionTime;
        if (idle < bored)
            return;
        TerraTriggerController::CreateRandom();
        if (idle < asleep)
            return;

        auto& account = PlayerModel::I->Player->Account;
        if (account.IsCanOpros() && Chance::Source().NextDouble() < OprosChance)
        {
            // No draw is below 0, so the dialog does not come up again unless something raises the
            // chance; later idle spells then go to the bonus.
            OprosChance = 0;
            account.LastOpros = Times::Now;
            SimulyantsSystem::I->ShowDialogOpros();
        }
        else
            ServerController::Game->SendAddBonus(EServerCommand::AwakeTimerEvent);
        // Starts the idle time afresh, so the next such event is at least another 40 seconds away.
        Times::SetLastActionNow();
        if (const auto* terra = PlayerLinks::GetTerraUnderPlayer();
            (!terra || terra->Data->ITC) && FPSCounter::I().GameTime > longGame)
            FPSCounter::I().SendStat();
    }

    void Game3dTimersSystem::ActiveBonuses()
    {
        constexpr float shieldSeconds = 4, noon = 12, midnight = 0;

        auto& bonuses = PlayerModel::I->Player->Bonuses;
        bool hasExpired = false;
        // Stop does not mean the same for each bonus: for most branches it is the end time, but
        // for PLoyalistsForce it is handed on as the level to train to.
        for (const auto& bonus : bonuses.ActiveBonuses)
        {
            const bool isOn = bonus.Stop >= Times::Now;
            if (bonus.Id == EBonus::B08RaidShield && isOn)
                PersonList::I().ThrowBack(shieldSeconds);
            else if (bonus.Id == EBonus::B16Daylight && isOn)
                HoldDayTime(noon);
            else if (bonus.Id == EBonus::B19CoverOfNight && isOn)
                HoldDayTime(midnight);
            else if (bonus.Id == EBonus::Neuyaz)
                hasExpired = !Neuyaz(bonus.Stop);
            else if (bonus.Id == EBonus::PLoyalistsForce)
                TrainCitizens(bonus.Stop);
        }
        // Waits until the loop is done, since removing entries while it walks the list could
        // invalidate its iterators.
        if (hasExpired)
            bonuses.RemoveOld();

        // A hero who enters the world or gets up again has lost it.
        if (const auto* damage = bonuses.GetActiveBonus(EBonus::ProgressDmg);
            damage && !damage->IsOver() && !PlayerLinks::PlayerPerson->FindBuff(EBuff::ProgressDamage))
            PlayerModel::I->UpdateMainPlayerBuffs(PlayerActiveBonus(*damage));
    }

    void Game3dTimersSystem::HalfMinute()
    {
        constexpr double raidChance = 0.2;
        constexpr int peaceSeconds = 300; // after a reverse attack

        // Asked on this job's turn alone, so the work starts on the first turn after the half
        // minute is up, which may be some seconds late.
        if (!halfMinute_.Frame())
            return;
        QuestPersonControlSystem::I().SpawnQuestPersons();
        TerraApostateController::SpawnApostates();
        AdaptResolution();
        const auto& model = *PlayerModel::I;
        // The chance is drawn just when the minute is up. If the minute, the draw or the 300
        // seconds of peace fails, the hero speaks instead, so a pass brings either a raid attempt
        // or a voice.
        if (minute_.Frame() && Chance::Source().NextDouble() < raidChance &&
            model.TerraPlayer->Reverse.LastEnd + peaceSeconds < Times::Now)
            SpawnSystem::I->TrySpawnMobsNearTerra();
        else
            AudioCollection::PlayHeroVoice(model.Character->HeroType);
    }
}
