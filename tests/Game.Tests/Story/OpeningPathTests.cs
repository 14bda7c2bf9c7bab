using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Game.Tests.Story;

public class OpeningPathTests
{
    public const string OtherPath = "alternative";

    [Theory]
    [InlineData(OpeningPaths.DefaultGroup, OtherPath)]
    [InlineData(OtherPath, OpeningPaths.DefaultGroup)]
    public void A_new_player_takes_one_path_for_good(string path, string later)
    {
        TestContent content = null!;
        using var game = TestGame.Start(options => options.Content = copy => (content = copy).ChoosePath(path));
        AssertPath(game, path);
        Assert.DoesNotContain(game.Get<ICharacterLastStateManager>()
            .GetCharacterLastStatesOfMap("Base"), person => person.TemplateName == "Tobo");
        // Its scenes belong to both paths
        Assert.Equal(ExpeditionState.None, game.Get<IExpeditionManager>().GetExpeditionState("TreasureIsland"));
        var home = game.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!;
        Assert.False(game.Get<MetaManager>()
            .IsMapItemQuestRequirementSatisfied(home.MapItemDefinitionsByDefinitionId[TradeGame.Coop]));
        content.ChoosePath(later);
        game.CloseFor(60);
        AssertPath(game, path);
        Assert.Empty(game.Errors);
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
        game.Get<RemoteConfigSyncManager>().RemoveConfigData("base_tutorial_scenario"); // as if there had never been two
        game.CloseFor(60);
        AssertPath(game, OpeningPaths.DefaultGroup);
        var path = game.Get<EarlyGameAbTestManager>();
        Assert.All(path.GetDefaultQuests(), id => Assert.Contains(id, Finished(game)));
    }

    private static void AssertPath(TestGame game, string name)
    {
        var path = game.Get<EarlyGameAbTestManager>();
        var isDefault = name == OpeningPaths.DefaultGroup;
        Assert.Equal((isDefault, name), (path.IsDefaultTutorial(), path.GetGroupKey()));
        Assert.All(isDefault ? path.GetAlternativeQuests() : path.GetDefaultQuests(), id => Assert.Contains(id, Finished(game)));
        Assert.Equal((isDefault, !isDefault), (path.IsOppositeQuestline(1123), path.IsOppositeQuestline(12)));
        Assert.False(path.IsABRelatedQuest(16));
    }

    private static IEnumerable<int> Finished(TestGame game) =>
        game.Get<DataManager>().GetData<WispStoryQuestsData>(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS)!.FinishedQuestsDict.Values;
}
