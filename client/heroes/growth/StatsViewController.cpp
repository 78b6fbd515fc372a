/*
 * Shows the figures of a hero in groups or, in their place, rows of stats under three categories.
 * Show keeps the hero, works out his combat profile and fills the groups, the characteristics
 * first and the marks of the gear after them. The player's own hero comes on enabling, another
 * when the server sends one. A tap on a group goes to ShowCharHint, which puts the explaining
 * pages over the neighbouring column, and HideCharHint undoes that. The order of Groups binds this
 * together: an index there picks the stats in StatsOf, the column and the row.
 */
#include "client/heroes/growth/StatsViewController.h"

#include <array>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/overview/HeroFigures.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/protocol/people/UserCharacter.h"
#include "platform/interface/Button.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/Clone.h"
#include "platform/objects/Object.h"

namespace Trelvane::Client
{
    RECORDS(StatsViewController)

    namespace
    {
        using P = EParamType;

        constexpr int InColumn = 3;

        // The index is that of Groups and is not checked, so a new group needs its entry here at
        // the same place. StatInfoPagesController passes the name of an entry's first stat to
        // GameEvents, so that place matters too.
        const std::vector<P>& StatsOf(int group)
        {
            // clang-format off
            static const std::vector<P> stats[] = {
                {P::BodyVision,     P::MagicAttack,  P::StavkaWeaknessChance,  P::StavkaWeakness},
                {P::BodyMovement,   P::MeleeAttack,  P::StavkaCriticalChance,  P::StavkaCritical},
                {P::MindImmunity,   P::RangeAttack,  P::StavkaExtensionChance, P::StavkaExtension},
                {P::BodyCharge,     P::RangeDefence, P::StavkaDodgeChance,     P::StavkaDodge},
                {P::MindInitiative, P::MeleeDefence, P::StavkaReversalChance,  P::StavkaReversal},
                {P::MindStamina,    P::MagicDefence, P::StavkaRefillChance,    P::StavkaRefill},
                {P::Prok, P::Rarity, P::Sharpening},
                {P::ArmorProk, P::ArmorRarity, P::ArmorSharpening, P::CommonArmor, P::KineticEvasion},
                {P::OverallModules, P::Casing, P::ActiveModules},
                {P::SpecialAttack, P::EquipmentEnergy, P::OverallTriggers, P::BossHearts},
                {P::ActiveTriggers, P::CyberCubes},
                {P::Complect, P::SoulsShards},
            };
            // clang-format on
            return stats[group];
        }
    }

    void StatsViewController::OnWake()
    {
        for (size_t i = 0; i < Groups.size(); ++i)
            SceneComponentsExt::AddListener(*Groups[i]->GetComponent<Button>(),
                                            [this, i] { ShowCharHint(static_cast<int>(i)); });
        SceneComponentsExt::AddListener(*CategoriesButton, [this] { OnClickOpenCategory(); });
        SceneComponentsExt::AddListener(*InfoButton, [this] { OnQ(); });
        // The array from Categories lives only as long as this loop, so the listener takes its own
        // copy of the panel's pointer.
        for (const auto& [header, panel] : Categories())
            SceneComponentsExt::AddListener(*header, [this, panel = panel] { OpenCloseCat(*panel); });
    }

    // The one table that joins headers with panels; the listeners, ShowCategories and OpenCloseCat
    // go through it.
    std::array<std::pair<Button*, Object*>, 3> StatsViewController::Categories() const
    {
        return {{{OffenceCat, OffencePanel}, {DefenseCat, DefensePanel}, {MasteryCat, MasteryPanel}}};
    }

    void StatsViewController::OnEnable()
    {
        Listen(ServerController::Game->OnGetUserCharacter,
               [this](const UserCharacter& other)
               {
                   if (other.Character)
                       Show(other.Character);
               });
        Show(PlayerModel::I->Character);
    }

    void StatsViewController::ResetView()
    {
        ShowCategories(false);
    }

    void StatsViewController::Show(const Ref<Character>& hero)
    {
        character_ = hero;
        HideCharHint();
        // The share of the armour below reads the hero's CombatProfile, so that is worked out
        // first.
        hero->CalculateCombatProfile();
        CombatPotential->Content = std::to_string(hero->GetBaseCP());

        // One iterator runs through both loops without a check of the end: the characteristics and
        // the six marks together must not outnumber Groups.
        auto group = Groups.begin();
        for (const auto* characteristic : hero->Characteristics->GetPrimaryCharacteristics())
            (*group++)->SetValue(*hero, *characteristic);

        // Each share of the power, its least value and its span.
        const auto& gear = *hero->Equipment;
        const std::array<float, 3> marks[] = {{gear.GetWeaponCP(), 0.93f, 1.95f},
                                              {gear.GetArmorCP(*hero->CombatProfile), 0.92f, 2.82f},
                                              {static_cast<float>(gear.GetModulesCPForInner()), 1, 50},
                                              {gear.GetAttributesCP(), 0, 2},
                                              {gear.GetTriggersCP(), 0, 2},
                                              {gear.GetComplectsCP(), 0, 2}};
        for (const auto& [value, min, max] : marks)
            (*group++)->SetValues(value, min, max);
        // Only the rows are made anew, so the category that is open stays open. While the
        // categories are hidden this is left out, as opening them builds the rows anyway.
        if (CategoriesRoot->IsActiveSelf())
            ShowCategories();
    }

    // ---- the categories ----

    void StatsViewController::OnClickOpenCategory()
    {
        HideCharHint();
        ShowCategories(!CategoriesRoot->IsActiveSelf());
    }

    void StatsViewController::ShowCategories(bool isShown)
    {
        GroupsRoot->SetActive(!isShown);
        CategoriesRoot->SetActive(isShown);
        InfoButton->SetActive(isShown);
        CategoriesButton->SetSelected(isShown);
        if (!isShown)
            return;
        ShowCategories();
        // OpenCloseCat toggles, so an offence panel left open from last time would be closed by
        // the call below. With all three closed first, it opens.
        for (const auto& category : Categories())
            category.second->SetActive(false);
        OpenCloseCat(*OffencePanel);
    }

    void StatsViewController::ShowCategories()
    {
        const std::pair<Object&, std::vector<P>> categories[] = {
            {*OffencePanel, {P::MeleeAttack, P::RangeAttack, P::MagicAttack}},
            {*DefensePanel, {P::MeleeDefence, P::RangeDefence, P::MagicDefence}},
            {*MasteryPanel,
             {P::MindImmunity, P::MindInitiative, P::MindStamina, P::BodyVision, P::BodyMovement, P::BodyCharge}}};
        const auto figures = HeroFigures::Of(*character_);
        for (const auto& [panel, stats] : categories)
        {
            panel.DestroyChildrenNow();
            for (const auto stat : stats)
            {
                auto& row = *Clone(StatPrefab, {.Parent = &panel});
                row.Show(stat, *figures);
                // A new row does not know the state of InfoButton and has to be told which side to
                // show.
                row.SetDescVisible(showDesc_);
            }
        }
    }

    void StatsViewController::OpenCloseCat(const Object& cat)
    {
        for (const auto& [header, panel] : Categories())
        {
            // With the offence open, a tap on the defence closes the one and opens the other; a
            // second tap on the defence leaves all three closed.
            panel->SetActive(panel == &cat && !panel->IsActiveSelf());
            header->SetSelected(panel->IsActiveSelf());
        }
    }

    void StatsViewController::OnQ()
    {
        showDesc_ = !showDesc_;
        InfoButton->SetSelected(showDesc_);
        for (auto* row : CategoriesRoot->GetComponentsBelow<StatController>(true))
            row->SetDescVisible(showDesc_);
    }

    // ---- what a group is about ----

    void StatsViewController::HideCharHint()
    {
        lastCharHintIndex_ = -1;
        StatInfoPages->SetActive(false);
        for (const auto& group : Groups)
        {
            group->SetActive(true);
            group->GetComponent<Button>()->SetSelected(false);
        }
    }

    // The pages take the place of the column beside the tapped one.
    void StatsViewController::ShowCharHint(int index)
    {
        // Read before HideCharHint, which sets the index back to -1; after it a second tap on the
        // same group could not be told from a first.
        const bool wasOpen = index == lastCharHintIndex_;
        HideCharHint();
        if (wasOpen)
            return;

        lastCharHintIndex_ = index;
        // The columns cover each other in pairs, 0 with 1 and 2 with 3. Index 7 lies in column 2,
        // so column 3 is covered and 3 * 3 = 9 hides groups 9 to 11; index 4 hides 0 to 2.
        const int covered = (index / InColumn ^ 1) * InColumn;
        for (int row = 0; row < InColumn; ++row)
            Groups.at(static_cast<size_t>(covered + row))->SetActive(false);
        Groups.at(static_cast<size_t>(index))->GetComponent<Button>()->SetSelected(true);
        StatInfoPages->GetObject().SetParent(Groups[static_cast<size_t>(covered)]->GetObject().Parent(),
                                             EPose::KeepLocal);
        StatInfoPages->GetComponent<Rectangle>()->Fill();
        // For index 7 the row is 1, and 9 > 7 tells the pages that they stand on the right; for
        // index 4, 0 > 4 fails and they stand on the left.
        StatInfoPages->Show(StatsOf(index), index % InColumn, covered > index);
    }
}
