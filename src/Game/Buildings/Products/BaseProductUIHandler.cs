using System.Collections;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Products;

/// <summary>The calls over one kind of building. They are out of sight while a window is open.</summary>
public abstract class BaseProductUIHandler : Component
{
    /// <summary>Under counters and windows, over the map.</summary>
    private const int CanvasOrder = -9;
    private const double SecondsToReturn = 3;

    private static readonly Template<Canvas> Layer = new("ProductBubbles", b =>
    {
        var canvas = b.New<Canvas>("ProductBubbles");
        (canvas.Order, canvas.HangsOverWorld) = (CanvasOrder, true);
        return canvas;
    });

    [Inject] protected readonly MapLoadManager MapLoadManager = null!;
    [Inject] protected readonly ICameraController CameraController = null!;
    [Inject] protected readonly PopupManager PopupManager = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;
    [Inject] private readonly CallsOverItems _callsOverItems = null!;

    /// <summary>Of the rows that hang elsewhere: their place on the screen, the way from there, and until when they may stay.</summary>
    private readonly Dictionary<MapItem, (Vector2 Place, Vector2 Way, double Until)> _madeWay = [];

    /// <summary>In the order in which they came: the first hangs at the right.</summary>
    protected Dictionary<MapItem, List<BaseProductUI>> ProductUIs { get; } = [];

    /// <summary>All of them hang in here. Made by itself, unless somebody gives one.</summary>
    public RectTransform? ProductUIRoot { get; set; }
    public float DistanceBetween { get; set; } = 118;

    /// <summary>While it holds a key, none is seen.</summary>
    public StringLockBin CollectUIVisibilityLock => _callsOverItems.HideLockBin;

    /// <summary>Hangs up what this item calls for now.</summary>
    public abstract void AddProductUIsOfMapItem(MapItem mapItem);

    public void AddProductUI(MapItem mapItem, BaseProductUI productUI)
    {
        var known = ProductUIs.GetOrCreate(mapItem);
        known.Add(productUI);
        LineUp(known);
    }

    /// <summary>Also after its last call is gone: the row stays.</summary>
    public bool HasProductUI(MapItem mapItem) => ProductUIs.ContainsKey(mapItem);
    public bool HasProductUI<T>(MapItem mapItem) where T : BaseProductUI => GetProductUIs<T>(mapItem).Count > 0;

    public T? GetProductUI<T>(MapItem mapItem, Func<T, bool> predicate) where T : BaseProductUI =>
        GetProductUIs<T>(mapItem).FirstOrDefault(predicate);

    /// <summary>A new list.</summary>
    public List<T> GetProductUIs<T>(MapItem mapItem) where T : BaseProductUI =>
        [.. ProductUIs.GetValueOrDefault(mapItem)?.OfType<T>().Where(IsHanging) ?? []];

    public void ClearProductUIsOfMapItem(MapItem mapItem)
    {
        if (!ProductUIs.TryGetValue(mapItem, out var known)) return;
        foreach (var productUI in known) productUI.Alive()?.Object.Destroy();
        known.Clear();
    }

    public virtual void RefreshAllProductUIsOfMapItem(MapItemDefinition mapItemDefinition)
    {
        if (FindMapItem(mapItemDefinition) is not { } mapItem) return;
        ClearProductUIsOfMapItem(mapItem);
        AddProductUIsOfMapItem(mapItem);
    }

    /// <summary>Hangs up everything anew.</summary>
    public void CheckAll()
    {
        Clear();
        foreach (var mapItem in MapLoadManager.GetActiveMap()?.MapItemsController.GetAllMapItems() ?? []) AddProductUIsOfMapItem(mapItem);
    }

    public void Clear()
    {
        foreach (var mapItem in ProductUIs.Keys) ClearProductUIsOfMapItem(mapItem);
        ProductUIs.Clear();
        _madeWay.Clear();
    }

    /// <summary>The place in the world over which an item's calls hang.</summary>
    public virtual Vector3 GetAnchoredPosition(MapItem mapItem) => mapItem.GetUIAnchorPosition();

    /// <summary>From the middle of the root.</summary>
    public Vector2 GetUISpacePosition(Vector3 position) =>
        UIUtils.WorldToCanvasPointAnchoredCenter(position, CameraController.GetCamera(), ProductUIRoot!.Rect.Size);

    public virtual void SetCollectUIsVisibility(bool isVisible)
    {
        if (ProductUIRoot is not { } root) return;
        if (!root.Object.ActiveInHierarchy)
            foreach (var row in ProductUIs.Values) LineUp(row);
        root.Object.SetActive(isVisible && !CollectUIVisibilityLock.IsLocked());
    }

    public virtual void OnPopupStateChanged(PopupStateChangeSignal signal) => SetCollectUIsVisibility(signal.PopupData == null);

    /// <summary>
    /// It has been answered. The others hang still as long as they are seen: the player may be about to tap the next one.
    /// </summary>
    protected void TakeProductUI(MapItem mapItem, BaseProductUI productUI)
    {
        productUI.Object.SetActive(false);
        productUI.Object.Destroy();
        if (ProductUIRoot!.Object.ActiveInHierarchy) PointDown(ProductUIs[mapItem]);
        else LineUp(ProductUIs[mapItem]);
    }

    /// <summary>None: it stands on another island.</summary>
    protected MapItem? FindMapItem(MapItemDefinition mapItemDefinition) => mapItemDefinition.MapIndex == MapLoadManager.GetActiveMapIndex()
        ? MapLoadManager.GetActiveMap()?.MapItemsController.Find(mapItemDefinition)
        : null;

    protected override void OnCreate()
    {
        ProductUIRoot ??= Layer.Create(Transform).RectTransform;
        _callsOverItems.Add(HeightOver, IsAnyIn);
    }

    protected override void OnStart() => StartRoutine(ShowWhenReady());

    protected override void OnEnable()
    {
        Listen<MainSceneReadySignal>(CheckAll);
        Listen<ExpeditionChangedSignal>(CheckAll);
        Listen<PopupStateChangeSignal>(OnPopupStateChanged);
        Listen<MapUnloadingStartedSignal>(Clear);
        CollectUIVisibilityLock.AddLockChangedListener(OnLockChanged);
    }

    protected override void OnDisable() => CollectUIVisibilityLock.RemoveLockChangedListener(OnLockChanged);

    protected override void OnLateUpdate()
    {
        if (ProductUIs.Count == 0 || !ProductUIRoot!.Object.ActiveInHierarchy) return;
        foreach (var (mapItem, productUIs) in ProductUIs)
        {
            if (productUIs.Find(IsHanging) is not { } first || !mapItem.IsValidObj()) continue;
            var top = GetUISpacePosition(GetAnchoredPosition(mapItem));
            var body = top.Y - GetUISpacePosition(mapItem.GetRectCenterWorldPosition()).Y;
            var (canvas, scale) = (ProductUIRoot.Rect.Size, first.GetXScale());
            var (width, height) = (productUIs.Count * DistanceBetween * scale, GoodsCall.HeightOverPlace * scale);
            var middle = BelowCounters.Hang(top, canvas, height, body);
            var extent = new Rect(middle.X - (width / 2), middle.Y, width, height);
            var way = FindWayOff(mapItem, middle, extent, canvas);
            // What would only peep out behind a quest stays away
            middle += way == Vector2.Zero && !_hudRoom.IsFree(extent, canvas) ? canvas * 2 : way;
            for (var i = 0; i < productUIs.Count; i++) Place(productUIs[i], middle, PlaceOf(i, productUIs.Count));
        }
    }

    /// <summary>
    /// A row that has made way for a panel doesn't go back as soon as that closes: the player may be about to tap it. If the view moves, it
    /// needn't wait.
    /// </summary>
    private Vector2 FindWayOff(MapItem mapItem, Vector2 place, Rect extent, Vector2 canvas)
    {
        var way = _hudRoom.FindWayOff(extent, canvas);
        if (way != Vector2.Zero) _madeWay[mapItem] = (place, way, Time.UnscaledNow + SecondsToReturn);
        else if (_madeWay.TryGetValue(mapItem, out var last))
        {
            if (last.Place == place && Time.UnscaledNow < last.Until && _hudRoom.IsFree(extent.MovedBy(last.Way), canvas)) return last.Way;
            _madeWay.Remove(mapItem);
        }

        return way;
    }

    private float HeightOver(MapItem mapItem) =>
        ProductUIs.GetValueOrDefault(mapItem)?.Find(IsHanging) is { } first ? GoodsCall.HeightOverPlace * first.GetXScale() : 0;

    private bool IsAnyIn(Rect area)
    {
        if (!ProductUIRoot!.Object.ActiveInHierarchy) return false;
        foreach (var row in ProductUIs.Values)
        {
            foreach (var call in row)
            {
                if (!IsHanging(call)) continue;
                var (foot, width) = (call.RectTransform.AnchoredPosition, DistanceBetween * call.GetXScale());
                if (area.Overlaps(new(foot.X - (width / 2), foot.Y, width, GoodsCall.HeightOverPlace * call.GetXScale()))) return true;
            }
        }

        return false;
    }

    private void OnLockChanged(bool isLocked) => SetCollectUIsVisibility(!PopupManager.IsAnyPopupOpen());

    /// <summary>Steps to the right of the middle.</summary>
    private static float PlaceOf(int index, int count) => ((count - 1) / 2f) - index;

    private static bool IsHanging(BaseProductUI productUI) => productUI.IsAlive() && productUI.Object.ActiveSelf;

    private void LineUp(List<BaseProductUI> row)
    {
        row.RemoveAll(static productUI => !IsHanging(productUI));
        PointDown(row);
    }

    /// <summary>One tail for all, in the middle.</summary>
    private void PointDown(List<BaseProductUI> row)
    {
        var hanging = row.FindAll(IsHanging);
        var middle = (hanging.Count - 1) / 2;
        for (var i = 0; i < hanging.Count; i++) hanging[i].Tail?.Object.SetActive(i == middle);
        if (hanging.Count == 0 || hanging[middle].Tail is not { } tail) return;
        var hasGap = hanging.Count < row.Count;
        tail.AnchoredPosition = new(hasGap ? 0 : -PlaceOf(middle, hanging.Count) * DistanceBetween, tail.AnchoredPosition.Y);
    }

    private void Place(BaseProductUI productUI, Vector2 middle, float place)
    {
        if (!IsHanging(productUI)) return;
        productUI.Transform.LocalPosition = MapConstants.InfoUIDepthPosition;
        productUI.RectTransform.AnchoredPosition = middle + new Vector2(place * DistanceBetween * productUI.GetXScale(), 0);
    }

    private IEnumerator ShowWhenReady()
    {
        while (!PopupManager.IsReady()) yield return null;
        SetCollectUIsVisibility(!PopupManager.IsAnyPopupOpen());
    }
}
