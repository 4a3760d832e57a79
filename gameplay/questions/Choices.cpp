#include "gameplay/questions/Choices.h"

#include <algorithm>

#include "engine/object/Random.h"

std::vector<int> answersBetween(int lowest, int highest, int right, int count) {
  std::vector<int> answers{right};
  while (std::ssize(answers) < count) {
    const int other = engine::random().whole(lowest, highest + 1);
    if (std::find(answers.begin(), answers.end(), other) == answers.end()) answers.push_back(other);
  }
  return answers;
}
