#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <type_traits>

#include "stage/Value.h"

class Clip;

// What a C++ clip lets movies use under its own names: operations to call, fields to read and set,
// and sounds. A class describes itself in `static void describe(Members&)`; a derived class
// lets its base describe itself first.
class Members {
public:
    using Operation = std::function<void(Clip&, const std::string& argument)>;
    using Known = std::function<bool(const std::string&)>;

    struct Field {
        std::function<Value(Clip&)> get;
        std::function<void(Clip&, const Value&)> set;
    };

    template <class T>
    void operation(const std::string& name, void (T::*member)()) {
        operations_[name] = [member](Clip& clip, const std::string&) { (static_cast<T&>(clip).*member)(); };
    }

    template <class T>
    void operation(const std::string& name, void (T::*member)(const std::string&)) {
        operations_[name] = [member](Clip& clip, const std::string& argument) {
            (static_cast<T&>(clip).*member)(argument);
        };
    }

    template <class T, class V>
    void field(const std::string& name, V T::*member) {
        field<T>(name, [member](T& clip) -> V& { return clip.*member; });
    }

    // For a field that lies deeper: `reach` leads from the clip to it.
    template <class T, class Reach>
    void field(const std::string& name, Reach reach) {
        using V = std::remove_reference_t<std::invoke_result_t<Reach, T&>>;
        fields_[name] = {[reach](Clip& clip) { return Value(reach(static_cast<T&>(clip))); },
                         [reach](Clip& clip, const Value& value) {
                             if constexpr (std::is_same_v<V, std::string>)
                                 reach(static_cast<T&>(clip)) = value.text();
                             else if constexpr (std::is_same_v<V, Value>)
                                 reach(static_cast<T&>(clip)) = value;
                             else
                                 reach(static_cast<T&>(clip)) = static_cast<V>(value.number());
                         }};
    }

    // The clip is a level or a screen: what the clips below it call "the level".
    void leads() { leads_ = true; }

    // What movies may call sounds.
    void sounds(std::set<std::string> names) { sounds_ = std::move(names); }

    const Operation* operation(const std::string& name) const { return look(operations_, name); }
    const Field* field(const std::string& name) const { return look(fields_, name); }
    bool isLevel() const { return leads_; }
    const std::optional<std::set<std::string>>& sounds() const { return sounds_; }
    std::set<std::string> operations() const { return names(operations_); }
    std::set<std::string> fields() const { return names(fields_); }

private:
    template <class T>
    static std::set<std::string> names(const std::map<std::string, T>& all) {
        std::set<std::string> result;
        for (const auto& [name, value] : all) result.insert(name);
        return result;
    }

    template <class T>
    static const T* look(const std::map<std::string, T>& all, const std::string& name) {
        const auto found = all.find(name);
        return found == all.end() ? nullptr : &found->second;
    }

    std::map<std::string, Operation> operations_;
    std::map<std::string, Field> fields_;
    std::optional<std::set<std::string>> sounds_;
    bool leads_ = false;
};
