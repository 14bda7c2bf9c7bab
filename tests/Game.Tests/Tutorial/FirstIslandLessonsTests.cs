using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Tutorial;

public class FirstIslandLessonsTests
{
    [Fact]
    public void Whoever_follows_the_hand_gets_off_the_first_island()
    {
        using var game = TestGame.Start();
        var pupil = new Pupil(game);
        foreach (var quest in Beachcomber.Quests) pupil.Learn(quest);
        Assert.Empty(game.Errors);
    }
}
