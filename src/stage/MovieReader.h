#pragma once

#include <map>
#include <memory>
#include <string>

#include <yaml-cpp/yaml.h>

#include "pictures/PictureBook.h"
#include "stage/ClipPlan.h"
#include "stage/Library.h"

// Reads the files of one movie. Nothing of a movie with a mistake reaches the library: it throws a
// MovieError that names the file and the line.
class MovieReader {
public:
    // `mainClass` as for MovieCheck.
    MovieReader(PictureBook& pictures, Library& library, std::string mainClass)
        : pictures_(pictures), library_(library), mainClass_(std::move(mainClass)) {}

    // Both take every file and leave alone what is not theirs; pictures come first.
    void addPicture(const std::string& file, const std::string& text);
    void addClips(const std::string& file, const std::string& text);
    void finish();

private:
    struct Source {
        std::string file;
        int line;
        YAML::Node body;
    };

    std::shared_ptr<const ClipPlan> plan(const std::string& name);
    std::shared_ptr<const ClipPlan> read(const std::string& name, const Source& source);
    void readChildren(ClipPlan& plan, const YAML::Node& children);
    void readLooks(ClipPlan& plan, const YAML::Node& looks, const YAML::Node& moods);
    void readLook(ClipPlan& plan, const std::string& label, int frame, const YAML::Node& look);
    void readFrame(ClipPlan& plan, const std::string& key, const YAML::Node& steps);
    void addSteps(ClipPlan& plan, int frame, const std::string& steps, int line);
    // `name` names what has to get an entry of its own.
    std::vector<Placement> readWhat(ClipPlan& plan, const std::string& name, const YAML::Node& what);
    Placement readPlacement(ClipPlan& plan, const std::string& text, int line);
    void readOption(ClipPlan& plan, Placement& placement, Words& words, const std::string& option);
    std::string inPlace(const ClipPlan& plan, const std::string& name, const YAML::Node& body);

    PictureBook& pictures_;
    Library& library_;
    std::string mainClass_;
    std::map<std::string, Source> sources_;
    std::map<std::string, std::shared_ptr<const ClipPlan>> plans_;
};
