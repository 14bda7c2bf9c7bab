namespace BrindleCove.Framework.Core.Behaviours;

/// <summary>Makes the effect of any description.</summary>
public interface IUnifiedBehaviourModelGenerator
{
    BehaviourModelBase Generate(BehaviourInfoBase info);

    /// <summary>One effect for each description, in the same order.</summary>
    List<BehaviourModelBase> Generate(IReadOnlyList<BehaviourInfoBase> infos);
}
