#pragma once

/// When grown-ups are asked for stars, and what becomes of those that they give. All of it is remembered for
/// the device, and it ends for good once the store's page has been offered.
namespace rating {

/// The store's page was offered, or its own form.
bool isOver();
/// Stars lead to the store, or to a message: without both addresses nobody is asked for any.
bool isPossible();

/// Why the home tab of the parents' panel asks by itself. The panel counts how often it was opened: a new
/// family isn't asked at its first visit.
enum class Occasion { None, FirstVisits, FourVisitsLater, AfterFewStars, StoreReview };
Occasion occasion();
/// It has asked.
void asked(Occasion);

/// Somebody has given stars unasked: the menu doesn't bring up the matter for eight starts.
void offered();

/// So many of five. Fewer bring the question back four visits later.
void given(int stars);

}  // namespace rating
