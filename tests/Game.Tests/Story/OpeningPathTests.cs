using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Game.Tests.Story;

public class OpeningPathTests
{
    [Fact]
    public void A_new_player_takes_one_path_for_good()
    {
        using var game = TestGame.Start();
        AssertPath(game);
        Assert.False(game.Get<StoryQuestManager>().IsFinished(1135));
        game.CloseFor(60);
        AssertPath(game);
        Assert.False(game.Get<StoryQuestManager>().IsFinished(1135));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_has_finished_quests_before_has_both_paths_behind_him()
    {
        using var game = TestGame.Start();
        game.Get<RemoteConfigSyncManager>().RemoveConfigData("base_tutorial_scenario"); // as if there had never been two
        game.CloseFor(60);
        AssertPath(game);
        var path = game.Get<EarlyGameAbTestManager>();
        Assert.All(path.GetDefaultQuests(), id => Assert.Contains(id, Finished(game)));
    }

    private static void AssertPath(TestGame game)
    {
        var path = game.Get<EarlyGameAbTestManager>();
        Assert.True(path.IsDefaultTutorial());
        Assert.All(path.GetAlternativeQuests(), id => Assert.Contains(id, Finished(game)));
        Assert.True(path.IsOppositeQuestline(1123));
        Assert.False(path.IsOppositeQuestline(12));
        Assert.False(path.IsABRelatedQuest(16));
    }

    private static IEnumerable<int> Finished(TestGame game) =>
        game.Get<DataManager>().GetData<WispStoryQuestsData>(WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS)!.FinishedQuestsDict.Values;
}
