/*
 * Fills and drives the panel for a spaceport or tower on the social map. Show resets the panel and
 * calls UpdateData, which takes the progress numbers from OfTower or OfSpaceport and then lets
 * MenuShow fill the offer and task menus. Building and repair share the LevelUp button, whose
 * enabled state is settled in steps, so the order of those calls matters. A click runs
 * LevelUpSpaceport, which works from the biomData kept by the last Show or UpdateData. OnFrame
 * writes the countdown separately, from building.
 */
#include "client/socialmap/menus/SocMapSpaceportController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/StarsController.h"
#include "client/socialmap/informers/ProgressForStrenghtController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/socialmap/menus/MenuExchangeController.h"
#include "client/socialmap/menus/MenuResourceController.h"
#include "client/socialmap/menus/MenuTaskController.h"
#include "client/socialmap/menus/RewardController.h"
#include "client/socialmap/menus/SocialMapInfoPlayerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/map/SocialMapBuilding.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/requests/SocialMapBuildingExchangeCommand.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/MathExtensions.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RECORDS(SocMapSpaceportController)

    namespace
    {
        using Offers = std::vector<Ref<SocialExchange>>;

        constexpr Color Whole{0.2352941F, 0.9843138F, 0.03137255F, 1};
        // What levels 0, 1 and 2 need to reach the next one. Level 3 is the top and has no entry,
        // so the index is capped at 2 where these are read.
        constexpr int TowerBricks[]{5, 10, 20}, PortGold[]{5'000, 20'000, 80'000};
        // Repair price in gold by current level. Unlike the tables above it has an entry for level
        // 3, since a spaceport at the top can still be damaged.
        constexpr int PortRepair[]{0, 500, 1'000, 2'000};

        // The open offer of each slot, else the one that was taken.
        Offers BySlot(const Offers& open, const Offers& taken, int slots)
        {
            // A slot found in neither list is skipped, so the result can be shorter than slots.
            // With slots 2, an open offer numbered 1 and taken ones numbered 0 and 1, the result
            // is taken 0, then open 1.
            Offers offers;
            for (int slot = 0; slot < slots; ++slot)
                for (const auto* list : {&open, &taken})
                    if (const auto offer = std::ranges::find(*list, slot, [](const auto& o) { return o->Number; });
                        offer != list->end())
                    {
                        offers.push_back(*offer);
                        break;
                    }
            return offers;
        }
    }

    bool SocMapSpaceportController::CanAct(int count) const
    {
        // With the lock switched off, a count of zero passes too.
        return count > 0 || !MainConstants::IsLockEnabled;
    }

    void SocMapSpaceportController::Show(const Biom& biom, int c, int head)
    {
        // Hidden before UpdateData, because OfTower may show it again, while OfSpaceport does not
        // touch it and would leave a tower's message standing.
        Message->SetActive(false);
        LOG(Info, "Spaceport: " + Serialization::ToJsonMin(*biom));
        // Both outlive this call: LevelUpSpaceport reads biomData at the click, and OnFrame reads
        // building for the countdown.
        biomData = biom;
        building = biom->building;
        if (Progress)
            Progress->SetActive(false);
        UpdateData(biom, c, head);
        // A clan building is not raised from this panel, so the button and the progress go.
        const bool canGrow = biom->building->TypeBuilding != ESocMapBuilding::Clan;
        LevelUp->SetActive(canGrow);
        ProgressTarget->SetActive(canGrow);
        // UpdateData changes the fill but not the colour, so the colour is set here.
        Target->Color = Whole;
        Rewaed->SetActive(false);
        ButtonRoot->SetActive(false);
    }

    void SocMapSpaceportController::ShowInfo(ESocMapBuilding kind)
    {
        InfoButton->SetActive(kind != ESocMapBuilding::Clan); // there is nothing to explain
        // The kind is copied into the handler, so a later click explains the building that was
        // shown at this call.
        SceneComponentsExt::SetOnClick(*InfoButton, [this, kind] { InfoPanel->Show(kind); });
    }

    void SocMapSpaceportController::UpdateData(const Biom& biom, int count, int head)
    {
        LOG(Info, "SocialMap: progress: ");
        // Stored again because a refresh can come without Show, and the next click must act on the
        // newest data.
        biomData = biom;
        ShowInfo(biom->building->TypeBuilding);
        if (Stars)
            Stars->Show(biom->LevelBuilding);
        const auto kind = biom->building->TypeBuilding;
        // A spaceport's button state is decided in OfSpaceport, a tower's only later in
        // ShowTowerMenus, by way of MenuShow. Other kinds get 0/0 and an empty bar.
        const auto shown = IsTower(kind)                        ? OfTower(*biom)
                           : kind == ESocMapBuilding::Spaceport ? OfSpaceport(*biom, count)
                                                                : Progression{0, 0, 0};
        TextTarget->Content = fmt::format("{}/{}", shown.Have, shown.Need);
        Target->FillAmount = shown.Fill;
        MenuShow(*biom, count, head);
        ToMessage->SetActive(false);
    }

    SocMapSpaceportController::Progression SocMapSpaceportController::OfTower(const SocialMapBuildingBiom& biom)
    {
        const float strength = biom.building->Strength;
        const int level = biom.LevelBuilding;
        if (Progress)
        {
            Progress->Show(strength, biom.building->TypeBuilding);
            // At level 0 the strength is filled in but kept hidden.
            Progress->SetActive(level != 0);
        }
        SceneComponentsExt::SetOnClick(*LevelUp, [this] { LevelUpSpaceport(ECommand::SpacePortLevelUp); });
        // Guards the table index below. The default result reads 0/0, and Message stays as it was.
        if (level < 0 || level > 3)
            return {};
        // Level 1 with 4 bricks gives 4/10 and a fill of 0.4. Level 3 has nothing further to
        // reach, so it borrows the last need and reads 20/20 whatever Brick holds.
        const int need = TowerBricks[std::min(level, 2)], have = level == 3 ? need : biom.Brick;
        const float fill = static_cast<float>(have) / static_cast<float>(need);
        // Damage is reported only once the bricks are complete, which level 3 always satisfies. At
        // level 1 with 4 of 10 bricks, a strength of 0.5 is not mentioned.
        const bool isDamaged = fill >= 1 && strength < 1;
        const bool waitsForOthers = level < 3 && SocialMapUIController::I->mapPlayer->Pull < 1;
        Message->SetActive(isDamaged || waitsForOthers);
        // The damage text wins when both reasons hold. When neither does, the text is written but
        // stays hidden.
        Message->Content = LocalText::Get(isDamaged ? "SocialComplete" : "SocialRisesAfter");
        LOG(Info, fmt::format("SocialMap: progress: {} Strenght: {}", fill, strength));
        return {have, need, fill};
    }

    SocMapSpaceportController::Progression SocMapSpaceportController::OfSpaceport(const SocialMapBuildingBiom& biom,
                                                                                  int count)
    {
        const int gold = PlayerModel::I->GetMoney(ECurrency::Gold), level = biom.LevelBuilding;
        const auto icon = ImageExt::GetSprite(ECurrency::Gold);
        // A CountGold of 0 disables the button, though any purse would cover it. This is set
        // before ButtonView, which combines it with its own check.
        LevelUp->IsInteractable = biom.CountGold != 0 && gold >= biom.CountGold && CanAct(count);
        auto command = ECommand::SpacePortLevelUp;
        // The next level is offered at full strength or at level 0; otherwise repair comes first.
        // At level 2 with strength 0.6 the price is 1000 and the command is SpacePortStrenght.
        if (biom.building->Strength >= 1 || level == 0)
            ButtonView(LocalText::Get("SocialBuild"), std::to_string(biom.CountGold), icon, biom.building->IdBiom);
        else
        {
            const int price = PortRepair[std::clamp(level, 0, 3)];
            command = ECommand::SpacePortStrenght;
            ButtonView(LocalText::Get("SocialRestore"), std::to_string(price), icon, biom.building->IdBiom);
            LevelUp->IsInteractable = gold >= price && CanAct(count);
        }
        // Bound after the choice above and holding its own copy of the command, so the click sends
        // what the label offers.
        SceneComponentsExt::SetOnClick(*LevelUp, [this, command] { LevelUpSpaceport(command); });
        if (Progress)
        {
            Progress->Show(biom.building->Strength, biom.building->TypeBuilding);
            Progress->SetActive(level != 0);
        }
        if (level < 0 || level > 3)
            return {};
        // Level 1 with a CountLevel of 5000 gives 5000/20000 and a fill of 0.25; level 3 reads
        // 80000/80000.
        const int need = PortGold[std::min(level, 2)], have = level == 3 ? need : biom.CountLevel;
        return {have, need, static_cast<float>(have) / static_cast<float>(need)};
    }

    void SocMapSpaceportController::MenuShow(const SocialMapBuildingBiom& biom, int count, int head)
    {
        const auto kind = biom.building->TypeBuilding;
        const auto show = [](const auto& menu, bool isShown)
        {
            if (menu)
                menu->SetActive(isShown);
        };
        // For these kinds the menus and buttons are left exactly as they are.
        if (kind == ESocMapBuilding::None || kind == ESocMapBuilding::Titan)
            return;
        const bool isWild = kind == ESocMapBuilding::Mine || kind == ESocMapBuilding::Lair;
        ButtonClear->SetActive(isWild);
        ButtonIgnore->SetActive(isWild);
        if (isWild)
            return;
        // A kind that is neither, such as a clan building, gets all four menus hidden and none
        // filled.
        const bool isPort = kind == ESocMapBuilding::Spaceport, isTower = IsTower(kind);
        show(MenuExchangeGold, isPort);
        show(MenuExchangeCrystal, isPort);
        show(MenuOffer, isTower);
        show(MenuTask, isTower);
        if (isPort)
            ShowPortMenus(biom, count);
        else if (isTower)
            ShowTowerMenus(biom, count, head);
    }

    void SocMapSpaceportController::ShowPortMenus(const SocialMapBuildingBiom& biom, int count)
    {
        // The level is the number of slots: at level 2 slots 0 and 1 are looked up, and at level 0
        // both menus receive an empty list.
        const auto id = biom.building->IdBiom;
        MenuExchangeGold->Show(BySlot(biom.ListExchangesGold, biom.ListExchangesGoldRemove, biom.LevelBuilding), id,
                               false, count, false);
        MenuExchangeCrystal->Show(
            BySlot(biom.ListExchangesCrystal, biom.ListExchangesCrystalRemove, biom.LevelBuilding), id, true, count,
            false);
    }

    bool SocMapSpaceportController::HoldsRepair(const AnyItem& item) const
    {
        // The total must exceed this, so 4 is refused and 5 is enough. Without a TerraPlayer the
        // answer is no.
        constexpr int allies = 4;
        const auto& model = *PlayerModel::I;
        if (item.Type == EVictoryPrizeType::Mob)
            return model.TerraPlayer && model.TerraPlayer->Allies.CountAll() > allies;
        const auto money = item.GetCurrency();
        // Of the currencies only the three drone kinds count, and one drone of the asked kind is
        // enough. Any other item gives false.
        return item.Type == EVictoryPrizeType::Currency &&
               (money == ECurrency::DronBlue || money == ECurrency::DronRed || money == ECurrency::DronYellow) &&
               model.GetMoney(money) > 0;
    }

    void SocMapSpaceportController::ShowTowerMenus(const SocialMapBuildingBiom& biom, int count, int head)
    {
        // A tower looks up the same three slots at every level, unlike a spaceport.
        constexpr int slots = 3;
        const auto& tower = *biom.building;
        MenuOffer->Show(BySlot(biom.ListExchangesGold, biom.ListExchangesGoldRemove, slots), tower.IdBiom, true, count,
                        true);
        // Cleared so that ButtonView does not start from a state left by an earlier update. The
        // final value is assigned at the end of this method and must stay after that call.
        LevelUp->IsInteractable = false;
        // The item is dereferenced here and again below, so a tower must come with ItemForStrenght
        // set.
        ButtonView(LocalText::Get("SocialRestore"), "", ImageExt::GetSprite(*biom.ItemForStrenght), tower.IdBiom);
        const auto& own = SocialMapUIController::PlayerCurrent;
        // Stricter than the check in ButtonView: one of the player's persons must be at this very
        // tower, not just somewhere in its biom. Without a current player it is false.
        const bool isInside =
            own &&
            std::ranges::any_of(own->Persons, [&](const auto& person)
                                { return person->Position == tower.IdBiom && person->PositionInBiom == tower._id; });
        if (MenuTask)
            isInside ? MenuTask->Show(biom, head) : MenuTask->SetActive(false);
        // This replaces what ButtonView left. A tower at level 0 or at full strength has nothing
        // to repair, so the button stays off even for a player who holds the item.
        LevelUp->IsInteractable = isInside && CanAct(count) && tower.Strength < 1 && biom.LevelBuilding > 0 &&
                                  HoldsRepair(*biom.ItemForStrenght);
    }

    void SocMapSpaceportController::ButtonView(const std::string& text, const std::string& count,
                                               const Ref<Sprite>& img, EBiom biom)
    {
        TextButton->Content = text;
        CountResource->Content = count;
        ImageResource->Sprite = img;
        const auto& own = SocialMapUIController::PlayerCurrent;
        // Narrows the state it finds: an enabled button stays so only if one of the player's
        // persons is in the biom, and a disabled one is never enabled here. A state set before the
        // call is therefore combined with this check, and one set after it replaces the result.
        LevelUp->IsInteractable =
            LevelUp->IsInteractable && own &&
            std::ranges::any_of(own->Persons, [biom](const auto& person) { return person->Position == biom; });
    }

    void SocMapSpaceportController::Send(const Thing& thing, ECommand command)
    {
        ServerController::Game->SendSocialMapBuiladingExchange(thing, command, 0, 0, nullptr);
    }

    void SocMapSpaceportController::LevelUpSpaceport(ECommand command)
    {
        const auto& thing = biomData->building;
        LevelUp->RestFor(1); // the answer may turn a cheap repair into a dear new level
        // No result is checked here, so the animation and the event below do not depend on the
        // server's answer.
        Send(thing, command);
        UIImages::ShowUIAnimationGexaedr(Input::PointerPosition());
        switch (thing->TypeBuilding)
        {
        case ESocMapBuilding::Tower1:
        case ESocMapBuilding::Tower2: GameEvents::OnSocialTower(thing, *biomData->ItemForStrenght); break;
        case ESocMapBuilding::Tower3:
            // This tower reports one ally picked at random, with a count of 1. An empty list
            // offers nothing to pick, so no event is raised although the command has gone out.
            if (const auto& allies = PlayerModel::I->TerraPlayer->Allies.Allies; !allies.empty())
                GameEvents::OnSocialTower(thing, AnyItem(MathExtensions::RandomS(allies)->Id, 1));
            break;
        case ESocMapBuilding::Spaceport:
            GameEvents::OnSocialPort(thing, AnyItem(ECurrency::Gold, biomData->CountGold));
            break;
        default: break;
        }
    }

    void SocMapSpaceportController::OnFrame()
    {
        // Clearing the text keeps an old countdown from standing when no test runs or no building
        // has been set yet.
        if (!building || !building->TestGo)
            return Time->Content.clear();
        // A timer already past counts as 0 instead of going negative.
        const int left = std::max(0, building->TimerTest - Times::Now);
        // Hours and minutes, with the seconds dropped: 3725 left reads 01:02, and the last 59
        // seconds read 00:00.
        Time->Content = fmt::format("{:02}:{:02}", left / 3600, left % 3600 / 60);
    }

    void SocMapSpaceportController::OnDisable()
    {
        // The picker and the chests are closed with the panel, so that neither is still open when
        // it is enabled again.
        ClosePicker();
        Rewaed->SetActive(false);
    }
}
