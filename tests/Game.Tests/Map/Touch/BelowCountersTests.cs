using BrindleCove.Game.Map.Bubbles;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class BelowCountersTests
{
    private const float Height = 100;

    private static readonly Vector2 Screen = new(1920, 1080);

    [Theory]
    [InlineData(540, 540, 0)] // in the middle of the screen it hangs where it belongs
    [InlineData(200, 224, 0)] // it would touch the counters, and comes down below them
    [InlineData(150, 224, 0)]
    [InlineData(60, 60, 0)] // the thing itself is behind the counters
    [InlineData(-40, -40, 0)]
    [InlineData(100, 224, 250)] // only its roof is
    public void What_hangs_over_a_thing_is_not_hidden_before_the_thing_is(float belowEdge, float seenBelowEdge, float body)
    {
        var place = BelowCounters.Hang(new(30, (Screen.Y / 2) - belowEdge), Screen, Height, body);
        Assert.Equal(new Vector2(30, (Screen.Y / 2) - seenBelowEdge), place);
    }
}
