namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>Lets an item float, each from another point of the movement.</summary>
public sealed class MapItemFloatAnimation : Component
{
    /// <summary>Its clip.</summary>
    internal const string Float = "Float";

    public StatePlayer Animator { get; set; } = null!; // set by the template
    public string StateName { get; set; } = Float;

    protected override void OnEnable() => Animator.Play(StateName, from: Chance.Looks.Next(0f, 1f));
}
