#include "roads/Newcomer.h"

#include <chrono>
#include <thread>

#include "ErrorWatch.h"
#include "client/base/grid/GridCell.h"
#include "client/base/landing/FloatButtonController.h"
#include "client/base/windows/BuildButtonsController.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/LastHarm.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/chat/growth/LevelupTakeController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/craft/rules/Board.h"
#include "client/craft/session/CraftController.h"
#include "client/lobby/rewards/LootBoxController.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/ProgressTreeBonusOpenController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/cards/DaylikController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CameraHelperController.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/tutorial/skip/TutorialSkipController.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/abilities/ActionsPanelController.h"
#include "client/ui/abilities/UseAbilityController.h"
#include "client/ui/floats/FloatSelectionController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/hud/TerraUIConquestController.h"
#include "client/ui/widgets/TextButtonController.h"
#include "client/ui/windows/LootgetController.h"
#include "client/ui/windows/WinnerController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/EScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/device/Screen.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/Clock.h"
#include "roads/BattleRoad.h"
#include "roads/ForgeRoad.h"
#include "roads/WorldTaps.h"

namespace Trelvane::Roads
{
    using namespace Client;

    Vector2 MiddleOf(const Component& widget)
    {
        const auto* area = widget.GetObject().GetComponent<Rectangle>();
        if (!area)
            return widget.GetTransform().Position().XY();
        const auto corners = area->Corners();
        return (corners[0] + corners[2]) / 2;
    }

    Newcomer::Newcomer(const RunOptions& options, std::string pictures) : ScriptedPlayer(options, std::move(pictures))
    {
        GameEvents::OnPlayerDeath.Add(this,
                                      [this]
                                      {
                                          ++falls_;
                                          fmt::print("he falls to {} at {}\n", LastHarm::OfFall(),
                                                     NameOf(PlayerModel::TutorialStep()));
                                      });
    }

    void Newcomer::TellFalls(const std::string& chapter)
    {
        const double now = Clock::UnscaledSeconds(), minutes = (now - std::exchange(since_, now)) / Times::Minute;
        fmt::print("{}: {} falls in {:.1f} minutes\n", chapter, std::exchange(falls_, 0), minutes);
        std::fflush(stdout);
    }

    // Windows come and go by themselves: he taps only what stays.
    bool Newcomer::TryTap(const std::string& widget)
    {
        constexpr float glance = 0.3F;

        if (!CanTap(widget))
            return false;
        Wait(glance);
        return TapNow(widget); // what has come over it meanwhile may stay for long
    }

    static const Graphic* Touched(Vector2 place)
    {
        const auto size = Interface::Current().Size();
        return Rect{0, 0, size.X, size.Y}.Contains(place) ? Interface::Current().At(place) : nullptr;
    }

    // What floats over the world may lie under a panel, and a window over another.
    bool Newcomer::PressOpenly(const Component& widget)
    {
        const auto place = MiddleOf(widget);
        const auto* touched = Touched(place);
        const auto* control = widget.GetObject().GetComponentAbove<Control>();
        const bool isOpen = control && touched && touched->GetComponentAbove<Control>() == control;
        if (isOpen)
            Press(place);
        return isOpen;
    }

    // He aims at a ring that stands still. False when a window has come over it.
    bool Newcomer::PressRing(const CircleHelperController& shown)
    {
        constexpr float glance = 0.3F, sway = 12;

        AllowError("No button for"); // the hint may point into a list that he has closed meanwhile
        const Link<const CircleHelperController> ring = &shown;
        if (!ring->Circle->IsActive()) // it has made room for a dialog, or waits for a window that another one asks for
        {
            const auto rings = Platform::Scenes::FindComponents<CircleHelperController>();
            const auto open = std::ranges::find_if(rings, [](const auto* other)
                                                   { return other->IsActive() && other->Circle->IsActive(); });
            return open != rings.end() && PressRing(**open);
        }
        const auto before = MiddleOf(*ring->Circle);
        Wait(glance);
        if (!ring || Vector2::Distance(before, MiddleOf(*ring->Circle)) > sway)
            return true;
        if (!CameraSystem::IsInScreenUI(MiddleOf(*ring->Circle), 0)) // any tap ends what lies beyond the screen
        {
            AllowError("CircleHelper Out of screen");
            const auto screen = Platform::Screen::Size();
            Press(Vector2{static_cast<float>(screen.Width), static_cast<float>(screen.Height)} / 2);
            return true;
        }
        const auto* touched = Touched(MiddleOf(*ring->Circle));
        const bool isOpen = // each of several rings has a shade of its own
            touched && (!ring->Catcher->TakesTouches || touched->GetComponentAbove<CircleHelperController>());
        if (isOpen)
            Press(MiddleOf(*ring->Circle));
        return isOpen;
    }

    bool Newcomer::CloseWindow()
    {
        static constexpr std::array buttons{"#CloseShortage", "#Close", "#CloseWindow", "#CloseGear", "#BarClose"};

        return std::ranges::any_of(buttons, [&](const char* button) { return TryTap(button); });
    }

    bool Newcomer::Answer()
    {
        const auto* person = Shown<NotificationPersonController>();
        const auto* question = Shown<FloatSelectionController>();
        return (person && PressOpenly(*person->CloseButton)) || (question && PressOpenly(*question->Button1->Button));
    }

    // The rescue capsule is one of the abilities in the panel at the lower edge.
    bool Newcomer::CallRescue()
    {
        constexpr float landing = 0.5F;

        if (PlayerLinks::IsPodval()) // it can't land under a roof: he has to come out first
            return false;
        const auto* ability = ActionsPanelController::I ? ActionsPanelController::I->CapsuleButton() : nullptr;
        if (!ability || !ability->Button->CanPress() || !PressOpenly(*ability->Button))
            return TryTap("#Opener");
        Wait(landing);
        return true;
    }

    bool Newcomer::IsHurt() const
    {
        constexpr float hurt = 0.5F;

        return PlayerLinks::PlayerPerson && HeroUnit().GetHealthCoef() < hurt && !HeroUnit().IsDead() &&
               PlayerModel::I->Player->Bonuses.Count(EBonus::HealBox) > 0;
    }

    // ---- what he sees, and what he does then ----

    // As long as a thing of this kind is there.
    template <class T, class Act>
    Newcomer::Habit Newcomer::At(const char* name, Act)
    {
        return {name, [] { return Shown<T>() != nullptr; },
                [](Newcomer& he)
                {
                    auto* seen = Shown<T>();
                    return seen && Act{}(he, *seen);
                }};
    }

    const Newcomer::Habit Newcomer::Habits[] = {
        At<CircleHelperController>("Ring", [](auto& he, auto& ring) { return he.PressRing(ring); }),
        At<CommonHelperController>("Bubble", [](auto& he, auto& bubble) { return he.PressOpenly(*bubble.FonButton); }),
        // It lies over all until he taps it. A tap at somebody behind a chest may have opened that.
        At<LootgetController>("Found", [](auto& he, auto& found) { return he.PressOpenly(*found.BoxButton); }),
        At<TutorialSkipController>("Offer", [](auto& he, auto& offer) { // he goes on
            he.PressOpenly(*offer.Close->Button);
            return true;
        }),
        At<LevelupTakeController>("Growth", [](auto& he, auto&) {
            for (const char* choice : {"#Primaries/LevelParam(Clone)", "#Dao/LevelParam(Clone)"})
                he.TryTap(choice);
            return true;
        }),
        At<ProgressTreeBonusOpenController>("Gift", [](auto& he, auto& gift) {
            he.PressOpenly(gift.SelectButtons->IsActive() ? *gift.Select1Button : *gift.Button);
            return true;
        }),
        At<CameraHelperController>("Camera", [](auto& he, auto&) { return he.TryCamera(); }),
        {"Dialog", &TaskMapQuestControllerSingle::IsDialogShown, [](auto& he) {
            const auto& panel = *TaskMapQuestControllerSingle::I;
            const auto& answer = panel.LeftDialogButton->IsActive() ? panel.LeftDialogButton : panel.NextDialogButton;
            if (answer->IsActive() && !he.PressOpenly(*answer)) // else he listens
                he.TryTap("#CloseShortage"); // the price of something that he has tapped just before
            return true;
        }},
        At<TaskMapControllerBig>("Tasks", [](auto& he, auto& map) {
            if (map.CloseButton->IsActive())
                he.PressOpenly(map.CloseButton->GetTransform());
            return map.CloseButton->IsActive();
        }),
        At<LootboxUIController>("Chest", [](auto& he, auto& box) { return he.PressOpenly(*box.CloseButton); }),
        At<LootBoxesUIController>("Chests", [](auto& he, auto& boxes) { // else the list of chests lies over it
            const auto& tiles = boxes.Pool.Instances;
            if (tiles.empty() || !tiles[0]->IsActive() || !tiles[0]->OpenButton->CanPress())
                boxes.Hide();
            else
                he.PressOpenly(*tiles[0]->OpenButton);
            return true;
        }),
        At<WinnerController>("Arms", [](auto& he, auto& won) { return he.PressOpenly(*won.Fon); }),
        At<BuildButtonsController>("Place", [](auto& he, auto& place) {
            const Link<const BuildButtonsController> buttons = &place;
            const bool hasPressed = he.PressOpenly(*place.OkBtn);
            he.Wait(2);
            if (buttons && buttons->IsActive()) // it can't stand there
                return he.PressOpenly(*buttons->CancelBtn) || hasPressed; // a window may lie over both
            return true;
        }),
    };

    // The wheel and a drag, above the active task.
    bool Newcomer::TryCamera()
    {
        if (Shown<LootBoxesUIController>() || Shown<LootboxUIController>())
            return false;
        TurnWheel(2);
        Drag(Interface::Current().Size() / 2 + Vector2{0, 60}, {200, 0});
        TurnWheel(-2); // he has seen how it works
        return true;
    }

    bool Newcomer::FollowHint()
    {
        constexpr float reading = 0.7F;
        constexpr int turns = 16; // after which he closes what is open, for he may have wanted to see it

        if ((IsHurt() && CallRescue()) || TryTap("#Take")) // a prize
            return true;
        for (const auto& habit : Habits)
        {
            if (!habit.IsSeen())
                continue;
            if (KeepsPictures)
                Look(habit.Name, reading);
            if (!habit.Follow(*this))
                continue;
            Wait(reading);
            return true;
        }
        return ++idle_ % turns == 0 && CloseWindow();
    }

    static std::string Whereabouts()
    {
        const auto at = [](const Component& thing)
        {
            const auto place = thing.GetTransform().Position();
            return fmt::format("{0} at {1:.0f}, {2:.0f}, {3:.0f}", thing.GetObject().Name, place.X, place.Y, place.Z);
        };
        std::string all = NameOf(PlayerModel::TutorialStep()) + " on " + NameOf(UIController::I->SubScreen());
        if (PlayerLinks::PlayerPerson)
            all += fmt::format("; he is {0}, {1}", at(HeroUnit()), NameOf(PlayerLinks::PlayerOriginal->MoveState));
        all += fmt::format("; {0} keys", PlayerModel::I->Player->Currencies.Keys());
        for (const auto& hint : TutorialHelper::OpenedHelps)
            all += "; open is " + (hint ? hint->Name() : "a hint that is gone");
        for (const auto hint : TutorialHelper::NextHelps)
            all += "; to be explained is " + NameOf(hint);
        if (const auto& holding = PlayerModel::I->TerraPlayer; holding && holding->Dayliks)
            for (const auto& quest : holding->Dayliks->Dayliks)
                all += "; " + NameOf(quest->Id);
        if (const auto quest = DaylikTaskInformer::I ? DaylikTaskInformer::I->ActiveDaylik : nullptr)
            all += "; guided for " + NameOf(quest->Id);
        if (const auto& target = DaylikTaskInformer::ActiveTaskTarget)
            all += "; led to " + at(*target);
        PersonList::I().ForEachEnemy(PlayerLinks::Fraction, [&](const Person& enemy) { all += "; " + at(enemy); });
        if (PlayerLinks::IsBattleActive)
            for (const auto& ally : PlayerLinks::PlayerAllies->Allies)
                if (const auto* target = ally->Person->TargetsList->MainPerson())
                    all += fmt::format("; {0} is after {1}", at(*ally), at(*target));
        return all;
    }

    // Between the hints he does as he thinks.
    void Newcomer::PlayUntil(const std::string& goal, const std::function<bool()>& isReached,
                             const std::function<void()>& act)
    {
        constexpr int patience = 2400, hurry = 400; // turns; whoever meets a boss on his way fights for minutes

        for (int turn = 0; !isReached(); ++turn)
        {
            if (turn == patience)
            {
                Look("Stuck", 0);
                throw std::runtime_error(fmt::format("no {0}; {1}", goal, Whereabouts()));
            }
            if (turn > hurry && !PlayerLinks::IsBattle) // what he waits for may come by the server's clock
                std::this_thread::sleep_for(std::chrono::milliseconds(50));
            if (FollowHint())
                continue;
            if (act)
                act();
            Wait(0.5F);
        }
    }

    // ---- what he can do ----

    bool HasQuest(ETask id)
    {
        return PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(id) != nullptr;
    }

    // Who gets no farther looks for a way round: straight ahead may be a cliff.
    void Newcomer::GoTo(Vector3 place)
    {
        constexpr int patience = 15, longestDetour = 10; // turns
        constexpr float stride = 0.5F;

        auto& [turns, detour, before, aside] = way_;
        turns = Vector3::Distance(Hero(), before) > stride ? 0 : turns + 1;
        before = Hero();
        if (turns > patience)
        {
            Answer(); // a question may lie over the ground before him
            const auto draw = [] { return static_cast<float>(Chance::Source().Next(-15, 16)); };
            aside = Hero() + Vector3{draw(), 0, draw()};
            detour = longestDetour;
            turns = 0;
        }
        detour = std::max(detour - 1, 0);
        StepTowards(*this, detour > 0 ? aside : place);
        Wait(0.5F);
    }

    static const Object* FindBarrier(const Object& target)
    {
        const auto* found = &target;
        while (found && found->Tag != Tags::Destroy)
            found = found->Parent();
        return found;
    }

    // To where the guide points, tap by tap. What lies in the way there is held until a drone takes it.
    void Newcomer::FollowGuide()
    {
        constexpr float arm = 5, holding = 2.5F, side = 2;

        const auto* target = DaylikTaskInformer::ActiveTaskTarget.Get();
        if (!target)
            return;
        const auto* sign = UIImages::I ? UIImages::I->GetImage(*target) : nullptr; // of somebody who has work for him
        if (const auto* button = sign ? sign->GetComponent<Button>() : nullptr;
            button && PlayerLinks::IsNear(target->Position(), arm) && PressOpenly(*button))
            return Wait(2);
        const Link<const Object> barrier = FindBarrier(target->GetObject());
        if (!barrier || !PlayerLinks::IsNear(target->Position(), arm))
            return GoTo(target->Position());
        Look("Barrier", 0);
        if (Sees(LocalText::Get("TutorTurn"))) // the side that he sees is out of his reach
        {
            const auto screen = Interface::Current().Size();
            Drag(screen * 0.3F, {screen.X / 4, 0});
            Wait(2);
        }
        // The middle of a large one may lie beyond his sight, its near side does not.
        const auto nearSide = barrier && ++holds_ % 2 == 1
                                  ? OpenPixelOf(Vector3::MoveTowards(CentreOf(*barrier), Hero(), side))
                                  : std::nullopt;
        if (nearSide)
            Hold(*nearSide, holding);
        else if (barrier)
            TryTapWorld(*this, *barrier, holding);
    }

    // The first tap chooses somebody, the second sends the hero after him until one of them lies.
    void Newcomer::Attack(const Person& enemy)
    {
        constexpr float sight = 14;
        constexpr int standoff = 12; // turns after which he looks for a way round what lies between them

        const bool isAtIt = PlayerLinks::PlayerOriginal->MoveState == EMoveState::ToDoubleTarget &&
                            PlayerLinks::Detector->MainTarget() == &enemy;
        if (HeroUnit().IsDead() || (isAtIt && ++blows_ % standoff != 0))
            return;
        const Link<const Object> body = &enemy.GetObject(); // others may be quicker
        const auto place = enemy.Position();
        if (isAtIt || !PlayerLinks::IsNear(place, sight) || !TryTapWorld(*this, *body))
            GoTo(place);
        else if (body)
            TryTapWorld(*this, *body);
    }

    static const Person* FindEnemy(TerraDataBehaviour& terra, bool isForBoss)
    {
        const auto& mobs = terra.SpawnPoint()->LivingMobs();
        const auto& others = PersonList::I().Enemies();
        const auto& bosses = PersonList::I().Boss();
        if (const auto* target = PlayerLinks::Detector->MainTarget())
            return target;
        if (!mobs.empty())
            return mobs.front()->Person;
        if (isForBoss && !bosses.empty())
            return bosses.front();
        const auto other = std::ranges::find_if(others, [](const auto& unit) { return unit->Id != EMob::Building; });
        return other == others.end() ? nullptr : *other;
    }

    // Who stays whole behind a cliff is left alone for a while.
    bool Newcomer::IsOutOfReach(const Person& enemy)
    {
        constexpr int patience = 30, pause = 20; // turns

        auto& [chased, health, turns] = chase_;
        const float before = std::exchange(health, enemy.GetHealthCoef());
        if (chased.Get() != &enemy || health < before)
            turns = 0;
        chased = &enemy;
        return ++turns % (patience + pause) > patience;
    }

    void Newcomer::SeekEnemies(const MapPos& cell, bool isForBoss)
    {
        auto* terra = ServerComponentsExt::GetTerra(cell);
        if (!terra) // it has fallen, or changes hands
            return GoTo(Home());
        if (const auto* enemy = FindEnemy(*terra, isForBoss); enemy && !IsOutOfReach(*enemy))
            Attack(*enemy);
        else
            GoTo(terra->GetTransform().Position());
    }

    // He fights on while somebody is there, and ends the battle by the crossed swords.
    bool Newcomer::HasPeace()
    {
        if (!PlayerLinks::IsBattle)
            return true;
        if (!UIPlayController::I) // another screen has taken its place
            return false;
        const auto* target = PlayerLinks::Detector->MainTarget();
        const bool isSiege = target && target->Id == EMob::Building; // it need not fall
        if (!target || isSiege)
            PressOpenly(*UIPlayController::I->TerraConquest->SwordAnimator);
        if (isSiege) // he may have been sent there by a tap, and a wall between them
            GoTo(Home());
        else
            SeekEnemies(PlayerLinks::PlayerMapPos());
        return false;
    }

    // The menu of the base may lie over what he looks for.
    bool Newcomer::FoldMenu()
    {
        return UIPlayController::I->CategoryButtonsGroup->IsActive() && TryTap("#OpenMenu");
    }

    // An entry of the menu that opens at the lower edge.
    void Newcomer::OpenPage(const std::string& entry)
    {
        if (CloseWindow()) // what is open would lie under the menu
            return;
        if (!CanTap(entry))
            TryTap("#OpenMenu");
        Wait(1);
        TryTap(entry);
        Wait(1);
    }

    // With what he has more of: the gold for it, or the keys.
    bool Newcomer::BuyFlag()
    {
        return TryTap("#FlagBuy/Buy") || TryTap("#FlagKey/Buy");
    }

    static bool IsInLobby()
    {
        return UIController::I->ActiveUI() == EScreen::LobbyUI;
    }

    // Beats who holds the land, and buys a flag where one can stand.
    void Newcomer::TakeTerra(const MapPos& cell)
    {
        // One that changes hands is made anew, and is not there for a moment.
        const auto land = [&] { return ServerComponentsExt::GetTerra(cell); };
        const auto isTaken = [&] { return land() && land()->Data->ITC; };
        const auto ghost = [&]
        {
            const Transform* nearest = nullptr;
            if (!land())
                return nearest;
            for (const auto& place : land()->FlagPositions())
                if (place && place->Effect &&
                    (!nearest ||
                     PlayerLinks::GetDistance(place->Center) < PlayerLinks::GetDistance(nearest->Position())))
                    nearest = &place->Effect->GetTransform();
            return nearest;
        };
        constexpr float reach = 7;
        bool hasSeenPrice = false;
        const auto act = [&]
        {
            if (!land())
                return;
            if (Sees("#FlagBuy/Buy"))
            {
                if (!std::exchange(hasSeenPrice, true))
                    Look("Flag", 3);
                if (!BuyFlag())
                    Answer(); // a question lies over the flag
                Wait(2);
            }
            else if (PlayerLinks::Detector->MainTarget() ||
                     (land()->HasEnemies() && PlayerLinks::PlayerMapPos() == cell))
                SeekEnemies(cell);
            else if (land()->HasEnemies() || !ghost())
                GoTo(land()->GetTransform().Position());
            else if (const auto place = ghost()->Position(); // it may go while he looks for it
                     !PlayerLinks::IsNear(place, reach) || !TryTapWorld(*this, ghost()->GetObject()))
                GoTo(place);
        };
        // Who has lost his last life is in the lobby. The last land of a chapter leads to the next map.
        const auto hasLeft = [map = PlayerModel::I->Terra->_id]
        { return IsInLobby() || !PlayerModel::I->Terra || PlayerModel::I->Terra->_id != map; };
        PlayUntil("land", [&] { return hasLeft() || isTaken(); }, act);
        Look("Taken", 3);
    }

    // Short quests of the settlers: those that are done are handed in on the map of tasks.
    bool Newcomer::HandInErrands() // false when there are none
    {
        const auto& quests = PlayerModel::I->TerraPlayer->Dayliks->Dayliks;
        const auto isDone = [](const auto& quest)
        { return quest->Duration == EDuration::Short && ServerComponentsExt::CanComplete(*quest); };
        if (std::ranges::none_of(quests, isDone))
            return false;
        if (!HasPeace() || !TryTap("#Map"))
            return true;
        Wait(2);
        for (const auto* card : Scenes::FindComponents<DaylikController>())
            if (card->IsActive() && card->Daylik && isDone(card->Daylik) && card->ChangeButton->IsActive())
            {
                constexpr float edge = 110; // below it the list is cut off
                // The list may be drawn anew meanwhile.
                const Link<const DaylikController> shown = card;
                for (int pull = 0; pull < 6 && shown && MiddleOf(*shown->ChangeButton).Y < edge; ++pull)
                {
                    Drag(Interface::Current().Size() / 2, {0, 120});
                    Wait(0.5F);
                }
                if (shown)
                    PressOpenly(*shown->ChangeButton);
                break;
            }
        Wait(1);
        return true;
    }

    void Newcomer::AskTheWay()
    {
        if (!PlayerOptions::I().ShowTarget)
            TryTap("#Path");
    }

    // The guide shows what once stood there; it stands again for the price over it.
    void Newcomer::Build(bool byPrice)
    {
        if (!HasPeace())
            return;
        AskTheWay();
        const auto* ghost = DaylikTaskInformer::ActiveTaskTarget.Get();
        const auto* camera = Camera::Main();
        if (!ghost || !camera || !UIImages::I) // the world rests while another screen takes its place
            return;
        const auto place = ghost->Position(); // it may go while he looks for it
        const auto buttons = UIImages::I->FloatButtons;
        for (const auto& [over, button] : buttons)
            if (button && button->IsActive() && button->Target == ghost)
            {
                if (!byPrice && camera->IsOnScreen(place, 200))
                    return Press(camera->ToPixels(place).XY());
                if (PressOpenly(*button->Button)) // also when he stands so near that the ghost is at the edge
                    return;
            }
        if (!FoldMenu())
            GoTo(place);
    }

    // ---- where everybody begins ----

    void Newcomer::PressPlay()
    {
        Await("#StartButton");
        Wait(2);
        Tap("#StartButton");
    }

    void Newcomer::MakeFirstHero()
    {
        PressPlay();
        Await("#ShowNews");
        Tap(LocalText::Get("CreateHero"));
        Write("#NameField", "Veledra");
        Tap(LocalText::Get("CreateDEFAULTHERO"));
        Tap(LocalText::Get("Продолжить"));
    }

    namespace
    {
        struct Forge : ForgeRoad // its hands
        {
            using ForgeRoad::AwaitBoard, ForgeRoad::Cell, ForgeRoad::Move, ForgeRoad::Place;
        };
    }

    // The chain of puzzles with which the forge is taught: nobody leaves before its end.
    void Newcomer::WinFirstPuzzles()
    {
        const auto fill = [&]
        {
            for (const auto at : Client::Board::AllPlaces())
                if (CraftController::I->CanPlace(at))
                    Forge::Place(*this, at);
        };
        const auto goOn = [&]
        {
            PlayUntil("next puzzle", [&] { return CanTap("#NextQuest"); });
            Tap("#NextQuest");
        };
        const auto hearHelper = [&] // he speaks in the middle first, then from his panel
        {
            Await("#GoodCharacterCommentIco");
            Wait(0.6F);
        };
        PlayUntil("the forge", [] { return CraftController::I && CraftController::I->Initiated; });
        Forge::AwaitBoard(*this, "Quest0_1");
        Look("Board", 4);
        TryTap("#Cloud"); // it goes to the panel by itself, too
        hearHelper();
        fill();
        goOn();
        Forge::AwaitBoard(*this, "Quest0_2");
        hearHelper();
        Forge::Move(*this, {5, 4}, {4, 4});
        Forge::Place(*this, {5, 4});
        Forge::Move(*this, {5, 4}, {6, 4});
        fill();
        goOn();
        Await("the ring over the shield's prize", [] { return Shown<CircleHelperController>() != nullptr; });
        Look("Prize", 1);
        PlayUntil("the last puzzle", [] { return CraftController::I && CraftController::I->Initiated; });
        Forge::AwaitBoard(*this, "Quest0_3");
        Wait(1);
        TryTap("#Cloud"); // it goes to the panel by itself, too
        hearHelper();
        for (const auto at : {Forge::Cell{5, 5}, {5, 3}, {3, 4}, {4, 4}, {6, 4}, {7, 4}, {5, 4}})
            Forge::Place(*this, at);
        Look("Forged", 6);
        PlayUntil("way back into the world", &UIController::IsInGame, [&] { TryTap("#Leave"); });
    }
}
