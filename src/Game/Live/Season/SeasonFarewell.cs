using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Season.Popup;

namespace BrindleCove.Game.Live.Season;

/// <summary>
/// Says goodbye to a season and hands over what was left of its gifts. Whoever was away for long, or has never looked at that season, just
/// has them.
/// </summary>
public sealed class SeasonFarewell
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly RewardSettler _rewardSettler = null!;
    [Inject] private readonly IComebackManager _comebackManager = null!;

    private GoldPassFinishPopupData? _unsaid;
    private bool _isKnown;
    private bool _isPlayerThere;

    /// <param name="theme">How it looked.</param>
    /// <param name="left">Promised already. Without gifts there is nothing to say.</param>
    /// <param name="isKnown">The player has looked at it.</param>
    public void Say(GoldPassThemeData? theme, IReadOnlyList<PromisedReward> left, bool isKnown)
    {
        if (left.Count == 0) return;
        if (_unsaid is { } before) _rewardSettler.Settle(before.Promises); // a clock that was put right ends two seasons in one start

        // Whoever opens the new season doesn't expect it either.
        (_unsaid, _isKnown) = (new(theme, left) { ComesUnasked = true, ComesByItself = true }, isKnown);
        if (_isPlayerThere) CheckEventFinishPopup(skipRewardPopup: false);
    }

    /// <summary>The player can see windows from now on.</summary>
    public void CheckEventFinishPopupForAll()
    {
        _isPlayerThere = true;
        CheckEventFinishPopup(_comebackManager.IsIgnoreRewardPopups());
    }

    /// <summary>Whoever opens the new season hears first that the old one is over.</summary>
    /// <returns>False: there is nothing to say, or another window is open.</returns>
    public bool SayFirst() => !_popupManager.IsAnyPopupOpen() && _popupManager.CallIn(nameof(GoldPassFinishPopup));

    private void CheckEventFinishPopup(bool skipRewardPopup)
    {
        if (_unsaid is not { } farewell) return;
        _unsaid = null;
        if (!_isKnown || skipRewardPopup) _rewardSettler.Settle(farewell.Promises);
        else _popupManager.Queue(farewell);
    }
}
