using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>Keeps promises, and saves that they were kept.</summary>
public sealed class RewardSettler
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public void Settle(IReadOnlyList<PromisedReward> promises)
    {
        promises.KeepAll();
        _dataManager.SyncData(false);
    }

    /// <summary>The player doesn't want to see that window any more. If it still waits, what it was to bring comes without it.</summary>
    public void SettleUnseen(string window, IReadOnlyList<PromisedReward> promises)
    {
        if (!_popupManager.IsInQueue(window)) return;
        _popupManager.RemoveAllPopupTypeFromQueue(window);
        Settle(promises);
    }
}
