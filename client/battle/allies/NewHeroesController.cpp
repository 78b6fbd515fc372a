/*
 * Plays the scene in which the beaten hero wakes again. NewHero starts Play as a routine that runs
 * across many frames: it tells what beat him, darkens the screen, clears the field, lays him on a
 * sleeping place with the captain beside him, and lets both get up before he may walk again.
 * SleepingPlaces are laid once when the player has entered and kept free every second, so that
 * Play can take one. The scene ends with the captain's dialog and some advice.
 */
#include "client/battle/allies/NewHeroesController.h"

#include "base/Records.h"
#include "client/battle/allies/NpcSpawnPointController.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/allies/SleepingPlaces.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/LastHarm.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/animation/AnimationExt.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/help/Walkthroughs.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/PlayerOptions.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/texts/InfoTexts.h"
#include "common/util/EnumsExtensions.h"
#include "platform/animation/Animator.h"
#include "platform/maths/Chance.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    RECORDS(NewHeroesController)

    namespace
    {
        constexpr Seconds Fading{1};

        void Fade(Color to)
        {
            if (UIPlayController::I)
                UIPlayController::I->FadeScreen(to, Fading.Count);
        }

        void SendEnemiesAway()
        {
            constexpr float leavingSeconds = 0.1f;

            for (const Person* enemy : PersonList::I().Enemies())
            {
                // Turrets, bosses and castle bosses stay on the field; only the other enemies with
                // a mob are sent off.
                if (!enemy || !enemy->Mob() || enemy->CurPersonRace == EPersonRace::Turret)
                    continue;
                if (const auto group = EnumsExtensions::GetGroup(enemy->Id);
                    group != EPersonGoup::Boss && group != EPersonGoup::CastleBoss)
                    enemy->Mob()->DeactivateEnemy(true, leavingSeconds);
            }
        }

        // A null figure is passed over here and in LetWalk, so the scene also plays when no
        // captain is found.
        void Pose(Person* figure, ESpecialAnimation pose)
        {
            if (figure && figure->CurAnimator)
                AnimationExt::SetAnimation(*figure->CurAnimator, pose);
        }

        void LetWalk(Person* figure, bool mayWalk)
        {
            if (figure && figure->Agent)
                figure->Agent->SetEnabled(mayWalk);
        }

        void GreetRecruit()
        {
            constexpr int dialogs = 8;

            // The count rises even when the dialog is then skipped. The old value is clamped:
            // counts of 0 and 1 both give dialog 1, 2 gives 2, and from 8 on it stays 8, which
            // also keeps the number to the single digit that the key has room for.
            const int number = std::clamp(PlayerModel::I->Character->DeathCount++, 1, dialogs);
            if (TaskMapQuestControllerSingle::IsDialogShown())
                return; // it would take the place of a scene that comes only once
            ServerController::Game->SendDialogAnswer(fmt::format("NewRecruit0{0}", number), true, EMob::Capitan,
                                                     std::nullopt);
        }

        const char* Advice()
        {
            if (LastHarm::OfFall().empty())
                return "DefeatAdviceHome";
            const auto step = PlayerModel::TutorialStep();
            const bool hasMedkit =
                TutorialOptoinsExt::IsShowUsePanel(step) && PlayerModel::I->Player->Bonuses.Count(EBonus::HealBox) > 0;
            const bool hasWeapon =
                TutorialOptoinsExt::IsEnabledAvatarChatOpener(step) && Walkthroughs::HasBetterWeapon();
            // The first match wins, so a hero with both a medkit and a better weapon is told of
            // the medkit. Medkit and weapon are mentioned only once the tutorial step has opened
            // the controls for them.
            return hasMedkit                                    ? "DefeatAdviceMedkit"
                   : PlayerModel::I->Character->IsNeedLevelup() ? "TutorAdviceLevel"
                   : hasWeapon                                  ? "TutorAdviceWeapon"
                                                                : "TutorAdviceStay";
        }
    }

    std::string NewHeroesController::Cause() const
    {
        // Read at the start of the scene and again by Explain at its end, so the record of the
        // fall has to last until then for both texts to name the same cause.
        const auto& by = LastHarm::OfFall();
        return by.empty() ? LocalText::Get("TutorFellAlone") : LocalText::Get("TutorFell", by);
    }

    // What has beaten him, and what would help.
    void NewHeroesController::Explain() const
    {
        UIPlayController::ShowNotification(Cause() + " " + LocalText::Get(Advice()), EMob::Capitan);
    }

    void NewHeroesController::OnStart()
    {
        GameEvents::DoOnPlayerEnter(this, [this] { SleepingPlaces::Lay(GetObject()); });
    }

    void NewHeroesController::OnEnable()
    {
        GameEvents::DoOnPlayerEnter(WhileOn(),
                                    [this] { Repeat(1, 1, [this] { SleepingPlaces::KeepFree(GetObject()); }); });
    }

    void NewHeroesController::NewHero()
    {
        // A second call drops the running scene and begins anew. Play switches the hero's walking
        // off at its start and on at its end, so an interrupted scene is made good by the one that
        // replaces it.
        scene_.Stop();
        scene_ = FrameLoop::Hub().Run(Play());
    }

    Routine NewHeroesController::Play()
    {
        constexpr Seconds lying{5}, gettingUp{3}, standing{2};
        constexpr float zoom = -3, leastHealth = 0.8f;

        const auto hero = PlayerLinks::PlayerPerson;
        LetWalk(hero, false);
        // A black screen alone would look like a fault. The world stands still below the words: they go before it.
        auto& words = MessageBox::I().Show(Cause() + " " + LocalText::Get("TutorWaking"), lying.Count - 1);
        words.OnOk = [] {}; // he is still striking: a tap would close it unread
        if (words.Hint)
            words.Hint->SetActive(false);
        Fade(Color::Black); // below the words: the old fight would light up when they go
        co_await lying;
        co_await Fading;

        SendEnemiesAway();
        const auto* npc = NpcSpawnPointController::GetNpc(EMob::Capitan, true);
        // Held as a Link because many waits follow, during which the captain may vanish; each
        // later use allows for null.
        const Link<Person> captain = npc ? npc->Person : nullptr;
        PlayerLinks::Detector->ClearTargets();
        SpawnSystem::I->StopBattle(true);
        co_await NextFrame{};
        if (PlayerOptions::I().ShowTarget && UIPlayController::I) // he would run off before he hears what to do
            UIPlayController::I->LeaveAutoRun();
        LetWalk(captain, false); // he may just have come

        if (CameraSystem::I)
            CameraSystem::I->Zoom(zoom, Fading.Count);
        const auto place = SleepingPlaces::Take(GetObject());
        hero->GetTransform().SetPositionAndRotation(place, {});
        hero->SetActive(true);
        // The reset comes before the lying pose, which it would otherwise undo.
        hero->CurAnimator->Reset(); // out of his death
        Pose(hero, ESpecialAnimation::Lying);
        if (captain)
        {
            // On the far side: the hero is drawn through whoever stands before him.
            const Vector3 beside{CameraSystem::I && CameraSystem::I->Camera->Forward().X < 0 ? -0.5f : 0.5f, 0, 0};
            captain->TargetsList->Clear();
            captain->GetTransform().SetPositionAndRotation(place + beside, Quaternion::Look(-beside));
        }
        // The screen is still black, so nobody sees the two being moved or the hero changing from
        // his death to the lying pose. They start to get up only after it has cleared.
        co_await Seconds{1};

        // Drawn once, between 0.8 and 1 of full health, and used twice below, so the hero ends
        // with the value that was shown.
        const float health = Chance::Source().Between(leastHealth, 1);
        hero->SetHealthCoef(health);
        PlayerLinks::PlayerOriginal->ShowHealth();
        Fade(Color::Clear);
        co_await Fading;
        Pose(captain, ESpecialAnimation::CapitanGetupCap);
        Pose(hero, ESpecialAnimation::CapitanGetupPrisoner);
        co_await gettingUp;
        PlayerLinks::PlayerOriginal->Respawn(false);
        // Set again so that whatever Respawn does to his health, he keeps the share drawn above.
        hero->SetHealthCoef(health);
        co_await standing;

        if (CameraSystem::I)
            CameraSystem::I->OnZoom(0); // back to the distance that the player has chosen
        LetWalk(hero, true);
        LetWalk(captain, true);
        GreetRecruit();
        Explain();
    }
}
