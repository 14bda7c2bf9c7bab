namespace BrindleCove.Game.Map.Characters.Animations;

/// <summary>Moves a body of parts. A bar over their head shows how far they are with their work.</summary>
public sealed class MeshCharacterAnimationController : CharacterAnimationController
{
    public WorkProgressBar WorkProgressBarRenderer { get; set; } = null!; // set by the template

    public override void Init(CharacterModel model)
    {
        base.Init(model);
        WorkProgressBarRenderer.Hide();
    }

    protected override void ShowWorkProgress(float? share)
    {
        if (share is { } done && View.IsVisible) WorkProgressBarRenderer.Show(done);
        else WorkProgressBarRenderer.Hide();
    }
}
