/*
 * Checks how quests that lie before an already finished one are settled, at the start of the game
 * or by a direct call of AutoFinishBackwards. The first two tests bring their own quest table as
 * JSON, write finished ids into the manager's set, save, then close and reopen the game so that
 * the start has to catch up. The third works on a QuestGame and needs no restart. What counts is
 * which quests end up finished, whether their scenes are queued, where people stand, and how often
 * rewards arrive.
 */
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Tests.Quests;

public class AutoCompletionTests
{
    private const int Opening = 15; // everybody's way leads through one
    /// <summary>
    /// In StoryBetween the ids 9001 to 9006 form one chain: each requires the one before it, and
    /// 9001 requires 15. Errand stands outside that chain.
    /// </summary>
    private const int First = 9001;
    private const int Between = 9002;
    private const int Behind = 9003;
    private const int Ruin = 9004;
    private const int AtRuin = 9005;
    private const int Last = 9006;
    private const int Errand = 9007;
    private const string Scene = "between";

    /// <summary>
    /// As if a new version had put quests between those that the player has played. They never did what the scene of one tells, and the
    /// people stay where the later story has left them.
    /// </summary>
    [Theory]
    [InlineData("TreasureIsland", true)]
    [InlineData("Nowhere", false)] // its file is missing, and there is no network
    public void Nobody_has_to_go_back_for_quests_that_lie_behind_them_but_a_ruin_is_still_theirs_to_mend(string island, bool isReadable)
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Content = content =>
            {
                // Only Between is on the island passed in, the others are on Base, so an island
                // without a file affects that single link.
                content.Add("collections", new() { ["StoryQuests"] = StoryBetween(island) });
                // The scene puts Maren at cell (3, 4), so the comparison of people at the end has
                // something to catch if it is applied after all.
                SmallStory.AddTo(content, [SmallStory.Scene(Scene, ["ShowCharacter", "Character", "Maren", "CellX", "3", "CellY", "4"])]);
            };
        });
        var story = game.Get<StoryQuestManager>();
        ((HashSet<int>)story.GetFinishedQuestsIds()).UnionWith([Behind, Last]);
        // The ids were added past the usual finishing of a quest. They must be saved before the
        // game closes, as the next start is to find them.
        story.SaveData(isImmediate: true);
        var people = PeopleOn(game, island);

        game.CloseFor(1, enters: false);
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        var finished = game.Get<IStoryQuestManager>().GetFinishedQuestsIds();
        // Filtering in chain order makes the result independent of the order in the set. Ruin and
        // AtRuin stay open although Last, which comes after them, is finished. If the island can't
        // be read, Between stays open too, but First before it is still settled.
        Assert.Equal(isReadable ? [First, Between, Behind, Last] : [First, Behind, Last],
            new[] { First, Between, Behind, Ruin, AtRuin, Last }.Where(finished.Contains));
        // A missing island must leave at least one error, a readable one none.
        Assert.Equal(isReadable, !game.Errors.Any());
        Assert.False(game.Get<CutscenePlayQueue>().IsQueued(Scene));
        Assert.DoesNotContain(Scene, game.Get<HeardScenes>().FindAll());
        game.CloseFor(1, enters: false); // what a scene changes is seen when it is played, or after the next start
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        Assert.Equal(people, PeopleOn(game, island));
    }

    /// <summary>The trees that go for one quest bring wood. An open one and the next one behind the player want just that.</summary>
    [Fact]
    public void What_comes_in_before_the_player_is_there_ends_no_quest_twice_or_unseen()
    {
        // Both texts go behind "KeyList": in Row. They close the array of keys and add the values,
        // and Row closes the braces.
        const string Wood = """["ResourceItemType"],"ValueList":["30"]""";
        const string Pine = """["MapItemType","MapItemSubType"],"ValueList":["Tree","Pine"]""";
        const int Rope = 1110;
        const int Sail = 1120;
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            // The clearing quests pay item 30, which is also what Errand and Between collect, so
            // one quest's reward can move another along during the same start.
            options.Content = content => content.Add("collections", new()
            {
                ["StoryQuests"] = "{\"StoryQuests\":[" + string.Join(',',
                [
                    Row(Opening, "", "ClearMapItem", 1, Pine), Row(Errand, "", "CollectResourceItem", 1, Wood, Sail),
                    Row(First, "15", "ClearMapItem", 3, Pine), Row(Between, "9001", "CollectResourceItem", 1, Wood, Rope),
                    Row(Last, "9002", "ClearMapItem", 1, Pine),
                ]) + "]}",
            });
        });
        var story = game.Get<StoryQuestManager>();
        ((HashSet<int>)story.GetFinishedQuestsIds()).Add(Last);
        story.SaveData(isImmediate: true);
        // Between pays the ropes and Errand the sails, five each. Both rounds compare with these
        // first counts: from 2 ropes, each must see 7, and a second payment would make it 12.
        var (rope, sails) = (game.Count(Rope), game.Count(Sail));
        for (var start = 0; start < 2; start++) // what is owed comes with the next one
        {
            game.CloseFor(1);
            game.TapTitleAway();
            game.Seconds(8);
            Assert.Equal((rope + 5, sails + 5), (game.Count(Rope), game.Count(Sail)));
        }
    }

    [Fact]
    public void A_quest_that_is_done_stands_for_those_before_it_and_their_scenes()
    {
        const string Island = "TreasureIsland";
        using var game = new QuestGame(scene: SmallStory.Scene("thanks", ["Wait", "Duration", "1"]));
        game.Quests.FinishQuestCheat(QuestGame.Bridge);
        // Finishing the later quest alone queues nothing. This shows that the scene below comes
        // from AutoFinishBackwards.
        Assert.Empty(game.Quests.GetCutscenePlaylist(Island));
        game.Quests.AutoFinishBackwards();
        Assert.True(game.Quests.IsFinished(QuestGame.Pines));
        Assert.Equal(["thanks"], game.Quests.GetCutscenePlaylist(Island));
    }

    /// <summary>
    /// Copies into a new list, so that people who are added or removed later don't change what was
    /// noted before the restart.
    /// </summary>
    private static List<CharacterLastState> PeopleOn(TestGame game, string island) =>
        [.. game.Get<ICharacterLastStateManager>().GetCharacterLastStatesOfMap(island)];

    private static string StoryBetween(string island) => "{\"StoryQuests\":[" + string.Join(',',
    [
        Quest(Opening, "Base", "", "ClearMapItem", "Tree", "Pine"), Quest(First, "Base", "15", "ClearMapItem", "Tree", "Pine"),
        Quest(Between, island, "9001", "ClearMapItem", "Tree", "Pine", Scene),
        Quest(Behind, "Base", "9002", "ClearMapItem", "Tree", "Pine"),
        Quest(Ruin, "Base", "9003", "RestoreMapItem", "ProductionBuilding", "Watermill"),
        Quest(AtRuin, "Base", "9004", "StartProduction", "ProductionBuilding", "Watermill"),
        Quest(Last, "Base", "9005", "ClearMapItem", "Tree", "Pine"),
    ]) + "]}";

    /// <summary>
    /// Unlike Quest, this gives a reward and no scene. The required ids go between the brackets as
    /// they are: "15" becomes [15].
    /// </summary>
    private static string Row(int id, string required, string task, int target, string parameters, int reward = 30) =>
        $$$"""
        {"QuestId":{{{id}}},"MapIndex":"Base","TranslationKey":"Q","ThumbnailName":"Task_Tree","RequiredQuestIds":[{{{required}}}],
        "Rewards":[{"t":3,"st":{{{reward}}},"v":5}],
        "Tasks":[{"TaskId":1,"Type":"{{{task}}}","Target":{{{target}}},"TaskParameters":{"KeyList":{{{parameters}}}}}]}
        """;

    private static string Quest(int id, string map, string required, string task, string type, string subType, string scene = "") =>
        $$$"""
        {"QuestId":{{{id}}},"MapIndex":"{{{map}}}","TranslationKey":"Q","ThumbnailName":"Task_Tree","RequiredQuestIds":[{{{required}}}],"Tasks":[{"TaskId":1,"Type":"{{{task}}}","Target":1,
        "ThumbnailName":"Task_Tree","TaskParameters":{"KeyList":["MapIndex","MapItemType","MapItemSubType"],"ValueList":["{{{map}}}","{{{type}}}","{{{subType}}}"]}}],
        "PostCutsceneName":"{{{scene}}}"}
        """;
}
