using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Storage.Popup;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>
/// Tells the player that his storage holds more when something else than he has made it larger, such as a wind. What he pays for has a window
/// of its own, and what lasts since an earlier day is no news.
/// </summary>
public sealed class StorageNews : Service
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IInventoryStageManager _stageManager = null!;

    private int _stage;
    private bool _isPlaying;

    public override IReadOnlyList<IService?> GetDependencies() => [_popupManager, _stageManager];

    protected override IEnumerator InitializeManager()
    {
        _stage = _stageManager.CurrentStage;
        _signalBus.Subscribe<MainSceneVisibleSignal>(() => _isPlaying = true);
        _signalBus.Subscribe<InventoryCapacityUpdatedSignal>(OnCapacityUpdated);
        SetManagerReady();
        yield break;
    }

    private void OnCapacityUpdated(InventoryCapacityUpdatedSignal signal)
    {
        var isUpgrade = _stage != _stageManager.CurrentStage;
        _stage = _stageManager.CurrentStage;
        if (_isPlaying && !isUpgrade && signal.NewCapacity > signal.OldCapacity)
            _popupManager.Queue(new InventoryUpgradedRewardData(signal.NewCapacity) { ComesUnasked = true });
    }
}
