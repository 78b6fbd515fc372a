// What the desktop tells a player who has closed the game.

#include <algorithm>
#include <filesystem>

#include <sys/wait.h>
#include <unistd.h>

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/services/AndroidNotificationManager.h"
#include "client/ui/LocalText.h"
#include "common/player/TimesTable.h"
#include "common/terra/holding/PlayerDrons.h"
#include "platform/files/Folders.h"
#include "platform/services/Notifications.h"
#include "roads/BattleRoad.h"
#include "roads/DesktopBus.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Adds to the common road the one step these tests need: starting the process that
        // delivers reminders once the game is closed.
        class ReminderRoadTest : public WorldRoad
        {
        protected:
            // What the game begins when it ends; it goes with the last reminder.
            void StayBehind() const
            {
                // The game's program is looked up beside the running test program, so both must be
                // built into the same folder.
                const auto program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("trelvane");
                const auto process = ::fork();
                // The child becomes the game's program. If that fails, it leaves at once with 127
                // instead of going on as a second copy of the tests, and the parent sees a status
                // other than 0.
                if (process == 0)
                {
                    ::execl(program.c_str(), program.c_str(), Notifications::StaySwitch, DataFolder().c_str(), nullptr);
                    ::_exit(127);
                }
                // Starts as a failure, so a wait that brings no status cannot pass. The wait lasts
                // until the process has ended, so callers can check what was shown without waiting
                // themselves.
                int status = 1;
                ::waitpid(process, &status, 0);
                EXPECT_EQ(status, 0);
            }
        };

        // Wall-clock time in whole seconds, the scale on which a notification's Due is compared
        // here.
        int64_t ClockTime()
        {
            return std::time(nullptr);
        }

        // Looks up a reminder by the key of its title, translated first so that it works in the
        // language of the run. The result points into the caller's list and is good only while
        // that list lives unchanged; it is null when nothing matches.
        const Notification* Find(const std::vector<Notification>& waiting, const char* title)
        {
            const auto found = std::ranges::find(waiting, LocalText::Get(title), &Notification::Title);
            return found == waiting.end() ? nullptr : &*found;
        }
    }

    TEST_P(ReminderRoadTest, AShipAndAWorkshopCallHimBack)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                Calm(profile);
                // The ship's wait is counted from this moment; the landing expected below is this
                // T plus the transport ship's wait.
                AddBuilding(profile, EBuilding::TransportShip, 0, -12).T = Times::Now;
                auto& holding = profile.Map->EditHolding();
                holding.Drons.DronYellow().Open = true;
                holding.Slots.Slots.front()->Delivery = 2;
                profile.Player->AddMoney(ECurrency::Gold, 50'000, ECurrencySource::None);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const DesktopBus desktop;
                ServerController::Game->SendOrderDrons(ECurrency::DronYellow, 3);
                const auto& slots = PlayerModel::I->TerraPlayer->Slots;
                // The order counts only once the server's answer has reached the player's slots.
                // Before that there is no Order whose Finish could be compared.
                player.AwaitServer([&] { return slots.Slots.front()->HasOrder(); });
                const auto waiting = Notifications::Waiting();
                ASSERT_EQ(waiting.size(), 2U);
                const auto *ship = Find(waiting, "NotifyShip"), *workshop = Find(waiting, "NotifySlots");
                ASSERT_TRUE(ship && workshop);
                const auto landing =
                    PlayerModel::I->GetBuildings(EBuilding::TransportShip).front()->T + Times::TitanTransportShipWait;
                // Both sides are seconds from now. The margin of 3 covers the rounding to whole
                // seconds and the time that passes between the two readings.
                const auto dueIn = [](const Notification& one) { return static_cast<double>(one.Due - ClockTime()); };
                EXPECT_NEAR(dueIn(*ship), Times::GlobalSecondsFromNow(landing), 3);
                EXPECT_NEAR(dueIn(*workshop), Times::GlobalSecondsFromNow(slots.Slots.front()->Order->Finish), 3);

                // While the game runs, it shows what is due itself.
                AndroidNotificationManager::SendNotification();
                // A copy, because the welcome leaves the waiting list once it is shown. It is
                // taken from the end of the list, and the check of its text below proves that it
                // was the right one.
                const auto welcome = Notifications::Waiting().back();
                player.Await("the welcome", [&] { return desktop.Shown(welcome.Title, welcome.Text) > 0; });
                EXPECT_GE(desktop.Shown(welcome.Title, welcome.Text), welcome.Due);
                EXPECT_EQ(welcome.Text, LocalText::Get("NotifyWelcome"));
                // Only the welcome is used up; the reminders of the ship and the workshop must
                // remain for the second half of the test.
                EXPECT_EQ(Notifications::Waiting().size(), 2U);
            }));

        // The hours until then pass in seconds. The process that the game leaves behind does the rest.
        Folders::SetData(DataFolder());
        auto reminders = Notifications::Waiting();
        ASSERT_EQ(reminders.size(), 2U);
        std::ranges::sort(reminders, {}, &Notification::Due);
        // The old entries go first. Left in place, their distant due times would keep the process
        // behind the game waiting for hours.
        Notifications::CancelAll();
        for (size_t i = 0; i < reminders.size(); ++i)
        {
            // Sorting keeps their order: the first falls due 2 seconds from now, the second after
            // 4.
            reminders[i].Due = ClockTime() + 2 + 2 * static_cast<int64_t>(i);
            Notifications::Add(reminders[i]);
        }
        Folders::SetData("");
        // Must be listening before the process starts, or the reminders would go by unrecorded.
        const DesktopBus desktop;
        StayBehind();
        for (const auto& reminder : reminders)
            EXPECT_GE(desktop.Shown(reminder.Title, reminder.Text), reminder.Due) << desktop.Calls();
    }

    WALK(ReminderRoadTest, Twice)
}
