/*
 * Sorts tasks and dialog effects into the shared categories of EResult, so that a caller can
 * handle both sources alike. Two overloads of one name do it, each a plain switch on its own enum
 * that keeps no state and calls nothing else. Many inputs fall into one result, so the way back
 * from a result to its task or effect is lost. A value without a case gives None.
 */
#include "common/quests/tasks/TaskExt.h"

namespace Trelvane::Common
{
    EResult TaskExt::ToResult(ETask e)
    {
        switch (e)
        {
        // Gaining, levelling and melting allies count as Mob just as killing does, so the result
        // alone does not tell the two apart.
        case ETask::KillMobs:
        case ETask::Ally:
        case ETask::AllyForm:
        case ETask::AllyMelt:
        case ETask::KillBoss:
        case ETask::LevelAlly:
        case ETask::Squad:
        case ETask::KillApostate:
        case ETask::ResourceAlly:
        case ETask::T4Mobs:
        case ETask::T10KillMobs:
        case ETask::T15Outpost:
        case ETask::T16Boss: return EResult::Mob;
        case ETask::Skill: return EResult::BattleSkill;
        // ETask::Destroy gives TerraObject; EResult::Destroy belongs to DisassembleLand and
        // DestroyTriggers further down.
        case ETask::Destroy: return EResult::TerraObject;
        case ETask::Building:
        case ETask::BuildingUpgrade:
        case ETask::BuildingMelt:
        case ETask::T9Harvest:
        case ETask::T11Radar:
        case ETask::T12Defence:
        case ETask::T12DefenceBuild:
        case ETask::T13Energy: return EResult::Building;
        // Drons are grouped with money and not with the allies: ResourceDron gives Currency, while
        // ResourceAlly gives Mob.
        case ETask::Dron:
        case ETask::Currency:
        case ETask::DronForm:
        case ETask::DronMelt:
        case ETask::LevelDron:
        case ETask::ResourceCurrency:
        case ETask::ResourceDron:
        case ETask::T10Gold: return EResult::Currency;
        case ETask::Collection:
        case ETask::ResourceCollection:
        case ETask::T10HelpToCitizen: return EResult::Collection;
        case ETask::BuildingEffect: return EResult::BuildingEffect;
        case ETask::CaptureTerra:
        case ETask::CaptureTerraSpecial:
        case ETask::T7CaptureTerra: return EResult::CaptureTerra;
        case ETask::DefendTerra: return EResult::DefendTerra;
        case ETask::OpenBox:
        case ETask::OpenBoxSilver:
        // T5Craft goes with the boxes, although plain Craft gives Recept. Choose the group of a
        // new task by the result wanted, not by a likeness of names.
        case ETask::T5Craft: return EResult::OpenBox;
        case ETask::Craft: return EResult::Recept;
        case ETask::Item:
        case ETask::Gift:
        case ETask::Sale:
        case ETask::T3HealBox:
        case ETask::T6Weapon: return EResult::Item;
        case ETask::TechnoLevel: return EResult::Loyalist;
        case ETask::BonusFind: return EResult::TerraTrigger;
        case ETask::DisassembleLand:
        case ETask::DestroyTriggers: return EResult::Destroy;
        // Hunting is the one task that gives EResult::KillMobs; ETask::KillMobs itself gives Mob.
        case ETask::Hunting: return EResult::KillMobs;
        case ETask::PowerUp: return EResult::CP;
        case ETask::OpenBoxLoot: return EResult::LootSkill;
        case ETask::Restore: return EResult::Restore;
        case ETask::Titan: return EResult::Titan;
        case ETask::PowerLimit: return EResult::PowerLimit;
        case ETask::Improvement: return EResult::HeroExp;
        case ETask::ResourceElement:
        case ETask::Element: return EResult::Element;
        case ETask::T8Brutos:
        case ETask::T14Refugees: return EResult::PersonQuest;
        case ETask::T10Loyalists: return EResult::PersonLoyalist;
        // Tasks without a case, such as T1Landing or Game, end here. Because of this branch
        // compilers usually do not warn when a new ETask value is left out of the switch.
        default: return EResult::None;
        }
    }

    EResult TaskExt::ToResult(EDialogEffect e)
    {
        switch (e)
        {
        case EDialogEffect::Trait:
        // Trait has no result of its own and shares that of Trast.
        case EDialogEffect::Trast: return EResult::Trast;
        case EDialogEffect::Ally: return EResult::Mob;
        case EDialogEffect::Currency: return EResult::Currency;
        case EDialogEffect::Bonus:
        case EDialogEffect::TerraArtefact: return EResult::Bonus;
        case EDialogEffect::Item:
        case EDialogEffect::ItemType: return EResult::Item;
        case EDialogEffect::Collection: return EResult::Collection;
        case EDialogEffect::CapsulePoint: return EResult::CapsulePoint;
        case EDialogEffect::Task: return EResult::Task;
        case EDialogEffect::XP: return EResult::XP;
        case EDialogEffect::Recept: return EResult::Recept;
        case EDialogEffect::OpenBox:
        case EDialogEffect::OpenDoor: return EResult::OpenBox;
        // From here on several results are named differently from their effects: Order gives Slot,
        // and PlayerProgress gives MainTargetGroup.
        case EDialogEffect::Order: return EResult::Slot;
        case EDialogEffect::BossProgress: return EResult::Boss;
        case EDialogEffect::PlayerProgress: return EResult::MainTargetGroup;
        case EDialogEffect::SocialTask: return EResult::SocialTask;
        case EDialogEffect::TerraElementByGold: return EResult::Element;
        default: return EResult::None;
        }
    }
}
