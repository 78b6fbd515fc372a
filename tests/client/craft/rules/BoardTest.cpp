/*
 * Tests the rules of a board from its opening to its outcome: placing, moving and summoning, the
 * sums of the stats, the change of stage, armour pieces and marks. A large part is about time:
 * Remember takes a record, ReturnTo goes back to it, and SaveInto writes a board into its recipe
 * so that it can be opened again. TellAll puts a board into one string, and two such strings are
 * compared to find what was lost on the way.
 */
#include "client/craft/Base.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/rules/ArmorOutcome.h"
#include "client/craft/rules/BoardFixture.h"
#include "common/equipment/ArmorPart.h"
#include "common/protocol/Serialization.h"
#include "common/texts/FileResource.h"

namespace Trelvane::Client
{
    using BoardTest = BoardFixture;
    using enum EElementState;
    using enum GridStatusTypes;
    using testing::ElementsAre;
    using P = Position;

    TEST_F(BoardTest, PlacingTakesFromTheStockAndNoStep)
    {
        const auto recipe = DrawnRecipe({"..b"}, {"Add"});
        // With a single red, the refusals before the success show that they take nothing. The last
        // refusal can only come from the empty stock, as (2, 1) is free.
        recipe->ElementsQuantity = {{"MetallRed", 1}};
        Open(recipe);
        EXPECT_FALSE(board->TryPlace({3, 1}, "MetallRed")) << "taken";
        EXPECT_FALSE(board->TryPlace({4, 1}, "MetallRed")) << "out of use";
        EXPECT_FALSE(board->TryPlace({1, 1}, "MetallBlue")) << "not of this recipe";
        EXPECT_TRUE(board->TryPlace({1, 1}, "MetallRed"));
        EXPECT_FALSE(board->TryPlace({2, 1}, "MetallRed")) << "none left";
        EXPECT_EQ(Steps(), 10);
        // FinishPercent is the share of cells still to fill, so it falls towards 0. Here two of
        // three are taken and 1/3 is left.
        EXPECT_NEAR(board->Fill.FinishPercent, 1 / 3.0f, 1e-5f);

        EXPECT_FALSE(Open({".."}, {"Move"}).TryPlace({1, 1}, "MetallRed")) << "no perk";
    }

    TEST_F(BoardTest, ASummonedElementKeepsItsCellAndGoesBackWhenThatIsGone)
    {
        Open({".b."}, {"Add", "Move"});
        // Summon reserves the cell and lowers Stock while the element is still on its way;
        // SealSummoned is what puts it down. Left goes on counting it until then.
        const auto element = board->Summon({1, 1}, "MetallRed");
        EXPECT_FALSE(board->TryMove({2, 1}, {1, 1}));
        EXPECT_FALSE(board->TryPlace({1, 1}, "MetallRed"));
        EXPECT_EQ(board->Stock("MetallRed"), Board::EndlessStock - 1);
        EXPECT_EQ(board->Left("MetallRed"), Board::EndlessStock) << "a game that ends now would lose it";

        // The new stage has no cell at (1, 1), so sealing fails and the element goes back. Both
        // counts have to return to the full number and no further.
        board->InitField(*DrawnRecipe({" ."}, {})->StageList.front());
        EXPECT_FALSE(board->SealSummoned(element));
        for (const int held : {board->Stock("MetallRed"), board->Left("MetallRed")})
            EXPECT_EQ(held, Board::EndlessStock);
    }

    TEST_F(BoardTest, AMoveGoesToAFreeSideForAStep)
    {
        // There is one step in all. The refused moves cost nothing, or the good one after them
        // would fail, and the last move fails because that step is spent.
        const auto recipe = DrawnRecipe({"...", "rb."}, {"Move"}, 1);
        GiveSide(*recipe, {2, 1}, GoodAwake, 1);
        Open(recipe);
        EXPECT_FALSE(board->TryMove({1, 1}, {2, 1})) << "taken";
        EXPECT_FALSE(board->TryMove({1, 1}, {2, 2})) << "across a corner";
        EXPECT_FALSE(board->TryMove({2, 1}, {3, 1})) << "awake";
        EXPECT_TRUE(board->TryMove({1, 1}, {1, 2}));
        EXPECT_TRUE(board->Has({1, 1}, Free));
        EXPECT_EQ(board->ElementAt({1, 2})->Place(), (P{1, 2}));
        EXPECT_FALSE(board->TryMove({1, 2}, {1, 1})) << "no steps";

        EXPECT_FALSE(Open({"r."}, {"Add"}).TryMove({1, 1}, {2, 1})) << "no perk";
    }

    TEST_F(BoardTest, StatsAreThoseOfTheTypesWithSidesAndColours)
    {
        const auto recipe = DrawnRecipe({"bbB."}, {});
        GiveSide(*recipe, {2, 1}, EvilSleep, 3);
        Lay(*recipe, CraftSpellTypes::ThreeLineGlassBlock, {3, 1});
        Open(recipe);
        const auto& metal = *BaseElementTypes::Type("MetallBlue");
        // Two of the three elements count, as the third lies under glass, and the evil one takes
        // its power of 3 off the durability.
        EXPECT_EQ(recipe->Durability, 2 * metal.Durability - 3);
        // The colour adds 2 to the blue of each of the two, while red stays as the type has it.
        EXPECT_EQ(recipe->Blue, 2 * (metal.Blue + 2));
        EXPECT_EQ(recipe->Red, 2 * metal.Red);
        // The sum of two is divided by all three elements in whole numbers: an anomality of 10
        // each would give 20 / 3 = 6.
        EXPECT_EQ(recipe->Anomality, static_cast<int>(2 * metal.Anomality) / 3)
            << "what is under glass only dilutes it";
        EXPECT_EQ(board->EvilPowerS, 3);
    }

    TEST_F(BoardTest, TheNextStageKeepsWhatItListsAndFreesTheRest)
    {
        const auto recipe = DrawnRecipe({"rbc."}, {});
        Lay(*recipe, CraftSpellTypes::ThreeLineCube, {4, 1});
        const auto kept = Open(recipe).ElementAt({1, 1});

        board->InitField(*DrawnRecipe({"y..."}, {})->StageList.front());
        // The stage draws y at (1, 1), but the red that already lies there is kept, the very same
        // object. Its cell has to list Occupied once, not a second time for the new stage.
        EXPECT_EQ(board->ElementAt({1, 1}), kept);
        EXPECT_THAT(board->CellAt({1, 1}).Grid.Status, ElementsAre(Occupied));
        for (const auto at : {P{2, 1}, P{3, 1}, P{4, 1}})
        {
            EXPECT_FALSE(board->CellAt(at).Cell);
            EXPECT_THAT(board->CellAt(at).Grid.Status, ElementsAre(Free));
        }
        EXPECT_THAT(recipe->ElementsList, ElementsAre("MetallRed")) << "a cube that is swept away pays nothing";
    }

    // All that a board is, in words.
    std::string TellAll(const Board& board)
    {
        // Lists are told in the order they are held, so a board whose spells, marks or figures
        // come back in another order counts as different.
        std::string told;
        const auto add = [&told](const auto&... values) { ((told += fmt::format("{} ", values)), ...); };
        const auto places = [](const auto& cells)
        {
            std::string list;
            for (const auto at : cells)
                list += fmt::format("{}:{},", at.X, at.Y);
            return list;
        };
        for (const auto at : Board::AllPlaces())
        {
            // The grid is copied and its lists are sorted, so the order of statuses and characters
            // within a cell makes no difference.
            auto cell = board.CellAt(at).Grid;
            std::ranges::sort(cell.Status);
            std::ranges::sort(cell.Character);
            add("\n", Serialization::ToJsonMin(cell), board.HasChip(at) ? "chip" : "");
            if (const auto element = board.ElementAt(at))
                add(Serialization::ToJsonMin(*element->Elem), element->countAllies, element->localCountAllies,
                    element->count3line, element->corrosionCount, element->IsGreatCorrosion);
        }
        // The count is told for closed spells only and is 0 for the rest, so what remains in it
        // after a lid has opened does not matter.
        for (const auto& spell : board.CraftSpellList)
            add("\n", Serialization::ToJsonMin(spell->Saved()), spell->isLives,
                spell->IsClosed() ? spell->currentCount : 0);
        for (const auto& mark : board.MarksList)
            add("\n", NameOf(mark->Type), places(std::array{mark->BindPlace}), mark->PowerCapacity, mark->ElementOn);
        for (const auto& figure : board.FiguresList)
        {
            add("\n", places(std::array{Board::PlaceOf(*figure->CellList.front())}), NameOf(figure->FigureType),
                NameOf(figure->FigureCondition), figure->Chanse, figure->IsChoose, figure->CurrentCasin);
            for (const auto& part : figure->SubFigureList)
                for (const auto* cell : part.CellList)
                    add(places(std::array{Board::PlaceOf(*cell)}));
        }
        const auto& sum = *board.Recept;
        add("\n", sum.Durability, sum.Blue, sum.Red, sum.Yellow, sum.Weight, sum.Anomality, sum.Casing, sum.Slots,
            board.GoodPowerS, board.EvilPowerS, board.Fill.FinishPercent);
        for (const auto& id : {"MetallRed", "MetallBlue"})
            add(board.Stock(id));
        return told;
    }

    // Time that is turned back, and an armour that was left in the middle, bring the very board that was there.
    TEST_F(BoardTest, ABoardThatIsLaidAgainIsTheSameBoard)
    {
        const std::vector<std::string> perks = {"Add3",   "Move",         "Chronograph2", "Cluster",
                                                "Power2", "AliancePower", "Abilitys4",    "Slot2"};
        // The pointer carries nothing but the type of recipe, so that one drawing serves both a
        // quest and an armour. Callers pass null and it is not read.
        const auto draw = [&]<class Kind>(Kind*)
        {
            const auto recipe = DrawnRecipe<Kind>({"rb..ccc..", "ybr.ccc..", "rg.......", "r.b.p.y.."}, perks, 20);
            auto& stage = *recipe->StageList.front();
            for (const auto& [at, state, power] : {std::tuple(P{1, 4}, GoodAwake, 1),
                                                   {P{1, 3}, GoodSleep, 1},
                                                   {P{2, 3}, EvilAwake, 2},
                                                   {P{2, 4}, EvilSleep, 1}})
                GiveSide(*recipe, at, state, power);
            stage.Elements[3][1]->State = Corrosion;
            Lay(*recipe, CraftSpellTypes::ThreeLineGlassBlock, {7, 1});
            Lay(*recipe, CraftSpellTypes::ThreeLineGlassBlockStrong, {5, 1});
            Lay(*recipe, CraftSpellTypes::ThreeLineCubeBlock, {4, 2});
            Lay(*recipe, CraftSpellTypes::ThreeLineCube, {5, 2}, "MetallBlue");
            Lay(*recipe, CraftSpellTypes::ShrederSmall, {8, 4});
            Lay(*recipe, CraftSpellTypes::ShrederSmallClosed, {9, 4});
            Lay(*recipe, CraftSpellTypes::ActionTriggerCreateModule, {6, 2});
            // Lay covers a single cell, so the big shredder, which takes four, is put in by hand.
            stage.Spells.push_back({CraftSpellTypes::ShrederBigClosed, "", {{8, 1}, {9, 1}, {8, 2}, {9, 2}}});
            using enum CraftQuestMarkTypes;
            stage.Marks = {{4, 3, Move}, {4, 4, Add}, {1, 1, Add3}, {2, 1, Move3}, {7, 2, Block}, {3, 2, Add2}};
            return recipe;
        };
        // Brings the board to a state that the drawing alone can't give: struck lids, a worn cube,
        // a changed colour and a stat that is set by hand. A record that leaves such things out
        // can't pass for the whole board.
        const auto play = [this]
        {
            // A copy is walked, so the loop holds even if opening a lid changes the list.
            for (const auto& spell : std::vector(board->CraftSpellList))
            {
                spell->StrikeLid();
                spell->OpenWhenStruck();
            }
            EXPECT_TRUE(board->TryPlace({3, 4}, "MetallRed"));
            board->ElementAt({2, 2})->count3line = 1; // a golden cube that has met a line
            board->ElementAt({3, 3})->ChangeColor(EElementColor::Yellow);
            board->ElementAt({1, 3})->Elem->Blue = 7;
            board->Recalculate();
            board->Settle();
        };
        // An armour draws its elements from the inventory, so this has to be filled before that
        // recipe is opened.
        inventory->TryAddToInventory(MakeRef<BaseElement>(BaseElementTypes::Type("MetallRed")->GetNewElement(9)));
        inventory->TryAddToInventory(MakeRef<BaseElement>(BaseElementTypes::Type("MetallBlue")->GetNewElement(9)));

        const auto turnBack = [&](const Ref<BaseReciept>& recipe)
        {
            Open(recipe);
            play();
            // Play ends with Recalculate and Settle, so the words and the record are both taken
            // from the same board at rest.
            const auto then = TellAll(*board);
            const auto record = board->Remember();
            std::erase(recipe->Perks, "Cluster"); // marks would keep what they gather
            // Both rounds go back to one record, which shows that a return neither uses it up nor
            // changes it.
            for (int round = 0; round < 2; ++round)
            {
                board->TryPlace({3, 2}, "MetallRed");
                board->TryRemoveModule({5, 4});
                // Shredders are spared because ReturnTo does not bring them back. The list is
                // copied because DestroySpell takes the spell off the board while the loop runs.
                for (const auto& spell : std::vector(board->CraftSpellList))
                    if (!spell->IsShreder())
                        spell->DestroySpell();
                for (const auto& element : board->Elements())
                    element->ChangeState(NeutralSleep);
                board->Settle();
                // If the changes had left no trace, the comparison after the return would prove
                // nothing.
                EXPECT_NE(TellAll(*board), then);
                board->ReturnTo(record);
                // These are the two calls that play ended with, so the sums are compared after the
                // same reckoning.
                board->Recalculate();
                board->Settle();
                EXPECT_EQ(TellAll(*board), then) << NameOf(recipe->ReceptType) << " " << round;
            }
        };
        turnBack(draw(static_cast<BaseQuestReciept*>(nullptr)));
        const auto armour = draw(static_cast<BaseCustomReciept*>(nullptr));
        turnBack(armour);

        const auto then = TellAll(*board);
        for (int round = 0; round < 2; ++round)
        {
            // The recipe goes through BSON as a reference to its base type, so the kind of armour
            // has to survive the trip as well. The second round saves a board that was itself
            // loaded, which would show anything that loading drops.
            board->SaveInto(*armour->StageList.front());
            Open(*Serialization::FromBson<Ref<BaseReciept>>(Serialization::ToBson<Ref<BaseReciept>>(armour)));
            board->Recalculate();
            board->Settle();
            EXPECT_EQ(TellAll(*board), then) << "taken up " << round;
        }
    }

    TEST_F(BoardTest, WhatIsOnItsWayToTheBoardWhenTimeTurnsBackIsPaidOnce)
    {
        Open({"..."}, {"Add"});
        const auto record = board->Remember();
        const auto element = board->Summon({1, 1}, "MetallRed");
        // The record is older than the summon, yet the element on its way is not called back. Left
        // still counts it and falls by one only when it is sealed.
        board->ReturnTo(record);
        EXPECT_EQ(board->Left("MetallRed"), Board::EndlessStock);
        EXPECT_TRUE(board->SealSummoned(element));
        EXPECT_EQ(board->Left("MetallRed"), Board::EndlessStock - 1);
    }

    TEST_F(BoardTest, ShreddersAndMarksStayAsTheyAreWhenTimeTurnsBack)
    {
        const auto recipe = DrawnRecipe({"r......"}, {"Add", "Move", "Cluster"});
        recipe->StageList.front()->Marks = {{5, 1, CraftQuestMarkTypes::Add}, {6, 1, CraftQuestMarkTypes::Move}};
        Lay(*recipe, CraftSpellTypes::ShrederSmallClosed, {3, 1});
        Lay(*recipe, CraftSpellTypes::ShrederSmall, {4, 1});
        Open(recipe);
        const auto record = board->Remember();
        ASSERT_TRUE(board->SpellAt({3, 1})->StrikeLid());
        board->SpellAt({3, 1})->OpenWhenStruck();
        // This shredder has to go before the red can be placed on its cell.
        board->SpellAt({4, 1})->DestroySpell();
        board->DestroyMark({6, 1});
        ASSERT_TRUE(board->TryPlace({4, 1}, "MetallRed"));
        board->ReturnTo(record);
        // Only the red at (4, 1) is taken back. The open lid, the charge of the mark and the loss
        // of the other shredder and mark all stay. So (6, 1) can be filled, as the Move mark that
        // barred it is gone, and (3, 1) can't, as a shredder lies there.
        EXPECT_EQ(board->SpellAt({3, 1})->SpellType, CraftSpellTypes::ShrederSmall);
        EXPECT_EQ(board->MarkAt({5, 1})->PowerCapacity, 1);
        EXPECT_FALSE(board->SpellAt({4, 1}) || board->MarkAt({6, 1}));
        EXPECT_TRUE(board->CanPlace({4, 1}) && board->CanPlace({6, 1}) && !board->CanPlace({3, 1}));
    }

    TEST_F(BoardTest, AnArmourPieceGoesBackToItsCardWhenTimeTurnsBack)
    {
        const auto recipe = DrawnRecipe<BaseCustomReciept>({"b....."}, {"Move"});
        recipe->PartsPosition = {
            MakeRef<ArmorPart>(EArmorPart::LeftHand, std::vector<P>{{1, 1}, {2, 1}, {4, 1}, {5, 1}})};
        Open(recipe);
        BaseElementArmor glove;
        glove.PartType = EPartArmor::Hand;
        const auto stays = board->CreateArmorPartOnGrid({{4, 1}, {5, 1}}, glove);
        const auto record = board->Remember();
        // Two moves clear (1, 1) and (2, 1) for a second glove. The return needs (1, 1) for the
        // blue element again, so that glove has to give way, while the one that was there when the
        // record was taken keeps its cells.
        ASSERT_TRUE(board->TryMove({1, 1}, {2, 1}) && board->TryMove({2, 1}, {3, 1}));
        ASSERT_TRUE(board->CreateArmorPartOnGrid({{1, 1}, {2, 1}}, glove));
        board->ReturnTo(record);
        EXPECT_THAT(board->baseElementArmors, ElementsAre(stays)) << "nothing comes back where it lies";
        EXPECT_THAT(board->CellAt({1, 1}).Grid.Status, ElementsAre(Occupied));
        EXPECT_THAT(board->CellAt({2, 1}).Grid.Status, ElementsAre(Free));
        // Cells under an armour piece are UnUse, which shows that the first glove still holds this
        // one.
        EXPECT_THAT(board->CellAt({4, 1}).Grid.Status, ElementsAre(UnUse));
    }

    TEST_F(BoardTest, AnArmourEarnsKeysAndEndsOnceWhenItIsFull)
    {
        const auto& metal = *BaseElementTypes::Type("MetallRed");
        inventory->TryAddToInventory(MakeRef<BaseElement>(metal.GetNewElement(5)));
        const auto recipe = DrawnRecipe<BaseCustomReciept>({".."}, {"Add"});
        recipe->PartsPosition = {MakeRef<ArmorPart>(EArmorPart::Chest, std::vector<P>{{1, 1}, {2, 1}})};
        // Two reds meet the durability exactly and miss the weight by 1. The goal of 0 for red
        // earns no key either. Goals belong to the board, so they are set after Open has made it.
        Open(recipe).Goals = {{EStat::Durability, static_cast<int>(2 * metal.Durability)},
                              {EStat::Weight, static_cast<int>(2 * metal.Weight) + 1},
                              {EStat::Red, 0}};
        int ends = 0;
        board->OnFilled.Add([&] { ++ends; });

        board->TryPlace({1, 1}, "MetallRed");
        EXPECT_TRUE(recipe->ReceptKeys.empty());
        board->TryPlace({2, 1}, "MetallRed");
        // The second red has already filled the board; another reckoning must not report that
        // again.
        board->Recalculate();
        EXPECT_THAT(recipe->ReceptKeys, ElementsAre(EStat::Durability));
        EXPECT_EQ(ends, 1);
        EXPECT_EQ(board->Stock("MetallRed"), 3);

        // The outcome is drawn from the full board: one key gives one star, and the price is that
        // of both elements.
        const auto outcome = ArmorOutcome::Settle(*board);
        EXPECT_EQ(outcome.starsAmout, 1);
        EXPECT_EQ(outcome.priceElements, 2 * metal.Price);
        EXPECT_EQ(recipe->PartsPosition[0]->Base, ToIntHalfAway(2 * metal.Durability / 0.79f));
    }

    TEST_F(BoardTest, AnArmourOfOneKindOfElementReachesItsGoals)
    {
        for (const auto& recipe : Base::ReadRecipes(*FileResource::Reciepts()))
        {
            if (recipe->ReceptType != ReceptTypes::Dummy)
                continue;
            recipe->Perks = {"Add"};
            recipe->ElementsList = {"MetallRed"};
            // The goals are reckoned before the recipe is filled and then held against what a
            // board of nothing but red reaches.
            auto goals = CraftCommon::CalculateGoals(*recipe);
            inventory->TryAddToInventory(MakeRef<BaseElement>(BaseElementTypes::Type("MetallRed")->GetNewElement(99)));
            Open(recipe);
            // All places are tried, as TryPlace simply refuses those out of use. The check of
            // FinishPercent then shows that the reds were enough to fill the rest.
            for (const auto at : Board::AllPlaces())
                board->TryPlace(at, "MetallRed");
            EXPECT_LE(board->Fill.FinishPercent, 0) << recipe->Name;
            EXPECT_GE(recipe->Weight, goals[EStat::Weight]) << recipe->Name;
            EXPECT_GE(recipe->Durability, static_cast<float>(goals[EStat::Durability])) << recipe->Name;
        }
    }

    TEST_F(BoardTest, AnArmourPieceTakesCellsOfItsRegionAndGivesItsStat)
    {
        const auto recipe = DrawnRecipe<BaseCustomReciept>({"....R"}, {});
        recipe->PartsPosition = {MakeRef<ArmorPart>(EArmorPart::LeftHand, std::vector<P>{{1, 1}, {2, 1}})};
        Open(recipe);
        BaseElementArmor glove;
        glove.PartType = EPartArmor::Hand;
        glove.CurrentStat = EStat::Casin;
        glove.UpgradeStat = EStat::Red;
        glove.DegradeStat = EStat::Blue;
        EXPECT_FALSE(board->CreateArmorPartOnGrid({{2, 1}, {3, 1}}, glove)) << "half of it on the back";

        const auto piece = board->CreateArmorPartOnGrid({{1, 1}, {2, 1}}, glove);
        ASSERT_TRUE(piece);
        EXPECT_EQ(recipe->Casing, 10) << "red is above the usual and blue below: twice its 5";
        // A cell with an element counts here too: there are five in all, and three once the piece
        // has taken two. Removing it has to give back both the cells and the casing.
        EXPECT_EQ(board->Fill.TotalFreeCell, 3);
        board->RemoveArmorPiece(piece);
        EXPECT_EQ(recipe->Casing, 0);
        EXPECT_EQ(board->Fill.TotalFreeCell, 5);
    }

    TEST_F(BoardTest, QueriesKeepTheirOrderAndStayOnTheBoard)
    {
        Open({"r.", ".."}, {});
        // Places come by rising x and then by rising y, without the middle and without those off
        // the board.
        EXPECT_THAT(board->FindNeg({0, 0}), ElementsAre(P{0, 1}, P{1, 0}, P{1, 1}));
        // The statuses given are the ones to leave out: around (1, 1) only (1, 2), where the red
        // lies, is neither UnUse nor Free.
        EXPECT_THAT(board->FindNeg({1, 1}, {UnUse, Free}), ElementsAre(P{1, 2}));
        // Here the statuses are the ones wanted, and only the four sides are looked at: (2, 2) is
        // free as well but lies across a corner.
        EXPECT_THAT(board->FindNegHasSomeOne({1, 1}, {Free}), ElementsAre(P{2, 1}));
        EXPECT_THAT(board->FindNegAroundHorVer({7, 4}, 2),
                    ElementsAre(P{5, 4}, P{6, 4}, P{7, 2}, P{7, 3}, P{7, 5}, P{7, 6}, P{8, 4}, P{9, 4}));
        // The cycle goes left, below, right, above and always has four entries. A side off the
        // board, here x = 16, is nullopt, so the others keep their index.
        EXPECT_THAT(Board::AroundAreaCycle({15, 4}), ElementsAre(P{14, 4}, P{15, 3}, std::nullopt, P{15, 5}));
    }

    TEST_F(BoardTest, MarksRestrictTheirCellsAndAFullOneWakesItsElement)
    {
        const auto recipe = DrawnRecipe({"r...", ".b.."}, {"Add", "Move", "Cluster"}, 6);
        recipe->StageList.front()->Marks = {
            {1, 1, CraftQuestMarkTypes::Add}, {3, 1, CraftQuestMarkTypes::Move}, {4, 2, CraftQuestMarkTypes::Block}};
        Open(recipe);
        EXPECT_FALSE(board->TryMove({2, 1}, {1, 1}));
        EXPECT_FALSE(board->TryPlace({3, 1}, "MetallRed"));
        ASSERT_TRUE(board->TryPlace({1, 1}, "MetallRed"));
        // The blue element goes to and fro between (2, 1) and (3, 1), and a move either way adds
        // to the mark at (1, 1). The red there sleeps until the move that fills the mark, which
        // wakes it and sets the mark back to 0.
        for (int blow = 0; blow < CraftQuestMark::MaxPowerCapacity; ++blow)
        {
            EXPECT_EQ(StateAt({1, 1}), NeutralSleep);
            ASSERT_TRUE(blow % 2 ? board->TryMove({3, 1}, {2, 1}) : board->TryMove({2, 1}, {3, 1}));
        }
        EXPECT_EQ(StateAt({1, 1}), GoodAwake);
        EXPECT_EQ(board->MarkAt({1, 1})->PowerCapacity, 0);

        // The Block cell can be filled while steps are left and closes when they reach 0.
        EXPECT_TRUE(board->CanPlace({4, 2}));
        board->SilentChangeSteps(-5, true);
        EXPECT_EQ(Steps(), 0);
        EXPECT_FALSE(board->CanPlace({4, 2}));
    }
}
