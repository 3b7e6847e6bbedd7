#include "host/driver/Script.h"

#include "engine/files/PropertyList.h"
#include "engine/input/TextInput.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Director.h"
#include "host/driver/HostAnswers.h"
#include "host/driver/SceneTree.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <iomanip>
#include <iostream>
#include <map>
#include <memory>
#include <optional>
#include <sstream>
#include <stdexcept>
#include <vector>

using engine::Director;
using engine::Point;

namespace host {

namespace {
constexpr float kPatience = 30;

using Failure = std::runtime_error;

int framesIn(float seconds) {
    return static_cast<int>(std::lround(seconds / Director::kFrameInterval));
}

void passFrame(Stage& stage) {
    if (stage.hasEnded()) throw Failure("the game has ended meanwhile");
    stage.frame();
}

/// A player taps what he has had time to see.
void waitForTouches(Stage& stage) {
    for (int left = framesIn(kPatience); !Director::shared().touchDispatcher().isEnabled(); --left) {
        if (left == 0) throw Failure("the game takes no touches");
        if (stage.hasEnded()) return;
        stage.frame();
    }
}

void press(Stage& stage, Point point) {
    if (stage.isPressing()) throw Failure("the finger is down already: release it first");
    waitForTouches(stage);
    stage.press(point);
    stage.frame();
}

void move(Stage& stage, Point point) {
    if (!stage.isPressing()) throw Failure("no finger is down: press first");
    stage.moveTo(point);
    stage.frame();
}

void release(Stage& stage) {
    if (!stage.isPressing()) throw Failure("no finger is down: press first");
    stage.release();
    stage.frame();
}

void tap(Stage& stage, Point point) {
    press(stage, point);
    release(stage);
}

void drag(Stage& stage, Point from, Point to, float seconds) {
    const int frames = std::max(1, framesIn(seconds));
    press(stage, from);
    for (int frame = 1; frame <= frames; ++frame) {
        move(stage, from + (to - from) * (static_cast<float>(frame) / static_cast<float>(frames)));
    }
    release(stage);
}

void waitForText(Stage& stage, const std::string& text) {
    const auto holdsText = [&text](const std::string& label) { return label.find(text) != label.npos; };
    for (int left = framesIn(kPatience); !findLabel(holdsText); --left) {
        if (left <= 0) throw Failure("the text did not appear");
        passFrame(stage);
    }
}

/// Plays on as somebody who presses the same two buttons again and again, whatever opens meanwhile.
void tapUntil(Stage& stage, const std::string& text, Point one, Point other) {
    constexpr float kPace = 0.7f, kLongest = 900;
    int taps = 0;
    while (!findLabel([&text](const std::string& label) { return label.find(text) != label.npos; })) {
        if (static_cast<float>(++taps) * kPace > kLongest) throw Failure("the text did not appear");
        tap(stage, one);
        std::swap(one, other);
        for (int frames = framesIn(kPace); frames > 0; --frames) passFrame(stage);
    }
}

Point placeOf(const std::string& text) {
    const auto point = findLabel([&text](const std::string& label) { return label == text; });
    if (!point) throw Failure("there is no such text on the screen");
    return *point;
}

void type(Stage& stage, const std::string& text) {
    if (!engine::TextInput::shared().hasFocus()) throw Failure("nothing takes text: tap an edit box first");
    engine::TextInput::shared().insertText(text);
    stage.frame();
}

void pressKey(Stage& stage, const std::string& key) {
    auto& keys = Director::shared().keypadDispatcher();
    if (key == "back") {
        keys.backClicked();
    } else if (key == "menu") {
        keys.menuClicked();
    } else {
        throw Failure("the keys are back and menu");
    }
    stage.frame();
}

void tellServer(Stage& stage, const std::string& order) {
    const auto isDone = std::make_shared<std::optional<bool>>();
    engine::HttpClient::shared().send(
        {.method = engine::HttpRequest::Method::Post,
         .url = engine::readPropertyList("socket/socketConfig.plist")["webServer"].asText() + "order",
         .body = order,
         .onResponse = [isDone](const engine::HttpResponse& response) { *isDone = response.succeeded(); }});
    while (!isDone->has_value()) passFrame(stage);
    if (!**isDone) throw Failure("the practice server doesn't do that");
}

void decidePayments(const std::string& outcome) {
    const std::map<std::string, Payment> outcomes{{"paid", Payment::Paid},
                                                  {"late", Payment::Late},
                                                  {"refused", Payment::Refused},
                                                  {"cancelled", Payment::Cancelled}};
    const auto found = outcomes.find(outcome);
    if (found == outcomes.end()) throw Failure("payments are paid, late, refused or cancelled");
    setPayments(found->second);
}

void decideSharing(const std::string& outcome) {
    if (outcome != "works" && outcome != "fails") throw Failure("sharing works or fails");
    setSharing(outcome == "works");
}

void saveShot(Stage& stage, const std::string& file) {
    stage.frame();
    if (!stage.saveScreenshot(file)) throw Failure("the picture could not be written");
}

struct Line;

/// For a command that takes the rest of its line as it is.
constexpr std::size_t kAnything = -1;

struct Command {
    const char* name;
    const char* form;
    std::size_t numbers;
    std::size_t texts;
    void (*run)(Stage& stage, const Line& line);
};

struct Line {
    int number = 0;
    std::string content;
    const Command* command = nullptr;
    std::vector<float> numbers;
    std::vector<std::string> texts;

    Point point() const { return {numbers[0], numbers[1]}; }
    std::string rest() const {
        const auto gap = content.find(' ');
        return gap == content.npos ? "" : content.substr(gap + 1);
    }
    Failure failure(const std::string& reason) const {
        return Failure("Line " + std::to_string(number) + ", " + content + ": " + reason);
    }
};

const Command kCommands[] = {
    {"wait", "wait SECONDS", 1, 0,
     [](Stage& stage, const Line& line) {
         for (int frames = framesIn(line.numbers[0]); frames > 0; --frames) passFrame(stage);
     }},
    {"until", "until \"TEXT\"", 0, 1, [](Stage& stage, const Line& line) { waitForText(stage, line.texts[0]); }},
    {"until", "until \"TEXT\" X1 Y1 X2 Y2", 4, 1,
     [](Stage& stage, const Line& line) {
         const auto& n = line.numbers;
         tapUntil(stage, line.texts[0], {n[0], n[1]}, {n[2], n[3]});
     }},
    {"tap", "tap \"TEXT\"", 0, 1, [](Stage& stage, const Line& line) { tap(stage, placeOf(line.texts[0])); }},
    {"tap", "tap X Y", 2, 0, [](Stage& stage, const Line& line) { tap(stage, line.point()); }},
    {"press", "press \"TEXT\"", 0, 1, [](Stage& stage, const Line& line) { press(stage, placeOf(line.texts[0])); }},
    {"press", "press X Y", 2, 0, [](Stage& stage, const Line& line) { press(stage, line.point()); }},
    {"move", "move X Y", 2, 0, [](Stage& stage, const Line& line) { move(stage, line.point()); }},
    {"release", "release", 0, 0, [](Stage& stage, const Line&) { release(stage); }},
    {"drag", "drag X1 Y1 X2 Y2 SECONDS", 5, 0,
     [](Stage& stage, const Line& line) {
         const auto& n = line.numbers;
         drag(stage, {n[0], n[1]}, {n[2], n[3]}, n[4]);
     }},
    {"type", "type \"TEXT\"", 0, 1, [](Stage& stage, const Line& line) { type(stage, line.texts[0]); }},
    {"key", "key back|menu", 0, 1, [](Stage& stage, const Line& line) { pressKey(stage, line.texts[0]); }},
    {"payments", "payments paid|late|refused|cancelled", 0, 1,
     [](Stage&, const Line& line) { decidePayments(line.texts[0]); }},
    {"sharing", "sharing works|fails", 0, 1, [](Stage&, const Line& line) { decideSharing(line.texts[0]); }},
    {"logout", "logout", 0, 0,
     [](Stage& stage, const Line&) {
         logOut();
         stage.frame();
     }},
    {"shot", "shot FILE.png", 0, 1, [](Stage& stage, const Line& line) { saveShot(stage, line.texts[0]); }},
    {"tree", "tree", 0, 0, [](Stage&, const Line&) { printSceneTree(std::cout); }},
    {"server", "server LINE", 0, kAnything, [](Stage& stage, const Line& line) { tellServer(stage, line.rest()); }},
    {"quit", "quit", 0, 0, nullptr},
};

/// Splits a line at its blanks. A quoted text may hold some, and \" for a quotation mark; it is never a number.
Line parse(const std::string& content, int number) {
    Line line{.number = number, .content = content};
    std::istringstream in(content);
    std::string name, word;
    in >> name;
    while (!(in >> std::ws).eof()) {
        const bool quoted = in.peek() == '"';
        in >> std::quoted(word);
        char* end = nullptr;
        const float value = std::strtof(word.c_str(), &end);
        if (!quoted && *end == '\0' && std::isfinite(value)) {
            line.numbers.push_back(value);
        } else {
            line.texts.push_back(word);
        }
    }

    std::string forms;
    for (const Command& command : kCommands) {
        if (name != command.name) continue;
        const bool fits = line.numbers.size() == command.numbers && line.texts.size() == command.texts;
        if (fits || command.texts == kAnything) line.command = &command;
        forms += (forms.empty() ? "" : " or ") + std::string(command.form);
    }
    if (forms.empty()) throw line.failure("unknown command");
    if (!line.command) throw line.failure("the form is " + forms);
    return line;
}
}  // namespace

void play(Stage& stage, const std::string& script) {
    std::vector<Line> lines;
    std::istringstream in(script);
    std::string content;
    for (int number = 1; std::getline(in, content); ++number) {
        const auto start = content.find_first_not_of(" \t\r");
        if (start != content.npos && content[start] != '#') lines.push_back(parse(content.substr(start), number));
    }

    for (const Line& line : lines) {
        if (!line.command->run) return Director::shared().end();
        if (stage.hasEnded()) throw line.failure("the game has ended before");
        try {
            line.command->run(stage, line);
        } catch (const Failure& failure) {
            throw line.failure(failure.what());
        }
    }
}

}  // namespace host
