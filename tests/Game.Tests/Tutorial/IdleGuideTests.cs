using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Tutorial.Idle;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tests.Tutorial;

public class IdleGuideTests
{
    [Fact]
    public void Somebody_who_rests_before_a_bed_is_shown_what_to_drag_until_he_touches_the_screen()
    {
        using var farm = new FarmGame();
        var game = farm.Whole;
        var hand = Contexts.Of("Main").Resolve<TutorialHandController>(IdleGuideManager.Hand);
        farm.Open(0);
        game.Seconds(3);
        Assert.False(hand.IsShown);
        game.Get<SignalBus>().Fire(new LevelChangedSignal(20, 21)); // growing doesn't make anybody blind
        game.Seconds(5);
        Assert.True(hand.IsShown);
        game.Loop.Finger.Tap(new(5, 5));
        game.Frames(2);
        Assert.False(hand.IsShown);
        Assert.Empty(game.Errors);
    }
}
