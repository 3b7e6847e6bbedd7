#pragma once

#include <string>
#include <string_view>

// Almost all texts that the player reads are tips: rows of the table TipsInfo.

/// Tips that many screens use. A screen declares its own tips in its .cpp.
namespace Tip {
constexpr int NoNetwork = 100025;
constexpr int UnionDollersShort = 110005;  ///< the server refuses since the player lacks the paid currency
constexpr int GameName = 500001;
constexpr int Hint = 500045;
constexpr int Notice = 500046;
constexpr int Recharge = 500051;
constexpr int UnionDollers = 500052;
constexpr int Confirm = 500100;
constexpr int Cancel = 500101;
constexpr int Buy = 500102;
constexpr int Use = 500103;
constexpr int Leave = 500104;
constexpr int GoOn = 500105;
constexpr int Yes = 500106;
constexpr int No = 500107;
constexpr int Receive = 500111;
constexpr int Look = 500113;
constexpr int GiveUp = 500114;
constexpr int Level = 501002;
constexpr int Nothing = 501703;
constexpr int Owned = 502055;
}  // namespace Tip

/// Shown if the server doesn't answer. Not in the tables, so that the text is always there.
constexpr auto kNoAnswerText = "服务器没有回音，请稍后再试。";
/// Shown if the phone's storage is full; also not in the tables.
constexpr auto kNoRoomText = "手机存储空间不足，请清理后再试。";

/// The text of a tip; "???" if there is none.
std::string getLanguageText(int tipId);
/// The text of a tip. If the text is missing, returns a message with the id, which the player can report. Empty for ids
/// of 0 and below.
std::string getCfgText(int tipId);
/// The name of a time unit: 0 year, 1 day, 2 hour, 3 minute, 4 second. Empty for all other numbers. No text counts
/// years yet.
std::string getTimeUnitWord(int unit);

// --- Texts for a number of seconds.
/// The duration with the words for its units and two digits for each number. It begins with the largest unit that isn't
/// 0, but always contains minutes and seconds.
std::string formatDuration(int seconds);
/// Only the two largest units of the duration, such as days and hours, put into the "%s" of `format`. Units that are 0
/// are left out.
std::string formatDurationShort(std::string_view format, int seconds);
/// Only the two largest units of the duration, with the letters D, H, M and S: "1H2M". Units that are 0 are left out.
std::string formatDurationLetters(int seconds);
/// The duration as "hh:mm:ss"; whole days are left out.
std::string formatClock(int seconds);
