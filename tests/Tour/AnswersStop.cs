/*
 * Plays a dialogue up to its first question and takes a picture of the answers, in a window of
 * 1280 by 720, where room is scarcer.
 */
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>Answers that have to find room between three people.</summary>
public sealed class AnswersStop : ITourStop
{
    private const int Question = 3;

    public int Order => 305;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = ((1280, 720), "Base"));
        game.TapTitleAway();
        game.Get<DialogueManager>().StartDialog("dlg_17_tobo");
        for (var line = 1; line < Question; line++)
        {
            game.RunUntil(() => game.IsShown("NextSpeech"));
            game.Seconds(2);
            game.Tap("NextSpeech");
        }

        game.RunUntil(() => game.IsShown("Answer"));
        game.Seconds(1.5f);
        album.Add(game, "answers");
    }
}
