#include "roads/Newcomer.h"

#include "client/base/grid/GridCell.h"
#include "client/base/landing/FloatButtonController.h"
#include "client/base/windows/BuildButtonsController.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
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
#include "client/toolkit/PlayerLinks.h"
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
#include "roads/BattleRoad.h"
#include "roads/ForgeRoad.h"
#include "roads/WorldTaps.h"

namespace Trelvane::Roads::Newcomer
{
    using namespace Client;

    Vector2 PixelOf(const Component& widget)
    {
        const auto* area = widget.GetObject().GetComponent<Rectangle>();
        if (!area)
            return widget.GetTransform().Position().XY();
        const auto corners = area->Corners();
        return (corners[0] + corners[2]) / 2;
    }

    // Windows come and go by themselves: he taps only what stays.
    bool TryTap(ScriptedPlayer& player, const std::string& widget)
    {
        constexpr float glance = 0.3F;

        if (!player.CanTap(widget))
            return false;
        player.Wait(glance);
        return player.TapNow(widget); // what has come over it meanwhile may stay for long
    }

    static const Graphic* Touched(Vector2 place)
    {
        const auto size = Interface::Current().Size();
        return Rect{0, 0, size.X, size.Y}.Contains(place) ? Interface::Current().At(place) : nullptr;
    }

    // What floats over the world may lie under a panel, and a window over another.
    bool PressOpenly(ScriptedPlayer& player, const Component& widget)
    {
        const auto place = PixelOf(widget);
        const auto* touched = Touched(place);
        const auto* control = widget.GetObject().GetComponentAbove<Control>();
        const bool isOpen = control && touched && touched->GetComponentAbove<Control>() == control;
        if (isOpen)
            player.Press(place);
        return isOpen;
    }

    // He aims at a ring that stands still. False when a window has come over it.
    static bool PressRing(ScriptedPlayer& player, const CircleHelperController& shown)
    {
        constexpr float glance = 0.3F, sway = 12;

        const Link<const CircleHelperController> ring = &shown;
        if (!ring->Circle->IsActive()) // it has made room for a dialog
            return false;
        const auto before = PixelOf(*ring->Circle);
        player.Wait(glance);
        if (!ring || Vector2::Distance(before, PixelOf(*ring->Circle)) > sway)
            return true;
        if (!CameraSystem::IsInScreenUI(PixelOf(*ring->Circle), 0)) // any tap ends what lies beyond the screen
        {
            player.ExpectError("CircleHelper Out of screen");
            const auto screen = Platform::Screen::Size();
            player.Press(Vector2{static_cast<float>(screen.Width), static_cast<float>(screen.Height)} / 2);
            return true;
        }
        const auto* touched = Touched(PixelOf(*ring->Circle));
        const bool isOpen = // each of several rings has a shade of its own
            touched && (!ring->Catcher->TakesTouches || touched->GetComponentAbove<CircleHelperController>());
        if (isOpen)
            player.Press(PixelOf(*ring->Circle));
        return isOpen;
    }

    bool CloseWindow(ScriptedPlayer& player)
    {
        static constexpr std::array buttons{"#Close", "#CloseWindow", "#CloseGear", "#BarClose"};

        return std::ranges::any_of(buttons, [&](const char* button) { return TryTap(player, button); });
    }

    bool Answer(ScriptedPlayer& player)
    {
        const auto* person = Shown<NotificationPersonController>();
        const auto* question = Shown<FloatSelectionController>();
        return (person && PressOpenly(player, *person->CloseButton)) ||
               (question && PressOpenly(player, *question->Button1->Button));
    }

    // The rescue capsule is one of the abilities in the panel at the lower edge.
    static bool CallRescue(ScriptedPlayer& player)
    {
        constexpr float landing = 0.5F;

        const auto* ability = ActionsPanelController::I ? ActionsPanelController::I->CapsuleButton() : nullptr;
        if (!ability || !ability->Button->CanPress() || !PressOpenly(player, *ability->Button))
            return TryTap(player, "#Opener");
        player.Wait(landing);
        return true;
    }

    // One tap, wheel or drag, where a hint asks for it.
    bool FollowHint(ScriptedPlayer& player)
    {
        constexpr float reading = 0.7F, hurt = 0.5F;

        const auto middle = Interface::Current().Size() / 2;
        const bool isHurt = PlayerLinks::PlayerPerson && HeroUnit().GetHealthCoef() < hurt && !HeroUnit().IsDead() &&
                            PlayerModel::I->Player->Bonuses.Count(EBonus::HealBox) > 0;
        if ((isHurt && CallRescue(player)) || TryTap(player, "#Take")) // a prize
            return true;
        if (const auto* ring = Shown<CircleHelperController>(); ring && PressRing(player, *ring))
            player.Wait(reading);
        else if (const auto* bubble = Shown<CommonHelperController>();
                 bubble && PressOpenly(player, *bubble->FonButton))
            player.Wait(reading);
        else if (const auto* offer = Shown<TutorialSkipController>())
            PressOpenly(player, *offer->Close->Button); // he goes on
        else if (Shown<LevelupTakeController>())
        {
            for (const char* choice : {"#Primaries/LevelParam(Clone)", "#Dao/LevelParam(Clone)"})
                TryTap(player, choice);
        }
        else if (const auto* gift = Shown<ProgressTreeBonusOpenController>())
            PressOpenly(player, gift->SelectButtons->IsActive() ? *gift->Select1Button : *gift->Button);
        else if (Shown<CameraHelperController>() && !Shown<LootBoxesUIController>() && !Shown<LootboxUIController>())
        {
            player.TurnWheel(2);
            player.Drag(middle, {200, 0});
            player.TurnWheel(-2); // he has seen how it works
        }
        else if (TaskMapQuestControllerSingle::IsDialogShown())
        {
            const auto& panel = *TaskMapQuestControllerSingle::I;
            const auto& answer = panel.LeftDialogButton->IsActive() ? panel.LeftDialogButton : panel.NextDialogButton;
            if (!answer->IsActive())
                return false;
            PressOpenly(player, *answer);
        }
        else if (const auto* map = Shown<TaskMapControllerBig>(); map && map->CloseButton->IsActive())
            PressOpenly(player, map->CloseButton->GetTransform());
        else if (const auto* box = Shown<LootboxUIController>(); box && PressOpenly(player, *box->CloseButton))
            player.Wait(reading); // else the list of chests lies over it
        else if (auto* boxes = Shown<LootBoxesUIController>())
        {
            const auto& tiles = boxes->Pool.Instances;
            if (tiles.empty() || !tiles[0]->IsActive() || !tiles[0]->OpenButton->CanPress())
                boxes->Hide();
            else
                PressOpenly(player, *tiles[0]->OpenButton);
        }
        else if (const auto* place = Shown<BuildButtonsController>())
        {
            PressOpenly(player, *place->OkBtn);
            player.Wait(2);
            if (place->IsActive()) // it can't stand there
                PressOpenly(player, *place->CancelBtn);
        }
        else
        {
            constexpr int turns = 16; // for he may want to see what he has opened

            static int idle = 0;
            return ++idle % turns == 0 && CloseWindow(player);
        }
        player.Wait(reading);
        return true;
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
            all += "; open is " + (hint ? hint->Name : "a hint that is gone");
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
    void PlayUntil(ScriptedPlayer& player, const std::string& goal, const std::function<bool()>& isReached,
                   const std::function<void()>& act)
    {
        constexpr int patience = 1200; // turns

        for (int turn = 0; !isReached(); ++turn)
        {
            if (turn == patience)
            {
                player.Look("Stuck", 0);
                throw std::runtime_error(fmt::format("no {0}; {1}", goal, Whereabouts()));
            }
            if (FollowHint(player))
                continue;
            if (act)
                act();
            player.Wait(0.5F);
        }
    }

    // ---- what he can do ----

    bool HasQuest(ETask id)
    {
        return PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(id) != nullptr;
    }

    // Who gets no farther looks for a way round: straight ahead may be a cliff.
    void GoTo(ScriptedPlayer& player, Vector3 place)
    {
        constexpr int patience = 15, longestDetour = 10; // turns
        constexpr float stride = 0.5F;

        static int turns = 0, detour = 0;
        static Vector3 before, aside;
        turns = Vector3::Distance(Hero(), before) > stride ? 0 : turns + 1;
        before = Hero();
        if (turns > patience)
        {
            const auto draw = [] { return static_cast<float>(Chance::Source().Next(-15, 16)); };
            aside = Hero() + Vector3{draw(), 0, draw()};
            detour = longestDetour;
            turns = 0;
        }
        detour = std::max(detour - 1, 0);
        StepTowards(player, detour > 0 ? aside : place);
        player.Wait(0.5F);
    }

    // To where the guide points, tap by tap. What lies in the way there is held until a drone takes it.
    void FollowGuide(ScriptedPlayer& player)
    {
        constexpr float arm = 5, holding = 2.5F;

        const auto* target = DaylikTaskInformer::ActiveTaskTarget.Get();
        if (!target)
            return;
        if (target->GetObject().Tag != "Destroy" || !PlayerLinks::IsNear(target->Position(), arm))
            return GoTo(player, target->Position());
        const Link<const Object> barrier = &target->GetObject();
        player.Look("Barrier", 0);
        if (barrier)
            TryTapWorld(player, *barrier, holding);
    }

    // The first tap chooses somebody, the second sends the hero after him until one of them lies.
    void Attack(ScriptedPlayer& player, const Person& enemy)
    {
        constexpr float sight = 14;
        constexpr int standoff = 12; // turns after which he looks for a way round what lies between them

        static int turns = 0;
        const bool isAtIt = PlayerLinks::PlayerOriginal->MoveState == EMoveState::ToDoubleTarget &&
                            PlayerLinks::Detector->MainTarget() == &enemy;
        if (HeroUnit().IsDead() || (isAtIt && ++turns % standoff != 0))
            return;
        const Link<const Object> body = &enemy.GetObject(); // others may be quicker
        const auto place = enemy.Position();
        if (isAtIt || !PlayerLinks::IsNear(place, sight) || !TryTapWorld(player, *body))
            GoTo(player, place);
        else if (body)
            TryTapWorld(player, *body);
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
    static bool IsOutOfReach(const Person& enemy)
    {
        constexpr int patience = 30, pause = 20; // turns

        static Link<const Person> chased;
        static float health = 0;
        static int turns = 0;
        const float before = std::exchange(health, enemy.GetHealthCoef());
        if (chased.Get() != &enemy || health < before)
            turns = 0;
        chased = &enemy;
        return ++turns % (patience + pause) > patience;
    }

    void SeekEnemies(ScriptedPlayer& player, const MapPos& cell, bool isForBoss)
    {
        auto& terra = *ServerComponentsExt::GetTerra(cell);
        if (const auto* enemy = FindEnemy(terra, isForBoss); enemy && !IsOutOfReach(*enemy))
            Attack(player, *enemy);
        else
            GoTo(player, terra.GetTransform().Position());
    }

    // He fights on while somebody is there, and ends the battle by the crossed swords.
    bool HasPeace(ScriptedPlayer& player)
    {
        if (!PlayerLinks::IsBattle)
            return true;
        const auto* target = PlayerLinks::Detector->MainTarget();
        const bool isSiege = target && target->Id == EMob::Building; // it need not fall
        if (!target || isSiege)
            PressOpenly(player, *UIPlayController::I->TerraConquest->SwordAnimator);
        if (!isSiege)
            SeekEnemies(player, PlayerLinks::PlayerMapPos());
        return false;
    }

    // The menu of the base may lie over what he looks for.
    bool FoldMenu(ScriptedPlayer& player)
    {
        return UIPlayController::I->CategoryButtonsGroup->IsActive() && TryTap(player, "#OpenMenu");
    }

    // An entry of the menu that opens at the lower edge.
    void OpenPage(ScriptedPlayer& player, const std::string& entry)
    {
        if (CloseWindow(player)) // what is open would lie under the menu
            return;
        if (!player.CanTap(entry))
            TryTap(player, "#OpenMenu");
        player.Wait(1);
        TryTap(player, entry);
        player.Wait(1);
    }

    // With what he has more of: the gold for it, or the keys.
    static bool BuyFlag(ScriptedPlayer& player)
    {
        return TryTap(player, "#FlagBuy/Buy") || TryTap(player, "#FlagKey/Buy");
    }

    static bool IsInLobby()
    {
        return UIController::I->ActiveUI() == EScreen::LobbyUI;
    }

    // Beats who holds the land, and buys a flag where one can stand.
    void TakeTerra(ScriptedPlayer& player, const MapPos& cell)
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
            if (player.Sees("#FlagBuy/Buy"))
            {
                if (!std::exchange(hasSeenPrice, true))
                    player.Look("Flag", 3);
                if (!BuyFlag(player))
                    Answer(player); // a question lies over the flag
                player.Wait(2);
            }
            else if (PlayerLinks::Detector->MainTarget() ||
                     (land()->HasEnemies() && PlayerLinks::PlayerMapPos() == cell))
                SeekEnemies(player, cell);
            else if (land()->HasEnemies() || !ghost())
                GoTo(player, land()->GetTransform().Position());
            else if (const auto place = ghost()->Position(); // it may go while he looks for it
                     !PlayerLinks::IsNear(place, reach) || !TryTapWorld(player, ghost()->GetObject()))
                GoTo(player, place);
        };
        // Who has lost his last life is in the lobby. The last land of a chapter leads to the next map.
        const auto hasLeft = [map = PlayerModel::I->Terra->_id]
        { return IsInLobby() || !PlayerModel::I->Terra || PlayerModel::I->Terra->_id != map; };
        PlayUntil(
            player, "land", [&] { return hasLeft() || isTaken(); }, act);
        player.Look("Taken", 3);
    }

    // Short quests of the settlers: those that are done are handed in on the map of tasks.
    bool HandInErrands(ScriptedPlayer& player) // false when there are none
    {
        const auto& quests = PlayerModel::I->TerraPlayer->Dayliks->Dayliks;
        const auto isDone = [](const auto& quest)
        { return quest->Duration == EDuration::Short && ServerComponentsExt::CanComplete(*quest); };
        if (std::ranges::none_of(quests, isDone))
            return false;
        if (!HasPeace(player) || !TryTap(player, "#Map"))
            return true;
        player.Wait(2);
        for (const auto* card : Scenes::FindComponents<DaylikController>())
            if (card->IsActive() && card->Daylik && isDone(card->Daylik) && card->ChangeButton->IsActive())
            {
                constexpr float edge = 110; // below it the list is cut off
                for (int pull = 0; pull < 6 && PixelOf(*card->ChangeButton).Y < edge; ++pull)
                {
                    player.Drag(Interface::Current().Size() / 2, {0, 120});
                    player.Wait(0.5F);
                }
                PressOpenly(player, *card->ChangeButton);
                break;
            }
        player.Wait(1);
        return true;
    }

    void AskTheWay(ScriptedPlayer& player)
    {
        if (!PlayerOptions::I().ShowTarget)
            TryTap(player, "#Path");
    }

    // The guide shows what once stood there; it stands again for the price over it.
    void Build(ScriptedPlayer& player)
    {
        if (!HasPeace(player))
            return;
        AskTheWay(player);
        const auto* ghost = DaylikTaskInformer::ActiveTaskTarget.Get();
        if (!ghost)
            return;
        const auto place = ghost->Position(); // it may go while he looks for it
        const auto buttons = UIImages::I->FloatButtons;
        for (const auto& [over, button] : buttons)
            if (button && button->IsActive() && button->Target == ghost && PressOpenly(player, *button->Button))
                return;
        if (!FoldMenu(player))
            GoTo(player, place);
    }

    // ---- where everybody begins ----

    void MakeFirstHero(ScriptedPlayer& player)
    {
        player.Await("#StartButton");
        player.Wait(2);
        player.Tap("#StartButton");
        player.Await("#ShowNews");
        player.Tap(LocalText::Get("CreateHero"));
        player.Write("#NameField", "Veledra");
        player.Tap(LocalText::Get("CreateDEFAULTHERO"));
        player.Tap(LocalText::Get("Продолжить"));
    }

    namespace
    {
        struct Forge : ForgeRoad // its hands
        {
            using ForgeRoad::AwaitBoard, ForgeRoad::Cell, ForgeRoad::Move, ForgeRoad::Place;
        };
    }

    // The chain of puzzles with which the forge is taught: nobody leaves before its end.
    void WinFirstPuzzles(ScriptedPlayer& player)
    {
        const auto fill = [&]
        {
            for (const auto at : Client::Board::AllPlaces())
                if (CraftController::I->CanPlace(at))
                    Forge::Place(player, at);
        };
        const auto goOn = [&]
        {
            PlayUntil(player, "next puzzle", [&] { return player.CanTap("#NextQuest"); });
            player.Tap("#NextQuest");
        };
        const auto hearHelper = [&] // he speaks in the middle first, then from his panel
        {
            player.Await("#GoodCharacterCommentIco");
            player.Wait(0.6F);
        };
        PlayUntil(player, "the forge", [] { return CraftController::I && CraftController::I->Initiated; });
        Forge::AwaitBoard(player, "Quest0_1");
        player.Look("Board", 4);
        TryTap(player, "#Cloud"); // it goes to the panel by itself, too
        hearHelper();
        fill();
        goOn();
        Forge::AwaitBoard(player, "Quest0_2");
        hearHelper();
        Forge::Move(player, {5, 4}, {4, 4});
        Forge::Place(player, {5, 4});
        Forge::Move(player, {5, 4}, {6, 4});
        fill();
        goOn();
        player.Await("the ring over the shield's prize", [] { return Shown<CircleHelperController>() != nullptr; });
        player.Look("Prize", 1);
        PlayUntil(player, "the last puzzle", [] { return CraftController::I && CraftController::I->Initiated; });
        Forge::AwaitBoard(player, "Quest0_3");
        player.Wait(1);
        TryTap(player, "#Cloud"); // it goes to the panel by itself, too
        hearHelper();
        for (const auto at : {Forge::Cell{5, 5}, {5, 3}, {3, 4}, {4, 4}, {6, 4}, {7, 4}, {5, 4}})
            Forge::Place(player, at);
        player.Look("Forged", 6);
        PlayUntil(player, "way back into the world", &UIController::IsInGame, [&] { TryTap(player, "#Leave"); });
    }
}
