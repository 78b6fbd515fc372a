#pragma once

#include "client/craft/animation/CustomAnimation.h"

namespace Trelvane::Client
{
    // The short play before the result of an armour: clouds roll in, the good and the evil hero meet over the key, and
    // it bursts with light or breaks. The template has everything on stage.
    struct CraftCinematicLoose : Component
    {
        std::vector<Link<Image>> Clouds; // the last one brings the platform
        Required<Image> Platform, GoodHero, BadHero, LooseTopKey, LooseBottomKey, SepateLine;
        Required<CustomAnimation> KeyEnergy, KeyExplosive;       // of a victory
        Required<CustomAnimation> BadHeroEnergy, LooseExplosive; // of a defeat
        float CloudSpeed = 1, HeroesMoveSpeed = 1;               // seconds
        float OffStage = 300;                                    // how far aside everything waits
        Vector2 LooseBrokenKeyFlyPositionTo;
        FIELDS_AFTER(Component, Clouds, Platform, GoodHero, BadHero, LooseTopKey, LooseBottomKey, SepateLine, KeyEnergy,
                     KeyExplosive, BadHeroEnergy, LooseExplosive, CloudSpeed, HeroesMoveSpeed, OffStage,
                     LooseBrokenKeyFlyPositionTo)

        Routine StartAnimation(bool isWin); // once

    private:
        Tween Enter(Image& actor, float seconds);
        Tween Exit(Image& actor, float seconds);
        Routine OnStartMoveClouds();
        Routine OnCloudsFinishMove();
        Routine OnStartKeyHit();
        Routine Loose_OnStartKeyHit();
        Routine OnStartMoveCloudBack();
        void Burst(CustomAnimation& charge, CustomAnimation& explosive, const std::string& sheets);
        void Wave(const Component& at, const char* sheet, float scale);
    };
}
