using System.Collections;
using BrindleCove.Framework.Core.SceneObjects;
using BrindleCove.Framework.Core.Stability;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Ui.Popups;

/// <summary>
/// Opens and closes every popup, at once or when its turn in the queue comes. Queued popups are shown one at a time, while
/// none is open and nobody locks the queue. A popup goes by the name in its data, usually that of its class. The generic
/// forms find only those that bear the name of the class.
/// </summary>
public sealed class PopupManager : Service
{
    /// <summary>A popup's animator plays the one as it comes into sight, and the other as it leaves.</summary>
    public const string EnterState = "Popup_Enter";
    public const string ExitState = "Popup_Exit";

    private readonly List<BasePopup> _activePopups = [];
    private readonly PopupsAside _aside = new();
    private readonly PopupQueue _popupQueue = new();
    private readonly PopupQueue _unaskedQueue = new();
    private readonly PopupCanvas _canvas = new();
    private readonly Surprises _surprises = new();

    [Inject] private Container _container = null!;
    [Inject] private PopupTemplateManager _popupTemplateManager = null!;
    [Inject] private SignalBus _signalBus = null!;

    private PopupMaker? _maker;
    private PopupBlockers? _blockers;
    private ClickBehind? _clickBehind;

    /// <summary>When the last one went, another was to come, and whoever saw that in the queue still makes room for it.</summary>
    private bool _isNextAwaited;

    /// <summary>It takes no touches yet.</summary>
    private BasePopup? _arriving;

    /// <summary>The popup on top, also while it leaves.</summary>
    public BasePopup? CurrentPopup { get; private set; }

    /// <summary>The last one that was opened and isn't closing.</summary>
    public BasePopup? Uppermost => _activePopups.Count > 0 ? _activePopups[^1] : null;

    /// <inheritdoc cref="PopupsAside.Last"/>
    public BasePopup? Aside => _aside.Last;
    public Transform? DefaultCanvas => _canvas.Canvas;
    public Transform? DefaultContainer => _canvas.Container;
    public ClickInside ClickInside { get; } = new();

    /// <summary>False while the popup on top has just come by itself: a key wasn't meant for it.</summary>
    public bool HeedsKeys => _surprises.HeedsKeys;

    /// <summary>Something lies over all popups. The player can't click them, and no key is meant for them.</summary>
    public static bool IsCovered => LoadingPanel.IsLoadingActive || Scenes.First<ScreenCover>() != null;
    internal bool IsDisposed { get; private set; }

    private PopupMaker Maker => _maker ??= new PopupMaker(this, _popupTemplateManager, _container);
    private PopupBlockers Blockers => _blockers ??= new PopupBlockers(this, _popupTemplateManager);
    private ClickBehind ClickBehind => _clickBehind ??= new ClickBehind(this, _popupTemplateManager);

    public override IReadOnlyList<IService?> GetDependencies() => [_popupTemplateManager];

    /// <summary>Shows a popup over those that are open. One that is open already is given back unchanged.</summary>
    /// <returns>None, with a line in the log, if it can't be shown.</returns>
    public BasePopup? Show(BasePopupData popupData)
    {
        if (IsDisposed) return PopupMaker.Refuse("Trying to show popup after manager is disposed. Check Details!", popupData);
        if (GetActivePopup(popupData.Name) is { IsClosing: false } open)
        {
            App.Log(LogKind.Error, "Popup already open. -> " + popupData.Name);
            return open;
        }

        if (DefaultContainer is not { } container) return PopupMaker.Refuse(
            "Cannot find DefaultContainer to show popup. Popup is disposed. Check Details!", popupData, withScene: true);
        if (Maker.Make(popupData, container) is not { } popup) return null;
        if (popup.StandsAside) return ShowAside(popup);

        _activePopups.Add(popup);
        CurrentPopup = popup;
        _surprises.Judge(popup);
        Blockers.DimBehind(popup);
        EventSystem.Select(null); // or the Enter key would belong to something behind it
        popup.PlayShowAnimation(seconds => StartShow(popup, seconds), () => EndShow(popup), EnterState);
        TellTop(popup);
        return popup;
    }

    public T? Show<T>() where T : BasePopup => Show<T>(new PopupData(typeof(T).Name));
    public T? Show<T>(BasePopupData popupData) where T : BasePopup => (T?)Show(popupData);

    /// <summary>Shows the popup when its turn comes; see <see cref="PopupQueueOrders"/>.</summary>
    public void Queue(BasePopupData popupData)
    {
        if (popupData.ComesUnasked || !_popupQueue.IsOpen || !_popupQueue.IsEmpty)
            _popupTemplateManager.LoadTemplateAsync(popupData.TemplateName);
        (popupData.ComesUnasked ? _unaskedQueue : _popupQueue).Insert(popupData);
        ProcessQueue();
    }

    public void Queue<T>(BasePopupData popupData) where T : BasePopup => Queue(popupData);

    public void Hide(BasePopup? popup)
    {
        if (!popup.IsAlive() || popup.IsClosing)
        {
            App.Log(LogKind.Error, "Popup is not visible.");
            return;
        }

        if (popup.HasBegun) Close(popup);
        else StartRoutine(CloseWhenBegun(popup));
    }

    public void Hide<T>() where T : BasePopup => Hide(GetActivePopup<T>());

    public void HideActivePopup()
    {
        if (_activePopups.Count > 0) Hide(CurrentPopup);
    }

    public void HideActivePopups()
    {
        foreach (var popup in _activePopups.ToArray()) popup.CloseIfOpen(); // one may take others along
    }

    /// <summary>Also one that stands aside.</summary>
    public BasePopup? GetActivePopup(string name) => _activePopups.FindNamed(name) ?? _aside.Find(name);

    /// <summary>The one that was opened over this one, if it is still open.</summary>
    public BasePopup? FindNextAbove(BasePopup popup)
    {
        var place = _activePopups.IndexOf(popup) + 1;
        return place > 0 && place < _activePopups.Count ? _activePopups[place] : null;
    }

    public T? GetActivePopup<T>() where T : BasePopup => GetActivePopup(typeof(T).Name) as T;
    public bool IsOpen(string name) => GetActivePopup(name) != null;
    public bool IsOpen<T>() where T : BasePopup => IsOpen(typeof(T).Name);
    public bool IsAnyOtherPopupOpen(string name) => _activePopups.Exists(popup => popup.IsAlive() && popup.Object.Name != name);
    public bool IsAnyOtherPopupOpen<T>() where T : BasePopup => IsAnyOtherPopupOpen(typeof(T).Name);
    public bool IsAnyPopupOpen() => CurrentPopup.IsAlive();

    /// <inheritdoc cref="BrcBasePopup.HidesCounters"/>
    public bool HidesCounters => _activePopups.Exists(popup => popup is BrcBasePopup { HidesCounters: true });

    /// <summary>While a window leaves, the player has clicked what lies behind it. It comes again when that is gone.</summary>
    public bool IsClickBehindDue => ClickBehind.IsClickDue;

    /// <summary>The player has a moment: shows one of those that nobody has asked for, unless others are open or due.</summary>
    /// <param name="withTreats">False: gifts and invitations go on waiting.</param>
    public void ShowNextUnasked(bool withTreats = true)
    {
        if (_activePopups.Count > 0 || _popupQueue is not { IsEmpty: true, IsOpen: true } || _unaskedQueue.IsEmpty) return;
        if (_unaskedQueue.TakeNext(data => withTreats || !data.IsTreat) is { } next) Show(next);
    }

    /// <summary>Now the player asks for what has waited until they have a moment.</summary>
    /// <returns>False: nothing of that name waits so.</returns>
    public bool CallIn(string name)
    {
        if (!_unaskedQueue.TryTake(name, out var popupData)) return false;
        popupData.IsCalledIn = true;
        _popupQueue.Insert(popupData);
        ProcessQueue();
        return true;
    }

    /// <summary>Also among those that nobody has asked for.</summary>
    public bool IsInQueue(string name) => _popupQueue.Contains(name) || _unaskedQueue.Contains(name);
    public bool IsInQueue<T>() where T : BasePopup => IsInQueue(typeof(T).Name);

    /// <summary>None is open, or only one that leaves, and one waits. What is queued while the last one leaves comes at once.</summary>
    public bool IsNextDue => _activePopups.Count == 0 && _popupQueue.IsOpen && !IsQueueEmpty();

    /// <summary>None is due. Those that nobody has asked for may still wait, and so may one until a card of its kind has left.</summary>
    public bool IsQueueEmpty() => _popupQueue.IsEmpty || !_popupQueue.HasNext(_aside.HasRoomFor); // no delegate while nothing waits

    /// <summary>How many the player has to close until they are alone again.</summary>
    public int GetPopupCount() => _activePopups.Count + _popupQueue.Count + _unaskedQueue.Count;
    public string GetQueuedPopupNames() => $"{_popupQueue.Names}, unasked {_unaskedQueue.Names}";

    public void ClearQueue()
    {
        _popupQueue.Clear();
        _unaskedQueue.Clear();
        TellIfNoneComes();
    }

    public void RemoveAllPopupTypeFromQueue(string name)
    {
        _popupQueue.Remove(name);
        _unaskedQueue.Remove(name);
        TellIfNoneComes();
    }

    public void RemoveAllPopupTypeFromQueue<T>() where T : BasePopup => RemoveAllPopupTypeFromQueue(typeof(T).Name);

    /// <summary>Holds queued popups back until the key is removed as often as it was added.</summary>
    public void AddQueueLock(string key) => _popupQueue.AddLock(key);

    public void RemoveQueueLock(string key)
    {
        _popupQueue.RemoveLock(key);
        ProcessQueue();
    }

    public void EnsureLoaded<T>() where T : BasePopup => _popupTemplateManager.LoadTemplateAsync(typeof(T).Name);

    /// <summary>
    /// The first click beside a window that nobody has asked for means what the player saw there before. It only heeds the next one, once
    /// they have paused.
    /// </summary>
    public void OnPointerDownToBlocker(PointerEvent e)
    {
        ClickBehind.Press(e.Position);
        if (CurrentPopup.Alive() is not { IsClosing: false } popup || Blockers.IsShielded) return;
        if (!_surprises.HeedsClickBeside(popup) || ClickInside.IsSecondAt(e.Position)) return;
        popup.OnOutsideClick();
        if (popup is { IsClosing: true, IsBlockerVisible: true, BlockerTransparency: > 0 }) ClickBehind.BeginFromVeil();
    }

    /// <summary>
    /// The player has clicked through something else, and may click once too often: what opens now waits until it is seen, and where they
    /// clicked last nothing hears them for a while, unless something else sees to that place.
    /// </summary>
    public void AwaitLateClicks(bool coversPlace = true)
    {
        _surprises.AwaitLateClicks();
        if (coversPlace) StartRoutine(ClickBehind.CatchLate());
    }

    public void UpdatePopupCanvas(bool isForce) => _canvas.Update(isForce);

    /// <summary>A popup was destroyed without being hidden: puts the stack in order.</summary>
    public void RestoreState()
    {
        _activePopups.RemoveAll(popup => !popup.IsAlive() || popup.IsClosing);
        if (_activePopups.Count > 0)
        {
            TellTop(_activePopups[^1]);
            Blockers.MoveDimBehind(_activePopups[^1]);
            if (_arriving is { IsClosing: true }) Blockers.RemoveShield(); // nobody else would, if the player was still to notice it
            return;
        }

        TellTop(null);
        Blockers.RemoveDim();
        Blockers.RemoveShield();
        if (!QuitHelper.GetInstance().IsQuitting) ProcessQueue();
    }

    public override void Dispose() => IsDisposed = true;

    protected override IEnumerator InitializeManager()
    {
        UpdatePopupCanvas(false);
        SetManagerReady();
        yield break;
    }

    protected override void OnUpdate()
    {
        ClickBehind.Follow();
        ClickInside.Follow();
        if (Input.KeyDown(Key.Enter) && EventSystem.Focused == null && CurrentPopup.Alive() is { } popup && this.Hears(popup))
            popup.OnEnterPressed();
    }

    /// <summary>Nobody is told: for the game nothing has opened.</summary>
    private BasePopup ShowAside(BasePopup popup)
    {
        _aside.Add(popup);
        popup.PlayShowAnimation(_ => { }, () => { }, EnterState);
        return popup;
    }

    private void EndAside(BasePopup popup)
    {
        if (IsDisposed) return;
        _aside.Remove(popup);
        ProcessQueue();
    }

    private void StartShow(BasePopup popup, float seconds)
    {
        _signalBus.Fire(new PopupShowStartedSignal(popup, seconds));
        _arriving = popup;
        Blockers.ShieldTouches(popup, true);
    }

    private void EndShow(BasePopup popup)
    {
        if (IsDisposed) return;
        if (popup.IsSurprise) StartRoutine(OpenWhenNoticed(popup));
        else OpenToTouches(popup);
        _signalBus.Fire(new PopupShowEndedSignal(popup));
    }

    /// <summary>A click that was on its way to something else must not answer a window that the player hasn't seen yet.</summary>
    private IEnumerator OpenWhenNoticed(BasePopup popup)
    {
        yield return Wait.RealSeconds(Surprises.SecondsToNotice);
        if (!popup.IsAlive() || popup.IsClosing || Uppermost != popup) yield break;
        _surprises.AwaitFirstClickBeside();
        OpenToTouches(popup);
    }

    /// <summary>Unless another one arrives over it.</summary>
    private void OpenToTouches(BasePopup popup)
    {
        if (_arriving != popup) return;
        _arriving = null;
        Blockers.ShieldTouches(popup, false);
    }

    /// <summary>
    /// What a window takes at its start, such as the counters and the camera, it gives back when it closes. The other way round it would
    /// keep all that for ever.
    /// </summary>
    private IEnumerator CloseWhenBegun(BasePopup popup)
    {
        _activePopups.Remove(popup);
        popup.IsLeaving = true;
        yield return null;
        if (!popup.IsAlive() || !popup.IsLeaving) yield break;
        popup.IsLeaving = false;
        Close(popup);
    }

    private void Close(BasePopup popup)
    {
        popup.OnClose();
        if (popup.StandsAside)
        {
            popup.PlayHideAnimation(_ => { }, () => EndAside(popup), ExitState);
            return;
        }

        _activePopups.Remove(popup);
        popup.PlayHideAnimation(seconds => StartHide(popup, seconds), () => EndHide(popup), ExitState);
    }

    private void StartHide(BasePopup popup, float seconds)
    {
        _signalBus.Fire(new PopupHideStartedSignal(popup, seconds));
        Blockers.ShieldTouches(popup, true);
        popup.GetOrAddComponent<CanvasGroup>().Interactable = false; // the shield doesn't cover what stands out of the window
        ClickBehind.Begin(popup);
    }

    private void EndHide(BasePopup popup)
    {
        if (IsDisposed) return;
        if (popup.IsAlive())
        {
            popup.Transform.SetParent(Transform);
            popup.Object.Destroy();
        }

        Blockers.RemoveShield();
        if (_arriving.Alive() is { IsClosing: false } arriving) Blockers.ShieldTouches(arriving, true);
        TellTop(Uppermost);
        if (Uppermost is { } next) Blockers.DimBehind(next);
        else Blockers.RemoveDim();

        _signalBus.Fire(new PopupHideEndedSignal(popup));
        if (popup.IsAlive()) popup.Object.DestroyNow(); // or it would answer what the next one of its kind is told
        StartRoutine(ClickBehind.CatchSecond());
        ProcessQueue();
        StartRoutine(ClickBehind.Repeat());
    }

    private void TellTop(BasePopup? popup)
    {
        // Without another popup the leaving one stays the current one: it counts as open until it is gone.
        if (popup != null) CurrentPopup = popup;
        _isNextAwaited = popup == null && !IsQueueEmpty();
        _signalBus.Fire(new PopupStateChangeSignal(popup?.Data));
        StabilityService.SetKeyValue("Popup", popup?.Data.TemplateName ?? "None", save: true);
    }

    // An entry that can't be shown has been logged, and neither it nor one that stands aside may keep others waiting.
    private void ProcessQueue()
    {
        while (IsNextDue && _popupQueue.TakeNext(_aside.HasRoomFor) is { } next) Show(next);
        TellIfNoneComes();
    }

    /// <summary>The next one stands aside, can't be shown, or isn't wanted any more.</summary>
    private void TellIfNoneComes()
    {
        if (_isNextAwaited && IsQueueEmpty() && _activePopups.Count == 0) TellTop(null);
    }
}
