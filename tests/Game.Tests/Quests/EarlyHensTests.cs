/*
 * Checks that hens put into the coop before quest 23 begins still count for it. BeginWith sets the
 * scene for the first two tests: it opens quest 14, adds the early hens, serves the customer and
 * hands back the coop. The tests then add what is missing through AddHen and wait for the quest to
 * finish. The last test plays the other opening path instead, where hens are fed one by one and a
 * simulated player carries the story on.
 */
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tests.Story;
using BrindleCove.Game.Tests.Tutorial;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

/// <summary>The coop can be mended, and filled, before the first customer is served. Only then does the story ask for three hens.</summary>
public sealed class EarlyHensTests
{
    private const int FirstCustomer = 14;
    private const int WelcomeHens = 23;
    /// <summary>
    /// The numbers don't give the order on this path: the test jumps to 1150 and then plays until
    /// 1129 is finished.
    /// </summary>
    private const int WelcomeHensOnOtherPath = 1150;
    private const int EggsOnOtherPath = 1129;

    /// <summary>With room for no more than three.</summary>
    private const int Level = 3;

    /// <summary>
    /// With 0 early hens the loop buys three, with 2 it buys one. With 3 it buys none, so the quest
    /// has to finish on the early ones alone.
    /// </summary>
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

        // The coop is full at three, so a quest that left out early hens could never get its count
        // and this wait would fail.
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
        // Puts the count back to 0 while two hens already live there, as in a save that left them
        // out. The next hen makes it 1, yet the coop is full, so no purchase can bring the missing
        // two.
        game.Get<IStoryQuestManager>().GetStoryQuestModel(WelcomeHens)!.TaskModels[0].ChangeProgress(0);
        AddHen(game, coop);
        Assert.True(game.Get<IAnimalBuildingManager>().IsFull(coop));
        Assert.Equal(1, game.Get<IStoryQuestManager>().GetStoryQuestModel(WelcomeHens)!.TaskModels[0].Progress);

        // The count has to be put right across the closing, as nothing is bought afterwards. The
        // manager is asked for anew in the wait, not kept from before.
        game.Whole.CloseFor(60);
        game.Whole.RunUntil(() => game.Get<IStoryQuestManager>().IsFinished(WelcomeHens));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>There the mill comes after the eggs, so the story itself has to bring the feed for them.</summary>
    [Fact]
    public void Whoever_feeds_each_hen_as_she_moves_in_can_go_on_with_the_other_path()
    {
        using var game = TestGame.Start(options =>
            (options.IsStaff, options.Content) = (true, content => content.ChoosePath(OpeningPathTests.OtherPath)));
        game.JumpTo(WelcomeHensOnOtherPath);
        game.TapTitleAway();
        var (animals, story) = (game.Get<IAnimalBuildingManager>(), game.Get<IStoryQuestManager>());
        var coop = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId[TradeGame.Coop];
        animals.CheckInitial(coop);
        // Hen 0 lives in place 0 and hen 1 in place 1, so the counter serves as the index of the
        // place too. Each is fed and her product claimed before the next moves in, which uses up
        // feed early.
        for (var hen = 0; hen < 2; hen++)
        {
            AddHen(animals, coop, game.Get<IBuildingInfoManager>());
            var place = animals.GetSlotModels(coop)[hen];
            Assert.True(animals.StartProduction(coop, place));
            game.RunUntil(() => place.State == AnimalState.ReadyToClaim, maxSeconds: 60);
            Assert.True(animals.ClaimProduction(coop, place));
        }

        AddHen(animals, coop, game.Get<IBuildingInfoManager>());
        var player = new PatientPlayer(game);
        // At most 60 rounds, ending as soon as the quest is done. HelpedWith must then be empty,
        // so the player got there unaided.
        for (var minutes = 0; minutes < 60 && !story.IsFinished(EggsOnOtherPath); minutes++) player.Play(60);
        Assert.True(story.IsFinished(EggsOnOtherPath));
        Assert.Empty(player.HelpedWith);
        Assert.Empty(game.Errors);
    }

    /// <summary>They buy hens first, and then serve the customer.</summary>
    private static MapItemDefinition BeginWith(TradeGame game, int early)
    {
        var (market, coop) = (game.Building(TradeGame.Market), game.Building(TradeGame.Coop));
        game.Get<IAnimalBuildingManager>().CheckInitial(coop);
        StoryLesson.Open(game.Whole, FirstCustomer);
        for (var i = 0; i < early; i++) AddHen(game, coop);
        var story = game.Get<IStoryQuestManager>();
        // Proves that the hens really came early. Were the quest already active here, the tests
        // would pass without showing anything.
        Assert.False(story.IsActive(WelcomeHens) || story.IsFinished(WelcomeHens));
        Assert.True(game.Get<IMerchantManager>().CompleteOrder(market, game.Board.Orders[0], game.Anywhere));
        Assert.True(story.IsFinished(FirstCustomer));
        // Gives the next quest time to begin, since a caller may assert that it is active right
        // after this returns.
        game.Whole.Seconds(1);
        return coop;
    }

    private static void AddHen(TradeGame game, MapItemDefinition coop) =>
        AddHen(game.Get<IAnimalBuildingManager>(), coop, game.Get<IBuildingInfoManager>());

    /// <summary>
    /// Takes the first recipe of the coop. A refused hen, as when no place is left, fails the test
    /// here and not in some later wait.
    /// </summary>
    private static void AddHen(IAnimalBuildingManager animals, MapItemDefinition coop, IBuildingInfoManager buildings) =>
        Assert.True(animals.AddToSlot(coop, buildings.GetAnimalBuildingInfo(coop.ItemSubType).Recipes[0]));
}
