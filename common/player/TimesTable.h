/*
 * Holds durations as constexpr values, so a change reaches the rules only when the code that
 * includes them is rebuilt. They are lengths and not moments: a deadline comes from adding one to
 * Times::Now, as Times::After does. The calendar units are declared below the first groups, so
 * those groups spell out their seconds. Whether a value is int or float matters, because After has
 * an overload for each and the float one drops the fraction.
 */
#pragma once

// The named durations of the game, in seconds.
namespace Trelvane::Common::Times
{
    // Presentation and sessions
    constexpr int ShowDeliveryDronDelay = 300;
    constexpr int ShowDeliveryDronInterval = 1200;
    constexpr int HeroVoiceInterval = 180;
    constexpr int NormalImmortalTime = 300;
    constexpr int StartImmortalTime = 1200;
    constexpr int FreeMobsAfterReverseAttack = 300;
    // ArtBonuses::Add stamps a new artefact with Now plus this length, and RemoveOld checks the
    // stamp of those in storage.
    constexpr int ArtBonusTimer = 300;
    constexpr int SessionTime = 3000;
    // Fourteen days, or two of Week.
    constexpr int OprosInterval = 1'209'600;
    constexpr int ArchiPackInterval = 86'400;
    constexpr int PlayerArchetypePeriod = 604'800;
    // 1825 days, or five years of 365 days. Added to Now, the sum must still fit in an int, which
    // with 32 bits ends at 2147483647.
    constexpr int EndOfDays = 157'680'000;
    constexpr int MarketPeriod = 604'800;

    // World and economy
    constexpr int TitanTransportShipWait = 9000;
    constexpr int DialogsAddResourceStartInterval = 3600;
    constexpr int TitanSendResourcesInterval = 10'800;
    constexpr int BigPriseInterval = 86'400;
    constexpr int DaylikLongSecondsAdd = 1800;
    constexpr int BoxSilverTime = 600;
    constexpr int ResearchBlockTime = 600;
    constexpr int ResearchBlockTimeMax = 43'200;
    constexpr int LotPublishTime = 600;
    constexpr int LotPublishTimeSpec = 1800;
    constexpr int RaidShieldTime = 900;
    constexpr int EventSimulTime = 600;
    constexpr int SlotsUskorDelivery = 1200;
    constexpr int OperationPartyMainShowTime = 120;
    constexpr int OperationPartyShowTime = 10;
    constexpr int RadarLimitRestoreTime = 10'800;
    constexpr int BossPodkupTime = 1200;
    // Thirty days, the same length as Month.
    constexpr int ShopPackWait = 2'592'000;
    constexpr int OperationMoveWait = 6;
    constexpr int OperationEncounterWait = 6;
    constexpr int OperationMoveTimeBack = 3;
    constexpr int OperationRoundSeconds = 600;
    constexpr int OperationEcoSeconds = 1800;
    constexpr int DelayBuyArmorCraft = 3600;
    constexpr int BuildingUpgrade1Seconds = 180;
    constexpr int UseAutoCloseSeconds = 60;
    // Twelve and a half hours.
    constexpr int BadSimulSeconds = 45'000;
    // A float, so Times::After would take it through the overload that cuts to whole seconds.
    constexpr float BadSimulNextSeconds = 150.0f;
    // Twenty-five hours, one more than Day.
    constexpr int BadBuildSeconds = 90'000;
    constexpr int BadBuildNextSeconds = 600;
    constexpr int BadBuildDestroySeconds = 300;
    constexpr int SilverTimer = 43'200;
    constexpr int BuildingFireInterval = 60;
    constexpr int SpawnMusorInterval = 1200;

    // Calendar
    constexpr int Minute = 60;
    // Times.cpp splits a duration into fields by dividing by Minute, Hour and Day and taking
    // remainders, so the ratios of 60 minutes and 24 hours must hold exactly.
    constexpr int Hour = 3600;
    constexpr int Day = 86'400;
    // A fixed 30 days. TimeToDate::RatingMonth goes by the calendar and ends on the 1st, so the
    // two differ in a month of 31 days.
    constexpr int Month = 2'592'000;
    // Seven days from any moment, not tied to a weekday as TimeToDate::RatingWeek is.
    constexpr int Week = 604'800;
    // Ten minutes, so 144 of these fit into one Day.
    constexpr int GameDay = 600;
    constexpr int GameDayMin = 360;

    // Reverse attacks
    constexpr int ReverseNoOfflinePeriod = 3600;
    constexpr int ReverseHalfDay = 43'200;
    constexpr int DopReverseAttackTime = 30;
    constexpr int ReverseAttackTime = 30;
    constexpr int ReverseFirstTimeout = 15;
    constexpr int ReverseNearTimeout = 600;
    constexpr int ReverseOnlineTimeout = 180;
    constexpr int ReverseBossTimeout = 10;
    constexpr int ReverseMinTime = 120;
    constexpr int ReverseSpeedupFrom = 5;
    constexpr int ReverseSpeedupTo = 900;
    constexpr int ReverseOfflineTimeout = 14'400;
    // Six hours, half of ReverseHalfDay and two hours more than ReverseOfflineTimeout.
    constexpr int ReverseAddWaveTime = 21'600;
    constexpr int ReverseAddTimeForMob = 15;
    constexpr int ReverseShowResourcesTime = 60;

    // Terras, bosses and buildings
    constexpr int TimeForCaptureTerra = 180;
    constexpr int TerraTriggerSeconds = 3000;
    constexpr int TerraTriggerInitSeconds = 10;
    constexpr int TerraTriggerZarazaSeconds = 21'600;
    constexpr float TerrasToDestroyForCharacterInterval = 9000.0f;
    constexpr int BossAddProgressSeconds = 1800;
    constexpr int BossAdd1ProgressSeconds = 240;
    constexpr int BossAddProgressSecondsDelta = 300;
    constexpr int CapsulesBatterySeconds = 86'400;
    constexpr int CapsulesBatteryRefreshSeconds = 10'800;
    constexpr int BuildingsDestroyTime = 1800;
    constexpr int BuildingsDestroyStepTime = 120;
    constexpr int ZavodSpellTimeSeconds = 43'200;
    // Ten days; the next value is three times as long.
    constexpr int HarvesterElementFromTerraSecondsBase = 864'000;
    constexpr int HarvesterDestroyTerraSecondsBase = 2'592'000;
    constexpr int RadarDestoyCubeSeconds = 1800;
    constexpr int RadarSpellTimeSeconds = 43'200;
    constexpr int RadarGoldAddLimitSeconds = 300;

    // Battle
    constexpr float SecondsToEnergoDeath = 15.0f;
    constexpr float ShieldsRegenSeconds = 120.0f;
    constexpr float BattleCooldownTime = 20.0f;
    constexpr float BattleCooldownTimeRevers = 10.0f;
    constexpr float CircleSpawnBonusSeconds = 300.0f;

    // Profile restores and orders
    constexpr int LootboxesOpenTimeForOtherLoots = 180;
    constexpr int RespecSeconds = 172'800;
    constexpr int SkillNotCountInterval = 172'800;
    constexpr int RestoreLifeTime = 1200;
    constexpr int OrderTimeFor1Melt = 60;
    constexpr int OrderTimeFor1 = 60;
    constexpr int OrderSaleFor1 = 9;
    constexpr int CollectionOrderTime = 30;
    constexpr int AddAllySeconds = 1200;
    constexpr int AddDronSeconds = 1200;
    constexpr int AddResourceSecondsBoost = 120;
    constexpr int CristallRestore = 864'000;
    constexpr int StartCapitanQuest = 86'400;

    // Daily tasks
    constexpr int ShortDaylikSeconds = 1800;
    constexpr int DayliksRestoreInterval = 15;
    constexpr int DaylikLongSeconds = 10'800;
    // 32 minutes, two more than ShortDaylikSeconds.
    constexpr int DaylikLongUslognitjSeconds = 1920;
    constexpr int DaylikQuestSeconds = 43'200;
    // Eight hours, shorter than the twelve of DaylikQuestSeconds.
    constexpr int DaylikQuestIntervalSeconds = 28'800;
    constexpr int DaylikMainTitanSeconds = 43'200;
    constexpr int DaylikMainSeconds = 21'600;
    // Four hours, shorter than the six of DaylikMainSeconds.
    constexpr int DaylikMainIntervalSeconds = 14'400;
    constexpr int DaylikMainSpeedup = 1800;

    // Base
    constexpr int SlotRestoreSeconds = 50'400;
    constexpr int AddCitizenBaseSeconds = 600;
    constexpr int FlagBoxInterval = 43'200;
    constexpr int TerraTriggerStorageSeconds = 600;
    constexpr float DestroyDelayTime = 1.0f;
}
