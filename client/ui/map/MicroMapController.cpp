/*
 * Keeps the round map turned with the camera, puts markers on its rim and shows the stocks of
 * allies and drones beside it. Stocks and the list of marked terras follow the game's events,
 * while the map's angle and the markers are handled per frame. The attack display, the blinking of
 * enemies and the player's position run at the slower pace of blink_. The markers share rotation_,
 * which ShowMap sets, so it comes first in a frame. A tap on a marker sends the player walking
 * towards its target.
 */
#include "client/ui/map/MicroMapController.h"

#include "base/Records.h"
#include "client/base/info/OrdersSelection.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/units/Person.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/hud/MultyProgressInformerController.h"
#include "client/ui/map/MiniMapController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/Times.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/OperationCode.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    RECORDS(MicroMapController)

    namespace
    {
        constexpr float CapsuleInSight = 10;
        constexpr int MostVibrations = 5;

        // Does nothing while there is no player figure to move.
        void WalkTo(Vector3 point)
        {
            if (PlayerLinks::PlayerOriginal)
                PlayerLinks::PlayerOriginal->SetMovementTarget(point, EMoveState::ToClick);
        }

        // Null both when no attack is near and when the attack system does not exist, so callers
        // need just one test.
        Ref<ReverseAttack> NearestAttack()
        {
            return ReverseAttackSystem::I ? ReverseAttackSystem::I->GetNearestAttak() : nullptr;
        }

        // One tap orders what it can; the shop opens where that is nothing.
        void OfferMore(Button& button, bool (*isOpen)(ETutorialStep), OperationCode request, bool (*order)(),
                       ESubScreen page)
        {
            const auto offer = [=]
            {
                // The order of the tests matters: order() acts as well as answers, so it must come
                // last. In battle, or before the tutorial has opened this shop, a tap neither
                // orders nor opens anything.
                if (!PlayerLinks::IsBattle && isOpen(PlayerModel::TutorialStep()) && !order())
                    UIPlayController::I->ShowShopWithCategory(page);
            };
            // The handler sits on the button it refers to, hence the reference; everything else is
            // copied, as it outlives this call.
            SceneComponentsExt::SetOnClick(button, [=, &button] { ReplyWait::During(button, request, offer); });
        }
    }

    void MicroMapController::OnWake()
    {
        OfferMore(*AllyProgress->AddButton, &TutorialOptoinsExt::IsShowShopAllies, OperationCode::OrderAlly,
                  &OrdersSelection::OrderAllies, ESubScreen::ShopAllies);
        OfferMore(*DronProgress->AddButton, &TutorialOptoinsExt::IsShowShopDrons, OperationCode::OrderDrons,
                  &OrdersSelection::OrderDrons, ESubScreen::ShopDrones);
        // The landing is looked up at the tap, not when the handler is set, because it may have
        // changed or gone by then. The reverse button below does the same with its attack.
        CapsuleButton->OnClick.Add(this,
                                   []
                                   {
                                       if (const auto landing = PlayerModel::I->Landing())
                                           WalkTo(ServerComponentsExt::GetPosition(*landing));
                                   });
        ReverseButton->OnClick.Add(this,
                                   []
                                   {
                                       if (const auto attack = NearestAttack())
                                           WalkTo(ServerComponentsExt::GetPositionNearFront(*attack));
                                   });
    }

    void MicroMapController::OnEnable()
    {
        // Slots are followed for both stocks because the displays also count units on order.
        // Changes of terra matter to the boss markers, since explored silver terras are marked
        // too.
        auto& game = *ServerController::Game;
        Follow(&MicroMapController::ShowDrons, game.OnUpdateCurrency, game.OnUpdateDrons, game.OnUpdateSlots);
        Follow(&MicroMapController::ShowAllies, game.OnUpdateAllies, game.OnUpdateSlots);
        Follow(&MicroMapController::OnUpdateBoss, game.OnUpdateBoss, game.OnTerraChange);
    }

    void MicroMapController::OnFrame()
    {
        if (!PlayerLinks::IsPlayer || !HasMap())
            return;
        // Must precede the markers: it refreshes the angle by which they are placed.
        ShowMap();
        ShowBosses();
        ShowCapsule();
        if (!blink_.Frame())
            return;
        ShowReverse(false);
        // Flipped on each blink pass, so enemies are visible on every other one.
        ShowEnemies = !ShowEnemies;
        ShowEnemies ? MiniMap->ShowEnemies() : MiniMap->HideEnemies();
        MiniMap->MovePlayerPos();
    }

    void MicroMapController::ShowDrons()
    {
        // Drones are held as a currency, while the allies below are counted by the holding itself.
        const auto& holding = *PlayerModel::I->TerraPlayer;
        DronProgress->Show(holding.Drons.Limit, PlayerModel::I->GetMoney(ECurrency::Drons),
                           holding.Slots.GetOrderedCount(EOrderType::Dron));
    }

    void MicroMapController::ShowAllies()
    {
        const auto& holding = *PlayerModel::I->TerraPlayer;
        AllyProgress->Show(holding.Allies.Limit, holding.Allies.CountAll(),
                           holding.Slots.GetOrderedCount(EOrderType::Ally));
    }

    void MicroMapController::ShowMap()
    {
        // Without a profile or a left-hand part nothing can be damaged, so the map works.
        const auto& profile = PlayerLinks::PlayerPerson->CombatProfile;
        const auto* hand = profile ? profile->GetArmorPart(EArmorPart::LeftHand) : nullptr;
        const bool isWhole = !hand || !hand->IsDamaged;
        // While the arm is damaged the angle is no longer updated, and the rim markers keep using
        // the last one.
        if (isWhole && CameraSystem::I)
        {
            rotation_ = CameraSystem::I->CamRoot->Angles().Y;
            // The map is turned 45 less than the camera, at a heading of 90 to 45, while rotation_
            // keeps the full angle for the markers.
            Map->SetLocalAngles({0, 0, rotation_ - 45});
        }
        // Switches only on a change, so the activation and the text are not redone each frame.
        if (isWhole != MiniMap->GetObject().IsActiveSelf())
            ShowMap(isWhole);
    }

    void MicroMapController::ShowMap(bool active)
    {
        MiniMap->SwichActivate(active);
        HandDamagedText->Content = active ? "" : LocalText::Get("HudHandDamaged");
    }

    // ---- the rim ----

    Vector3 MicroMapController::GetMapButtonCoo(Vector3 targetPos) const
    {
        // Takes the direction from the player, lays the ground's X and Z onto the map's X and Y,
        // turns it with the camera and stretches it to the rim. With rotation_ at 0, a target
        // straight along Z lands at (0, 90, 0).
        const auto way = (targetPos - PlayerLinks::PlayerPosition).Unit();
        return Quaternion::Euler({0, 0, rotation_}) * Vector3{way.X, way.Z, 0} * MapSize;
    }

    // The target is read only when the marker is shown, so a caller with nothing to point at may
    // pass any position.
    void MicroMapController::PutOnRim(Button& marker, bool isShown, Vector3 target) const
    {
        marker.SetActive(isShown);
        if (isShown)
            marker.GetTransform().SetLocalPosition(GetMapButtonCoo(target));
    }

    void MicroMapController::OnUpdateBoss()
    {
        // The terras come from the generated map; until that exists the former markers stay.
        if (!GlobalMapGenerator2::I)
            return;
        // Two sources feed the list: explored silver terras, and terras of bosses of which
        // something is known. Links are kept because a terra may be gone by the time ShowBosses
        // reads them.
        std::vector<Link<TerraDataBehaviour>> marked;
        for (auto* terra : GlobalMapGenerator2::I->GetMapsList())
            if (terra->Data->State == ETerraState::Explored && terra->Data->T == ETerraType::Silver)
                marked.emplace_back(terra);
        // A silver terra may also house a boss, and several bosses may name one terra; the search
        // keeps it from getting a second marker. Bosses whose terra is not found are passed over.
        for (const auto& boss : PlayerModel::I->Terra->Bosses)
            if (auto* terra = ServerComponentsExt::GetTerra(boss->Terra);
                terra && boss->Knowing != EBossKnowing::None &&
                std::ranges::find(marked, terra, &Link<TerraDataBehaviour>::Get) == marked.end())
                marked.emplace_back(terra);
        Terras.ShowAll(marked, *EnemyPrefab, *EnemyRoot,
                       [](const Link<TerraDataBehaviour>& terra, Button& marker)
                       {
                           marker.Image->Color = terra->GetColor();
                           marker.Image->Sprite = ImageExt::GetSpriteTerra(terra->Data->GetSpecialTerraType());
                           // Copies the position, so that the tap does not depend on the terra
                           // still being there.
                           SceneComponentsExt::SetOnClick(marker, [point = terra->GetTransform().Position()]
                                                          { WalkTo(point); });
                       });
    }

    // A terra that is near needs no marker.
    void MicroMapController::ShowBosses()
    {
        for (size_t i = 0; i < Terras.Sources.size(); ++i)
        {
            // Sources and Instances run in step: the marker at an index belongs to the terra at
            // the same index. A link that has gone empty hides its marker.
            const auto* terra = Terras.Sources[i].Get();
            const bool isFar = terra && !PlayerLinks::PlayerMapPos().IsNear(*terra->Data);
            PutOnRim(*Terras.Instances[i], isFar, terra ? terra->GetTransform().Position() : Vector3{});
            if (terra && !isFar)
                return;
        }
    }

    void MicroMapController::ShowCapsule()
    {
        const auto landing = PlayerModel::I->Landing();
        // Without a landing the player's own position stands in. That is always near, so the same
        // test hides the button.
        const auto place = landing ? ServerComponentsExt::GetPosition(*landing) : PlayerLinks::PlayerPosition;
        PutOnRim(*CapsuleButton, !PlayerLinks::IsNear(place, CapsuleInSight), place);
    }

    void MicroMapController::ShowReverse(bool showPos)
    {
        const auto attack = NearestAttack();
        if (!attack)
        {
            // Lets the next active attack vibrate again from the start.
            reversAudioCount_ = 0;
            ReverseButton->SetActive(false);
            ReverseProgress->FillAmount = 0;
            return;
        }
        if (attack->Status == EReverseAttackState::Active)
        {
            const auto* frontier = ServerComponentsExt::GetTerra(attack->Frontier);
            // During the attack the fill counts waves: the second of five gives 0.4.
            ReverseProgress->FillAmount = Share(attack->WavesCurrent, attack->Waves);
            // Lit in the latter half of each second: at 12.7 the remainder 0.7 shows the
            // frontier's colour, at 12.2 it is black. Without a frontier it stays black.
            const bool isLit = frontier && std::fmod(Times::TimeFromStartup, 1.0f) > 0.5f;
            ReverseProgress->Color = (isLit ? frontier->GetColor() : Color::Black).WithAlpha(ReverseProgress->Alpha());
            // One vibration per call, until MostVibrations is reached, so a long attack does not
            // go on shaking the device.
            if (reversAudioCount_ < MostVibrations)
            {
                ++reversAudioCount_;
                AudioCollection::Vibrate();
            }
        }
        else
        {
            // Before the attack the fill is the share of the interval still to wait: 150 of 600
            // seconds give 0.25, and it shrinks as the attack nears. No known time counts as zero.
            ReverseProgress->FillAmount =
                Share(ReverseAttackSystem::ShownSeconds(*attack).value_or(0), PlayerModel::Location().ReverseInterval);
            ReverseProgress->Color = Color::White.WithAlpha(ReverseProgress->Alpha());
        }
        // With showPos false the marker stays off and just the progress is kept up. An attack on
        // the terra where the player stands needs no pointer either.
        const bool isShown = showPos && !attack->Target.IsEqual(PlayerLinks::PlayerMapPos());
        PutOnRim(*ReverseButton, isShown, ServerComponentsExt::GetPositionNearFront(*attack));
        if (isShown)
            ReversePower->Sprite = ImageExt::GetSpriteCherep(*attack);
    }
}
