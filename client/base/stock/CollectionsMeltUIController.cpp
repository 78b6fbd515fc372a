/*
 * Drives the panel where collections are spent to improve an ally, a drone, a form of a building
 * or another collection. A Show overload stores which target is meant, and Enter then resets the
 * count and the texts and sets the needs. Refresh fits the count to what the player can pay and
 * draws the rest; updates of the game, the count button and the reply to an order come back to it.
 * The target is kept as a type and a number, not as a pointer, and is looked up again for each
 * drawing. So these two must always be changed together.
 */
#include "client/base/stock/CollectionsMeltUIController.h"

#include <fmt/ranges.h>

#include "client/base/stock/CollectionsUIController.h"
#include "client/base/stock/Stock.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/lobby/LobbyMessages.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/player/MainConstants.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(SourcesInfoController, CollectionsMeltUIController)

    using namespace Stock;
    using Panel = CollectionsMeltUIController;

    namespace
    {
        constexpr int MostMelts = 9;

        template <class Unit>
        Info WithLevel(const Unit& unit)
        {
            // The figures turn red once the experience reaches what the next level needs: 99 of
            // 100 is white, 100 of 100 is red.
            const int need = MainConstants::XpForNextLevel(unit);
            auto info = TextLocalExt::LoadInfo(unit.Id);
            info.Name += Ui::InColor("  " + LocalText::Get("BaseLevel", unit.Lvl, unit.Expa, need),
                                     unit.Expa < need ? Color::White : Color::Red);
            return info;
        }

        // Of what their record tells only that which drones do on this land: what they find, and which of the yellow
        // ones are not used up.
        std::string EffectsOf(const PlayerDron& dron, int meltCount)
        {
            // The first line is dropped for all drones, and the last one too for those that are
            // not yellow, from form 2 on. The text needs a line for each of these cuts, as erase
            // and pop_back must not meet an empty list.
            auto lines = StringExtensions::SplitList(dron.ToStringMelt(meltCount), '\n');
            lines.erase(lines.begin());
            if (dron.Id != ECurrency::DronYellow && dron.Form >= 2)
                lines.pop_back();
            return fmt::format("{}", fmt::join(lines, "\n"));
        }
    }

    // ---- sources ----

    void SourcesInfoController::ShowAllies()
    {
        Show("BaseAllySources", ImageExt::GetSprite(ETerraTrigger::Tank), EBuilding::TacticOutpost);
    }

    void SourcesInfoController::ShowDrons()
    {
        Show("BaseDroneSources", ImageExt::GetSprite(ETerraTrigger::Storage), EBuilding::TacticPlant);
    }

    void SourcesInfoController::Show(const char* title, const Ref<Sprite>& ruins, EBuilding capsule)
    {
        Title->Content = LocalText::Get(title);
        Sources.at(0)->Show(ruins, LocalText::Get("BaseSourceRuins"));
        Sources.at(1)->Show(ImageExt::GetSprite(capsule, 0), LocalText::Get("BaseSourceCapsule"));
        Sources.at(2)->Show(ImageExt::GetSprite(ETask::TechnoLevel), LocalText::Get("BaseSourceTree"));
        // Enter hides the sources for each new target. Only the overloads for allies and drones
        // call for them afterwards, so other targets show none.
        SetActive(true);
    }

    // ---- entries ----

    void Panel::OnWake()
    {
        MeltAnimator->OnTotalFinished.Add(this, [this] { MeltAnimator->SetActive(false); });
        // The first furnace speaks for all, since StartAnimate starts them together. While the
        // slots still report a melt, the furnaces are left on.
        Animators.at(0)->OnTotalFinished.Add(this,
                                             [this]
                                             {
                                                 if (Holding().Slots.IsMelting())
                                                     return;
                                                 StartAnimate(false);
                                                 Refresh();
                                             });
    }

    void Panel::StartAnimate(bool start)
    {
        for (const auto& furnace : Animators)
        {
            furnace->SetActive(start);
            if (start)
                furnace->Play();
        }
    }

    void Panel::OnEnable()
    {
        MeltAnimator->SetActive(false);
        // A melt may have begun or ended while the panel was closed, so the furnaces follow the
        // slots here.
        StartAnimate(Holding().Slots.IsMelting());
        Listen(Game().OnUpdateCollections, &Panel::Refresh);
        Listen(Game().OnUpdateSlots, &Panel::Refresh);
        OnSlotBack(*this, [this] { Refresh(); });
        Listen(Game().OnUpdateResearch, [this](const Ref<ResearchLine>&) { Refresh(); });
        // These updates can change the level in the title, the needs of a form and the number of
        // boosts. Refresh does not write those, so the whole entry is repeated.
        for (auto* change : {&Game().OnUpdateBonuses, &Game().OnUpdateAllies, &Game().OnUpdateDrons})
            Listen(*change, &Panel::Reenter);
    }

    void Panel::Reenter()
    {
        // The number is looked up as an EMob before the type is tested, and the result counts only
        // if the type is Ally. An ally who is gone leaves the panel as it was. The null parent
        // keeps it in its place, and true means that the present form is now shown, so no
        // activation is offered.
        if (const auto ally = Holding().Allies.GetAlly(static_cast<EMob>(id_)); ally && MeltType == EMeltType::Ally)
            Show(nullptr, *ally, true);
        else if (MeltType == EMeltType::Dron)
            Show(nullptr, Holding().Drons.GetDronType(static_cast<ECurrency>(id_)), true);
    }

    void Panel::Show(Object* parent, const PlayerAlly& ally, bool isCurrentForm)
    {
        // The target must be complete before Enter, whose Refresh already draws it.
        std::tie(MeltType, id_, ResearchForm, IsSelected) =
            std::tuple(EMeltType::Ally, ToNumber(ally.Id), 0, isCurrentForm);
        Enter(parent, PlayerCollectionTypes::AllyNeeds(ally.Form), ImageExt::GetSprite(ally.Id), WithLevel(ally),
              false);
        // Both calls have to follow Enter, which hides the boost button and the sources.
        ShowXpBoost(EBonus::DaylikXpAlly);
        Sources->ShowAllies();
    }

    void Panel::Show(Object* parent, const PlayerDron& dron, bool isCurrentForm)
    {
        constexpr int certain = 100;

        std::tie(MeltType, id_, ResearchForm, IsSelected) =
            std::tuple(EMeltType::Dron, ToNumber(dron.Id), 0, isCurrentForm);
        Enter(parent, PlayerCollectionTypes::DronNeeds(dron.Form), ImageExt::GetSprite(dron.Id), WithLevel(dron),
              false);
        ShowXpBoost(EBonus::DaylikXpDron);
        Sources->ShowDrons();
        // The yellow drone has its own figure. Either one is capped for display, so 120 reads as
        // 100%. The text is written after Enter, which clears it.
        const int chance =
            dron.Id == ECurrency::DronYellow ? dron.GetDoNotDestroyChance() : dron.GetReturnCostProcent();
        SpecInfoText->Content = fmt::format("{0}: {1}%", TextResource::ШансВернуться, std::min(chance, certain));
    }

    void Panel::Show(Object* parent, const ResearchLine& line, int form)
    {
        // IsSelected keeps its old value here, because ShowTarget reads it only for allies and
        // drones.
        std::tie(MeltType, id_, ResearchForm) = std::tuple(EMeltType::Building, ToNumber(line.Id), form);
        Enter(parent, PlayerCollectionTypes::BuildNeeds(form), ImageExt::GetSprite(line.Id, form),
              TextLocalExt::LoadInfo(line.Id), true);
    }

    void Panel::Show(Object* parent, ECollection id)
    {
        std::tie(MeltType, id_, ResearchForm) = std::tuple(EMeltType::Collection, ToNumber(id), 0);
        Enter(parent, PlayerCollectionTypes::Type(id).Needs(), ImageExt::GetSprite(id), TextLocalExt::LoadInfo(id),
              true);
    }

    void Panel::Enter(Object* parent, std::vector<PlayerCollection> needs, const Ref<Sprite>& picture, const Info& info,
                      bool showMore)
    {
        // Without a parent the panel stays where it is and only changes its target.
        if (parent)
            PutInto(*this, *parent);
        // Each target begins with one melt, and Refresh lowers that to 0 when it cannot be paid.
        MeltCount = 1;
        IsInfo = false;
        SetNeeds(std::move(needs));
        TargetCollection->Image->Sprite = picture;
        InfoTitle->Content = info.Name;
        // Buildings and collections show the description with the back text under it. Allies and
        // drones pass false and get the back text alone, or the description if there is none.
        InfoText->Content = showMore            ? info.Description + "\n\n" + Ui::InColorBack(info.Back)
                            : info.Back.empty() ? info.Description
                                                : info.Back;
        SpecInfoText->Content.clear();
        UseBonusXpButton->SetActive(false);
        Sources->Hide();
        Refresh();
    }

    void Panel::SetNeeds(std::vector<PlayerCollection> needs)
    {
        Needs = std::move(needs);
        // Leaves one cell visible for each need. ShowNeeds takes them with at(), so there must be
        // as many cells as the longest list of needs.
        Ui::SetActive(Collections, static_cast<int>(Needs.size()));
    }

    // ---- drawing ----

    int Panel::ShowTarget()
    {
        // The result is what the target has already: its melts, or for a collection the number
        // owned. Refresh adds MeltCount to it to check the limit.
        if (MeltType == EMeltType::Collection)
        {
            FromInfo->Content = ToInfo->Content = "";
            ShowButtons(!Needs.empty(), false);
            return Owner().Collections.GetCollectionCount(static_cast<ECollection>(id_));
        }
        if (MeltType == EMeltType::Ally)
        {
            const auto ally = Holding().Allies.GetAlly(static_cast<EMob>(id_));
            FromInfo->Content = ServerComponentsExt::ToStringMelt(*ally, 0);
            ToInfo->Content = ServerComponentsExt::ToStringMelt(*ally, MeltCount);
            ShowButtons(ally->CanMelt(), !IsSelected && ally->CanSetNextForm());
            return ally->Melt;
        }
        if (MeltType == EMeltType::Dron)
        {
            const auto& dron = Holding().Drons.GetDronType(static_cast<ECurrency>(id_));
            FromInfo->Content = EffectsOf(dron, 0);
            ToInfo->Content = EffectsOf(dron, MeltCount);
            ShowButtons(dron.CanMelt(), !IsSelected && dron.CanSetNextForm());
            return dron.Melt;
        }
        const auto line = ServerComponentsExt::GetResearchLine(static_cast<EBuilding>(id_));
        const auto research = line->GetForm(ResearchForm);
        FromInfo->Content = ServerComponentsExt::ToStringMelt(*line, ResearchForm, 0);
        ToInfo->Content = ServerComponentsExt::ToStringMelt(*line, ResearchForm, MeltCount);
        // Form 0 can be looked at but not melted, and the last form has no next one to activate.
        ShowButtons(ResearchForm > 0 && research->CanMelt(),
                    research->CanNextForm(ResearchForm) && ResearchForm < Construction::MaxForm);
        // SelectedForm is one above ResearchForm: form 2 is the active one when SelectedForm is 3,
        // which is also what SelectNextForm sends. This must follow ShowButtons, which enables the
        // button again.
        if (line->SelectedForm == ResearchForm + 1)
            ShowActivated();
        return research->Melt;
    }

    void Panel::Refresh()
    {
        // Updates can arrive before the first Show, when there is no target to look up.
        if (MeltType == EMeltType::None)
            return;
        const bool isCollection = MeltType == EMeltType::Collection;
        // With 7 melts done, a MeltCount of 2 still fits, as 7 + 2 = 9; a count of 3 makes 10 and
        // falls to 0, from where one more gives 1. Collections have no such limit.
        const int had = ShowTarget();
        // One more than the target takes begins anew: there is no button for less.
        int possible = Needs.empty() || (!isCollection && had + MeltCount > MostMelts) ? 0 : MeltCount;
        // The scarcest need decides. Holding 7 where 3 are needed allows 2 melts, and holding 3
        // where 2 are needed allows 1, so a count of 4 drops to 1.
        for (const auto& need : Needs)
            possible = std::min(possible, Owner().Collections.GetCollectionCount(need.Id) / need.Count);
        // The exchange stores the new count and gives back the old one. If they differ, the target
        // was drawn for the wrong count and is drawn again.
        if (std::exchange(MeltCount, possible) != possible)
            ShowTarget();
        TargetCollection->ShowCount(had, MeltCount);
        ShowNeeds();
        MeltButton->IsInteractable = MeltCount > 0;
        // Must come after the button is set from the count: HasBuild can only switch it off, never
        // on.
        HasBuild(isCollection ? EBuilding::SKuznica : EBuilding::SFabrika);
    }

    void Panel::ShowNeeds()
    {
        constexpr int blinks = 3;

        for (size_t i = 0; i < Needs.size(); ++i)
        {
            auto& cell = *Collections.at(i);
            const int have = Owner().Collections.GetCollectionCount(Needs[i].Id);
            // At a count of 0 the cost of one melt is shown, so a player with 2 of 3 sees a red
            // 2/3 and not 2/0.
            const int wanted = Needs[i].Count * std::max(MeltCount, 1);
            cell.Init(Needs[i].Id, fmt::format("{0}/{1}", have, wanted),
                      [this](auto& tapped)
                      {
                          if (MeltType != EMeltType::Collection)
                              return;
                          // Taken before the calls below, since both may lead to this very cell
                          // being filled with something else.
                          const auto id = tapped.Id;
                          if (auto* window = GetComponentAbove<CollectionsUIController>()) // with what it trades
                              window->Select(id);
                          else
                              Show(nullptr, id);
                      });
            const bool isShort = have < wanted;
            cell.Image->Color = isShort ? Color::Red : Color::White;
            // The material is reset as well as the colour, for the cell may have shown a shortage
            // before.
            cell.Image->Material = isShort && Materials::I ? Materials::I->Silhouette : nullptr;
            if (isShort)
                Ui::DoBlink(cell.Image->GetTransform(), {1, 1, 1}, 1, blinks);
        }
    }

    void Panel::HasBuild(EBuilding kind)
    {
        // A missing building is told before a missing slot, as the slot would not help without it.
        const bool isBuilt = !PlayerModel::I->GetBuildings(kind).empty();
        const bool hasSlot = PlayerModel::I->GetFreeSlotsCount(ESlot::Melt) > 0;
        MeltButton->IsInteractable = MeltButton->IsInteractable && isBuilt && hasSlot;
        if (!isBuilt)
            MeltText->Content = TextResource::Требуется + " " + TextLocalExt::Name(kind);
        else
            MeltText->Content = hasSlot ? TextResource::Улучшить : TextResource::Нужнобольшедезынтеграторов;
    }

    // ShowInfo must run before InfoButton is changed, because it asks whether the button was
    // visible in the last drawing. A target that cannot be melted forces the info side and hides
    // the button; the next one that can be melted therefore opens on the melt side.
    void Panel::ShowButtons(bool canMelt, bool canActivate)
    {
        // The side that he has chosen stays, as long as there is a choice.
        ShowInfo(!canMelt || (IsInfo && InfoButton->GetObject().IsActiveSelf()));
        InfoButton->SetActive(canMelt);
        ActivateButton->SetActive(canActivate);
        // Undoes what ShowActivated may have left from another form.
        ActivateButton->IsInteractable = true;
        ActivateButtonText->Content = TextResource::Активировать;
    }

    void Panel::ShowInfo(bool show)
    {
        IsInfo = show;
        InfoRoot->SetActive(show);
        MeltSide->SetActive(!show);
        InfoButtonText->Content = show ? TextResource::Заточить : TextResource::Информация;
    }

    void Panel::ShowXpBoost(EBonus bonus)
    {
        const int held = Owner().Bonuses.Count(bonus);
        UseBonusXpButton->SetActive(held > 0);
        UseBonusXpText->Content = fmt::format("{0} X{1}", TextLocalExt::GetBonusXpText(bonus), held);
        UseBonusXpImage->Sprite = ImageExt::GetSprite(bonus);
        // The handler runs long after this method, so it holds its own copy of the bonus. The id
        // is read through this at the moment of the tap.
        Ui::SetOnClick(*UseBonusXpButton,
                       [this, bonus]
                       {
                           Game().SendUseBonus(bonus, id_);
                           ReplyWait::Begin(*UseBonusXpButton, OperationCode::UseBonus);
                           UIImages::ShowUIAnimationGexaedr(UseBonusXpButton->GetTransform().Position().XY());
                       });
    }

    // ---- its buttons ----

    void Panel::AddCount(int count)
    {
        // The count may be too high for a moment; Refresh brings it back into range before it is
        // drawn.
        MeltCount += count;
        Refresh();
    }

    void Panel::OrderMelt()
    {
        constexpr int beats = 4;
        constexpr float swell = 1.15F, beat = 0.3F;

        // Switched off at once, so that a second tap cannot order the same melt while the reply is
        // awaited. The Refresh after the reply judges the button anew.
        MeltButton->IsInteractable = false;
        MeltAnimator->SetActive(true);
        MeltAnimator->Play();
        StartAnimate(true);
        Ui::DOScaleAnimation(TargetCollection->Image->GetTransform(), beats, swell, beat);
        if (AudioManager::I)
            AudioManager::I->Play2dSound("melting", false, 1, EChannel::UI);
        Game().SendOrderMelt(MeltType, id_, MeltCount, ResearchForm);
        ReplyWait::Begin(*MeltButton, OperationCode::OrderMelt, [this](bool) { Refresh(); });
    }

    void Panel::ShowActivated()
    {
        ActivateButtonText->Content = TextResource::Активно;
        ActivateButton->IsInteractable = false;
    }

    void Panel::SelectNextForm()
    {
        const auto& unlocked = Owner().Unlock.Builds;
        // The first part only declares kind. With a building unlocked up to form 2, a ResearchForm
        // of 2 is refused with a message and 1 goes on. Allies, drones and kinds without an entry
        // pass this test.
        if (const auto kind = static_cast<EBuilding>(id_);
            MeltType == EMeltType::Building && unlocked.Contains(kind) && ResearchForm >= unlocked.GetForm(kind))
            return LobbyMessages::Tell("BaseFormLocked");
        // Only a building names the form it wants; for the others 0 is sent.
        Game().SendSelectNextForm(MeltType, id_, MeltType == EMeltType::Building ? ResearchForm + 1 : 0);
        // Shows the choice at once, without waiting for the reply. The next Refresh draws the
        // button from the data again.
        ShowActivated();
    }
}
