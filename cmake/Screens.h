// What nearly every screen includes, compiled once for the layers and tests that have screens.
#pragma once
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/Waiting.h"
#include "cmake/Precompiled.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/Component.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
