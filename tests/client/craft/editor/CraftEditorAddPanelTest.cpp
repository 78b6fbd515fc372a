/*
 * Works the editor's cell panel as a user would: InitCell loads one cell of a stage into the
 * controls, the test changes them, and SaveCell writes them back to the recipe. The checks then
 * read the stage itself, or compare the whole recipe as JSON when nothing may have changed. The
 * last test draws borders through the editor's field controller.
 */
#include "client/craft/editor/CraftEditorAddPanel.h"

#include <gmock/gmock.h>

#include "client/craft/DrawnRecipe.h"
#include "client/craft/editor/CraftEditorFieldDrawController.h"
#include "common/equipment/ArmorPart.h"
#include "common/protocol/Serialization.h"
#include "platform/interface/Theme.h"

namespace Trelvane::Client
{
    using testing::ElementsAre;

    class CraftEditorAddPanelTest : public testing::Test
    {
    protected:
        // Finds the control by the name of its object in the template, so a renamed object breaks
        // the test.
        void Tick(const char* name, bool isOn)
        {
            panel.GetObject().FindBelow(name)->GetComponentBelow<Toggle>()->SetOn(isOn);
        }

        const Theme& theme = Theme::Current(); // brings the names of the colours
        // Members are built in the order of their declaration, so the theme and the loop are there
        // before the panel is cloned.
        FrameLoop loop{0.1f};
        CraftEditorAddPanel& panel = *Clone(Templates::Find<CraftEditorAddPanel>(CraftEditorAddPanel::Template));
    };

    TEST_F(CraftEditorAddPanelTest, WhatIsChosenIsWrittenIntoTheStage)
    {
        // The top row comes first, so the chip is at (1, 2), the cell that the panel opens.
        const auto recipe = DrawnRecipe({"c.", ".."}, {});
        auto& stage = *recipe->StageList.front();
        stage.Spells = {{CraftSpellTypes::ThreeLineCube, "MetallRed", {{1, 2}}}};
        panel.InitCell(recipe, 0, {1, 2});
        EXPECT_FALSE(panel.WElement->IsActive());
        // The cell held a chip, so the controls of an element appear only with this choice.
        panel.GridCellType->Select("Element");
        EXPECT_TRUE(panel.WElement->IsActive());
        panel.Elements->Select("CrystalBlue");
        panel.ElementStatus->Select("EvilSleep");
        panel.ElementLvl->SetContent("4");
        panel.QuestMark->Select("Move2");
        Tick("AddOn", false);
        Tick("ShrederBig", true);
        panel.SaveCell();

        // A cell holds one or the other: the new element has driven out the chip.
        EXPECT_TRUE(stage.Chips.empty());
        const auto& element = *stage.Elements[1][2];
        EXPECT_EQ(std::tuple(element.ID, element.State, element.Power),
                  std::tuple("CrystalBlue", EElementState::EvilSleep, 4));
        // The drawing adds its top left cell first, so front() is (1, 2). It had MoveOn and AddOn,
        // and the second was unticked.
        EXPECT_THAT(stage.GridList.front().Character, ElementsAre(GridCharacterTypes::MoveOn));
        EXPECT_EQ(stage.Marks.at(0).MarkType, CraftQuestMarkTypes::Move2);
        // This spell was in the cell before and wasn't opened, so saving must keep its
        // "MetallRed". The new one is added behind it and reaches from (1, 2) to (2, 1).
        EXPECT_EQ(stage.Spells.at(0).SpellExtraInfo, "MetallRed");
        EXPECT_EQ(stage.Spells.at(1).OccupideCell.back(), (Position{2, 1}));

        panel.InitCell(recipe, 0, {1, 2});
        // CubeReward belongs to the spell that is open, so the spell has to be opened before the
        // text is set.
        panel.OpenSpell(CraftSpellTypes::ThreeLineCube);
        panel.CubeReward->SetContent("PlasticBlue");
        panel.SaveCell();
        EXPECT_EQ(stage.Spells.at(0).SpellExtraInfo, "PlasticBlue");
    }

    TEST_F(CraftEditorAddPanelTest, ACellThatCannotBeWrittenStaysAsItWas)
    {
        const auto recipe = DrawnRecipe<BaseCustomReciept>({"r"}, {});
        const auto before = Serialization::ToJson(recipe);
        panel.InitCell(recipe, 0, {1, 1});
        panel.CellStatus->Select("Block");
        panel.ArmorPart->Select("LeftLeg");
        // One more than a byte can hold. The refusal covers the whole cell: the panel stays open,
        // and the status and the armour part, right in themselves, aren't written either.
        panel.ElementLvl->SetContent("256");
        panel.SaveCell();
        EXPECT_TRUE(panel.IsActive());
        EXPECT_EQ(Serialization::ToJson(recipe), before);

        panel.ElementLvl->SetContent("255");
        panel.SaveCell();
        EXPECT_FALSE(panel.IsActive());
        EXPECT_THAT(recipe->PartsPosition.at(0)->Position, ElementsAre(Position{1, 1}));
    }

    TEST_F(CraftEditorAddPanelTest, BordersAreDrawnAnewOnTheirCells)
    {
        auto& field = Object::Create().AddComponent<CraftEditorFieldDrawController>();
        field.BorderUI = &field.GetObject();
        // Ten units to a cell, so the border at (2, 3) must be found at (20, 30).
        const auto grid = [](Position at) { return Vector2{10.0f * at.X, 10.0f * at.Y}; };
        field.DrawField(grid, {{1, 1, BorderTypesE::Closed}}, nullptr);
        // The second drawing clears the first, and None gets no object, so of three borders one is
        // left.
        field.DrawField(grid, {{2, 3, BorderTypesE::LeftTop}, {4, 4, BorderTypesE::None}}, nullptr);
        ASSERT_EQ(field.BorderUI->ChildCount(), 1);
        EXPECT_EQ(field.BorderUI->Child(0)->GetTransform().Position().XY(), (Vector2{20, 30}));
    }
}
