/*
 * Runs the closing scene of an armour craft, in which each slot on the board is given to an armour
 * part. Init uncovers the slots, orders them by distance from the corner and starts a routine that
 * visits them one after another. At each stop the gem strikes, the window offers the parts that
 * fit, and the routine waits until a button's click has filled chosen_. The chosen part is then
 * written into the recipe and its socket counted as taken, which narrows the offer at the
 * following slots. After the last slot the gem goes back, the window and the chooser are
 * destroyed, and the craft is ended.
 */
#include "client/craft/board/s_chooseModuleSystem.h"

#include "base/Records.h"
#include "client/craft/board/CraftSounds.h"
#include "client/craft/board/s_Figure.h"
#include "client/craft/session/CraftController.h"
#include "client/toolkit/Extension.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/ArmorPart.h"

namespace Trelvane::Client
{
    RECORDS(ModulePartButton, s_chooseModuleSystem)

    namespace
    {
        const std::string Sheets = "Craft/Animations/SlotAnim/";

        std::string PartWord(EArmorPart part)
        {
            // Indexed by the enum's number, so the words must follow the order of EArmorPart, and
            // a new part needs its word here. Paired parts share one.
            constexpr const char* Words[] = {"Chest", "Back", "Hand", "Hand", "Leg", "Leg", "Back"};
            return Words[ToNumber(part)];
        }

        Ref<ArmorPart> PartOfRecipe(EArmorPart type)
        {
            // Entries of the recipe may be null, and a part the recipe doesn't have gives null.
            for (const auto& part : CraftController::I->Custom()->PartsPosition)
                if (part && part->ArmorPartType == type)
                    return part;
            return nullptr;
        }
    }

    void ModulePartButton::Show(bool isOffered)
    {
        partOb->SetInteractable(isOffered);
        partOb->SetSelected(isOffered);
        // The fade loops without end, so it has to be killed before a fixed alpha can hold.
        Tweens::Kill(*Picture);
        Picture->SetAlpha(isOffered ? 1 : 0.25f);
        if (isOffered)
            Tweens::Fade(*Picture, 0.5f, 1).SetLoops(-1, ELoop::BackAndForth);
        for (int index = 0; index < slots->ChildCount(); ++index)
        {
            auto& marker = *slots->Child(index);
            // An offered part shows all its sockets, another just the taken ones: with 2 sockets
            // and 1 taken, that is two markers against one. The taken ones come first.
            marker.SetActive(index < (isOffered ? Sockets : Taken));
            marker.GetComponent<Image>()->Sprite = Resources::Load<Sprite>(
                index < Taken ? "Craft/Figures/ChooseModuleAv" : "Craft/Figures/ChooseModuleUn");
        }
    }

    void s_chooseModuleSystem::Init()
    {
        auto& craft = *CraftController::I;
        std::vector<Link<s_Figure>> moduleSlotList;
        for (const auto& figure : craft.FiguresList)
            if (figure->IsSlot())
                moduleSlotList.emplace_back(craft.Field->ViewOf(*figure))->CloseSlotCover();

        for (const auto& part : armorPartsList)
        {
            part->PartLabel->Content = std::to_string(ToIntTruncated(craft.CalculatePartDurab(part->ArmorPart)));
            // The click merely records the part; PreSealModule is waiting for that value.
            part->partOb->OnClick.Add(this, [this, part] { chosen_ = part; });
        }
        // From here on the window is no longer a child of the chooser, so StartScan destroys it
        // separately.
        ChoosePartWindow->SetParent(UILinks::I->EffectUIOn, EPose::KeepLocal);

        // It comes in from the upper left corner of the field.
        const auto corner = craft.Field->Room->Corners()[1];
        const auto start = GetTransform().ToLocal({corner.X, corner.Y, 0});
        CellCover::Put(*Chooser, start);
        CellCover::Put(*Stick, {start.X, CellCover::Size.Y * (Board::SizeY / 2), 0});
        std::ranges::stable_sort(moduleSlotList, {}, [&](const auto& slot)
                                 { return Vector2::Distance(slot->GetTransform().Position().XY(), corner); });
        Run(StartScan(std::move(moduleSlotList)));
    }

    Routine s_chooseModuleSystem::StartScan(std::vector<Link<s_Figure>> moduleSlotList)
    {
        const auto startPositionGem = Chooser->LocalPosition();
        for (const auto& slot : moduleSlotList)
        {
            chooseFigure_ = slot;
            // chooseFigure_ is set first because PartsWithRoom reads its cells. A slot that is
            // gone, or one without a fitting part, is passed over, as waiting for a choice there
            // would never end.
            if (!slot || PartsWithRoom().empty())
                continue;
            const auto to = slot->GetTransform().LocalPosition();
            AudioCollection::CraftLineMove();
            // Both moves last one second, so waiting for the stick is enough for the gem to have
            // arrived as well.
            Tweens::MoveLocal(*Chooser, EAxis::X, to.X, 1);
            co_await Tweens::MoveLocal(*Stick, EAxis::X, to.X, 1);
            AudioCollection::CraftLineMove2();
            co_await Tweens::MoveLocal(*Chooser, to, 0.5f);
            co_await Strike();
        }

        AudioCollection::CraftLineMove();
        co_await Tweens::MoveLocal(*Chooser, EAxis::Y, startPositionGem.Y, 1);
        AudioCollection::CraftLineMove2();
        Tweens::MoveLocal(*Chooser, EAxis::X, startPositionGem.X, 1);
        co_await Tweens::MoveLocal(*Stick, EAxis::X, startPositionGem.X, 1);
        ChoosePartWindow->Destroy();
        DestroyObject();
        CraftController::I->EndCraft();
    }

    Routine s_chooseModuleSystem::Strike()
    {
        ChooserGem->NewAnimationForAtlass(Sheets + "Gem", {.IsLoop = true});
        PlayBoardSound("Slots/SlotLighting");
        const Link<CustomAnimation> lighting = &CraftController::I->CreateAnimationForAtlass(
            Chooser->Position().XY(), *UILinks::I->EffectUI, Sheets + "tower_lightning_begin", {.Speed = 2});
        const auto loop = lighting->AddAnimationForAtlass(Sheets + "tower_lightning_loop", {.IsLoop = true});
        // The loop was queued behind the opening bolt; the window opens once the loop has become
        // the active animation.
        while (lighting->ActiveAnimation != loop)
            co_await NextFrame();

        co_await PreSealModule();
        SealModule(*chosen_);
        CraftController::I->BlurCover->SetActive(false);

        ChooserGem->Kill();
        ChooserGem->Picture().Sprite = SleepChooser;
        lighting->NewAnimationForAtlass(Sheets + "tower_lightning_ending", {.IsDestroyOnEnd = true});
        // The link empties when the last animation destroys its object, which ends the wait.
        while (lighting)
            co_await NextFrame();
        ChoosePartWindow->SetActive(false);
    }

    // The player chooses one of the parts below the slot.
    Routine s_chooseModuleSystem::PreSealModule()
    {
        // StartScan has already checked that this list isn't empty.
        const auto offered = PartsWithRoom();
        ChoosePartWindow->SetActive(true);
        CraftController::I->BlurCover->SetActive(true);
        Run(Extension::FadeBlur(CraftController::I->BlurCover, 2, true));
        for (const auto& part : armorPartsList)
            part->Show(std::ranges::count(offered, part.Get(), &Link<ModulePartButton>::Get) > 0);
        // Clearing the choice first keeps the previous slot's part from being taken for this one;
        // each frame then checks for a click.
        for (chosen_ = nullptr; !chosen_;)
            co_await NextFrame();
    }

    // A part is offered if it has a free socket, is in the recipe and covers at least one cell of
    // the current slot. With 2 sockets and 2 taken it drops out wherever the slot lies.
    std::vector<Link<ModulePartButton>> s_chooseModuleSystem::PartsWithRoom() const
    {
        auto parts = armorPartsList;
        std::erase_if(parts,
                      [&](const auto& part)
                      {
                          const auto liesOnIt = [&](const GridController* cell)
                          { return CraftController::I->DetectPart(Board::PlaceOf(*cell)) == part->ArmorPart; };
                          return part->Taken >= part->Sockets || !PartOfRecipe(part->ArmorPart) ||
                                 std::ranges::none_of(chooseFigure_->Model->CellList, liesOnIt);
                      });
        return parts;
    }

    void s_chooseModuleSystem::SealModule(ModulePartButton& part)
    {
        auto& craft = *CraftController::I;
        auto& slotOn = *chooseFigure_->SlotOn;
        slotOn.Sprite = Resources::Load<Sprite>("Craft/InCraft/Animation/Figures/Parts/" + PartWord(part.ArmorPart));
        slotOn.SetActive(true);
        // Counted before the buttons are redrawn, so the new socket already appears among the
        // taken markers.
        ++part.Taken;
        for (const auto& other : armorPartsList)
            other->Show(false);

        // The part came from PartsWithRoom, which leaves out parts the recipe lacks, so there is a
        // record to write to.
        auto& record = *PartOfRecipe(part.ArmorPart);
        ++record.MaxModulesCount;
        record.Durability = ToIntTruncated(craft.CalculatePartDurab(part.ArmorPart));
        record.Casing = craft.Recept->Casing;
    }
}
