/*
 * Carries out the effects written for a line of a dialog. SetEffect hands each one to the
 * ExternalEffect hook; InnerEffect handles those that touch the dialog's own state, such as
 * variables, following dialogs and random branches. ExternalEffectTest changes trust and traits
 * itself, and turns most rewards into DialogEffect records without paying them out. A random
 * branch goes back through the same hook, so it is treated like an effect that stands alone.
 */
#include <stdexcept>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "common/equipment/EEquipmentPlace.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/EHelp.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/quests/persons/CharacterDao.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/social/map/ESocMapBuilding.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/holding/EOrderType.h"
#include "common/util/CLog.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/Util.h"

// What a line of a dialog does.
namespace Trelvane::Common
{
    void DialogLogic::SetEffect(const std::string& effect)
    {
        for (const auto& item : GetEffectList(effect))
            ExternalEffect(*this, item);
    }

    // Other kinds are passed over in silence, so a hook may hand in any effect without sorting it
    // first.
    void DialogLogic::InnerEffect(DialogLogic& dialog, const Effect& c)
    {
        switch (c.Type)
        {
        case EDialogEffect::Var: return dialog.SetVar(c);
        case EDialogEffect::SetNext: return dialog.SetNextDialog(c.GetWord(1), true);
        case EDialogEffect::AddNext: return dialog.SetNextDialog(c.GetWord(1), false);
        case EDialogEffect::RemoveNext:
            // Without a name the dialog of the current replica is meant, and if there is no
            // replica either, an empty name is passed.
            return dialog.RemoveNextDialog(c.Has(1)                 ? c.GetWord(1)
                                           : dialog.Current.Replica ? dialog.Current.Replica->Quest
                                                                    : "");
        case EDialogEffect::Rnd: return dialog.RndEffect(c);
        default: return;
        }
    }

    void DialogLogic::SetVar(const Effect& c)
    {
        // The count includes the kind itself: "Var Gate 5" has three words and sets the variable
        // to 5, "Var Gate 5 Add" has four and adds 5 to it. Anything else throws before the
        // profile is touched.
        if (c.Count() != 3 && c.Count() != 4)
            throw std::runtime_error(fmt::format("Неверное число параметров '{0}'", c.ToString()));
        const auto& name = c.GetWord(1);
        if (c.Count() == 3)
            QuestProfile->SetVar(name, c.GetInt(2));
        else if (c.GetWord(3) == "Add")
            QuestProfile->AddVar(name, c.GetInt(2));
        else
            throw std::runtime_error(fmt::format("Неверный параметр '{0}' в '{1}'", c.GetWord(3), c.ToString()));
        CLOG(Info, fmt::format("DialogEffectInfo SetVar {0} = {1}", name, QuestProfile->GetVar(name)));
    }

    std::optional<DialogEffect> DialogLogic::AddTrast(const Effect& c)
    {
        // A missing Npc is logged and the dialog goes on, with nothing to report.
        if (!Npc)
        {
            CLog::Error("No npc for AddTrast " + c.ToString());
            return std::nullopt;
        }
        const int points = c.GetInt(1);
        // Points below 0 lower the trust. The change is made here; the record returned only
        // reports it.
        Npc->TrustToPlayer += points;
        CLog::ActualInfo("AddTrast " + c.ToString());
        return DialogEffect{EResult::Trast, 0, points};
    }

    std::optional<DialogEffect> DialogLogic::SetTrait(const Effect& c)
    {
        const auto trait = c.GetSubCondition<ECharacterTrait>(1);
        // AddDao receives the Npc and may change its trust, so the value is remembered first and
        // only the difference is reported: 10 before and 7 after gives -3.
        const int before = Npc ? Npc->TrustToPlayer : 0;
        CLOG(Assert, !Npc || Npc->Id != EMob::No, [] { return "Mob.No QuestPerson"; });
        if (Character->Dao)
            Character->Dao->AddDao(trait, c.GetInt(2), Npc.get());
        // No record for a trust that stayed as it was, so that no change of 0 is reported.
        if (!Npc || Npc->TrustToPlayer == before)
            return std::nullopt;
        return DialogEffect{EResult::Trast, 0, Npc->TrustToPlayer - before};
    }

    // "Rnd 30 Currency Gold 10 | 70 XP 5": each branch begins with its chance in percent.
    void DialogLogic::RndEffect(const Effect& c)
    {
        // The roll is used up branch by branch. With the example above, a roll of 30 takes the
        // gold; a roll of 45 fails against 30, goes down to 15, and 15 is within 70, so the XP is
        // given. At most one branch runs, and if the chances add up to less than the roll, none
        // does.
        int roll = Util::Rand(1, 101);
        auto begin = c.Effect.begin() + 1;
        while (begin < c.Effect.end())
        {
            const auto end = std::find(begin, c.Effect.end(), "|");
            // The words after the chance form an effect of their own. When two bars follow each
            // other, end is equal to begin, and the max keeps the range from running backwards.
            const Effect branch(std::vector(begin + 1, std::max(begin + 1, end)));
            // A chance that is no number counts as 0 and is never taken, because the roll stays at
            // 1 or more.
            const int chance = MathExtensions::TryParseToInt(*begin, 0);
            if (chance >= roll)
                return ExternalEffect(*this, branch);
            roll -= chance;
            // Steps over the bar, but not past the end after the last branch.
            begin = end == c.Effect.end() ? end : end + 1;
        }
    }

    namespace
    {
        using Effect = DialogLogic::Effect;

        // The subtype is stored as a bare number, so it can be read only together with the kind,
        // which tells the enumeration.
        template <class E>
        DialogEffect Result(EResult kind, E subtype, int count)
        {
            return {kind, static_cast<int>(subtype), count};
        }

        DialogEffect Item(const Effect& e)
        {
            // An unknown name is only logged. The reward is built all the same, since its place is
            // read from the effect and not from the equipment.
            const auto& name = e.GetWord(1);
            if (!DomainConfiguration().GetEquipmentByName(name, -1))
                CLog::Error("Equipment '" + name + "' not found");
            return Result(EResult::Item, e.GetSubCondition(EEquipmentPlace::None, 2), 1);
        }

        // As many elements of the location as the gold buys, the last one in full.
        DialogEffect Elements(const BaseTerra& terra, int gold)
        {
            const auto element = terra.GetLocation().Element;
            const auto* type = BaseElementTypes::Type(element);
            // An element without type or price gives 0 pieces and no division by zero. The cast
            // keeps the fraction for rounding up: 100 gold at a price of 30 is 3.33 and gives 4,
            // where whole numbers would give 3.
            const int price = type ? type->Price : 0;
            return Result(EResult::Element, element, price > 0 ? ToIntUp(static_cast<double>(gold) / price) : 0);
        }
    }

    std::optional<DialogEffect> DialogLogic::ExternalEffectTest(const Effect& e)
    {
        // A lambda, so that word 2 is read only for the kinds that have an amount there.
        const auto amount = [&] { return e.GetIntRangeOrTF(Params.TerraPlayer.get(), 2); };
        switch (e.Type)
        {
        // Nothing is returned for Rnd even when a branch is taken: its effect goes to
        // ExternalEffect, not to this caller.
        case EDialogEffect::Var:
        case EDialogEffect::SetNext:
        case EDialogEffect::RemoveNext:
        case EDialogEffect::Rnd: InnerEffect(*this, e); return std::nullopt;
        // Known kinds that bring no reward to report. They are listed so that they do not end as
        // an error in the default.
        case EDialogEffect::SetAsAlly:
        case EDialogEffect::RemoveNPC:
        case EDialogEffect::AttackNPC:
        case EDialogEffect::EndOfGame:
        case EDialogEffect::OpenBox:
        case EDialogEffect::OpenDoor:
        case EDialogEffect::Info:
        case EDialogEffect::StartEvent:
        case EDialogEffect::StartCraft:
        case EDialogEffect::Tutorial:
        case EDialogEffect::TerraArtefact: return std::nullopt;

        case EDialogEffect::Trait: return SetTrait(e);
        case EDialogEffect::Trast: return AddTrast(e);
        case EDialogEffect::Ally:
        {
            const auto mob = e.GetSubCondition<EMob>(1);
            // No particular mob means any mob.
            return Result(EResult::Mob, mob == EMob::No ? EMob::Any : mob, amount());
        }
        case EDialogEffect::Currency: return Result(EResult::Currency, e.GetSubCondition<ECurrency>(1), amount());
        case EDialogEffect::Bonus: return Result(EResult::Bonus, e.GetSubCondition<EBonus>(1), amount());
        case EDialogEffect::Collection: return Result(EResult::Collection, e.GetSubCondition<ECollection>(1), amount());
        case EDialogEffect::Item:
        case EDialogEffect::ItemType: return Item(e);
        case EDialogEffect::CapsulePoint: return Result(EResult::CapsulePoint, 0, e.GetIntRange(2));
        case EDialogEffect::Task:
            // Here Subtype holds the status and Count the number of the task, so Count must not be
            // read as an amount.
            return Result(EResult::Task, e.GetSubCondition<ETaskStatus>(1), ToNumber(e.GetSubCondition<ETask>(2)));
        // The death of the hero is reported as the loss of one Life.
        case EDialogEffect::KillHero: return Result(EResult::Currency, ECurrency::Life, -1);
        case EDialogEffect::Help: return Result(EResult::None, e.GetSubCondition<EHelp>(1), 0);
        case EDialogEffect::XP: return Result(EResult::XP, 0, e.GetIntRange(1));
        case EDialogEffect::Recept: return Result(EResult::Recept, 0, 1);
        case EDialogEffect::Order:
            return Result(EResult::Slot, EnumsExtensions::GetSlotType(e.GetSubCondition<EOrderType>(1)),
                          e.GetIntRange(2));
        case EDialogEffect::BossProgress: return Result(EResult::Boss, e.GetSubCondition<EMob>(1), e.GetInt(2));
        case EDialogEffect::PlayerProgress:
            return Result(EResult::MainTargetGroup, e.GetSubCondition<EMainTargetGroup>(1), e.GetInt(2));
        case EDialogEffect::Codex: return Result(EResult::None, e.GetSubCondition<ECodex>(1), 0);
        case EDialogEffect::SocialTask:
            return Result(EResult::SocialTask, e.GetSubCondition<ESocMapBuildingType>(1), e.GetInt(2));
        case EDialogEffect::TerraElementByGold:
            return Params.Terra ? std::optional(Elements(*Params.Terra, e.GetInt(1))) : std::nullopt;
        // Logged and skipped, whereas an unknown condition throws.
        default: CLog::Error(fmt::format("Влияние '{0}' не реализовано", e.ToString())); return std::nullopt;
        }
    }
}
