/*
 * Shows the lines of classes or, in their place, one class in full with its abilities and the
 * button that takes it. All of it is drawn for character_, which Enter or Show must set before a
 * class is opened. ShowClassInfo asks WhyNot for the first obstacle and sets the button, its words
 * and the invitation in ClassesLeftController by it. AddClass hands the viewed class to the change
 * of league if that is present, or else sends a changed copy of the hero to the server.
 */
#include "client/heroes/growth/ClassesViewController.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/growth/ChangeLeagueController.h"
#include "client/heroes/growth/ClassesLeftController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EAbilityEnergy.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/player/heroes/Respec.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/Serialization.h"
#include "common/texts/GameTexts.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ClassesViewController)

    void ClassesViewController::OnWake()
    {
        I = this;
        // The listener holds the cell and reads its class on the tap, so a line may give its cells
        // other classes later.
        for (const auto& line : Lines)
            for (const auto& cell : line->Cells)
                cell->Button->OnClick.Add(this, [this, cell] { ShowClassInfo(cell->Class); });
        for (const auto& cell : ClassAbiList)
            cell->Button->OnClick.Add(this, [this, cell] { OnClassAbiClick(*cell); });
    }

    void ClassesViewController::OnEnable()
    {
        // While the change of league exists, an update of the current hero must not take the place
        // of its working copy.
        Listen(PlayerModel::I->OnUpdateCharacter,
               [this]
               {
                   if (!ChangeLeagueController::I)
                       Show(PlayerModel::I->Character);
               });
    }

    // Closing first brings the list back, then Enter draws the lines again with their entrance. If
    // no hero was set yet, the close skips its own drawing.
    void ClassesViewController::ResetView()
    {
        OnCloseButtonClick();
        Enter(PlayerModel::I->Character);
    }

    void ClassesViewController::Enter(Ref<Character> hero)
    {
        character_ = std::move(hero);
        UpdateLines(false);
        AudioCollection::FirstScreenLines();
    }

    void ClassesViewController::Show(Ref<Character> hero)
    {
        character_ = std::move(hero);
        UpdateLines(true);
    }

    void ClassesViewController::UpdateLines(bool speedUpdate)
    {
        for (const auto& line : Lines)
            line->Init(*character_, speedUpdate);
    }

    // The first obstacle found wins, so a held class reads ClassHeld even when points are lacking
    // too. The change of league is asked last, and only if it exists. Null means that the class
    // can be taken.
    const char* ClassesViewController::WhyNot(const Character& hero, EHeroClass kind)
    {
        if (std::ranges::count(hero.Classes, kind) > 0)
            return "ClassHeld";
        if (!Respec::IsClassOpen(hero, kind))
            return "ClassClosed";
        if (hero.GetClassPoints() < 1)
            return "ClassNoPoints";
        return ChangeLeagueController::I && !ChangeLeagueController::I->CheckAddClassOnFullResetMode(kind)
                   ? "ClassTooDear"
                   : nullptr;
    }

    void ClassesViewController::ShowClassInfo(EHeroClass kind)
    {
        ViewedClass = kind;
        ClassesList->SetActive(false);
        ClassDetail->SetActive(true);
        const auto info = TextLocalExt::LoadInfo(kind);
        ClassTitle->Content = info.Name;
        Description->Content = info.About;
        ClassImage->Sprite = ImageExt::GetSprite(kind);
        ClassMan->Sprite = ImageExt::GetSpriteMan(kind);
        Back->Color = Colors::GetClassColor(kind).WithAlpha(Back->Alpha());

        const auto& abilities = PlayerClassCollection::GetData(kind).Abilities;
        for (size_t i = 0; i < ClassAbiList.size(); ++i)
        {
            // An ability list shorter than the cells is filled up with None, and those cells are
            // hidden.
            ClassAbiList[i]->SetActive(i < abilities.size() && abilities[i].Id != EAbility::None);
            ClassAbiList[i]->Show(i < abilities.size() ? abilities[i].Id : EAbility::None,
                                  i < abilities.size() ? abilities[i].Energy : EAbilityEnergy::Passive);
        }
        // The corner moves to the position of the first cell, so the layout must be settled before
        // that cell is chosen.
        LayoutGroup::Rebuild(*ClassDetail);
        OnClassAbiClick(*ClassAbiList.front());

        const auto* obstacle = WhyNot(*character_, kind);
        TakeButton->SetInteractable(!obstacle);
        Obstacle->Content = obstacle ? LocalText::Get(obstacle) : "";
        if (ClassesLeftController::I)
            ClassesLeftController::I->Invite(!obstacle);
    }

    void ClassesViewController::OnClassAbiClick(const AbilityCell& cell)
    {
        for (const auto& other : ClassAbiList)
            other->Button->SetSelected(other.Get() == &cell);
        constexpr float Seconds = 0.25f;
        Tweens::Kill(*Corner);
        Tweens::MoveLocal(*Corner, EAxis::X, cell.GetTransform().LocalPosition().X, Seconds);
        const auto info = cell.Ability == EAbility::None ? Info() : TextLocalExt::LoadInfo(cell.Ability);
        AbiDescription->Content = fmt::format("<color=Main>{}</color>  {}", info.Name, info.Description);
    }

    // In the menu the hero gets the class when the server says so; the change of league sends all at its end.
    void ClassesViewController::AddClass()
    {
        // Checked again because the hero may have changed since the button was set, and because a
        // tap in ClassesLeftController gets here without the button.
        if (ViewedClass == EHeroClass::None || TakeButton->IsWaiting() || !CanTake(*character_, ViewedClass))
            return;
        if (ChangeLeagueController::I)
        {
            ChangeLeagueController::I->AddClass(ViewedClass);
            return OnCloseButtonClick();
        }
        // The class goes into a deep copy, so the shown hero stays as he is until an update brings
        // the new one.
        const auto wanted = Serialization::DeepClone(character_);
        if (!wanted->AddClass(ViewedClass).Success)
            return;
        ServerController::Game->SendRespec(*wanted, 0);
        ReplyWait::Begin(*TakeButton, OperationCode::Respec, [this](bool) { OnCloseButtonClick(); });
    }

    void ClassesViewController::OnCloseButtonClick()
    {
        ViewedClass = EHeroClass::None;
        ClassDetail->SetActive(false);
        ClassesList->SetActive(true);
        if (ClassesLeftController::I)
            ClassesLeftController::I->Invite(false);
        if (character_)
            UpdateLines(true);
    }
}
