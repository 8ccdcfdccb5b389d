// Pictures and texts that notices name by their address in the web. They are fetched once and kept in a
// folder; one that did not arrive whole is not there.
#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/Routine.h"

namespace engine {
class Picture;
class WebClient;
}  // namespace engine

namespace vyr {
using namespace engine;

class NoticeFiles {
  public:
    explicit NoticeFiles(std::string_view folder);  // below that of the patches
    ~NoticeFiles();

    // The last part of an address, without its ending; empty when that is no name of a file.
    static std::string NameOf(std::string_view address);

    void KeepOnly(const std::vector<std::string>& names);
    bool Has(const std::string& name) const;
    std::string Read(const std::string& name) const;  // empty without it
    void Write(const std::string& name, std::string_view contents);
    void Remove(const std::string& name);
    Routine CoFetch(std::string address, std::string name);                   // nothing when it is here
    void Show(const std::string& name, Picture& picture, float width) const;  // without it nothing shows

  private:
    std::filesystem::path _folder;
    std::unique_ptr<WebClient> _web;
};

}  // namespace vyr
