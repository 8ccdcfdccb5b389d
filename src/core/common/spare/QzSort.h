// Sorts arrays of whole numbers in place and finds numbers in sorted ones.
#pragma once
#include "core/common/Collections.h"

namespace vyr::QzSort {

using IntArray = engine::Array<int32_t>;

void QuickSort(IntArray& arr);
void QuickSort(IntArray& arr, int32_t left, int32_t right);  // both ends included
void QuickSortByDescending(IntArray& arr);
void QuickSortByDescending(IntArray& arr, int32_t left, int32_t right);

// Puts what is smaller (larger) than the first number before it, and answers its new place.
int32_t Partition(IntArray& arr, int32_t left, int32_t right);
int32_t PartitionByDescending(IntArray& arr, int32_t left, int32_t right);

// The first place of a number, or -1.
int32_t FindIndex(const IntArray& arr, int32_t point);
int32_t FindIndexByDescending(const IntArray& arr, int32_t point);

}  // namespace vyr::QzSort
