using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>A furnace: how much it still wants for its prize, and what it eats. While it rests it can be woken.</summary>
public sealed class ZoomedFurnacePopup : LockablePopup<ZoomedFurnacePopupData>
{
    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private (Vector3 Place, float Zoom)? _previousView;

    public override float BlockerTransparency => 0;
    public override bool CanFreezeCamera => false;

    public ZoomedFurnaceAddProgressState AddProgressState { get; set; } = null!; // all are set by the template
    public FurnaceCooldownState CooldownState { get; set; } = null!;
    public FurnaceIngredientSelectArea IngredientSelectArea { get; set; } = null!;
    public Label HintText { get; set; } = null!;

    /// <summary>What is let go in here goes in.</summary>
    public BuildingDropZone DropZone { get; set; } = null!;

    public MapItem MapItem => Data.MapItem;

    /// <summary>It gives no prize until it has rested.</summary>
    public bool IsResting => _furnaceManager.IsPrizeTimerExist(Building.MapIndex, Building.Id!);

    /// <summary>Shows the prize, and afterwards whatever the furnace does then.</summary>
    public void ShowRewardScreen(FurnacePrizeProgressionCompletedSignal won)
    {
        this.Frame().Window.Object.SetActive(false);
        PopupManager.Show(new FurnaceRewardPopupData(won.EarnedPrizeType, won.EarnedRewards, Building.ItemSubType) { Callback = ReturnFromReward });
        _signalBus.Fire(new FurnaceRewardStateShownSignal());
    }

    public override void OnClose()
    {
        if (IsClosing) return;
        base.OnClose();
        DropZone.Shine(false);
        _hudController.RemoveHideLockFromAll(Object.Name);
        _hudController.SetHudLayerToPrevious();
        Data.Callback?.Invoke();
        if (_previousView is { } view)
        {
            _cameraController.UnlockMove(Object.Name);
            if (!IsDestroying) _cameraController.ReturnTo(view);
        }
        _signalBus.Fire(new FurnacePopupClosedSignal());
    }

    protected override void OnStart()
    {
        _hudController.AddHideLockToOthers(Object.Name, HudAreaType.Energy, HudAreaType.Coin, HudAreaType.Gem, HudAreaType.Level);
        _hudController.SetHudLayerInFrontOfPopups();
        if (!MapItem.IsValidObj())
        {
            PopupManager.Hide(this);
            return;
        }

        _previousView = _cameraController.NoteView();
        _cameraController.LockMove(Object.Name);
        _cameraController.ShowBuildingAt(MapItem, BuildingDropZone.Middle);
        _furnaceManager.CheckInitial(Building);
        this.Frame().Title.Text = _localizationManager.GetLocalizedString(_furnaceManager.GetFurnaceBuildingInfo(Building.ItemSubType).TranslationKey);
        DropZone.Init(MapItem);
        AddProgressState.Init(this);
        CooldownState.Init(this);
        IngredientSelectArea.Init(this);
        ShowHomeScreen();
        Listen<FurnacePrizeCooldownFinishedSignal>(ShowHomeScreen);
        LogManager.LogAction(LogConstants.FURNACE_POPUP_OPEN, 0);
        _signalBus.Fire(new FurnacePopupShownSignal());
    }

    private MapItemDefinition Building => MapItem.Definition;

    private void ShowHomeScreen()
    {
        var isResting = IsResting;
        AddProgressState.Object.SetActive(!isResting);
        CooldownState.Object.SetActive(isResting);
        if (!isResting) AddProgressState.Refresh();
        HintText.Text = _localizationManager.GetLocalizedString($"furnace.{(isResting ? "soon" : "feed")}.{Building.ItemSubType}");
        IngredientSelectArea.Refresh();
    }

    private void ReturnFromReward()
    {
        if (!this.IsAlive() || IsClosing) return;
        CloseLockBin.Reset();
        var limit = _furnaceManager.GetFurnaceBuildingInfo(Building.ItemSubType).ProductLimit;
        if (limit > 0 && _furnaceManager.GetFurnaceModel(Building)!.ProductCounter >= limit) PopupManager.Hide(this);
        else
        {
            this.Frame().Window.Object.SetActive(true);
            ShowHomeScreen();
        }
        _signalBus.Fire(new FurnaceRewardStateHideSignal());
    }
}
