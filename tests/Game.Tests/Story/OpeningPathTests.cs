/*
 * Starts whole games on one of the two opening paths and checks what the choice changes: finished
 * quests, the sea chart, things on the island and the lessons about harvest and market. The path
 * is chosen through the test content before the game starts, and JumpTo then brings the story to
 * the quest in question. AssertPath holds the rules that tell the paths apart, and
 * StartBeforeMarket prepares the two market tests.
 */
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tests.Buildings.Workshops;
using BrindleCove.Game.Tutorial;
using BrindleCove.Game.Tutorial.Lessons.OtherPath;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tests.Story;

public class OpeningPathTests
{
    /// <summary>
    /// A constant, because the InlineData attributes take nothing else.
    /// </summary>
    public const string OtherPath = "alternative";

    [Theory]
    [InlineData(OpeningPaths.DefaultGroup, OtherPath)]
    [InlineData(OtherPath, OpeningPaths.DefaultGroup)]
    public void A_new_player_takes_one_path_for_good(string path, string later)
    {
        // Filled by the callback while the game starts, and kept so that the same content can
        // offer another path later on.
        TestContent content = null!;
        using var game = TestGame.Start(options => options.Content = copy => (content = copy).ChoosePath(path));
        AssertPath(game, path);
        Assert.DoesNotContain(game.Get<ICharacterLastStateManager>()
            .GetCharacterLastStatesOfMap("Base"), person => person.TemplateName == "Tobo");
        // Its scenes belong to both paths
        Assert.Equal(ExpeditionState.None, game.Get<IExpeditionManager>().GetExpeditionState("TreasureIsland"));
        var home = game.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!;
        // The coop's quest condition must still be unmet on either path, although the quests of
        // the opposite path count as finished from the start.
        Assert.False(game.Get<MetaManager>()
            .IsMapItemQuestRequirementSatisfied(home.MapItemDefinitionsByDefinitionId[TradeGame.Coop]));
        // From here on the content names the other path. The game must still keep the first one
        // after it was closed, so the choice has to come from the player's own data.
        content.ChoosePath(later);
        game.CloseFor(60);
        AssertPath(game, path);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Each path has a pair of quests, one with the chart still locked and one with it open: 928
    /// and 41 on the default path, 1130 and 1132 on the other.
    /// </summary>
    [Theory]
    [InlineData(OpeningPaths.DefaultGroup, 928, false)]
    [InlineData(OpeningPaths.DefaultGroup, 41, true)]
    [InlineData(OtherPath, 1130, false)]
    [InlineData(OtherPath, 1132, true)]
    public void The_sea_chart_opens_when_the_story_sails_on_either_path(string path, int quest, bool isOpen)
    {
        using var game = TestGame.Start(options => (options.IsStaff, options.Content) = (true, content => content.ChoosePath(path)));
        game.JumpTo(quest);
        game.Seconds(1);
        var chart = game.Get<ExpeditionArea>();
        // Comparing both views at once also rules out that both are shown, or neither.
        Assert.Equal((isOpen, !isOpen), (chart.ExpeditionView.ActiveSelf, chart.LockedView.ActiveSelf));
    }

    [Fact]
    public void Things_of_the_other_path_are_taken_off_the_island()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var things = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Keys;
        Assert.Contains("Other_BrokenCart_1_1", things);
        Assert.DoesNotContain("Other_BrokenCart_1_2", things);
    }

    [Fact]
    public void Who_has_finished_quests_before_has_both_paths_behind_them()
    {
        using var game = TestGame.Start();
        // Without this value the player looks like one who has never been given a path. After the
        // restart they must count as one of the default group.
        game.Get<RemoteConfigSyncManager>().RemoveConfigData("base_tutorial_scenario"); // as if there had never been two
        game.CloseFor(60);
        AssertPath(game, OpeningPaths.DefaultGroup);
        var path = game.Get<EarlyGameAbTestManager>();
        // AssertPath has only checked the quests of the opposite path. Here those of the player's
        // own path must be finished as well.
        Assert.All(path.GetDefaultQuests(), id => Assert.Contains(id, Finished(game)));
    }

    [Theory]
    [InlineData(4, "tutorial.step.farm.collect.alternative")]
    [InlineData(0, "tutorial.step.farm.collect")] // the beds are ripe before the lesson comes
    public void The_first_harvest_of_the_other_path_owes_to_compost_only_what_it_has_done(int compost, string words)
    {
        using var game = TestGame.Start(options => (options.IsStaff, options.Content) = (true, content => content.ChoosePath(OtherPath)));
        game.JumpTo(1147);
        game.TapTitleAway();
        var (farms, recipes) = (game.Get<IFarmManager>(), game.Get<IBuildingInfoManager>().GetFarmBuildingInfo("Farmbed").Recipes);
        var beds = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => farms.IsFarm(item.Definition) && item.Definition.ItemSubType == "Farmbed").ToList();
        // Set before the beds are sown again. With 4 there is compost for each of the four beds,
        // with 0 for none, and the words of the lesson depend on it.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, FarmGame.Compost, compost);
        foreach (var bed in beds)
        {
            // A bed has to be cleared before it can be sown, so that all four grow wheat that was
            // started after the compost was counted out.
            farms.ClaimCompletedFarm(bed.Definition);
            farms.StartFarm(bed.Definition, recipes.Single(recipe => recipe.Product == FarmGame.Wheat));
        }

        Assert.Equal(4, beds.Count(bed => farms.GetFarmModel(bed.Definition).State == FarmState.Producing));
        // The lesson may speak from the top or from the bottom, so both bubbles are watched and
        // the words are read from the one that is shown.
        var speakers = new[] { TutorialBubbleController.TopAnchored, TutorialBubbleController.BottomAnchored }
            .Select(id => Contexts.Of(SceneNames.Main).Resolve<TutorialBubbleController>(id)).ToList();
        game.RunUntil(() => speakers.Exists(speaker => speaker.IsShown), maxSeconds: 200);
        game.Seconds(1);
        Assert.Equal(game.Get<LocalizationManager>().GetLocalizedString(words), speakers.Find(speaker => speaker.IsShown)!.Text.Text);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)] // who has filled an order knows what it is
    public void The_other_path_leads_to_the_market_whoever_has_sold_nothing_there(int orders, bool isLed)
    {
        using var game = StartBeforeMarket(out var market);
        // Has to be set before time passes, since the lesson could otherwise begin with the old
        // count.
        market.TotalCompletedCount = orders;
        var lessons = game.Get<TutorialManager>();
        // At most 40 looks of 5 seconds, so 200 seconds. Running out of looks is no failure here,
        // because with one order filled no lesson needs to come. If any lesson does start, the
        // loop stops and the next line tells which it was.
        for (var looks = 0; looks < 40 && !lessons.IsAnyTutorialActive(); looks++) game.Seconds(5);
        Assert.Equal(isLed, lessons.IsTutorialActive<AlternativeBaseTutorial_MerchantFirst_3>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void There_it_shows_an_order_for_wheat_and_one_thing_more_whatever_that_is()
    {
        using var game = StartBeforeMarket(out var market);
        // Orders with two requirements get one feed as the second, so the lesson can't depend on
        // which thing the game had drawn there. The first requirement stays as it was.
        foreach (var order in market.Orders.Where(order => order.Requirements.Count == 2))
            order.Requirements[1] = new(ExchangeType.ResourceItem, WorkshopGame.Feed, 1);
        game.RunUntil(game.Get<TutorialManager>().IsTutorialActive<AlternativeBaseTutorial_MerchantFirst_3>, maxSeconds: 200);
        game.Get<PopupManager>().Show(new MerchantPopupData(
            game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId[TradeGame.Market]));
        var words = game.Get<LocalizationManager>().GetLocalizedString("tutorial.alternative.step.merchant.select");
        // Searched in all scenes and by its words, since other bubbles may exist besides the one
        // that speaks over the popup.
        game.RunUntil(() => Scenes.All<TutorialBubbleController>().Any(speaker => speaker.IsShown && speaker.Text.Text == words));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Gives a game in which the market stands and the lesson about it hasn't begun. The caller has
    /// to dispose of it.
    /// </summary>
    private static TestGame StartBeforeMarket(out MerchantModel market)
    {
        var game = TestGame.Start(options => (options.IsStaff, options.Content) = (true, content => content.ChoosePath(OtherPath)));
        game.JumpTo(1126);
        game.TapTitleAway();
        var merchants = game.Get<IMerchantManager>();
        // Must come before the model is fetched: the market has just been revealed, and the next
        // line relies on a model being there.
        merchants.CheckInitial(game.Reveal(TradeGame.Market).Definition);
        market = merchants.GetMerchantModel("Base", TradeGame.Market)!;
        return game;
    }

    /// <summary>
    /// The quests of the path not taken must count as finished, so that nothing waits for them.
    /// Quest 1123 belongs to the other path and 12 to the default one: a default player gets (true,
    /// false) as opposites, the other player (false, true). Quest 16 belongs to neither.
    /// </summary>
    private static void AssertPath(TestGame game, string name)
    {
        var path = game.Get<EarlyGameAbTestManager>();
        var isDefault = name == OpeningPaths.DefaultGroup;
        Assert.Equal((isDefault, name), (path.IsDefaultTutorial(), path.GetGroupKey()));
        Assert.All(isDefault ? path.GetAlternativeQuests() : path.GetDefaultQuests(), id => Assert.Contains(id, Finished(game)));
        Assert.Equal((isDefault, !isDefault), (path.IsOppositeQuestline(1123), path.IsOppositeQuestline(12)));
        Assert.False(path.IsABRelatedQuest(16));
    }

    /// <summary>
    /// Looks the data up anew at each call, so it can also be used after the game was closed and
    /// opened again.
    /// </summary>
    private static IEnumerable<int> Finished(TestGame game) =>
        game.Get<DataManager>().GetData<WispStoryQuestsData>(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS)!.FinishedQuestsDict.Values;
}
