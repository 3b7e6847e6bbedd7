/*
 * Loads pictures on background threads, so that a caller can know a size at once and get the
 * pixels later. `of` finds the size on the calling thread; `begin` queues the rest, and one of the
 * shared readers decodes it. `take` collects the result and blocks if it isn't there yet. The two
 * sides share `pixels_`, which is handed over through the atomic `isDone_`.
 */
#include "engine/drawing/PictureReading.h"

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/drawing/PictureDecoding.h"
#include "engine/files/Files.h"

#include <SDL_image.h>

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <fstream>
#include <functional>
#include <mutex>
#include <tuple>

namespace engine {

namespace {

/// The queue of the pictures to read, and the threads that read them.
class Readers {
public:
    using Job = std::function<void()>;

    static Readers& shared() {
        // Never destroyed, since its threads read to the end of the program.
        static auto* instance = new Readers;
        return *instance;
    }

    // Starts one more thread with each job until there are enough. If not even one can start, the
    // job runs right here, and the caller waits for it.
    void add(Job job) {
        if (threads_ < wantedThreads_ && runDetached([this] { work(); })) ++threads_;
        if (threads_ == 0) return job();
        {
            const std::lock_guard guard(lock_);
            jobs_.push_back(std::move(job));
        }
        hasJobs_.notify_one();
    }

private:
    Readers() {
        // The decoders are loaded here, once, because that is not safe on several threads.
        IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    }

    void work() {
        while (true) {
            std::unique_lock guard(lock_);
            hasJobs_.wait(guard, [this] { return !jobs_.empty(); });
            const Job job = std::move(jobs_.front());
            jobs_.pop_front();
            // Released before the job runs; otherwise the other readers and `add` would wait for a
            // whole picture.
            guard.unlock();
            job();
        }
    }

    /// One core stays free for the game.
    const unsigned wantedThreads_ = std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1;
    unsigned threads_ = 0;
    std::mutex lock_;
    std::condition_variable hasJobs_;
    std::deque<Job> jobs_;
};

}  // namespace

std::shared_ptr<PictureReading> PictureReading::of(const std::string& file) {
    const std::shared_ptr<PictureReading> reading(new PictureReading);
    reading->path_ = Files::shared().fullPath(file);
    return reading->findSize() ? reading : nullptr;
}

void PictureReading::begin() {
    if (hasBegun_ || isDone_) return;
    hasBegun_ = true;
    // The queue holds only a weak pointer, so a waiting job doesn't keep the object alive. `lock`
    // then keeps it alive while it is read.
    Readers::shared().add([waiting = weak_from_this()] {
        if (const auto wanted = waiting.lock()) wanted->read();
    });
}

SurfacePointer PictureReading::take() {
    begin();
    isDone_.wait(false);
    return std::move(pixels_);
}

bool PictureReading::findSize() {
    char begin[1024];
    std::ifstream file(path_, std::ios::binary);
    file.read(begin, sizeof begin);
    if (const auto size = sizeFromBeginning({begin, static_cast<std::size_t>(file.gcount())})) {
        std::tie(width_, height_) = *size;
        return true;
    }
    // Runs on the calling thread and sets `isDone_`, so a later `begin` has nothing to do.
    read();
    if (!pixels_) return false;
    width_ = pixels_->w;
    height_ = pixels_->h;
    return true;
}

void PictureReading::read() {
    const auto content = Files::shared().read(path_);
    if (!content) log("Can't read the picture %s", path_.c_str());
    if (content) pixels_ = decodePicture(*content, path_);
    // Set after a failure too, or `take` would wait for ever. It must follow the write to
    // `pixels_`: whoever sees it true also sees the pixels.
    isDone_ = true;
    isDone_.notify_all();
}

}  // namespace engine
