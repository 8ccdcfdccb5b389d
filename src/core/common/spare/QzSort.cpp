/*
 * Sorts, splits and searches whole numbers through three templates that take the order as a
 * comparison. Each public pair differs only in passing std::less for ascending or std::greater for
 * descending. Searching needs an array already sorted in the same direction, while sorting does
 * not use the split.
 */
#include "core/common/spare/QzSort.h"

namespace vyr::QzSort {

namespace {

// Both ends are included, so one is added to right for the half-open range of std::sort. An empty
// array arrives as 0 and -1 and returns before an element is touched.
template <class Before>
void Sort(IntArray& arr, int32_t left, int32_t right, Before before) {
    if (left >= right) return;
    std::sort(&arr[left], &arr[right] + 1, before);
}

// Needs valid indexes with left <= right. The pivot stays at left while the rest is divided, so
// the comparison reads a steady value; equal numbers land behind it. Middle is the last number
// that goes before the pivot, or the pivot itself if there is none. With {5, 8, 2, 9, 1}
// ascending, 2 and 1 go before 5, so middle is index 2 and 5 ends there. The order within each
// side is not fixed.
template <class Before>
int32_t Split(IntArray& arr, int32_t left, int32_t right, Before before) {
    int32_t* pivot = &arr[left];
    int32_t* middle =
        std::partition(pivot + 1, &arr[right] + 1, [=](int32_t value) { return before(value, *pivot); }) - 1;
    std::swap(*pivot, *middle);
    return left + static_cast<int32_t>(middle - pivot);
}

// In {1, 3, 3, 7} ascending, 3 gives 1, the first of the equals. For 4 the search stops at 7,
// which differs, so the answer is -1. For 9 it stops at the end, which must be tested before the
// place is read.
template <class Before>
int32_t Find(const IntArray& arr, int32_t point, Before before) {
    const int32_t* first = &arr[0];
    const int32_t* place = std::lower_bound(first, first + arr.size(), point, before);
    return place != first + arr.size() && *place == point ? static_cast<int32_t>(place - first) : -1;
}

}  // namespace

void QuickSort(IntArray& arr) { QuickSort(arr, 0, arr.Count() - 1); }
void QuickSort(IntArray& arr, int32_t left, int32_t right) { Sort(arr, left, right, std::less()); }
void QuickSortByDescending(IntArray& arr) { QuickSortByDescending(arr, 0, arr.Count() - 1); }
void QuickSortByDescending(IntArray& arr, int32_t left, int32_t right) {
    Sort(arr, left, right, std::greater());
}

int32_t Partition(IntArray& arr, int32_t left, int32_t right) { return Split(arr, left, right, std::less()); }
int32_t PartitionByDescending(IntArray& arr, int32_t left, int32_t right) {
    return Split(arr, left, right, std::greater());
}

int32_t FindIndex(const IntArray& arr, int32_t point) { return Find(arr, point, std::less()); }
int32_t FindIndexByDescending(const IntArray& arr, int32_t point) { return Find(arr, point, std::greater()); }

}  // namespace vyr::QzSort
