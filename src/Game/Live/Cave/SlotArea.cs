/*
 * Shows a dock button on event maps that queues the cave popup, with the remaining time of the
 * cave's cascade and the number of tokens. Begin reads the tokens once and then listens: map,
 * level and cascade signals refresh the look, while inventory signals lead through the tween to
 * ShowTokens. The shown number may lag behind the real one while it counts, and GetLook uses the
 * shown one.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Popup;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Live.Cave;

/// <summary>On event islands the cave is far away; there a button leads to it.</summary>
public sealed class SlotArea : DockButton
{
    private const float UPDATE_SCORE_DURATION = 1.5f;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly CascadeManager _cascadeManager = null!;
    [Inject] private readonly CascadeInfoManager _cascadeInfoManager = null!;
    [Inject] private readonly ISlotManager _slotManager = null!;

    private Tweener? _updateScoreTween;
    private int _shownTokens;

    /// <summary>If the cascades have failed, the cave only goes without its song.</summary>
    protected override bool IsReady => _popupManager.IsReady() && _mapLoadManager.IsReady() && _slotManager.IsReady()
        && _cascadeManager.ServiceState.IsTerminalState();

    protected override DockLook? GetLook()
    {
        if (_mapLoadManager.GetActiveMap() is not { IsEventMap: true } || !_slotManager.IsSlotAvailable()) return null;
        var song = _cascadeManager.GetActiveCascadeProgressModelByFeature(CascadeFeatureConstants.CASCADE_SLOT_FEATURE);
        // Without an active cascade, or with no time left, 0 is passed on instead of an end time;
        // the button itself stays.
        var left = song == null ? 0 : _cascadeInfoManager.GetTrackRemainingTime(song.CascadeId, song.TrackId);
        return DockLook.Now(left > 0 ? Timestamp.GetServerTimeInSeconds() + left : 0) with { Stock = _shownTokens };
    }

    protected override void Open() => _popupManager.QueueOnce(new SlotPopupData(null));

    protected override void Begin()
    {
        // Read before listening, so the first count starts from the real stock and not from 0.
        _shownTokens = _slotManager.GetTokens();
        Listen<MapLoadingCompletedSignal>(RefreshView);
        Listen<LevelChangedSignal>(RefreshView);
        Listen<CascadeStatusSignal>(CascadeStatusCheck);
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal is { Type: ExchangeType.Score, SubType: ScoreType.SlotToken }) PlayTokenAmountTween(signal.Current);
        });
    }

    private void CascadeStatusCheck(CascadeStatusSignal signal)
    {
        if (signal.FeatureType == CascadeFeatureConstants.CASCADE_SLOT_FEATURE) RefreshView();
    }

    /// <summary>New tokens are counted one by one; the last one is gone at once.</summary>
    private void PlayTokenAmountTween(int tokens)
    {
        // Two tweens would write the same number in turn. The new one goes on from wherever the
        // old one stopped, as _shownTokens holds the last number shown.
        _updateScoreTween?.Kill();
        if (tokens == 0 || !IsOn) ShowTokens(tokens);
        else _updateScoreTween = Tween.Value(_shownTokens, tokens, UPDATE_SCORE_DURATION, ShowTokens).Eased(Ease.Linear).On(this);
    }

    private void ShowTokens(int tokens)
    {
        // The tween can report the same number many times; only a change goes further.
        if (tokens == _shownTokens) return;
        // From 3 to 4 only the stock is counted on, but from 0 to 1 or from 1 to 0 the whole look
        // is refreshed. It must be worked out before _shownTokens is overwritten.
        var isCounting = _shownTokens > 0 && tokens > 0;
        _shownTokens = tokens;
        if (isCounting) CountStock(tokens);
        else RefreshView();
    }
}
