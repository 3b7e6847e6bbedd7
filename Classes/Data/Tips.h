#pragma once

#include <string>

// Almost every text the player reads is a tip: a row of the table TipsInfo.

/// Words that many screens use. A screen names its own tips beside what it does.
namespace Tip {
constexpr int NoNetwork = 100025;
constexpr int UnionDollersShort = 110005;  ///< a refusal that a recharge helps against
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

/// What the player reads when the server is silent. No table has to know it.
constexpr auto kNoAnswerText = "服务器没有回音，请稍后再试。";
/// The same when the phone's storage is full.
constexpr auto kNoRoomText = "手机存储空间不足，请清理后再试。";

/// "???" for a tip without a text.
std::string getLanguageText(int tipId);
/// The same where the player should be able to report the number of a tip without a text. Empty for 0 and below.
std::string getCfgText(int tipId);
/// 1 day, 2 hour, 3 minute, 4 second; empty for any other unit.
std::string getTimeUnitWord(int unit);
