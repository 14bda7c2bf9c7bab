using BrindleCove.Soak.Evening;

namespace BrindleCove.Game.Tests.Start;

public class FirstEveningTests
{
    /// <summary>A part of the evening, with the first island and the way home. The whole: <c>tests/Soak -- evening</c>.</summary>
    [Fact]
    public void The_hand_and_the_view_belong_to_the_player()
    {
        var (notes, errors) = FirstEvening.Watch(minutes: 20, seed: 1);
        Assert.True(notes.Count > 15, "He hasn't got far");
        Assert.Empty(errors.Concat(FirstEvening.FindUnrest(notes)));
    }
}
