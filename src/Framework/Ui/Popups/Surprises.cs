namespace BrindleCove.Framework.Ui.Popups;

/// <summary>
/// Keeps clicks and keys from windows that the player couldn't foresee: at first they mean what was there before. Nobody has seen such a
/// window yet when it comes.
/// </summary>
internal sealed class Surprises
{
    public const float SecondsToNotice = 0.5f;

    /// <summary>Whoever clicks faster still means what lay there before the window came.</summary>
    private const float SecondsBetweenClicksBeside = 1;

    /// <summary>A key that is pressed earlier means what was there.</summary>
    private const float SecondsToSee = 0.8f;

    /// <summary>What opens so soon after something that was clicked through was never asked for by the last click.</summary>
    private const double SecondsOfLateClicks = 1;

    private double _heedsClicksBesideAt;
    private double _heedsKeysAt;
    private double _lateClicksUntil;

    /// <summary>False while the popup on top has just come by itself.</summary>
    public bool HeedsKeys => Time.UnscaledNow >= _heedsKeysAt;

    /// <summary>A popup comes.</summary>
    public void Judge(BasePopup popup)
    {
        popup.IsSurprise = popup.ComesByItself || Time.UnscaledNow < _lateClicksUntil;
        _heedsKeysAt = popup.IsSurprise ? Time.UnscaledNow + SecondsToSee : 0;
    }

    /// <summary>
    /// The player has noticed it. The first click beside it still means something else, and it heeds the next after a pause.
    /// </summary>
    public void AwaitFirstClickBeside() => _heedsClicksBesideAt = double.PositiveInfinity;

    /// <summary>A click beside the popup is meant for it.</summary>
    public bool HeedsClickBeside(BasePopup popup)
    {
        if (!popup.IsSurprise || popup.HeedsFirstClickBeside || Time.UnscaledNow >= _heedsClicksBesideAt) return true;
        _heedsClicksBesideAt = Time.UnscaledNow + SecondsBetweenClicksBeside;
        return false;
    }

    /// <summary>The player has clicked through something else, and may click once too often.</summary>
    public void AwaitLateClicks() => _lateClicksUntil = Time.UnscaledNow + SecondsOfLateClicks;
}
