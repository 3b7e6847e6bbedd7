#include "UserData/Bag.h"
#include "Views/shop/Openers.h"
#include "tests/choices/ChoicesTest.h"

namespace {

const ServerChoice kChoices[] = {
    {.name = "APurchaseThatIsToldBackwards",
     .page = LoadingShopData::create,
     .choose = [](practice::Server& server) { server.choose("PurchaseItem", practice::reversed()); },
     .script = "tap 517 265\nwait 1\ntap \"购买\"",
     .isRight = [] { return RZ::bag().getItemUserDataById(30013201) != nullptr; }},
};

INSTANTIATE_TEST_SUITE_P(Shop, Choices, testing::ValuesIn(kChoices), nameOfChoice);

}  // namespace
