namespace BrindleCove.Framework.Core.Behaviours;

/// <summary>Runs any effect. One whose service isn't Ready yet is left out silently.</summary>
public interface IUnifiedBehaviourExecutor
{
    void Execute(BehaviourModelBase model);
    void Execute(IReadOnlyList<BehaviourModelBase> models);
}
