#pragma once

/// Notices that the server doesn't answer on an adventure map. The map asks it in each frame.
class SilenceWatch {
public:
    /// To be called in each frame. `isWaiting`: the player can't go on without an answer. After 20 seconds, tells him,
    /// unless he has read a reason.
    void update(float elapsed, bool isWaiting);
    /// The player has read why the server doesn't answer.
    void noteReason() { hasReason_ = true; }
    /// The player has read why there is no answer, or the answer is so late that it won't come.
    bool isOver() const;

private:
    float seconds_ = 0;  ///< without the answer, while the player had nothing to read
    bool hasReason_ = false;
};
