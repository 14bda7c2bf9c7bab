namespace BrindleCove.Game.Hud.Tweens;

/// <summary>As <see cref="UIRewardTween"/>, from the size that the thing has on its board to that of its counter.</summary>
public sealed class MergeRewardTween : UIRewardTween
{
    protected override void OnInit()
    {
        if (TweenData is ScalableRewardTweenData sizes)
        {
            Image.CenteredAt(Align.MiddleCenter).RectTransform.SetSize(sizes.StartSize);
            SplineComponent.ScaleCurve = new(new Keyframe(0, RectTransform.Rect.Width)); // only the picture grows and shrinks
        }

        base.OnInit();
    }

    protected override void Fly()
    {
        if (TweenData is ScalableRewardTweenData sizes) Image.RectTransform.SizeTo(sizes.EndSize, FlyDuration);
        base.Fly();
    }
}
