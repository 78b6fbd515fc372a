/*
 * Unfolds a compact constant grid into the full templates of the progress tree. Each cell gives
 * its rewards, its starting state and, as bit flags, the places of the row above that open it.
 * Tree() walks the cells once, row by row, and turns the flags into absolute indexes;
 * GetTemplate() serves places from that one list by wrapping the index. The order of the cells is
 * the numbering itself, so inserting one renumbers those after it.
 */
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/goals/ProgressTreeNode.h"

namespace Trelvane::Common
{
    namespace
    {
        using enum EBonus;
        // Named one by one because EProgressState has a None of its own, which would clash with
        // EBonus::None under a second using enum.
        constexpr auto Open = EProgressState::Open;
        constexpr auto Hide = EProgressState::Hide;
        constexpr auto Blocked = EProgressState::Blocked;

        // Which places above open this one: the left, the middle, the right.
        constexpr int L = 1, U = 2, R = 4;

        // A place without a special reward is empty.
        struct Place
        {
            EBonus SpecNode = None;
            EBonus Type = None;
            // L, U and R are separate bits, so they combine: L | R is 5 and leaves out the middle.
            // The first row keeps 0, as nothing stands above it.
            int Prev = 0;
            EProgressState State = EProgressState::None;
        };

        // clang-format off
        constexpr Place Places[] = {
            {},                              {Pack, Ally, 0, Open},            {},                              {Pack2X, Dron, 0, Open},          {},
            {SSpherite, Ally, R, Blocked},   {SHowitzer, Ally, U, Blocked},    {},                              {STeplica, Dron, U, Blocked},     {SBochka, Dron, L, Blocked},
            {PackRnd, Ally, U, Hide},        {Pack, Ally, U, Blocked},         {PackRnd, Dron, L | R, Blocked}, {PackRnd, Dron, R, Blocked},      {Pack, Ally, U, Blocked},
            {SuperRnd, Dron, R, Blocked},    {PackRnd, Ally, U, Blocked},      {Pack, Dron, U, Blocked},        {SuperRnd, Dron, U, Hide},        {Pack, Ally, U, Blocked},
            {Pack, Dron, U | R, Hide},       {Pack, Ally, U, Blocked},         {Pack, Dron, L | U, Blocked},    {PackRnd, Ally, L | R, Blocked},  {},
            {PackRnd, Dron, R, Blocked},     {SuperRnd, Ally, U | R, Blocked}, {SuperRnd, Ally, U, Hide},       {SuperRnd, Dron, L | U, Blocked}, {Pack, Ally, L, Blocked},
            {Pack, Dron, U, Blocked},        {Pack, Dron, L, Blocked},         {SuperRnd, Ally, U, Hide},       {Pack, Dron, R, Blocked},         {Pack, Ally, U, Blocked},
            {Pack, Dron, U | R, Blocked},    {PackRnd, Ally, U, Blocked},      {SuperRnd, Ally, L, Blocked},    {PackRnd, Dron, U | R, Blocked},  {Pack, Ally, U, Hide},
            {Pack, Dron, U, Blocked},        {Pack, Ally, U, Blocked},         {Pack, Ally, R, Blocked},        {SuperRnd, Dron, U, Blocked},     {PackRnd, Ally, U, Hide},
            {SuperRnd, Ally, U | R, Hide},   {Pack, Dron, L | U, Blocked},     {Pack, Ally, L, Blocked},        {PackRnd, Ally, L | R, Blocked},  {},
            {PackRnd, Dron, R, Blocked},     {Pack, Dron, U, Blocked},         {Pack, Dron, L | R, Blocked},    {Pack, Ally, L, Blocked},         {Pack, Ally, L, Blocked},
            {},                              {Pack, Dron, U, Blocked},         {PackRnd, Dron, L | R, Blocked}, {SuperRnd, Ally, U, Hide},        {PackRnd, Ally, U, Blocked},
            {SuperRnd, Dron, R, Hide},       {PackRnd, Dron, R, Blocked},      {Pack, Dron, U, Blocked},        {},                               {SuperRnd, Ally, U, Blocked},
            {},                              {},                               {Pack, Dron, U, Blocked},        {PackRnd, Ally, L | R, Blocked},  {Pack, Ally, U, Blocked},
            {},                              {SuperRnd, Dron, R, Blocked},     {Pack, Ally, R, Blocked},        {},                               {Pack, Ally, U, Blocked},
            {PackRnd, Dron, R, Hide},        {Pack, Ally, R, Blocked},         {Pack, Dron, L, Blocked},        {PackRnd, Ally, L | R, Hide},     {},
            {SuperRnd, Dron, U, Hide},       {PackRnd, Ally, U, Blocked},      {},                              {SuperRnd, Dron, L, Blocked},     {Pack, Ally, L, Blocked},
            {SuperRnd, Dron, U, Hide},       {Pack, Dron, L | U, Blocked},     {Pack, Ally, L, Blocked},        {PackRnd, Dron, U, Blocked},      {Pack, Ally, U, Blocked},
            {PackRnd, Dron, U | R, Blocked}, {Pack, Ally, U | R, Blocked},     {SuperRnd, Ally, U, Hide},       {Pack, Dron, L | U | R, Blocked}, {PackRnd, Ally, U, Blocked},
            {Pack, Dron, U | R, Blocked},    {SuperRnd, Ally, U, Hide},        {},                              {SuperRnd, Dron, U, Hide},        {Pack, Ally, L | U, Blocked},
        };
        // clang-format on
    }

    // Built at the first call and kept until the program ends, so references to its places stay
    // valid.
    const std::vector<ProgressTreeNodeTemplate>& ProgressTreeNodeTemplates::Tree()
    {
        static const auto tree = []
        {
            constexpr int row = PlayerProgressTree::ColumnsCount;
            std::vector<ProgressTreeNodeTemplate> templates;
            for (const auto& place : Places)
            {
                // Ally and Dron keep their defaults: Type tells which of the two the steps pay,
                // not which ally or colour.
                ProgressTreeNodeTemplate node;
                // The size before push_back is the position of this place, and the indexes below
                // count from it.
                node.Index = static_cast<int>(templates.size());
                node.SpecNode = place.SpecNode;
                node.State = place.State;
                node.Type = place.Type;
                // Place 12 has L | R: its left is 12 - 5 - 1 = 6, its right 12 - 5 + 1 = 8, its
                // middle 0. A place in the first column must not use L, nor one in the last column
                // R, or the index falls into another row. 0 can stand for none because place 0 is
                // empty.
                node.PrevLeft = place.Prev & L ? node.Index - row - 1 : 0;
                node.PrevUp = place.Prev & U ? node.Index - row : 0;
                node.PrevRight = place.Prev & R ? node.Index - row + 1 : 0;
                templates.push_back(node);
            }
            return templates;
        }();
        return tree;
    }

    const ProgressTreeNodeTemplate& ProgressTreeNodeTemplates::GetTemplate(int index)
    {
        // With 100 places, index 106 gives place 6, whose Index is still 6 and PrevUp 1: the
        // offset of the repeat is left to the caller. The index must not be negative.
        return Tree().at(static_cast<size_t>(index) % Tree().size());
    }
}
