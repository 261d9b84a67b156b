#include <dlfcn.h>
#include <pthread.h>

#include <ctime>

// The driver that draws without a graphics card frees the lock of a picture when the last thread that drew it has yet
// to open it. A busy machine may hold that thread up right there, and it would then write into what the game keeps in
// that place by now. So a lock is only done away with when it is open, or after a second: some do away with their own.
extern "C" int pthread_mutex_destroy(pthread_mutex_t* lock) noexcept {
  static const auto destroy = reinterpret_cast<int (*)(pthread_mutex_t*)>(dlsym(RTLD_NEXT, "pthread_mutex_destroy"));
  const timespec limit{std::time(nullptr) + 2, 0};
  if (pthread_mutex_timedlock(lock, &limit) == 0) pthread_mutex_unlock(lock);
  return destroy(lock);
}
