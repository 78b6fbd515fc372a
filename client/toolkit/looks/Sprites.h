#pragma once

#include "base/Ref.h"
#include "platform/drawing/Sprite.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Pictures that stand for no value of the rules, set in the scene.
    struct Sprites : Component
    {
        static inline Link<Sprites> I;

        using Picture = Ref<Sprite>;

        Picture BigFlag, OperPoint, OperPointExit, EnemyEase, EnemyHard, EnemyMedium;
        Picture Invisible; // in place of a picture that is missing
        Picture Attention, AttentionHalf, AttentionRaport, Info, Question, QuestionGray, NeonQuestion, NeonQuestionBig;
        Picture Cancel, Ok, CurBlackCoin, Citizen, Change, PerkBack, AchivStar, Gold, MessageYellow;
        Picture NoPetrolSim, NoPetrolBuild;

        FIELDS_AFTER(Component, BigFlag, OperPoint, OperPointExit, EnemyEase, EnemyHard, EnemyMedium, Invisible,
                     Attention, AttentionHalf, AttentionRaport, Info, Question, QuestionGray, NeonQuestion,
                     NeonQuestionBig, Cancel, Ok, CurBlackCoin, Citizen, Change, PerkBack, AchivStar, Gold,
                     MessageYellow, NoPetrolSim, NoPetrolBuild)

        void OnWake() override { I = this; }

        // None as long as no scene has brought them.
        static Picture Get(Picture Sprites::* field) { return I ? I.Get()->*field : nullptr; }
    };
}
