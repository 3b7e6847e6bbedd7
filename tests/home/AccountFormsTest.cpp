/*
 * Drives the registration form and then the login form through scripted taps and typing, and
 * checks that the password is neither shown nor logged. The test registers an account first and
 * then tries to log in under the same name with a wrong password. Its last checks therefore
 * concern the password that the registration stored, not the guess.
 */
#include "Login/Secrets.h"
#include "Views/start/RZLoginLayer.h"
#include "Views/start/RZRegisterLayer.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/input/TextInput.h"
#include "tests/support/PracticeTest.h"

#include <sys/stat.h>

namespace {

/// A player without an account.
class AccountFormsTest : public PracticeTest {
protected:
    AccountFormsTest() { RZDirector::sharedDirector()->setVersion("1.0.0"); }

    void show(engine::Scene* form) {
        engine::Director::shared().replaceScene(form);
        run(5);
    }
    void fill(const std::string& name, const std::string& password) {
        // Finds both fields by their placeholder texts, so they must still be empty.
        play("tap \"请输入账号\"\ntype \"" + name + "\"\ntap \"请输入密码\"\ntype \"" + password + "\"");
        run(2);
    }
};

TEST_F(AccountFormsTest, ThePasswordStaysHiddenDuringRegistrationAndLogin) {
    constexpr auto kPassword = "lamp-oil-7";
    host::answerGame();
    show(RZRegisterLayer::scene());
    play("tap \"请输入账号\"");
    engine::TextInput::shared().returnPressed();
    run(2);
    EXPECT_FALSE(shows("不能有空格")) << "the form complains about a field that he hasn't reached yet";
    fill("ulric", kPassword);
    shoot("account-register");
    EXPECT_FALSE(shows(kPassword));
    // The slow answer leaves time for the second press below.
    server().setFault("register.do", practice::Fault::Slow);
    // While the server answers, neither a changed name nor another press has an effect.
    play("tap \"开始\"\ntap \"ulric\"\ntype \"2\"\nwait 1\ntap \"开始\"");
    ASSERT_TRUE(comes("请选择服务器"));
    // Both searches give the same position unless the path occurs more than once.
    EXPECT_EQ(log.text().find("/register.do"), log.text().rfind("/register.do")) << "the registration was sent twice";

    show(RZLoginLayer::scene());
    fill("ulric", "guessed");
    tap("登录");
    EXPECT_TRUE(comes("密码不正确"));
    shoot("account-login");
    // The refused guess must not replace the stored password.
    EXPECT_EQ(engine::Files::shared().read(secretPath("account")), kPassword);
    struct stat file {};
    ASSERT_EQ(::stat(secretPath("account").c_str(), &file), 0);
    // The mask drops the file type from the mode.
    EXPECT_EQ(file.st_mode & 0777, 0600u);
    EXPECT_EQ(engine::Settings::shared().getString("USERNAME"), "ulric");
    EXPECT_EQ(engine::Files::shared().read(engine::Settings::path())->find(kPassword), std::string::npos);
    EXPECT_FALSE(log.mention(kPassword));
}

}  // namespace
