/*
 * Plays the whole first island by simulated input, then the harvest and the sowing, in the same
 * game. After each stage the exact list of active quests is compared, so its order counts too;
 * quest 15 stays open to the end.
 */
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Story;

public sealed class FirstGardenTests
{
    private const int UpTheLane = 15;

    [Fact]
    public void Taps_and_drags_lead_through_the_first_harvest_and_the_first_sowing()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests) player.Play(quest);
        Assert.Equal([Gardener.Harvest, UpTheLane], game.Get<StoryQuestManager>().GetActiveQuestsIds());

        var gardener = new Gardener(game, player);
        gardener.PlayHarvest();
        Assert.Equal([Gardener.Sowing, UpTheLane], game.Get<StoryQuestManager>().GetActiveQuestsIds());
        gardener.PlaySowing();
        Assert.Equal([UpTheLane], game.Get<StoryQuestManager>().GetActiveQuestsIds());
        Assert.Empty(game.Errors);
    }
}
