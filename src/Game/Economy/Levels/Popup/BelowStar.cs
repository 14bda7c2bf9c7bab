using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>
/// Keeps a card at the star of the level. In a low window the counters are larger than all else, and what hangs on them with them. It
/// follows when the window changes.
/// </summary>
internal sealed class BelowStar : Component
{
    /// <summary>The star itself may hang elsewhere: in front of a window from which something flies to it.</summary>
    [Inject] private readonly HudController _counters = null!;

    private BasePopup _card = null!; // these three are set by Hang
    private Vector2 _place;
    private Vector2 _size;
    private float _fittedScale;

    /// <param name="card">As its template has made it.</param>
    /// <param name="star">None where there are no counters.</param>
    public static void Hang(BasePopup card, ExperienceArea? star)
    {
        if (star == null) return;
        var hook = card.Object.Add<BelowStar>();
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
