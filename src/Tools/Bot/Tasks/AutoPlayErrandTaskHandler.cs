using System.Collections;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Hands;
using BrindleCove.Tools.Bot.Quests;
using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>
/// Plays tasks of every kind with what the island gives. Where one has to wait, it waits, and does something else meanwhile.
/// </summary>
public sealed class AutoPlayErrandTaskHandler : AutoPlayTaskPlayer
{
    private const float RestSeconds = 10;

    /// <summary>So long it tries without getting anywhere.</summary>
    private const double PatienceSeconds = 20 * 60;

    /// <summary>The same if something grows or is under way for it.</summary>
    private const double LongestWaitSeconds = 24 * 60 * 60;

    /// <summary>Or the last steps of a quest could look like the number of the next one.</summary>
    private const long MoreThanAllSteps = 1_000_000;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly AutoPlayQuestHandler _questHandler = null!;
    [Inject] private readonly AutoPlayToolTipHandler _toolTipHandler = null!;

    protected override IEnumerator Play(QuestTaskModel task, TaskInfo info)
    {
        var hands = new GameHands();
        try
        {
            var player = new MachinePlayer(hands) { Quests = _questHandler.GetActiveQuests, LovesChests = true };
            var work = Work(player, hands, task).AsTask();
            while (!work.IsCompleted) yield return null;
            if (!work.GetAwaiter().GetResult())
                _signalBus.Fire(new AutoPlayAtEndSignal(AutoPlayToolTipReason.JobsStuck, player.Errands.Last));
        }
        finally
        {
            hands.Stop(); // or it would go on beside the next task
        }
    }

    /// <returns>False: it doesn't get anywhere.</returns>
    private async ValueTask<bool> Work(MachinePlayer player, GameHands hands, QuestTaskModel task)
    {
        var (progress, last) = (Progress, Time.Now);
        while (!task.IsProgressComplete())
        {
            var turn = await player.DoNextThing();
            _toolTipHandler.Animate(AutoPlayToolTipReason.TaskHandleStart, player.Errands.Last, 1);
            if (Progress != progress) (progress, last) = (Progress, Time.Now);
            if (Time.Now - last > (player.Around.IsWaiting ? LongestWaitSeconds : PatienceSeconds)) return false;
            if (turn == Turn.Idle) await hands.Seconds(RestSeconds);
        }

        return true;
    }

    /// <summary>It changes with each step of any quest, and when another quest takes its place.</summary>
    private long Progress => _questHandler.GetActiveQuests()
        .Sum(quest => (quest.GetQuestInfo().QuestId * MoreThanAllSteps) + quest.GetTaskModels().Sum(task => task.Progress));
}
