#pragma once

// The sounds that have one fixed name, below "Audio/Sounds/". How each of them sounds stands in assets/Sounds.txt.

// clang-format off

// A constant of SoundNames, and its sound.
#define NAMED_SOUNDS(NAME)                                                        \
    NAME(UiFloatMessage,            "UI/bubble")                                  \
    NAME(TerraRadiantBoom,          "Game/Triggers/rocks_quake")                  \
    NAME(TerraParasit,              "Game/Triggers/land_quake")                   \
    NAME(TriggerRadiacia,           "Game/Triggers/PiciTochenie")                 \
    NAME(BugMove,                   "Game/spider_move")                           \
    NAME(BugSet,                    "Game/spider_set")                            \
    NAME(BattleReload,              "Battle/rifle_reload")                        \
    NAME(BattleDeathBuilding,       "Battle/DeathBuilding")                       \
    NAME(BattleDeathHumanoid,       "Battle/DeathHumanoid")                       \
    NAME(BattleDeathBug,            "Battle/DeathBug")                            \
    NAME(GameUseArms,               "Game/RoboHands")                             \
    NAME(GameChest,                 "Game/Chest")                                 \
    NAME(GameClear,                 "Game/Clear")                                 \
    NAME(GameJetJump,               "Game/Jet_jump")                              \
    NAME(GameScan,                  "Game/Scan")                                  \
    NAME(GameMahpella,              "Game/pyramid_work")                          \
    NAME(TriggerCrystall,           "Game/Triggers/nano_swarm")                   \
    NAME(TriggerPlant,              "Game/Triggers/predator")                     \
    NAME(TriggerEnergon,            "Game/Triggers/energon")                      \
    NAME(GameTeleport,              "Game/teleport")                              \
    NAME(GameDronFly,               "Game/dron_arrival")                          \
    NAME(GameDronRepaiar,           "Game/droid_fix")                             \
    NAME(ResequeCapsule,            "Game/support_capsule")                       \
    NAME(GameCrystalsBreak,         "Game/chrystals_break")                       \
    NAME(HealBuilding,              "Build/build_treat")                          \
    NAME(BuildHarvesterArrival,     "Build/TacticHarvesterArrival")               \
    NAME(BuildHarvesterFly,         "Build/TacticHarvesterFly")                   \
    NAME(BuildTransportShipArrival, "Build/TransportShipArrival")                 \
    NAME(BuildTransportShipFlyAway, "Build/TransportShipFlyAway")                 \
    NAME(SArmory,                   "Build/Supers/SArmory")                       \
    NAME(SBlackCubeCloseLoop,       "Build/Supers/SBlackCubeCloseLoop")           \
    NAME(SBlackCubeOpenLoop,        "Build/Supers/SBlackCubeOpenLoop")            \
    NAME(SBlackCubeTransform,       "Build/Supers/SBlackCubeTransform")           \
    NAME(IronconeBlock,             "BossIroncon/IronconBlock")                   \
    NAME(SoundDeath,                "BossIroncon/IronconDeath")                   \
    NAME(SoundBeam,                 "BossIroncon/IronconeBeam")                   \
    NAME(SoundDome,                 "BossIroncon/IronconDome")                    \
    NAME(SoundAtk,                  "BossIroncon/IronconAttack")                  \
    NAME(BaronDeath,                "BossBaron/BaronDeath")                       \
    NAME(BaronDoubleHit,            "BossBaron/BaronDoubleHit")                   \
    NAME(CyborgSoundAxe,            "BossCyborgSounds/boss_cyborg_axe")           \
    NAME(CyborgSoundBlock,          "BossCyborgSounds/boss_cyborg_block")         \
    NAME(CyborgAxeExp,              "BossCyborgSounds/AxeExp")                    \
    NAME(BugAttackRange,            "Battle/BugAttackRange")                      \
    NAME(DemonBurn,                 "Hurt/DemonBurn")                             \
    NAME(PiratCut,                  "BossPirat/boss_pirates_cut")                 \
    NAME(PiratDeath,                "BossPirat/boss_pirates_death")               \
    NAME(PiratResurectionSphere,    "BossPirat/boss_pirates_resurrection_sphere") \
    NAME(PiratResurectionExplosion, "BossPirat/boss_pirates_resurrection_expl")   \
    NAME(PiratTreat,                "BossPirat/boss_pirates_treat")               \
    NAME(PiratResurectionStolb,     "BossPirat/boss_pirates_energy_resurrection") \
    NAME(PiratEnergyTreat,          "BossPirat/boss_pirates_energy_treat")        \
    NAME(KvorshLaser,               "Battle/weapon_laser")                        \
    NAME(CAMERA_OUT,                "UI/camera_out")                              \
    NAME(TakeSound,                 "stone_explosion")                            \
    NAME(BuildWall,                 "Build/wall_placed")                          \
    NAME(GameCrossNotify,           "Game/cross_notify")                          \
    NAME(UpgradeBuilding,           "Build/build_upgrade")                        \
    NAME(FlagRotation,              "Build/flag_rotation")                        \
    NAME(EcoAmplifier,              "Build/EcoAmplifier")                         \
    NAME(SAnalyzer,                 "Build/Supers/SAnalyzer")                     \
    NAME(SBarrel,                   "Build/Supers/SBarrel")                       \
    NAME(SEnrichment,               "Build/Supers/SEnrichment")                   \
    NAME(SFieldGenerator,           "Build/Supers/SFieldGenerator")               \
    NAME(SFixer,                    "Build/Supers/SFixer")                        \
    NAME(SIrontree,                 "Build/Supers/SIrontree")                     \
    NAME(SKuznica,                  "Build/Supers/SKuznica")                      \
    NAME(SModerator,                "Build/Supers/SModerator")                    \
    NAME(SNormalizer,               "Build/Supers/SNormalizer")                   \
    NAME(SSpherite,                 "Build/Supers/SSpherite")                     \
    NAME(STeplica,                  "Build/Supers/STeplica")                      \
    NAME(STerrainScanner,           "Build/Supers/STerrainScanner")               \
    NAME(SHolograph,                "Build/Supers/SHolograph")                    \
    NAME(SFabrika,                  "Build/Supers/SFabrika")                      \
    NAME(ClickSound,                "UI/click")                                   \
    NAME(LootLoopSound,             "UI/emblem_levitation")                       \
    NAME(InfoLoopSound,             "UI/differentLoop")                           \
    NAME(FallSound,                 "Game/object_fall")                           \
    NAME(ExplosionSound,            "Game/object_explosion")                      \
    NAME(CapsuleSound,              "Build/capsule_placed")

// A function of AudioCollection, its sound, its volume, and whether it is left out while it is still heard.
#define INTERFACE_SOUNDS(SOUND)                                                    \
    SOUND(StandardClick,             "standard_click",                1,    false) \
    SOUND(MetalClick,                "melt_button",                   1,    false) \
    SOUND(Buy,                       "buy_button",                    1,    false) \
    SOUND(Cash,                      "UI/cash",                       1,    false) \
    SOUND(FlyCristal,                "UI/fly_away_crystals",          1,    false) \
    SOUND(LootSound,                 "Game/Triggers/Get/TerraGold",   1,    false) \
    SOUND(CraftReward,               "Craft/reward_icon",             1,    false) \
    SOUND(CraftPrize,                "Craft/Shield/golden_cell",      1,    false) \
    SOUND(CraftWin,                  "Craft/InCraft/Win",             1,    false) \
    SOUND(CraftTreeLine,             "Craft/ThreeLine",               1,    false) \
    SOUND(CraftLineMove,             "Craft/InCraft/Slots/LineMove",  1,    false) \
    SOUND(CraftLineMove2,            "Craft/InCraft/Slots/LineMove2", 1,    false) \
    SOUND(CraftElementMove,          "Craft/InCraft/ElementMove",     0.8F, false) \
    SOUND(BuildingUpgrade,           UpgradeBuilding,                 1,    false) \
    SOUND(SkillUp,                   "Effects/SkillUp",               1,    false) \
    SOUND(EmblemClick,               "UI/emblem_click",               1,    false) \
    SOUND(EmblemFly,                 "UI/emblem_fly",                 1,    false) \
    SOUND(DroneFly,                  "UI/FlyDrons",                   1,    false) \
    SOUND(SymulFly,                  "UI/FlyPersonCitizen",           1,    false) \
    SOUND(AllyFly,                   "UI/FlyAlly",                    1,    false) \
    SOUND(SerjantFly,                "UI/FlyPersonLoyalist",          1,    false) \
    SOUND(OficerFly,                 "UI/FlyPersonOfficer",           1,    false) \
    SOUND(QuestovicFly,              "UI/FlyPersonQuest",             1,    false) \
    SOUND(CameraIn,                  "UI/camera_in",                  1,    false) \
    SOUND(CameraOut,                 CAMERA_OUT,                      1,    false) \
    SOUND(BlackSquare,               "UI/black_square",               1,    false) \
    SOUND(Flash,                     "UI/flash",                      1,    false) \
    SOUND(InfoShow,                  "UI/different_details_1",        1,    false) \
    SOUND(InfoHide,                  "UI/different_details_2",        1,    false) \
    SOUND(Holahoop,                  "UI/different_hoop_1",           1,    false) \
    SOUND(UiSlider,                  "slider",                        1,    false) \
    SOUND(UiWindowOpen,              "UI/windows_open",               1,    false) \
    SOUND(UiWindowExpand,            "UI/windows_open",               1,    false) \
    SOUND(UiWindowOpenMetall,        "UI/windows_metal",              1,    false) \
    SOUND(UiWindowClose,             "UI/windows_close",              1,    false) \
    SOUND(UiOpenList,                "UI/list_open",                  0.5F, false) \
    SOUND(UiTab,                     "UI/tab",                        1,    false) \
    SOUND(UiLootOpen,                "UI/reward_open",                1,    false) \
    SOUND(UiCongratulation,          "UI/congratulation",             1,    false) \
    SOUND(UiCongratulationDisappear, "UI/congr_disappear",            1,    false) \
    SOUND(UiDefeat,                  "UI/defeat",                     1,    false) \
    SOUND(UiWinScreen,               "UI/win_screen",                 1,    false) \
    SOUND(Victory,                   "victory",                       1,    false) \
    SOUND(UiNotice,                  "UI/notice",                     1,    false) \
    SOUND(UiCrossNotify,             GameCrossNotify,                 0.7F, false) \
    SOUND(FirstScreenLines,          "appearing_effect",              1,    false) \
    SOUND(UiBlue_panel2,             "blue_panel2",                   1,    false) \
    SOUND(UiBrasletHoop,             "UI/environment_hoop",           1,    false) \
    SOUND(UiTaskDone,                "UI/environment_task_done",      1,    false) \
    SOUND(UiOpenChat2,               "UI/environment_2blue",          1,    false) \
    SOUND(UIBlink,                   "UI/blink3",                     1,    false) \
    SOUND(MapAlarm,                  "UI/map_alarm",                  1,    false) \
    SOUND(RewardSmall,               "star",                          1,    true)  \
    SOUND(Take,                      TakeSound,                       1,    false) \
    SOUND(GameDronClick,             "Game/yellow_circle",            1,    false) \
    SOUND(GameMoveStart,             "Game/steps_start",              0.6F, true)  \
    SOUND(GameTerraCapture,          "Game/land_appear",              1,    false) \
    SOUND(PlayerDeath,               "Game/death",                    1,    false) \
    SOUND(PlayerRebearth,            "Effects/SacredGround",          1,    false) \
    SOUND(BuildClick,                BuildWall,                       1,    false) \
    SOUND(Build,                     "Build/build",                   1,    false) \
    SOUND(BuildLandFlag,             "Build/flag_placed",             1,    false) \
    SOUND(BuildRotate,               "Build/rotate",                  1,    false) \
    SOUND(BuildOpenStats,            "UI/open_stats",                 1,    true)

// clang-format on
