using System.Collections;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Map.TimerItems;

/// <summary>It stays for a while, and its bubble says for how long. Then it goes, and what was in it, too.</summary>
public sealed class TimerMapItemBehaviour : MapItemBehaviour, ITimerSubscriber
{
    [Inject] private readonly TimerMapItemInteractionHandler _timerMapItemInteractionHandler = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly TimerMapItemManager _timerMapItemManager = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly ILoadingScreen _loadingScreen = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly GuidePictures _pictures = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject(Optional = true)] private readonly TimelessIsland? _timelessIsland = null;

    private TimerIdentifier _timerIdentifier = null!; // set by Init
    private bool _isShown;

    public int DestroyTimeInSeconds { get; set; } = 100;

    public override void Init()
    {
        if (_timelessIsland != null) return;
        var id = MapItem.Definition.Id!;
        var key = _mapLoadManager.GetActiveMap()!.IsEventMap ? TimerMapItemManager.TIMER_MAP_ITEM_TIMER_CLIENT_KEY_PREFIX + id : id;
        _timerIdentifier = new(TimerMapItemManager.TIMER_MAP_ITEM_TIMER_GROUP_KEY, key);
        _timerMapItemManager.TryAddTimerIdentifierToManagerList(id, _timerIdentifier);
        IsInitialized = true;
        if (!_metaManager.IsHiddenByStory(MapItem.Definition)) Appear();
    }

    public override void Dispose()
    {
        if (!IsInitialized) return;
        base.Dispose();
        Disappear();
    }

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        _timerMapItemManager.TryRemoveTimerMapItemTimer(identifier.KeyName);
        StartRoutine(GoAway());
    }

    /// <summary>The story may show it later, and take it away again.</summary>
    protected override void OnEnable()
    {
        if (IsInitialized) Appear();
    }

    protected override void OnDisable()
    {
        if (IsInitialized) Disappear();
    }

    private void Appear()
    {
        if (_isShown) return;
        _isShown = true;
        SetTimers();
        if (!_timerManager.IsTimerExist(_timerIdentifier)) return; // it ran out while nobody saw it
        _timerMapItemInteractionHandler.ShowTimerInteractionUI(MapItem, (int)_timerManager.GetSecondsToFinish(_timerIdentifier));

        // Whoever was on the island when it came is shown where it is.
        if (_loadingScreen.IsLoadingComplete() && !_expeditionManager.IsChangingExpedition()) _pictures.PlaceSignpost(MapItem.Definition);
    }

    private void Disappear()
    {
        if (!_isShown) return;
        _isShown = false;
        _timerManager.UnbindTimer(_timerIdentifier); // it goes on
        _timerMapItemInteractionHandler.Alive()?.Remove(MapItem);
        _pictures.RemoveSignpost(MapItem.Definition);
    }

    private void SetTimers()
    {
        if (!TryBindTimer()) _timerManager.StartTimer(this, _timerIdentifier, DestroyTimeInSeconds, isRepeating: false);
        if (_timerManager.IsTimerExist(_timerIdentifier)) _timerMapItemManager.TryAddTimerMapItemTimer(_timerIdentifier.KeyName);
    }

    /// <summary>True if it runs already, since an earlier visit.</summary>
    private bool TryBindTimer()
    {
        if (!_timerManager.IsTimerExist(_timerIdentifier)) return false;
        _timerManager.BindTimer(this, _timerIdentifier);
        return true;
    }

    /// <summary>A frame later: it may just be appearing. What waits to be cleared would stay, but these open at the tap.</summary>
    private IEnumerator GoAway()
    {
        yield return null;
        if (!IsInitialized || _mapLoadManager.GetActiveMap() is not { } map || _mapItemRemoveManager.IsMapItemInQueue(MapItem)) yield break;
        map.MapItemsController.AddToRemoveListOrTrigger(RemoveAction);
    }

    private void RemoveAction()
    {
        if (!IsInitialized) return;
        _timerMapItemInteractionHandler.ClearWithHideAnimation(MapItem);
        _mapItemRemoveManager.RemoveMapItemWithNoAction(MapItem);
    }
}
