using BrindleCove.Support.Headless;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Map;

public sealed class IslandSoundTests
{
    [Theory]
    [InlineData("GardensOfGold", "GardensOfGold")]
    [InlineData("BramsDen", "expedition")] // as many others
    public void An_island_is_heard_with_its_own_tune_if_it_has_one(string island, string tune)
    {
        using var game = TestGame.Start(options => options.Island = island);
        game.Seconds(5);
        Assert.Contains(Scenes.All<AudioSource>(), source => source is { IsPlaying: true, Loop: true } && source.Sound?.Name == tune);
    }

    [Fact]
    public void A_touch_is_heard_at_once_and_so_is_the_fog_that_opens()
    {
        using var game = TestGame.Start();
        var ears = new Ears(game.Loop);
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.Take(2)) player.Play(quest);
        Assert.Superset(new HashSet<string> { "itemTap", "fogLift" }, ears.TakeHeard().ToHashSet());
        Assert.Empty(game.Errors);
    }
}
