/*
 * Fills and serves the shop card of one capsule or flag. Init takes the building type, counts how
 * many the player holds and writes the title, pictures and price; ShowPrice does the last, and its
 * answer decides whether the buy button can be pressed. Taps on the button and on the card end in
 * OnBuyClick, which lands a flag or sets a new capsule through CapsuleManager. The handlers read
 * BuildingType, so Init must come before them.
 */
#include "client/base/windows/CapsulesItemContoller.h"

#include "base/Records.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/StoryRules.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/generation/EPicType.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(CapsulesItemContoller)

    namespace
    {
        // The pictures of what a kind brings. Landing kinds are tested before the switch and show
        // both tactic pictures; a kind not named here gets an empty list, so its card shows none.
        std::vector<EPicType> GiftsOf(EBuilding kind)
        {
            using enum EPicType;
            if (EnumsExtensions::IsLanding(kind))
                return {TacticOutpostMain, TacticPlantMain};
            switch (kind)
            {
            case EBuilding::TacticOutpost: return {TacticOutpostMain};
            case EBuilding::TacticPlant: return {TacticPlantMain};
            case EBuilding::TacticRadar: return {Gold, MeltColba};
            case EBuilding::TacticHarvester: return {Gold, DeliveryRocket};
            default: return {};
            }
        }
    }

    void CapsulesItemContoller::Init(const Common::BuildingType& type, const Ref<Sprite>& sprite)
    {
        const int held = PlayerModel::I->GetBuildings()->GetAllBuildingsOfTypeCount(type.Id);
        // Set before ShowPrice, which reads it. The title must be written first too, because
        // ShowPrice appends the number of boxes to it.
        BuildingType = &type;
        Title->Content = TextLocalExt::Name(type.Id);
        ItemImage->Sprite = sprite;
        ProgressImage->FillAmount = static_cast<float>(held) / CapsulesConstants::MaxCapsulesCount;
        BonusPool.ShowInExists(GiftsOf(type.Id), *BonusRoot,
                               [](EPicType gift, Image& icon) { icon.Sprite = ImageExt::GetSprite(gift); });
        BuyButton->IsInteractable = ShowPrice(held);
        BuyButton->GetComponent<Image>()->TakesTouches = BuyButton->IsInteractable; // else a tap goes to the card
    }

    // Whether he can have it.
    bool CapsulesItemContoller::ShowPrice(int held)
    {
        const auto& model = *PlayerModel::I;
        const auto id = BuildingType->Id;
        // FlagBox is left out since it is paid for with a box from the bonuses, not with a
        // currency.
        const bool isPaid = EnumsExtensions::IsFlag(id) && id != EBuilding::FlagBox;
        CostImage->SetActive(isPaid);
        BuyText->Content = TextResource::Land;
        if (isPaid)
        {
            const auto cost = BuildingType->GetFlagCost(model.Counters());
            CostImage->Sprite = ImageExt::GetSprite(cost.Currency);
            BuyText->Content = std::to_string(cost.Ammount);
            return model.CanBuy(cost.Currency, cost.Ammount);
        }
        if (id == EBuilding::FlagBox)
        {
            const int boxes = model.Player->Bonuses.Count(EBonus::FlagBox);
            Title->Content += fmt::format(": {0}", boxes);
            return boxes > 0;
        }
        // What isn't a capsule can be had freely at this point. A capsule needs room below the
        // maximum, a spare capsule point and a tutorial step that shows it.
        return !EnumsExtensions::IsCapsule(id) ||
               (held < CapsulesConstants::MaxCapsulesCount && model.Counters().AdditionCapsulesPoints > 0 &&
                TutorialOptoinsExt::IsShow(PlayerModel::TutorialStep(), id));
    }

    // Checks neither price nor limit; ShowPrice has settled those by switching the button.
    void CapsulesItemContoller::OnBuyClick()
    {
        if (EnumsExtensions::IsFlag(BuildingType->Id))
            CapsuleManager::I->LandFlag(BuildingType->Id);
        else
            CapsuleManager::I->SetNewCapsule(BuildingType->Id);
    }

    // In the story a flag whose price he can't pay comes all the same. A capsule waits until it is offered.
    void CapsulesItemContoller::OnBuildingsCapsulesItemClick()
    {
        if (BuyButton->IsInteractable ||
            (StoryRules::AsksNoMoreThanHeHas() && EnumsExtensions::IsFlag(BuildingType->Id)))
            OnBuyClick();
    }

    void CapsulesItemContoller::OnInfoClick()
    {
        InfoText->Content = TextLocalExt::LoadInfo(BuildingType->Id).Description;
        InfoImageButton->SetActive(true);
        GameEvents::OnShowInfo(NameOf(BuildingType->Id));
    }

    void CapsulesItemContoller::OnInfoImageClick()
    {
        InfoImageButton->SetActive(false);
    }
}
