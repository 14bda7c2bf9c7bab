using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Orders;

namespace BrindleCove.Game.Merge.Events;

/// <summary>A stage that is finished at the table opens its crates when the player has taken its gifts, so that both are seen.</summary>
public sealed class MergeCascadeSignalManager : Manager
{
    [Inject] private readonly MiniGameManager _miniGameManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private bool _hasStageEnded;

    protected override bool IsUseAssetLoader => false;

    /// <summary>Of all stages that have ended.</summary>
    public void OnGiftsTaken()
    {
        if (!_hasStageEnded) return;
        _hasStageEnded = false;
        StartRoutine(TellAfterPopups());
    }

    protected override IEnumerator InitializeManager()
    {
        Listen<CascadeMultipleProgressEndedSignal>(() => _hasStageEnded |= _miniGameManager.IsMiniGameActive);
        SetManagerReady();
        yield break;
    }

    private IEnumerator TellAfterPopups()
    {
        while (_popupManager.IsAnyPopupOpen()) yield return null;
        _signalBus.Fire<MergeCascadeRefreshSignal>();
    }
}
