using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards.Popup;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>The way to give the player something and to show it to them.</summary>
public sealed class RewardGiver
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly FestiveWindows _festiveWindows = null!;

    /// <summary>
    /// Books the rewards, so that they survive the end of the game, and queues the window from which they fly to their counters.
    /// Nothing happens without rewards.
    /// </summary>
    /// <param name="rewards">One card each.</param>
    /// <param name="reason">For the log: one of <c>LogConstants</c>.</param>
    /// <param name="title">The key of the window's title.</param>
    /// <param name="reasonItem">For the log: what caused it.</param>
    /// <param name="onClosed">Called when the player takes them.</param>
    /// <param name="extra">For the log: more about the cause.</param>
    /// <param name="window">A template with a picture of its own.</param>
    /// <param name="isAtOnce">The window opens above those that are open, in the place of waiting for them.</param>
    /// <param name="comesByItself">It can't wait, but the player's next click may be meant for something else.</param>
    /// <param name="comesUnasked">For nothing that the player has just done: the window waits until the player rests.</param>
    /// <param name="isFestive">For what was reached in passing: the window waits for its turn among <see cref="FestiveWindows"/>.</param>
    /// <returns>What the window brings.</returns>
    public IReadOnlyList<PromisedReward> Give(
        IReadOnlyList<ExchangeData> rewards, int reason, string title, int reasonItem = 0, Action? onClosed = null,
        IReadOnlyDictionary<string, object?>? extra = null, string window = nameof(RewardPopup), bool isAtOnce = false,
        bool comesByItself = false, bool comesUnasked = false, bool isFestive = false)
    {
        if (rewards.Count == 0) return [];
        var data = new RewardPopupData(window)
        {
            TranslationKey = title,
            Promises = comesUnasked || isFestive // it may wait until the game has ended, and comes at the next start then
                ? _exchangeManagerWrapper.Commit(rewards, reason, reasonItem, extra, title)
                : _exchangeManagerWrapper.HandleConditionalExchange(rewards, reason, reasonItem, extra: extra),
            Callback = onClosed,
            ComesByItself = comesByItself,
            ComesUnasked = comesUnasked,
        };
        if (isAtOnce) _popupManager.Show(data);
        else if (isFestive) _festiveWindows.Queue(data);
        else _popupManager.Queue(data);
        return data.Promises;
    }
}
