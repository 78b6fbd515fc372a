#pragma once

#include "client/craft/animation/CustomAnimation.h"

namespace Trelvane::Client
{
    // The short play before the result of an armour: clouds roll in, the good and the evil hero meet over the key, and
    // it bursts with light or breaks. The template has everything on stage.
    struct CraftCinematicLoose : Component
    {
        std::vector<Link<Image>> Clouds; // the last one brings the platform
        Required<Image> Platform, LooseTopKey, LooseBottomKey;
        Required<Image> GoodHero, BadHero, SepateLine;                    // of a victory
        Required<Image> GoodHeroL, BadHeroL;                              // of a defeat
        Required<CustomAnimation> KeyEnergy, KeyExplosive;                // of a victory
        Required<CustomAnimation> BadHeroEnergy, LooseExplosive;          // of a defeat
        float CloudSpeed = 1, CloudFadeSpeed = 1, CloudFadeSpeedBack = 1; // seconds, like those of the heroes
        float HeroesMoveSpeed = 1, HeroesFadeSpeed = 1;
        float CloudStartSize = 0.4f; // from which they grow
        float OffStage = 300;        // how far aside everything waits
        Vector2 LooseBrokenKeyFlyPositionTo;
        FIELDS_AFTER(Component, Clouds, Platform, LooseTopKey, LooseBottomKey, GoodHero, BadHero, SepateLine, GoodHeroL,
                     BadHeroL, KeyEnergy, KeyExplosive, BadHeroEnergy, LooseExplosive, CloudSpeed, CloudFadeSpeed,
                     CloudFadeSpeedBack, CloudStartSize, HeroesMoveSpeed, HeroesFadeSpeed, OffStage,
                     LooseBrokenKeyFlyPositionTo)

        Routine StartAnimation(bool isWin);
        void ResetAnimation(); // also in the middle of it

        bool IsPlaying() const { return IsActive(); }

        void OnWake() override;
        void OnFrame() override;

    private:
        Routine Play(bool isWin);
        Tween Enter(Image& actor, float moveSeconds, float fadeSeconds);
        Tween Exit(Image& actor, float moveSeconds, float fadeSeconds);
        Routine OnStartMoveClouds();
        Routine OnCloudsFinishMove(Image& good, Image& evil);
        Routine OnStartKeyHit();
        Routine Loose_OnStartKeyHit();
        Routine OnStartMoveCloudBack(Image& good, Image& evil);
        void Burst(CustomAnimation& charge, CustomAnimation& explosive, const std::string& sheets);
        CustomAnimation& Wave(const Component& at, const char* sheet, float scale);
        std::vector<Link<Image>> Actors() const;

        std::vector<Vector2> places_; // of the actors, on stage
        RoutineLink play_;
    };
}
