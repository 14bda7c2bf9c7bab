using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Merge.Orders;

/// <summary>A thing that was handed over, on its way to who asked for it.</summary>
public sealed class MergeTweenData : TweenData
{
    public Sprite? TweenImg { get; init; }
    public float TweenDuration { get; init; } = 0.5f;

    /// <summary>How large it is when it arrives.</summary>
    public Vector2 EndSizeDelta { get; init; }
}

/// <summary>Sails from the board to a slip and becomes as small as there.</summary>
public sealed class MergeTween : ScreenBaseTween<MergeTweenData>
{
    private const float StartSize = 122;

    public static TweenSettings Settings { get; } = new(typeof(MergeTween), new Template<ScreenBaseTween>(nameof(MergeTween), b =>
    {
        var tween = b.New<Canvas>(nameof(MergeTween)).Sized(StartSize, StartSize).Object.Add<MergeTween>();
        tween.Image = b.New<Image>("Thing", tween.Transform).Filling();
        (tween.Image.KeepsAspect, tween.Image.TakesTouches) = (true, false);
        return tween;
    }), new(StartSize), 4, 0);

    public Image Image { get; set; } = null!; // set by the template
    public RewardTweenSplineComponent SplineComponent { get; } = new();

    protected override void OnSetData() => Image.Sprite = TweenData.TweenImg;

    protected override void OnInit()
    {
        SplineComponent.scaleCurve =
            new(new(0, StartSize), new(0.3f, StartSize * 1.1f, Ease.OutQuad), new(1, TweenData.EndSizeDelta.X, Ease.InQuad));
        SplineComponent.Fly(this, TweenData.TweenDuration, Arrive);
    }
}
