using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Tutorial;

public class FirstIslandLessonsTests
{
    private const int Market = 15;
    private const int FirstOrder = 14;

    [Fact]
    public void Whoever_follows_the_hand_gets_from_the_wreck_to_the_first_order()
    {
        using var game = TestGame.Start();
        var pupil = new Pupil(game);
        foreach (var quest in Beachcomber.Quests) pupil.Learn(quest);
        foreach (var quest in (int[])[Gardener.Harvest, Gardener.Sowing, Market, FirstOrder]) pupil.Learn(quest);
        Assert.Empty(game.Errors);
    }
}
