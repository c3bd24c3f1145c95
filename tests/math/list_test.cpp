/*
 * Checks that engine::List behaves like a standard vector with a few additions, such as remove()
 * by value or condition. Each test builds small lists of numbers and compares the whole content,
 * so both the values and their order count.
 */
#include "engine/list.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace engine {
namespace {

TEST(Lists, keep_their_values_while_they_grow) {
  List<int> numbers;
  for (int i = 0; i < 1000; ++i) numbers.push_back(i);
  ASSERT_EQ(numbers.size(), 1000u);
  for (int i = 0; i < 1000; ++i) EXPECT_EQ(numbers[size_t(i)], i);
}

TEST(Lists, can_add_one_of_their_own_values_while_they_grow) {
  List<int> numbers{7};
  // The argument refers to a value inside the list. When the list grows, it must read that value
  // before it gives up the old memory.
  for (int i = 0; i < 100; ++i) numbers.push_back(numbers.front());
  EXPECT_EQ(std::count(numbers.begin(), numbers.end(), 7), 101);
}

TEST(Lists, insert_and_erase_move_the_values_behind) {
  List<int> numbers{1, 2, 5};
  numbers.insert(numbers.begin() + 2, {3, 4});
  EXPECT_EQ(numbers, (List{1, 2, 3, 4, 5}));
  EXPECT_EQ(*numbers.insert(numbers.begin(), 0), 0);
  // The end isn't included: from 0 1 2 3 4 5 this takes out 1 and 2.
  numbers.erase(numbers.begin() + 1, numbers.begin() + 3);
  EXPECT_EQ(numbers, (List{0, 3, 4, 5}));
  numbers.erase(numbers.end() - 1);
  EXPECT_EQ(numbers, (List{0, 3, 4}));
}

TEST(Lists, remove_all_values_that_fit_and_keep_the_order_of_the_others) {
  List<int> numbers{4, 1, 4, 2, 3, 4};
  numbers.remove(4);
  EXPECT_EQ(numbers, (List{1, 2, 3}));
  numbers.remove_if([](int number) { return number > 0; });
  EXPECT_TRUE(numbers.empty());
}

TEST(Lists, new_values_are_empty_or_as_given) {
  List<int> numbers{8, 9};
  numbers.resize(4);
  EXPECT_EQ(numbers, (List{8, 9, 0, 0}));
  numbers.resize(1);
  // The 5 fills only the new places; the 8 stays.
  numbers.resize(3, 5);
  EXPECT_EQ(numbers, (List{8, 5, 5}));
}

TEST(Lists, copies_are_apart_and_moved_lists_are_empty) {
  List<int> numbers{1, 2};
  List<int> copy = numbers;
  copy[0] = 3;
  EXPECT_EQ(numbers, (List{1, 2}));
  copy = std::move(numbers);
  EXPECT_EQ(copy, (List{1, 2}));
  EXPECT_TRUE(numbers.empty());
  // A list that was moved from can be filled again.
  numbers = copy;
  copy.clear();
  EXPECT_EQ(numbers, (List{1, 2}));
}

TEST(Lists, report_a_wrong_index) {
  const List<int> numbers{1, 2};
  EXPECT_EQ(numbers.at(1), 2);
  EXPECT_THROW(numbers.at(2), std::out_of_range);
}

}  // namespace
}  // namespace engine
