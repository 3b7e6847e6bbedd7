/*
 * Carries out the text commands that steer the practice server while it runs. runCommand() takes
 * the first word of a line, finds it in the table kCommands and hands the rest, as a stream, to
 * the command's function, which reads its own words in sequence. Commands for one player go
 * through forPlayer() to reach his session; others change the world or the server's faults and
 * choices. Whatever is wrong with the input is thrown as a Mistake, and runCommand() adds the
 * command's help to it. The same table supplies the text for --help.
 */
#include "sample/server/Server.h"
#include "sample/server/answers/Fights.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Supplies.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <sstream>
#include <stdexcept>

namespace practice {

namespace {

using Mistake = std::runtime_error;
/// The words of a command that haven't been read yet.
using Words = std::istringstream;

// Since words are split at blanks, a name or folder read this way can't contain one.
std::string readWord(Words& words) {
    std::string word;
    if (!(words >> word)) throw Mistake("something is missing");
    return word;
}

template <class Number>
Number readNumber(Words& words) {
    // Text that is no number, a number too large for the type, and the end of the line fail alike.
    Number number{};
    if (!(words >> number)) throw Mistake("a number is missing");
    return number;
}

/// Reads a number above 0, which may have a unit, as in 30s.
int readAmount(Words& words) {
    const std::string word = readWord(words);
    // atoi() stops at the first character that is no digit, so 30s gives 30. A word that doesn't
    // begin with a number gives 0 and is refused.
    const int amount = std::atoi(word.c_str());
    if (amount < 1) throw Mistake(word + " is no number above 0");
    return amount;
}

// Keeps the blank in front of the rest, and returns an empty text when nothing is left.
std::string readRest(Words& words) {
    std::string rest;
    std::getline(words, rest);
    return rest;
}

/// Runs a command that begins with an account: `action` gets the player's session and reads the other words.
template <void (*action)(Session& to, Words& words)>
void forPlayer(Server& server, Words& words) {
    const std::string account = readWord(words);
    // The action reads its words inside act(), so nothing behind the account has been looked at if
    // the player isn't there.
    const bool isThere = server.act(account, [&](Session& session) { action(session, words); });
    if (!isThere) throw Mistake(account + " isn't in the game");
}

void push(Session& to, Words& words) {
    const std::string name = readWord(words);
    const int value = readNumber<int>(words);
    if (name == "bulletin") {
        // The first word is read by itself, to insist on a text and to drop the blank before it.
        // The rest keeps its blanks: "hello" and " to all" become "hello to all".
        std::string text = readWord(words);
        text += readRest(words);
        return to.send(message::Bulletin, Fields().int16(value).flag(false).text(text).int16(0));
    }
    // Any other name is passed on as a property with a whole number; whether the name exists isn't
    // checked here.
    const Properties values{{name, value}};
    to.send(message::UpdateRoleProp, Fields().blocks16(values, property));
}

void beginFight(Session& to, Words& words, bool (*begin)(Session& to, int stage, int cards)) {
    const int stage = readAmount(words);
    int cards = kWholeTeam;
    // The number of cards is optional. A failed read can leave 0 in `cards`, so the whole team is
    // set again, as it is for a number below 1.
    if (!(words >> cards) || cards < 1) cards = kWholeTeam;
    // `begin` is either replay() or meet(), and false from it is reported as an unknown stage.
    if (!begin(to, stage, cards)) throw Mistake("there is no stage " + std::to_string(stage));
}

void offerRivals(Session& to, Words&) {
    // These three rivals are about as strong as the player of the account "player", who has played for a while.
    const auto first = to.world.rivals.begin() + 12;
    // Takes the entries 12, 13 and 14, counted from 0, as the end of the range is excluded. The
    // world's list must therefore have at least 15 rivals.
    offer(to, {.rivals = {first, first + 3}, .isOnRoad = to.player().journey.has_value()});
}

void placeNewcomers(Server& server, Words& words) {
    const std::map<std::string, FirstPage> pages{
        {"home", FirstPage::Home}, {"map", FirstPage::Map}, {"areas", FirstPage::Areas}};
    const std::string place = readWord(words);
    const auto page = pages.find(place);
    if (page == pages.end()) throw Mistake("there is no place " + place);
    // Reached only with a known place, so a mistyped one leaves the world as it was.
    server.change([&](World& world) { world.newcomersBegin = page->second; });
}

void changeTime(Server& server, Words& words) {
    const std::string word = readWord(words);
    char* end = nullptr;
    const long time = std::strtol(word.c_str(), &end, 10);
    // The time is hours * 100 + minutes. 1230 passes, 1260 fails because of its minutes, and 2400
    // is past the last minute, 2359. A character left at `end` means that the word isn't entirely
    // a number.
    if (*end || time < 0 || time >= 2400 || time % 100 >= 60) throw Mistake(word + " is no time of day");
    server.change([&](World& world) { setClock(world, static_cast<int>(time)); });
}

void setOpen(Server& server, const std::string& name, bool isOpen) {
    server.change([&](World& world) {
        const auto realm = std::ranges::find(world.realms, name, &Realm::name);
        // Thrown before anything is changed, so an unknown name closes nothing.
        if (realm == world.realms.end()) throw Mistake("there is no game server " + name);
        realm->status = isOpen ? 1 : 0;
        for (Session* each : world.sessions()) {
            // A session may have no login, so that is tested before its realm is compared. Opening
            // a server ends no session.
            if (!isOpen && each->login && each->login->realm == realm->id) each->end();
        }
    });
}

void offerUpdate(Server& server, Words& words) {
    const std::string folder = readWord(words);
    // A relative folder is looked up from the directory in which the program runs.
    if (!std::filesystem::is_directory(folder)) throw Mistake("there is no folder " + folder);
    server.change([&](World& world) { world.update = folder; });
}

// Checks the step, the kind and the delay before it touches the server, so a refused command
// leaves the earlier fault in force.
void setFault(Server& server, Words& words) {
    const std::map<std::string, Fault> kinds{
        {"none", Fault::None},   {"slow", Fault::Slow}, {"refuse", Fault::Refuse},  {"silent", Fault::Silent},
        {"twice", Fault::Twice}, {"cut", Fault::Cut},   {"rubbish", Fault::Rubbish}};
    const std::string step = readWord(words), kind = readWord(words);
    if (!server.hasStep(step)) throw Mistake("there is no step " + step);
    if (!kinds.contains(kind)) throw Mistake("there is no kind " + kind);
    if (step == "connect" && kind != "none" && kind != "refuse") throw Mistake("connect can only be refused");
    std::optional<std::chrono::seconds> delay;
    // Without a number here, `delay` stays empty and setFault() is told of none. "login.do slow 5"
    // passes 5 seconds, while "login.do cut 5" is refused.
    if (int seconds = 0; words >> seconds) {
        if (kind != "slow" || seconds < 1) throw Mistake("only slow answers have a delay, of at least a second");
        delay = std::chrono::seconds(seconds);
    }
    server.setFault(step, kinds.at(kind), delay);
}

Choice readChoice(Words& words) {
    const std::string how = readWord(words);
    if (how == "usual") return Choice();
    if (how == "reversed") return reversed();
    if (how == "varied") return varied(readNumber<unsigned>(words));
    if (how != "without" && how != "instead") throw Mistake(how + " is no way to change an answer");
    // Both remaining ways need at least one code. The braces make a list that holds this code,
    // where parentheses would make a list of that length.
    std::vector codes{readNumber<std::int32_t>(words)};
    // Takes a single code; everything behind it describes the fields of the message.
    if (how == "instead") return instead(codes.front(), readFields(readRest(words)));
    // Reads codes until a word is no number or the line ends: "without 12 15" leads to the codes
    // 12 and 15.
    for (std::int32_t code; words >> code;) codes.push_back(code);
    return without(codes);
}

void choose(Server& server, Words& words) {
    const std::string request = readWord(words);
    // The word for all answers is no request itself, so it has to be let through before
    // isRequest() is asked.
    if (request != kAllAnswers && !Session::isRequest(request)) throw Mistake("there is no request " + request);
    server.choose(request, readChoice(words));
}

// `run` is a plain function pointer, so an entry can be a function, an instance of forPlayer or a
// lambda without captures, but can't carry any state.
struct Command {
    const char* name;
    const char* help;  ///< the command's lines in the program's --help
    void (*run)(Server& server, Words& words);
};

// The sequence here is that of the help. A name must occur once, because the search stops at the
// first match, and a new command needs no more than its function and an entry.
constexpr Command kCommands[] = {
    {"push",
     "  push ACCOUNT NAME VALUE   tells a player's game a new value of his role: push player level 12\n"
     "  push ACCOUNT bulletin COLOUR TEXT\n"
     "                            lets news scroll over a player's pages; colour 0 stays for 7 seconds, 1 for 36,\n"
     "                            2 for good",
     forPlayer<push>},
    {"replay",
     "  replay ACCOUNT STAGE [N]  shows the player's game a fight on a stage, by its id in ZoneMapInfo, with the\n"
     "                            first N cards of his team",
     forPlayer<[](Session& to, Words& words) { beginFight(to, words, replay); }>},
    {"fight",
     "  fight ACCOUNT STAGE [N]   begins a fight on a stage, by its id in ZoneMapInfo, with the first N cards of a\n"
     "                            player's team, when he is in the arena or on a map",
     forPlayer<[](Session& to, Words& words) { beginFight(to, words, meet); }>},
    {"rivals", "  rivals ACCOUNT            offers a player three others to fight", forPlayer<offerRivals>},
    {"outings", "  outings ACCOUNT SECONDS   ends a player's loot, patrol and rest after a sweep in this time",
     forPlayer<[](Session& to, Words& words) { endOutings(to, readAmount(words)); }>},
    {"season", "  season ACCOUNT            ends a player's season in the arena",
     forPlayer<[](Session& to, Words&) { endSeason(to); }>},
    {"rest", "  rest ACCOUNT SECONDS      gives a player the stamina and energy that come back in this time",
     forPlayer<[](Session& to, Words& words) { addRestTime(to, readAmount(words)); }>},
    {"stay", "  stay ACCOUNT SECONDS      brings a player's next award for staying in the game nearer by this time",
     forPlayer<[](Session& to, Words& words) { addTimeInGame(to, readAmount(words)); }>},
    {"newcomers",
     "  newcomers PLACE           where new players begin: home, map (of a stage) or areas; from the last two, they\n"
     "                            get home once they have cleared a stage",
     placeNewcomers},
    {"clock", "  clock TIME                sets the time of day for the events, such as 1230", changeTime},
    {"close",
     "  close SERVER              closes a game server for a maintenance, and throws its players out: close 灯下",
     [](Server& server, Words& words) { setOpen(server, readWord(words), false); }},
    {"open", "  open SERVER               opens a closed game server again",
     [](Server& server, Words& words) { setOpen(server, readWord(words), true); }},
    {"update", "  update FOLDER             offers the files of a folder as an update, in place of the sample world's",
     offerUpdate},
    {"fault",
     "  fault STEP KIND           makes a step fail, such as login.do or LoadGameRoleData; KIND is slow, refuse,\n"
     "                            twice, silent, cut or rubbish, or none to end it; connect can only be refused\n"
     "  fault STEP slow SECONDS   delays its answers by this time, and with them all that follow",
     setFault},
    {"choose",
     "  choose STEP HOW           changes the answers to a request, as another server might: reversed, without\n"
     "                            CODE..., instead CODE FIELDS, varied SEED, or usual; the step all stands for each\n"
     "                            request whose messages have no promised order\n"
     "  choose all varied SEED    gives each answer one of the forms that any server may choose; the same seed leads\n"
     "                            to the same forms",
     choose},
    {"send",
     "  send ACCOUNT CODE FIELDS  sends a message that the game hasn't asked for; fields are such as int16:21\n"
     "                            flag:1 text:lamp, and braces hold a record",
     forPlayer<[](Session& to, Words& words) {
         // Read as an amount, so a code below 1 is refused before the fields are parsed.
         const int code = readAmount(words);
         to.send(code, readFields(readRest(words)));
     }>},
};

}  // namespace

std::string Server::commandHelp() {
    std::string help;
    // The help texts end without a line break, so one is added behind each.
    for (const Command& command : kCommands) help += command.help + std::string("\n");
    return help;
}

void Server::runCommand(const std::string& line) {
    Words words(line);
    std::string name;
    words >> name;
    // Compares the std::string with each `name` by its text. An empty line leaves `name` empty,
    // which matches no entry and so counts as an unknown command.
    const auto* command = std::ranges::find(kCommands, name, &Command::name);
    if (command == std::end(kCommands)) throw Mistake("unknown command; practice_server --help lists all");
    try {
        command->run(*this, words);
    } catch (const std::exception& mistake) {
        // Catches any standard exception, also one from parsing fields or from the server, and
        // passes it on as a Mistake with the command's help below the reason. The unknown command
        // above is thrown outside the try, as it has no help to add.
        throw Mistake(std::string(mistake.what()) + "\n" + command->help);
    }
}

}  // namespace practice
