/*
 * Lets callers that know only BehaviourModelBase reach a typed executor: the untyped Execute casts
 * and passes on to the abstract one.
 */
namespace BrindleCove.Framework.Core.Behaviours;

/// <summary>Runs the effects of one kind.</summary>
public interface IBehaviourExecutor
{
    void Execute(BehaviourModelBase model);
}

public interface IBehaviourExecutor<TModel> : IBehaviourExecutor where TModel : BehaviourModelBase
{
    void Execute(TModel model);
}

/// <inheritdoc cref="IBehaviourExecutor"/>
public abstract class BehaviourExecutorBase<TModel> : Service, IBehaviourExecutor<TModel> where TModel : BehaviourModelBase
{
    public abstract void Execute(TModel model);
    /// <summary>
    /// A model of another kind throws InvalidCastException.
    /// </summary>
    public virtual void Execute(BehaviourModelBase model) => Execute((TModel)model);
}
