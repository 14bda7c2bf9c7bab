using BrindleCove.Game.Buffs;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>The bubbles on the screen, one for an item at most, and the one that has the player's attention.</summary>
public sealed class ItemBubbles : Component
{
    private const float HideSeconds = 0.2f;

    /// <summary>Of the camera's size, in units: smaller changes move no bubble, and with smaller steps in a frame the view rests.</summary>
    private const float SmallestZoom = 0.1f;
    private const float SmallestStep = 0.01f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly BubblePlaces _bubblePlaces = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly MapMaterialReferences _mapMaterialReferences = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;
    [Inject] private readonly CallsOverItems _callsOverItems = null!;

    private readonly OrderedDictionary<MapItem, BasicMapItemInteractionUI> _interactionUIsByMapItem = []; // as they came
    private float _lastZoom;
    private float _zoomOfSides;

    public RectTransform CanvasRT { get; set; } = null!; // set by whoever builds the scene
    public MapItem? FocusedMapItem { get; private set; }
    public BasicMapItemInteractionUI? FocusedBubble { get; private set; }
    public bool IsAny => _interactionUIsByMapItem.Count > 0;

    /// <summary>But for what the mouse has found: that goes as soon as the mouse does.</summary>
    public bool IsAnySeen
    {
        get
        {
            foreach (var bubble in _interactionUIsByMapItem.Values)
                if (bubble.IsSeen && bubble.MapItem != Found) return true;
            return false;
        }
    }

    /// <summary>The player has found it with the mouse. It needn't come before what they see as well, and may click next.</summary>
    public MapItem? Found { get; set; }

    /// <summary>Off while a window is open or something else is played over the island: bubbles exist, but aren't seen.</summary>
    public bool IsShown { get; private set; } = true;

    public BasicMapItemInteractionUI? BubbleOf(MapItem mapItem) => _interactionUIsByMapItem.GetValueOrDefault(mapItem);

    public void AddMarkedItems(List<MapItem> into, MapItem? except)
    {
        if (!IsShown) return;
        foreach (var bubble in _interactionUIsByMapItem.Values)
            if (bubble.MapItem != except) into.Add(bubble.MapItem);
    }

    /// <summary>So many lie ready, made below the canvas: they need the services of this scene.</summary>
    public void PreparePool(int count)
    {
        if (BubbleTemplates.Bubble.HasPool) return;
        BubbleTemplates.Bubble.PreparePool(keepAcrossScenes: false);
        foreach (var bubble in Enumerable.Range(0, count).Select(_ => BubbleTemplates.Bubble.Spawn(CanvasRT)).ToList())
            BubbleTemplates.Bubble.Despawn(bubble);
    }

    /// <summary>The one that is there already, or a new one. None for an item that can't be cleared.</summary>
    public BasicMapItemInteractionUI? SpawnInteractionUI(MapItem mapItem, bool isFocused)
    {
        if (BubbleOf(mapItem) is { } known) return known;
        if (_mapItemInfoManager.GetInfo(mapItem.Definition) is not { } info) return null;
        var bubble = BubbleTemplates.Bubble.Spawn(CanvasRT);
        bubble.Object.SetActive(IsShown);
        bubble.Init(mapItem, info, _mapItemRemoveManager);
        ChooseSide(bubble);
        if (MathF.Abs(_cameraController.GetCamera().OrthographicSize - _zoomOfSides) >= SmallestZoom) _zoomOfSides = 0; // on its way
        _interactionUIsByMapItem.Add(mapItem, bubble);
        Anchor(bubble);
        bubble.ChangeState(isFocused ? VisualState.Focused : VisualState.Unfocused);
        if (isFocused) OutlineFocused(mapItem);
        return bubble;
    }

    /// <summary>Only for an item that has a bubble.</summary>
    public void Focus(MapItem mapItem)
    {
        if (!mapItem.IsThere || BubbleOf(mapItem) is not { } bubble) return;
        OutlineFocused(mapItem);
        bubble.ChangeState(VisualState.Focused);
        SetFocus(mapItem, bubble);
    }

    public void SetFocus(MapItem mapItem, BasicMapItemInteractionUI bubble)
    {
        (FocusedMapItem, FocusedBubble) = (mapItem, bubble);
        bubble.Transform.MoveToFront();
    }

    public void FocusFirst()
    {
        if (IsAny) Focus(_interactionUIsByMapItem.GetAt(0).Key);
    }

    public void ChangeFocus(MapItem mapItem)
    {
        ClearFocus();
        ChangeAll(VisualState.Unfocused);
        Focus(mapItem);
    }

    public void ClearFocus()
    {
        FocusedBubble.Alive()?.Transform.MoveToBack();
        var former = FocusedMapItem;
        (FocusedMapItem, FocusedBubble) = (null, null);
        if (former == null) return;
        if (former.IsValidObj()) former.RefreshView();
        _signalBus.Fire(new BasicMapItemUnfocusedSignal(former));
    }

    public void ChangeAll(VisualState state)
    {
        foreach (var bubble in _interactionUIsByMapItem.Values) bubble.ChangeState(state);
    }

    /// <summary>
    /// For those that come up without a click. What the player can't pay is told all the same, and so is everything to fingers: they can't
    /// rest on a thing.
    /// </summary>
    public void ShowPrices(PriceSight sight, IMapItemRequirementChecker requirements)
    {
        if (!Input.HasMouse) return;
        foreach (var bubble in _interactionUIsByMapItem.Values)
            if (requirements.IsRequirementReady(bubble.MapItem.Definition)) bubble.ShowPrice(sight);
    }

    /// <summary>Those of chests take much room.</summary>
    public void FoldChests()
    {
        if (FocusedMapItem?.Definition.ItemType.IsSpecialChest() == true) ClearFocus();
        foreach (var bubble in _interactionUIsByMapItem.Values)
            if (bubble.MapItem.Definition.ItemType.IsSpecialChest()) bubble.ChangeState(VisualState.Minimized);
    }

    public void Remove(MapItem mapItem)
    {
        if (mapItem == FocusedMapItem) ClearFocus();
        if (BubbleOf(mapItem) is not { } bubble) return;
        _interactionUIsByMapItem.Remove(mapItem);
        BubbleTemplates.Bubble.Despawn(bubble);
    }

    public void RemoveAllBut(IReadOnlyCollection<MapItem> mapItems) => ClearInteractions(bubble => !mapItems.Contains(bubble.MapItem));
    public void RemoveAll() => ClearInteractions(_ => true);

    /// <summary>Of those nothing is seen but an outline.</summary>
    public void RemoveUnseen() => ClearInteractions(bubble => bubble.Sight == PriceSight.None);

    /// <summary>They shrink first.</summary>
    public void ClearAllWithHideAnimation()
    {
        ClearFocus();
        foreach (var bubble in _interactionUIsByMapItem.Values)
        {
            Tween.Kill(bubble.Transform);
            bubble.Transform.ScaleTo(0, HideSeconds).On(bubble.Transform).OnComplete(() => BubbleTemplates.Bubble.Despawn(bubble));
        }

        _interactionUIsByMapItem.Clear();
    }

    public void Show(bool isShown)
    {
        IsShown = isShown;
        foreach (var bubble in _interactionUIsByMapItem.Values) bubble.Object.SetActive(isShown);
        if (FocusedMapItem is not { } item || !item.IsValidObj()) return;
        if (isShown) OutlineFocused(item);
        else item.RefreshView();
    }

    /// <summary>It needs no price to be seen.</summary>
    public void Outline(MapItem mapItem)
    {
        mapItem.Mark(_mapMaterialReferences.OutlineSpriteMaterial, isInFront: mapItem != Found);
        _mapSortingManager.LastMarked = mapItem;
    }

    protected override void OnCreate()
    {
        Listen<BuffAddedSignal>(RefreshPrices);
        Listen<BuffRemovedSignal>(RefreshPrices);
        _callsOverItems.HideLockBin.AddLockChangedListener(isLocked =>
        {
            if (CanvasRT.Alive()?.Object.Get<Canvas>() is { } canvas) canvas.Enabled = !isLocked;
        });
    }

    protected override void OnLateUpdate()
    {
        if (!IsShown) return;
        FollowZoom();
        foreach (var bubble in _interactionUIsByMapItem.Values) Anchor(bubble);
        foreach (var bubble in _interactionUIsByMapItem.Values) bubble.Object.SetActive(!IsCovered(bubble));
    }

    /// <summary>From farther away a bubble covers more of the island. It changes its side when the view has come to rest.</summary>
    private void FollowZoom()
    {
        var zoom = _cameraController.GetCamera().OrthographicSize;
        var isResting = MathF.Abs(zoom - _lastZoom) < SmallestStep;
        _lastZoom = zoom;
        if (!isResting || MathF.Abs(zoom - _zoomOfSides) < SmallestZoom) return;
        _zoomOfSides = zoom;
        foreach (var bubble in _interactionUIsByMapItem.Values) ChooseSide(bubble);
    }

    private void ChooseSide(BasicMapItemInteractionUI bubble) =>
        bubble.HangsLow = _bubblePlaces.CoversBuilding(bubble.MapItem, CanvasRT.Rect.Size, bubble.Size);

    /// <summary>Of two proposals that hang over each other one is enough, and the price that the player looks at hangs alone.</summary>
    private bool IsCovered(BasicMapItemInteractionUI bubble)
    {
        if (bubble == FocusedBubble) return false;
        if (FocusedBubble is { } focused && focused.Overlaps(bubble)) return true;
        foreach (var former in _interactionUIsByMapItem.Values)
        {
            if (former == bubble) return false;
            if (former.Object.ActiveSelf && former.Overlaps(bubble)) return true;
        }

        return false;
    }

    private void ClearInteractions(Func<BasicMapItemInteractionUI, bool> which)
    {
        foreach (var bubble in _interactionUIsByMapItem.Values.Where(which).ToList()) Remove(bubble.MapItem);
    }

    private void RefreshPrices()
    {
        foreach (var bubble in _interactionUIsByMapItem.Values) bubble.RefreshEnergy(_mapItemRemoveManager);
    }

    /// <summary>As long as a window is open, what it outlines counts.</summary>
    private void OutlineFocused(MapItem mapItem)
    {
        if (!IsShown) return;
        Outline(mapItem);
        _signalBus.Fire(new BasicMapItemFocusedSignal(mapItem));
    }

    private void Anchor(BasicMapItemInteractionUI bubble)
    {
        if (!bubble.MapItem.IsThere) return;
        var (item, canvas, size) = (bubble.MapItem, CanvasRT.Rect.Size, bubble.Size);
        var below = _bubblePlaces.FindBelow(item, canvas, size, bubble.HangsLow);
        var place = below ?? _bubblePlaces.Find(item, canvas, size);
        bubble.PutAt(place + FindWayOffButtons(place, size, canvas, below != null), below != null);
    }

    private Vector2 FindWayOffButtons(Vector2 tail, Vector2 size, Vector2 canvas, bool isBelow)
    {
        var corner = tail + new Vector2(size.X / -2, isBelow ? -BubbleFace.TailHeight - size.Y : BubbleFace.TailHeight);
        return _hudRoom.FindWayOff(new(corner.X, corner.Y, size.X, size.Y), canvas);
    }
}
