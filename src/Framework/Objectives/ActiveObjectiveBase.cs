using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Framework.Objectives;

/// <summary>An objective that the player was given. It is the same as any other of its class with its id.</summary>
public abstract class ActiveObjectiveBase : IEquatable<ActiveObjectiveBase>
{
    public int Id { get; set; }
    public int TypeId { get; set; }
    public List<ActiveTask> ActiveTaskList { get; } = [];
    public IRequirementController? requirementController { get; set; }

    /// <summary>What counts the progress of the active tasks. A task of an unknown kind has nothing here.</summary>
    public List<TaskBase> TaskDetails { get; } = [];

    /// <summary>For two that are known to be of one class: it only looks at their ids.</summary>
    public virtual bool Equals(ActiveObjectiveBase? other) => other is not null && (ReferenceEquals(this, other) || Id == other.Id);

    /// <summary>A task whose gifts were accepted doesn't count as completed any more.</summary>
    public virtual bool IsAllTasksCompleted() => TaskDetails.TrueForAll(task => task.ActiveTaskInfo.State == TaskState.Completed);

    public abstract bool IsRunning();
    public abstract bool IsEndedCompletely();
    public abstract bool IsVisible();

    public sealed override bool Equals(object? obj) => obj is ActiveObjectiveBase other && other.GetType() == GetType() && Equals(other);

    public sealed override int GetHashCode() => Id;
}
