/*
 * Holds the catalogue of locations as three tables: how a place is laid out and linked, what it
 * asks and gives, and whom one meets there. BuildLocations in Location.cpp joins them by id, so a
 * new location needs a row in Plays, and rows in Rewards and Enemies unless the defaults of
 * Location will do. The tables list the same ids in the same order, which the join doesn't need
 * but which makes a gap easy to see. The columns go by position, so the order of the members in
 * Play, Reward and Enemy must match the rows. They are filled at program start and don't change
 * afterwards.
 */
#include "common/terra/LocationTable.h"

// clang-format off
namespace Trelvane::Common::LocationTable
{
    using enum ELocation;

    // Decides which locations exist: a row here creates the Location that the other two tables
    // fill in. An id may stand here only once, since a second row would put a new Location in
    // place of the first. The lambda runs once and gives the table short names of its own, which
    // differ between the tables: T is ETutorialStep here and ETerraTrigger in Enemies. The ids
    // come from using enum, so None in the hub column is ELocation::None, a place without a hub.
    // Location::IsInLocation looks one step up only: S5Altar is in L5Yadro, and nothing looks for
    // a hub of the hub.
    const std::vector<Play> Plays = []
    {
        using G = ELocationGroup;
        using T = ETutorialStep;
        // Time is in seconds: 604800 is 7 days, 1209600 is 14 and 1814400 is 21; only the eight
        // maps of L5Kovcheg have one. Their links are entered on both sides, so change them in
        // pairs. Two routes lead from L5KovchegPlayers to L5KovchegBoss, by 1, 3, 5 and by 2, 4,
        // 6. Force goes into EnemyStrength::GetRaisedForce: the 12 of L5Yadro adds 12 * 0.7 = 8.4,
        // so a cell of force 5 gets 13.4, rounded to 13, if TerraForce::Max allows it. Size, level
        // and force are neighbouring numbers, and two of them swapped would still compile.
        return std::vector<Play>{
            //                 hub        group            time    size  level force  tutorial step, links, start pieces
            {Base,             None,         G::Base,        0,       7, 7, 60, 0,  T::Finish,           {},                                         {}},
            {League5,          None,         G::League,      0,       7, 7, 60, 9,  T::Finish,           {},                                         {}},
            {L5Kovcheg,        None,         G::Location,    0,       7, 7, 0,  1,  T::Finish,           {},                                         {}},
            {L5KovchegPlayers, L5Kovcheg,    G::PlayersBase, 604800,  3, 3, 0,  0,  T::Finish,           {L5Kovcheg1, L5Kovcheg2},                   {"0-0-0-0_C4_2"}},
            {L5Kovcheg1,       L5Kovcheg,    G::Map,         864000,  4, 4, 0,  0,  T::Finish,           {L5KovchegPlayers, L5Kovcheg2, L5Kovcheg3}, {"0-0-0-0_C4_2"}},
            {L5Kovcheg2,       L5Kovcheg,    G::Map,         777600,  4, 4, 0,  0,  T::Finish,           {L5KovchegPlayers, L5Kovcheg1, L5Kovcheg4}, {"0-0-0-0_C4_2"}},
            {L5Kovcheg3,       L5Kovcheg,    G::Map,         1209600, 4, 4, 0,  0,  T::Finish,           {L5Kovcheg1, L5Kovcheg5},                   {"0-0-0-0_C4_2"}},
            {L5Kovcheg4,       L5Kovcheg,    G::Map,         1814400, 5, 5, 0,  0,  T::Finish,           {L5Kovcheg2, L5Kovcheg6},                   {"0-0-0-0_C4_2"}},
            {L5Kovcheg5,       L5Kovcheg,    G::Map,         1555200, 6, 6, 0,  0,  T::Finish,           {L5Kovcheg3, L5KovchegBoss},                {"0-0-0-0_C4_2"}},
            {L5Kovcheg6,       L5Kovcheg,    G::Map,         864000,  4, 4, 0,  0,  T::Finish,           {L5Kovcheg4, L5KovchegBoss},                {"0-0-0-0_C4_2"}},
            {L5KovchegBoss,    L5Kovcheg,    G::BossesBase,  777600,  5, 5, 0,  0,  T::Finish,           {L5Kovcheg5, L5Kovcheg6},                   {"0-0-0-0_C4_2"}},
            {Pvp,              L5More,       G::Chapter,     0,       1, 1, 0,  0,  T::Finish,           {},                                         {"0-0-0-0_C4_2"}},
            {L5Shahty,         None,         G::Location,    0,       7, 7, 20, 6,  T::Finish,           {},                                         {}},
            {L5Edem,           None,         G::Location,    0,       7, 7, 20, 4,  T::Finish,           {},                                         {}},
            {L5Yadro,          None,         G::Location,    0,       7, 7, 20, 12, T::Finish,           {},                                         {}},
            {L5Stasis,         None,         G::Location,    0,       7, 7, 20, 8,  T::Finish,           {},                                         {}},
            {L5Usypalnica,     None,         G::Location,    0,       7, 7, 20, 10, T::Finish,           {},                                         {}},
            {S5PishevoeYadro,  L5Edem,       G::SpecSoft,    0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {S5Vrata,          L5Edem,       G::SpecChaos,   0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {S5Podemnik,       L5Shahty,     G::SpecSoft,    0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {S5Podzemelie,     L5Shahty,     G::SpecChaos,   0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {S5Altar,          L5Yadro,      G::SpecSoft,    0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {S5Krepost,        L5Yadro,      G::SpecChaos,   0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {S5Dvijok,         L5Kovcheg,    G::SpecSoft,    0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {S5Razlom,         L5Kovcheg,    G::SpecChaos,   0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {S5Reka,           L5Stasis,     G::SpecSoft,    0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {S5Raskopki,       L5Stasis,     G::SpecChaos,   0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {S5Bashnya,        L5Usypalnica, G::SpecSoft,    0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {S5Hram,           L5Usypalnica, G::SpecChaos,   0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {S5Boss,           L5Yadro,      G::Boss,        0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {L5More,           None,         G::Location,    0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {T0Start,          L5More,       G::Chapter,     0,       3, 3, 0,  0,  T::T01Start,         {},                                         {}},
            {T1Landing,        L5More,       G::Chapter,     0,       2, 2, 0,  0,  T::T02CreateHero,    {},                                         {}},
            {T2Allies,         L5More,       G::Chapter,     0,       4, 4, 0,  0,  T::T08Start,         {},                                         {}},
            {T3Defence,        L5More,       G::Chapter,     0,       4, 4, 0,  0,  T::T11RadarBegin,    {},                                         {}},
            {T4Boss,           L5More,       G::Chapter,     0,       7, 7, 0,  0,  T::T14RefugeesBegin, {},                                         {}},
            {T5Destroy,        L5More,       G::Chapter,     0,       7, 7, 0,  0,  T::T17,              {},                                         {}},
            {V1Test,           L5More,       G::Chapter,     0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {V2Test,           L5More,       G::Chapter,     0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {V3Test,           L5More,       G::Chapter,     0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {V4Test,           L5More,       G::Chapter,     0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {Test,             L5More,       G::Chapter,     0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
            {TestBunker,       L5More,       G::Chapter,     0,       7, 7, 0,  0,  T::Finish,           {},                                         {}},
        };
    }();

    // Each id here must have a row in Plays, or the lookup in BuildLocations fails and there is no
    // catalogue at all. A second row for an id would overwrite the values of the first. M and S
    // are EMainTarget and EStartMapBonus here, but EMob and ESpecialTerra in Enemies. The prize
    // lists P1 to P13 are shared by rows: P3 serves L5Kovcheg and its eight maps, P11 the thirteen
    // rows from S5PishevoeYadro to S5Boss, P4 L5More and the six chapters from T0Start to
    // T5Destroy. A change to one of them reaches each of its rows.
    const std::vector<Reward> Rewards = []
    {
        using C = ECurrency;
        using E = ETrigger;
        using M = EMainTarget;
        using S = EStartMapBonus;
        // The two numbers before the prizes are Bonus and then MaxCapturedTerra, easily swapped:
        // Base has a bonus of 0 and at most 10 cells, T0Start a bonus of 10 and at most 1 cell.
        // The eight maps of L5Kovcheg each have a capture bonus of their own, and their days rise
        // by ten from row to row, from 30 to 100. The rows from S5PishevoeYadro to S5Boss have a
        // count of 0 and no targets, so GetTargetGroup answers Main for them. In a longer list of
        // targets the first would decide the group. Counts above 100 would be cut by
        // GetTargetCount.
        return std::vector<Reward>{
            //                target: count, days; special currencies, element, bonus for a capture, bonus, most cells, prizes, targets
            {Base,             100, 10,  C::Gold,            C::Gold,            E::Alembic,    S::None,                    0,  10, P1,  {M::TAdd2Loyalists}},
            {League5,          100, 10,  C::Gold,            C::Gold,            E::Affect,     S::None,                    10, 10, P9,  {M::TCaptureTerra}},
            {L5Kovcheg,        60,  10,  C::SoulShard,       C::ChaosSpecAttack, E::Imbalance,  S::None,                    10, 10, P3,  {M::TAdd4Builds}},
            {L5KovchegPlayers, 15,  30,  C::MemorySphere,    C::ChaosRing,       E::Imbalance,  S::ExtraClone,              10, 2,  P3,  {M::TAdd2Loyalists}},
            {L5Kovcheg1,       20,  40,  C::MemorySphere,    C::ChaosRing,       E::Imbalance,  S::MoreSupportsPods,        10, 4,  P3,  {M::TCaptureTerra}},
            {L5Kovcheg2,       25,  50,  C::MemorySphere,    C::ChaosRing,       E::Imbalance,  S::ImprovedPlant,           10, 4,  P3,  {M::TAdd2Loyalists}},
            {L5Kovcheg3,       30,  60,  C::MemorySphere,    C::ChaosRing,       E::Imbalance,  S::Harvest,                 10, 5,  P3,  {M::TAdd4Builds}},
            {L5Kovcheg4,       40,  70,  C::MemorySphere,    C::ChaosRing,       E::Imbalance,  S::EffectiveInfrastructure, 10, 5,  P3,  {M::TAdd4Builds}},
            {L5Kovcheg5,       35,  80,  C::MemorySphere,    C::ChaosRing,       E::Imbalance,  S::IncreasedDamage,         10, 5,  P3,  {M::TCaptureTerra}},
            {L5Kovcheg6,       30,  90,  C::MemorySphere,    C::ChaosRing,       E::Imbalance,  S::Mercenaries,             10, 6,  P3,  {M::TCaptureTerra}},
            {L5KovchegBoss,    45,  100, C::MemorySphere,    C::ChaosRing,       E::Imbalance,  S::AncientBosses,           10, 6,  P3,  {M::TAdd2Loyalists}},
            {Pvp,              5,   10,  C::Gold,            C::Gold,            E::None,       S::None,                    10, 10, P10, {M::TCaptureTerra}},
            {L5Shahty,         40,  10,  C::CyberKeys,       C::ChaosEnergy,     E::Reflector,  S::None,                    10, 10, P5,  {M::TAdd4Builds}},
            {L5Edem,           30,  10,  C::SecretFire,      C::ChaosComplect,   E::Reanimator, S::None,                    10, 10, P2,  {M::TAdd4Builds}},
            {L5Yadro,          90,  10,  C::CyberKeys,       C::ChaosRing,       E::Crystal,    S::None,                    10, 10, P8,  {M::TAdd2Loyalists}},
            {L5Stasis,         50,  10,  C::SoulShard,       C::ChaosTrigger,    E::Bait,       S::None,                    10, 10, P6,  {M::TAdd2Loyalists}},
            {L5Usypalnica,     70,  10,  C::SecretFire,      C::ChaosAbility,    E::Tide,       S::None,                    10, 10, P7,  {M::TAdd4Builds}},
            {S5PishevoeYadro,  0,   10,  C::CyberKeys,       C::CyberKeys,       E::None,       S::None,                    10, 10, P11, {}},
            {S5Vrata,          0,   10,  C::ChaosRing,       C::ChaosRing,       E::None,       S::None,                    10, 10, P11, {}},
            {S5Podemnik,       0,   10,  C::SecretFire,      C::SecretFire,      E::None,       S::None,                    10, 10, P11, {}},
            {S5Podzemelie,     0,   10,  C::ChaosSpecAttack, C::ChaosSpecAttack, E::None,       S::None,                    10, 10, P11, {}},
            {S5Altar,          0,   10,  C::MemorySphere,    C::MemorySphere,    E::None,       S::None,                    10, 10, P11, {}},
            {S5Krepost,        0,   10,  C::ChaosAbility,    C::ChaosAbility,    E::None,       S::None,                    10, 10, P11, {}},
            {S5Dvijok,         0,   10,  C::CyberKeys,       C::CyberKeys,       E::None,       S::None,                    10, 10, P11, {}},
            {S5Razlom,         0,   10,  C::ChaosTrigger,    C::ChaosTrigger,    E::None,       S::None,                    10, 10, P11, {}},
            {S5Reka,           0,   10,  C::MemorySphere,    C::MemorySphere,    E::None,       S::None,                    10, 10, P11, {}},
            {S5Raskopki,       0,   10,  C::ChaosComplect,   C::ChaosComplect,   E::None,       S::None,                    10, 10, P11, {}},
            {S5Bashnya,        0,   10,  C::SecretFire,      C::SecretFire,      E::None,       S::None,                    10, 10, P11, {}},
            {S5Hram,           0,   10,  C::ChaosEnergy,     C::ChaosEnergy,     E::None,       S::None,                    10, 10, P11, {}},
            {S5Boss,           0,   10,  C::ChaosEnergy,     C::ChaosEnergy,     E::None,       S::None,                    10, 10, P11, {}},
            {L5More,           20,  10,  C::SoulShard,       C::ChaosRing,       E::None,       S::None,                    10, 10, P4,  {M::TCaptureTerra}},
            {T0Start,          5,   100, C::SoulShard,       C::ChaosRing,       E::Imbalance,  S::None,                    10, 1,  P4,  {M::TAdd2Loyalists}},
            {T1Landing,        5,   100, C::SoulShard,       C::ChaosRing,       E::Imbalance,  S::None,                    10, 10, P4,  {M::TCaptureTerra}},
            {T2Allies,         5,   100, C::SoulShard,       C::ChaosRing,       E::Imbalance,  S::None,                    10, 10, P4,  {M::TAdd2Loyalists}},
            {T3Defence,        5,   100, C::SoulShard,       C::ChaosRing,       E::Imbalance,  S::None,                    10, 3,  P4,  {M::TAdd4Builds}},
            {T4Boss,           25,  100, C::SoulShard,       C::ChaosRing,       E::Imbalance,  S::None,                    10, 10, P4,  {M::TCaptureTerra}},
            {T5Destroy,        10,  100, C::SoulShard,       C::ChaosRing,       E::Imbalance,  S::None,                    10, 10, P4,  {M::TAdd2Loyalists}},
            {V1Test,           5,   10,  C::SoulShard,       C::ChaosRing,       E::None,       S::None,                    10, 10, P13, {M::TAdd2Loyalists}},
            {V2Test,           5,   10,  C::SoulShard,       C::ChaosRing,       E::None,       S::None,                    10, 10, P13, {M::TAdd2Loyalists}},
            {V3Test,           5,   10,  C::SoulShard,       C::ChaosRing,       E::None,       S::None,                    10, 10, P13, {M::TAdd2Loyalists}},
            {V4Test,           5,   10,  C::SoulShard,       C::ChaosRing,       E::None,       S::None,                    10, 10, P13, {M::TAdd2Loyalists}},
            {Test,             5,   10,  C::Gold,            C::Gold,            E::None,       S::None,                    10, 10, P12, {M::TCaptureTerra}},
            {TestBunker,       5,   10,  C::Gold,            C::Gold,            E::None,       S::None,                    10, 10, P12, {M::TCaptureTerra}},
        };
    }();

    // Like Rewards, this table only adds to rows that Plays has created, so an id unknown there
    // stops the build of the catalogue. The second column joins the switches with |, and 0 leaves
    // everything on. A switch turns something off: to give a place its counter-attacks back, take
    // RA out. Enter writes each column over the default of Location, so a row must state even the
    // usual values, such as the boss force of 9. Bosses and the pit boss work together:
    // GetAllBosses looks at the pit boss only in a row whose list of bosses is empty, as in
    // L5Kovcheg2 and L5Kovcheg5.
    const std::vector<Enemy> Enemies = []
    {
        using M = EMob;
        using P = EPersonTarget;
        using S = ESpecialTerra;
        using T = ETerraTrigger;
        // The chapters open up step by step. T0Start and T1Landing bar six kinds of triggers;
        // T2Allies lets Parasit in, T3Defence also Nanits, and T4Boss and T5Destroy also Radiant,
        // with three kinds still barred. FractionRefugee joins FractionLegat from T4Boss on. The
        // first column is in seconds and is filled even where RA turns counter-attacks off, as in
        // T1Landing with 180. T4Boss limits the boss force to 3 and leaves events on, T5Destroy
        // leaves dayliks on. The three numbers after the switches are allies, buildings and boss
        // force: 9, 80 and 9 in T0Start.
        return std::vector<Enemy>{
            //                counter-attacks, what is off, more allies and buildings, boss force, pack, bosses, bug bosses, special mobs, dialog,
            //                and the lists: bosses, special cells, triggers that never appear, fractions
            {Base,             600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {League5,          600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {L5Kovcheg,        300, 0,                                0, 0,  9, P::Acrid,      0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {M::BossCyborg, M::BossPirat},          {},                         {},                                                                   {}},
            {L5KovchegPlayers, 300, 0,                                0, 0,  9, P::Acrid,      0, 50, M::No,       M::No,             "LocationTargetComplete", {},                                     {S::Microscope, S::Smiths}, {},                                                                   {}},
            {L5Kovcheg1,       300, 0,                                0, 0,  9, P::Acrid,      1, 50, M::Mahpella, M::No,             "LocationTargetComplete", {M::BossCyborg},                        {S::Microscope, S::Smiths}, {},                                                                   {}},
            {L5Kovcheg2,       300, 0,                                0, 0,  9, P::Acrid,      0, 50, M::Mahpella, M::BugBossSpider,  "LocationTargetComplete", {},                                     {S::Microscope, S::Smiths}, {},                                                                   {}},
            {L5Kovcheg3,       300, 0,                                0, 0,  9, P::Acrid,      1, 50, M::Mahpella, M::No,             "LocationTargetComplete", {M::BossCyborg},                        {S::Microscope, S::Smiths}, {},                                                                   {}},
            {L5Kovcheg4,       300, 0,                                0, 0,  9, P::Acrid,      1, 50, M::Mahpella, M::No,             "LocationTargetComplete", {M::BossPirat},                         {S::Microscope, S::Smiths}, {},                                                                   {}},
            {L5Kovcheg5,       300, 0,                                0, 0,  9, P::Acrid,      0, 50, M::Mahpella, M::EnemyBossSharp, "LocationTargetComplete", {},                                     {S::Microscope, S::Smiths}, {},                                                                   {}},
            {L5Kovcheg6,       300, 0,                                0, 0,  9, P::Acrid,      1, 50, M::Mahpella, M::No,             "LocationTargetComplete", {M::BossPirat},                         {S::Microscope, S::Smiths}, {},                                                                   {}},
            {L5KovchegBoss,    300, 0,                                0, 0,  9, P::Acrid,      2, 50, M::Mahpella, M::No,             "LocationTargetComplete", {M::BossCyborg, M::BossPirat},          {S::Microscope, S::Smiths}, {},                                                                   {}},
            {Pvp,              600, RS | RA | Si | Da | SQ | Re | Ev, 0, 0,  9, P::None,       1, 0,  M::Mahpella, M::No,             "",                       {},                                     {},                         {T::Plant, T::Parasit, T::Radiant, T::Radiacia, T::Grass, T::Nanits}, {M::FractionLegat}},
            {L5Shahty,         600, 0,                                0, 0,  9, P::Monster,    0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {M::BossKingBarb, M::BossCyborg},       {},                         {},                                                                   {}},
            {L5Edem,           600, 0,                                0, 0,  9, P::Ghost,      0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {M::BossBaron, M::BossIroncon},         {},                         {},                                                                   {}},
            {L5Yadro,          600, 0,                                0, 0,  9, P::Ghost,      0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {M::BossCleanConductor},                {},                         {},                                                                   {}},
            {L5Stasis,         600, 0,                                0, 0,  9, P::Eater,      0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {M::BossTemplar, M::BossSpider},        {},                         {},                                                                   {}},
            {L5Usypalnica,     600, 0,                                0, 0,  9, P::Transmorph, 0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {M::BossHedgehopper, M::BossRageEater}, {},                         {},                                                                   {}},
            {S5PishevoeYadro,  600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {S5Vrata,          600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {S5Podemnik,       600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {S5Podzemelie,     600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {S5Altar,          600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {S5Krepost,        600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {S5Dvijok,         600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {S5Razlom,         600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {S5Reka,           600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {S5Raskopki,       600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {S5Bashnya,        600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {S5Hram,           600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {S5Boss,           600, 0,                                0, 0,  9, P::None,       0, 0,  M::Mahpella, M::No,             "LocationTargetComplete", {},                                     {},                         {},                                                                   {}},
            {L5More,           600, 0,                                0, 0,  9, P::Acrid,      1, 50, M::Mahpella, M::BugBossSpider,  "LocationTargetComplete", {M::BossCyborg},                        {},                         {},                                                                   {}},
            {T0Start,          120, RS | Da | SQ | Re | Ev,           9, 80, 9, P::Acrid,      0, 0,  M::Mahpella, M::No,             "",                       {M::BossCyborg},                        {},                         {T::Plant, T::Parasit, T::Radiant, T::Radiacia, T::Grass, T::Nanits}, {M::FractionLegat}},
            {T1Landing,        180, RS | RA | Da | SQ | Re | Ev,      0, 0,  9, P::Acrid,      0, 0,  M::Mahpella, M::No,             "",                       {M::BossCyborg},                        {},                         {T::Plant, T::Parasit, T::Radiant, T::Radiacia, T::Grass, T::Nanits}, {M::FractionLegat}},
            {T2Allies,         240, RS | RA | Da | SQ | Re | Ev,      0, 0,  9, P::Acrid,      0, 0,  M::Mahpella, M::No,             "",                       {M::BossCyborg},                        {},                         {T::Plant, T::Radiacia, T::Radiant, T::Grass, T::Nanits},             {M::FractionLegat}},
            {T3Defence,        360, RS | Da | SQ | Re | Ev,           0, 0,  9, P::Acrid,      0, 0,  M::Mahpella, M::No,             "",                       {M::BossCyborg},                        {},                         {T::Plant, T::Radiacia, T::Radiant, T::Grass},                        {M::FractionLegat}},
            {T4Boss,           480, RS | Da | SQ | Re,                2, 0,  3, P::Acrid,      1, 0,  M::Mahpella, M::No,             "",                       {M::BossCyborg},                        {},                         {T::Plant, T::Radiacia, T::Grass},                                    {M::FractionLegat, M::FractionRefugee}},
            {T5Destroy,        600, RS | SQ | Re | Ev,                0, 0,  9, P::Acrid,      0, 0,  M::Mahpella, M::No,             "",                       {M::BossCyborg},                        {},                         {T::Plant, T::Radiacia, T::Grass},                                    {M::FractionLegat, M::FractionRefugee}},
            {V1Test,           600, RS | RA | Da | SQ | Re | Ev,      0, 0,  9, P::Acrid,      0, 0,  M::Mahpella, M::No,             "",                       {},                                     {},                         {T::Plant, T::Parasit, T::Radiant, T::Radiacia, T::Grass, T::Nanits}, {}},
            {V2Test,           600, RS | RA | Da | SQ | Re | Ev,      0, 0,  9, P::Acrid,      0, 0,  M::Mahpella, M::No,             "",                       {},                                     {},                         {T::Plant, T::Parasit, T::Radiant, T::Radiacia, T::Grass, T::Nanits}, {}},
            {V3Test,           600, RS | RA | Da | SQ | Re | Ev,      0, 0,  9, P::Acrid,      0, 0,  M::Mahpella, M::No,             "",                       {},                                     {},                         {T::Plant, T::Parasit, T::Radiant, T::Radiacia, T::Grass, T::Nanits}, {}},
            {V4Test,           600, RS | RA | Da | SQ | Re | Ev,      0, 0,  9, P::Acrid,      0, 0,  M::Mahpella, M::No,             "",                       {},                                     {},                         {T::Plant, T::Parasit, T::Radiant, T::Radiacia, T::Grass, T::Nanits}, {}},
            {Test,             600, RS | RA | Si | Da | SQ | Re | Ev, 0, 0,  9, P::None,       1, 0,  M::Mahpella, M::No,             "",                       {},                                     {},                         {T::Plant, T::Parasit, T::Radiant, T::Radiacia, T::Grass, T::Nanits}, {M::FractionLegat}},
            {TestBunker,       600, RS | RA | Si | Da | SQ | Re | Ev, 0, 0,  9, P::None,       1, 0,  M::Mahpella, M::No,             "",                       {},                                     {},                         {T::Plant, T::Parasit, T::Radiant, T::Radiacia, T::Grass, T::Nanits}, {M::FractionLegat}},
        };
    }();
}
