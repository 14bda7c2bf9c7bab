using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Orders;

namespace BrindleCove.Game.Merge.Events;

/// <summary>Crates open only after the player has taken the gifts of the stage.</summary>
public sealed class MergeCascadeSignalManager : Manager
{
    [Inject] private readonly MiniGameManager _miniGameManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private CascadeMultipleProgressEndedSignal? _ended;

    protected override bool IsUseAssetLoader => false;

    /// <summary>Of all stages that have ended.</summary>
    public void OnGiftsTaken()
    {
        if (_ended is not { } signal) return;
        _ended = null;
        StartRoutine(TellAfterPopups(signal));
    }

    protected override IEnumerator InitializeManager()
    {
        Listen<CascadeMultipleProgressEndedSignal>(OnStagesEnded);
        SetManagerReady();
        yield break;
    }

    private void OnStagesEnded(CascadeMultipleProgressEndedSignal signal)
    {
        if (_miniGameManager.IsMiniGameActive) _ended = signal;
    }

    private IEnumerator TellAfterPopups(CascadeMultipleProgressEndedSignal signal)
    {
        while (_popupManager.IsAnyPopupOpen()) yield return null;
        _signalBus.Fire(new MergeCascadeRefreshSignal(signal));
    }
}
