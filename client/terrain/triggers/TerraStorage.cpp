/*
 * Runs a container that is emptied once and can be filled again. Its state shows in three things
 * that change together: the stage of the record, the object's tag and the glow. Taking the
 * collection reports it to the server and turns the stage to Off, which OnStart reads to show the
 * container as empty later on.
 */
#include "client/terrain/triggers/TerraStorage.h"

#include "base/Records.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/terra/TerraTrigger.h"
#include "common/util/EnumsExtensions.h"
#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    RECORDS(TerraStorage)

    void TerraStorage::OnStart()
    {
        TerraTriggerController::OnStart();
        if (!OpenEffect)
            OpenEffect = GetObject().Child("OpenEffect");
        const bool isEmpty = Trigger->Stage == ETriggerStage::Off;
        GetObject().Tag = isEmpty ? Tags::Destroy : Tags::NotHide;
        // Made for an empty container too, just switched off, because Refill and ShowTakeEffekt
        // use it without a test.
        effect_ = PrefabExt::Instantiate(EVisualEffect::LootEssenceYellow,
                                         LootEffectTransform ? LootEffectTransform.Get() : &GetObject(), 0);
        effect_->SetActive(!isEmpty);
    }

    void TerraStorage::AddGoldButton()
    {
        // The base class's OnStart may call this before the glow exists; the image then gets no
        // place of its own.
        if (UIImages::I)
            UIImages::I->ShowFloatImageGold(*this, effect_ ? &effect_->GetTransform() : nullptr);
    }

    void TerraStorage::ShowTakeEffekt(Animator* animator)
    {
        TerraTriggerController::ShowTakeEffekt(animator);
        effect_->SetActive(false);
    }

    void TerraStorage::TakeCollection(const Transform&)
    {
        // Sent while the record still has its old stage.
        ReportTaken();
        Trigger->Stage = ETriggerStage::Off;
        GetObject().Tag = Tags::Destroy;
    }

    void TerraStorage::Refill()
    {
        // Undoes the tag and the glow of a taken container. The stage of the record is left as it
        // is.
        GetObject().Tag = Tags::NotHide;
        effect_->SetActive(true);
        if (auto* lid = GetComponent<Animator>())
            lid->Fade("Closing", 0.1f);
    }

    // On the player's land it falls apart into what its collection is made of.
    void TerraStorage::DestroyByDron()
    {
        constexpr float spread = 3;

        DestroyObject();
        const auto* terra = ServerComponentsExt::GetTerra(Position);
        // Elsewhere the container just disappears and leaves no boxes.
        if (!terra || !terra->Data->ITC)
            return;
        // Each unit gets its own box: a need with a Count of 3 drops three, scattered within 3 of
        // the container. They are passed on without a trigger's place.
        for (const auto& need : PlayerCollectionTypes::Type(EnumsExtensions::GetCollection(*Trigger)).Needs())
            for (int i = 0; i < need.Count; ++i)
                DropBox(ClientPositionExt::InsideUnitCircle(Position, spread), Chance::Turn(), need.Id, nullptr);
    }
}
