/*
 * Hangs a countdown on the canvas above a burning barrel. ShowOver makes one from the template,
 * gives it its barrel and puts it under the root. From then on OnLateUpdate reads the seconds
 * left, fills the ring, writes the number and follows the barrel across the screen. The clock
 * destroys itself when the barrel is gone or its time is up.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Hud.Tweens.Targets;
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.PowerUps.Blast;

/// <summary>Three, two, one: a ring over burning dynamite.</summary>
public sealed class FuseClock : Component
{
    /// <summary>
    /// Added after the barrel's place has become a canvas point, so the gap stays the same however
    /// near the camera is.
    /// </summary>
    private const float Height = 190;

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly TweenRootComponent _root = null!;

    private BarrelBomb? _barrel;
    private int _shown;

    private Image Ring { get; set; } = null!; // both are set by the template
    private Label Number { get; set; } = null!;

    private static Template<FuseClock> Template { get; } = new(nameof(FuseClock), b =>
    {
        var clock = b.New<RectTransform>(nameof(FuseClock)).Sized(128, 128).Object.Add<FuseClock>();
        var disc = b.Picture(clock, Pictures.Ui("round"), 128).CenteredAt(Align.MiddleCenter);
        clock.Ring = b.Ring(disc, 152);
        clock.Number = b.Label(disc, TextStyle.On(Ink.OnRed, 84), "", 100, 100).CenteredAt(Align.MiddleCenter, 0, 2);
        return clock;
    });

    public static void ShowOver(BarrelBomb barrel)
    {
        var clock = Template.Create();
        clock._barrel = barrel;
        clock.Transform.SetParent(clock._root.DefaultRoot, keepWorld: false);
    }

    protected override void OnLateUpdate()
    {
        if (!_barrel.IsAlive() || _barrel.SecondsLeft is not (> 0 and var left))
        {
            Object.Destroy();
            return;
        }

        Ring.FillAmount = left / BarrelBomb.FuseSeconds;
        // Rounded up, so 2.1 seconds show as 3 and the last 0.4 as 1. It is never 0 here, so
        // _shown can start at 0 and the first number still gets written.
        Show((int)MathF.Ceiling(left));
        var place = UIUtils.WorldToCanvasPointAnchoredCenter(_barrel.Transform.Position, _cameraController.GetCamera(),
            _root.DefaultRoot.Rect.Size);
        ((RectTransform)Transform).AnchoredPosition = place + new Vector2(0, Height);
    }

    private void Show(int seconds)
    {
        if (_shown == seconds) return;
        _shown = seconds;
        Number.Text = seconds.ToString(CultureInfo.InvariantCulture);
    }
}
