#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Everything that somebody can be asked to do. Several rules compare the values as numbers.
    ENUM(ETask, int, None,
         // daily quests
         KillMobs, Skill, Destroy, Building, Ally, Dron, Currency, Collection, BuildingUpgrade = 50, BuildingEffect,
         CaptureTerra, DefendTerra, OpenBox, Craft, Item, DronForm, AllyForm, DronMelt, AllyMelt, BuildingMelt,
         KillBoss, LevelDron, LevelAlly, Gift, TechnoLevel, Squad, BonusFind, DisassembleLand, Hunting, Sale, PowerUp,
         OpenBoxSilver, OpenBoxLoot, Restore, Titan, PowerLimit, Improvement, KillApostate, CaptureTerraSpecial,
         DestroyTriggers, ResourceCurrency = 100, ResourceDron, ResourceAlly, ResourceElement, ResourceCollection,
         Element,
         // goals
         GoalCapsule = 200, GoalSurvive, GoalRepair, GoalExplore, GoalKill, GoalCapture, GoalSharp, GoalCraft,
         GoalMaterial, GoalOperation, GoalQuest, GoalUnmake, GoalBoss, GoalRestore, GoalRare, GoalLoot, GoalTrust,
         // the story
         T1Landing = 300, T2CreateCharacter, T3HealBox, T4Mobs, T5Craft, T6Weapon, T7CaptureTerra, T8Brutos = 310,
         T9Harvest, T10Loyalists, T10HelpToCitizen, T10KillMobs, T10Gold, T11Radar = 320, T12Defence, T12DefenceBuild,
         T13Energy, T14Refugees = 330, T15Outpost, T16Boss, TEnd,
         // locations
         L5KovchegPlayers_1 = 500, L5KovchegPlayers_2, L5KovchegPlayers_3, L5Kovcheg1_1, L5Kovcheg1_2, L5Kovcheg1_3,
         L5Kovcheg2_1, L5Kovcheg2_2, L5Kovcheg2_3, L5Kovcheg3_1, L5Kovcheg3_2, L5Kovcheg3_3, L5Kovcheg4_1, L5Kovcheg4_2,
         L5Kovcheg4_3, L5Kovcheg5_1, L5Kovcheg5_2, L5Kovcheg5_3, L5Kovcheg6_1, L5Kovcheg6_2, L5Kovcheg6_3,
         L5KovchegBoss_1, L5KovchegBoss_2, L5KovchegBoss_3, Main_5 = 805, Main_6, Main_7, Main_8, Main_9, Save_5 = 855,
         Save_6, Save_7, Save_8, Save_9, Explore_5 = 905, Explore_6, Explore_7, Explore_8, Explore_9,
         // rewards and events
         XLevelUp = 1000, XLeague, XBoss, XCaptureTerra, XDefendTerra, XDay, XLocation, XOperation,
         // the game and its dialogs
         TutorialAll = 1100, Game = 1102, KillNpc, Enchance = 1105, Admin = 1200, Opros = 1205)

    // A task of a hero's chain. Everything above Return is over.
    ENUM(ETaskStatus, int, UnStarted, Start, Return, End, End2, End3, End4, Failed = 11)
}
