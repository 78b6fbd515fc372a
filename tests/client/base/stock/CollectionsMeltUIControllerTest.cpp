/*
 * Checks the activate and melt buttons of one window, counting the requests that go to the server.
 * The first test takes the next form of a building through three stages: locked, unlocked and
 * confirmed by the server. The second melts twice with a slot update between the taps. Both fill
 * the model before Show, which is given either a research line or the id of a collection.
 */
#include "client/base/stock/CollectionsMeltUIController.h"

#include "client/ClientFixture.h"
#include "client/core/server/RequestCounts.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using CollectionsMeltUIControllerTest = ClientFixture;

    TEST_F(CollectionsMeltUIControllerTest, TheNextFormOfABuildingStaysActiveOnceTheServerHasTakenIt)
    {
        constexpr auto kind = EBuilding::DTurret;

        Input keys;
        Interface screen({1280, 720});
        auto& panel =
            *Clone(&Templates::Get<CollectionsMeltUIController>("Prefabs/UIObjects/CollectionsMeltUIController"), {});
        auto& researches = Model().TerraPlayer->Researches;
        const auto line = researches.Researchs.emplace_back(researches.GetResearchLine(kind));
        line->GetForm(0)->Count = 1000;
        auto& unlocked = Model().Player->Unlock.Builds;
        unlocked.Add(kind);
        const auto sent = [] { return RequestCounts::Counts[OperationCode::SelectNextForm].Sent; };

        // Only form 0 is unlocked, so asking for the next one must send nothing and must leave the
        // button usable for another try.
        unlocked.Get(kind)->Form = 0;
        panel.Show(nullptr, *line, 0);
        ASSERT_TRUE(panel.ActivateButton->IsActive());
        panel.SelectNextForm();
        EXPECT_EQ(sent(), 0) << "it is locked";
        EXPECT_TRUE(panel.ActivateButton->IsInteractable);

        // Now form 1 is unlocked, and the same call goes through.
        unlocked.Get(kind)->Form = 1;
        panel.SelectNextForm();
        EXPECT_EQ(sent(), 1);
        // The choice is set on a copy, so the panel learns of it from the event and not from a
        // model that was changed beforehand.
        auto answer = *line;
        answer.SelectedForm = 1;
        Receive(EventCode::ResearchLine, answer);
        EXPECT_FALSE(panel.ActivateButton->IsInteractable);
        EXPECT_EQ(panel.ActivateButtonText->Content, TextResource::Активно);
    }

    // With two slots free, what the first order changes would let the button take the next one at once.
    TEST_F(CollectionsMeltUIControllerTest, ADoubleTapMeltsOnce)
    {
        Input keys;
        Interface screen({1280, 720});
        const auto forge = MakeRef<Building>();
        forge->Id = EBuilding::SKuznica;
        Model().GetBuildings()->AddBuilding(forge);
        for (int i = 0; i < 2; ++i)
        {
            auto& slot = *Model().TerraPlayer->Slots.Slots.emplace_back(MakeRef<PlayerSlot>());
            // Each slot can take one melt, so a second order would find a place of its own.
            slot.Melt = slot.MeltMax = 1;
        }
        const auto* made = PlayerCollectionTypes::GetTaer(2).front();
        // Ten times the need covers both taps, so a lack of parts cannot be what stops the second
        // one.
        for (const auto& need : made->Needs())
            Model().Player->Collections.AddCollection(need.Id, 10 * need.Count, true);
        auto& panel =
            *Clone(&Templates::Get<CollectionsMeltUIController>("Prefabs/UIObjects/CollectionsMeltUIController"), {});
        panel.Show(nullptr, made->Id);

        panel.MeltButton->Click();
        // The slot update falls between the taps, where a refresh could switch the button on again
        // before any answer has come.
        Game().OnUpdateSlots();
        panel.MeltButton->Click();
        EXPECT_EQ(RequestCounts::Counts[OperationCode::OrderMelt].Sent, 1);
    }
}
