namespace BrindleCove.Framework.Core.Behaviours;

/// <summary>Marks a kind of effect that a list may hold only once.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class DisallowMultipleBehaviour : Attribute;

public static class DisallowMultipleBehaviourExtensions
{
    public static bool CanAddUnderMultipleCheck(this IEnumerable<BehaviourInfoBase> infos, Type infoType) =>
        !infoType.IsDefined(typeof(DisallowMultipleBehaviour), inherit: true) || infos.All(info => info.GetType() != infoType);
}
