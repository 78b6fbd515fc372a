/*
 * Plays the side roads of the craft: saved boards that are changed or thrown away, help bought at
 * the furnaces, lost lives, refused results, repeated wins and another weapon at the bench. The
 * tests prepare an account, let a scripted player act on the running client, and some then read
 * the stored account to see what was paid and kept. The scripts mix taps with direct calls on the
 * client's shared controllers, which can be replaced when a screen opens anew. Hence they wait for
 * a new board or bench to be there before they touch it.
 */
#include "ErrorWatch.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/melting/s_MeltController.h"
#include "client/craft/precraft/RecieptArmorNotComplete.h"
#include "client/craft/precraft/ResourseSlot.h"
#include "client/craft/quests/CraftQuestController.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/quests/tips/CraftSmallTyps.h"
#include "client/craft/session/CraftController.h"
#include "client/craft/weapons/CraftWeaponController.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/craft/CraftData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/progress/ETutorialStep.h"
#include "common/protocol/EScreen.h"
#include "common/texts/TextResource.h"
#include "common/util/MathExtensions.h"
#include "common/util/Saver.h"
#include "platform/interface/Interface.h"
#include "roads/ForgeRoad.h"
#include "roads/WorldRoad.h"

// What players do beside the straight way: they change their minds, pay for help, and leave in the middle.
namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        constexpr int Held = 40;

        // Looks the board up on each call, because leaving and starting again puts another one in
        // its place. It does not check for null, so a script has to wait for the board first.
        CraftController& Board()
        {
            return *CraftController::I;
        }
    }

    class CraftWaysRoadTest : public ForgeRoad
    {
    };

    TEST_P(CraftWaysRoadTest, ChangesAnArmourThatWasPutAsideAndThrowsItAway)
    {
        std::string recipe;
        const auto login = MakeVeteran("Veledra",
                                       [&](Player& player, PlayerInventory& inventory)
                                       {
                                           recipe = NameOf(player.Characters[0]->RaceType) + "_Light";
                                           OpenQuests(player, 1, 4);
                                           GivePerks(player, {"Add", "Move", "Chronograph"});
                                           for (const auto* id : {"MetallRed", "MetallBlue", "PlasticBlue"})
                                               GiveElements(inventory, id, Held);
                                       });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenCraft(player);
                ChooseArmor(player, recipe, {"MetallRed", "MetallBlue"}, {"Add"});
                player.Tap("#StartCraft");
                // Waits only for the game to be in progress and not with AwaitBoard, so that he
                // leaves before spells or marks have come; the check below relies on that.
                player.Await("the board",
                             [] { return CraftController::I && Board().CurrentGameStatus == GameStatus::InProgress; });
                // Lays a single element: the first drag fills Elements, and the remaining places
                // are then passed over.
                for (const auto at : Client::Board::AllPlaces())
                    if (Board().CanPlace(at) && Board().Elements().empty())
                        DragOnto(player, "StockMetallRed", Board(), Board().WorldOf(at));
                const auto laid = Board().Elements().size();
                EXPECT_TRUE(Board().CraftSpellList.empty() && Board().MarksList.empty()) << "he was quick";
                player.Tap("#BarBack");

                TakeSavedBoard(player);
                player.Look("PutAside");
                // The double tap may only bring up the price. The single tap after it agrees to
                // pay, and the list then shrinks from two elements to one.
                player.TapTwice("#ElementSlot2");
                player.Look("PriceOfRemoval"); // which he has not read yet
                player.Tap("#ElementSlot2");
                player.Await("an empty slot", [] { return s_UIPreCraft::I->ChooseRecept->ElementsList.size() == 1; });
                player.Tap("#ElementSlot2");
                player.Tap("#PlasticBlue");
                // Sets the hired hero directly, without a tap, to see that starting a saved board
                // does not lose him.
                PreCraftController::I->CraftHero = CraftData::GetItemByName<BaseCraftHero>("hero1");
                PreCraftController::I->GoodHeroArmor = 3;
                player.Tap("#StartCraft");
                AwaitBoard(player, recipe);
                EXPECT_EQ(PreCraftController::I->GoodHeroArmor, 3) << "of the hero whom he had hired";
                // At least one of the two lists must now be filled: leaving early and coming back
                // does not spare him the obstacles.
                EXPECT_FALSE(Board().CraftSpellList.empty() && Board().MarksList.empty()) << "nobody escapes them";
                // PlasticBlue takes the second place, which MetallBlue left, so the order counts.
                // The element already laid is MetallRed, which stayed in the recipe, so it has to
                // lie there still.
                EXPECT_EQ(Board().Recept->ElementsList, (std::vector<std::string>{"MetallRed", "PlasticBlue"}));
                EXPECT_EQ(Board().Elements().size(), laid);
                player.Tap("#BarBack");

                TakeSavedBoard(player);
                player.Tap("#SavedBoard");
                player.Look("Question");
                player.Tap("#Yes");
                player.Await("no saved board", [] { return CountSavedBoards() == 0; });
                player.Wait(1);
            }));
        Inspect(login,
                [](Player& player, PlayerInventory& inventory)
                {
                    EXPECT_TRUE(inventory.Reciepts.empty());
                    // One fee and one removal are paid. Putting in the new element, starting again
                    // and throwing the board away neither cost nor return gold.
                    EXPECT_EQ(player.Currencies.Gold, 20'000 - ArmorCraft::Fee - ResourseSlot::ElementRemoval);
                });
    }

    TEST_P(CraftWaysRoadTest, BuysHelpAtTheFurnacesAndLeavesInTheMiddle)
    {
        std::string scheme;
        const auto login = MakeVeteran("Veledra",
                                       [&](Player& player, PlayerInventory& inventory)
                                       {
                                           scheme = GiveScheme(player, inventory, EArmorType::Heavy, ERarety::Epic);
                                           OpenQuests(player, 1, 4);
                                           player.AddMoney(ECurrency::Keys, 3, ECurrencySource::Craft);
                                       });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenCraft(player);
                ChooseScheme(player, scheme);
                player.Tap("#StartCraft");
                player.Await("#BuyKey");
                auto& forge = *s_MeltController::I;
                forge.GornList[0]->State.RarType = ERarety::Rare; // what falls can be locked
                player.Tap("#BuyKey");
                player.Await("the key", [&] { return forge.Key->IsActiveSelf(); });
                player.Tap("#Lock");
                // Waits for both: the furnace has to be locked and the buttons free again, or the
                // melt that follows could find them blocked.
                player.Await("a lock", [&] { return !forge.IsLockAllButtons && forge.GornList[0]->State.IsLocked; });
                player.Look("KeyAndLock", 3);
                Melt(player);
                player.Tap("#Gorn1");
                player.Look("Offered");
                player.Tap("#BarBack");
                player.Await("the menu", [] { return InnerUIController::I && !Interface::IsLocked(); });
                player.Wait(1);
            }));
        Inspect(login,
                [&](Player& player, PlayerInventory& inventory)
                {
                    // Of 3 keys one went for the help, so 2 are left. The melt is kept although he
                    // left: the item is still a scheme, but its charges are below full.
                    EXPECT_EQ(player.Currencies.Keys(), 2);
                    EXPECT_TRUE(inventory.TryGetItem<BaseArmor>(scheme)->IsScheme);
                    EXPECT_LT(inventory.TryGetItem<BaseArmor>(scheme)->Charges, ArmorCraft::FullCharge);
                });
    }

    TEST_P(CraftWaysRoadTest, IsNeverHeldByAPuzzleAndNeedsALifeForAQuest)
    {
        MakeVeteran("Veledra", [](Player& player, auto&) { OpenQuests(player, 1, 7); });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                OpenCraft(player);
                // Takes the lives through the server, whose answer comes later; hence the wait
                // before the start, which could otherwise still find a life.
                ServerController::Game->SendChangeCurrency(-3, ECurrency::Life);
                player.Await("no life", [] { return !PlayerModel::I->Player->Currencies.IsHasLife(); });
                player.Tap("#StartCraft");
                player.Look("NoLife", 2);
                EXPECT_FALSE(CraftController::I);
                player.Tap("#BuyLife");
                player.Await("a life", [] { return PlayerModel::I->Player->Currencies.IsHasLife(); });
                player.Look("Lives");

                Client::CraftCommon::StartCraft(Base::FindReciept("Puzzle_007"));
                AwaitBoard(player, "Puzzle_007");
                player.Wait(3);
                // The changed name makes the server refuse the solved puzzle. The error is
                // announced first, since the call that follows brings it about.
                Board().Recept->Name = "Puzzle_that_no_server_knows";
                ExpectError("no such recipe");
                Board().OnClickNextEndReciept(); // solved, and refused again and again
                player.Await(T("QuestNotTaken"));
                player.Look("NotTaken");
                // The way back asks once more while the result has no answer, and the player must
                // be able to go without one.
                player.Tap("#BarBack");
                player.Await(T("BoardLeaveAnyway"));
                player.Look("NoAnswer");
                player.Tap(T("BoardLeaveAnyway"));
                player.Await("the way out", [] { return !CraftController::I; });
            }));
    }

    TEST_P(CraftWaysRoadTest, ReadsTheRulesAndWinsAnArmourPieceOnce)
    {
        const auto login = MakeVeteran("Veledra", [](Player& player, auto&) { OpenQuests(player, 1, 6); });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                OpenCraft(player);
                player.Tap("#StartCraft");
                AwaitBoard(player, "Quest1_6");
                player.Wait(1);
                player.Tap("#Cloud");
                player.Wait(1);
                player.Tap("#Options");
                player.Wait(1);
                player.Tap("#PerkButton");
                // Presses a control by its name below the right panel, at the midpoint of two
                // opposite corners: (100, 40) and (180, 80) give (140, 60). The corners are read
                // after a second's wait, so that a panel still moving does not make the press
                // miss. The name must exist there, as nothing checks for null.
                const auto press = [&](const char* name)
                {
                    player.Wait(1);
                    const auto corners =
                        Board().RightPanel->GetObject().FindBelow(name)->GetComponent<Rectangle>()->Corners();
                    player.Press((corners[0] + corners[2]) / 2);
                };
                press("PerkMove");
                player.Look("Rule");
                press("InfoMetallYellow");
                player.Look("ElementInfo");
                player.Tap("#ShowShield");
                player.Look("ShieldOverTheBoard", 2);
                player.Tap("#Story");
                player.Look("Story", 3);
                // The shield progress was called up over the board and must not show through the
                // story.
                EXPECT_FALSE(UIController::I->Shield->ShieldProgress->MainWindow->IsActive());
                UIObjects::TaskMap()->OnClickDestroyMap();
                player.Wait(2);

                Board().OnClickNextEndReciept(); // as the console does
                player.Await("#MainWindow");
                player.Look("ArmorPiece", 3);
                player.Tap("#Again");
                AwaitBoard(player, "Quest1_6");
                player.Wait(1);
                Board().OnClickNextEndReciept();
                player.Await("#MainWindow");
                player.Look("WonAgain", 3);
            }));
        // Two wins of the same quest, but one piece: the second win must not add another.
        Inspect(login, [](Player& player, auto&) { EXPECT_EQ(player.Craft->ArmorParts.size(), 1u); });
    }

    TEST_P(CraftWaysRoadTest, DeclinesAHeavyArmourAndBeginsItAnew)
    {
        std::string recipe;
        MakeVeteran("Veledra",
                    [&](Player& player, PlayerInventory& inventory)
                    {
                        recipe = NameOf(player.Characters[0]->RaceType) + "_Heavy";
                        OpenQuests(player, 1, 4);
                        player.Craft->CountCompleteLightArmor = player.Craft->CountCompleteMediumArmor = 30;
                        GivePerks(player, {"Add", "Move", "Slot2"});
                        for (const auto* id : {"MetallRed", "CrystalYellow"})
                            GiveElements(inventory, id, Held);
                    });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenCraft(player);
                ChooseArmor(player, recipe, {"MetallRed", "CrystalYellow"}, {"Add", "Slot2"});
                player.Look("Chosen");
                player.Tap("#StartCraft");
                AwaitBoard(player, recipe);
                player.Look("HeavyBoard", 3);
                // Lays up to 8 elements by column: an even X gets red, an odd one yellow, so 0, 1,
                // 2 give red, yellow, red.
                for (const auto at : Client::Board::AllPlaces())
                    if (Board().CanPlace(at) && Board().Elements().size() < 8)
                        DragOnto(player, at.X % 2 == 0 ? "StockMetallRed" : "StockCrystalYellow", Board(),
                                 Board().WorldOf(at));
                Board().OnClickNextEndReciept();
                // Gives up the first part that can be tapped and stops there, so one call makes
                // one choice; with none to tap it does nothing.
                const auto giveSlotAway = [&]
                {
                    for (const auto* part : {"#ChestPart", "#BackPart", "#LeftHandPart", "#RightHandPart"})
                        if (player.CanTap(part))
                            return player.Tap(part);
                };
                // How many parts are asked for is not fixed here, so he tries once a second until
                // the platform shows, for 40 rounds at most. Whether the end was reached is left
                // to the Await after the loop.
                for (int second = 0; second < 40 && !player.Sees("#Platform"); ++second, player.Wait(1))
                    giveSlotAway();
                player.Await("#GoodHeroL");
                player.Look("Defeat", 1.7f);
                player.Tap("#Unmake");
                player.Look("Declined");
                player.Tap(TextResource::Again);
                // An empty Elements tells the new board from the old one, on which elements lay;
                // Initiated keeps out a board that is empty only because it is not ready.
                player.Await("an empty board",
                             [] { return CraftController::I && Board().Initiated && Board().Elements().empty(); });
                EXPECT_EQ(Board().Recept->ElementsList.size(), 2u);
            }));
    }

    TEST_P(CraftWaysRoadTest, LosesTheLastLifeAndIsShownOut)
    {
        const auto login = MakeVeteran("Veledra",
                                       [](Player& player, auto&)
                                       {
                                           OpenQuests(player, 1, 4);
                                           // Two lives for two falls: the first leaves one for
                                           // another try, the second takes the last.
                                           player.Currencies.SetLifes(2);
                                       });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                OpenCraft(player);
                player.Tap("#StartCraft");
                AwaitBoard(player, "Quest1_4");
                player.Wait(2);
                // The step is remembered because the borrowed one keeps him from leaving; it is
                // put back below, or the way to the lobby might stay barred.
                const auto step = PlayerModel::TutorialStep();
                PlayerModel::SetTutorialStepLocal(ETutorialStep::T06CraftSwordBegin);
                player.Tap("#BarBack");
                player.Wait(1);
                EXPECT_FALSE(Board().IsExitNow) << "the story keeps him in a quest that can be won";
                // Brings defeat about at once by striking the hero with 100 damage, and waits for
                // the restart button, so that the steps after it find the window of defeat.
                const auto fall = [&]
                {
                    CraftQuestController::I->Damage = 100;
                    CraftQuestController::I->GoodHeroTakeDamage();
                    player.Await("#Restart");
                    player.Wait(3);
                };
                fall();
                player.Tap("#BarBack");
                player.Wait(1);
                EXPECT_FALSE(Board().IsExitNow) << "and also in one that he can play again";
                // This link turns empty when its board is destroyed. AwaitBoard alone could be
                // content with the lost board, which has the same name.
                const auto lost = CraftController::I;
                player.Tap("#Restart");
                player.Await("another try", [&] { return !lost; });
                AwaitBoard(player, "Quest1_4");
                player.Wait(2);
                fall();
                player.Look("NoOtherTry");
                player.Tap("#Restart");
                PlayerModel::SetTutorialStepLocal(step);
                player.Await("the lobby",
                             [] { return !CraftController::I && UIController::I->ActiveUI() == EScreen::LobbyUI; });
                player.Await(LocalText::Get("BuyLife"));
                player.Look("Lobby", 6); // it slides in
            }));
        Inspect(login, [](Player& player, auto&) { EXPECT_FALSE(player.Currencies.IsHasLife()); });
    }

    WALK(CraftWaysRoadTest, Twice)

    class WeaponRoadTest : public WorldRoad
    {
    };

    TEST_P(WeaponRoadTest, EntersFromTheWorldAndChoosesAnotherWeapon)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                const auto all = profile.Params();
                // Three structures times three colours give nine elements, from MetallRed to
                // PlasticYellow, with 40 of each.
                for (const std::string structure : {"Metall", "Crystal", "Plastic"})
                    for (const auto* color : {"Red", "Blue", "Yellow"})
                        all.Inventory->TryAddToInventory(
                            MakeRef<BaseElement>(BaseElementTypes::Type(structure + color)->GetNewElement(Held)));
                for (const auto& [id, type] : BaseWeaponTypes::Weapons())
                    all.Inventory->DiscoveredItems[type.Name];
                // Runs over the numbers, so the vials must have consecutive values; the last one
                // is included.
                for (int vial = ToNumber(EBonus::Fial1); vial <= ToNumber(EBonus::Fial6); ++vial)
                    all.Player->Bonuses.Add(static_cast<EBonus>(vial), 3);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                player.Look("World");
                player.Tap("#Hammer");
                // Asks for the weapon as well, since a bench that has none yet is not ready.
                const auto isReady = [] { return CraftWeaponController::I && CraftWeaponController::I->currentWeapon; };
                player.Await("the bench", isReady);
                player.Tap("#Typs");
                player.Look("Bench", 2);
                // Kept as a link to notice that the old bench is gone; otherwise the old one would
                // pass as ready at once.
                const Link<CraftWeaponController> before = CraftWeaponController::I;
                const auto& labels = before->StatsUI->Children();
                ASSERT_GT(labels.size(), 1u);
                // The label gets a name of its own so that a tap can find it. At least two are
                // required above, so the last is not the first. The reference to the list belongs
                // to the old bench and is not used after the tap.
                labels.back()->Name = "Another";
                player.Tap("#Another");
                player.Await("the bench for another", [&] { return !before && isReady(); });
                player.Look("Another", 2);
                player.Tap("#BarBack");
                player.Await("the world", [] { return !CraftWeaponController::I; });
                player.Look("Back", 5); // the guide unfolds its words meanwhile
            }));
    }

    WALK(WeaponRoadTest, Twice)
}
