/*
 * Plays a movie over the story, with subtitles timed by frame number. The command starts a routine
 * on the movie object and waits for it only with ForceWait. That routine hides the stage, waits
 * until the video is ready, fades it in and runs the subtitles while it plays; then it shows the
 * stage again and fades the movie out or leaves it standing.
 */
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/media/VideoPlayer.h"
#include "engine/widgets/Panel.h"
#include "story/commands/DialogueCommands.h"
#include "story/player/DialogueMovie.h"
#include "story/player/DialogueStage.h"

namespace vyr {

// In real time, as the movie itself.
static Tween FadeMovie(DialogueMovie& movie, float from, float to, float seconds) {
    movie.SetAlpha(from);
    return TweenValue(movie.GetObject(), from, to, seconds, [&movie](float alpha) { movie.SetAlpha(alpha); })
        .RealTime();
}

static Routine CoPlayWithSubtitles(DialogueMovie& movie, Ref<DialogueManager> player,
                                   const DialogueInfo::MovieData* data) {
    const auto* subtitles = player->TextInfo->GetSubtitles(data->FileName);
    size_t next = 0;
    while (movie.IsPlaying()) {
        int frame = movie.videoPlayer->Frame();
        if (subtitles && next < subtitles->size() && frame >= (*subtitles)[next].StartFrame)
            movie.SetSubtitle((*subtitles)[next++].Text, data->FontSize,
                              {data->SubtitlePos.x, data->SubtitlePos.y});
        // The subtitle at next - 1 is the one shown last, and next > 0 also proves that there is a
        // list. The start is checked first: if one ends at frame 40 and the following one starts
        // there, next has moved on and the new text isn't hidden.
        if (next > 0 && frame >= (*subtitles)[next - 1].EndFrame) movie.HideSubtitle();
        co_await NextFrame();
    }
    movie.HideSubtitle();
}

// The stage is hidden meanwhile, and comes back however it ends.
static Routine CoPlayMovie(DialogueMovie& movie, Ref<DialogueManager> player,
                           const DialogueInfo::MovieData* data) {
    constexpr float longestWait = 10;  // until it is ready
    Panel& stage = *player->stage->GetComponent<Panel>();
    VideoPlayer& video = *movie.videoPlayer;
    std::string path = movie.GetMp4FilePath(data->FileName);
    movie.HideSubtitle();
    bool isShown = false;
    if (!path.empty()) {
        stage.SetAlpha(0);
        movie.Show(data);
        movie.SetAlpha(0);
        video.SetSource(path);
        video.Play();
        // Real time keeps the limit at ten seconds while skipping; scaled time would use it up in
        // two.
        for (float waited = 0; !video.IsPrepared() && movie.IsPlaying() && waited < longestWait;
             waited += Clock::RealDelta())
            co_await NextFrame();
        isShown = video.IsPrepared();
    }
    if (isShown) {
        co_await EndOf(FadeMovie(movie, 0, 1, data->FadeInTime));
        co_await CoPlayWithSubtitles(movie, player, data);
    }
    // Comes before the fade-out, so the stage is already there behind the fading movie.
    stage.SetAlpha(1);
    if (isShown && !data->DestroyWhenFinish) co_return;  // it stays on its last picture
    if (isShown) co_await EndOf(FadeMovie(movie, 1, 0, data->FadeOutTime));
    // A movie that never got ready is hidden even without DestroyWhenFinish, because Show was
    // already called for it.
    if (data->DestroyWhenFinish || !path.empty()) movie.Hide();
}

Routine PlayData(DialogueManager& player, const DialogueInfo::MovieData* data) {
    DialogueMovie& movie = *player.movie;
    movie.StopRoutines();  // of the one before
    RoutineHandle film = movie.StartRoutine(CoPlayMovie(movie, &player, data));
    if (data->ForceWait) co_await film;
}

}  // namespace vyr
