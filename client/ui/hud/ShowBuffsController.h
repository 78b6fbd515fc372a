#pragma once

#include "base/Enum.h"
#include "client/ui/PoolInstancer.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct PersonBuff;

    ENUM(ShowBuffState, int, Self, Enemy, SelfNoAbiltys)

    // One buff, with its seconds.
    struct ShowBuffsItem : Component
    {
        Required<Image> image, BackGround;
        Required<Platform::Text> Text;

        FIELDS_AFTER(Component, image, Text, BackGround)

        void Show(const PersonBuff& buff);
    };

    // A row of them.
    struct BuffRoot
    {
        ShowBuffState State = ShowBuffState::Self;
        Link<Object> Root;
        Link<Client::ShowBuffsItem> ShowBuffsItem;

        FIELDS(State, Root, ShowBuffsItem)

        PoolInstancer<Ref<PersonBuff>, Client::ShowBuffsItem> PoolBuffs;

        std::vector<Ref<PersonBuff>> Buffs() const;
    };

    // What works on the hero and on his enemy.
    struct ShowBuffsController : Component
    {
        Required<Text> ImmunText, IconFontText, Stamina;
        std::vector<BuffRoot> buffRoot;
        std::vector<Link<Rectangle>> Panels; // beside those that hang down to its place it makes way

        FIELDS_AFTER(Component, ImmunText, IconFontText, Stamina, buffRoot, Panels)

        void OnWake() override;
        void OnEnable() override;

    private:
        void Show();
        void MakeWay();

        float left_ = 0; // where it stands else
    };
}
