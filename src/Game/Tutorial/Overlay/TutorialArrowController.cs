using BrindleCove.Game.Map.Bubbles;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>The arrow of lessons. Unturned it hangs over its target and points down.</summary>
public sealed class TutorialArrowController : TutorialPointer
{
    public const float Size = 132;

    [Inject] private readonly CallsOverItems _callsOverItems = null!;

    /// <param name="transformToFollow">On the map or on the screen.</param>
    /// <param name="rotation">In degrees, round the target.</param>
    /// <param name="distanceOffset">From the target.</param>
    public void AnimateShow(Transform transformToFollow, float rotation, float distanceOffset) =>
        Point(transformToFollow, Vector3.Zero, rotation, distanceOffset);

    public void AnimateHide() => Leave();

    protected override void OnStart() => _callsOverItems.Add(_ => 0, Covers); // remarks keep off it, too

    protected override Rect Body => new(Size / -2, Root.AnchoredPosition.Y, Size, Size);
}
