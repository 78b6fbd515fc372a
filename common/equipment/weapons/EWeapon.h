#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The kinds of weapon; NoWeapon is the bare hand.
    ENUM(EWeapon, int, NoWeapon, AggregatorDagger, SonicDagger, AggregatorSpear, WavePunch, SonicSword, ChainSword,
         ResonatorSword, DiscAxe, IonicSword, DiscSword, Flamberge, WaveHammer, ZeroInverter, Punisher, Haze, Prime,
         Swarm, Pointer, Net, Mediator, Leveler, Membrane, Annihilator, Lightning, Pulsar, Nekroptor, Manticore,
         Gladiator, ShotgunDvach, Goliath, Chronograph, CyberDisk, Caretaker, Cracker, KvorshSphere, Hook, Trimmer,
         Voidshield, Silencerod, Wandoffeed, Fieldgenerator, Wavedistorner)

    // How many hands a weapon takes.
    ENUM(EWeaponHands, int, None, OneHand, TwoHand)

    // Small weapons strike a little better; shields guard.
    ENUM(EWeaponSize, int, None, Small, Shield)

    // The named special attack of a weapon kind.
    ENUM(ESpecialAttack, int, None, Осколок, Вспышка, Ноша, Крионика, Вихрь, Кривая, Катарсис, Шок, Клин, Рычаг, Экран,
         Отсечение, Граната, Град, Глюк, Крюк, Дизентеграция, Веер, Стазис, Судьба, Стабилизация, Опусташение, Берст,
         Рывок, Клей, Травля, Фобос, Бласт, Бросок, Штык, Эфир, Кровотечение, Острота, Жатва, Поглотитель, Восполнение,
         Искажение, Сокрушение, Волна, Цепь)

    // The set of movements that goes with what the hands hold.
    ENUM(EBattleAnimation, int, No, Dagger, Sword, SwordTwoHand, Riffle = 4, RiffleSpiky = 5, RiffleTwoHand = 6,
         RiffleSpikyTwoHand = 7, Staff = 8, StaffTwoHand = 9, Spear = 10, Axe = 11, Hummer = 12, Scythe = 13, Bow = 14,
         Shield = 15, Halberd = 16, HalberdTwoHand = 17, RiffleRiffle = 50, SwordShield = 51, StuffShield = 52,
         RiffleShield = 53, SwordSword = 55, SwordRiffle = 56, SwordStuff = 57, StuffStuff = 58, HalberdShield = 59,
         SwordHalberd = 60, StuffHalberd = 61, HalberdStuff = 62, RiffleSword = 63, RiffleHalberd = 64,
         RiffleStuff = 65, RiffleBow = 66, StuffSword = 67, HalberdSword = 68, Crawl = 1000)
}
