/*
 * Chooses pictures for tasks, goals, results, medals and reports. Tasks and emblems are many, so
 * two tables first reduce them to the names of shared pictures. Results come as a kind plus a
 * plain number, and the kind decides which enum the number is cast to before the matching overload
 * is called; dialog effects and daily tasks are brought into that form and take the same path. The
 * titan alone depends on the state of the current player, which is read from PlayerModel at each
 * call.
 */
#include "client/battle/hits/HitInfoTypeE.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/operations/LocationWarPlayer.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/progress/EApostateLevel.h"
#include "common/player/progress/EMedal.h"
#include "common/player/progress/EZvanie.h"
#include "common/player/rewards/ELootbox.h"
#include "common/player/rewards/EWinResult.h"
#include "common/protocol/ETerraObject.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikTypeTerra.h"
#include "common/quests/dayliks/EQuestReward.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/quests/dialogs/EDialogEffect.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/quests/goals/MainTargetExt.h"
#include "common/quests/reports/DayReport.h"
#include "common/quests/tasks/ETask.h"
#include "common/quests/tasks/TaskExt.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocialPerson.h"
#include "common/social/TitanPart.h"
#include "common/social/map/ESocMapBuilding.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/holding/EOrderType.h"
#include "common/terra/holding/ResearchBlock.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    namespace
    {
        // Many tasks share a picture.
        std::string PictureOf(ETask e)
        {
            using enum ETask;
            // The returned name goes to GetSpriteTask. A task without a case uses its own name, so
            // a new task needs either a picture called after it or a line here. The groups go by
            // picture and not by prefix: T5Craft shares OpenBox, while GoalCraft shares Craft.
            switch (e)
            {
            case KillMobs:
            case Hunting:
            case GoalKill:
            case T4Mobs:
            case T10KillMobs:
            case XBoss:
            case KillNpc: return "KillMobs";
            case Skill: return "Skill";
            case Destroy:
            case DisassembleLand:
            case DestroyTriggers: return "Destroy";
            case Building:
            case GoalRestore: return "Building";
            case Ally:
            case AllyForm:
            case LevelAlly:
            case ResourceAlly:
            case T15Outpost: return "Ally";
            case Dron:
            case DronForm:
            case LevelDron:
            case ResourceDron: return "Dron";
            case Collection:
            case ResourceCollection: return "Resource";
            case BuildingUpgrade: return "BuildingUpgrade";
            case CaptureTerra:
            case CaptureTerraSpecial:
            case GoalCapture:
            case T7CaptureTerra:
            case XCaptureTerra: return "CaptureTerra";
            case DefendTerra:
            case GoalSurvive:
            case XDefendTerra: return "DefendTerra";
            case OpenBox:
            case OpenBoxSilver:
            case OpenBoxLoot:
            case T5Craft:
            case XDay:
            case XLocation:
            case XOperation:
            case Opros: return "OpenBox";
            case Craft:
            case GoalSharp:
            case GoalCraft:
            case GoalUnmake:
            case GoalRare: return "Craft";
            case DronMelt:
            case AllyMelt:
            case BuildingMelt:
            case Titan:
            case GoalMaterial:
            case GoalOperation: return "Collection";
            case KillBoss:
            case KillApostate:
            case GoalBoss:
            case T16Boss: return "PlusQuestPerson";
            case Gift:
            case Sale:
            case ResourceCurrency: return "Torg";
            case TechnoLevel: return "TechProgress";
            case Squad: return "PlusAlly";
            case BonusFind:
            case ResourceElement:
            case Element:
            case GoalLoot:
            case T3HealBox: return "Box";
            case PowerUp: return "TerraCP";
            case Restore:
            case GoalRepair: return "BuildRepair";
            case GoalCapsule:
            case T9Harvest:
            case T11Radar:
            case T12Defence:
            case T12DefenceBuild:
            case T13Energy: return "Capsule";
            case GoalExplore: return "Quest";
            case GoalQuest:
            case GoalTrust:
            case T8Brutos:
            case T14Refugees: return "PersonQuest";
            case T1Landing: return "Land";
            case T10Loyalists:
            case T10HelpToCitizen:
            case T10Gold: return "PersonLoyalist";
            case XLevelUp: return "XP";
            case XLeague: return "HeroExp";
            case TutorialAll: return "Game";
            default: return NameOf(e);
            }
        }

        // Reduces the emblems to the goal pictures in Base/Gerbs. Capturing and defending look
        // alike here, unlike in the task table, where they have separate pictures. An emblem
        // without a case is shown as GoalSharp.
        const char* GoalOf(EGerb e)
        {
            using enum EGerb;
            switch (e)
            {
            case DefendTerra:
            case CaptureTerra:
            case TaskDefendTerra:
            case TaskCaptureTerra: return "GoalCapture";
            case LevelUp:
            case Location: return "GoalOperation";
            case Boss: return "GoalBoss";
            case Day:
            case TaskResource: return "GoalMaterial";
            case TaskBox: return "GoalRepair";
            case TaskBuild: return "GoalCapsule";
            case TaskUpgrade: return "GoalRestore";
            case TaskItem: return "GoalRare";
            case TaskKill: return "GoalKill";
            case TaskCraft: return "GoalCraft";
            default: return "GoalSharp";
            }
        }

        // What the player's part of the titan lacks; drones when that is not known.
        Ref<Sprite> TitanPicture()
        {
            constexpr int DronesOnly = 20; // a daily task for so many asks for drones
            // Kept as a lambda so that the drone sprite is looked up only on the path that returns
            // it; three paths do.
            const auto drones = [] { return ImageExt::GetSprite(ECurrency::Drons); };
            // The picture may be asked for before there is a model or its TerraPlayer, so both are
            // tested before the reference is taken.
            if (!PlayerModel::I || !PlayerModel::I->TerraPlayer)
                return drones();
            const auto& player = *PlayerModel::I->TerraPlayer;
            // Dayliks may be absent, and the task may be missing from it; both cases leave task
            // null and skip the test of the count.
            const auto task = player.Dayliks ? player.Dayliks->GetDaylik(ETask::Titan) : nullptr;
            // Tasks has to be tested for being empty before FirstTask is read. This check stands
            // before the one for Need, so a task with the count 20 shows drones even if the titan
            // part lacks something else.
            if (task && !task->Tasks.empty() && task->FirstTask().Count == DronesOnly)
                return drones();
            // Each link of the chain is tested before the next is followed, Need last because it
            // is dereferenced below. If the needed thing has no sprite, the code falls through to
            // the drones.
            if (player.Social && player.Social->TitanPart && player.Social->TitanPart->Need)
                if (auto needed = ImageExt::GetSprite(*player.Social->TitanPart->Need))
                    return needed;
            return drones();
        }
    }

    // The number has a meaning only together with the kind: 5 is a currency for EResult::Currency
    // and a mob for EResult::Boss. The casts don't check the range, so the caller has to pass a
    // number from the matching enum. Kinds such as Time, Titan and CP ignore it.
    Ref<Sprite> ImageExt::GetSprite(EResult e, int type)
    {
        switch (e)
        {
        case EResult::Currency: return GetSprite(static_cast<ECurrency>(type));
        case EResult::Collection: return GetSprite(static_cast<ECollection>(type));
        case EResult::Slot: return GetSprite(static_cast<ESlot>(type));
        // A boss is drawn with the color icon, while an ordinary mob below gets the white one,
        // although both numbers are cast to EMob.
        case EResult::Boss: return GetSprite(static_cast<EMob>(type));
        case EResult::MainTargetGroup: return GetSpriteResult(static_cast<EMainTargetGroup>(type));
        case EResult::Mob: return GetSpriteWhite(static_cast<EMob>(type));
        case EResult::Building: return GetSprite(static_cast<EBuilding>(type), 0);
        case EResult::TerraObject: return GetSprite(static_cast<ETerraObject>(type));
        case EResult::BattleSkill: return GetSprite(static_cast<EBattleSkill>(type));
        case EResult::Task: return GetSprite(static_cast<ETask>(type));
        case EResult::Time: return LoadI("CurTimeBig");
        // The number is not a skill yet: it is first converted to its skill group, and the group's
        // Wight picture is shown.
        case EResult::LootSkill: return GetSpriteWight(DaylikTypeLootToGold::GetSkillGroup(type));
        case EResult::TerraTrigger: return GetSprite(static_cast<ETerraTrigger>(type));
        case EResult::Bonus: return GetSprite(static_cast<EBonus>(type));
        case EResult::SocialTask: return GetSpriteTask(static_cast<ESocMapBuildingType>(type));
        case EResult::Titan: return TitanPicture();
        case EResult::PowerLimit: return GetSprite(static_cast<EResearchBlock>(type));
        case EResult::BuildingEffect: return LoadI("IcoEnergyOk");
        case EResult::CP: return LoadI("IcoCP");
        case EResult::Restore: return LoadI("IcoRepair");
        // A kind without a case is shown by its own name, and the number is lost.
        default: return LoadI(NameOf(e));
        }
    }

    Ref<Sprite> ImageExt::GetSprite(const DialogEffect* effect)
    {
        // For a task the number that names it is in Count, so the general path, which passes
        // Subtype, would draw the task whose number equals the status. That is why this case is
        // taken out first. A null effect fails the condition and gives null below.
        if (effect && effect->Effect == EResult::Task) // the subtype is its status
            return GetSprite(static_cast<ETask>(effect->Count));
        return effect ? GetSprite(effect->Effect, effect->Subtype) : nullptr;
    }

    Ref<Sprite> ImageExt::GetSprite(const Daylik& daylik, const DaylikTask& step)
    {
        // The daily task's id gives the kind of result and the step's Type the number, so steps of
        // one task can have different pictures.
        return GetSprite(TaskExt::ToResult(daylik.Id), step.Type);
    }

    Ref<Sprite> ImageExt::GetSprite(ETask e)
    {
        return GetSpriteTask(PictureOf(e));
    }

    // Borrows pictures from the tasks by name: a lair looks like the tasks for killing mobs, a
    // mine like those for building. Other building types get the general NoSprite.
    Ref<Sprite> ImageExt::GetSpriteTask(ESocMapBuildingType e)
    {
        switch (e)
        {
        case ESocMapBuildingType::Biom: return GetSpriteTask("Item");
        case ESocMapBuildingType::Lair: return GetSpriteTask("KillMobs");
        case ESocMapBuildingType::Mine: return GetSpriteTask("Building");
        default: return NoSprite();
        }
    }

    Ref<Sprite> ImageExt::GetSpriteGoalFon(ETask e)
    {
        // Uses the task's own name and not PictureOf, so tasks that share an icon can still have
        // separate backgrounds.
        return Load("Base/Goals/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteGerb(ETask e)
    {
        return GetSpriteGerb(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteGerb(const std::string& name)
    {
        auto sprite = Load("Base/Gerbs/" + name);
        // GoalLoot is the common emblem for names without a picture, which allows a task to exist
        // before its emblem is drawn.
        return sprite ? sprite : Load("Base/Gerbs/GoalLoot");
    }

    Ref<Sprite> ImageExt::GetSprite(EGerb e)
    {
        // GoalOf returns a char pointer, and two of those can't be added, so the folder is made a
        // std::string first. There is no second try here, so each name in GoalOf needs its picture
        // in Base/Gerbs.
        return Load(std::string("Base/Gerbs/") + GoalOf(e));
    }

    Ref<Sprite> ImageExt::GetBoxSprite(ETask e)
    {
        auto sprite = LoadI("Box" + NameOf(e));
        // Falls back to the same common box that mobs without their own box get.
        return sprite ? sprite : GetBoxSprite();
    }

    Ref<Sprite> ImageExt::GetSprite(EBattleSkill e)
    {
        // The name is used without a prefix, as for several other enums here, among them medals'
        // ranks, main targets and achievements. They share one set of names, so equally named
        // members would show the same picture.
        return LoadI(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteWight(EBattleSkill e)
    {
        return LoadI("Wight" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EDialogEffect e)
    {
        return LoadI("Ico" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(const DialogLine& line)
    {
        const auto& image = line.Options().Image;
        // An image is optional for a line. The empty name is answered with null here, before a
        // path to the events folder without a file name could be built.
        return image.empty() ? nullptr : GetSpriteEvent(image);
    }

    Ref<Sprite> ImageExt::GetSprite(EQuestReward e)
    {
        // The prefix is also that of the special currencies in GetBonusSprite(ECurrency), so a
        // reward and a currency of the same name share a picture.
        return LoadI("QuestReward" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EApostateLevel e)
    {
        return LoadI(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EAchiverBonus e)
    {
        return LoadI(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EAchiverPersons e)
    {
        return LoadI(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EMainTarget e)
    {
        return LoadI(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EMainTargetGroup e)
    {
        return LoadI(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteGray(EMainTargetGroup e)
    {
        return LoadI("GrayTarget" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteMedal(EMainTargetGroup e)
    {
        // The group is first converted to its medal, so the picture is found under the medal's
        // name and not under the group's.
        return GetSprite(MainTargetExt::GetMedal(e));
    }

    Ref<Sprite> ImageExt::GetSpriteResult(EMainTargetGroup e)
    {
        // The win results below use the same prefix, so a target group and a win result must not
        // share a name unless they are to share a picture.
        return LoadI("Result" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EWinResult e)
    {
        return LoadI("Result" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EMedal e)
    {
        return LoadI("Medal" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EZvanie e)
    {
        return LoadI(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteMedals(const LocationWarPlayer& player)
    {
        // The player's rank decides the picture; this and the overload for chat users end in the
        // same lookup, so one rank looks the same in both places.
        return GetSprite(player.Zvanie);
    }

    Ref<Sprite> ImageExt::GetSpriteMedals(const ChatUserResult& player)
    {
        return GetSprite(player.Zvanie);
    }

    Ref<Sprite> ImageExt::GetSprite(const ReportSection& section)
    {
        // Only the section's type counts, not its content, so two sections of one type look alike.
        return LoadA("Report" + NameOf(section.Type));
    }

    Ref<Sprite> ImageExt::GetSprite(HitIconInfoE e)
    {
        // Shares the prefix Ico with the dialog effects and with fixed names such as IcoCP and
        // IcoRepair, so a new member with one of those names would take over that picture.
        return LoadI("Ico" + NameOf(e));
    }
}
