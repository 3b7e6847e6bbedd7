/*
 * Connects the service to a loopback server and times passes of 10,000 frames. A pass sends all
 * its frames first, and then polls the queue until as many have come back.
 */
#include "Socket/ComService.h"
#include "engine/base/Log.h"
#include "tests/bench/Bounds.h"
#include "tests/support/LoopbackServer.h"

#include <benchmark/benchmark.h>

#include <thread>

/// Sends frames to a server that returns them all, and takes them from the queue. 100,000 frames may take a second.
static void framesThereAndBack(benchmark::State& state) {
    constexpr int kFramesInPass = 10000;
    engine::setLogSink([](std::string_view) {});
    const LoopbackServer server;
    RZ::ComService service;
    service.startComm("127.0.0.1", server.port());
    // The thread is joined when the function returns, so its loop has to end by then. It ends when
    // receiving yields no bytes.
    std::jthread echo([peer = server.accept()] {
        for (std::string bytes; !(bytes = peer.receiveSome()).empty();) peer.send(bytes);
    });

    RZ::RZSocketBuffer frame;
    frame.writeShort(100);
    frame.writeInt(10002);
    // With the short and the int before them, these 94 bytes make 100.
    frame.writeBytes(std::string(94, 'x'));
    for (auto _ : state) {
        for (int i = 0; i < kFramesInPass; ++i) service.sendData(frame);
        for (int received = 0; received < kFramesInPass;) {
            if (service.getReceiveData()) {
                ++received;
            } else {
                std::this_thread::yield();
            }
        }
    }
    allowMilliseconds(state, 100);
    state.SetItemsProcessed(state.iterations() * kFramesInPass);
    service.stopComm();
    engine::setLogSink({});
}
BENCHMARK(framesThereAndBack)->Unit(benchmark::kMillisecond)->UseRealTime();
