/*
 * Hangs a priced button over a ghost or a stone and carries out what a tap on it buys. The general
 * form of Show sets the picture, the text and the tap, and the other two work out a price and an
 * action and pass them to it. A tap on a ghost's button removes the ghost, checks the place, and
 * then either pays for a marker's building on the spot or sends a command to the server and waits
 * for the reply. A stone's button sends a drone instead. Things may vanish between showing and
 * tapping, so the actions hold links and test them first.
 */
#include "client/base/landing/FloatButtonController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/spawning/TerraBuildingInstancer.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DestroyInfo.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/floats/ClearOfPanels.h"
#include "client/ui/floats/FloatPlace.h"
#include "client/ui/floats/UIImages.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/generation/EPicType.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(FloatButtonController)

    namespace
    {
        // The server keeps no record of a marker's building, so its price is paid by itself. He may have to buy a drone
        // for it first, and its land may be gone by then.
        void BuildAtMarker(const CurrencyAmmout& cost, Link<TerraBuildingInstancer> marker)
        {
            // This action may run long after the tap. The marker can be gone by then, or have been
            // built on by another way, and in both cases false is returned and nothing is shown.
            PlayerModel::I->TryBuySend(cost.Ammount, cost.Currency,
                                       [marker]
                                       {
                                           if (!marker || marker->Build)
                                               return false;
                                           marker->SetActive(true);
                                           marker->Init();
                                           TerrainLoader2::DoTerraChange(marker->GetObject(), ETerraNodeChange::Show);
                                           return true;
                                       });
        }

        void Ask(const Ref<Building>& building, EBuildingComand command)
        {
            // The wait uses the operation code that quick builds use too. No quick landing is
            // listed for this request, so OnQuickBuild lets the reply pass.
            ServerController::Game->SendBuildingComand(building, command);
            ReplyWait::Begin(*CapsuleManager::I, OperationCode::BuildingAction);
        }

        bool IsPlaceTaken(const Building& building)
        {
            // Any building within half a unit counts, whoever owns it. The ghost may have been
            // shown a while ago, so this is asked at the tap and not when the button appears.
            constexpr float near = 0.5F;

            if (BuildingList::I().Model->GetBuildings(building.GetTerraPos(), near).empty())
                return false;
            Log::Error("Building exists");
            PlayerLinks::ShowReplicaSystem(TextResource::Чтотоздесьужепостроено);
            return true;
        }
    }

    void FloatButtonController::Show(Transform& target, const Ref<Sprite>& image, const std::string& text,
                                     std::function<void()> onClick)
    {
        // With an empty text there is no price to make room for, and the button shrinks to the
        // picture.
        constexpr float onlyPicture = 72;

        Target = &target;
        Image->Sprite = image;
        Text->Content = text;
        // The button goes before the action runs, so one button gives one action even if that
        // action opens a window or fails.
        SceneComponentsExt::SetOnClick(*Button,
                                       [this, onClick = std::move(onClick)]
                                       {
                                           DestroyObject();
                                           onClick();
                                       });
        if (text.empty())
            GetComponent<Rectangle>()->SetWidth(onlyPicture);
        FloatOver(*this, &target, UIImages::ButtonsOver3d);
        ClearOfPanels::Keep(*this);
    }

    void FloatButtonController::Show(const Ref<Building>& building, Transform& dummy, bool restore,
                                     TerraBuildingInstancer* terraBuilding)
    {
        // Price and command hang on the same flag and must stay paired: a restored ruin is charged
        // its restore cost for this player, a new building its build cost.
        const auto cost = restore ? building->GetRestoreCost(*PlayerModel::I->Player) : building->GetBuildCost();
        const auto command = restore ? EBuildingComand::Restore : EBuildingComand::Land;
        // The ghost and the marker are held as links because either may be destroyed before the
        // tap. The plain pointer is kept as well, but only to tell whether there was a marker at
        // all: if it has died since, BuildAtMarker still gets the call and gives up, and no
        // command goes to the server.
        const auto build = [=, ghost = Link(&dummy), marker = Link(terraBuilding)]
        {
            if (ghost)
                ghost->DestroyObject();
            if (IsPlaceTaken(*building))
                return;
            // The order matters. A marker's building is unknown to the server and skips the limit.
            // For the rest the limit is tested before payment, so nobody pays for a building over
            // it. While StoryRules::AsksNoMoreThanHeHas holds, the command is sent without a
            // purchase here.
            if (terraBuilding)
                BuildAtMarker(cost, marker);
            else if (!Construction::IsWithinLimit(*building, *PlayerModel::I->GetBuildings(), PlayerModel::Location()))
                PlayerLinks::ShowReplicaSystem(TextResource::ДостигнутоПредельноеКоличествоЗданийНаЗемле);
            else if (StoryRules::AsksNoMoreThanHeHas())
                Ask(building, command);
            else
                PlayerModel::I->TryBuy(cost, [=] { Ask(building, command); });
        };
        // A price in gold shows the recover picture; any other currency shows its own.
        const auto icon = cost.Currency == ECurrency::Gold ? ImageExt::GetSprite(EPicType::Recover)
                                                           : ImageExt::GetSprite(cost.Currency);
        Show(dummy, icon, std::to_string(cost.Ammount), build);
    }

    void FloatButtonController::Show(Transform& stone)
    {
        const DestroyInfo info(stone.GetObject());
        // The target is tested at the tap, since the stone may have been destroyed in another way
        // while the button hung there.
        Show(stone, ImageExt::GetSprite(ECurrency::DronYellow), std::to_string(info.GetDestroyCost()),
             [target = info.Target]
             {
                 if (!target)
                     return;
                 DestroySystem::I->DestroyStone(*target, 1);
                 target->Tag = Tags::Untagged;
             });
        // The general Show has already placed the button over the transform. This moves it to the
        // position from DestroyInfo, so it has to come second.
        FloatAt(*this, info.Pos + UIImages::ButtonsOver3d);
    }
}
