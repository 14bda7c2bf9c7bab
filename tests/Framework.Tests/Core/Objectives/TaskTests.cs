/*
 * Checks how a single task counts reports and how TaskTraceService hands reports to its listeners.
 * The first test builds a Task from short texts such as "Target=5 Tree=pine", lets TaskFactory
 * create the counting object and feeds it reports directly, without the service. The other tests
 * subscribe Listener objects and compare what each has heard, in order. Start has to run first in
 * each test, because task types are looked up in the content and their classes in TaskFactory.
 */
using BrindleCove.Framework.Objectives;
using Task = BrindleCove.Framework.Objectives.Task;
using TaskFactory = BrindleCove.Framework.Objectives.TaskFactory;

namespace BrindleCove.Framework.Tests.Core.Objectives;

public sealed class TaskTests
{
    /// <summary>
    /// Type 7 is in the content but gets no class in Start, so creating a task of it yields null.
    /// </summary>
    private const string Types = """{"TaskTypeList":[{"Id":5,"Name":"5","HasGuidance":true},{"Id":6,"Name":"climb"},{"Id":7,"Name":"dig"}]}""";

    /// <summary>
    /// Reports are parted by spaces and their parameters by commas. In the second row 4 is counted
    /// first, then a Target that is no number counts as one, which makes 5. In the third row just
    /// the last report has the right Tree, so 2 are counted and the unknown Rock is ignored. Two
    /// reports of 4 stop at the target of 5. A climb takes the latest value instead of the sum, so
    /// 8 and then 3 give 3. A null result means that no task could be created, for instance because
    /// Tree is given twice.
    /// </summary>
    [Theory]
    [InlineData("5", "Target=5 Tree=Any", "", "1 / 5")]
    [InlineData("5", "Target=5 Tree=Any", "Target=4,Tree=pine Tree=oak,Target=x", "5 / 5 done")]
    [InlineData("5", "Target=5 Tree=pine", "Target=4 Target=4,Tree=oak Target=2,Tree=pine,Rock=big", "2 / 5")]
    [InlineData("5", "Target=5", "Target=4 Target=4", "5 / 5 done")]
    [InlineData("5", "Tree=pine", "Tree=pine", "1 / 1 done")]
    [InlineData("5", "", null, "0 / 1")]
    [InlineData("5", "Target=0", null, "0 / 0 done")]
    [InlineData("climb", "Target=9", "Target=8 Target=3", "3 / 9")]
    [InlineData("dig", "Target=1", null, null)]
    [InlineData("5", "Target=many", null, null)]
    [InlineData("5", "Tree=pine Tree=oak", null, null)]
    public void A_task_counts_what_it_asks_for_up_to_its_target(string type, string parameters, string? reports, string? result)
    {
        using var framework = Start();
        var definition = new Task { Id = 3, Type = TaskTypeService.GetTaskType(type)!.Id };
        // Parameters are added one by one to keep a repeated key, which the factory has to turn
        // down. Reports go through ToDictionary and would throw on one.
        foreach (var (key, value) in Read(parameters, ' ')) definition.TaskParameters.Add(new(key, value));

        var active = new ActiveTask(definition, new Errand());
        var task = TaskFactory.CreateTask(active);
        task?.PreProcess();
        // Null sends no report at all, so rows that expect no task must pass null here.
        foreach (var report in reports?.Split(' ') ?? []) task!.TaskCallBack(Read(report, ',').ToDictionary());

        Assert.Equal(result, task == null ? null : task.GetTargetText() + (active.IsCompleted() ? " done" : ""));
    }

    [Fact]
    public void Reports_reach_everybody_who_counts()
    {
        using var framework = Start();
        var listeners = new[] { new Listener(), new Listener() };
        foreach (var listener in listeners) framework.Get<TaskTraceService>().SubscribeForTaskTraceEvents(listener);
        framework.Get<TaskTraceService>().DataInputForActiveTask((TaskTypes)5, "Tree", "pine", "Target", "4");
        framework.Get<TaskTraceService>().DataInputForActiveTask((TaskTypes)6);
        // Parameters arrive in the order in which they were passed, and a report without any is
        // still delivered.
        Assert.All(listeners, listener => Assert.Equal(["5 Tree=pine Target=4", "6"], listener.Heard));
        Assert.True(new Task { Type = 5 }.HasGuidance());
    }

    [Fact]
    public void A_report_that_causes_another_reaches_everybody_as_it_was()
    {
        using var framework = Start();
        var trace = framework.Get<TaskTraceService>();
        var last = new Listener();
        trace.SubscribeForTaskTraceEvents(new Listener { Answer = () => trace.DataInputForActiveTask((TaskTypes)6, "Rock", "big") });
        trace.SubscribeForTaskTraceEvents(last);
        trace.DataInputForActiveTask((TaskTypes)5, "Tree", "pine");
        // The second report is sent while the first is still on its way, and it is delivered to
        // everybody at once. The last listener therefore hears 6 before 5, and 5 must still carry
        // its own Tree, not the Rock of the report in between.
        Assert.Equal(["6 Rock=big", "5 Tree=pine"], last.Heard);
    }

    private static StartedFramework Start()
    {
        var framework = new StartedFramework(content: content => content.Add("collections", new() { ["TaskTypes"] = Types })).UntilReady();
        TaskFactory.RegisterTaskType("5", typeof(Adding));
        TaskFactory.RegisterTaskType("climb", typeof(Reaching));
        return framework;
    }

    /// <summary>
    /// Turns "Target=4,Tree=pine" with a comma into two pairs. A part without an equals sign would
    /// throw, as there is no second piece to take.
    /// </summary>
    private static IEnumerable<KeyValuePair<string, string>> Read(string text, char separator) =>
        text.Split(separator, StringSplitOptions.RemoveEmptyEntries).Select(part => part.Split('='))
            .Select(part => KeyValuePair.Create(part[0], part[1]));

    private class Adding : TaskBase;

    /// <summary>
    /// A reach task takes the reported value as its new count, where Adding sums the values up.
    /// </summary>
    private sealed class Reaching : Adding
    {
        public override bool IsReachTask => true;
    }

    /// <summary>
    /// The least that an ActiveTask needs as its owner: an objective that is running and has not
    /// ended.
    /// </summary>
    private sealed class Errand : ActiveObjectiveBase
    {
        public override bool IsRunning() => true;
        public override bool IsEndedCompletely() => false;
        public override bool IsVisible() => true;
    }

    private sealed class Listener : ITaskTracerMember
    {
        public List<string> Heard { get; } = [];

        /// <summary>What the first report makes it do.</summary>
        public Action? Answer { get; set; }

        public void DataInputForActiveTask(TaskTypes taskType, Dictionary<string, string> taskParameters)
        {
            Heard.Add(string.Join(' ', taskParameters.Select(parameter => $"{parameter.Key}={parameter.Value}").Prepend($"{taskType}")));
            // The answer is cleared before it is called, because its report comes back to this
            // same listener and would otherwise set it off again without end.
            var answer = Answer;
            Answer = null;
            answer?.Invoke();
        }
    }
}
