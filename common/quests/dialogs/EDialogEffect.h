#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The words that begin an item of a dialog line's condition, effect and options. The member names are
    // the text format; the first letter of Сollection is Cyrillic.
    ENUM(EDialogCondition, int, No, Var, Task, TaskEnded, Tutorial, TimeFromStart, HeroGameTime, PlayerGameTime, Hero,
         HeroRace, HeroClass, HeroFirstClass, HeroStat, HeroDao, HeroTrait, HeroActiveTrait, Bonus, Currency, Ally,
         Item, Сollection, TerraForce, TerraCount, TerraCountTotal, HeroKillEnemy, HeroKillEnemyTotal, PlayerKillEnemy,
         NpcNear, NpcDistance, NpcTrust, NpcDeathCount, Recept, Slot, DayBoxChance, Rnd, BossProgress, PlayerProgress)

    ENUM(EDialogEffect, int, No, Var, Trait, Trast, Ally, Currency, Bonus, Item, ItemType, Collection, CapsulePoint,
         Task, SetNext, AddNext, RemoveNext, SetAsAlly, RemoveNPC, AttackNPC, KillHero, Rnd, Help, XP, Recept,
         EndOfGame, OpenBox, OpenDoor, OpenTerraStorage, Order, BossProgress, PlayerProgress, Info, StartEvent, Codex,
         StartCraft, Tutorial, SocialTask, TerraElementByGold, TerraArtefact)

    ENUM(EDialogParams, int, No, NoPerson, Image, Link, Event, Bonus, Currency, Ally, BlockClose, NoReplica, NotOpen,
         Task, Order, Collection, TerraElementByGold, PlayerProgress, SocialTask)

    // How a line is shown.
    ENUM(EReplikaType, int, Normal, NoPerson, Event, NoReplica, NotOpen)

    // The occasion of a boss's dialog.
    ENUM(EDialogType, int, No, Attack, Contr, Final, Win, Daylik)
}
