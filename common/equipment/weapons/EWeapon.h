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
    ENUM(EBattleAnimation, int, No, Dagger, Sword, SwordTwoHand, Axe, Hummer, Scythe, Spear, Staff, StaffTwoHand,
         Halberd, HalberdTwoHand, Bow, Riffle, RiffleTwoHand, RiffleSpiky, RiffleSpikyTwoHand, Shield, SwordShield,
         SwordSword, SwordRiffle, SwordStuff, SwordHalberd, RiffleRiffle, RiffleShield, RiffleSword, RiffleHalberd,
         RiffleStuff, RiffleBow, StuffStuff, StuffShield, StuffHalberd, StuffSword, HalberdShield, HalberdStuff,
         HalberdSword, Crawl)
}
