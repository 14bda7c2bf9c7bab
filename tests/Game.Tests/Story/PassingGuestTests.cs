/*
 * Plays one cutscene to its end and measures how far the goat still walks after somebody last
 * spoke while she was there. A signal handler notes her place whenever a speech bubble command
 * starts, and the loop keeps the last place where she was seen, since a goat who is gone has none.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Story;

public sealed class PassingGuestTests
{
    /// <summary>Gone while somebody beside her still speaks of her, she would be missed.</summary>
    [Fact]
    public void The_goat_at_the_gate_walks_off_before_she_is_gone()
    {
        const int GoatShed = 35;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(GoatShed);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        var (scene, spokenOfAt, last) = (game.Get<CutscenePlayer>(), Vector3.Zero, Vector3.Zero);
        game.Get<SignalBus>().Subscribe<CutsceneCommandExecutorStartedSignal>(signal =>
        {
            if (signal.CutsceneCommandInfo.CommandName == "SpeechBubble" && FindGoat() is { } goat) spokenOfAt = goat.Transform.Position;
        });
        game.Get<CutsceneManager>().PlayCutscene("cs_2007_post");
        // The limit of 60 seconds ends a scene that hangs, and the check after the loop then
        // fails.
        for (var seconds = 0f; scene.IsPlaying() && seconds < 60; seconds += 0.2f)
        {
            game.Seconds(0.2f);
            game.Press(Key.Enter); // reads on
            if (FindGoat() is { } goat) last = goat.Transform.Position;
        }

        Assert.False(scene.IsPlaying());
        Assert.Null(FindGoat());
        // A goat who vanished on the spot would give a distance of 0.
        Assert.InRange(Vector3.Distance(spokenOfAt, last), 2, 10); // behind the shed

        CharacterController? FindGoat() => game.Get<ICharacterManager>().GetCharacterController("Goat");
    }
}
