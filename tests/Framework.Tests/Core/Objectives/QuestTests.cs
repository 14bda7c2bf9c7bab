/*
 * Checks how quests are given, finished, accepted, timed out and restored from a save, with a
 * small set of content written as JSON below. Start builds a framework with that content, a
 * counting task class and a requirement controller that agrees to everything, then runs it until
 * ready. Tests report progress through TaskTraceService, accept gifts through QuestManager, and
 * compare the outcome as one line of text from StatesIn. Where a save matters, two frameworks run
 * one after the other on the same DeviceFolder, and the first must be disposed before the second
 * starts.
 */
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Objectives;
using BrindleCove.Framework.Objectives.Quests;
using BrindleCove.Support.Saves;
using TaskFactory = BrindleCove.Framework.Objectives.TaskFactory;

namespace BrindleCove.Framework.Tests.Core.Objectives;

public sealed class QuestTests
{
    /// <summary>
    /// Type 1 has place for two quests, so 13 has to wait behind 11 and 12. Type 2 has place for
    /// nine, more than the content holds, so only the order of the series keeps 22 back.
    /// </summary>
    private const string Types = """{"ObjectiveTypes":[{"Id":1,"Limit":2},{"Id":2,"Limit":9}]}""";
    /// <summary>
    /// The tests move the clock by whole days against these numbers: one day in, a quest of the
    /// series is still New, and after three it is Expired.
    /// </summary>
    private const string Series = """{"SerialQuestList":[{"Id":7,"Name":"Voyage","Duration":2,"TimedOutDuration":60}]}""";

    /// <summary>Three of a type that has place for two, a series of two, and one that nobody can count.</summary>
    private const string Quests = """
        {"QuestList":[
        {"Id":11,"Name":"a","TypeId":1,"Tasks":[{"Id":111,"Type":5,"TaskParameters":[{"Key":"Target","Value":"2"}]},{"Id":112,"Type":5,"TaskParameters":[{"Key":"Tree","Value":"pine"}]}]},
        {"Id":12,"Name":"b","TypeId":1,"Tasks":[{"Id":121,"Type":5,"TaskParameters":[{"Key":"Target","Value":"99"}]}]},
        {"Id":13,"Name":"c","TypeId":1,"Tasks":[{"Id":131,"Type":5,"TaskParameters":[{"Key":"Target","Value":"99"}]}]},
        {"Id":21,"Name":"d","TypeId":2,"SerialQuestInfo":{"Id":7,"Index":1},"Tasks":[{"Id":211,"Type":5,"TaskParameters":[{"Key":"Target","Value":"99"}]}]},
        {"Id":22,"Name":"e","TypeId":2,"SerialQuestInfo":{"Id":7,"Index":2},"Tasks":[{"Id":221,"Type":5,"TaskParameters":[{"Key":"Target","Value":"99"}]}]},
        {"Id":23,"Name":"f","TypeId":2,"Tasks":[{"Id":231,"Type":6}]}]}
        """;

    [Fact]
    public void A_quest_makes_room_for_the_next_when_its_gifts_are_taken()
    {
        using var game = Start();
        // 13 is missing because its type is full, and 22 because 21 comes before it in the series.
        // 23 is given although no class is registered for its task type.
        Assert.Equal("11 New, 12 New, 21 New, 23 New", StatesIn(game));

        // Both tasks of quest 11 have type 5 and hear this report, but 112 asks for a Tree and
        // gets none, so only 111 is done.
        game.Get<TaskTraceService>().DataInputForActiveTask((TaskTypes)5, "Target", "2");
        Assert.Equal(QuestStateType.New, Quest(game, 11).QuestState); // one of its two tasks
        game.Get<TaskTraceService>().DataInputForActiveTask((TaskTypes)5, "Tree", "pine");
        Assert.Equal("11 Finished, 12 New, 21 New, 23 New", StatesIn(game));

        // Finished still takes up a place; only accepting frees it. That is why 13 appears now and
        // not one step earlier, and it joins at the end of the list.
        game.Get<QuestManager>().AcceptQuest(Quest(game, 11));
        Assert.Equal("11 Accepted, 12 New, 21 New, 23 New, 13 New", StatesIn(game));
    }

    [Fact]
    public void Whose_gifts_were_taken_is_not_given_again_at_the_next_start()
    {
        using var device = new DeviceFolder();
        using (var game = Start(device.Path))
        {
            // One report may carry several parameters: this one completes 111 by its Target and
            // 112 by its Tree, so the quest is finished in a single call.
            game.Get<TaskTraceService>().DataInputForActiveTask((TaskTypes)5, "Target", "2", "Tree", "pine");
            game.Get<QuestManager>().AcceptQuest(Quest(game, 11));
            // The next start knows only what this run has left in the folder, so the game runs on
            // for a second before it is disposed.
            game.Game.Seconds(1);
        }

        using var next = Start(device.Path);
        // Sorted, because the order after loading is not what is tested. 11 must still be
        // Accepted, and 13 must have kept the place it got.
        Assert.Equal(["11 Accepted", "12 New", "13 New", "21 New", "23 New"], StatesIn(next).Split(", ").Order());
    }

    /// <summary>
    /// One day away is within the series' Duration of 2, so accepting 21 brings 22. After three
    /// days 21 can still be accepted, but nothing follows it.
    /// </summary>
    [Theory]
    [InlineData(1, "21 Accepted, 22 New")]
    [InlineData(3, "21 Accepted")]
    public void A_series_goes_on_only_in_its_time(int daysAway, string states)
    {
        using var device = new DeviceFolder();
        using (var game = Start(device.Path)) game.Game.Seconds(1);
        using (var game = Start(device.Path, daysAway))
        {
            game.Get<QuestManager>().AcceptQuest(Quest(game, 21));
            // Leaving out type 1 and quest 23 keeps just the quests of the series in the text.
            Assert.Equal(states, StatesIn(game, type: 2, except: 23));
        }
    }

    [Fact]
    public void What_nobody_plays_in_time_ends()
    {
        using var game = Start();
        var quests = game.Get<QuestManager>();
        // The days add up, since the same game runs on: the checks happen one, three and four days
        // after the start.
        foreach (var (days, state) in new[] { (1, QuestStateType.New), (2, QuestStateType.Expired), (1, QuestStateType.RewardExpired) })
        {
            game.Game.Clock.Skip(days * 86400);
            game.Game.Frames(1);
            quests.CheckSerialQuestTimeOut();
            Assert.Equal(state, Quest(game, 21).QuestState);
            var saved = game.Get<DataManager>().GetData<WispQuestsData>("Quests")!;
            // The saved series is marked as expired from the first Expired on and stays marked
            // when the reward expires too.
            Assert.Equal(state != QuestStateType.New, saved.SerialQuests.Values.Any(series => series.IsExpired == 1));
        }
    }

    [Fact]
    public void Quests_of_a_save_follow_the_content()
    {
        using var device = new DeviceFolder();
        // One of the two that task 111 asks for, which is the 0.5 expected after the next start.
        using (var game = Start(device.Path)) game.Get<TaskTraceService>().DataInputForActiveTask((TaskTypes)5, "Target", "1");

        // Gives task 112 and quest 12 new ids, so the save refers to two things the content no
        // longer has. The comma in each pattern matters: without it, "Id":12 would match the start
        // of task 121 as well.
        using (var game = Start(device.Path, quests: Quests.Replace("\"Id\":112,", "\"Id\":119,").Replace("\"Id\":12,", "\"Id\":19,")))
        {
            // The progress of 111 is kept, 112 is dropped, and the new 119 is not added to a quest
            // that is already under way.
            Assert.Equal([111], Quest(game, 11).ActiveTaskList.Select(task => task.TaskId));
            Assert.Equal(0.5f, game.Get<QuestManager>().GetTaskPercentageFromTaskId(111));
            // A quest without content can still be found, as Deleted, and saving then notes it
            // among the completed quests under its id as text.
            Assert.Equal(QuestStateType.Deleted, Quest(game, 12).QuestState);
            game.Get<QuestManager>().Save();
            Assert.Equal(9, game.Get<DataManager>().GetData<WispQuestsData>("Quests")!.CompletedQuests["12"]);
        }
    }

    [Fact]
    public void A_quest_may_begin_as_soon_as_it_is_given()
    {
        using var game = Start();
        // The quest has one requirement, which AlwaysMet grants, so the constructor itself can
        // take it to New with no frame in between.
        var info = new Quest { Id = 31, Requirements = [new()] };
        Assert.Equal(QuestStateType.New, new ActiveQuest(game.Get<QuestManager>(), info, activate: true, rewards: null).QuestState);
    }

    private static StartedFramework Start(string? folder = null, int daysLater = 0, string quests = Quests)
    {
        var framework = new StartedFramework(
            folder,
            content: content => content.Add("collections", new()
            {
                ["TaskTypes"] = """{"TaskTypeList":[{"Id":5,"Name":"5"},{"Id":6,"Name":"6"}]}""",
                ["QuestTypes"] = Types,
                ["SerialQuests"] = Series,
                ["Quests"] = quests,
            }),
            install: container =>
            {
                // The key is the Name from the TaskTypes content, not the id. Type 6 is left out
                // on purpose of this list, which is what makes quest 23 uncountable.
                TaskFactory.RegisterTaskType("5", typeof(Counting));
                container.Bind<IRequirementController>().AsInstance(new AlwaysMet());
                container.BindSelfAndInterfaces<QuestManager>().AsComponent().Single().Eager();
            });
        // The clock is moved before the framework gets ready, so that a save is loaded as if the
        // player had been away for these days.
        framework.Game.Clock.Skip(daysLater * 86400);
        return framework.UntilReady();
    }

    private static ActiveQuest Quest(StartedFramework game, int id) => game.Get<QuestManager>().activeQuestCollection.FindQuestById(id)!;

    /// <summary>
    /// Lists quests in the collection's own order, as in "11 New, 12 New". Zero for type or except
    /// filters nothing, which works because no quest here has a type or an id of zero.
    /// </summary>
    private static string StatesIn(StartedFramework game, int type = 0, int except = 0) =>
        string.Join(", ", game.Get<QuestManager>().activeQuestCollection
        .GetActiveQuests(quest => (type == 0 || quest.TypeId == type) && quest.Id != except)
            .Select(quest => $"{quest.Id} {quest.QuestState}"));

    private sealed class Counting : TaskBase;

    private sealed class AlwaysMet : IRequirementController
    {
        public bool IsReady() => true;
        public bool CheckRequirement(Requirement requirement) => true;
        public string ToString(Requirement requirement) => "";
    }
}
