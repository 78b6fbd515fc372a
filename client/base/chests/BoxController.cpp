/*
 * Keeps the map's keyed chests, points the hero to the nearest one and opens them by way of the
 * server. A tap goes to TryOpen, which checks distance, battle and keys and then sends the dialog
 * answer; a dialog effect handed to OnDialogEffect leads to Open once the UI is closed. Boxes
 * holds one chest per save name. That name comes from the position, so the chests of a terra's two
 * models share an entry, and the later one takes over the state of the earlier.
 */
#include "client/base/chests/BoxController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/RaycastExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "common/texts/TextResource.h"
#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    RECORDS(BoxController)
    RESETS(Map, BoxController::Boxes)
    RESETS(Run, BoxController::OnTryOpen)

    void BoxController::OnStart()
    {
        const auto& map = GlobalMapGenerator2::Model;
        if (GlobalMapGenerator2::_isTest || !map)
            return;
        const auto name = ToStringSaveName();
        // A chest that the map already counts as open is removed before it enters Boxes.
        if (map->Map.IsBoxOpen(name))
            return DestroyObject();
        if (const auto& twin = Boxes[name]; twin && twin->IsOpen) // of the same terra's other model
            OpenWithoutEffect();
        else if (twin && twin->Ray)
        {
            // The ray moves over instead of being cloned again, and the twin's link is emptied so
            // that opening the twin can't destroy it.
            Ray = std::exchange(twin->Ray, nullptr);
            Ray->SetParent(&GetObject());
        }
        // Replaces the twin's entry, so the twin's open state and ray have to be read before this
        // line.
        Boxes[name] = this;
        if (!ServerComponentsExt::GetTerra(GetTransform().Position()))
            Log::Error("Нет земли под сундуком: " + Name());
    }

    void BoxController::OnEnable()
    {
        if (IsOpen)
            OpenWithoutEffect();
    }

    void BoxController::OnDestroy()
    {
        // Compares the link and not the name: if a twin has taken the entry over, it stays.
        // Emptied links go as well.
        std::erase_if(Boxes, [this](const auto& entry) { return !entry.second || entry.second == this; });
    }

    std::string BoxController::ToStringSaveName() const
    {
        return SceneComponentsExt::ToStringSaveName(GetTransform().Position());
    }

    std::vector<BoxController*> BoxController::GetOnTerra(const MapPos& terra)
    {
        std::vector<BoxController*> found;
        for (const auto& [name, box] : Boxes)
            if (box && ClientPositionExt::IsOnLand(terra, box->GetTransform().Position()))
                found.push_back(box);
        return found;
    }

    BoxController* BoxController::NearestClosed()
    {
        BoxController* nearest = nullptr;
        float least = std::numeric_limits<float>::infinity();
        for (const auto& [name, box] : Boxes)
            if (box && !box->IsOpen && !box->Ray)
                if (const float way = PlayerLinks::GetDistance(*box); way < least)
                {
                    least = way;
                    nearest = box;
                }
        return nearest;
    }

    void BoxController::ShowBoxesNearPlayer()
    {
        constexpr float rayScale = 10;

        // NearestClosed passes over chests that have a ray, so a further call marks the next
        // nearest one. With none left, nothing happens.
        auto* nearest = NearestClosed();
        if (!nearest)
            return;
        nearest->Ray = Clone(PrefabExt::GetPrefab(EVisualEffect::LootRaySimpleWhite),
                             {.Parent = &nearest->GetObject(), .Pose = EPose::Zero});
        if (nearest->Ray)
            nearest->Ray->GetTransform().SetScale(rayScale);
    }

    // ---- opening ----

    void BoxController::OnClick()
    {
        if (PlayerLinks::PlayerTransform)
            TryOpen(PlayerLinks::PlayerTransform->Position());
    }

    // The order decides which refusal is shown: a hero who is too far away and has no key hears
    // only about the distance. A distance of exactly 6.25 still counts as near.
    EOpen BoxController::Check(Vector3 heroPosition) const
    {
        if (Vector3::Distance(heroPosition, GetTransform().Position()) > BoxOpenDistance)
            return EOpen::NotNear;
        if (PlayerLinks::IsBattle)
            return EOpen::InBattle;
        return PlayerModel::I->Player->Currencies.Keys() < 1 ? EOpen::NoKey : EOpen::Open;
    }

    void BoxController::TryOpen(Vector3 heroPosition)
    {
        constexpr float swell = 1.03F, seconds = 0.2F;

        if (IsOpen || RequestCounts::IsAwaited(OperationCode::Dialog)) // the second tap of a nervous finger
            return;
        // Runs before the check, so a refused tap gets the same visible response as an accepted
        // one.
        SceneComponentsExt::DOScaleAnimationSaveScale(GetTransform(), 1, swell, seconds);
        const auto result = Check(heroPosition);
        switch (result)
        {
        case EOpen::NotNear: PlayerLinks::ShowReplicaSystem(TextResource::Надоподойтипоближе); break;
        case EOpen::InBattle: PlayerLinks::ShowReplicaSystem(TextResource::Откроюкогдакончитсябой); break;
        case EOpen::NoKey: PlayerLinks::ShowReplicaSystem(TextResource::Нуженкиберкристалл); break;
        default:
            // OnDialogEffect ignores effects unless UsedObject is this chest, so the link is set
            // before the answer is sent.
            DialogLogicExt::I().UsedObject = this; // the dialog's effect opens it
            ServerController::Game->SendDialogAnswer(OpenDialog, true, EMob::No, 0);
        }
        // Listeners hear of refusals too, but not of taps dropped by the guard at the top.
        OnTryOpen(*this, result);
    }

    void BoxController::Open()
    {
        constexpr Vector3 inside{0, 0.5F, 0};

        OpenWithoutEffect();
        // The terra's other model may be there already, with a chest of its own.
        const auto twin = Boxes.find(ToStringSaveName());
        // The twin is opened without effect, so the glow and the request to the server happen once
        // for the pair.
        if (twin != Boxes.end() && twin->second && twin->second != this)
            twin->second->OpenWithoutEffect();
        PrefabExt::ShowEffect(EVisualEffect::LootEssenceYellow, GetTransform().Position() + inside, 0);
        ServerController::Game->SendOpenBox(ToStringSaveName());
    }

    // May run more than once for the same chest: OnEnable calls it again when an open chest is
    // switched back on.
    void BoxController::OpenWithoutEffect()
    {
        IsOpen = true;
        if (Ray)
            Ray->Destroy();
        if (auto* lid = GetComponentBelow<Animator>(true))
            lid->SetTrigger("Open");
    }

    void BoxController::ShowCurrencyEffect(const DialogEffect& effect)
    {
        constexpr float seconds = 2;
        constexpr Vector2 rise{0, 200};

        PrefabExt::ShowEffect(EVisualEffect::SkillUp, GetTransform().Position(), seconds);
        if (!UIImages::I)
            return;
        // For a chest at pixel (400, 300), CurrencyFromPosition becomes (400, 300) and Fly is
        // given (400, 500).
        const auto pixel = RaycastExt::WorldToScreenPoint(GetTransform().Position()).XY();
        UIImages::I->CurrencyFromPosition = pixel;
        UIImages::I->Fly(ImageExt::GetSprite(&effect), effect.Count, pixel + rise);
    }

    void BoxController::OnDialogEffect(const DialogEffect& effect)
    {
        if (DialogLogicExt::I().UsedObject != this)
            return;
        // The effect is captured by value, because the closure may run after the caller's
        // reference has ended.
        Dock::DoAfterCloseUI(this,
                             [this, effect]
                             {
                                 Open();
                                 ShowCurrencyEffect(effect);
                             });
    }
}
