using System.Globalization;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>A cost that floats up and fades.</summary>
public class FloatingExchangeTween : BaseExchangeTween
{
    private const float ClearShare = 0.67f;

    public Label Text { get; set; } = null!; // set by the template
    public float FlyDistance { get; set; } = 120;
    public float FlyDuration { get; set; } = 1.1f;

    private double? _paidInWindowAt;

    /// <summary>
    /// It floats in front of everything, and would lie across the window that a purchase opens. Without the window where it was paid it
    /// says nothing, unless that closes because of it.
    /// </summary>
    protected override void OnCreate()
    {
        Listen<PopupShowStartedSignal>(Vanish);
        Listen<PopupHideStartedSignal>(() =>
        {
            if (_paidInWindowAt < Time.UnscaledNow) Vanish();
        });
    }

    protected override void OnSetData()
    {
        base.OnSetData();
        var value = TweenData.ExchangeData.Value;
        Text.Text = TweenData.TweenText ?? string.Create(CultureInfo.InvariantCulture, $"{(value >= 1 ? "+" : "")}{value}");
    }

    protected override void OnInit()
    {
        _paidInWindowAt = TweenData.IsOnMap ? null : Time.UnscaledNow;
        var start = RectTransform.AnchoredPosition;
        var fade = FlyDuration * (1 - ClearShare);
        RectTransform.AnchorTo(start + new Vector2(0, FlyDistance), FlyDuration).Eased(Ease.Linear);
        Image.FadeTo(0, fade).After(FlyDuration - fade);
        Text.FadeTo(0, fade).After(FlyDuration - fade).OnComplete(Finish);
    }

    /// <summary>Until it is made again, which gives it its size back.</summary>
    private void Vanish() => Transform.LocalScale = Vector3.Zero;

    private void Finish()
    {
        Arrive();
        (Image.Color, Text.Color) = (Image.Color.WithAlpha(1), Text.Color.WithAlpha(1));
    }
}

/// <summary>Bonus gains, which must not cover each other.</summary>
public sealed class BonusRewardFloatingExchangeTween : FloatingExchangeTween;

/// <summary>An amount beside a call in the cave. Nothing shows one today: the window tells enough.</summary>
public sealed class SlotFloatingExchangeTween : FloatingExchangeTween;

/// <summary>The time that a fertiliser saves.</summary>
public sealed class TimeReduceTween : FloatingExchangeTween;
