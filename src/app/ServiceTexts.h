// The terms of service and the privacy policy in short, with a way to their pages.
#pragma once

namespace vyr {

class ServiceTexts {
  public:
    static void ShowTerms();
    static void ShowPrivacy();
};

}  // namespace vyr
