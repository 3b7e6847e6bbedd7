#include "host/driver/Script.h"

#include "engine/files/PropertyList.h"
#include "engine/input/TextInput.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Director.h"
#include "host/driver/HostAnswers.h"
#include "host/driver/SceneTree.h"
#include "host/driver/Targets.h"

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
#include <thread>
#include <vector>

using engine::Director;
using engine::Point;

namespace host {

namespace {
constexpr float kPatience = 30;

using Failure = std::runtime_error;

int framesIn(const Stage& stage, float seconds) {
    return static_cast<int>(std::lround(seconds * static_cast<float>(stage.framesPerSecond())));
}

void passFrame(Stage& stage) {
    if (stage.hasEnded()) throw Failure("the game has ended meanwhile");
    stage.frame();
}

/// Waits until the game accepts a tap at this point. The game ignores the second tap of a double tap, and taps on
/// something that has only just appeared.
void waitForTouches(Stage& stage, Point at) {
    auto& touches = Director::shared().touchDispatcher();
    for (int left = framesIn(stage, kPatience); !touches.takesTap(at); --left) {
        if (left == 0) throw Failure("the game takes no touches");
        if (stage.hasEnded()) return;
        stage.frame();
    }
}

void press(Stage& stage, Point point, bool waits = true) {
    if (stage.isPressing()) throw Failure("the finger is down already: release it first");
    if (waits) waitForTouches(stage, point);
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

/// Lets the first 30 ms of a touch pass without a movement. During every third touch, a second finger briefly touches
/// the window's edge, as the palm of a real hand does.
void restThumb(Stage& stage) {
    constexpr int kPalm = 1;
    const bool comesWithPalm = stage.pressCount() % 3 == 0;
    auto& touches = Director::shared().touchDispatcher();
    const Point edge{stage.size().width - 1, stage.size().height * 0.35f};
    if (comesWithPalm) touches.touchBegan(kPalm, edge);
    for (int frames = framesIn(stage, 0.03f); frames > 0; --frames) stage.frame();
    if (comesWithPalm) touches.touchEnded(kPalm, edge);
}

/// Imitates a real thumb, which rolls a little during a tap: moves the finger by 0.8 mm within 90 ms. The window counts
/// as 65 mm wide.
void rollThumb(Stage& stage, Point from) {
    const float way = std::min(stage.size().width, stage.size().height) * 0.8f / 65;
    const Point direction{0.8f, 0.6f};
    restThumb(stage);
    for (int frame = 1, last = framesIn(stage, 0.06f); frame <= last; ++frame) {
        move(stage, from + direction * (way * static_cast<float>(frame) / static_cast<float>(last)));
    }
}

void tap(Stage& stage, Point point, bool waits = true) {
    press(stage, point, waits);
    if (stage.imitatesHand()) rollThumb(stage, point);
    release(stage);
}

void drag(Stage& stage, Point from, Point to, float seconds) {
    const int frames = std::max(1, framesIn(stage, seconds));
    press(stage, from);
    if (stage.imitatesHand()) restThumb(stage);
    for (int frame = 1; frame <= frames; ++frame) {
        move(stage, from + (to - from) * (static_cast<float>(frame) / static_cast<float>(frames)));
    }
    release(stage);
}

void waitForText(Stage& stage, const std::string& text) {
    const auto holdsText = [&text](const std::string& label) { return label.find(text) != label.npos; };
    for (int left = framesIn(stage, kPatience); !findLabel(holdsText); --left) {
        if (left <= 0) throw Failure("the text did not appear");
        passFrame(stage);
    }
}

/// The place of a touch: a point, or the name of something on the screen.
struct Place {
    Point point;
    bool isInPercent = false;
    std::string name;
    int ordinal = 0;

    std::optional<Point> find() const {
        if (!name.empty()) return findTarget(name, ordinal);
        const engine::Size window = Director::shared().getWinSize();
        return isInPercent ? Point{point.x * window.width, point.y * window.height} * 0.01f : point;
    }
    Point get() const {
        const auto found = find();
        if (!found) throw Failure("there is no such thing on the screen");
        return *found;
    }
    /// Like `get`. But if a thing isn't there yet, waits until it has appeared and come to rest: the server's answer
    /// may be late.
    Point await(Stage& stage) const {
        if (find()) return get();
        for (int left = framesIn(stage, kPatience); left > 0 && !find(); --left) passFrame(stage);
        for (int left = framesIn(stage, 1); left > 0; --left) passFrame(stage);
        return get();
    }
};

/// Taps the places one after the other, again and again, until the text is on the screen. It doesn't matter which other
/// screens open before that.
void tapUntil(Stage& stage, const std::string& text, const std::vector<Place>& places) {
    constexpr float kPace = 0.7f, kLongest = 900;
    int taps = 0;
    while (!findLabel([&text](const std::string& label) { return label.find(text) != label.npos; })) {
        if (static_cast<float>(++taps) * kPace > kLongest) throw Failure("the text did not appear");
        // Skips a place if it is given by a name that isn't on the screen at the moment.
        if (const auto place = places[static_cast<std::size_t>(taps) % places.size()].find()) tap(stage, *place);
        for (int frames = framesIn(stage, kPace); frames > 0; --frames) passFrame(stage);
    }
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
    const auto mistake = std::make_shared<std::optional<std::string>>();  // empty when there was none
    engine::HttpClient::shared().send(
        {.method = engine::HttpRequest::Method::Post,
         .url = engine::readPropertyList("socket/socketConfig.plist")["webServer"].asText() + "order",
         .body = order,
         .onResponse = [mistake](const engine::HttpResponse& response) {
             *mistake = response.body.empty() ? response.error : response.body;
         }});
    while (!mistake->has_value()) {
        passFrame(stage);
        // The game's clock may run much faster than real time. Without this pause, the request could time out before a
        // server in another process can answer.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    if (!mistake->value().empty()) throw Failure(mistake->value());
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

struct Word {
    std::string text;
    std::optional<float> number;
    bool isPercent = false;
};

struct Line;

struct Command {
    const char* name;
    const char* form;
    /// One letter for each argument of the command: p is a place, P one or more places, t a text, n a number, and * the
    /// rest of the line, unchanged.
    const char* arguments;
    void (*run)(Stage& stage, const Line& line);
};

struct Line {
    int number = 0;
    std::string content;
    const Command* command = nullptr;
    std::vector<float> numbers;
    std::vector<std::string> texts;
    std::vector<Place> places;

    std::string rest() const {
        const auto gap = content.find(' ');
        return gap == content.npos ? "" : content.substr(gap + 1);
    }
    Failure failure(const std::string& reason) const {
        return Failure("Line " + std::to_string(number) + ", " + content + ": " + reason);
    }
};

const Command kCommands[] = {
    {"wait", "wait SECONDS", "n",
     [](Stage& stage, const Line& line) {
         for (int frames = framesIn(stage, line.numbers[0]); frames > 0; --frames) passFrame(stage);
     }},
    {"until", "until \"TEXT\"", "t", [](Stage& stage, const Line& line) { waitForText(stage, line.texts[0]); }},
    {"until", "until \"TEXT\" PLACE...", "tP",
     [](Stage& stage, const Line& line) { tapUntil(stage, line.texts[0], line.places); }},
    {"tap", "tap PLACE", "p", [](Stage& stage, const Line& line) { tap(stage, line.places[0].await(stage)); }},
    {"poke", "poke PLACE", "p", [](Stage& stage, const Line& line) { tap(stage, line.places[0].get(), false); }},
    {"press", "press PLACE", "p", [](Stage& stage, const Line& line) { press(stage, line.places[0].get()); }},
    {"move", "move PLACE", "p", [](Stage& stage, const Line& line) { move(stage, line.places[0].get()); }},
    {"release", "release", "", [](Stage& stage, const Line&) { release(stage); }},
    {"drag", "drag PLACE PLACE SECONDS", "ppn",
     [](Stage& stage, const Line& line) { drag(stage, line.places[0].get(), line.places[1].get(), line.numbers[0]); }},
    {"type", "type \"TEXT\"", "t", [](Stage& stage, const Line& line) { type(stage, line.texts[0]); }},
    {"hand", "hand", "", [](Stage& stage, const Line&) { stage.setImitatesHand(true); }},
    {"frames", "frames NUMBER", "n",
     [](Stage& stage, const Line& line) {
         constexpr float kFewest = 1, kMost = 1000;
         stage.setFramesPerSecond(static_cast<int>(std::clamp(line.numbers[0], kFewest, kMost)));
     }},
    {"key", "key back|menu", "t", [](Stage& stage, const Line& line) { pressKey(stage, line.texts[0]); }},
    {"payments", "payments paid|late|refused|cancelled", "t",
     [](Stage&, const Line& line) { decidePayments(line.texts[0]); }},
    {"sharing", "sharing works|fails", "t", [](Stage&, const Line& line) { decideSharing(line.texts[0]); }},
    {"logout", "logout", "",
     [](Stage& stage, const Line&) {
         logOut();
         stage.frame();
     }},
    {"shot", "shot FILE.png", "t", [](Stage& stage, const Line& line) { saveShot(stage, line.texts[0]); }},
    {"tree", "tree", "", [](Stage&, const Line&) { printSceneTree(std::cout); }},
    {"server", "server LINE", "*", [](Stage& stage, const Line& line) { tellServer(stage, line.rest()); }},
    {"quit", "quit", "", nullptr},
};

/// Splits a line into words at its blanks. A text in quotation marks may contain blanks, and \" for a quotation mark. A
/// quoted word is always a text, never a number.
std::vector<Word> split(const std::string& content) {
    std::vector<Word> words;
    std::istringstream in(content);
    std::string text;
    while (!(in >> std::ws).eof()) {
        const bool isQuoted = in.peek() == '"';
        in >> std::quoted(text);
        char* end = nullptr;
        const float value = std::strtof(text.c_str(), &end);
        const bool isPercent = end != text.c_str() && std::string_view(end) == "%";
        const bool isNumber = !isQuoted && (*end == '\0' || isPercent) && std::isfinite(value);
        words.push_back({text, isNumber ? std::optional(value) : std::nullopt, isNumber && isPercent});
    }
    return words;
}

/// Converts the words from index `at` on to the line's arguments. `arguments` says which ones the command needs, see
/// Command. Returns false if the words don't match them.
bool fill(Line& line, const std::vector<Word>& words, std::size_t at, const char* arguments) {
    if (*arguments == '*') return true;
    if (*arguments == '\0') return at == words.size();
    if (at == words.size()) return false;
    const Word& word = words[at];
    const Word next = at + 1 < words.size() ? words[at + 1] : Word();
    const auto goesOn = [&](auto& values, auto value, std::size_t length) {
        values.push_back(std::move(value));
        if (*arguments == 'P' && fill(line, words, at + length, arguments)) return true;
        if (fill(line, words, at + length, arguments + 1)) return true;
        values.pop_back();
        return false;
    };
    if (*arguments == 'n') return word.number && !word.isPercent && goesOn(line.numbers, *word.number, 1);
    if (*arguments == 't') return !word.number && goesOn(line.texts, word.text, 1);
    if (word.number) {
        return next.number && word.isPercent == next.isPercent &&
               goesOn(line.places, Place{.point = {*word.number, *next.number}, .isInPercent = word.isPercent}, 2);
    }
    const bool isCounted =
        next.number && !next.isPercent && *next.number >= 1 && *next.number == std::floor(*next.number);
    return (isCounted && goesOn(line.places, Place{.name = word.text, .ordinal = static_cast<int>(*next.number)}, 2)) ||
           goesOn(line.places, Place{.name = word.text}, 1);
}

Line parse(const std::string& content, int number) {
    Line line{.number = number, .content = content};
    const std::vector<Word> words = split(content);
    std::string forms;
    for (const Command& command : kCommands) {
        if (words[0].text != command.name) continue;
        if (!line.command && fill(line, words, 1, command.arguments)) line.command = &command;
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
