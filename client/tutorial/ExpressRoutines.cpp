/*
 * Leads a beginner through his first tasks, buildings, attacks, the ship, flags and the titan,
 * with rings, a guide's target and remarks. The routines are coroutines that poll, often once a
 * second, and test again after a wait, because a battle, a window or another land may have taken
 * away what they pointed at. The longest way starts in ShowStartDayliks: TryShowDaylikCircle finds
 * a citizen with a task, then PointAtRock or LeadToBuilding takes over. Several of them write the
 * same target and NoHelpButtons of DaylikTaskInformer, and they ask Attention whether their turn
 * has come.
 */
#include "client/base/buildings/BuildingExt.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/base/grid/GridCell.h"
#include "client/base/info/OrdersSelection.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/windows/BuildButtonsController.h"
#include "client/base/windows/BuildQuickController.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/DaylikTaskList.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/socialmap/titan/TitanController.h"
#include "client/socialmap/titan/TitanRatingController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/ExpressTutor.h"
#include "client/tutorial/HandHelp.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/HelpPointers.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/FloatRegistry.h"
#include "client/ui/floats/FloatSelectionController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/progress/Beginner.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/ETerraObject.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "platform/device/Screen.h"
#include "platform/interface/Interface.h"
#include "platform/navigation/NavAgent.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    using namespace HelpPointers;

    namespace
    {
        using Tutor = ETutorialExpress;

        // What he has accepted comes first.
        Ref<Daylik> FindStartTask()
        {
            Ref<Daylik> first;
            if (const auto& dayliks = PlayerModel::I->TerraPlayer->Dayliks)
                for (const auto& daylik : dayliks->Dayliks)
                    if (daylik->Id == ETask::Destroy || daylik->Id == ETask::Building)
                    {
                        // An accepted task that is still unfinished wins wherever it stands in the
                        // list. With a Destroy not yet accepted before an accepted Building, the
                        // Building is returned; without an accepted one it is the first of either
                        // kind, to be fetched or handed in.
                        if (daylik->IsTaked() && !ServerComponentsExt::CanComplete(*daylik))
                            return daylik;
                        first = first ? first : daylik;
                    }
            return first;
        }

        // New ones come again and again: there would always be another to lead him to.
        bool HasDoneSuchTasks()
        {
            constexpr int enough = 2;

            const auto isSuch = [](const DaylikHistory& done)
            { return done.Id == ETask::Destroy || done.Id == ETask::Building; };
            const auto& dayliks = PlayerModel::I->TerraPlayer->Dayliks;
            // Both kinds count together: one of each is enough, and so are two of the same.
            return dayliks && std::ranges::count_if(dayliks->CompletedDayliks, isSuch) >= enough;
        }

        // A question that runs away is hard to tap. In a fight he is needed.
        void StandUntilAnswered(Person& who)
        {
            const Link<FloatSelectionController> question =
                UIImages::I ? FloatRegistry::Find(UIImages::I->FloatSelections, who.GetTransform()) : nullptr;
            // An agent that is off already is left alone. So a repeated call while he stands adds
            // no second wait, and nobody is set walking who had been stopped for another reason.
            if (!question || !who.Agent || !who.Agent->IsEnabled())
                return;
            who.Agent->SetEnabled(false);
            // A battle frees him even with the question still open. The links are tested again at
            // the end, since he may have died or gone meanwhile.
            Dock::DoWhen(
                Ownerless, [question] { return !question || PlayerLinks::IsBattle; },
                [who = Link(&who)]
                {
                    if (who && who->Agent && !who->IsDead())
                        who->Agent->SetEnabled(true);
                });
        }

        // Takes plain pointers and links alike; one that is null or dead counts as not shown.
        bool IsShown(const auto& part)
        {
            return part && part->IsActive();
        }
    }

    // Again after each battle or defeat that takes the ring away, until he has tapped it. All that waits for a free
    // screen comes between two of them.
    Routine ExpressTutor::PointUntilTapped(Link<Object> target, std::function<bool()> isTime)
    {
        constexpr Seconds rest{60};
        constexpr float shown = 10;

        // Shared with the ring's callback, which may run while this routine is suspended, or after
        // it has ended.
        const auto isTapped = std::make_shared<bool>(false);
        while (target && !*isTapped)
        {
            co_await Until{[=] { return !target || isTime(); }};
            if (!target)
                co_return;
            const auto ring = TutorialHelper::CircleHelper();
            // The callback tells a tap from a ring that was merely taken away. It does not count
            // when the target itself is switched on but still not active, as under a hidden
            // parent; then the ring comes again.
            ring->Show(*target, // one whose control the autopilot has hidden ends without a tap
                       [target, isTapped] { *isTapped = target->IsActive() || !target->IsActiveSelf(); });
            const float latest = Times::TimeFromStartup + shown;
            co_await Until{[=] { return *isTapped || !ring || Times::TimeFromStartup > latest; }};
            // A ring that something else took away skips the rest and returns at the next good
            // moment. One that was ignored is removed after 10 seconds and rests for 60: shown at
            // 100, it goes at 110 and comes back at 170 at the earliest.
            if (*isTapped || !ring)
                continue;
            ring->DestroyObject();
            co_await rest;
        }
    }

    // ---- the first tasks ----

    Routine ExpressTutor::ShowStartDayliks()
    {
        constexpr Seconds pause{5};
        constexpr int saidEvery = 8;

        int seconds = 0;
        co_await pause;
        while (true)
        {
            co_await Seconds{1};
            // Leaves without TutorOk, so the lesson is not marked as given.
            if (!PlayerLinks::IsPlayer) // the next land has other tasks
                co_return;
            const auto task = FindStartTask();
            // Reset in each round, because PointAtRock sets it and the task may have been finished
            // or replaced since.
            DaylikTaskInformer::NoHelpButtons = false;
            if (!task || HasDoneSuchTasks()) // without being led
            {
                TutorOk(Tutor::Daylik);
                co_return;
            }
            if (!task->IsTaked() || ServerComponentsExt::CanComplete(*task))
            {
                // Wider than the task found above: a citizen with another task to accept or hand
                // in will do, so the nearest of them can be shown.
                const auto isDue = [](const Daylik& other)
                {
                    return (other.Id == ETask::Destroy || other.Id == ETask::Building) &&
                           (!other.IsTaked() || ServerComponentsExt::CanComplete(other));
                };
                // Citizens walk: each second may be the one in which he is seen.
                if (TryShowDaylikCircle(isDue))
                    PlayerLinks::ShowReplicaSystem(LocalText::Get("TutorRing"));
                else if (++seconds % saidEvery == 0 && Attention::MayCome(EGuest::Reminder))
                    PlayerLinks::ShowReplicaSystem(LocalText::Get("TutorTalk"));
            }
            else if (task->Id == ETask::Building)
            {
                // Marks the lesson as given itself, once the first building stands, so this
                // routine just ends after it.
                co_await LeadToBuilding(task);
                co_return;
            }
            else
            {
                // What Type means depends on the task: a kind of terrain object here, a kind of
                // building in LeadToBuilding.
                PointAtRock(static_cast<ETerraObject>(task->FirstTask().Type));
                co_await pause;
            }
        }
    }

    void ExpressTutor::PointAtRock(ETerraObject kind)
    {
        constexpr Vector3 besideBase{5, 0, 0};

        DaylikTaskInformer::NoHelpButtons = true;
        const auto landing = PlayerModel::I->Landing();
        // Distances are measured from a point beside the landing place, not from the hero, so the
        // choice does not change as he walks about.
        const auto point = ServerComponentsExt::GetPosition(*landing) + besideBase;
        const auto* terra = ServerComponentsExt::GetTerra(point);
        const auto rocks = terra ? terra->GetDestroyes(kind) : std::vector<MeshRenderer*>{};
        const auto nearest = std::ranges::min_element(rocks, {}, [point](const auto* rock)
                                                      { return Vector3::Distance(rock->Box().Center, point); });
        // Without such a rock on this land, or without the informer, nothing is pointed at;
        // ShowStartDayliks tries again in its next round.
        if (nearest == rocks.end() || !DaylikTaskInformer::I)
            return;
        DaylikTaskInformer::I->SetActiveTaskTargetToPos((*nearest)->Box().Center, &(*nearest)->GetObject());
        HandHelp::I().Show((*nearest)->GetTransform());
    }

    // One way through the menu. A battle, a defeat or a window of his own may take him from it.
    Routine ExpressTutor::LeadThroughMenu(EBuilding kind)
    {
        // A reference to the static itself, so the lambdas below see it become null when the play
        // screen goes. They use it without a test, and whoever calls them has to test it first.
        const auto& screen = UIPlayController::I;
        // Waits for the next stage, but gives up when a building of this kind exists or the screen
        // is free for a lesson, which means that he has left the menu. Because it also ends
        // without success, each stage is tested again after it.
        const auto reach = [kind](auto isThere)
        {
            return Until{[=]
                         {
                             return (screen && isThere()) || !PlayerModel::I->GetBuildings(kind).empty() ||
                                    Attention::MayCome(EGuest::Lesson);
                         }};
        };
        const auto hasMenu = [] { return IsShown(screen->CategoryButtonsGroup); };
        const auto hasList = []
        {
            // The list counts only when it has slid into place and has entries to point at.
            return screen->SubCategories->LocalPosition().X < 1 && screen->BuildQuick &&
                   screen->BuildQuick->Root->ChildCount() > 0;
        };
        const auto hasGhost = []
        {
            const auto* dummy = CapsuleManager::I ? CapsuleManager::I->Dummy() : nullptr;
            return dummy && dummy->IsActive();
        };

        co_await Until{[]
                       { return screen && IsShown(screen->ShowShopsButton) && Attention::MayCome(EGuest::Guidance); }};
        // With the menu open already there is nothing to tap first.
        if (!hasMenu())
            Circle(ObjectOf(screen->ShowShopsButton), EHelp::None);
        co_await reach(hasMenu);
        if (!screen || !hasMenu())
            co_return;
        screen->ShowShops(true); // he may have unfolded the row that hides it
        Circle(screen->BuildingsButton, EHelp::None, [] { screen->ShowShopWithCategory(ESubScreen::OuterRestore); });
        co_await reach(hasList);
        if (!screen || !hasList())
            co_return;
        TutorialHelper::ShowBuildHelpInner(kind);
        co_await reach(hasGhost);
        if (!screen || !hasGhost())
            co_return;
        co_await Seconds{1};
        if (screen)
            Circle(ObjectOf(screen->BuildButtons->OkBtn), EHelp::None);
        // No further stage: this ends when the building stands or he has left the menu.
        // LeadToBuilding tells the two apart and starts over in the second case.
        co_await reach([] { return false; });
    }

    Routine ExpressTutor::LeadToBuilding(Ref<Daylik> task)
    {
        const auto& screen = UIPlayController::I;
        const auto kind = static_cast<EBuilding>(task->FirstTask().Type);
        // Each pass is one whole way through the menu, repeated until the first building of this
        // kind exists; if he has one already, the lesson is skipped.
        while (PlayerModel::I->GetBuildings(kind).empty())
            co_await LeadThroughMenu(kind);
        DaylikTaskInformer::NoHelpButtons = false;
        // Marked now and not at the end: the rest only helps with further pieces, and he may break
        // it off.
        TutorOk(Tutor::Daylik);
        co_await Seconds{1};

        // Looked up by number each time instead of keeping the task, which may be gone from the
        // list by then. Gone counts as done.
        const auto isDone = [n = task->N]
        {
            const auto quest = PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(n);
            return !quest || ServerComponentsExt::CanComplete(*quest);
        };
        const auto count = [kind] { return PlayerModel::I->GetBuildings(kind).size(); };
        // Starts at 0 although one piece stands, so a wall gets its second ghost. With 1 standing,
        // 1 > 0 places a ghost and built becomes 1; if he confirms, 2 > 1 brings another, and if
        // he cancels, 1 <= 1 ends the loop.
        for (size_t built = 0; screen && !isDone();)
        {
            // The ghost of the next one stands there already, but that of a wall goes with it.
            if (!IsShown(screen->BuildButtons))
            {
                if (!EnumsExtensions::IsWall(kind) || count() <= built) // he has had enough
                    break;
                CapsuleManager::I->SetNewCapsule(kind);
            }
            built = count();
            Circle(ObjectOf(screen->BuildButtons->OkBtn), EHelp::None);
            co_await Until{[=] { return !screen || !IsShown(screen->BuildButtons) || count() > built || isDone(); }};
            co_await Seconds{1};
        }
        const auto backToLand = []
        {
            screen->SetNormalMode();
            screen->SetCameraMode(PlayerOptions::I().CameraMode); // as it was before he built
            screen->ShowShops(false);                             // the menu covers half of an upright screen
        };
        if (screen && IsShown(screen->CenterCloseButton)) // it stays until he has tapped there
            Circle(screen->CenterCloseButton, EHelp::None,
                   [backToLand]
                   {
                       // The ghost is cancelled before the mode changes back.
                       if (IsShown(screen->BuildButtons)) // the next one would follow
                           screen->BuildButtons->CancelBtn->OnClick();
                       backToLand();
                   });
        else if (screen)
            backToLand();
    }

    // ---- attacks, the ship and flags ----

    Routine ExpressTutor::WaitAttack()
    {
        constexpr int postponed = 60, asking = 5;
        constexpr int patience = 900; // after which he is asked whatever he does
        constexpr int arrival = 90;   // the captain comes out of the capsule sooner, where he comes at all

        const auto& model = *PlayerModel::I;
        // A pass takes a second, so second and absent are times. The captain's return sets absent
        // back to 0.
        for (int second = 0, absent = 0; model.TerraPlayer->Reverse.Total < Beginner::AnnouncedWaves; ++second)
        {
            const auto* captain = QuestPersonControlSystem::I().GetQuestPerson(EMob::Capitan);
            // The last attack is not asked about, nor any once the captain has been missing for
            // more than 90 seconds.
            absent = captain ? 0 : absent + 1;
            // One that nobody asks about comes by itself: the last, and any on a land without a captain.
            const bool isAsked = ReverseAttackSystem::AttackList().Attacks.size() > 1 && absent <= arrival;
            // While he has first tasks the attacks wait without a question. If there is no
            // captain, that ends after 900 seconds.
            const bool isLed = Beginner::HasFirstTasks(*model.Player) && (captain || second <= patience);
            // With neither captain nor first tasks, absent reaches 91 in the pass where second is
            // 90, and the attacks are released to come by themselves.
            isAsked || isLed ? ReverseAttackSystem::Hold() : ReverseAttackSystem::Release();
            if (ReverseAttackSystem::I && ReverseAttackSystem::IsHeld())
            {
                // Set back to 60 in each pass, so the countdown cannot run out while the attacks
                // are held.
                ReverseAttackSystem::I->SetTimeToAll(postponed);
                // He is asked every fifth second if Attention allows. With first tasks still open
                // the question starts after patience: 900 is not yet enough, so 905 is the first.
                if (second % asking == 0 && isAsked && captain && (!isLed || second > patience) &&
                    Attention::MayCome(EGuest::AttackQuestion))
                {
                    // While he is led, the guide's target belongs to his tasks and is left to
                    // them.
                    if (!isLed) // he may be out of sight
                        DaylikTaskInformer::ActiveTaskTarget = &captain->GetTransform();
                    OrdersSelection::ShowStartBattle(captain->GetTransform());
                    StandUntilAnswered(*captain->Person);
                }
            }
            co_await Seconds{1};
        }
        // The hold is not tied to this routine and would outlast it.
        ReverseAttackSystem::Release();
    }

    Routine ExpressTutor::WaitShip()
    {
        while (true)
        {
            co_await Seconds{5};
            const auto ships = PlayerModel::I->GetBuildings(EBuilding::TransportShip);
            // Only the first ship is looked at, and it has to be in operation: one still being
            // built does not count.
            if (ships.empty() || ships.front()->State != EBuildingState::On)
                continue;
            TutorOkAddReplika(Tutor::Sessoin2, false);
            co_return;
        }
    }

    // The list is taken by value, because the coroutine outlives the call and strikes out dead
    // cells as it goes. It gives up after 200 passes, a little over three minutes.
    Routine ExpressTutor::ShowPath(std::vector<Link<GridCell>> cells)
    {
        constexpr int passes = 200;

        for (int i = 0; i < passes; ++i)
        {
            co_await Seconds{1};
            RemoveDead(cells);
            if (cells.empty() || !PlayerLinks::IsPlayer || TerraDataBehaviour::IsTerraLimit())
                co_return;
            // Chosen afresh each second, so the guide turns to another flag when he comes nearer
            // to that one. If the nearest shows no effect, the former target stays.
            const auto nearest = std::ranges::min_element(cells, {}, [](const auto& cell)
                                                          { return PlayerLinks::GetDistance(cell->Center); });
            if (IsShown((*nearest)->Effect))
                DaylikTaskInformer::ActiveTaskTarget = &(*nearest)->Effect->GetTransform();
        }
    }

    // ---- the titan ----

    Routine ExpressTutor::ShowTitan()
    {
        co_await Until{[] { return SocialMapUIController::I && IsShown(SocialMapUIController::I->ButtonTitan); }};
        Circle(ObjectOf(SocialMapUIController::I->ButtonTitan), EHelp::None);
        // The first entry with a button that can be pressed, or null while the window or its list
        // is not there yet. It is asked again for the ring instead of keeping an earlier pointer.
        const auto part = []() -> Object*
        {
            const auto window = UIObjects::Loaded<TitanRatingController>();
            if (window && window->Titan)
                for (const auto& item : window->Titan->Users.Instances)
                    if (item && IsShown(item->SelectButton) && item->SelectButton->IsEnabled())
                        return &item->SelectButton->GetObject();
            return nullptr;
        };
        co_await Until{[part] { return part() != nullptr; }};
        Circle(part(), EHelp::None);
        UIObjects::NotificationPerson()->MakeRoom(); // he would cover some of them, and says it again afterwards
        // From here on a change of screen no longer calls OnScreen on this object.
        GameEvents::OnScreenChange.Remove(this, &ExpressTutor::OnScreen);
        TutorOk(Tutor::Titan);
    }

    // The player shall not leave the page before the captain has finished.
    Routine ExpressTutor::ButtonBlock(Link<Object> button)
    {
        const auto set = [button](bool isOn)
        {
            if (auto* control = button ? button->GetComponent<Button>() : nullptr)
                control->SetInteractable(isOn);
        };
        // Locked again every half second, so it does not stay open for long if something else
        // unlocks it meanwhile. After the last word it opens within half a second; if he is silent
        // from the start, at once.
        while (UIObjects::NotificationPerson()->IsHeard())
        {
            set(false);
            co_await Seconds{0.5F};
        }
        set(true);
    }

    // ---- citizens with tasks ----

    void ExpressTutor::ShowDaylik(DaylikTest test)
    {
        // A static coroutine with the test as its parameter, which is kept in the coroutine's
        // frame. The captures of a coroutine lambda would be lost with the lambda itself.
        struct Waiting
        {
            static Routine Show(DaylikTest test)
            {
                co_await UIController::WaitInGame();
                while (!TryShowDaylikCircle(test))
                    co_await Seconds{1};
                // Given as soon as a ring has been shown, whether or not he taps it.
                I().TutorOk(Tutor::Daylik);
            }
        };
        Attention::Await(EGuest::Window, [test = std::move(test)] { FrameLoop::Hub().Run(Waiting::Show(test)); });
    }

    namespace
    {
        struct Giver
        {
            SimulyantProfile* Who;
            Button* Sign; // none while he cannot be seen
        };

        Button* SignOver(const SimulyantProfile& citizen)
        {
            constexpr float border = 0.08F; // of the shorter side

            auto* place = const_cast<Transform*>(&citizen.GetTransform());
            const auto* image = UIImages::I->GetImage(*place);
            auto* sign = image ? image->GetComponent<Button>() : nullptr;
            // The image over the citizen goes first; the list of tasks is asked only when that has
            // no button.
            if (const auto list = UIImages::I->TaskLists.find(place);
                !sign && list != UIImages::I->TaskLists.end() && list->second)
                sign = list->second->GetComponent<Button>();
            if (!sign || !sign->IsActive())
                return nullptr;
            // Behind a panel of the screen, or another's sign, the ring would seem to mean that.
            const auto pixel = UIImages::PixelOf(*sign);
            // Whatever a touch at the sign's middle would meet decides. If it does not belong to
            // the sign, the sign counts as covered; nothing there counts as free.
            const auto* touched = Interface::Current().At(pixel);
            const bool isCovered = touched && !touched->GetObject().IsBelow(sign->GetObject());
            const auto screen = Screen::Size();
            // On a screen of 1920 by 1080 the border is 0.08 * 1080, about 86 pixels, and a sign
            // within it counts as unseen.
            const float edge = border * static_cast<float>(std::min(screen.Width, screen.Height));
            return !isCovered && CameraSystem::IsInScreenUI(pixel, edge) ? sign : nullptr;
        }

        // Of several the nearest who can be seen.
        Giver FindGiver(const ExpressTutor::DaylikTest& test)
        {
            SimulyantProfile* first = nullptr;
            Giver nearest{};
            float least = std::numeric_limits<float>::infinity();
            for (const auto& citizen : SimulyantsSystem::I->Simulyants)
            {
                if (!citizen || !citizen->Daylik || !test(*citizen->Daylik))
                    continue;
                first = first ? first : citizen.Get();
                const float way = PlayerLinks::GetDistance(*citizen);
                // SignOver is asked only for one who is nearer than the best so far. With one
                // hidden at 12, one seen at 20 and one seen at 9, the last is chosen.
                if (auto* sign = way < least ? SignOver(*citizen) : nullptr)
                {
                    nearest = {citizen, sign};
                    least = way;
                }
            }
            // If no sign can be seen, the first match in the list is returned without one, so that
            // the guide can still lead to him. Both are null when nobody matches.
            return nearest.Sign ? nearest : Giver{first, nullptr};
        }

        // A ring that was left alone closes, too, and then there is no dialog.
        void LeadThroughDialog()
        {
            constexpr float untilDialog = 3;

            const float latest = Times::TimeFromStartup + untilDialog;
            Dock::DoWhen(
                Ownerless,
                [latest] { return IsShown(TaskMapQuestControllerSingle::I) || Times::TimeFromStartup > latest; },
                []
                {
                    // The wait also ends after 3 seconds without a dialog, so the panel is tested
                    // again.
                    if (!IsShown(TaskMapQuestControllerSingle::I))
                        return;
                    const auto& panel = *TaskMapQuestControllerSingle::I;
                    for (const auto& next : {panel.LeftDialogButton, panel.NextDialogButton})
                        if (IsShown(next))
                            Circle(ObjectOf(next), EHelp::None);
                });
        }

        // Who runs away with his sign is hard to tap.
        void StandUntilTapped(SimulyantProfile& citizen, const Link<CircleHelperController>& ring)
        {
            // Freed when the ring is gone for whatever reason, so an ignored ring does not hold
            // him for good.
            citizen.BlockMove(true);
            Dock::DoWhen(
                Ownerless, [ring] { return !ring; },
                [citizen = Link(&citizen)]
                {
                    if (citizen)
                        citizen->BlockMove(false);
                });
        }
    }

    // True only when a ring was put up; callers repeat it each second until then.
    bool ExpressTutor::TryShowDaylikCircle(const DaylikTest& test)
    {
        if (!SimulyantsSystem::I || !UIImages::I)
            return false;
        const auto [giver, sign] = FindGiver(test);
        if (!giver)
            return false;
        // Set before the last tests, so the guide leads to him even when this returns false
        // because his sign is out of sight or the screen is taken.
        DaylikTaskInformer::ActiveTaskTarget = &giver->GetTransform();
        if (!sign || !Attention::MayCome(EGuest::Sign))
            return false;

        const auto ring = TutorialHelper::CircleHelper();
        ring->SetNotBlocking(true);
        ring->Show(*sign,
                   [task = giver->Daylik]
                   {
                       // Judged at the moment of the tap: only a task that cannot be handed in yet
                       // is followed by rings on the dialog's buttons.
                       if (!ServerComponentsExt::CanComplete(*task))
                           LeadThroughDialog();
                   });
        if (!giver->Bagage)
            StandUntilTapped(*giver, ring);
        return true;
    }
}
