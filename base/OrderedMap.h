/*
 * Keeps key-value pairs in one vector, in order of insertion. Up to twelve entries are compared
 * one after another; from the thirteenth on, a hash table of positions in that vector finds them,
 * and IndexOf hides the difference from the lookups. Whatever changes positions must bring the
 * table up to date in the same call: adding enters the new last position, clearing drops the
 * table, and erasing drops it and builds it again if enough entries remain.
 */
#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Trelvane
{
    // A map that is walked in the order in which its keys were first put in. Small maps are searched
    // from the front; larger ones keep an index. Adding and erasing move entries: keep no pointers to them.
    template <class Key, class Value>
    class OrderedMap
    {
    public:
        using key_type = Key;
        using mapped_type = Value;
        using value_type = std::pair<Key, Value>;

        OrderedMap() = default;
        OrderedMap(std::initializer_list<value_type> entries)
        {
            reserve(entries.size());
            // A key given twice keeps its first place and takes its last value.
            for (const auto& entry : entries)
                (*this)[entry.first] = entry.second;
        }

        // The walk hands out the stored pairs themselves. Change only the value: a new key would
        // not match the slot chosen by the hash of the old one.
        auto begin() { return entries_.begin(); }
        auto end() { return entries_.end(); }
        auto begin() const { return entries_.begin(); }
        auto end() const { return entries_.end(); }
        size_t size() const { return entries_.size(); }
        bool empty() const { return entries_.empty(); }
        void reserve(size_t count) { entries_.reserve(count); }

        void clear()
        {
            entries_.clear();
            slots_.clear();
        }

        template <class K>
        bool contains(const K& key) const
        {
            return IndexOf(key) != Absent;
        }

        // The value of a key, or nullptr.
        template <class K>
        Value* TryGet(const K& key)
        {
            const auto index = IndexOf(key);
            return index == Absent ? nullptr : &entries_[index].second;
        }

        template <class K>
        const Value* TryGet(const K& key) const
        {
            return const_cast<OrderedMap*>(this)->TryGet(key);
        }

        // The value of a key that must be there.
        template <class K>
        Value& at(const K& key)
        {
            if (auto* value = TryGet(key))
                return *value;
            throw std::out_of_range("the map has no such key");
        }

        template <class K>
        const Value& at(const K& key) const
        {
            return const_cast<OrderedMap*>(this)->at(key);
        }

        // The value of a key; an absent one is put at the end with an empty value.
        Value& operator[](const Key& key)
        {
            if (auto* value = TryGet(key))
                return *value;
            // The entry has to be in the vector first, because Enter goes by the new size and
            // reads the key from there.
            entries_.emplace_back(key, Value{});
            Enter(entries_.size() - 1);
            return entries_.back().second;
        }

        // False, and nothing changed, when the key is there already.
        bool Add(const Key& key, Value value)
        {
            if (contains(key))
                return false;
            (*this)[key] = std::move(value);
            return true;
        }

        template <class K>
        bool erase(const K& key)
        {
            const auto index = IndexOf(key);
            if (index == Absent)
                return false;
            entries_.erase(entries_.begin() + index);
            // The entries behind the erased one have moved down by one, so the positions in the
            // slots no longer hold. With twelve or fewer left, IndexOf goes back to searching from
            // the front.
            slots_.clear();
            if (entries_.size() > SearchedFromTheFront)
                BuildIndex();
            return true;
        }

        // Order counts: the same pairs put in differently make unequal maps.
        bool operator==(const OrderedMap& other) const { return entries_ == other.entries_; }

    private:
        static constexpr size_t SearchedFromTheFront = 12;
        static constexpr uint32_t Absent = UINT32_MAX;

        template <class K>
        static size_t Hash(const K& key)
        {
            // Strings are hashed as views, so that a literal finds the slot of an equal
            // std::string. Other hashes are multiplied and shifted to bring higher bits under the
            // mask; where the standard hash returns integers unchanged, multiples of 64 would
            // otherwise all start at slot 0 of 64.
            if constexpr (std::is_convertible_v<const K&, std::string_view>)
                return std::hash<std::string_view>()(key);
            else
                return std::hash<Key>()(key) * 0x9E3779B97F4A7C15u >> 20;
        }

        template <class K>
        uint32_t IndexOf(const K& key) const
        {
            if (slots_.empty())
            {
                for (size_t i = 0; i < entries_.size(); ++i)
                    if (entries_[i].first == key)
                        return static_cast<uint32_t>(i);
                return Absent;
            }
            const auto mask = slots_.size() - 1;
            // Ends at a free slot at the latest, and there is one, as Enter keeps at least half of
            // them free.
            for (auto slot = Hash(key) & mask; slots_[slot] != Absent; slot = (slot + 1) & mask)
                if (entries_[slots_[slot]].first == key)
                    return slots_[slot];
            return Absent;
        }

        void Enter(size_t index)
        {
            if (entries_.size() <= SearchedFromTheFront)
                return;
            // The 13th entry finds no slots and gets 64; the 33rd finds 66 > 64 and gets 256.
            if (entries_.size() * 2 > slots_.size())
                return BuildIndex();
            const auto mask = slots_.size() - 1;
            auto slot = Hash(entries_[index].first) & mask;
            while (slots_[slot] != Absent)
                slot = (slot + 1) & mask;
            slots_[slot] = static_cast<uint32_t>(index);
        }

        void BuildIndex()
        {
            // A power of two, so that size - 1 works as a mask. With four slots or more per entry,
            // the Enter calls below do not build again.
            size_t count = 64;
            while (count < entries_.size() * 4)
                count *= 2;
            slots_.assign(count, Absent);
            for (size_t i = 0; i < entries_.size(); ++i)
                Enter(i);
        }

        std::vector<value_type> entries_;
        std::vector<uint32_t> slots_; // open addressing into entries_; empty for a small map
    };
}
