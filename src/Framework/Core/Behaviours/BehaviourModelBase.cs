namespace BrindleCove.Framework.Core.Behaviours;

/// <summary>An effect that is ready to run.</summary>
public abstract class BehaviourModelBase;

/// <summary>An effect made from one description.</summary>
public abstract class BehaviourModelBase<TInfo>(TInfo info) : BehaviourModelBase where TInfo : BehaviourInfoBase
{
    public TInfo Info { get; } = info;
}
