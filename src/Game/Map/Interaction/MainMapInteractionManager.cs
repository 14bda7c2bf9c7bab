/*
 * Follows one touch on the map from press to release and fires signals for what it turns out to
 * be: a tap, a hold or a touch on something locked. Track starts a touch, the drag methods advance
 * or drop it, the end methods judge it, and Clear forgets it. These share the active item, the
 * start time and two hold flags. MapTouch says whether the finger still counts as clicking, and
 * the lock bins, which other code fills through the getters, say what may be touched.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Map.Wildlife;

namespace BrindleCove.Game.Map.Interaction;

/// <inheritdoc cref="IMapInteractionManager"/>
public sealed class MainMapInteractionManager : Manager, IMapInteractionManager
{
    /// <summary>
    /// A hold begins after the first time and counts after the second, both measured from the
    /// press. HoldIndicator fills its ring in the difference, 0.7 - 0.2 = 0.5 seconds, so changing
    /// either one changes the ring as well.
    /// </summary>
    internal const float HOLD_DURATION_BEFORE = 0.2f;
    internal const float HOLD_DURATION = 0.7f;

    /// <summary>Under a tap: if it moves farther, the player was panning.</summary>
    internal const float CAMERA_MOVEMENT_THRESHOLD = 0.75f;

    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SettlingMap _settlingMap = null!;
    [Inject] private readonly MapTouch _mapTouch = null!;

    private readonly StringLockBin _allMapItemInteractionsLockBin = new();
    private readonly LockBin<MapItem> _mapItemInteractionsLockBin = new();
    private readonly LockBin<MapItem> _mapItemInteractionsReverseLockBin = new();
    private readonly StringLockBin _otherInteractionsLockBin = new();

    /// <summary>
    /// Null with a start time means that the touch began on the ground; null without one means that
    /// no touch is followed.
    /// </summary>
    private MapItem? _activeMapItem;
    private TouchTime? _start;
    /// <summary>
    /// The second flag is set only after the first. Between the two the hold is pending, and only
    /// then does Clear report it as canceled.
    /// </summary>
    private bool _holdStarted;
    private bool _holdFinished;

    public bool IsMapItemTouchAllowed { get; set; } = true;
    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [];

    public void OnMapItemTouchBegin(MapItem mapItem)
    {
        if (!CanBegin || _settlingMap.IsDeafFor(mapItem)) return;
        // A locked item is reported at the press and not tracked.
        if (IsMapItemLocked(mapItem)) _signalBus.Fire(new LockedMapItemTouchedSignal(mapItem));
        else Track(mapItem);
    }

    /// <summary>
    /// Each call takes one step at most, and a hold gets on only through these calls. With calls at
    /// 0.1, 0.3, 0.5 and 0.8 seconds, the second starts the hold and the last makes it count. Once
    /// dropped, a touch can't come back: the active item is null, so later drags only clear again
    /// and the release is ignored.
    /// </summary>
    public void OnMapItemTouchDrag(MapItem mapItem)
    {
        // Once the hold has begun the view may still move, but the finger may not drag it far until the hold counts.
        if (!IsInteractable || IsMapItemLocked(mapItem) || _activeMapItem != mapItem
            || (!_mapTouch.IsClick() && !_holdStarted) || (_mapTouch.IsPan && !_holdFinished))
        {
            Clear();
        }
        else if (!IsBrief && !_holdStarted)
        {
            _holdStarted = true;
            _soundManager.PlaySoundIfExists(IMapInteractionManager.DropSound);
            _signalBus.Fire(new MapItemHoldStartedSignal(mapItem));
        }
        else if (_start?.Passed > HOLD_DURATION && _holdStarted && !_holdFinished && !_otherInteractionsLockBin.IsLocked())
        {
            // The flag is set before the signal, so a popup that opens in answer no longer clears
            // the touch.
            _holdFinished = true;
            _signalBus.Fire(new MapItemHoldSuccessSignal(mapItem));
        }
    }

    public void OnMapItemTouchEnd(MapItem mapItem)
    {
        if (_activeMapItem != mapItem) return;
        if (!IsMapItemLocked(mapItem))
        {
            // What is held in place ends its hold without a tap, even if the finger has moved.
            // That case must stay before the click test, which would add a tap.
            if (!IsInteractable) mapItem.OnClick();
            else if (_holdFinished && mapItem.Definition.ItemType.IsHeldInPlace()) _signalBus.Fire(new MapItemHoldEndedSignal(mapItem));
            else if (_mapTouch.IsClick())
            {
                if (_holdFinished) _signalBus.Fire(new MapItemHoldEndedSignal(mapItem));
                // Let go at 0.5 seconds, the hold has started but doesn't count, so its cancel
                // goes out before the tap. After a finished hold this fires nothing.
                if (_holdStarted) Clear(); // it was only a slow click
                _soundManager.PlaySoundIfExists(IMapInteractionManager.TapSound);
                _signalBus.Fire(new MapItemTouchSuccessSignal(mapItem));
            }
        }
        else if (!_holdStarted && _mapTouch.IsClick()) _signalBus.Fire(new LockedMapItemTouchedSignal(mapItem)); // since it was pressed

        // Also cancels a pending hold if the finger moved away or the item was locked meanwhile.
        Clear();
    }

    public void OnGroundTouchBegin(GroundColliderType groundColliderType)
    {
        if (CanBegin && !_otherInteractionsLockBin.IsLocked()) Track(null);
    }

    /// <summary>
    /// Fires nothing itself. Clearing takes the start time away, so IsBrief is false at the release
    /// and the touch can't become a tap.
    /// </summary>
    public void OnGroundTouchDrag(GroundColliderType groundColliderType)
    {
        if (!IsInteractable || _otherInteractionsLockBin.IsLocked()) Clear();
    }

    public void OnGroundTouchEnd(GroundColliderType groundColliderType)
    {
        // Unlike anything that stands there, the ground takes no slow click: a hand that rests on it calls nobody.
        if (IsInteractable && !_otherInteractionsLockBin.IsLocked() && IsBrief && _mapTouch.IsClick())
        {
            _signalBus.Fire(new GroundTouchSuccessSignal(groundColliderType));
            _signalBus.Fire(new GroundTouchSuccessPostSignal(groundColliderType));
        }

        Clear();
    }

    public void OnStaticItemTouch(GroundColliderType groundColliderType)
    {
        // Scenery is answered in a single call and never tracked, so whatever was followed before
        // is dropped first.
        Clear();
        if (CanBegin && !_otherInteractionsLockBin.IsLocked())
            _signalBus.Fire(new StaticItemTouchSuccessSignal(groundColliderType));
    }

    public void OnWildLifeItemTouchBegin(WildLifeItem wildLifeItem)
    {
        // None of the lock bins is asked for animals, and a touch that is being followed stays as
        // it is.
        if (CanBegin) _signalBus.Fire(new WildLifeTouchSuccessSignal(wildLifeItem));
    }

    public bool IsMapItemLocked(MapItem? mapItem)
    {
        if (mapItem == null) return false;
        if (_allMapItemInteractionsLockBin.IsLocked() || _metaManager.HasMetaType(mapItem.Definition, MetaType.NotInteractable))
            return true;
        // While the reverse bin holds anything, the ordinary one isn't asked. With A in both bins,
        // A can be touched and B can't. The lock on all items and NotInteractable come before
        // either.
        return _mapItemInteractionsReverseLockBin.IsLocked()
            ? !_mapItemInteractionsReverseLockBin.ContainsLockHash(mapItem)
            : _mapItemInteractionsLockBin.ContainsLockHash(mapItem);
    }

    public StringLockBin GetAllMapItemInteractionsLockBin() => _allMapItemInteractionsLockBin;
    public LockBin<MapItem> GetMapItemInteractionsLockBin() => _mapItemInteractionsLockBin;
    public LockBin<MapItem> GetMapItemInteractionsReverseLockBin() => _mapItemInteractionsReverseLockBin;
    public StringLockBin GetOtherInteractionsLockBin() => _otherInteractionsLockBin;

    public bool IsPointerOverUIObject() => _inputWrapper.IsPointerOverUI();

    /// <summary>Forgets the touch, whatever it was about to become.</summary>
    public void Clear()
    {
        // The item is kept aside because the next line wipes it. The signal goes last, so a
        // listener that calls back in finds no touch and can't cancel twice.
        var canceled = _holdStarted && !_holdFinished ? _activeMapItem : null;
        (_activeMapItem, _start, _holdStarted, _holdFinished) = (null, null, false, false);
        if (canceled != null) _signalBus.Fire(new MapItemHoldCanceledSignal(canceled));
    }

    protected override IEnumerator InitializeManager()
    {
        Listen<PopupStateChangeSignal>(signal =>
        {
            // A finished hold survives the popup, so that its release can still be reported.
            if (signal.PopupData != null && !_holdFinished) Clear(); // the window covers what they touch
        });
        SetManagerReady();
        yield break;
    }

    /// <summary>A second finger means something else.</summary>
    private bool IsInteractable => IsMapItemTouchAllowed && _inputWrapper.IsSingleTouching();

    /// <summary>
    /// MapTouch must have heard of the press before this is asked, or it answers for the touch
    /// before. Late clicks fail here as well.
    /// </summary>
    private bool CanBegin => IsInteractable && _mapTouch.IsClick() && !IsPointerOverUIObject();

    /// <summary>The touch has lasted for no longer than a click.</summary>
    private bool IsBrief => _start?.IsClick(HOLD_DURATION_BEFORE) == true;

    private void Track(MapItem? mapItem)
    {
        // A hold left pending by an earlier touch is canceled before its item is overwritten.
        Clear();
        (_activeMapItem, _start) = (mapItem, TouchTime.Now);
    }
}
