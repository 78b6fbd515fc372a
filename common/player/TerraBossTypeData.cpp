/*
 * Holds the fixed table of terra bosses and finds a boss's row by its mob. Bosses owns the rows
 * and gives out a read-only view of them; GetBossType searches that view, so a new row is found
 * without further changes. The rows live until the program ends, so a caller may keep the span or
 * a row's pointer.
 */
#include "common/player/TerraBossTypeData.h"

#include <algorithm>

#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECurrency.h"

namespace Trelvane::Common
{
    using B = EBonus;
    using M = ECurrency;
    using T = EMainTargetGroup;

    // The rows are built on the first call, and being static they outlive the returned span. Each
    // row lists six rewards, bonuses and currencies mixed, with the chance as the count: BossBaron
    // has five at 70 percent and UniAura2 at 25. Rows that open with MemorySphere at 100 have 0
    // for the other five. A bonus can stand twice in one row, as PPriestSeal does at 70 and 25, so
    // a reward's place in the list is not given by its bonus alone.
    std::span<const TerraBossType> TerraBossTypeData::Bosses()
    {
        // clang-format off
        static const TerraBossType rows[] = {
            {EMob::BossBaron,          {T::Save},          {{B::UniShikatu, 70},       {B::UniAura1, 70},             {B::UniSharp1, 70},           {B::UniProk1, 70},            {B::UniSpec1, 70},          {B::UniAura2, 25}}},
            {EMob::BossCleanConductor, {T::Main},          {{B::DaylikXpBuilding, 70}, {B::UskorXpBuilding, 70},      {B::PLoyalistsForce, 70},     {B::B08RaidShield, 70},       {B::PPriestSeal, 70},       {B::PPriestSeal, 25}}},
            {EMob::BossCyborg,         {T::Main},          {{M::MemorySphere, 100},    {B::UniAura1, 0},              {B::UniSharp1, 0},            {B::UniProk1, 0},             {B::UniSpec1, 0},           {B::UniProk2, 0}}},
            {EMob::BossHedgehopper,    {T::Main},          {{B::DaylikXpBuilding, 70}, {B::UskorXpBuilding, 70},      {B::PLoyalistsForce, 70},     {B::B08RaidShield, 70},       {B::PPriestSeal, 70},       {B::PPriestSeal, 25}}},
            {EMob::BossIroncon,        {T::Main, T::Save}, {{B::UniShikatu, 70},       {B::UniAura1, 70},             {B::UniSharp1, 70},           {B::UniProk1, 70},            {B::UniSpec1, 70},          {B::UniSharp2, 25}}},
            {EMob::BossKingBarb,       {T::Main},          {{B::PackElement, 70},      {B::D1ObstacleDestroyer, 70},  {B::PackArmor, 70},           {B::PRaritySphere, 70},       {B::UskorBox, 70},          {B::UskorBox, 25}}},
            {EMob::BossPirat,          {T::Explore},       {{M::MemorySphere, 100},    {B::UniAura1, 0},              {B::UniSharp1, 0},            {B::UniProk1, 0},             {B::UniSpec1, 0},           {B::UniSpec2, 0}}},
            {EMob::BossRageEater,      {T::Main},          {{B::PackDayRandom, 70},    {B::PackDayRandom, 70},        {B::PackGold, 70},            {B::HealBox, 70},             {B::UskorTriggers, 70},     {B::UskorTriggers, 25}}},
            {EMob::BossSpider,         {T::Main},          {{B::D4MarchThrow, 70},     {B::B06Jetpack, 70},           {B::PArtefact, 70},           {B::DaylikXpAlly, 70},        {B::DaylikXpDron, 70},      {B::DaylikXpDron, 25}}},
            {EMob::BossTemplar,        {T::Main},          {{B::PSecretKnowledge, 70}, {B::PAuctionExtendedList, 70}, {B::PAuctionAdvertising, 70}, {B::PInventoryExpansion, 70}, {B::PAuctionExpansion, 70}, {B::PAuctionExpansion, 25}}},
            {EMob::BugBossSpider,      {T::Main},          {{B::UniShikatu, 70},       {B::UniAura1, 70},             {B::UniSharp1, 70},           {B::UniProk1, 70},            {B::UniSpec1, 70},          {B::UniProk2, 25}}},
            {EMob::SpecTechnoMage,     {T::Main},          {{M::MemorySphere, 100},    {B::UniAura1, 0},              {B::UniSharp1, 0},            {B::UniProk1, 0},             {B::UniSpec1, 0},           {B::UniProk2, 0}}},
            {EMob::SpecVarvar,         {T::Explore},       {{B::UniShikatu, 70},       {B::UniAura2, 70},             {B::UniSharp2, 70},           {B::UniProk2, 70},            {B::UniSpec2, 70},          {B::UniProk3, 25}}},
        };
        // clang-format on
        return rows;
    }

    const TerraBossType* TerraBossTypeData::GetBossType(EMob type)
    {
        const auto rows = Bosses();
        // Compares the Id of the rows in table order, so with two rows for one mob only the first
        // would be found.
        const auto row = std::ranges::find(rows, type, &TerraBossType::Id);
        // The end is tested before the iterator is followed. EMob::No, the Id of a blank
        // TerraBossType, has no row and gives nullptr.
        return row == rows.end() ? nullptr : &*row;
    }
}
