/*
 * Fills a strip with what can be built at once: the forms of the research lines, the tactic and
 * bonus buildings, and the saved buildings. Show rebuilds it from the player's data, and runs on
 * enabling, on a change of screen and on updates of counters, money, bonuses and buildings. A tap
 * on a button goes to Build, which hands the building to CapsuleManager, or to Offer when a bonus
 * building has run out. The research lines and the counted buildings first pass the tutorial's
 * filter.
 */
#include "client/base/windows/BuildQuickController.h"

#include "base/Records.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/windows/BuyButtonController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusType.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(BuildQuickButtonController, BuildQuickLineController, BuildQuickController)

    namespace
    {
        using BuildCount = BuildQuickController::BuildCount;

        // While the story doesn't offer buildings step by step, every kind passes; otherwise the
        // current tutorial step decides.
        bool IsOnOffer(EBuilding kind)
        {
            return !StoryRules::OffersBuildingsByStep() ||
                   TutorialOptoinsExt::IsShow(PlayerModel::TutorialStep(), kind);
        }

        // The tactic capsules while he has points for them, then the bonus buildings: held ones, and those to buy.
        std::vector<BuildCount> CountedBuildings()
        {
            const auto& player = *PlayerModel::I->Player;
            std::vector<BuildCount> all;
            const auto add = [&](EBuilding kind, int count)
            {
                // The first entry for a kind wins, so the order of the calls below matters. A
                // bonus held twice enters with 2, and its tree node, which would add it with 0, is
                // then skipped.
                if (IsOnOffer(kind) && std::ranges::count(all, kind, &BuildCount::Id) == 0)
                    all.push_back({kind, count});
            };
            // The points are one common stock: with 3 points each tactic kind shows 3, not a share
            // of them.
            if (const int points = PlayerModel::I->Counters().AdditionCapsulesPoints; points > 0)
                for (const auto kind : ValuesOf<EBuilding>())
                    if (EnumsExtensions::IsTactic(kind))
                        add(kind, points);
            for (const auto& held : player.Bonuses.Bonuses)
                if (EnumsExtensions::IsBuildBonus(held.Id))
                    add(EnumsExtensions::ToBuilding(held.Id), held.Count);
            // Unlocked but not held, so the count is 0 and a tap leads to the offer. At the start
            // of the tutorial nothing is put up for sale.
            for (const auto node : player.Unlock.TreeNodes)
                if (EnumsExtensions::IsBuildBonus(node) && !PlayerModel::IsTutorialStart())
                    add(EnumsExtensions::ToBuilding(node), 0);
            return all;
        }
    }

    void BuildQuickController::OnEnable()
    {
        auto& game = *ServerController::Game;
        // One handler for all four, since each of them can change a count, a price he can pay or
        // the list itself.
        for (auto* change :
             {&game.OnUpdateCounters, &game.OnUpdateCurrency, &game.OnUpdateBonuses, &game.OnBuildingsData})
            Listen(*change, &BuildQuickController::Show);
        // The arguments are dropped because Show asks for the current page itself.
        Listen(GameEvents::OnScreenChange, [this](ESubScreen, EScreen) { Show(); });
        Show();
    }

    void BuildQuickController::Show()
    {
        // Takes the page that lies below the hints, so a hint on top doesn't hide the strip. At
        // the start of the tutorial the page doesn't matter.
        const bool isShown =
            UIController::I->PageBelowHints() == ESubScreen::OuterRestore || PlayerModel::IsTutorialStart();
        // Without a TerraPlayer the strip stays hidden, and the return below keeps the rest from
        // reading through a null pointer.
        Root->SetActive(isShown && PlayerModel::I->TerraPlayer);
        if (!Root->IsActiveSelf())
            return;
        const auto& model = *PlayerModel::I;
        auto lines = model.TerraPlayer->Researches.GetAllResearches(
            true, Construction::LeagueOf(*model.Player, *model.TerraPlayer));
        // Filtered before the pool sees them, so a kind that isn't on offer takes no place in the
        // strip.
        std::erase_if(lines, [](const auto& line) { return !IsOnOffer(line->Id); });

        // Three pools share one root, each with its own entries: first the research lines, then
        // the counted buildings, then the saved ones.
        BuildingLines.ShowAll(lines, *BuildButtonsPrefab, *Root, [](const auto& line, auto& view) { view.Show(line); });
        Buildings.ShowAll(CountedBuildings(), *BuildButtonPrefab, *Root,
                          [](const auto& entry, auto& view) { view.Show(entry.Id, entry.Count, 0, false); });
        SavedBuildings.ShowAll(model.Player->BuildingsData->SavedBuildings, *BuildButtonPrefab, *Root,
                               [](const auto& saved, auto& view) { view.Show(saved); });
    }

    void BuildQuickController::ScrollTo(const BuildQuickButtonController& offer)
    {
        // The strip jumps to the button to learn where that is, then goes back, and the tween
        // covers the way between the two positions. Without the step back there would be no way
        // left to move.
        const auto from = Strip->Position();
        Strip->ScrollTo(offer.GetObject());
        const auto to = Strip->Position();
        Strip->SetPosition(from);
        Tweens::To(
            *Strip, [this] { return Strip->Position(); }, [this](Vector2 place) { Strip->SetPosition(place); }, to, 1);
    }

    void BuildQuickLineController::Show(const Ref<Common::ResearchLine>& line)
    {
        const auto& player = *PlayerModel::I->Player;
        // Both the research and the unlock must allow a form, so the lower one decides: researched
        // to 3 but unlocked to 1 shows forms 0 and 1.
        const int lastForm = std::min(line->GetOpenForm(), player.Unlock.Builds.GetForm(line->Id));
        ResearchLine = line;
        // Bounded by the buttons there are, so a form beyond them gets none. The signed size lets
        // it be compared with the int.
        for (int form = 0; form < std::ssize(Buttons); ++form)
        {
            auto& button = *Buttons[static_cast<size_t>(form)];
            button.SetActive(form <= lastForm);
            // A hidden button needs no price, so none is asked for above the last form.
            if (form > lastForm)
                continue;
            // The number on the button is how many he can pay for, cut to a whole: 250 at a price
            // of 100 gives 2. A price of zero gives 0 and avoids the division.
            const auto cost = line->GetBuildingType()->GetBuildCost(form);
            // The last argument turns the number red when he can't pay for even one: 80 at a price
            // of 100 shows a red 0.
            button.Show(line->Id, cost.Ammount == 0 ? 0 : player.Currencies.GetFloatMoney(cost.Currency) / cost.Ammount,
                        form, player.Currencies.GetMoney(cost.Currency) < cost.Ammount);
        }
    }

    void BuildQuickButtonController::Show(EBuilding building, int count, int form, bool overdron)
    {
        // Kept in the field because the click handler and Offer read it from there; the form is
        // copied into the handler instead.
        Building = building;
        GetObject().Name = NameOf(building);
        Image->Sprite = ImageExt::GetSprite(building, form);
        Count->Content = std::to_string(count);
        Count->Color = overdron ? Color::Red : Color::White;
        SceneComponentsExt::SetOnClick(*Button,
                                       [this, form]
                                       {
                                           // Held bonuses are counted at the tap, not taken from
                                           // the number drawn, which may be out of date by then.
                                           const auto& held = PlayerModel::I->Player->Bonuses;
                                           // Only bonus buildings are checked here. Tactic and
                                           // ordinary ones go on to Build even with a 0 on the
                                           // button.
                                           if (EnumsExtensions::IsBuildBonus(Building) &&
                                               held.Count(EnumsExtensions::ToBonus(Building)) < 1)
                                               return Offer();
                                           // Each tap makes its own building, so an earlier one
                                           // that is already being placed isn't changed.
                                           const auto chosen = MakeRef<Common::Building>();
                                           chosen->Id = Building;
                                           chosen->Form = form;
                                           Build(chosen);
                                       });
    }

    // For a saved building, which already exists: the tap passes on that very object, not a new
    // one with the same id. A word stands where the count would be.
    void BuildQuickButtonController::Show(const Ref<Common::Building>& building)
    {
        Building = building->Id;
        Image->Sprite = ImageExt::GetSprite(*building);
        Count->Content = TextResource::Релокатнуть;
        SceneComponentsExt::SetOnClick(*Button,
                                       [building]
                                       {
                                           // Marked as relocated before Build, so that
                                           // CapsuleManager gets it with the mark.
                                           building->SetSynergyAlternative(Common::Building::IsRelocator);
                                           Build(building);
                                       });
    }

    void BuildQuickButtonController::Offer()
    {
        const auto bonus = EnumsExtensions::ToBonus(Building);
        const auto info = TextLocalExt::LoadInfo(bonus);
        // Worked out from the bonus as he holds it now, and fixed for this offer: the window shows
        // the same price that TryBuy is given.
        const int price =
            BonusData::Type(bonus).GetGoldCost(PlayerModel::Params, PlayerModel::I->Player->Bonuses.GetBonus(bonus));
        // The request goes out from TryBuy, so confirming the offer doesn't send it directly.
        const auto buy = [bonus] { ServerController::Game->SendBuyBonus(bonus, false); };
        UIObjects::BuyButton()->Show(info.Name, info.Description, price,
                                     [=] { PlayerModel::I->TryBuy(price, ECurrency::Gold, buy); });
    }

    void BuildQuickButtonController::Build(const Ref<Common::Building>& building)
    {
        // The relocator isn't placed as a turret: it takes its own way by its id alone and skips
        // the building mode and the sound.
        if (building->Id == EBuilding::ZRelocator)
            return CapsuleManager::I->SetNewCapsule(building->Id);
        // The mode is entered before the turret is set, and is told whether this is a tactic
        // building.
        UIPlayController::I->SetBuildingModeFull(building->IsTactic());
        CapsuleManager::I->SetTurret(building, true);
        AudioCollection::BuildClick();
    }
}
