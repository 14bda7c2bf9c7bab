namespace BrindleCove.Framework.Core.Behaviours;

/// <summary>Describes a small effect of a control, such as a click sound.</summary>
public abstract class BehaviourInfoBase
{
    public abstract BehaviourInfoBase Clone();
}
