/*
 * Declares the row types and constant data that describe locations, split by concern into access,
 * rewards and opponents. Each row type starts with an ELocation Id, the key that ties a location's
 * Play, Reward and Enemy rows together. The prize lists are plain strings that a Reward row can
 * point to, and EOff supplies the bits for an Enemy row. The three vectors are only declared here
 * and need one definition elsewhere in the program.
 */
#pragma once

#include <string>
#include <vector>

#include "common/terra/Location.h"

// The catalogue of locations, in three tables of the same rows.
namespace Trelvane::Common::LocationTable
{
    // Where it lies and who may enter.
    struct Play
    {
        // The row types have no constructors, so a braced row fills the members in this order.
        // Adding or moving an int among the others shifts the values of existing rows without a
        // type error. Members left off the end of such a row become zero, null or empty.
        ELocation Id;
        ELocation Parent;
        ELocationGroup Group;
        int Time;
        int Width;
        int Height;
        int NeedLevel;
        int Force;
        ETutorialStep TutorialStep;
        std::vector<ELocation> Path;
        std::vector<std::string> StartMaps;
    };

    // What there is to do and to win.
    struct Reward
    {
        ELocation Id;
        int TargetCount;
        int TargetDays;
        ECurrency RewardCP;
        ECurrency RewardDays;
        ETrigger Element;
        EStartMapBonus CaptureBonus;
        int Bonus;
        int MaxCapturedTerra;
        // A bare pointer that owns nothing: the text must outlive the row, as string literals do.
        const char* Prises;
        std::vector<EMainTarget> Targets;
    };

    // What does not happen there, in Enemy::Off.
    enum EOff
    {
        // Each value is one bit, so a single number can hold a set: RA | Da is 2 + 8 = 10, and 10
        // & Da gives 8 while 10 & Si gives 0. The next free bit is 128.
        RS = 1,  // counter-attacks at the start
        RA = 2,  // counter-attacks
        Si = 4,  // simulants
        Da = 8,  // daily tasks
        SQ = 16, // session quests
        Re = 32, // reports
        Ev = 64  // events
    };

    // Who is met.
    struct Enemy
    {
        ELocation Id;
        int ReverseInterval;
        // An int because joining EOff values with | yields an int, which C++ does not convert back
        // to the enum without a cast. With 0, no bit is set.
        int Off;
        int DopAllies;
        int DopBuilds;
        int MaxBossForce;
        EPersonTarget Flock;
        int BossCount;
        int BugBossChance;
        EMob Mahpella;
        EMob PitBoss;
        const char* FinishDialog;
        std::vector<EMob> Bosses;
        std::vector<ESpecialTerra> Silvers;
        std::vector<ETerraTrigger> NoTriggers;
        std::vector<EMob> AllowFractions;
    };

    // The prizes of the locations, each with its weight.
    inline constexpr const char* P1 = "USturdySole, UGravityContainers, UArmorPlates, UThermoGlue, UDesertersGlyph, "
                                      "UBiosensor, UPortableExtractors, UKratoTensors, URitualBone, UPact";
    // Adjacent literals are joined into one string, so the comma that ends the first half keeps
    // the two entries apart. The weights here add up to 100, but those of P4 make 99 and those of
    // P5 make 94, so 100 is not a fixed total.
    inline constexpr const char* P2 =
        "UCompressedIce:5, UDramMachine:5, UNanocells:5, UCarbonSynthesizer:5, UPsiSteel:5, UGloEmitter:15, "
        "UStasisSets:15, UCyberAnalyzer:15, UKratoTensors:15, USynergyNetwork:15";
    inline constexpr const char* P3 =
        "UStasisSets:5, UGloEmitter:5, UCyberAnalyzer:5,USynergyNetwork:5, UKratoTensors:5, Ubiosensor:15, "
        "UHydrophobicTent:15, UTightCrystal:15, UOvercharger:15, USturdySole:15";
    inline constexpr const char* P4 =
        "USpiceContainer:23, UCloneblendPackage:23, UAntidoteSyringe:23, UProteinKit:6, UAtomicCutter:6, "
        "URitualBone:6, UCrackGrenades:6, UProtectiveVisor:2, UCryptoMycelium:2, UArchiomorphy:2";
    inline constexpr const char* P5 =
        "UGloEmitter:3, UArmorPlates:3, USporeBandages:3, UGravityContainers:3, UHydroTanks:3, UKratoTensors:3, "
        "USpectralEngine:3, UTemporalRuins:3, UCompressedIce:35, UCarbonSynthesizer:35";
    inline constexpr const char* P6 =
        "UCarbonSynthesizer:3, UCompressedIce:3, UInformationTablet:7,UStasisSets:7, UCyberAnalyzer:7, "
        "UDesertersGlyph:7, USynergyNetwork:7, UDramMachine:20, Unanocells:20, UPsiSteel:20";
    inline constexpr const char* P7 =
        "UInformationTablet:1, UArmorPlates:1, UGravityContainers:1, UDesertersGlyph:1, USpectralEngine:1, "
        "UArmogelSpray:12, UTField:12, USporeBandages:23, UHydroTanks:23, UTemporalRuins:23";
    inline constexpr const char* P8 =
        "UArmogelSpray:3, UTField:3, UOvercharger:5, UHydrophobicTent:5, UTightCrystal:5, Ubiosensor:5, "
        "UHydrophobicTent:5, UGloEmitter:23, UStasisSets:23, UCyberAnalyzer:23";
    // These entries carry no number; a name can fill several places instead, as UTField does with
    // three of the ten.
    inline constexpr const char* P9 = "UNanocells, UTField, UTField, UTemporalDrone, USpiceContainer, UNanocells, "
                                      "UTField, UArmorPlates, UBiosensor, UCarbonSynthesizer";
    inline constexpr const char* P10 =
        "UHalfLifeGenerator, UHandOfOptimizers, URitualBone, UCyberAnalyzer, ULightAbsorbingCell, UKratoTensors, "
        "UCrackGrenades, UKratoTensors, UArchiomorphy, UPsiSteel";
    inline constexpr const char* P11 = "";
    inline constexpr const char* P12 =
        "UArchiomorphy, UGloEmitter, UTorsionValve, UGravitron, UQuarkLamp, ULightAbsorbingCell, UGravitron, "
        "UHandOfOptimizers, UTightCrystal, UTemporalRuins";
    // UDramMachine is listed twice, with 6 and 1, which together make 7 of a total of 102.
    inline constexpr const char* P13 =
        "UHydrophobicTent:50, UTightCrystal:25, UThermalMillstones:12, UDramMachine:6, UAntidoteSyringe:3, "
        "USpectralEngine:2, UPact:1, UDramMachine:1, UTField:1, UPsiSteel:1";

    // These are built at run time, so the initializer of a global in another source file must not
    // count on them being filled yet.
    extern const std::vector<Play> Plays;
    extern const std::vector<Reward> Rewards;
    extern const std::vector<Enemy> Enemies;
}
