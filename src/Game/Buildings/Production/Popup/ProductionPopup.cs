/*
 * Runs the window of a workshop: it binds the areas for recipes, ingredients, places and upgrade
 * to one building and keeps them up to date. OnStart notes and locks the camera, loads the
 * building through RefreshData, and then subscribes to signals that refresh only the areas they
 * touch. RefreshData can be called again to show another workshop in the same window. OnClose
 * gives back what OnStart took, the HUD first and then the camera.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>A workshop: its recipes at the right, its places at the foot, and the building itself free to be aimed at.</summary>
public sealed class ProductionPopup : LockablePopup<ProductionPopupData>
{
    private const float SlideSeconds = 0.25f;
    private const float NarrowShare = 0.88f;

    /// <summary>Wider than that, the window has its full size.</summary>
    private const float NarrowRatio = 1.6f;

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly GoodsFlights _goodsFlights = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ClickBeside _clickBeside = null!;

    /// <summary>
    /// Stays null if OnStart gave up early, which tells OnClose that the camera was never locked.
    /// </summary>
    private (Vector3 Place, float Zoom)? _previousView;

    public override bool IsBlockerVisible => false;
    public override bool CanFreezeCamera => false;

    // All are set by the template.
    public RectTransform Window { get; set; } = null!;
    public CanvasGroup WindowCanvas { get; set; } = null!;
    public Button CloseButton { get; set; } = null!;
    public ProductionPopupHeaderArea HeaderArea { get; set; } = null!;
    public ProductionPopupIngredientArea IngredientArea { get; set; } = null!;
    public ProductionPopupSelectArea SelectArea { get; set; } = null!;

    /// <summary>Recipes for several at once, once the workshop is good enough.</summary>
    public ProductionPopupSelectArea BuffedSelectArea { get; set; } = null!;
    public MultiplierSwitch MultiplierSwitch { get; set; } = null!;
    public ProductionPopupSlotArea SlotArea { get; set; } = null!;
    public ProductionPopupBuyIngredientsArea BuyIngredientsArea { get; set; } = null!;
    public ProductionUpgradeArea UpgradeArea { get; set; } = null!;
    public BuildingDropZone DragEndArea { get; set; } = null!;

    /// <summary>Makers get what the chosen recipe lacks.</summary>
    public StaffButton CheatGetResButton { get; set; } = null!;

    public MapItem MapItem { get; private set; } = null!; // both are set by RefreshData
    public ProductionBuildingInfo BuildingInfo { get; private set; } = null!;

    public MapItem GetMapItem() => MapItem;
    public ProductionBuildingInfo GetProductionBuildingInfo() => BuildingInfo;
    public Button GetUpgradeButton() => UpgradeArea.UpgradeButton;

    /// <summary>The recipes that are seen.</summary>
    public ProductionPopupSelectArea ActiveSelectArea => MultiplierSwitch.IsMultiplied ? BuffedSelectArea : SelectArea;

    /// <summary>Shows another workshop.</summary>
    public void RefreshData(MapItem mapItem)
    {
        // Set before all else, since Building and the areas below read it.
        MapItem = mapItem;
        BuildingInfo = _buildingInfoManager.GetProductionBuildingInfo(Building.ItemSubType);
        // The areas for recipes and places ask for the production model, so it has to exist before
        // they are filled.
        _productionManager.InitializeProductionModel(Building);
        _cameraController.ShowBesideWindow(MapItem);

        HeaderArea.Init(this);
        BuyIngredientsArea.Init(MapItem);
        // The first recipe is taken as the initial one, so a workshop needs at least one.
        IngredientArea.Init(MapItem, BuildingInfo.Recipes[0]);
        // Each workshop opens with recipes for one, whatever the previous one showed.
        MultiplierSwitch.SetMultiplied(false);
        ShowRecipes();
        SlotArea.Init(MapItem);
        UpgradeArea.Init(MapItem, BuildingInfo);
        DragEndArea.Init(MapItem);
    }

    /// <summary>Turns between recipes for one and for several.</summary>
    public void OnMultiplierRecipeButtonClicked()
    {
        MultiplierSwitch.SetMultiplied(!MultiplierSwitch.IsMultiplied);
        BuyIngredientsArea.AnimateHide();
        ActiveSelectArea.Refresh(); // it has heard of nothing while the other one was seen
        ActiveSelectArea.ShowSelected();
    }

    /// <summary>
    /// Fills the recipe lists again for the same building, unlike Refresh, which only updates the
    /// entries already there.
    /// </summary>
    internal void ListAnew()
    {
        if (_productionManager.GetProductionModel(Building) == null) return; // a maker jumps to another quest: the game begins anew
        ShowRecipes();
        SlotArea.Refresh(ProductionSlotAreaRefreshSource.LevelChanged); // one of them may have waited for it
        UpgradeArea.Refresh();
    }

    internal void Refresh(ProductionSlotAreaRefreshSource source)
    {
        // Only the recipes that are seen are updated; the hidden list catches up when the switch
        // is turned.
        SlotArea.Refresh(source);
        ActiveSelectArea.Refresh();
        IngredientArea.Refresh();
    }

    public void OnCloseButtonClicked()
    {
        // Logged only if the window really goes, as TryHide may refuse.
        if (TryHide()) LogManager.LogAction(LogConstants.PRODUCTION_UI_CLOSED_CROSS, 0);
    }

    public override void OnEscapePressed()
    {
        // Goes back one step at a time: the first press puts away the offer of ingredients, the
        // next asks the window to close.
        if (BuyIngredientsArea.IsShown) BuyIngredientsArea.AnimateHide();
        else RequestHide();
    }

    public override void OnOutsideClick()
    {
        OnEscapePressed();
        // The click reaches the map only if it closed the window. If it merely hid the
        // ingredients, or a lock kept the window open, it ends here.
        if (IsClosing) _clickBeside.Repeat(MapItem);
    }

    public override void PlayPopupOpenSound()
    {
        SoundManager.PlaySoundIfExists(MomentSounds.UnrollSound);
    }

    /// <summary>The window slides in from the right, the places from below.</summary>
    public override void PlayShowAnimation(Action<float> startCallback, Action endCallback, string animationName)
    {
        PlayPopupOpenSound();
        startCallback(SlideSeconds);
        FitScreen(); // it slides to where it is now
        var shelf = SlotArea.RectTransform;
        // The resting places are noted after fitting and before the shift below, for they are
        // where both slides must end. The window starts 240 to the right of its own, the shelf 200
        // beneath.
        var (window, board) = (Window.AnchoredPosition, shelf.AnchoredPosition);
        (Window.AnchoredPosition, shelf.AnchoredPosition) = (window + new Vector2(240, 0), board - new Vector2(0, 200));
        WindowCanvas.Alpha = 0;
        WindowCanvas.FadeTo(1, SlideSeconds);
        shelf.AnchorTo(board, SlideSeconds).Eased(Ease.OutSine);
        // The end is reported by the window's slide alone; fade and shelf last equally long.
        Window.AnchorTo(window, SlideSeconds).Eased(Ease.OutSine).OnComplete(endCallback);
    }

    public override void PlayHideAnimation(Action<float> startCallback, Action endCallback, string animationName)
    {
        PlayPopupCloseSound();
        startCallback(SlideSeconds / 2);
        // Leaves in half the time it came, 0.125 seconds, and only fades.
        WindowCanvas.FadeTo(0, SlideSeconds / 2).OnComplete(endCallback);
    }

    public override void OnClose()
    {
        base.OnClose();
        DragEndArea.Shine(false);
        // Done before the early return, because OnStart takes the HUD even when the building turns
        // out to be gone.
        _hudController.LeaveWindow(Object.Name);
        Data.Callback?.Invoke();
        // Without a noted view there is no lock to lift and nowhere to return to.
        if (_previousView is not { } view) return;
        _cameraController.UnlockMove(Object.Name);
        if (!IsDestroying) _cameraController.ReturnTo(view, staysThere: MapItem != Data.MapItem); // the arrows have led to another one
    }

    protected override void OnStart()
    {
        _hudController.ShowOverWindow(Object.Name, HudAreaType.Level, HudAreaType.Gem, HudAreaType.Coin);
        // The building may be gone by the time the window starts. Leaving here skips camera, areas
        // and listeners alike.
        if (!Data.MapItem.IsValidObj())
        {
            PopupManager.Hide(this);
            return;
        }

        // Must come before RefreshData, which moves the camera beside the window; noted later, the
        // view to return to would be that one.
        _previousView = _cameraController.NoteView(); // it may still be on its way back from another window
        _cameraController.Stop();
        _cameraController.LockMove(Object.Name);
        CloseButton.Clicked.Add(OnCloseButtonClicked);
        MultiplierSwitch.MultiplierRecipeButton.Clicked.Add(new SecondClick().LeftOutOf(OnMultiplierRecipeButtonClicked));
        CheatGetResButton.Init(CheatGetResources);
        // Comes before the listeners, whose handlers rely on MapItem and on filled areas.
        RefreshData(Data.MapItem);

        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        ListenHere<ProductionStartedSignal>(
            news => news.MapItemDefinition, _ => Refresh(ProductionSlotAreaRefreshSource.ProductionStarted));
        // Finished goods change neither stock nor recipes until they are claimed, so the places
        // alone are refreshed.
        ListenHere<ProductionCompletedSignal>(
            news => news.MapItemDefinition, _ => SlotArea.Refresh(ProductionSlotAreaRefreshSource.ProductionCompleted));
        ListenHere<ProductionClaimedSignal>(news => news.MapItemDefinition, OnClaimed);
        ListenHere<ProductionSlotAddedSignal>(
            news => news.MapItemDefinition, _ => SlotArea.Refresh(ProductionSlotAreaRefreshSource.ProductionSlotAdded));
        ListenHere<ProductionTimersUpdatedSignal>(
            news => news.MapItemDefinition, _ => SlotArea.Refresh(ProductionSlotAreaRefreshSource.ProductionTimersUpdated));
        ListenHere<BuildingUpgradedSignal>(news => news.MapItemDefinition, _ => OnUpgraded());
        Listen<BuffAddedSignal>(IngredientArea.Refresh); // the bank opens from here, and its pass makes workshops faster
        Listen<BuffRemovedSignal>(IngredientArea.Refresh);
        Listen<ProductionPopupDragStartedSignal>(EnableDragEndArea);
        Listen<ProductionPopupDragEndedSignal>(DisableDragEndArea);
        LogManager.LogAction(LogConstants.PRODUCTION_UI_OPEN, 0);
        _signalBus.Fire(new ProductionPopupShownSignal());
    }

    /// <summary>Enter fetches what is ready.</summary>
    protected override void OnUpdate() => AcceptButton = SlotArea.FirstClaimButton;

    protected override void OnSizeChanged()
    {
        // The size can change before a building is loaded, and a closing window should not pull
        // the camera back to itself.
        if (MapItem is null || IsClosing) return;
        FitScreen();
        _cameraController.ShowBesideWindow(MapItem);
    }

    private MapItemDefinition Building => MapItem.Definition;

    private void FitScreen()
    {
        var size = this.Rect().Rect.Size;
        // At 1920 by 1080 the limit is 1728, so the window is wide and keeps its full size. At
        // 1440 by 1080 it is narrow, sits in the lower corner and shrinks to 0.88.
        var isNarrow = size.X < size.Y * NarrowRatio;
        if (isNarrow) Window.At(Align.LowerRight, -60, 30);
        else Window.At(Align.MiddleRight, -60, -14);
        var share = isNarrow ? NarrowShare : 1;
        Window.LocalScale = new(share, share, 1);
        // The places get the width left beside the scaled window, less a margin. A window 800 wide
        // on a narrow screen of 1440 leaves 1440 - 704 - 120 = 616.
        SlotArea.SetRoom(size.X - (Window.Rect.Width * share) - (isNarrow ? 120 : 104));
    }

    private void CheatGetResources() => BuyIngredientsArea.CheatAddNeededResource(IngredientArea.Recipe);

    /// <summary>The building and the free places light up.</summary>
    private void EnableDragEndArea()
    {
        DragEndArea.Shine(true);
        SlotArea.SetInviting(true);
    }

    private void DisableDragEndArea()
    {
        DragEndArea.Shine(false);
        SlotArea.SetInviting(false);
    }

    /// <summary>What other workshops do changes nothing here.</summary>
    private void ListenHere<T>(Func<T, MapItemDefinition> where, Action<T> heard) => Listen<T>(news =>
    {
        // Building is read when the news arrives, not when listening begins, so the same listeners
        // serve the next workshop after RefreshData.
        if (where(news) == Building) heard(news);
    });

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        // Coins, gems and the like don't change what a recipe lacks, so they cause no refresh.
        if (signal.Type != ExchangeType.ResourceItem) return;
        ActiveSelectArea.Refresh();
        IngredientArea.Refresh();
        BuyIngredientsArea.Refresh();
    }

    /// <summary>Goods sail from the building, also those that made room for a new recipe.</summary>
    private void OnClaimed(ProductionClaimedSignal signal)
    {
        _goodsFlights.Gain(signal.ClaimedExchanges, MapItem.GetRectCenterWorldPosition());
        Refresh(ProductionSlotAreaRefreshSource.ProductionClaimed);
    }

    private void ShowRecipes()
    {
        // Both lists are filled, not just the one seen, since the count below needs the multiplied
        // one and a turn of the switch may show either.
        BuffedSelectArea.Init(MapItem, BuildingInfo, multiplied: true);
        SelectArea.Init(MapItem, BuildingInfo, multiplied: false);
        // The switch appears only if there are recipes for several and the building has stages
        // beyond zero.
        MultiplierSwitch.Object.SetActive(BuffedSelectArea.GetRecipeCount() > 0 && BuildingInfo.MaxStage > 0);
    }

    private void OnUpgraded()
    {
        ShowRecipes();
        Refresh(ProductionSlotAreaRefreshSource.BuildingUpgraded);
        // Keeps the window open and its header still until the celebration ends. The callback must
        // remove the same key, or the lock would stay.
        CloseLockBin.Add(nameof(UpgradeArea));
        HeaderArea.SetInteractable(false);
        UpgradeArea.Celebrate(() =>
        {
            CloseLockBin.Remove(nameof(UpgradeArea));
            HeaderArea.SetInteractable(true);
        });
    }
}

/// <summary>One or several at a time.</summary>
public sealed class MultiplierSwitch : Component
{
    private const float SlideSeconds = 0.2f;

    public Button MultiplierRecipeButton { get; set; } = null!; // these are set by the template
    public RectTransform Knob { get; set; } = null!;

    /// <summary>Of the knob, for one at a time.</summary>
    public float FirstPosition { get; set; }

    /// <summary>For several.</summary>
    public float LastPosition { get; set; }
    public SceneObject SingleRecipes { get; set; } = null!;
    public SceneObject MultipliedRecipes { get; set; } = null!;
    public bool IsMultiplied { get; private set; }

    /// <summary>
    /// Sets the state, shows the matching group and slides the knob. Calling it with the present
    /// value is harmless, as RefreshData does for each workshop.
    /// </summary>
    public void SetMultiplied(bool isMultiplied)
    {
        IsMultiplied = isMultiplied;
        SingleRecipes.SetActive(!isMultiplied);
        MultipliedRecipes.SetActive(isMultiplied);
        // A slide still under way is stopped first, so that two quick turns don't pull the knob
        // both ways.
        Tween.Kill(Knob);
        Knob.AnchorTo(new(isMultiplied ? LastPosition : FirstPosition, Knob.AnchoredPosition.Y), SlideSeconds);
    }
}
