using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>
/// Keeps a card at the star of the level. In a low window the counters are larger than all else, and what hangs on them with them. It
/// follows when the window changes.
/// </summary>
internal sealed class BelowStar : Component
{
    private HudController _counters = null!; // all but the scale are set by Hang
    private BasePopup _card = null!;
    private Vector2 _place;
    private Vector2 _size;
    private float _fittedScale;

    /// <param name="card">As its template has made it.</param>
    /// <param name="counters">The star itself may hang elsewhere, in front of a window. None: nothing hangs there either.</param>
    public static void Hang(BasePopup card, HudController? counters)
    {
        if (counters == null) return;
        var hook = card.Object.Add<BelowStar>();
        hook._counters = counters;
        (hook._card, hook._place, hook._size) = (card, card.Rect().AnchoredPosition, card.Rect().SizeDelta);
        hook.Fit();
    }

    protected override void OnUpdate()
    {
        if (!_card.IsClosing && _counters.Transform.LocalScale.X != _fittedScale) Fit();
    }

    private void Fit()
    {
        _fittedScale = _counters.Transform.LocalScale.X;
        (_card.Rect().AnchoredPosition, _card.Rect().SizeDelta) = (_place * _fittedScale, _size * _fittedScale);
        _card.Body.At(Align.UpperLeft).Sized(_size.X, _size.Y).LocalScale = new(_fittedScale);
    }
}
