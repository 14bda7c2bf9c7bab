namespace BrindleCove.Game.Hud.Tweens;

/// <summary>As <see cref="UIRewardTween"/>, from the size that the thing has on its board to that of its counter.</summary>
public sealed class MergeRewardTween : UIRewardTween
{
    protected override void OnInit()
    {
        Image.CenteredAt(Align.MiddleCenter).RectTransform.SetSize(Sizes.StartSize);
        SplineComponent.scaleCurve = new(new Keyframe(0, RectTransform.Rect.Width)); // only the picture grows and shrinks
        base.OnInit();
    }

    protected override void Fly()
    {
        Image.RectTransform.SizeTo(Sizes.EndSize, FlyDuration);
        base.Fly();
    }

    private ScalableRewardTweenData Sizes => (ScalableRewardTweenData)TweenData;
}
