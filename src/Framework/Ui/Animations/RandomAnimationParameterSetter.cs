namespace BrindleCove.Framework.Ui.Animations;

/// <summary>Gives a <see cref="StatePlayer"/> a number of its own, so that copies of one thing move out of step.</summary>
public sealed class RandomAnimationParameterSetter : Component
{
    public StatePlayer? Animator;

    /// <summary>States start there in their clip that name it as <see cref="State.StartsAt"/>.</summary>
    public string ParameterName = "RandomOffset";

    protected override void OnCreate() => Animator?.Set(ParameterName, Chance.Looks.Next(0f, 1f));
}
