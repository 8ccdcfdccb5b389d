// The text of a notice: lines with a colour and size of their own, and maybe a picture.
#pragma once
#include <string>
#include <vector>

#include "engine/draw/Color.h"

namespace vyr {
using namespace engine;

struct NoticeText {
    struct Block {  // lines of one look
        Color Ink;
        int Size = 0;
        bool IsBold = false;
        std::string Text;
    };

    std::string PictureAddress;  // empty: none
    std::vector<Block> Blocks;

    static NoticeText Parse(const std::string& xml);  // nothing in it when that is no notice
};

}  // namespace vyr
