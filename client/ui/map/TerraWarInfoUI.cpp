/*
 * Shows a panel on the terra beyond a border: its enemies, a strength bar that turns into the
 * boss's life, and a reverse attack from there if one is found. ShowHide picks between the panel,
 * a help text and nothing; Show fills in the enemies once per terra, while UpdateInfo moves the
 * bar on each call. The field terra_ holds the terra on show and is null once a fade-out starts,
 * which tells both the fade and the next ShowHide what to do.
 */
#include "client/ui/map/TerraWarInfoUI.h"

#include "base/Records.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSphereController.h"
#include "client/core/BossEventController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/abilities/ActionsPanelController.h"
#include "client/ui/map/AssaultInfoController.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/holding/PlayerReverseAttacks.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "platform/maths/Maths.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(TerraWarInfoUI)

    namespace
    {
        constexpr float NearlyCleared = 0.3f;

        // Once the fight has begun, those who are about to come.
        std::vector<const MobType*> KindsOf(TerraDataBehaviour& terra)
        {
            std::vector<const MobType*> kinds;
            const auto* point = terra.MadeSpawnPoint();
            // Only live spheres count here, so the list can come out empty. With TV at 1, or no
            // spawn spheres made, the terra's whole list is used.
            if (terra.Data->TV < 1 && point && !point->SpawnSpheres.empty())
            {
                for (const auto& sphere : point->SpawnSpheres)
                    if (sphere && sphere->IsActive() && sphere->IsEnabled())
                        kinds.push_back(sphere->Enemy);
                return kinds;
            }
            for (const auto& kind : terra.Enemies())
                kinds.push_back(kind.get());
            return kinds;
        }
    }

    void TerraWarInfoUI::OnWake()
    {
        Hide(true);
    }

    void TerraWarInfoUI::ShowHide(TerraDataBehaviour* current, TerraDataBehaviour* frontier)
    {
        // With no frontier near, or one the player holds, the panel goes. The help text appears
        // only when there is no frontier and the hero stands on the player's own ground.
        if (!frontier || frontier->Data->ITC)
        {
            FadeOut();
            Attack->Show(nullptr);
            return ShowHelp(!frontier && current && current->Data->ITC, false);
        }
        // In the state NotCaptured, a terra at 0.29 gets the help text, and at 0.3 still the
        // panel.
        const bool isOffLimits = frontier->State == ETerraParams::NotCaptured && frontier->Data->TV < NearlyCleared;
        ShowHelp(isOffLimits, true);
        if (isOffLimits)
        {
            FadeOut();
        }
        else
        {
            // Filling and fading in happen once per terra; repeating them on each call would
            // restart the fade from 0.
            if (terra_ != frontier)
                Show(*frontier);
            UpdateInfo(*frontier);
        }
        if (current)
            ShowReverseAttack(*current, *frontier);
    }

    void TerraWarInfoUI::Hide(bool force)
    {
        Attack->Show(nullptr);
        ShowHelp(false, false);
        FadeOut();
        // FadeOut does nothing if no terra is on show, so at start-up this line is what hides the
        // panel.
        if (force)
            Panel->SetActive(false);
    }

    void TerraWarInfoUI::FadeOut()
    {
        // Clearing terra_ here lets only the first of repeated calls start a fade.
        if (!std::exchange(terra_, nullptr))
            return;
        Utils::FadeKill(*Panel);
        Utils::Fade(*Panel, Utils::FromNow, 0, FadeSpeed, 0,
                    [self = Link(this)]
                    {
                        // A terra may have been shown during the fade; a set terra_ then means the
                        // panel must stay.
                        if (self && !self->terra_)
                            self->Panel->SetActive(false);
                    });
    }

    void TerraWarInfoUI::ShowHelp(bool show, bool nonCaptured)
    {
        TerraHelp->SetActive(show);
        if (show)
            TerraHelp->Content = nonCaptured ? TextResource::НезахватываемаяЗемля : TextResource::Захваченнаяземля;
    }

    void TerraWarInfoUI::Show(TerraDataBehaviour& terra)
    {
        terra_ = &terra;
        Panel->SetActive(true);
        Utils::FadeKill(*Panel);
        Utils::Fade(*Panel, 0, 1, FadeSpeed);
        ShowEnemies(terra);
        ShowRadar();
    }

    void TerraWarInfoUI::UpdateInfo(TerraDataBehaviour& terra)
    {
        auto& strength = terra.Data->TV;
        // This is a reference, so the clamp writes back to the terra's data, and the test for
        // exactly 0 below also holds after an overshoot.
        strength = std::max(strength, 0.0f);
        const auto* point = terra.MadeSpawnPoint();
        const bool isBoss = strength == 0 && point && point->BossState == EBossState::Spawned && point->MaxBossLife > 0;
        if (isBoss)
            SceneComponentsExt::SetActive(MonstersIco, false);
        Level->Content = isBoss ? "BOSS" : "";
        // The bar eases towards its goal by at most 2 per second, so a full swing takes half a
        // second. A boss with 150 of 600 life aims at 0.25; the test of MaxBossLife above rules
        // out a division by zero.
        Force->FillAmount = MoveTowards(Force->FillAmount, isBoss ? point->BossLife / point->MaxBossLife : strength,
                                        2 * Clock::FrameSeconds());
    }

    void TerraWarInfoUI::ShowEnemies(TerraDataBehaviour& terra)
    {
        const auto kinds = KindsOf(terra);
        SceneComponentsExt::SetActive(MonstersIco, static_cast<int>(kinds.size()));
        for (size_t i = 0; i < std::min(kinds.size(), MonstersIco.size()); ++i)
            MonstersIco[i]->Sprite = ImageExt::GetSpriteWhite(*kinds[i]);
        BossEventController::Discover(terra.Boss);
    }

    void TerraWarInfoUI::SortRewards(std::vector<ETerraReward>& rewards)
    {
        for (size_t i = 0; i < rewards.size(); ++i)
        {
            const auto reward = rewards[i];
            if (i == 1 || !EnumsExtensions::IsMain(reward))
                continue;
            // For a main reward M, [M, a, b] becomes [a, M, b]. A lone M leaves the list empty
            // after the erase, so None is put in as a filler to make index 1 valid, giving [None,
            // M].
            rewards.erase(rewards.begin() + static_cast<ptrdiff_t>(i));
            if (rewards.empty())
                rewards.push_back(ETerraReward::None);
            rewards.insert(rewards.begin() + 1, reward);
            return;
        }
    }

    void TerraWarInfoUI::ShowRewards(TerraDataBehaviour& terra)
    {
        const auto known = terra.GetRewards();
        // Sorted as a copy, which keeps the terra's own order; a None filler from SortRewards
        // hides its icon.
        auto rewards = known ? known->Rewards : std::vector<ETerraReward>{};
        SortRewards(rewards);
        for (size_t i = 0; i < RewardsIco.size(); ++i)
        {
            const bool isShown = i < rewards.size() && rewards[i] != ETerraReward::None;
            RewardsIco[i]->SetActive(isShown);
            if (isShown)
                RewardsIco[i]->Sprite = ImageExt::GetSprite(rewards[i]);
        }
    }

    void TerraWarInfoUI::ShowRadar()
    {
        if (!ActionsPanelController::I)
            return;
        ActionsPanelController::I->ShowHarvester(terra_);
        ActionsPanelController::I->ShowRadar(terra_);
    }

    void TerraWarInfoUI::ShowReverseAttack(const TerraDataBehaviour& current, const TerraDataBehaviour& frontier)
    {
        // A running attack wins over a planned one. Both ends must match, and if no attack does,
        // null is passed on to clear the display.
        for (const auto& running : ReverseAttackSystem::I->ActiveAttacks)
            if (running && running->FrontierTerra == &frontier && running->AttackedTerra == &current)
                return Attack->Show(running->Attack);
        const auto& planned = ReverseAttackSystem::AttackList().Attacks;
        const auto found = std::ranges::find_if(planned,
                                                [&](const auto& attack)
                                                {
                                                    return attack->Frontier.IsEqual(frontier.Data->GetPosition()) &&
                                                           attack->Target.IsEqual(current.Data->GetPosition());
                                                });
        Attack->Show(found == planned.end() ? nullptr : *found);
    }
}
