/*
 * Lets the machine player finish one quest, stops it, and then points the mouse at an item on the
 * map to see that it is marked as for any player.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Tools.Tests.Bot;

/// <summary>A maker plays on where the machine player has stopped.</summary>
public sealed class HandoverTests
{
    [Fact]
    public void What_the_mouse_points_at_is_marked_after_a_quest_that_the_machine_has_finished()
    {
        const int ToBanyan = 2101; // no window and no scene follows it
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(ToBanyan);
        new Beachcomber(game).ListenToStory();
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Tap("PlayStopButton");
        game.RunUntil(() => game.Get<IStoryQuestManager>().IsFinished(ToBanyan), 300);
        // The same button that began the run ends it.
        game.Tap("PlayStopButton");
        Assert.False(game.Get<AutoPlayManager>().IsPlaying());
        game.Seconds(3);
        var thing = game.Get<ClearableItems>().GetRandomInteractableItems(1)[0];
        // The camera goes to the item first and gets a few frames, because the place for the mouse
        // is worked out from the item after that.
        game.Get<ICameraController>().SetPositionAndZoom(thing.Definition.Rect.Position, 0);
        game.Frames(3);
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOnMap(thing.Definition.Id!)));
        game.Seconds(0.5f);
        Assert.NotNull(game.Get<BasicMapItemInteractionHandler>().Bubbles.FocusedMapItem);
    }
}
