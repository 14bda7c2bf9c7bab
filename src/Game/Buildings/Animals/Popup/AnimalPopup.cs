using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Animals.Popup;

/// <summary>What can be done with the animals of a house, and who may still move in.</summary>
public sealed class AnimalPopup : MapItemPopup
{
    private const float Zoom = 0;

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly CoveringTrees _coveringTrees = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;

    /// <summary>Whoever clicks an animal or its call twice out of habit means what it gives, and not that it is fed.</summary>
    private readonly SecondClick _clickOnAnimal = new();
    private AnimalBuildingSlot? _served;
    private AnimalBuildingSlot _animalBuildingSlot = null!; // both are set by OnStart
    private AnimalBuildingInfo _animalBuildingInfo = null!;

    public AnimalActionSelectArea AnimalActionSelectArea { get; set; } = null!; // all are set by the template
    public SlipParts Word { get; set; } = null!;
    public AnimalPopupInfoArea InfoArea { get; set; } = null!;
    public AnimalPopupProducingArea ProducingArea { get; set; } = null!;
    public AnimalPopupBuyArea BuyArea { get; set; } = null!;

    /// <summary>In cells: the house makes room for the window beside it, and in a narrow screen for the tools between them, too.</summary>
    private static float Aside => (Screen.Size.X / Screen.Size.Y) switch
    {
        < 1 => 1,
        < 1.5f => 1.5f,
        _ => 0.6f,
    };

    /// <summary>What the camera looks at, so that the house is seen beside the window.</summary>
    private static Vector3 PlaceBeside(MapItem house) => house.GetRectCenterWorldPosition() + new Vector3(Aside, 0, -Aside);

    public AnimalBuildingItemBehaviour House => _animalBuildingManager.GetAnimalBuildingItemBehaviour(MapItem)!;
    public bool IsInPassing => Data is AnimalPopupData { IsInPassing: true };
    public int GetSlotID() => _animalBuildingSlot.GetSlotModel()!.Id;

    /// <summary>The player clicks once more where they have just fetched something. The feed may hang there now.</summary>
    public bool IsCallRepeated => _clickOnAnimal.IsDueAt(_inputWrapper.GetTouchPosition());

    /// <param name="animal">None: its place is empty.</param>
    public static string SoundOf(string? animal) => animal + "Select";

    public override void PlayPopupOpenSound()
    {
        if (Data is AnimalPopupData data) _soundManager.PlaySoundIfExists(SoundOf(data.AnimalBuildingSlot.GetSlotModel()?.AnimalType));
    }

    public override void OnClose()
    {
        if (MapItem is not null)
        {
            _animalBuildingManager.SetAnimalSlotSelected(MapItem, _animalBuildingSlot, false);
            if (!IsInPassing)
            {
                _coveringTrees.Return();
                _hudController.LeaveWindow(Object.Name);
            }
        }

        base.OnClose();
        SignalBus.Fire<AnimalPopupClosedSignal>();
    }

    /// <summary>Takes up what the chosen animal needs; if it needs nothing, what any of them does.</summary>
    public void Choose()
    {
        if (IsClosing) return; // what was clicked may have led to another window
        AnimalActionSelectArea.ChooseSelection(_animalBuildingSlot.GetSlotModel()!.State);
    }

    /// <summary>The chosen animal, or else the first one in this state; none if there is none.</summary>
    public AnimalBuildingSlot? FindNext(AnimalState state) =>
        _animalBuildingSlot.GetSlotModel()!.State == state
            ? _animalBuildingSlot
            : House.Slots.Find(slot => slot.GetSlotModel()?.State == state);

    /// <summary>
    /// After a click: to the next one in this state, or to what else there is to do. When all are busy, tools that came in passing leave.
    /// </summary>
    public void GoOn(AnimalState state)
    {
        if (IsInPassing && state == AnimalState.Waiting && !IsLesson && House.Slots.TrueForAll(slot => slot.GetSlotModel()?.State
            is not (AnimalState.Waiting or AnimalState.ReadyToClaim))) CloseIfOpen();
        else if (!IsClosing && FindNext(state) is { } next && next != _animalBuildingSlot) GoTo(next);
        else Choose();
    }

    /// <summary>Tells what it is and what it does, as long as the mouse rests on it.</summary>
    /// <param name="item">None: the mouse has left.</param>
    public void Explain(AnimalActionItem? item)
    {
        if (IsClosing || AnimalActionSelectArea.SelectedActionItem is not { } chosen) return;
        if (item == null || (item == chosen && !ProducingArea.Object.ActiveSelf)) // that one only says how long an animal takes
        {
            SetUpStateByActionItem(chosen);
            return;
        }

        InfoArea.Object.SetActive(false);
        ProducingArea.Object.SetActive(false);
        Word.Root.Object.SetActive(true);
        Say(item);
    }

    public override void OnOutsideClick()
    {
        if (!IsCallRepeated) base.OnOutsideClick();
    }

    protected override void OnStart()
    {
        if (Data is not AnimalPopupData data || !data.MapItem.IsValidObj())
        {
            PopupManager.Hide(this);
            return;
        }

        if (IsInPassing)
        {
            HangOver(data.MapItem);
            NoteServed(data.Served);
        }
        else Frame(data.MapItem, PlaceBeside(data.MapItem), Zoom);
        BuyArea.Object.SetActive(!IsInPassing);
        _animalBuildingInfo = _buildingInfoManager.GetAnimalBuildingInfo(MapItem.Definition.ItemSubType);
        _animalBuildingSlot = data.AnimalBuildingSlot;
        _animalBuildingManager.SetAnimalSlotSelected(MapItem, _animalBuildingSlot, true);
        if (!IsInPassing)
        {
            _coveringTrees.StepBack(MapItem, House.Slots);
            _hudController.ShowOverWindow(Object.Name, HudAreaType.Coin, HudAreaType.Gem);
        }

        BuyArea.Init(MapItem, _animalBuildingInfo);
        ShowAnimal();
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        Listen<ProductionCompletedSignal>(RefreshLack); // it may be the feed
        Listen<AnimalPurchasedSignal>(signal => OnChanged(signal.MapItemDefinition));
        Listen<AnimalProductionReadySignal>(OnReady);
        Listen<TutorialStepEndedSignal>(() => // from now on the window says itself what to do
        {
            if (!AnimalActionSelectArea.IsDragging) Choose();
        });
        SignalBus.Fire<AnimalPopupShownSignal>();
    }

    protected override void OnSizeChanged()
    {
        base.OnSizeChanged();
        if (MapItem is not null && !IsClosing) LookAt(PlaceBeside(MapItem), Zoom);
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (MapItem is null || AnimalActionSelectArea.SelectedActionItem is not { } item) return;
        var animal = UIUtils.WorldToCanvasPointAnchoredCenter(
            _animalBuildingSlot.GetUIAnchorPosition(), CameraController.GetCamera(), this.Rect().Rect.Size);
        item.ActionItem.PointAt(animal - PopupViewArea.AnchoredPosition - item.Place.AnchoredPosition);
    }

    /// <summary>An animal of this house. Goodbyes aren't said in passing.</summary>
    protected override void GoOnWith(Hit hit)
    {
        if (hit.Collider.Object.Get<AnimalBuildingSlot>() is not { } slot || slot.MapItem != MapItem) base.GoOnWith(hit);
        else if (slot.GetSlotModel()?.State is not (null or AnimalState.Empty or AnimalState.Depleted)) House.TriggerClickOn(slot);
    }

    /// <summary>
    /// An animal that is clicked gives what it has, or is fed. In passing only a click on the feed spends that: one on an animal may be
    /// meant for more eggs, and opens the whole window.
    /// </summary>
    protected override bool TryUse(Hit hit)
    {
        if (hit.Collider.Object.Get<AnimalBuildingSlot>() is not { } slot || slot.MapItem != MapItem
            || slot.GetSlotModel() is not { } animal) return false;
        if (slot == _served && _clickOnAnimal.IsDue) return true;
        if (IsInPassing && animal.State == AnimalState.Waiting) return false;
        if (animal.State is not (AnimalState.ReadyToClaim or AnimalState.Waiting))
            return slot == _animalBuildingSlot && animal.State == AnimalState.Producing;
        if (slot != _animalBuildingSlot) GoTo(slot);
        var state = animal.State;
        AnimalActionSelectArea.AnimalActionItems.First(item => item.State == state).UseOn(slot);
        NoteServed(slot);
        GoOn(state);
        return true;
    }

    private void NoteServed(AnimalBuildingSlot? animal)
    {
        _served = animal;
        _clickOnAnimal.AwaitAt(_inputWrapper.GetTouchPosition());
    }

    /// <summary>Somebody says already what to do.</summary>
    private bool IsLesson => _tutorialManager.IsTutorialActive<IAnimalLesson>();

    private void GoTo(AnimalBuildingSlot slot)
    {
        _animalBuildingSlot = slot;
        _animalBuildingManager.SetAnimalSlotSelected(MapItem, _animalBuildingSlot, true);
        ShowAnimal();
    }

    private void ShowAnimal()
    {
        var recipe = _animalBuildingManager.GetRecipeOfSlotModelOrAny(_animalBuildingInfo, _animalBuildingSlot.GetSlotModel()!);
        AnimalActionSelectArea.Init(this, recipe, SetUpStateByActionItem);
        Choose();
    }

    private void SetUpStateByActionItem(AnimalActionItem item)
    {
        var isEmpty = item is AnimalFeedActionItem && !_animalBuildingManager.IsRecipeReady(item.Recipe);
        var lacksFeed = isEmpty && !IsLesson
            && _animalBuildingManager.GetCurrentAnimalCount(MapItem.Definition) > 0; // an empty house lacks somebody to feed
        var grows = item is AnimalSpecialFeedActionItem && _animalBuildingSlot.GetSlotModel()!.State == AnimalState.Producing;
        InfoArea.Object.SetActive(lacksFeed);
        ProducingArea.Object.SetActive(grows);
        Word.Root.Object.SetActive(!lacksFeed && !IsLesson && !grows && item.CanBeSelected);
        if (lacksFeed) InfoArea.Init(_animalBuildingInfo, item.Recipe);
        else if (grows) ProducingArea.Init(MapItem.Definition, _animalBuildingSlot.GetSlotModel()!, item.Recipe);
        else Say(item);
        if (IsInPassing) KeepContentInside();
    }

    private void Say(AnimalActionItem item)
    {
        var (goods, hint) = item switch
        {
            AnimalCollectActionItem => (item.Recipe.Product, "animals.collect"),
            AnimalFeedActionItem feed => (item.Recipe.Ingredient, feed.HintKey),
            _ => (_animalBuildingManager.GetFertilizer().Item, "animals.hurry"),
        };
        Word.Name.Text = _goodsNames.Of(goods);
        Word.Hint.Write(hint);
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal.Type != ExchangeType.ResourceItem || IsClosing) return;
        AnimalActionSelectArea.RefreshInventoryAmounts();
        RefreshLack();
    }

    private void RefreshLack()
    {
        if (AnimalActionSelectArea.SelectedActionItem is { } chosen && InfoArea.Object.ActiveSelf) SetUpStateByActionItem(chosen);
    }

    /// <summary>
    /// Whoever waits for one animal may want to wait for the next one, too. As long as the chosen one is busy, its slip stays as it is: it
    /// may be asking whether gems are to be spent.
    /// </summary>
    private void OnReady(AnimalProductionReadySignal signal)
    {
        if (signal.MapItemDefinition.Id != MapItem.Definition.Id || IsClosing) return;
        if (_animalBuildingSlot.GetSlotModel()!.State == AnimalState.Producing) AnimalActionSelectArea.RefreshInventoryAmounts();
        else if (signal.SlotModel == _animalBuildingSlot.GetSlotModel() && !AnimalActionSelectArea.IsDragging
            && House.Slots.Find(slot => slot.GetSlotModel()?.State == AnimalState.Producing) is { } next)
        {
            GoTo(next);
        }
        else OnChanged(signal.MapItemDefinition);
    }

    private void OnChanged(MapItemDefinition building)
    {
        if (building.Id != MapItem.Definition.Id || IsClosing) return;
        BuyArea.Refresh();
        if (!AnimalActionSelectArea.IsDragging) Choose();
    }
}

public sealed class AnimalPopupData(MapItem mapItem, AnimalBuildingSlot animalBuildingSlot) : PopupData(nameof(AnimalPopup))
{
    /// <summary>The house.</summary>
    public MapItem MapItem => mapItem;

    /// <summary>The animal that it begins with, or an empty place.</summary>
    public AnimalBuildingSlot AnimalBuildingSlot => animalBuildingSlot;

    /// <summary>
    /// The player has only fetched something. Their next click may be meant for what they see already, so the view stays, and only
    /// the tools come that are of use.
    /// </summary>
    public bool IsInPassing { get; init; }

    /// <summary>The animal that was clicked, if that has given something.</summary>
    public AnimalBuildingSlot? Served { get; init; }
}

public sealed record AnimalPopupShownSignal;
public sealed record AnimalPopupClosedSignal;

/// <summary>Basket, feed or oats are under the finger.</summary>
public sealed record AnimalDragStartedSignal(AnimalActionItem AnimalActionItem);
public sealed record AnimalDragEndSignal(AnimalActionItem AnimalActionItem);
