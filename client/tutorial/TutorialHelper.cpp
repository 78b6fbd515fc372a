/*
 * Decides when a help topic comes to the screen. Topics wait in NextHelps, and TryShowHelp takes
 * the first one when nothing is open, no wave is near and the screen is free; ShowHelp then marks
 * it in ShownHelps and runs its case. Without force that mark keeps a topic from being queued or
 * shown twice, until ComesAgain takes it away and puts the topic back in front. A walkthrough runs
 * beside this queue, one at a time.
 */
#include "client/tutorial/TutorialHelper.h"

#include <ranges>

#include "base/Enum.h"
#include "client/base/info/OrdersSelection.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/Log.h"
#include "client/tutorial/help/CameraHelperController.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/tutorial/help/HelpCases.h"
#include "client/tutorial/help/HelpOverlay.h"
#include "client/tutorial/help/Walkthroughs.h"
#include "client/ui/Attention.h"
#include "client/ui/UIObjects.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/EHelp.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/holding/ReverseAttack.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    RESETS(Run, TutorialHelper::NextHelps, TutorialHelper::OpenedHelps, TutorialHelper::ShownHelps)

    namespace
    {
        RoutineLink Walking;
        float heldBackUntil = 0; // seconds since the start
        RESETS(Run, heldBackUntil)

        // Behind the story a lesson would take the controls from him just before the fight, or in it.
        bool IsWaveNear()
        {
            constexpr int preparing = 60;

            if (PlayerModel::IsTutorial() || !ReverseAttackSystem::I || ReverseAttackSystem::IsHeld())
                return false;
            if (ReverseAttackSystem::IsUnderAttack())
                return true;
            const auto attack = ReverseAttackSystem::I->GetNearestAttak();
            // With 45 seconds left lessons wait, with 90 they may still come. A time of zero
            // counts as no attack.
            return attack && attack->Time > 0 && Times::GlobalSecondsFromNow(attack->Time) < preparing;
        }
    }

    // He has done it by himself while it waited.
    static bool IsDone(EHelp help)
    {
        const auto stands = [](EBuilding kind) { return !PlayerModel::I->GetBuildings(kind).empty(); };
        switch (help)
        {
        case EHelp::BuildingHarvester: return stands(EBuilding::TacticHarvester);
        case EHelp::BuildingPlant: return stands(EBuilding::TacticPlant);
        case EHelp::BuildingTeplica: return stands(EBuilding::STeplica);
        case EHelp::Outpost: return stands(EBuilding::TacticOutpost);
        case EHelp::Avatar: return !PlayerModel::I->Character->IsNeedLevelup();
        case EHelp::TakeWeaponForce: return !Walkthroughs::HasBetterWeapon();
        case EHelp::EquipArmor: // it would lead him back to the prisoner's suit
        {
            const auto& worn = PlayerModel::I->Character->Equipment->Armor;
            return (worn && !worn->IsPrisoner()) || !Walkthroughs::HasArmor();
        }
        case EHelp::Delivery: return !PlayerModel::IsTutorial() && !OrdersSelection::IsDelyverySlot();
        default: return false;
        }
    }

    void TutorialHelper::ShowHelp(EHelp help, bool force)
    {
        // Taken from the queue before the mark is tested, so a topic shown directly doesn't come a
        // second time from there. The topic is a copy, so TryShowHelp may pass the very element
        // that is erased.
        if (const auto waiting = std::ranges::find(NextHelps, help); waiting != NextHelps.end())
            NextHelps.erase(waiting);
        if (!ShownHelps.emplace(help, 0).second && !force)
            return;
        if (const auto* show = HelpCases::Find(help))
            (*show)(help);
        else
            Log::Error("Не реализовано условие помощи: " + NameOf(help), EColor::Dialog);
    }

    void TutorialHelper::ShowHelpDelay(EHelp help)
    {
        // The chapters ask at every tick.
        if (!ShownHelps.contains(help) && std::ranges::find(NextHelps, help) == NextHelps.end())
            NextHelps.push_back(help);
    }

    void TutorialHelper::ShowHelpNext(EHelp help)
    {
        // With A, B, C waiting, a call for C gives C, A, B. One already shown leaves the queue and
        // doesn't return.
        std::erase(NextHelps, help);
        if (!ShownHelps.contains(help))
            NextHelps.insert(NextHelps.begin(), help);
    }

    void TutorialHelper::TryShowHelp()
    {
        constexpr float pause = 0.5F;

        std::erase_if(NextHelps, &IsDone);
        if (NextHelps.empty())
            return;
        if (InProcess())
        {
            // A hint that was destroyed without calling Closed would block the queue for good;
            // once it is swept out here, the next call can go on.
            RemoveDead(OpenedHelps);
            return;
        }
        if (!Attention::MayCome(EGuest::Lesson) || IsWaveNear())
            return;
        // The first topic is looked up when the pause is over, not now: meanwhile the queue may
        // have been emptied or another topic put in front.
        Dock::SetDelay(Ownerless, pause,
                       []
                       {
                           if (!NextHelps.empty() && Attention::MayCome(EGuest::Lesson)) // he may have opened a window
                               ShowHelp(NextHelps.front(), false);
                       });
    }

    void TutorialHelper::PutOff()
    {
        // Hints gives a copy of the list, so a hint may take itself out of OpenedHelps while this
        // runs.
        for (const auto& hint : Hints() | std::views::reverse) // each comes again before those of the one after it
            hint->PutOff();
    }

    void TutorialHelper::ComesAgain(EHelp help)
    {
        if (help == EHelp::BattleClose) // the battle that it spoke of is over
            return;
        // The mark must go, or ShowHelp would refuse the topic. Where there was none nothing is
        // queued, so a second call adds no duplicate.
        if (ShownHelps.erase(help) > 0)
            NextHelps.insert(NextHelps.begin(), help);
    }

    void TutorialHelper::HoldBack(float seconds)
    {
        // The last call counts, even a shorter one: 10 seconds asked at 100 hold until 110, but 2
        // asked at 101 make it 103.
        heldBackUntil = Times::TimeFromStartup + seconds;
    }

    bool TutorialHelper::IsHeldBack()
    {
        return Times::TimeFromStartup < heldBackUntil;
    }

    void TutorialHelper::Walk(Routine walkthrough)
    {
        constexpr float untilFirstRing = 2;

        HoldBack(untilFirstRing); // the next lesson would come beside it
        Walking.Stop();
        Walking = FrameLoop::Hub().Run(std::move(walkthrough));
    }

    void TutorialHelper::Clear()
    {
        NextHelps.clear();
        ShownHelps.clear();
    }

    Link<CommonHelperController> TutorialHelper::CommonHelper()
    {
        return UIObjects::CommonHelper();
    }

    Link<CameraHelperController> TutorialHelper::CameraHelper()
    {
        return UIObjects::CameraHelper();
    }

    Link<CircleHelperController> TutorialHelper::CircleHelper()
    {
        return UIObjects::NewCircleHelper();
    }

    void TutorialHelper::HealCapitan()
    {
        // Started outside Walk, so it neither stops a walkthrough that is running nor is stopped
        // by the next.
        FrameLoop::Hub().Run(Walkthroughs::HealCapitan());
    }
}
