using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Hands;
using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>
/// Plays tasks of every kind with nothing but his hands and what the island gives. Where one has to wait, he waits, and does something else
/// meanwhile.
/// </summary>
public sealed class AutoPlayErrandTaskHandler : AutoPlayTaskHandler
{
    private const float RestSeconds = 10;
    private const int FramesAfterWindow = 30;

    [Inject] private readonly AutoPlayToolTipHandler _toolTipHandler = null!;

    private TaskType _taskType;

    /// <summary>What he is about now.</summary>
    public override TaskType TaskType => _taskType;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        _taskType = Enum.Parse<TaskType>(info.Type);
        var hands = new GameHands();
        try
        {
            var work = Work(hands, task).AsTask();
            while (!work.IsCompleted) yield return null;
            work.GetAwaiter().GetResult();
        }
        finally
        {
            hands.LetGo(); // or he would go on beside the next task
        }
    }

    private async ValueTask Work(GameHands hands, QuestTaskModel task)
    {
        var (windows, around, clearing) = (new OpenWindows(hands), new Surroundings(hands), new ClearingByHand(hands));
        var household = new Household(hands, around, clearing);
        var trade = new Trade(hands, around, household);
        household.Earn = trade.Serve;
        var errands = new Errands(hands, around, clearing, household, trade);
        while (!task.IsProgressComplete())
        {
            if (await windows.CloseOne())
            {
                await hands.Frames(FramesAfterWindow);
                continue;
            }

            (around.IsWaiting, around.IsSearching) = (false, false);
            var isBusy = await household.MakeRoom() || await household.Stock() || await errands.TryAny();
            _toolTipHandler.Animate(AutoPlayToolTipReason.TaskHandleStart, errands.Last, 1);
            if (!isBusy && !await clearing.TryNearest()) await hands.Seconds(RestSeconds);
        }
    }
}
