/*
 * The sprite and label for an empty list show at a count of 0 or less; the panel gets the count
 * either way.
 */
#include "ui/pieces/RowList.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::RowList)

namespace vyr {

void RowList::SetCount(int count, bool refreshPosition) {
    emptySprite->SetActive(count <= 0);
    emptyLabel->SetActive(count <= 0);
    dragPanel->SetTotalCount(count, refreshPosition);
}

}  // namespace vyr
