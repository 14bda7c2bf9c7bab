using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tests.Tutorial;

namespace BrindleCove.Game.Tests.Quests;

/// <summary>The coop can be mended, and filled, before the first customer is served. Only then does the story ask for three hens.</summary>
public sealed class EarlyHensTests
{
    private const int FirstCustomer = 14;
    private const int WelcomeHens = 23;

    /// <summary>With room for no more than three.</summary>
    private const int Level = 3;

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(3)]
    public void Hens_count_for_the_story_whenever_they_moved_in(int early)
    {
        using var game = new TradeGame(level: Level);
        var coop = BeginWith(game, early);
        var story = game.Get<IStoryQuestManager>();
        for (var bought = early; bought < 3; bought++)
        {
            Assert.True(story.IsActive(WelcomeHens));
            AddHen(game, coop);
        }

        game.Whole.RunUntil(() => story.IsFinished(WelcomeHens));
        Assert.True(game.Get<IAnimalBuildingManager>().IsFull(coop));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>Earlier versions counted only those that were bought for the quest.</summary>
    [Fact]
    public void A_save_in_which_early_hens_have_taken_the_places_goes_on()
    {
        using var game = new TradeGame(level: Level);
        var coop = BeginWith(game, early: 2);
        game.Get<IStoryQuestManager>().GetStoryQuestModel(WelcomeHens)!.TaskModels[0].ChangeProgress(0);
        AddHen(game, coop);
        Assert.True(game.Get<IAnimalBuildingManager>().IsFull(coop));
        Assert.Equal(1, game.Get<IStoryQuestManager>().GetStoryQuestModel(WelcomeHens)!.TaskModels[0].Progress);

        game.Whole.CloseFor(60);
        game.Whole.RunUntil(() => game.Get<IStoryQuestManager>().IsFinished(WelcomeHens));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>They buy hens first, and then serve the customer.</summary>
    private static MapItemDefinition BeginWith(TradeGame game, int early)
    {
        var (market, coop) = (game.Building(TradeGame.Market), game.Building(TradeGame.Coop));
        game.Get<IAnimalBuildingManager>().CheckInitial(coop);
        StoryLesson.Open(game.Whole, FirstCustomer);
        for (var i = 0; i < early; i++) AddHen(game, coop);
        var story = game.Get<IStoryQuestManager>();
        Assert.False(story.IsActive(WelcomeHens) || story.IsFinished(WelcomeHens));
        Assert.True(game.Get<IMerchantManager>().CompleteOrder(market, game.Board.Orders[0], game.Anywhere));
        Assert.True(story.IsFinished(FirstCustomer));
        game.Whole.Seconds(1);
        return coop;
    }

    private static void AddHen(TradeGame game, MapItemDefinition coop) => Assert.True(game.Get<IAnimalBuildingManager>()
        .AddToSlot(coop, game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo(coop.ItemSubType).Recipes[0]));
}
