using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud.Areas;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>Cards that hang on the star of the level.</summary>
internal static class StarCards
{
    /// <summary>In a low window the counters are larger than all else, and what hangs on them with them.</summary>
    /// <param name="card">As its template has made it.</param>
    /// <param name="star">None where there are no counters.</param>
    public static void FitStar(this BasePopup card, ExperienceArea? star)
    {
        var (place, size, scale) = (card.Rect(), card.Rect().SizeDelta, star?.Transform.Parent!.LocalScale.X ?? 1);
        (place.AnchoredPosition, place.SizeDelta) = (place.AnchoredPosition * scale, size * scale);
        card.Body.At(Align.UpperLeft).Sized(size.X, size.Y).LocalScale = new(scale);
    }
}
