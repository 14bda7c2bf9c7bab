using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Detail;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>Something to feed a furnace with: tapped, held, or dragged to it.</summary>
public sealed class FurnaceIngredientItem : Component, IPointerDown
{
    private const float GreyAlpha = 0.6f;
    private const float FlySeconds = 0.3f;
    private const float ArrivalScale = 0.33f;

    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private BaseFurnacePopup _popup = null!; // both are set by Init
    private FurnaceIngredientInfo _ingredientInfo = null!;

    public SceneObject OpenGround { get; set; } = null!; // these are set by the template
    public SceneObject ClosedGround { get; set; } = null!;
    public Image ResourceImage { get; set; } = null!;
    public Label CountText { get; set; } = null!;
    public Label ProgressText { get; set; } = null!;
    public Button HintButton { get; set; } = null!;
    public QuestMark QuestMark { get; set; } = null!;
    public ButtonHoldHandler IngredientItemButtonHoldHandler { get; set; } = null!;
    public DraggableItemComponent DraggableItem { get; set; } = null!;

    /// <summary>
    /// While it holds a key, the thing can neither be tapped nor dragged. For lessons that allow one thing at a time; the present one
    /// allows all.
    /// </summary>
    public StringLockBin InteractionLockBin { get; } = new();

    /// <summary>
    /// There is some of it, and the furnace would take it. A prize that is won waits for the player first, and a window that leaves
    /// couldn't show one any more.
    /// </summary>
    public bool CanUse =>
        Held > 0 && !_popup.IsClosing && !_popup.IsResting && !_popup.IsPrizeWaiting && !InteractionLockBin.IsLocked();

    public void Init(BaseFurnacePopup popup, FurnaceIngredientInfo ingredient)
    {
        (_popup, _ingredientInfo) = (popup, ingredient);
        Object.Name = NameOf(ingredient.Type);
        _inventoryInfoProvider.SetIcon(ResourceImage, ingredient.Type);
        ProgressText.Text = "+" + ingredient.ProgressAmount.ToString(CultureInfo.InvariantCulture);
        IngredientItemButtonHoldHandler.SetCallback(OnIngredientButtonClicked);
        HintButton.Clicked.Add(OnHintButtonClick);
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        (DraggableItem.CanvasRT, DraggableItem.DraggableItemRoot, DraggableItem.IsUI) = (popup.Rect(), popup.Transform, true);
        DraggableItem.Init(new()
        {
            CanDrag = () => CanUse,
            OnBeginDrag = BeginDrag,
            OnCancelCollect = EndDrag,
            OnDraggableItemInstantiated = copy => copy.Get<DraggableItem>()!.Init(_ingredientInfo.Type),
        });
    }

    /// <summary>By which it is found in the open window.</summary>
    public static string NameOf(int food) => string.Create(CultureInfo.InvariantCulture, $"Food_{food}");

    /// <summary>Each furnace takes its food with a sound of its own.</summary>
    public static string SoundOf(string furnaceType) => "furnaceFeed_" + furnaceType;

    public FurnaceIngredientInfo GetIngredientInfo() => _ingredientInfo;

    public void Refresh()
    {
        var isOpen = Held > 0 && !_popup.IsResting;
        OpenGround.SetActive(isOpen);
        ClosedGround.SetActive(!isOpen);
        ResourceImage.ShowGrey(!isOpen, GreyAlpha);
        CountText.Text = Held.ToString(CultureInfo.InvariantCulture);
        ProgressText.Style = ProgressText.Style.Colored(isOpen ? Ink.Enough : Ink.Hint);
        HintButton.Object.SetActive(IsHintButtonAvailable);
        QuestMark.Refresh(isOpen ? [new(ExchangeType.ResourceItem, _ingredientInfo.Type, 1)] : []);
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (_popup.IsResting) _tooltip.AnimateShow(FurnaceTexts.Resting(Furnace.ItemSubType));
        else if (Held < 1) _tooltip.AnimateShow("ui.popup.furnace.v2.missingingredients");
    }

    /// <summary>A tap, or again and again while the finger stays.</summary>
    public void OnIngredientButtonClicked()
    {
        if (CanUse && !DraggableItem.IsDragging) Use(ResourceImage.Transform.Position);
    }

    private MapItemDefinition Furnace => _popup.MapItem.Definition;
    private int Held => _inventoryManager.GetValue(ExchangeType.ResourceItem, _ingredientInfo.Type);

    private bool IsHintButtonAvailable => Held < 1 && !_popup.IsResting && !_popup.IsPrizeWaiting
        && !MapTypeHelper.IsEventMap(Furnace.MapIndex); // what is wanted there comes only as a reward

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal.Type == ExchangeType.ResourceItem) Refresh();
    }

    private void BeginDrag()
    {
        IngredientItemButtonHoldHandler.ResetButton();
        ResourceImage.Object.SetActive(false);
        _popup.ShineDragArea(true);
        _signalBus.Fire(new FurnaceIngredientDragStartedSignal());
    }

    private void EndDrag(SceneObject? copy, Action clear)
    {
        _popup.ShineDragArea(false);
        if (CanUse && DraggableItem.IsPointInRT(DraggableItem.LastPosition, _popup.DragArea))
        {
            var place = copy!.Transform.Position;
            clear();
            ResetDragImage();
            Use(place);
            _signalBus.Fire(new FurnaceIngredientDragSuccessfulSignal());
            return;
        }
        copy.AnimateMoveBackSelection(ResourceImage.Transform.Position, () =>
        {
            clear();
            ResetDragImage();
        });
        _signalBus.Fire(new FurnaceIngredientDragFailedSignal());
    }

    private void ResetDragImage()
    {
        if (ResourceImage.IsAlive()) ResourceImage.Object.SetActive(true);
    }

    private void Use(Vector3 from)
    {
        if (!_furnaceManager.UseIngredient(Furnace, _ingredientInfo)) return;
        var thrown = Products.Popup.DraggableItem.Template.Create(_popup.Transform);
        thrown.Init(_ingredientInfo.Type);
        thrown.Transform.Position = from;
        thrown.Transform.ScaleTo(ArrivalScale, FlySeconds);
        thrown.Transform.MoveTo(_popup.HomeScreen.AddProgressState.GetIngredientTweenTarget(), FlySeconds).OnComplete(() =>
        {
            _soundManager.PlaySoundIfExists(SoundOf(Furnace.ItemSubType));
            thrown.Object.Destroy();
            _popup.PlayIngredientConsumedEffect();
            _signalBus.Fire(new FurnaceIngredientTweenEndedSignal());
        });
    }

    private void OnHintButtonClick()
    {
        if (_popup.TryHide()) _taskHintHelper.ShowResourceItem(_ingredientInfo.Type, wanted: 1);
    }
}
