/*
 * Turns the damage and death events of an immortal building into a change from whole to broken.
 * Both events end in OnHit, which swaps the models and, for a storage not of the player's
 * fraction, hands it to the player and starts offering its content. SetEnemy may come before
 * landing: it then only sets IsEnemy, and OnLanded finishes the work. EverySecond undoes the break
 * of a storage that is not hostile once its HP is full.
 */
#include "client/battle/buildings/ZStorageController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/Dock.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/ETerraType.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/PlayerBuildings.h"

namespace Trelvane::Client
{
    RECORDS(ZStorageController)

    void ZStorageController::OnLanded()
    {
        Unit().IsImmortal = true;
        Unit().OnProtectCalc.Add(this, [this](CalcResult2&) { OnHit(false); });
        Unit().OnPreDie.Add(this, [this] { OnHit(true); }); // such a blow is dropped, and would never wear it down
        // A storage that lands with HP under 0.05 only gets its broken look; the sound, the change
        // of terrain and the loot belong to a break in OnHit.
        if (IsLowHP())
            Broke();
        if (IsEnemy)
            SetEnemy();
    }

    bool ZStorageController::IsLowHP() const
    {
        constexpr float broken = 0.05f;
        return build_->Building->HP < broken;
    }

    void ZStorageController::SetEnemy()
    {
        IsEnemy = true;
        if (!HasLanded())
            return;
        // The player's list forgets it, too.
        const auto& storage = build_->Building;
        // The owner is still needed to find the list, so it is cleared only afterwards. The other
        // list gets the storage only if the first one gave it up.
        if (auto* model = BuildingList::I().Model; model && storage->IsBelongsToAnyPlayer())
            if (model->GetPlayerBuildings(storage->GetOwner())->RemoveBuilding(storage, false))
                model->GetPlayerBuildings("")->AddBuilding(storage);
        storage->Owner.clear();
        Unit().SetFraction(EFraction::Predator);
    }

    void ZStorageController::OnHit(bool isFatal)
    {
        // A fatal blow breaks it at whatever HP it has; a lesser one counts only below 0.05.
        if (!isFatal && !IsLowHP())
            return;
        if (isBroken_)
            return RemoveTargets();
        Broke();
        AudioCollection::PlayOuterSoundBindTarget(GetObject(), AudioCollection::GameCrystalsBreak);
        if (build_->IsLocal)
            TerrainLoader2::DoTerraChange(GetObject(), ETerraNodeChange::Del);
        if (Unit().GetEFraction() == EFraction::Player)
            return;
        Unit().SetFraction(EFraction::Player);
        RemoveTargets();
        PlayerLinks::Detector->ClearTargets();
        OfferLoot();
    }

    void ZStorageController::Broke()
    {
        isBroken_ = true;
        Full->SetActive(false);
        Broken->SetActive(true);
        if (animator_)
            animator_->SetTrigger("Death");
    }

    void ZStorageController::RemoveTargets()
    {
        // OnHit has already changed the fraction on a fresh break, so this serves a hostile
        // storage that was broken when it landed.
        if (Unit().GetEFraction() == EFraction::Predator)
            Unit().SetFraction(EFraction::Neutral);
        // Saved only once: a second call would otherwise store IgnoreRaycast as the layer to
        // return to.
        if (!whole_)
            whole_ = GetObject().Layer;
        GetObject().Layer = Layers::IgnoreRaycast;
        for (const auto& attacker : Unit().BoundedPersonsAll())
            attacker->TargetsList->Clear();
    }

    // The player's own can be mended.
    void ZStorageController::EverySecond()
    {
        if (!isBroken_ || IsEnemy || !build_->Building->IsMaxHP())
            return;
        isBroken_ = false;
        Full->SetActive(true);
        Broken->SetActive(false);
        // whole_ is empty if RemoveTargets was not called before the repair. Emptying it here lets
        // the next break save the layer afresh.
        if (whole_)
            GetObject().Layer = *std::exchange(whole_, std::nullopt);
    }

    // Again and again: a window or a battle closes the button.
    void ZStorageController::OfferLoot()
    {
        constexpr float interval = 5;
        constexpr int drones = 1, allies = 2;

        if (IsTaked)
            return;
        const int content = build_->Building->Melt;
        const auto picture = content == allies
                                 ? ImageExt::GetSprite(EMob::Any)
                                 : ImageExt::GetSprite(content == drones ? ECurrency::Drons : ECurrency::Gold);
        const auto take = [this]
        {
            constexpr float ofRuins = 0.01f;

            if (std::exchange(IsTaked, true))
                return;
            // The blow that broke it was dropped, and whole ones are not emptied.
            const auto& storage = build_->Building;
            // With HP 0.6 left after a fatal blow this gives 0.01, while 0.004 stays as it is.
            storage->HP = std::min(storage->HP, ofRuins);
            ServerController::Game->SendBuildingComand(storage, EBuildingComand::HP);
            ServerController::Game->SendBuildingComand(storage, EBuildingComand::TakeGold);
            AudioCollection::LootSound();
        };
        if (UIImages::I)
            UIImages::I->ShowFloatButton(GetTransform(), picture, "", Lifetime(this).Guard(take));
        Dock::SetDelay(this, interval, [this] { OfferLoot(); });
    }
}
