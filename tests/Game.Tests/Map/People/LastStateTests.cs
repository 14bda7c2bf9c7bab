/*
 * Checks where an island's people stay between scenes and between starts of the game. Changes go
 * through ICharacterLastStateManager in two steps: a commit is recorded at once, and Push then
 * makes it what the queries report. One test opens a second game on the same data folder to see
 * what lasts, others feed in a cutscene's commands or finished quests, and the last one places the
 * landing party. Each test builds its own PeopleOnIsland and reads the services from it.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Tests.Map.People;

public class LastStateTests
{
    /// <summary>
    /// Two tests compare with this value. The cutscene test arrives at it from CellX 5, CellY 7 and
    /// Facing Left, so 315 has to stay the angle that Left turns into.
    /// </summary>
    private static readonly CharacterLastState AtTheGate = new("Arlen", new(5, 7), 315);

    [Fact]
    public void A_decision_is_saved_at_once_and_seen_when_it_is_pushed()
    {
        var folder = Directory.CreateTempSubdirectory("cove-people-");
        try
        {
            // The block ends before the second game opens the same folder, so what that one finds
            // was read back from disk and not shared in memory.
            using (var game = new PeopleOnIsland(new SmallIsland("Base"), dataFolder: folder.FullName))
            {
                var states = game.Get<ICharacterLastStateManager>();
                var commit = states.CommitSaveState("Base", AtTheGate);
                Assert.False(states.IsCharacterActive("Base", "Arlen"));
                states.Push(commit);
                Assert.Equal(AtTheGate, states.GetCharacterLastState("Base", "Arlen"));

                // Neither commit for Tutorial is pushed. Removing gives null for Tobo, for whom
                // nothing was saved, but a commit for Maren, so a removal already sees what was
                // committed and not yet pushed.
                states.CommitSaveState("Tutorial", new("Maren", new(1, 1), 0));
                Assert.Null(states.CommitRemoveState("Tutorial", "Tobo"));
                Assert.NotNull(states.CommitRemoveState("Tutorial", "Maren"));
            }

            using var later = new PeopleOnIsland(new SmallIsland("Base"), dataFolder: folder.FullName);
            Assert.Equal([AtTheGate], later.Get<ICharacterLastStateManager>().GetCharacterLastStatesOfMap("Base"));
            Assert.Empty(later.Get<ICharacterLastStateManager>().GetCharacterLastStatesOfMap("Tutorial"));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public void A_scene_leaves_people_where_its_commands_say()
    {
        using var game = new PeopleOnIsland(new SmallIsland("Base"));
        var states = game.Get<ICharacterLastStateManager>();
        states.Push(states.CommitSaveState("Base", new("Maren", new(2, 2), 0)));

        // Until these commits are pushed, Maren still counts as present and Arlen does not.
        // Afterwards Arlen's state is the one left; hiding Tobo, who had none, changes nothing.
        var commits = states.SetFromCutscene("Base", Scene(
            ("Start", ""), ("ShowCharacter", "Character:Arlen_CellX:5_CellY:7_Facing:Left"), ("Wait", "Character:Tobo"),
            ("HideCharacter", "Character:Maren"),
            ("HideCharacter", "Character:Tobo"), ("End", "")));
        Assert.Equal((true, false), (states.IsCharacterActive("Base", "Maren"), states.IsCharacterActive("Base", "Arlen")));

        states.Push(commits);
        Assert.Equal([AtTheGate], states.GetCharacterLastStatesOfMap("Base"));
    }

    /// <summary>Of two paths the story takes one. The quests of the other count as finished.</summary>
    [Theory]
    [InlineData(0, 28)]
    [InlineData(1028, 1028)]
    public void Somebody_comes_home_when_his_quest_is_done(int questOnOtherPath, int quest)
    {
        // The row is found by its position, the third, so it has to stay Tobo's. With 0 there,
        // quest 28 brings him home; with 1028 there, finishing 28 alone does not.
        using var game = new PeopleOnIsland(new SmallIsland("Base"), content: content => content.ChangeTable("CharacterInfos", table =>
            table["CharacterInfos"]![2]!["CharacterBaseSpawnInfo"]!["OtherPathQuestId"] = questOnOtherPath));
        // The quest that must not be enough comes first: 1028 where 28 is awaited, and 28 where
        // 1028 is.
        foreach (var other in new[] { 28, 1028 }.Where(other => other != quest)) Finish(other);
        Assert.Null(game.Get<ICharacterManager>().GetCharacterController("Tobo"));

        Finish(quest);
        game.Loop.RunUntil(() => game.Get<ICharacterManager>().GetCharacterController("Tobo") != null, maxSeconds: 2);

        Assert.Equal(new Vector2I(2, 2), game.Get<ICharacterManager>().GetCharacterController("Tobo")!.GetModel().CellPosition);
        Assert.True(game.Get<ICharacterLastStateManager>().IsCharacterActive("Base", "Tobo"));

        // Ten frames give a spawn time to happen. Without them the check that Tobo is still
        // missing would pass even if he were on his way.
        void Finish(int id)
        {
            game.Get<SignalBus>().Fire(new StoryQuestFinishedSignal(new(new StoryQuestInfo { QuestId = id })));
            game.Loop.Frames(10);
        }
    }

    /// <summary>Nobody saves who came home by himself: each start asks the story.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // since then a scene has left him somewhere else
    public void Whoever_has_come_home_lives_there_until_the_story_leads_him_elsewhere(bool hasPlace)
    {
        using var game = new PeopleOnIsland(new SmallIsland("Base"));
        game.Game.FinishedQuests.Add(28);
        var settled = new List<string>();
        // The first function answers for everybody whether a place is already known, the second
        // collects whom the check settles. With quest 28 done and no place known that is Tobo
        // alone; with a place known it is nobody.
        game.Game.Run(game.Get<HomeComers>().Check(_ => hasPlace, state => settled.Add(state.TemplateName)));
        Assert.Equal(hasPlace ? [] : ["Tobo"], settled);
    }

    [Fact]
    public void The_party_lands_side_by_side_but_nobody_on_a_tree()
    {
        var island = new SmallIsland("Base").With(MapItemType.Tree, "Pine", 2, 0); // where Maren would stand
        using var game = new PeopleOnIsland(island);
        // The tree takes (2, 0) out of the choice, and two of the three end on (1, 1). Sharing a
        // cell is therefore allowed, standing on an occupied one is not.
        var party = CharacterLastStatesOfMap.Landed("Base", game.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!);
        Assert.Equal([new(1, 1), new(1, 1), new(0, 2)],
            ICharacterManager.MainCharacterList.Select(name => party.ModelDataById[name].LastPosition));
    }

    /// <summary>
    /// Chains the commands by position: the index becomes the Id and leads to the next one, so of
    /// six commands 0 leads to 1 and 5 leads nowhere. Parameters are pairs of key and value joined
    /// by underscores, as in CellX:5_CellY:7.
    /// </summary>
    private static CutsceneInfo Scene(params (string Command, string Parameters)[] commands) => new()
    {
        Name = "cs_1_pre",
        Data = [.. commands.Select((command, id) => new CutsceneCommandInfo
        {
            Id = id,
            CommandName = command.Command,
            Parameters = CutsceneCommandParameters.Of(
                [.. new KeyValueParameters(command.Parameters).Values.Select(pair => (pair.Key, (object)pair.Value))]),
            NextCommands = id + 1 < commands.Length ? [id + 1] : [],
        })],
    };
}
