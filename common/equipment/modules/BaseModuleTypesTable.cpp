/*
 * Supplies the rows from which BaseModuleTypes builds its map of armour modules. Each row joins a
 * type to the stat it raises, the places it fits and the size of its bonus; BaseModule::GetValue
 * turns that size into a value for a given rarity. The chance group in the inner braces steers how
 * a kind is drawn, whereas the last column is the rarity from which its points are counted. The
 * two are independent: PaleMask is in the Legend group but starts at Rare.
 */
#include "common/equipment/modules/BaseModuleTypes.h"

namespace Trelvane::Common
{
    using A = EAttackType;
    using G = EParamGroup;
    using I = EModuleInsertTo;
    using M = EModuleType;
    using P = EParamType;
    using R = ERarety;
    using W = EArmorType;

    // Rules for a row: a unique type other than None, at least one place, since the constructor
    // draws from them, and either percent or points above zero. Points decide: any Ball other than
    // 0 makes the kind a points kind and its percent is ignored. VoidConstructor, 30 points from
    // Regular, gives 90 two rarities higher; BastionShell, 15 percent, gives 21 at rarity number
    // 2. The first number of a row equals its percent, or is 0 for points, and
    // BaseModule::GetTotalPrice does not use it. Rows marked false stay out of ModulesList() but
    // can be looked up.
    std::vector<BaseModuleType> BaseModuleTypes::Rows()
    {
        // clang-format off
        // {price, weight, anomaly, group}, type, stat and its group, can be drawn, places, biome, recommended for
        // characteristics, attacks and armours, percent or points for each step of rarity, lowest rarity
        return {
            {{0, 0, 0, R::Regular}, M::Acuter,                P::BodyVision,            G::Fisic,     true,  {I::Hands},           1, {P::CharPower},     {},                    {},          0,  2,    R::Regular},
            {{5, 0, 0, R::Rare},    M::AgregateChain,         P::MeleeAttackDistance,   G::Style,     true,  {I::Hands},           2, {},                 {A::Melee},            {},          5,  0,    R::Regular},
            {{3, 0, 0, R::Rare},    M::AimLocker,             P::StavkaRefill,          G::Navik,     true,  {I::Hands},           2, {P::CharWisdom},    {},                    {},          3,  0,    R::Regular},
            {{6, 0, 0, R::Rare},    M::AltCrypper,            P::StavkaWeakness,        G::Navik,     true,  {I::Chest},           2, {P::CharPower},     {},                    {},          6,  0,    R::Regular},
            {{15, 0, 0, R::Rare},   M::AltInhibitor,          P::AbilityEvasion,        G::Evasion,   true,  {I::Hands, I::Legs},  2, {},                 {},                    {},          15, 0,    R::Regular},
            {{0, 0, 0, R::Epic},    M::AnabolicRepeater,      P::StavkaReversal,        G::Navik,     true,  {I::Chest, I::Back},  2, {P::CharDexterity}, {},                    {},          0,  3,    R::Regular},
            {{0, 0, 0, R::Epic},    M::BallisticCuirass,      P::RangeAttackRange,      G::Style,     true,  {I::Chest},           2, {},                 {A::Ranged},           {},          0,  0.5f, R::Regular},
            {{0, 0, 0, R::Epic},    M::Banshee,               P::StavkaWeakness,        G::Navik,     true,  {I::Legs, I::Hands},  2, {P::CharPower},     {},                    {},          0,  3,    R::Regular},
            {{15, 0, 0, R::Epic},   M::BastionShell,          P::DeathEvasion,          G::Evasion,   true,  {I::Chest, I::Back},  3, {},                 {},                    {},          15, 0,    R::Regular},
            {{7, 0, 0, R::Regular}, M::Beiser,                P::MeleeMaxTargets,       G::Style,     true,  {I::Hands},           1, {},                 {A::Melee},            {},          7,  0,    R::Regular},
            {{0, 0, 0, R::Epic},    M::Cage,                  P::AbilityEvasion,        G::Evasion,   true,  {I::Chest, I::Back},  2, {},                 {},                    {},          0,  1,    R::Regular},
            {{0, 0, 0, R::Regular}, M::CargoConverter,        P::BodyCharge,            G::Fisic,     true,  {I::Legs},            1, {P::CharEndurance}, {},                    {},          0,  2,    R::Regular},
            {{8, 0, 0, R::Epic},    M::Casher,                P::RangePereskok,         G::Style,     true,  {I::Hands},           4, {},                 {A::Magic},            {},          8,  0,    R::Regular},
            {{0, 0, 0, R::Epic},    M::CNSBooster,            P::MeleeMaxTargets,       G::Style,     true,  {I::Back},            1, {},                 {A::Melee},            {},          0,  1,    R::Rare},
            {{5, 0, 0, R::Epic},    M::Colony,                P::RangeHolder,           G::Style,     true,  {I::Chest, I::Back},  2, {},                 {A::Ranged, A::Magic}, {},          5,  0,    R::Regular},
            {{0, 0, 0, R::Legend},  M::Devastator,            P::RangeShotsInLine,      G::Style,     true,  {I::Chest},           2, {},                 {A::Ranged},           {},          0,  1,    R::Epic},
            {{0, 0, 0, R::Legend},  M::Doubler,               P::OverallModules,        G::Style,     false, {I::Chest},           0, {},                 {},                    {},          0,  2,    R::Legend},
            {{0, 0, 0, R::Epic},    M::ElasticMembranes,      P::MeleeAttackDistance,   G::Style,     true,  {I::Hands, I::Legs},  2, {},                 {A::Melee},            {},          0,  0.1f, R::Epic},
            {{7, 0, 0, R::Rare},    M::EssenceOfCalhoine,     P::KineticEvasion,        G::Evasion,   true,  {I::Hands, I::Legs},  2, {},                 {},                    {},          7,  0,    R::Regular},
            {{0, 0, 0, R::Epic},    M::EtherealCharger,       P::KineticEvasion,        G::Evasion,   true,  {I::Chest, I::Back},  2, {},                 {},                    {},          0,  2,    R::Rare},
            {{15, 0, 0, R::Legend}, M::Exper,                 P::BonusXP,               G::Style,     false, {I::Chest},           0, {},                 {},                    {},          15, 0,    R::Legend},
            {{3, 0, 0, R::Epic},    M::Flamer,                P::RangeAttackSpeed,      G::Style,     true,  {I::Chest, I::Back},  3, {},                 {A::Ranged, A::Magic}, {},          3,  0,    R::Regular},
            {{4, 0, 0, R::Rare},    M::GapNeedle,             P::RangeAttackRange,      G::Style,     true,  {I::Hands},           2, {},                 {A::Ranged},           {},          4,  0,    R::Regular},
            {{5, 0, 0, R::Regular}, M::GinVisor,              P::AttackAngle,           G::Style,     true,  {I::Hands},           1, {},                 {},                    {W::Heavy},  5,  0,    R::Regular},
            {{0, 0, 0, R::Regular}, M::HadronShell,           P::StavkaExtensionChance, G::Navik,     true,  {I::Chest},           2, {P::CharIntellect}, {},                    {},          0,  2,    R::Regular},
            {{0, 0, 0, R::Legend},  M::HematoBreaker,         P::Casing,                G::Style,     true,  {I::Chest, I::Back},  2, {},                 {},                    {W::Medium}, 0,  4,    R::Epic},
            {{0, 0, 0, R::Legend},  M::Holograph,             P::RangeHolder,           G::Style,     true,  {I::Back},            2, {},                 {A::Ranged, A::Magic}, {},          0,  1,    R::Epic},
            {{0, 0, 0, R::Regular}, M::HybolticArmlet,        P::StavkaCriticalChance,  G::Navik,     true,  {I::Hands},           2, {P::CharSpeed},     {},                    {},          0,  1,    R::Regular},
            {{3, 0, 0, R::Rare},    M::Indloder,              P::RangeHolder,           G::Style,     true,  {I::Back, I::Hands},  2, {},                 {A::Ranged, A::Magic}, {},          3,  0,    R::Regular},
            {{0, 0, 0, R::Regular}, M::InertBlocker,          P::MindImmunity,          G::Fisic,     true,  {I::Hands},           1, {P::CharIntellect}, {},                    {},          0,  2,    R::Regular},
            {{0, 0, 0, R::Rare},    M::KineticCatcher,        P::MeleeDefence,          G::Pervichka, true,  {I::Back},            3, {P::CharDexterity}, {},                    {},          0,  1,    R::Regular},
            {{2, 0, 0, R::Rare},    M::Knocker,               P::MeleeAttackSpeed,      G::Style,     true,  {I::Hands, I::Legs},  3, {},                 {A::Melee},            {},          2,  0,    R::Regular},
            {{0, 0, 0, R::Legend},  M::KvisionicArmlet,       P::MeleeAttackSpeed,      G::Style,     true,  {I::Chest},           3, {},                 {A::Melee},            {},          0,  0.1f, R::Epic},
            {{0, 0, 0, R::Epic},    M::LiptonicGenerator,     P::StavkaDodge,           G::Navik,     true,  {I::Back, I::Legs},   2, {P::CharEndurance}, {},                    {},          0,  2,    R::Regular},
            {{8, 0, 0, R::Rare},    M::LiptonicSprayer,       P::Casing,                G::Style,     true,  {I::Chest, I::Back},  2, {},                 {},                    {W::Medium}, 8,  0,    R::Regular},
            {{5, 0, 0, R::Epic},    M::Mark,                  P::RangeDamageRadius,     G::Style,     true,  {I::Hands},           4, {},                 {A::Ranged},           {},          5,  0,    R::Regular},
            {{3, 0, 0, R::Rare},    M::MassBooster,           P::StavkaCritical,        G::Navik,     true,  {I::Legs},            2, {P::CharSpeed},     {},                    {},          3,  0,    R::Regular},
            {{6, 0, 0, R::Rare},    M::MioDresser,            P::StavkaDodge,           G::Navik,     true,  {I::Chest},           2, {P::CharDexterity}, {},                    {},          6,  0,    R::Regular},
            {{0, 0, 0, R::Regular}, M::MistgunicArc,          P::StavkaRefillChance,    G::Navik,     true,  {I::Legs},            2, {P::CharWisdom},    {},                    {},          0,  1,    R::Regular},
            {{3, 0, 0, R::Regular}, M::MonomerScanner,        P::RangeAttackRange,      G::Style,     true,  {I::Legs, I::Back},   2, {},                 {A::Ranged},           {},          3,  0,    R::Regular},
            {{0, 0, 0, R::Legend},  M::NanoThreshold,         P::DeathEvasion,          G::Evasion,   true,  {I::Legs},            3, {},                 {},                    {},          0,  1,    R::Legend},
            {{3, 0, 0, R::Rare},    M::NeuroSpinner,          P::RangeShotsInLine,      G::Style,     true,  {I::Back, I::Hands},  2, {},                 {A::Ranged},           {},          3,  0,    R::Regular},
            {{0, 0, 0, R::Legend},  M::NicksBalancer,         P::AttackAngle,           G::Style,     true,  {I::Back},            1, {},                 {},                    {W::Heavy},  0,  4,    R::Regular},
            {{3, 0, 0, R::Epic},    M::NuclidicArmlet,        P::MeleeAttackSpeed,      G::Style,     true,  {I::Legs},            3, {},                 {A::Melee},            {},          3,  0,    R::Regular},
            {{0, 0, 0, R::Legend},  M::PaleMask,              P::RangeAttackSpeed,      G::Style,     true,  {I::Chest},           3, {},                 {A::Ranged, A::Magic}, {},          0,  0.1f, R::Rare},
            {{2, 0, 0, R::Rare},    M::PhantomAccelerator,    P::RangeAttackSpeed,      G::Style,     true,  {I::Hands},           3, {},                 {A::Ranged, A::Magic}, {},          2,  0,    R::Regular},
            {{0, 0, 0, R::Legend},  M::PracsCorset,           P::RangePereskok,         G::Style,     true,  {I::Chest},           4, {},                 {A::Magic},            {},          0,  1,    R::Epic},
            {{0, 0, 0, R::Rare},    M::PsiBalancer,           P::MagicDefence,          G::Pervichka, true,  {I::Back},            3, {P::CharWisdom},    {},                    {},          0,  1,    R::Regular},
            {{0, 0, 0, R::Regular}, M::PsiScreed,             P::StavkaWeaknessChance,  G::Navik,     true,  {I::Hands},           2, {P::CharPower},     {},                    {},          0,  1,    R::Regular},
            {{0, 0, 0, R::Epic},    M::QuantumVisor,          P::AttackAngle,           G::Style,     true,  {I::Legs},            1, {},                 {},                    {W::Heavy},  0,  2,    R::Regular},
            {{8, 0, 0, R::Epic},    M::QuarkReloder,          P::MeleeAttackArea,       G::Style,     true,  {I::Hands},           4, {},                 {A::Melee},            {},          8,  0,    R::Regular},
            {{6, 0, 0, R::Epic},    M::RapidStorm,            P::RangeShotsInLine,      G::Style,     true,  {I::Back},            2, {},                 {A::Ranged},           {},          6,  0,    R::Regular},
            {{0, 0, 0, R::Regular}, M::ReaktoplastProsthesis, P::StavkaReversalChance,  G::Navik,     true,  {I::Hands},           2, {P::CharDexterity}, {},                    {},          0,  1,    R::Regular},
            {{0, 0, 0, R::Rare},    M::ReflectiveLens,        P::RangeDefence,          G::Pervichka, true,  {I::Back},            3, {P::CharEndurance}, {},                    {},          0,  1,    R::Regular},
            {{0, 0, 0, R::Regular}, M::ReflexReader,          P::MindInitiative,        G::Fisic,     true,  {I::Hands},           1, {P::CharDexterity}, {},                    {},          0,  2,    R::Regular},
            {{0, 0, 0, R::Legend},  M::Regener,               P::CommonRegen,           G::Style,     false, {I::Hands},           0, {},                 {},                    {},          0,  1,    R::Legend},
            {{4, 0, 0, R::Regular}, M::Ricketsin,             P::RangeAccuracy,         G::Style,     true,  {I::Hands, I::Legs},  1, {},                 {A::Ranged},           {},          4,  0,    R::Regular},
            {{6, 0, 0, R::Rare},    M::RudeStriker,           P::StavkaReversal,        G::Navik,     true,  {I::Back},            2, {P::CharDexterity}, {},                    {},          6,  0,    R::Regular},
            {{0, 0, 0, R::Epic},    M::SacredToken,           P::StavkaRefill,          G::Navik,     true,  {I::Chest, I::Back},  2, {P::CharWisdom},    {},                    {},          0,  4,    R::Regular},
            {{0, 0, 0, R::Regular}, M::Samozorine,            P::MindStamina,           G::Fisic,     true,  {I::Legs},            1, {P::CharWisdom},    {},                    {},          0,  2,    R::Regular},
            {{0, 0, 0, R::Rare},    M::Sharper,               P::MeleeAttack,           G::Pervichka, true,  {I::Chest},           3, {P::CharSpeed},     {},                    {},          0,  1,    R::Regular},
            {{0, 0, 0, R::Regular}, M::Skewer,                P::BodyMovement,          G::Fisic,     true,  {I::Legs},            1, {P::CharSpeed},     {},                    {},          0,  2,    R::Regular},
            {{0, 0, 0, R::Legend},  M::SplashNumerator,       P::RangeDamageRadius,     G::Style,     true,  {I::Back},            4, {},                 {A::Ranged},           {},          0,  0.5f, R::Epic},
            {{0, 0, 0, R::Legend},  M::SteroidCharger,        P::MeleeAttackArea,       G::Style,     true,  {I::Chest},           4, {},                 {A::Melee},            {},          0,  1,    R::Legend},
            {{0, 0, 0, R::Epic},    M::SynthFibers,           P::StavkaCritical,        G::Navik,     true,  {I::Hands, I::Chest}, 2, {P::CharSpeed},     {},                    {},          0,  3,    R::Regular},
            {{0, 0, 0, R::Rare},    M::TachyonPulsar,         P::RangeAttack,           G::Pervichka, true,  {I::Chest},           3, {P::CharIntellect}, {},                    {},          0,  1,    R::Regular},
            {{0, 0, 0, R::Legend},  M::Teleporter,            P::DeathEvasion,          G::Evasion,   false, {I::Back},            3, {},                 {},                    {},          0,  3,    R::Legend},
            {{0, 0, 0, R::Rare},    M::TracerGlove,           P::RangeAccuracy,         G::Style,     true,  {I::Hands},           1, {},                 {A::Ranged},           {},          0,  1,    R::Regular},
            {{0, 0, 0, R::Rare},    M::VoidConstructor,       P::TotalDurability,       G::Style,     true,  {I::Chest, I::Back},  1, {},                 {},                    {W::Light},  0,  30,   R::Regular},
            {{0, 0, 0, R::Legend},  M::VoidGenerator,         P::StavkaExtension,       G::Navik,     true,  {I::Hands, I::Legs},  2, {P::CharIntellect}, {},                    {},          0,  4,    R::Regular},
            {{0, 0, 0, R::Regular}, M::WaveArmlet,            P::StavkaDodgeChance,     G::Navik,     true,  {I::Hands},           2, {P::CharEndurance}, {},                    {},          0,  1,    R::Regular},
            {{0, 0, 0, R::Rare},    M::WillAmplifier,         P::MagicAttack,           G::Pervichka, true,  {I::Chest},           3, {P::CharPower},     {},                    {},          0,  1,    R::Regular},
        };
        // clang-format on
    }
}
