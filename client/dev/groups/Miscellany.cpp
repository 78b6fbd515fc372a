/*
 * Builds a mixed column of developer rows: switches over options and constants, server commands,
 * checks of sound, grid and notifications, a new player, and the wiping of stored preferences.
 * Miscellany() only assembles rows; the helpers above it run on a click and reach the game through
 * its singletons and static controllers. The flow to follow with care is the new player's:
 * RegisterNewPlayer starts a coroutine and moves to the lobby, and the coroutine waits for both
 * the server's answer and the lobby's controller before it logs in.
 */
#include <chrono>

#include "client/base/grid/GlobalGridController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/Fps.h"
#include "client/dev/actions/WorldActions.h"
#include "client/dev/console/Groups.h"
#include "client/dev/scenes/TestScenes.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/RegistrationController.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/services/FPSCounter.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/hud/CapsulesInformerController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/MainConstants.h"
#include "common/player/PlayerOptions.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/EServerCommand.h"
#include "common/terra/EMob.h"
#include "common/util/Util.h"
#include "platform/device/Device.h"
#include "platform/files/Credentials.h"
#include "platform/files/Preferences.h"
#include "platform/scenes/Scenes.h"
#include "platform/sound/SoundSource.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        using C = EServerCommand;

        constexpr const char* SavedRecipes = "SavedReciepts"; // the preference

        // The boss is captured by value, since the row outlives this call, and the message is
        // looked up at the click.
        Row BossNotice(EMob boss)
        {
            return Plain("ShowNotification " + NameOf(boss), Red,
                         [boss] { UIPlayController::ShowNotification(TextLocalExt::GetBossFindMessages(boss), boss); });
        }

        void PlantCellar()
        {
            // The loader takes the terra by reference, so it may only be called when there is one
            // under the player; otherwise the click does nothing.
            if (auto* terra = PlayerLinks::GetTerraUnderPlayer())
                TerrainLoader2::HuynutTravuWPodval(*terra);
        }

        // Turns the success event into a flag that a coroutine can poll. Nothing sets HasCome back
        // to false, so one object serves one registration.
        struct Answer : Subscriber
        {
            bool HasCome = false;
            void Come() { HasCome = true; }
        };

        // The lobby opens with him: who stayed logged in there would go on with his own heroes.
        Routine EnterAsNewPlayer(std::string login, std::string password)
        {
            // Lives in the coroutine's frame, so its address stays valid for the handler across
            // the co_await. The login and password are taken by value for the same reason: the
            // caller's strings are gone by the time they are used again.
            Answer made;
            // Subscribed before the request is sent, so the answer cannot come unheard.
            ServerController::Game->OnRegistretedSuccess.Add(&made, &Answer::Come);
            ServerController::Game->SendRegistration("", "", login, password, "");
            // Both conditions are needed: the login must be registered before DoLogIn uses it, and
            // ShowRegWindow needs a controller that may not exist until the lobby is up. They may
            // come true in either order.
            co_await Until{[&made] { return made.HasCome && RegistrationController::I; }};
            RegistrationController::I->ShowRegWindow(); // who was there has left
            ServerController::I->DoLogIn(login, password);
        }

        // An account of this moment. The device remembers its password, as it does for every issued one.
        void RegisterNewPlayer()
        {
            // Clicks in different milliseconds get different logins: a clock at 1700000000000 ms
            // gives "L1700000000000".
            const auto now = std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now());
            // Started on the loop's hub and not waited for, so this function goes on to open the
            // very lobby the coroutine waits for.
            FrameLoop::Hub().Run(EnterAsNewPlayer(fmt::format("L{}", now.time_since_epoch().count()), Util::GetGuid()));
            UIController::I->GoToLobby(ESubScreen::LobbyRegistration, 0.1F);
            // The key holds no player's name, so whatever the previous player left under it would
            // otherwise be found by the new one.
            Preferences::Delete(SavedRecipes);
        }

        void ForgetEverything()
        {
            // The password is kept in Credentials, apart from the preferences, so it takes a call
            // of its own.
            Preferences::DeleteAll();
            Credentials::Remove(ServerController::Password);
        }

        void PlayOnHero()
        {
            // The source is added to the hero once; later clicks reuse it and set it up again.
            // PlaysOnEnable is off so that only Play() starts the sound.
            auto& source = PlayerLinks::PlayerTransform->GetObject().GetOrAddComponent<SoundSource>();
            source.PlaysOnEnable = false;
            source.Group = "Master";
            source.Clip = AudioManager::I->GetSoundClip("Craft/InCraft/slot_module_appear", AudioManager::AudioSounds);
            source.Play();
        }

        // Both grid rows show the same _active flag and pass its opposite to show, so they differ
        // only in the function called. The flag is read at the click, not when the row is made.
        Row GridRow(const std::string& label, void (*show)(bool))
        {
            return Switch(
                label, Yellow, [] { return GlobalGridController::_active; },
                [show] { show(!GlobalGridController::_active); });
        }

        Row PathRow()
        {
            return Switch(
                "Path ", Green, [] { return PlayerOptions::I().ShowPath; },
                []
                {
                    // The option is flipped in memory first, because Save() has to store the new
                    // value.
                    PlayerOptions::I().ShowPath = !PlayerOptions::I().ShowPath;
                    PlayerOptions::I().Save();
                });
        }

        Row TutorialRow()
        {
            // Counts as on for any step below Finish, which relies on the order of ETutorialStep's
            // members. A click does not toggle it: it starts again from T01Start, whatever the
            // step was.
            return Switch(
                "Tutorial ", Blue, [] { return PlayerModel::TutorialStep() < ETutorialStep::Finish; },
                [] { CharacterCreationController::SetTutorialStep(ETutorialStep::T01Start, true); });
        }

        void TellMemory()
        {
            Log::Info("Memory is freed by its owners here: no collector has to be suspended");
        }
    }

    // Switch comes in two forms here: over a bare flag, as for NoSpells, or with a reader and a
    // click of its own, as for Sound. The capsules row tests its controller first, so a click
    // without one does nothing.
    Rows Miscellany()
    {
        // clang-format off
        return {
            Switch ("NoSpells",               Red,    MainConstants::NoSpells),
            BossNotice(EMob::BugBossSpider),
            BossNotice(EMob::EnemyBossSharp),
            Plain  ("Joistick",               Green,  [] { UIPlayController::I->NearMode(true); }),
            Plain  ("Хуйнуть траву в подвал", Green,  &PlantCellar),
            Command("Win ",                   C::Win),
            Plain  ("FPS Stat Save ",         Blue,   [] { FPSCounter::I().SendStat(); }),
            Plain  ("FPS Stat Show ",         Blue,   [] { Fps::ShowStat(); }),
            TutorialRow(),
            Plain  ("New player",             Black,  &RegisterNewPlayer),
            Plain  ("Init tests",             Black,  &InitTests),
            Plain  ("Test scene",             Black,  [] { Scenes::Load(TestScenes::Number); }),
            Command("ConnectOnline",          C::ConnectToRandomOnline),
            Command("Connect",                C::ConnectToRandom),
            Plain  ("Defeat cam test",        Black,  [] { UIObjects::Defeat()->DefaultRespawn(true); }),
            Switch ("Sound",                  Yellow, [] { return PlayerOptions::I().Sound; }, [] { UIPlayController::I->SoundOnOff(); }),
            Plain  ("RefreshBorders",         Green,  [] { GlobalMapGenerator2::I->RefreshBordres(); }),
            Plain  ("Trails on",              Green,  [] { UIImages::I->ShowTrails(); }),
            PathRow(),
            GridRow("Grid show",              &GlobalGridController::ShowGridPoints),
            GridRow("Grid reset",             &GlobalGridController::ResetGridPoints),
            Switch ("Grid Debug",             Yellow, GlobalGridController::ShowDebug),
            Plain  ("Show rewards",           Yellow, &GlobalGridController::DebugShowRewardPoints),
            Plain  ("Show capsules",          Yellow, [] { if (CapsulesInformerController::I) CapsulesInformerController::I->Show(true); }),
            Plain  ("GC",                     Grey,   &Device::FreeMemory),
            Plain  ("No GC",                  Grey,   &TellMemory),
            Plain  ("PlaySound",              Yellow, &PlayOnHero),
            Plain  ("SoundTest",              Yellow, &SetSound),
            Plain  ("ExperimentalPlaySound",  Red,    [] { AudioCollection::ExperimentalPlaySound(PlayerLinks::PlayerTransform->GetObject(), "BossBaron/BaronDeath", 0); }),
            Plain  ("PlayerPrefsDeleteAll",   Red,    &ForgetEverything),
            Plain  ("Help",                   Red,    [] { UIObjects::CommonHelper()->Show(EHelp::BuildingTurret, nullptr); }),
        };
        // clang-format on
    }
}
