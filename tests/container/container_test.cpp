/*
 * Checks how a container builds services from what their constructors ask for, and how a world
 * then runs them and hands them to components. Small classes hold references to one another, so
 * equal addresses prove that an instance is shared. Other tests let services append words to a
 * text, and the finished text shows which of them ran and in what order. Errors are compared by a
 * part of their message.
 */
#include "engine/container/container.h"

#include <gtest/gtest.h>

#include "engine/scene/scene.h"

namespace engine {
namespace {

struct IWallet {
  virtual ~IWallet() = default;
  virtual int Money() const = 0;
};
struct Bank {
  int money = 7;
};
struct Wallet : IWallet {
  explicit Wallet(Bank& bank) : bank(bank) {}
  int Money() const override { return bank.money; }
  Bank& bank;
};
struct Shop {
  Shop(const IWallet& wallet, Bank& bank) : wallet(wallet), bank(bank) {}
  const IWallet& wallet;
  Bank& bank;
};

TEST(Services, are_created_once_on_first_use_with_all_that_they_need) {
  Container services;
  // Shop is added before the services it needs. That works because nothing is built until the
  // first Get.
  services.Add<Shop>();
  services.Add<Wallet>().As<IWallet>();
  services.Add<Bank>();
  // Wallet is reachable by its own type and as IWallet, and both must lead to one object.
  EXPECT_EQ(&services.Get<Shop>().wallet, &services.Get<IWallet>());
  EXPECT_EQ(&services.Get<Shop>().bank, &services.Get<Wallet>().bank);
  EXPECT_EQ(services.Get<IWallet>().Money(), 7);
  // Make builds a separate Shop and leaves the shared one in place.
  EXPECT_NE(services.Make<Shop>().get(), &services.Get<Shop>());
}

TEST(Services, an_error_names_a_missing_doubled_or_circular_service) {
  // Declared ahead because Hen's constructor names it. A reference doesn't need the complete type.
  struct Egg;
  struct Hen {
    explicit Hen(Egg&) {}
  };
  struct Egg {
    explicit Egg(Hen&) {}
  };
  // Only a std::logic_error becomes text. An exception of another type escapes and fails the test.
  const auto error = [](auto function) -> std::string {
    try {
      function();
    } catch (const std::logic_error& error) {
      return error.what();
    }
    return "no error";
  };
  Container services;
  services.Add<Wallet>().As<IWallet>();
  services.Add<Shop>();
  services.Add<Hen>();
  services.Add<Egg>();
  // Bank was not added here, although Wallet and Shop both need it.
  EXPECT_NE(error([&] { services.Get<Shop>(); }).find("Bank, wanted by"), std::string::npos);
  EXPECT_NE(error([&] { services.Get<Hen>(); }).find("needs itself"), std::string::npos);
  EXPECT_NE(error([&] { services.Add<Wallet>().As<IWallet>(); }).find("twice"), std::string::npos);
}

TEST(Services, may_need_each_other_if_one_uses_a_constructor_method) {
  struct Right;
  struct Left {
    Right* right = nullptr;
    // Runs on a Left that already exists. So the circle can be closed: Right takes the finished
    // Left in its real constructor, and Left learns of Right here.
    void Constructor(Right& other) { right = &other; }
  };
  struct Right {
    explicit Right(Left& left) : left(left) {}
    Left& left;
  };
  Container services;
  services.Add<Left>();
  services.Add<Right>();
  EXPECT_EQ(services.Get<Left>().right, &services.Get<Right>());
}

TEST(Services, run_in_the_order_in_which_they_were_added) {
  // Static, because methods of a local class can't use the ordinary local variables of the
  // function around it. It is cleared since it would keep its text if the test ran again in the
  // same process.
  static std::string order;
  order.clear();
  struct First : ITickable, IInitializable, IDisposable {
    void Initialize() override { order += "init "; }
    void Tick() override { order += "first "; }
    void Dispose() override { order += "dispose"; }
  };
  struct Second : ITickable {
    explicit Second(Bank&) {}
    void Tick() override { order += "second "; }
  };
  {
    // The inner block destroys the container before the text is compared. Otherwise "dispose"
    // would still be missing.
    Container services;
    World world(&services);
    services.Add<First>();
    services.Add<Second>();
    services.Add<Bank>();
    services.Start();
    world.Frame();
  }
  EXPECT_EQ(order, "init first second dispose");
}

TEST(Services, that_were_removed_are_not_created_and_leave_room_for_others) {
  static std::string order;
  order.clear();
  struct IClock {
    virtual ~IClock() = default;
  };
  struct Slow : IClock, ITickable, IInitializable {
    void Initialize() override { order += "init slow "; }
    void Tick() override { order += "slow "; }
  };
  struct Quick : IClock, ITickable {
    void Tick() override { order += "quick"; }
  };
  Container services;
  // Slow would write "init slow " and "slow " if anything of it were left after the removal.
  services.Add<Slow>().As<IClock>().Eager();
  services.Remove<IClock>();
  services.Remove<Slow>();
  services.Add<Quick>().As<IClock>();
  services.Start();
  services.Tick();
  EXPECT_EQ(order, "quick");
}

TEST(Services, are_passed_to_components_and_their_base_classes) {
  struct Base : Component {
    int money = 0;
    void Constructor(IWallet& wallet) { money = wallet.Money(); }
  };
  // Has no Constructor of its own, so the inherited one must be found and called.
  struct Inherits : Base {};
  struct Extends : Base {
    Bank* bank = nullptr;
    // Hides the method of the same name in Base, and therefore passes the wallet on itself.
    void Constructor(IWallet& wallet, Bank& theBank) {
      Base::Constructor(wallet);
      bank = &theBank;
    }
  };
  Container services;
  services.Add<Wallet>().As<IWallet>();
  services.Add<Bank>();
  World world(&services);
  SceneObject& object = world.Create("Shop");
  EXPECT_EQ(object.Add<Inherits>().money, 7);
  EXPECT_EQ(object.Add<Extends>().bank, &services.Get<Bank>());
}

}  // namespace
}  // namespace engine
