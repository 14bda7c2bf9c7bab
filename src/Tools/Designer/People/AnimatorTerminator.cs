namespace BrindleCove.Tools.Designer.People;

/// <summary>Lets somebody stay as he is in this moment.</summary>
public sealed class AnimatorTerminator : Component
{
    public RigImage Animator { get; set; } = null!; // set by whoever adds it

    public void Terminate() => Animator.Track0.Speed = 0;

    /// <summary>He goes on from there.</summary>
    public void Release() => Animator.Track0.Speed = 1;
}
