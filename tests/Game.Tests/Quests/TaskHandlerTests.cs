using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Quests.Tasks.Clearing;
using BrindleCove.Game.Quests.Tasks.Mending;
using BrindleCove.Game.Tests.Map.People;

namespace BrindleCove.Game.Tests.Quests;

public sealed class TaskHandlerTests
{
    /// <summary>
    /// Both sides must hold the same keys with the same values, in whatever order. A missing key,
    /// an additional X:1 or a tree in lower case spoils the match. Ignoring the map forgives a
    /// different MapIndex, as Tutorial for Base, but not an event that has no MapIndex at all. Two
    /// empty sides match.
    /// </summary>
    [Theory]
    [InlineData("MapIndex:Base_MapItemType:Tree_", "MapItemType:Tree_MapIndex:Base_", false, true)]
    [InlineData("MapIndex:Base_MapItemType:Tree_", "MapItemType:Tree_", false, false)]
    [InlineData("MapIndex:Base_MapItemType:Tree_", "MapIndex:Base_MapItemType:Tree_X:1_", false, false)]
    [InlineData("MapIndex:Base_MapItemType:Tree_", "MapIndex:Base_MapItemType:tree_", false, false)]
    [InlineData("MapIndex:Base_MapItemType:Tree_", "MapItemType:Tree_", true, false)]
    [InlineData("MapIndex:Base_MapItemType:Tree_", "MapIndex:Tutorial_MapItemType:Tree_", true, true)]
    [InlineData("MapIndex:Base_MapItemType:Tree_", "MapIndex:Tutorial_MapItemType:Tree_", false, false)]
    [InlineData("", "", false, true)]
    public void An_event_counts_when_it_says_what_the_task_asks_for(string task, string happened, bool ignoresMap, bool counts) =>
        Assert.Equal(counts, new Handler().MatchTaskParameters(TaskOf(new(task)), new(happened), ignoresMap));

    [Theory]
    [InlineData("Pine", true)]
    [InlineData("Oak", true)]
    [InlineData("Palm", false)]
    public void A_task_may_name_several_things_of_which_one_counts(string happened, bool counts)
    {
        var wanted = new KeyValueParameters("MapIndex:Base_");
        // The wanted kinds are one parameter whose value is a JSON array, while the event below
        // names a single kind under the matching key.
        wanted.AddParam(TaskParameterConstants.MAP_ITEM_SUB_TYPE_MULTIPLE, """["Pine","Oak"]""");
        // X is not asked for by the task, yet Pine and Oak still count. These two handlers are
        // thus more lenient than the inherited comparison, which refuses an additional key.
        var parameters = new KeyValueParameters($"MapIndex:Base_MapItemSubTypeMultiple:{happened}_X:1_");
        foreach (var handler in new TaskHandler[] { new ClearMapItemMultipleTaskHandler(), new RestoreMapItemMultipleTaskHandler() })
            Assert.Equal(counts, handler.MatchTaskParameters(TaskOf(wanted), parameters, ignoreMapIndex: false));
    }

    /// <summary>
    /// The task names Stand 3 and the event Stand 1 in both rows, so the number of the decoration
    /// alone decides.
    /// </summary>
    [Theory]
    [InlineData(2004, true)]
    [InlineData(2005, false)]
    public void A_decoration_counts_on_any_stand(int placed, bool counts) =>
        Assert.Equal(counts, new PlaceDecorationTaskHandler()
            .MatchTaskParameters(TaskOf(Placing("Stand 3", 2004)), Placing("Stand 1", placed), false));

    [Fact]
    public void A_task_without_a_type_is_told_of_and_has_no_handler()
    {
        using var game = new QuestGame();
        Assert.Null(game.Get<TaskHandlersManager>().GetTaskHandler("Dance"));
        // This has to be asked before the lookup with null: an unknown name gives null quietly,
        // whereas a missing one also leaves an error behind.
        Assert.Empty(game.Errors);
        Assert.Null(game.Get<TaskHandlersManager>().GetTaskHandler(null));
        Assert.Contains(game.Errors, error => error.Contains("TaskHandler Exception", StringComparison.Ordinal));
    }

    /// <summary>Whoever reports a deed is in the middle of it: it may be paid already.</summary>
    [Fact]
    public void An_owner_of_quests_that_fails_keeps_no_deed_from_the_others()
    {
        var counted = 0;
        using var game = new PeopleOnIsland(DrawnIsland.Of("P.t"), bind: container =>
        {
            // The failing member is bound ahead of the counting one, so that members asked in the
            // order of binding meet the exception first.
            container.Bind<ITaskNotifyMember>().AsInstance(new Member(() => throw new InvalidOperationException("Broken")));
            container.Bind<ITaskNotifyMember>().AsInstance(new Member(() => counted++));
        });
        // Whatever was reported while the game started must not be added to the one deed below.
        counted = 0;
        game.Get<TaskNotifyService>().NotifyProgress(TaskType.DailyLogin, new(), 1, QuestNotifyStrategy.Adding);
        Assert.Equal(1, counted);
        // The exception does not reach the caller of NotifyProgress, but it is not lost either: it
        // turns up among the errors of the loop.
        Assert.NotEmpty(game.Loop.Errors);
    }

    [Fact]
    public void A_quest_may_say_in_its_own_words_what_to_do()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // Quest 13 and task 1 give the key task.13.1. The task has no parameters, so a handler
        // must find these words before it needs any. Since the loop goes through the names of
        // TaskType, a new type without a handler fails here as well.
        var task = new QuestTaskModel(new() { QuestId = 13 }, new() { TaskId = 1 });
        var words = game.Get<LocalizationManager>().GetLocalizedString("task.13.1");
        foreach (var type in Enum.GetNames<TaskType>())
            Assert.Equal(words, game.Get<TaskHandlersManager>().GetTaskHandler(type)!.GetTranslation(task));
    }

    /// <summary>
    /// Builds the task's side and the event's side alike, so that they share their keys and can
    /// differ in values alone.
    /// </summary>
    private static KeyValueParameters Placing(string stand, int decoration)
    {
        var parameters = new KeyValueParameters($"{TaskParameterConstants.DECORATION_ITEM_TYPE}:{decoration}_");
        parameters.AddParam(TaskParameterConstants.DECORATION_SLOT_ID, stand);
        return parameters;
    }

    private static QuestTaskModel TaskOf(KeyValueParameters parameters) => new(new(), new() { TaskParameters = parameters });

    /// <summary>
    /// Claims to be ready and to count every type, so that each notification that reaches it runs
    /// the given action, whatever the amount or strategy.
    /// </summary>
    private sealed class Member(Action count) : ITaskNotifyMember
    {
        public ServiceState ServiceState => ServiceState.Ready;

        public bool IsReady() => true;
        public bool IsCounting(TaskType taskType) => true;

        public void NotifyProgress(
            string taskType, ITaskHandler? taskHandler, KeyValueParameters taskParameters, int amount,
            QuestNotifyStrategy notifyStrategy) => count();
    }

    /// <summary>
    /// Answers the other members with fixed values and leaves MatchTaskParameters as inherited,
    /// which is what the first test examines.
    /// </summary>
    private sealed class Handler : TaskHandler
    {
        public override TaskType TaskType => TaskType.ClearMapItem;
        public override bool IsReady => true;

        public override int GetTrueProgress(QuestTaskModel task) => task.Progress;
        public override void ShowHint(QuestTaskModel task) { }
        public override string GetTranslation(QuestTaskModel task) => "";
        public override void SetThumbnailSprite(Image image, QuestTaskModel task) { }
        public override bool IsTaskReadyToComplete(QuestTaskModel task) => false;
        public override void AutoCompleteTask(string mapIndex, TaskInfo task) { }
    }
}
