#include "levels/People.h"

#include "levels/Character.h"

void People::act(const std::string& look, const std::string& sound) const {
    for (Character* who : all_) who->act(look, sound);
}

void People::show(const std::string& look) const {
    for (Character* who : all_) who->show(look);
}

void People::hold(const std::string& thing) const {
    for (Character* who : all_) who->hold(thing);
}

void People::ask(const std::string& wish) const {
    for (Character* who : all_) who->ask(wish);
}

People People::without(const Character& who) const {
    std::vector<Character*> others = all_;
    std::erase(others, &who);
    return others;
}

void People::settle(const std::string& places) const {
    const std::size_t star = places.find('*');
    for (Character* who : all_) who->settle(std::string(places).replace(star, 1, who->name()));
}
