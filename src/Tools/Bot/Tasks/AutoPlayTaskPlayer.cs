using System.Collections;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Brings a task to its end.</summary>
public abstract class AutoPlayTaskPlayer : AutoPlayLockable
{
    /// <summary>Tells once when it is done or gives up, and nothing if it fails.</summary>
    public IEnumerator ProcessCo(QuestTaskModel taskModel, Action onTaskEnd)
    {
        yield return Play(taskModel, taskModel.TaskInfo);
        onTaskEnd();
    }

    protected abstract IEnumerator Play(QuestTaskModel task, TaskInfo info);
}
