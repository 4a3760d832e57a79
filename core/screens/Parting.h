#pragma once

/// Called just before one screen takes another's place: what has been seen until now fades away over what
/// comes, where the picture would otherwise change from one frame to the next.
void fadeFromHere();

/// Once, before the first of these: it takes some time then.
void getReadyToFade();
