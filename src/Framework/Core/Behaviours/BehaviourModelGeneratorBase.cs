/*
 * Puts typed generators behind one untyped interface, whose Generate casts the description and
 * calls the abstract overload.
 */
namespace BrindleCove.Framework.Core.Behaviours;

/// <summary>Makes the effects of one kind from their descriptions.</summary>
public interface IBehaviourModelGenerator : IService
{
    BehaviourModelBase Generate(BehaviourInfoBase info);
}

/// <summary>
/// UnifiedBehaviourModelGenerator builds its lookup with argument position 1, which is TInfo here,
/// so the order matters.
/// </summary>
public interface IBehaviourModelGenerator<TModel, TInfo> : IBehaviourModelGenerator
    where TModel : BehaviourModelBase
    where TInfo : BehaviourInfoBase
{
    TModel Generate(TInfo info);
}

/// <inheritdoc cref="IBehaviourModelGenerator"/>
public abstract class BehaviourModelGeneratorBase<TModel, TInfo> : Service, IBehaviourModelGenerator<TModel, TInfo>
    where TModel : BehaviourModelBase
    where TInfo : BehaviourInfoBase
{
    public abstract TModel Generate(TInfo info);
    /// <summary>
    /// Throws InvalidCastException unless the description is a TInfo.
    /// </summary>
    public virtual BehaviourModelBase Generate(BehaviourInfoBase info) => Generate((TInfo)info);
}
