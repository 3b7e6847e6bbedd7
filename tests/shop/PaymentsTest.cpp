/*
 * Follows a payment from the tap on an offer, through the platform's report, the stored receipt
 * and the account service, to the game server's result. The tests steer each station:
 * host::setPayments() for the platform, faults of "appstore.do" for the account service, and
 * pushed results for the game server. They then compare the yuan booked on the server with the
 * amount before, or check the stored receipts, the popups or the log. AnsweredPayments puts a
 * small HTTP service in place of the account service, so that a test can choose the answer to a
 * single receipt.
 */
#include "Data/Tips.h"
#include "Login/Payments.h"
#include "Login/Secrets.h"
#include "Socket/SocketConfig.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Recharge.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/shop/Openers.h"
#include "engine/files/Files.h"
#include "engine/host/HostBridge.h"
#include "sample/server/answers/Records.h"
#include "tests/support/PlayerTest.h"
#include "tests/support/RunningServer.h"
#include "tests/support/SmallStorage.h"

#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <thread>

namespace {

using practice::Fault;

class Payments : public PlayerTest {
protected:
    // The setting belongs to the host and would outlive the test, so the next one would start with
    // this test's kind of payment.
    ~Payments() override { host::setPayments(host::Payment::Paid); }

    int countPaidYuan() {
        int yuan = 0;
        onServer([&](practice::Player& player) { yuan = player.recharged; });
        return yuan;
    }
    void openRecharge() {
        openAlone(LoadingPayInfoData::create());
        ASSERT_TRUE(comes("再充值"));
        play("wait 1");
    }
    // This offer costs 6 yuan and brings 60 coins, hence the steps of 6 in the tests: two payments
    // make 12, three make 18.
    void payFirstOffer() { play("tap \"充值\" 2"); }
    // Counts kReceipt as often as it is stored, even if several payments share it. Other receipts,
    // such as "worthless", are not counted, and without a file the result is 0.
    static int countReceipts() {
        const std::string kept = engine::Files::shared().read(secretPath("payments")).value_or("");
        int count = 0;
        for (auto at = kept.find(kReceipt); at != kept.npos; at = kept.find(kReceipt, at + 1)) ++count;
        return count;
    }

    /// The platform reports that a payment is paid.
    static void reportPayment(const std::string& order, const std::string& receipt) {
        const engine::Dictionary paid{{"orderID", order}, {"buyidentifier", receipt}};
        engine::HostBridge::shared().postReply("platforminfo", "buyItemCall", paid);
    }
    /// The game server reports what became of a payment. It doesn't say of which one.
    void creditPayment() {
        constexpr int kUnlisted = 0;  // an offer that the game doesn't list, so no popup opens
        sendResult(practice::Fields().flag(true).byte(kUnlisted));
    }
    void refusePayment() {
        constexpr int kNotPaid = 110008;
        sendResult(practice::Fields().flag(false).block(kNotPaid, practice::reason));
    }
    void sendResult(const practice::Fields& result) {
        server().push(practice::World::readyAccount, message::PayResult, result);
        play("wait 0.5");
    }

    /// The player begins to buy something. The platform doesn't report anything yet.
    static void beginPurchase() {
        // A cancelled payment brings no receipt, so the test can report one itself, at the moment
        // and with the text it needs, while the game believes that a purchase is under way.
        host::setPayments(host::Payment::Cancelled);
        constexpr int kOffer = 1;
        RZ::startPayment(*RZDataCache::sharedRZDataCache()->row<RZPayInfoData>(kOffer), RZ::player().guid);
    }

    static bool isReceiptStored() { return std::filesystem::exists(secretPath("payments")); }

    static constexpr auto kReceipt = "desktop-receipt", kFailed = "付款没有成功";
    const std::string folder = engine::Files::shared().writablePath();
};

TEST_F(Payments, TheDialogThatLedToTheRechargeIsStillOpenAfterThePayment) {
    constexpr int kTooFew = 110005;
    goHome();
    offerRecharge({.errorID = kTooFew});
    play(
        "until \"联盟币不够了\"\nwait 1\ntap \"充值\"\nuntil \"再充值\"\nwait 1\ntap \"充值\" 3\nuntil "
        "\"充值成功\"\nwait 1\ntap \"确定\"\nwait 1");
    EXPECT_TRUE(shows("再充值")) << "the recharge closed after the payment";
    play("tap \"btn_close.png\"\nwait 2");
    EXPECT_FALSE(shows("联盟币不够了")) << "the dialog still says that he has too few coins";
    EXPECT_TRUE(shows("充值成功")) << "the dialog is empty";
    EXPECT_TRUE(shows("取消"));
    play("tap \"取消\"\nwait 1");
    EXPECT_FALSE(shows("取消"));
}

TEST_F(Payments, AreCredited) {
    // Starts with nothing paid, since the title for a first recharge and the step from VIP 0 to 1
    // depend on it. After the 6 yuan, the page asks for another 24, which would make 30.
    onServer([](practice::Player& player) { player.recharged = player.vip = 0; });
    openRecharge();
    EXPECT_TRUE(host::findTarget("pay_title.png"));
    play("shot " TEST_PICTURES "/shop_640_first_recharge.png");
    const int before = RZ::player().unionDoller;
    play("tap \"充值\" 2");
    EXPECT_TRUE(comes("充值成功"));
    EXPECT_EQ(countPaidYuan(), 6);
    EXPECT_EQ(RZ::player().unionDoller, before + 60);
    EXPECT_EQ(RZ::player().VIP, 1);
    play("wait 1\ntap \"确定\"\nwait 1");
    EXPECT_FALSE(host::findTarget("pay_title.png"));
    EXPECT_TRUE(shows("再充值24"));
}

TEST_F(Payments, AnEndingOfferDoesntMoveTheOtherOffers) {
    openRecharge();
    const auto find = [](const std::string& price) {
        return host::findLabel([&](const std::string& text) { return text == price; });
    };
    play("drag 200 300 200 400 0.5\nwait 1");
    const auto before = find("128");
    ASSERT_TRUE(before);
    // When the offer ends, the server replaces it by a new one. The test then removes the new one, so that the list
    // gets shorter.
    const auto ended =
        std::ranges::find_if(RZ::recharge().payInfoUserDatas, [](const auto& each) { return each->offer.endTime > 0; });
    // The Ref keeps the old offer alive after the list has dropped it. Otherwise a new offer could
    // get the same address, and count() would take it for the old one.
    const engine::Ref<RZPayInfoUserData> offer = *ended;
    offer->timeLeft = 1;
    EXPECT_TRUE(comes([&] { return !std::ranges::count(RZ::recharge().payInfoUserDatas, offer); }, 5));
    std::erase_if(RZ::recharge().payInfoUserDatas, [](const auto& each) { return each->offer.endTime > 0; });
    run(5);
    const auto after = find("128");
    ASSERT_TRUE(after);
    constexpr double kSettling = 10;  // points; the list was flung against its end, and may still be moving back
    EXPECT_NEAR(after->y, before->y, kSettling);
}

TEST_F(Payments, AnUnknownPriceDoesntShowAsZero) {
    openRecharge();
    const auto unknown = RZPayInfoUserData::create();
    unknown->putDataWithUnit({.payId = 99});
    RZ::recharge().payInfoUserDatas = {unknown};
    run(5);
    EXPECT_FALSE(host::findLabel([](const std::string& text) { return text == "0"; }));
}

TEST_F(Payments, FailuresAreReportedAndCostNothing) {
    const int before = countPaidYuan();
    openRecharge();
    host::setPayments(host::Payment::Refused);
    payFirstOffer();
    EXPECT_TRUE(comes(kFailed));
    host::setPayments(host::Payment::Cancelled);
    play("wait 2");
    payFirstOffer();
    play("wait 2");
    EXPECT_EQ(countPaidYuan(), before);
}

TEST_F(Payments, RepeatedTapsOrderOnce) {
    const int before = countPaidYuan();
    openRecharge();
    host::setPayments(host::Payment::Late);
    // The place is noted once and then poked blindly, because the first payment is still under way
    // during the other taps, and the button may no longer be found by its text.
    const engine::Point pay = host::findTarget("充值", 2).value();
    for (int taps = 0; taps < 4; ++taps) {
        poke(pay, 28);
    }
    EXPECT_TRUE(comes("充值成功"));
    play("wait 2");
    EXPECT_EQ(countPaidYuan(), before + 6);
}

/// The close button of the info popup may cover the button of an offer.
TEST_F(Payments, OffersIgnoreATapJustAfterAnInfoPopupHasClosed) {
    const int before = countPaidYuan();
    openRecharge();
    const engine::Point pay = host::findTarget("充值", 2).value();
    tap("ico_sborder3_bg.png");
    ASSERT_TRUE(comes([] { return host::findTarget("确定").has_value(); }, 5));
    play("wait 1\ntap \"btn_close.png\"\nwait 1");
    poke(pay, 60);
    EXPECT_EQ(countPaidYuan(), before);
    run(60);
    poke(pay, 60);
    EXPECT_TRUE(comes("充值成功"));
    EXPECT_EQ(countPaidYuan(), before + 6);
}

TEST_F(Payments, EachOutcomeIsLogged) {
    openRecharge();
    // Plays one line that sets up the outcome, buys the offer for 6 yuan, and returns only what
    // the log has gained meanwhile. A search in the whole log would also find the lines of earlier
    // purchases.
    const auto logOf = [&](const std::string& deed) {
        const std::size_t before = log.text().size();
        play(deed + "\ntap \"充值\" 2\nwait 3");
        const std::string text = log.text().substr(before);
        EXPECT_NE(text.find("购买 6\n"), text.npos);
        return text;
    };
    const std::string refused = logOf("payments refused");
    EXPECT_NE(refused.find("充值反馈消息: refused"), refused.npos);
    EXPECT_NE(refused.find("RZ ERROR: 付款没有成功"), refused.npos);
    EXPECT_EQ(logOf("payments cancelled").find("orderID = "), std::string::npos);
    const std::string unheard = logOf("payments paid\nserver fault appstore.do cut");
    EXPECT_NE(unheard.find("orderID = "), unheard.npos);
    EXPECT_NE(unheard.find("appstore.do failed: "), unheard.npos);
    EXPECT_EQ(unheard.find("is delivered"), unheard.npos);
    server().clearFaults();
    EXPECT_TRUE(comes([&] { return log.mention("充值反馈消息: credited"); }));
    EXPECT_FALSE(log.mention("desktop-receipt"));
    EXPECT_FALSE(log.mention("worthless"));
}

TEST_F(Payments, ASuccessfulPaymentIsReportedOnceOnAnyPage) {
    const auto endsOnce = [this] {
        EXPECT_TRUE(comes("充值成功"));
        play("wait 1\ntap \"确定\"\nwait 2");
        EXPECT_FALSE(shows("充值成功"));
    };
    openRecharge();
    // Two recharge pages now lie on top of each other. Both may hear of the payment, yet a single
    // popup must report it.
    openOver(LoadingPayInfoData::create());
    payFirstOffer();
    endsOnce();

    host::setPayments(host::Payment::Late);
    payFirstOffer();
    engine::Director::shared().replaceScene(engine::Scene::create());
    endsOnce();
}

TEST_F(Payments, AnEndedOfferCantBeBought) {
    const std::string pay = "tap \"充值\" 3";
    const int before = countPaidYuan();
    openRecharge();
    play(pay);
    EXPECT_TRUE(comes("充值成功"));
    EXPECT_EQ(countPaidYuan(), before + 30);
    play("wait 1\ntap \"确定\"\nwait 1");
    // Without a new list, the ended offer keeps its row and the tap hits it. If the server
    // answered, a fresh offer could take its place, and buying that one would be allowed.
    server().setFault("LoadPayList", Fault::Silent);
    for (const auto& offer : RZ::recharge().payInfoUserDatas) {
        if (offer->offer.endTime > 0) offer->timeLeft = 1;
    }
    play("wait 2\n" + pay + "\nwait 3");
    EXPECT_EQ(countPaidYuan(), before + 30);
}

TEST_F(Payments, AnEndedBonusIsNotAnnounced) {
    constexpr auto kBonus = "额外赠送";
    openRecharge();
    play("tap \"充值\" 3");
    EXPECT_TRUE(comes(kBonus));
    play("wait 1\ntap \"确定\"\nwait 1");
    host::setPayments(host::Payment::Late);
    play("tap \"充值\" 3");
    // The page has closed, so the game doesn't request new offers when the old ones end.
    engine::Director::shared().replaceScene(engine::Scene::create());
    // Ends the bonus on both sides: on the server by its end, and on the client by the time left.
    // The order was placed while the bonus still ran, so the popup has to go by the state when the
    // payment is credited.
    onServer([](practice::Player& player) { player.bonusEnd = practice::Clock::now(); });
    for (const auto& offer : RZ::recharge().payInfoUserDatas) {
        if (offer->offer.endTime > 0) offer->timeLeft = 0;
    }
    EXPECT_TRUE(comes("充值成功"));
    EXPECT_FALSE(shows(kBonus));
}

TEST_F(Payments, AreCreditedOnceDespiteFailures) {
    const int before = countPaidYuan();
    openRecharge();
    host::setPayments(host::Payment::Late);
    payFirstOffer();
    // The popup, its page and the connection are gone, and the account service refuses the receipt.
    engine::Director::shared().replaceScene(engine::Scene::create());
    play("wait 1");
    RZ::stopConnectToServer();
    server().setFault("appstore.do", Fault::Refuse);
    play("wait 6");
    EXPECT_TRUE(comes([&] { return log.mention("appstore.do completed, response code: 503"); }));
    EXPECT_EQ(countPaidYuan(), before);
    const std::string secret = secretPath("payments");
    const std::string kept = engine::Files::shared().read(secret).value_or("");
    EXPECT_NE(kept.find("desktop-receipt"), kept.npos);
    server().clearFaults();
    EXPECT_TRUE(comes([&] { return countPaidYuan() > before; }));
    EXPECT_TRUE(comes([&] { return !std::filesystem::exists(secret); }));

    // Simulates that the game ended before it knew that the receipt had arrived. The game sends the receipt again, and
    // the server credits it only once.
    storeSecret("payments", kept);
    RZ::resumePayments();
    EXPECT_TRUE(comes([&] { return !std::filesystem::exists(secret); }));
    EXPECT_EQ(countPaidYuan(), before + 6);
    EXPECT_FALSE(log.mention("desktop-receipt"));
}

TEST_F(Payments, ARefusedOneIsKeptAndDoesntDisturbTheNextPurchase) {
    openRecharge();
    host::setPayments(host::Payment::Refused);
    payFirstOffer();
    EXPECT_TRUE(comes(kFailed));
    // The message has to be gone first, or the check below would find the one about the first
    // payment.
    EXPECT_TRUE(comes([] { return !shows(kFailed); }));
    // The player buys the same article again, now with success. The refused payment is sent once more when he comes
    // back from the platform's page, and the game server refuses it before it credits the new one.
    host::setPayments(host::Payment::Late);
    play("wait 2");
    payFirstOffer();
    RZApplication::create()->applicationWillEnterForeground();
    EXPECT_FALSE(comes([] { return shows(kFailed); }, 4));
    EXPECT_TRUE(comes("充值成功"));
    // For 30 seconds neither may happen: a failure message, or the loss of the refused receipt.
    // comes() returns true at the first of them, which fails the test.
    EXPECT_FALSE(comes([] { return shows(kFailed) || !isReceiptStored(); }, 30));
}

TEST_F(Payments, TheRefusalOfAnEarlierOneIsntAboutWhatThePlayerBuysNow) {
    server().setFault("appstore.do", Fault::Slow);
    reportPayment("1:" + RZ::player().guid + ":early", "worthless");
    play("wait 0.5");
    // The purchase begins only after the earlier payment was reported. The slow service still
    // holds that receipt, so the new purchase has no receipt yet that could be refused.
    beginPurchase();
    refusePayment();
    EXPECT_FALSE(comes([] { return shows(kFailed); }, 3));
}

TEST_F(Payments, AreSentLessAndLessOftenUntilThePlayerComesBack) {
    const auto countAttempts = [this] { return log.count("/appstore.do\n"); };
    server().setFault("appstore.do", Fault::Refuse);
    reportPayment("1:" + RZ::player().guid + ":late", kReceipt);
    // The pauses double: 5, 10 and 20 seconds put the attempts at 0, 5, 15 and 35, and no other is
    // due within 50. Coming back sends at once and begins with 5 seconds again, which makes 4 + 2
    // = 6.
    play("wait 50");
    EXPECT_EQ(countAttempts(), 4) << "not after about 0, 5, 15 and 35 seconds";
    RZ::resumePayments();
    play("wait 8");
    EXPECT_EQ(countAttempts(), 6) << "not at once and after 5 seconds";
    server().setFault("appstore.do", Fault::Slow);
    // The first return sends the seventh attempt. The second finds it unanswered, because the
    // service is slow, and must not send the receipt again.
    for (int returns = 0; returns < 2; ++returns) {
        RZ::resumePayments();
        play("wait 0.5");
    }
    EXPECT_EQ(countAttempts(), 7) << "sent again before the answer";
}

TEST_F(Payments, ReceiptsArriveSoonAfterALongFailure) {
    const int before = countPaidYuan();
    openRecharge();
    server().setFault("appstore.do", Fault::Refuse);
    payFirstOffer();
    play("wait 2.5");
    payFirstOffer();
    play("wait 100");
    // Both receipts must be stored, because the game may end before they arrive.
    const std::string kept = engine::Files::shared().read(secretPath("payments")).value_or("");
    EXPECT_NE(kept.find("desktop-receipt"), kept.rfind("desktop-receipt"));
    server().clearFaults();
    EXPECT_TRUE(comes([&] { return countPaidYuan() == before + 12; }));

    // When the player comes back to the game, or logs in, the receipt is sent at once.
    const std::pair<const char*, std::function<void()>> returns[] = {
        {"to the foreground", [] { RZApplication::create()->applicationWillEnterForeground(); }},
        {"to the start screen", [] { engine::Director::shared().replaceScene(StartLayer::scene()); }}};
    for (const auto& [name, comeBack] : returns) {
        SCOPED_TRACE(name);
        openRecharge();
        server().setFault("appstore.do", Fault::Refuse);
        const int paidSoFar = countPaidYuan();
        payFirstOffer();
        play("wait 200");
        server().clearFaults();
        comeBack();
        // The limit of 3 seconds is the point of this check. After 200 seconds of failures the
        // pauses have grown long, so a credit this soon is due to the return and not to the usual
        // schedule.
        EXPECT_TRUE(comes([&] { return countPaidYuan() == paidSoFar + 6; }, 3));
    }
}

TEST_F(Payments, ReceiptsAreStoredEvenOnAFullPhone) {
    const int before = countPaidYuan();
    openRecharge();
    server().setFault("appstore.do", Fault::Refuse);
    {
        // Leaves no space in the folder until the end of the block, so the receipts have to fit
        // into the room that was set aside before.
        const SmallStorage full(folder, 0);
        for (int payments = 1; payments <= 3; ++payments) {
            payFirstOffer();
            play("wait 2.5");
            EXPECT_EQ(countReceipts(), payments);
        }
        struct stat file;
        ASSERT_EQ(::stat(secretPath("payments").c_str(), &file), 0);
        EXPECT_EQ(file.st_mode & 0777, 0600u);
    }
    server().clearFaults();
    EXPECT_TRUE(comes([&] { return countPaidYuan() == before + 18; }, 65));
}

TEST_F(Payments, AreNotPossibleWithoutRoomForReceipts) {
    const int before = countPaidYuan();
    openRecharge();
    // The phone was full already when the game started, so no room was set aside.
    std::filesystem::remove(secretPath("room"));
    auto full = std::make_unique<SmallStorage>(folder, 0);
    payFirstOffer();
    EXPECT_TRUE(comes(kNoRoomText));
    play("shot " TEST_PICTURES "/shop_640_no_room.png\nwait 1\ntap \"确定\"\nwait 2");
    EXPECT_EQ(countPaidYuan(), before);

    // The platform may report a payment that began before the phone was full. Its receipt is stored as soon as there is
    // room.
    server().setFault("appstore.do", Fault::Refuse);
    reportPayment("1:" + RZ::player().guid + ":late", kReceipt);
    play("wait 5");
    // Without room the receipt can't be on the disk, and the service refuses it as well. The game
    // has to remember it until one of the two changes.
    EXPECT_EQ(countReceipts(), 0);
    full.reset();
    EXPECT_TRUE(comes([] { return countReceipts() == 1; }, 65));
    server().clearFaults();
    EXPECT_TRUE(comes([&] { return countPaidYuan() == before + 6; }, 65));
}

TEST_F(Payments, AValidReceiptArrivesDespiteAnInvalidOneForTheSameOrder) {
    const int before = countPaidYuan();
    const std::string order = "1:" + RZ::player().guid + ":now";
    // Both receipts carry the same order id, and the first is still unanswered when the second
    // arrives. If payments were told apart by the order id alone, the valid one would pass for a
    // repetition and be lost. The last check counts only kReceipt, so the worthless one may stay
    // stored.
    server().setFault("appstore.do", Fault::Slow);
    reportPayment(order, "worthless");
    play("wait 1");
    reportPayment(order, kReceipt);
    EXPECT_TRUE(comes([&] { return countPaidYuan() == before + 6; }, 20));
    EXPECT_TRUE(comes([] { return countReceipts() == 0; }, 20));
}

TEST_F(Payments, CostWhatTheOfferSays) {
    engine::Value told;
    // Takes the place of the handler that answers the game, so the test sees what the platform is
    // told. It refers to a local variable and must not be called after the test has ended.
    engine::HostBridge::shared().setHandler([&](const std::string& message, const engine::Value& parameters) {
        if (message == "buyItem") told = parameters;
    });
    openRecharge();
    payFirstOffer();
    const auto* offer = RZDataCache::sharedRZDataCache()->row<RZPayInfoData>(told["productid"].asInt());
    ASSERT_TRUE(offer);
    EXPECT_EQ(told["cost"].asText(), "6");
    EXPECT_EQ(offer->getMoney(), 6);
    EXPECT_EQ(told["gid"].asText(), RZ::player().guid);
    host::answerGame();
}

/// Some platforms send only an order id.
TEST_F(Payments, AnEmptyReceiptIsStoredAndArrivesAtTheNextStart) {
    const int before = countPaidYuan();
    const std::string order = "1:" + RZ::player().guid;
    // The phone ends the game before its next frame, so only the file still knows the payment.
    engine::HostBridge::shared().removeReply("platforminfo", "buyItemCall");
    reportPayment(order + ":bare", "");
    play("wait 1");
    // These two calls stand for a new start of the game. The report found no listener, so the
    // payment can come only from the file, where an empty receipt must still count as one.
    RZ::acceptPayments();
    RZ::resumePayments();
    EXPECT_TRUE(comes("充值成功"));
    EXPECT_EQ(countPaidYuan(), before + 6);
    EXPECT_TRUE(comes([] { return !isReceiptStored(); }));
}

/// The phone may end the game in the background, before its next frame.
TEST_F(Payments, AreStoredAtOnceAndSentOnlyAfterTheUpdate) {
    const int before = countPaidYuan();
    RZ::acceptPayments();
    // The platform may report on a thread of its own. join() waits for that thread, and no frame
    // runs before the next line, so the receipt must be on the disk by the time the report
    // returns.
    std::thread([] { reportPayment("1:" + RZ::player().guid + ":early", kReceipt); }).join();
    EXPECT_EQ(countReceipts(), 1);
    // After acceptPayments(), a receipt is stored but held back. Nothing may be sent in these 10
    // seconds, until resumePayments() is called.
    play("wait 10");
    EXPECT_EQ(countPaidYuan(), before);
    RZ::resumePayments();
    EXPECT_TRUE(comes([&] { return countPaidYuan() == before + 6; }));
    EXPECT_TRUE(comes([] { return !isReceiptStored(); }));
}

/// The tests choose the answers of the account service, and when the game server reports a result.
class AnsweredPayments : public Payments {
protected:
    using Payment = std::pair<std::string, std::string>;  ///< order id and receipt
    // HTTP statuses for answer(): the receipt is taken, the receipt is refused, or the service
    // itself fails.
    static constexpr int kTaken = 200, kRefused = 400, kFailing = 503;

    AnsweredPayments() {
        service.Post("/appstore.do", [this](const httplib::Request& request, httplib::Response& response) {
            // The service handles requests on threads of its own, while the test changes the
            // choices and reads what was taken, so each access to the two holds the lock. A
            // receipt without a choice is taken.
            const std::lock_guard guard(lock);
            const std::string receipt = request.get_param_value("receipt");
            response.status = choices.contains(receipt) ? choices[receipt] : kTaken;
            if (response.status == kTaken) taken.emplace_back(request.get_param_value("orderID"), receipt);
        });
        running.emplace(service);
        RZ::RZGameLoginManager::getInstance().configure(engine::Dictionary{{"webServer", running->address("/")}});
    }
    // The login manager is shared by the tests, so it must not go on pointing to a service that
    // ends with this one.
    ~AnsweredPayments() override { RZ::RZGameLoginManager::getInstance().configure(RZ::readSocketConfig()); }

    /// From now on, the account service answers this to the receipt.
    void answer(const std::string& receipt, int status) {
        const std::lock_guard guard(lock);
        choices[receipt] = status;
    }
    /// What the account service has taken so far.
    std::vector<Payment> getTaken() {
        const std::lock_guard guard(lock);
        return taken;
    }
    /// The platform reports a payment, and the account service answers.
    void report(const std::string& receipt) {
        // The order id is made from the receipt: reporting the same text again repeats a payment,
        // and a different text is a different payment.
        reportPayment("order of " + receipt, receipt);
        play("wait 0.5");
    }

private:
    std::mutex lock;
    std::map<std::string, int> choices;
    std::vector<Payment> taken;
    httplib::Server service;
    // Declared last and so destroyed first, while the service, the lock and the lists that the
    // handler uses still exist.
    std::optional<RunningServer> running;
};

TEST_F(AnsweredPayments, FailOnlyIfTheRefusalIsAboutWhatThePlayerHasJustBought) {
    // A refusal doesn't name its payment, so the game has to tell from the order of events whether
    // it concerns the current purchase. Each case plays such an order in happen, then the refusal
    // arrives, and isTold says whether the player must see the failure. If the purchase was
    // credited before, for example, nothing is left to fail, and he is told nothing.
    const struct {
        std::string receipt;
        std::function<void(const std::string& receipt)> happen;
        bool isTold;
    } cases[] = {
        {"just bought",
         [&](const auto& receipt) {
             beginPurchase();
             report(receipt);
         },
         true},
        {"just bought, but sent twice",
         [&](const auto& receipt) {
             beginPurchase();
             answer(receipt, kFailing);
             report(receipt);
             RZ::resumePayments();
             play("wait 0.5");
         },
         true},
        {"not bought now", [&](const auto& receipt) { report(receipt); }, false},
        {"credited before this refusal",
         [&](const auto& receipt) {
             beginPurchase();
             report(receipt);
             creditPayment();
         },
         false},
        {"credited before the purchase, and reported again",
         [&](const auto& receipt) {
             report(receipt);
             creditPayment();
             beginPurchase();
             report(receipt);
         },
         false},
        {"refused before the purchase, and sent again when he comes back",
         [&](const auto& receipt) {
             answer(receipt, kRefused);
             report(receipt);
             beginPurchase();
             RZ::resumePayments();
             play("wait 0.5");
         },
         false},
    };
    for (const auto& [receipt, happen, isTold] : cases) {
        SCOPED_TRACE(receipt);
        happen(receipt);
        refusePayment();
        EXPECT_EQ(comes([] { return shows(kFailed); }, 3), isTold);
        EXPECT_TRUE(comes([] { return !shows(kFailed); }));
        // Lets the receipt through and waits until nothing is stored. A leftover would be sent
        // again during the next case and could change its outcome.
        answer(receipt, kTaken);
        EXPECT_TRUE(comes([] { return !isReceiptStored(); }));
    }
}

TEST_F(AnsweredPayments, ArriveIfTheAccountServiceHasSaidYesTooEarly) {
    report("taken too early");
    report("paid at once");
    // Two receipts are taken, but only one is credited, and the result doesn't say which. The game
    // must not conclude that the first has arrived, and has to send it again after the refusal.
    creditPayment();
    answer("taken too early", kRefused);
    report("taken too early");
    refusePayment();
    play("wait 5");
    answer("taken too early", kTaken);
    EXPECT_TRUE(comes([] { return !isReceiptStored(); }));
    // Taken once at the first report and once at the end. The refused attempts in between are not
    // in the list.
    EXPECT_EQ(std::ranges::count(getTaken(), "taken too early", &Payment::second), 2);
}

TEST_F(AnsweredPayments, ArriveFromTheFilesOfEarlierVersions) {
    // Each pair holds the text of a file and the payment that must be read from it: a receipt
    // directly under its order id, a receipt wrapped in "settled", and a key such as "unnamed 17"
    // in place of an empty order id.
    const std::pair<std::string, Payment> cases[] = {
        {R"({"order": "untold"})", {"order", "untold"}},
        {R"({"order": {"settled": "told"}})", {"order", "told"}},
        {R"({"unnamed 17": "without an order id"})", {"", "without an order id"}},
    };
    for (const auto& [stored, payment] : cases) {
        SCOPED_TRACE(stored);
        storeSecret("payments", stored);
        // Another payment is stored before the old one is sent.
        reportPayment("new", payment.second);
        RZ::resumePayments();
        EXPECT_TRUE(comes([] { return !isReceiptStored(); }));
        EXPECT_TRUE(std::ranges::count(getTaken(), payment));
    }
}

/// Some of these look like what earlier versions have stored.
TEST_F(AnsweredPayments, ArriveUnchangedAtTheNextStart) {
    // Covers payments that are easily mixed up or damaged: one order with two receipts, one
    // receipt with several orders, empty texts, and characters that have a meaning in JSON or in a
    // web request. None may replace another or change on its way through the file.
    const std::set<Payment> payments = {{"", "first"},           {"", "second"},          {"order", "first"},
                                        {"order", "second"},     {"settled", ""},         {"unnamed 17", "first"},
                                        {"{\"order\": [", "\\"}, {"订单", "a+b/c==&d #%"}};
    RZ::acceptPayments();
    for (const auto& [order, receipt] : payments) reportPayment(order, receipt);
    play("wait 0.5");
    // The game starts again, and knows only what is stored.
    RZ::acceptPayments();
    RZ::resumePayments();
    EXPECT_TRUE(comes([] { return !isReceiptStored(); }));
    const std::vector<Payment> taken = getTaken();
    // Sets ignore the order and repeated deliveries, but a payment that is lost, altered or added
    // makes them differ.
    EXPECT_EQ(std::set(taken.begin(), taken.end()), payments);
}

}  // namespace
