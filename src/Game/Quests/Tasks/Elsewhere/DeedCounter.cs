/*
 * Turns signals into quest progress: after Count has subscribed, each signal of that type adds 1,
 * whatever it carries.
 */
using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Quests.Tasks.Elsewhere;

/// <summary>Reports each signal as one deed.</summary>
public sealed class DeedCounter(SignalBus signalBus, TaskNotifyService taskNotifyService)
{
    public void Count<TSignal>(TaskType taskType) =>
        signalBus.Subscribe<TSignal>(() => taskNotifyService.NotifyProgress(taskType, new(), 1, QuestNotifyStrategy.Adding));
}
