/*
 * Holds the stats of the weapon kinds as literal rows, one for each member of EWeapon, the bare
 * hand and the shields included. Weapons() turns the rows into a map keyed by Id, and the lists
 * and lookups of BaseWeaponTypes draw on that map. Hand::SetWeapon later copies many of these
 * figures into the stats of a hand. A change of balance is therefore made here and reaches every
 * reader through the map.
 */
#include "common/equipment/weapons/BaseWeaponTypes.h"

namespace Trelvane::Common
{
    using A = EAttackType;
    using B = EBattleAnimation;
    using H = EWeaponHands;
    using R = ERarety;
    using S = EWeaponSize;
    using W = EWeapon;
    using X = ESpecialAttack;

    // Values are matched to fields by position alone, so adding, removing or moving a field of
    // BaseWeaponType means changing every row in the same way. A new member of EWeapon needs a row
    // here with a non-empty name, or Type() returns nullptr for it. Ids must be unique, because a
    // later row replaces an earlier one in the map. A Ranged row needs a ShotsInLine other than 0,
    // since Hand::SetWeapon divides the attack speed by it. The first braces of Goliath, {1200,
    // 160, 8.6f, R::Rare}, read as price 1200, weight 160, anomaly 8.6 and group Rare.
    std::vector<BaseWeaponType> BaseWeaponTypes::Rows()
    {
        // clang-format off
        // {price, weight, anomaly, group} and then the fields of BaseWeaponType in their order
        return {
            {{600, 130, 12.9f, R::Regular}, W::AggregatorDagger, "AggregatorDagger", 0, 0,     1.3f, 0,  0,  1.3f, 0,  A::Melee,  1, X::Осколок,       1, 20, 0,  0, 0, 3,    0,     H::OneHand, S::Small,  55,  0, 3, 1, 0, B::Dagger},
            {{900, 150, 8.6f, R::Rare},     W::AggregatorSpear,  "AggregatorSpear",  0, 0,     1.5f, 0,  0,  2.5f, 0,  A::Melee,  1, X::Вспышка,       1, 30, 0,  0, 0, 2.5f, 0,     H::TwoHand, S::Small,  40,  0, 2, 1, 0, B::Spear},
            {{1400, 145, 12.9f, R::Epic},   W::Annihilator,      "Annihilator",      0, 0,     1.6f, 0,  6,  1.6f, 0,  A::Magic,  2, X::Ноша,          1, 25, 5,  0, 0, 1,    0.6f,  H::TwoHand, S::Small,  50,  6, 2, 1, 0, B::HalberdTwoHand},
            {{1300, 160, 14, R::Epic},      W::Caretaker,        "Caretaker",        0, 0.85f, 2,    6,  6,  1.5f, 7,  A::Ranged, 1, X::Крионика,      2, 12, 20, 2, 0, 0.5f, 5,     H::TwoHand, S::Small,  35,  3, 2, 1, 0, B::RiffleTwoHand},
            {{1300, 110, 17.2f, R::Legend}, W::ChainSword,       "ChainSword",       0, 0,     1.3f, 0,  0,  1.8f, 0,  A::Melee,  2, X::Вихрь,         1, 20, 0,  0, 0, 1,    0,     H::OneHand, S::None,   40,  0, 6, 1, 0, B::Sword},
            {{1800, 120, 17.2f, R::Legend}, W::Chronograph,      "Chronograph",      0, 0.3f,  1.4f, 5,  16, 1.6f, 10, A::Ranged, 1, X::Кривая,        1, 15, 10, 4, 0, 1.4f, 2,     H::TwoHand, S::Small,  20,  4, 3, 1, 3, B::RiffleSpikyTwoHand},
            {{2000, 210, 17.2f, R::Legend}, W::Cracker,          "Cracker",          0, 0.7f,  2,    6,  4,  1.8f, 25, A::Ranged, 1, X::Катарсис,      3, 20, 16, 1, 0, 0.6f, 2.4f,  H::TwoHand, S::None,   30,  3, 1, 1, 0, B::RiffleTwoHand},
            {{1100, 125, 12.9f, R::Epic},   W::CyberDisk,        "CyberDisk",        0, 0.5f,  1.6f, 7,  6,  1.3f, 7,  A::Ranged, 1, X::Шок,           1, 10, 10, 2, 0, 1,    3,     H::OneHand, S::Small,  45,  3, 1, 3, 1, B::Riffle},
            {{1200, 180, 4.3f, R::Rare},    W::DiscAxe,          "DiscAxe",          0, 0,     1.8f, 0,  0,  1.8f, 0,  A::Melee,  1, X::Клин,          1, 50, 0,  0, 0, 1.8f, 0,     H::TwoHand, S::None,   45,  0, 4, 1, 0, B::Axe},
            {{1400, 220, 12.9f, R::Epic},   W::DiscSword,        "DiscSword",        0, 0,     1.8f, 0,  0,  2.2f, 0,  A::Melee,  3, X::Рычаг,         1, 30, 0,  0, 0, 1.2f, 0,     H::TwoHand, S::None,   30,  0, 3, 1, 0, B::SwordTwoHand},
            {{1100, 70, 8.6f, R::Rare},     W::Fieldgenerator,   "Fieldgenerator",   0, 0,     0,    0,  0,  0,    0,  A::Ranged, 1, X::Экран,         1, 12, 0,  0, 0, 0,    0,     H::OneHand, S::Shield, 35,  0, 0, 1, 0, B::Shield},
            {{1300, 230, 8.6f, R::Rare},    W::Flamberge,        "Flamberge",        0, 0,     2,    0,  0,  1.9f, 0,  A::Melee,  2, X::Отсечение,     1, 44, 0,  0, 0, 0.7f, 0,     H::TwoHand, S::None,   35,  0, 4, 1, 0, B::SwordTwoHand},
            {{700, 110, 4.3f, R::Regular},  W::Gladiator,        "Gladiator",        0, 0.6f,  1.5f, 12, 18, 1.3f, 7,  A::Ranged, 1, X::Граната,       1, 10, 4,  9, 0, 0.7f, 1.2f,  H::OneHand, S::None,   45,  2, 1, 1, 1, B::Riffle},
            {{1200, 160, 8.6f, R::Rare},    W::Goliath,          "Goliath",          0, 0.5f,  2,    10, 24, 1.7f, 8,  A::Ranged, 1, X::Град,          2, 18, 7,  8, 0, 1,    1.17f, H::TwoHand, S::None,   35,  3, 3, 1, 2, B::RiffleTwoHand},
            {{700, 120, 4.3f, R::Epic},     W::Haze,             "Haze",             0, 0,     1.6f, 0,  2,  1.2f, 0,  A::Magic,  1, X::Глюк,          1, 15, 5,  0, 0, 0.5f, 1,     H::OneHand, S::Small,  45,  1, 1, 3, 0, B::Staff},
            {{1300, 80, 8.6f, R::Rare},     W::Hook,             "Hook",             0, 0.7f,  1.3f, 9,  3,  1.6f, 7,  A::Ranged, 1, X::Крюк,          1, 17, 17, 1, 0, 1,    3,     H::OneHand, S::None,   50,  2, 2, 1, 0, B::RiffleSpiky},
            {{1800, 180, 16.6f, R::Legend}, W::IonicSword,       "IonicSword",       0, 0,     1.8f, 0,  0,  1.6f, 0,  A::Melee,  2, X::Дизентеграция, 1, 40, 0,  0, 0, 1,    0,     H::TwoHand, S::Small,  40,  0, 3, 1, 0, B::Sword},
            {{1200, 140, 8.6f, R::Epic},    W::KvorshSphere,     "KvorshSphere",     0, 0.7f,  1.6f, 8,  70, 1.4f, 9,  A::Ranged, 1, X::Веер,          1, 10, 5,  6, 0, 0.5f, 1.5f,  H::OneHand, S::Small,  55,  5, 2, 1, 0, B::RiffleSpiky},
            {{1300, 140, 4.3f, R::Rare},    W::Leveler,          "Leveler",          0, 0,     1.5f, 0,  5,  2,    0,  A::Magic,  1, X::Стазис,        1, 25, 5,  0, 0, 1.5f, 0.6f,  H::TwoHand, S::None,   50,  3, 4, 2, 0, B::Spear},
            {{1400, 90, 17.2f, R::Legend},  W::Lightning,        "Lightning",        0, 0,     1.5f, 0,  9,  1.3f, 0,  A::Magic,  1, X::Судьба,        2, 12, 4,  0, 0, 1.3f, 1,     H::OneHand, S::Small,  60,  9, 2, 1, 0, B::Halberd},
            {{1000, 135, 8.6f, R::Rare},    W::Manticore,        "Manticore",        0, 0.7f,  1.6f, 20, 10, 1.6f, 15, A::Ranged, 1, X::Стабилизация,  1, 8,  24, 1, 0, 1.7f, 9,     H::TwoHand, S::Small,  30,  3, 2, 1, 1, B::RiffleTwoHand},
            {{1200, 170, 17.2f, R::Epic},   W::Mediator,         "Mediator",         0, 0,     1.6f, 0,  5,  1.6f, 0,  A::Magic,  1, X::Опусташение,   1, 20, 6,  0, 0, 1,    0.9f,  H::TwoHand, S::Small,  35,  3, 3, 3, 0, B::HalberdTwoHand},
            {{1600, 150, 17.2f, R::Legend}, W::Membrane,         "Membrane",         0, 0,     1.6f, 0,  3,  1.5f, 0,  A::Magic,  1, X::Берст,         1, 30, 10, 0, 0, 0.7f, 1,     H::TwoHand, S::None,   40,  2, 3, 3, 0, B::HalberdTwoHand},
            {{900, 90, 12.9f, R::Epic},     W::Nekroptor,        "Nekroptor",        0, 0.6f,  1.5f, 4,  4,  1.3f, 12, A::Ranged, 1, X::Рывок,         4, 18, 9,  2, 0, 0.5f, 1.5f,  H::OneHand, S::None,   45,  3, 2, 1, 0, B::RiffleSpiky},
            {{700, 75, 8.6f, R::Regular},   W::Net,              "Net",              0, 0,     1.3f, 0,  8,  1.2f, 0,  A::Magic,  1, X::Клей,          1, 17, 5,  0, 0, 1.4f, 0.88f, H::OneHand, S::None,   50,  4, 3, 1, 1, B::Bow},
            {{100, 30, 1, R::Regular},      W::NoWeapon,         "NoWeapon",         0, 0,     1,    0,  0,  1,    0,  A::Melee,  1, X::None,          1, 5,  0,  0, 0, 1,    0,     H::OneHand, S::Small,  100, 0, 3, 1, 0, B::No},
            {{600, 85, 8.6f, R::Regular},   W::Pointer,          "Pointer",          0, 0,     1.2f, 0,  10, 1.2f, 0,  A::Magic,  1, X::Травля,        1, 10, 4,  0, 0, 1,    1.2f,  H::OneHand, S::Small,  55,  3, 2, 1, 0, B::Halberd},
            {{800, 110, 12.9f, R::Rare},    W::Prime,            "Prime",            0, 0,     1.6f, 0,  3,  1.3f, 0,  A::Magic,  1, X::Фобос,         1, 15, 7,  0, 0, 1,    1.4f,  H::OneHand, S::None,   45,  3, 2, 2, 0, B::Staff},
            {{900, 140, 4.3f, R::Regular},  W::Pulsar,           "Pulsar",           0, 0.5f,  1.8f, 7,  7,  1.7f, 7,  A::Ranged, 1, X::Крионика,      2, 8,  28, 1, 0, 0.3f, 10.5f, H::OneHand, S::Small,  60,  4, 1, 1, 0, B::Riffle},
            {{1100, 170, 8.6f, R::Rare},    W::Punisher,         "Punisher",         0, 0,     1.7f, 0,  1,  1.7f, 0,  A::Magic,  1, X::Бласт,         3, 25, 10, 0, 0, 1.2f, 1.2f,  H::TwoHand, S::None,   35,  1, 2, 1, 0, B::HalberdTwoHand},
            {{900, 125, 4.3f, R::Regular},  W::ResonatorSword,   "ResonatorSword",   0, 0,     1.5f, 0,  0,  1.5f, 0,  A::Melee,  1, X::Бросок,        1, 33, 0,  0, 0, 0.7f, 0,     H::OneHand, S::None,   45,  0, 5, 1, 0, B::Sword},
            {{1100, 140, 4.3f, R::Rare},    W::ShotgunDvach,     "ShotgunDvach",     0, 0.6f,  1.5f, 8,  6,  1.4f, 6,  A::Ranged, 1, X::Штык,          2, 14, 21, 1, 0, 0.7f, 4.5f,  H::TwoHand, S::None,   40,  2, 2, 1, 0, B::RiffleSpikyTwoHand},
            {{1200, 95, 8.6f, R::Rare},     W::Silencerod,       "Silencerod",       0, 0,     0,    0,  0,  0,    0,  A::Magic,  1, X::Эфир,          1, 12, 0,  0, 0, 0,    1,     H::OneHand, S::Shield, 50,  0, 0, 0, 0, B::Shield},
            {{800, 70, 8.6f, R::Rare},      W::SonicDagger,      "SonicDagger",      0, 0,     1.2f, 0,  0,  1.3f, 0,  A::Melee,  1, X::Кровотечение,  1, 18, 0,  0, 0, 1.8f, 0,     H::OneHand, S::Small,  40,  0, 4, 1, 0, B::Dagger},
            {{1000, 100, 12.9f, R::Epic},   W::SonicSword,       "SonicSword",       0, 0,     1.4f, 0,  0,  1.4f, 0,  A::Melee,  1, X::Острота,       1, 27, 0,  0, 0, 1.6f, 0,     H::OneHand, S::None,   35,  0, 5, 1, 0, B::Sword},
            {{900, 99, 12.9f, R::Epic},     W::Swarm,            "Swarm",            0, 0,     1.4f, 0,  9,  1.2f, 0,  A::Magic,  1, X::Жатва,         1, 10, 3,  0, 0, 0.7f, 0.9f,  H::OneHand, S::None,   50,  5, 2, 3, 0, B::Halberd},
            {{1000, 80, 4.3f, R::Regular},  W::Trimmer,          "Trimmer",          0, 0,     0,    0,  0,  0,    0,  A::Melee,  0, X::Поглотитель,   1, 10, 0,  0, 0, 0,    0,     H::OneHand, S::Shield, 40,  0, 0, 1, 0, B::Shield},
            {{1400, 120, 12.9f, R::Epic},   W::Voidshield,       "Voidshield",       0, 0,     0,    0,  0,  0,    0,  A::Melee,  0, X::Поглотитель,   1, 14, 0,  0, 0, 0,    0,     H::OneHand, S::Shield, 35,  0, 0, 1, 0, B::Shield},
            {{1700, 65, 17.2f, R::Legend},  W::Wandoffeed,       "Wandoffeed",       0, 0,     0,    0,  0,  0,    0,  A::Magic,  1, X::Восполнение,   1, 15, 0,  0, 0, 0,    1,     H::OneHand, S::Shield, 40,  0, 0, 0, 0, B::Staff},
            {{1500, 100, 8.6f, R::Epic},    W::Wavedistorner,    "Wavedistorner",    0, 0,     0,    0,  0,  0,    0,  A::Ranged, 1, X::Искажение,     1, 16, 0,  0, 0, 0,    0,     H::OneHand, S::Shield, 40,  0, 0, 1, 0, B::Shield},
            {{1500, 250, 12.9f, R::Epic},   W::WaveHammer,       "WaveHammer",       0, 0,     2.2f, 0,  0,  1.8f, 0,  A::Melee,  3, X::Сокрушение,    1, 33, 0,  0, 0, 0.5f, 0,     H::TwoHand, S::Small,  45,  0, 2, 1, 0, B::Hummer},
            {{700, 140, 4.3f, R::Regular},  W::WavePunch,        "WavePunch",        0, 0,     1.2f, 0,  0,  1.2f, 0,  A::Melee,  2, X::Волна,         1, 16, 0,  0, 0, 1,    0,     H::OneHand, S::Small,  60,  0, 3, 1, 0, B::No},
            {{1000, 140, 12.9f, R::Epic},   W::ZeroInverter,     "ZeroInverter",     0, 0,     1.5f, 5,  3,  1.5f, 0,  A::Magic,  1, X::Цепь,          1, 20, 7,  0, 0, 1,    1.05f, H::TwoHand, S::Small,  30,  2, 4, 6, 0, B::Halberd},
        };
        // clang-format on
    }
}
