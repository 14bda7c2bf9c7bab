namespace BrindleCove.Game.Merge.Looks;

/// <summary>Lets the mark of the chosen thing swell for a moment whenever it appears: it is easily overlooked on a full table.</summary>
public sealed class MergeSelectorController : Component
{
    private const float Swollen = 1.2f;
    private const float SwellSeconds = 0.15f;
    private const float ShrinkSeconds = 0.1f;

    private Vector3 _initialSize; // known from its first appearance on

    public void PlayTween()
    {
        Tween.Kill(this);
        Tween.Sequence().Append(Transform.ScaleTo(_initialSize * Swollen, SwellSeconds))
            .Append(Transform.ScaleTo(_initialSize, ShrinkSeconds)).On(this);
    }

    protected override void OnStart()
    {
        _initialSize = Transform.LocalScale;
        PlayTween();
    }

    protected override void OnEnable()
    {
        if (HasStarted) PlayTween();
    }

    protected override void OnDisable()
    {
        if (!HasStarted) return;
        Tween.Kill(this);
        Transform.LocalScale = _initialSize;
    }
}
