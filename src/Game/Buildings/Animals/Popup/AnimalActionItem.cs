/*
 * Lets the player collect from animals, feed them or hasten them, by dragging an item over them,
 * clicking the item or clicking an animal. The abstract base decides when an item can be chosen,
 * used or dragged, and these routes all end in Use, where the subclass calls the building manager.
 * Each subclass is bound to one AnimalState, by which animals are counted, found and matched.
 * Members read Popup and Recipe, so Init with its arguments has to come first; choosing goes back
 * through the callback given there.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Animals.Popup;

/// <summary>Something that is dragged over the animals of a house. Each of them that wants it gets it.</summary>
public abstract class AnimalActionItem : BaseActionArea, IMouseRest
{
    [Inject] protected readonly IAnimalBuildingManager AnimalBuildingManager = null!;
    [Inject] protected readonly InventoryInfoProvider InventoryInfoProvider = null!;
    [Inject] protected readonly TooltipComponent Tooltip = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    private Action<AnimalActionItem> _selected = _ => { };
    /// <summary>
    /// The animal under the dragged item at the last hit, or null if there was none of this house.
    /// DragHit compares against it.
    /// </summary>
    private AnimalBuildingSlot? _currentTouchedSlot;

    /// <summary>While it holds a key, nothing can be done with it.</summary>
    public StringLockBin InteractionLockBin { get; } = new();
    public AnimalRecipe Recipe { get; private set; } = null!; // both are set by Init
    protected AnimalPopup Popup { get; private set; } = null!;

    /// <summary>The state of the animals that want it.</summary>
    public abstract AnimalState State { get; }

    /// <summary>How many pieces the player has; null for a tool that doesn't wear out.</summary>
    protected virtual int? Stock => null;
    protected abstract string NobodyText { get; }

    /// <summary>Nobody is shown what they can't have.</summary>
    protected virtual bool IsOffered => true;

    /// <summary>An animal on which it rests gets another helping.</summary>
    protected virtual bool Repeats => false;

    /// <summary>
    /// Stock plays no part here, so feed that has run out can still be chosen while an animal is
    /// hungry. IsUseful adds that test.
    /// </summary>
    public bool CanBeSelected => IsOffered && !InteractionLockBin.IsLocked() && GetAnimalCount() > 0;

    /// <summary>Somebody wants it, and there is some.</summary>
    public bool IsUseful => CanBeSelected && Stock is null or > 0;

    public void Init(AnimalPopup popup, AnimalRecipe recipe, Action<AnimalActionItem> selected)
    {
        (Popup, Recipe, _selected) = (popup, recipe, selected);
        // Overrides of Init() read Popup and Recipe, so both must be set before this call.
        Init();
        Refresh();
    }

    public void Refresh()
    {
        var isChosen = Popup.AnimalActionSelectArea.SelectedActionItem == this;
        // An offered item that is of no use stays in view, except while Popup.IsInPassing is true.
        var isShown = IsOffered && (IsUseful || !Popup.IsInPassing);
        ActionItem.Root.Object.SetActive(isShown || DraggableItem.IsDragging); // hidden, it would never hear that it was let go
        ActionItem.Amount.Text = Stock?.ToString(CultureInfo.InvariantCulture) ?? "";
        ActionItem.ShowAvailable(IsUseful);
        ActionItem.ShowChosen(isChosen && IsUseful);
    }

    public void OnMouseRest() => Popup.Explain(this);
    public void OnMouseLeave() => Popup.Explain(null);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        // Choosing comes before refusing: with 3 hungry animals and a stock of 0, feed is chosen,
        // then CanDrag is false and Refuse tells what is missing.
        if (CanBeSelected) _selected(this);
        if (!CanDrag()) Refuse();
    }

    /// <summary>This animal was clicked: the others want the same.</summary>
    public void UseOn(AnimalBuildingSlot animal)
    {
        if (CanDrag()) UseOnAll(animal);
        else Refuse();
    }

    protected override void UseOnce()
    {
        // FindNext supplies the animal to start from. Without one, or on a repeated call, nothing
        // is given and GoOn isn't reached.
        if (Popup.IsCallRepeated || Popup.FindNext(State) is not { } first) return;
        UseOnAll(first);
        Popup.GoOn(State);
    }

    protected virtual void UseOnAll(AnimalBuildingSlot first) => Popup.House.Serve(first, State, animal =>
    {
        // Asked again for each animal, because stock may run out on the way. The result tells
        // Serve whether the animal has left State; one that got nothing and is still in it yields
        // false.
        if (CanDrag()) Use(animal);
        return animal.State != State;
    });

    private void Refuse()
    {
        // An empty house and a house where nobody is in State get different texts. After that only
        // an empty stock is answered: an item refused merely because it is locked or disabled
        // stays silent.
        if (GetAnimalCount() == 0)
            Tooltip.AnimateShow(AnimalBuildingManager.GetCurrentAnimalCount(Popup.MapItem.Definition) == 0 ? "animals.none" : NobodyText);
        else if (Stock == 0)
        {
            _soundManager.PlaySoundIfExists(MomentSounds.FailedSound);
            TellMissing();
        }
    }

    protected int GetAnimalCount() => AnimalBuildingManager.GetAnimalCountAtState(Popup.MapItem.Definition, State);

    /// <summary>The animal gets it, or gives what it has.</summary>
    protected abstract void Use(AnimalSlotModel animal);
    protected virtual void TellMissing() { }

    protected override bool CanDrag() => Enabled && IsUseful;
    /// <summary>
    /// Stock and count are left out, so using the last piece or serving the last animal doesn't
    /// break off the drag.
    /// </summary>
    protected override bool CanContinueDrag() => Enabled && !InteractionLockBin.IsLocked();

    /// <summary>It always flies home: there may be more to do.</summary>
    protected override bool CanDestroy() => false;
    protected override void CancelDestroy() { }

    protected override void BeginDrag()
    {
        base.BeginDrag();
        _currentTouchedSlot = null;
        _selected(this);
        SignalBus.Fire(new AnimalDragStartedSignal(this));
    }

    protected override void DragHit(Hit hit)
    {
        var slot = hit.Collider.Object.Get<AnimalBuildingSlot>();
        // An animal of another house counts as none.
        if (slot?.MapItem != Popup.MapItem) slot = null;
        // Hits on A, A, nothing, A call Use for the first and the last, if A is in State then.
        // With Repeats, all three hits on A can.
        if (slot == _currentTouchedSlot && !Repeats) return;
        _currentTouchedSlot = slot;
        if (slot?.GetSlotModel() is { } animal && animal.State == State) Use(animal);
    }

    protected override void CancelCollect(SceneObject? draggedItem, Action onCompleted)
    {
        _currentTouchedSlot = null;
        base.CancelCollect(draggedItem, onCompleted);
    }

    protected override void CompleteMoveBackAnim()
    {
        SignalBus.Fire(new AnimalDragEndSignal(this));
        base.CompleteMoveBackAnim();
        Popup.Choose();
    }
}

/// <summary>The basket. Milk and honey would run out of it: there the bottle or jar comes that they fill.</summary>
public sealed class AnimalCollectActionItem : AnimalActionItem
{
    public override AnimalState State => AnimalState.ReadyToClaim;
    protected override string NobodyText => "tooltip.animal.not.ready.collect";

    public override void Init()
    {
        base.Init();
        // Poultry keeps the icons it already has; for other houses both icons become the
        // product's.
        if (Popup.MapItem.Definition.ItemSubType == BuildingTypeConstants.POULTRY) return;
        InventoryInfoProvider.SetIcon(ActionItem.Icon, Recipe.Product);
        InventoryInfoProvider.SetIcon(ActionItem.GrayIcon, Recipe.Product);
    }

    protected override void OnItemInstantiated(SceneObject copy)
    {
        // Copies the sprite now on the item, so the dragged copy matches whichever picture Init
        // left there.
        copy.Get<DraggableItem>()?.SetIcon(ActionItem.Icon.Sprite);
        base.OnItemInstantiated(copy);
    }

    protected override void Use(AnimalSlotModel animal) => AnimalBuildingManager.ClaimProduction(Popup.MapItem.Definition, animal);
}

/// <summary>What the chosen animal eats. Others eat their own.</summary>
public sealed class AnimalFeedActionItem : AnimalActionItem
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public override AnimalState State => AnimalState.Waiting;
    protected override int? Stock => _inventoryManager.GetValue(ExchangeType.ResourceItem, Recipe.Ingredient);
    protected override string NobodyText => "tooltip.animal.not.hungry";

    public override void Init()
    {
        base.Init();
        InventoryInfoProvider.SetIcon(ActionItem.Icon, Recipe.Ingredient);
        InventoryInfoProvider.SetIcon(ActionItem.GrayIcon, Recipe.Ingredient);
    }

    /// <summary>What a click does.</summary>
    public string HintKey => Stock < GetAnimalCount() ? "animals.feed.some" : "animals.feed";

    protected override void TellMissing() => Tooltip.AnimateShow("top.tooltip.animal.ingredient.missing");

    protected override void OnItemInstantiated(SceneObject copy)
    {
        copy.Get<DraggableItem>()?.Init(Recipe.Ingredient);
        base.OnItemInstantiated(copy);
    }

    protected override void Use(AnimalSlotModel animal) => AnimalBuildingManager.StartProduction(Popup.MapItem.Definition, animal);
}

/// <summary>Honey oats: who has eaten them is ready sooner.</summary>
public sealed class AnimalSpecialFeedActionItem : AnimalActionItem
{
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    private readonly SecondClick _secondClick = new();
    /// <summary>
    /// Made on first use by Helpings, since a field initialiser can't reach the injected fields.
    /// </summary>
    private Helpings? _helpings;
    private bool _wasChosen;

    public override AnimalState State => AnimalState.Producing;
    protected override int? Stock => AnimalBuildingManager.GetFertilizer().Count;
    protected override string NobodyText => "tooltip.animal.not.fed";
    protected override bool Repeats => true;
    /// <summary>
    /// With none in stock they are still offered while gem offers are on.
    /// </summary>
    protected override bool IsOffered => Stock > 0 || _gemOffers.AreOn;

    private Helpings Helpings =>
        _helpings ??= new(Tooltip, _bankPopupOpener, FertilizerKind.NoSpecialFeed, BankPopupShowSource.AnimalFertilizer);

    public override void Init()
    {
        base.Init();
        // Item and seconds are read once, here; the count is read anew each time through Stock.
        var (item, _, seconds) = AnimalBuildingManager.GetFertilizer();
        InventoryInfoProvider.SetIcon(ActionItem.Icon, item);
        InventoryInfoProvider.SetIcon(ActionItem.GrayIcon, item);
        ActionItem.ShowTag(Shortcuts.SavedTime(seconds));
    }

    public override void OnPointerDown(PointerEvent e)
    {
        // Has to be read before the base call, which may choose this item and so hide that it
        // wasn't chosen before.
        _wasChosen = Popup.AnimalActionSelectArea.SelectedActionItem == this;
        base.OnPointerDown(e);
    }

    protected override void TellMissing() => Helpings.TellMissing();

    /// <summary>Too dear for the click that chooses them. If the window has chosen them already, the first click gives some.</summary>
    protected override void UseOnce()
    {
        if (_secondClick.IsDue) return;
        // Runs even for a click that only chooses, so the click after it is also held back while
        // IsDue is true. Moved below the next check, a quick second click could already spend
        // oats.
        _secondClick.Await();
        if (!_wasChosen) return;
        Helpings.Begin();
        base.UseOnce();
    }

    /// <summary>Nor are they given to everybody at once.</summary>
    protected override void UseOnAll(AnimalBuildingSlot first) => Use(first.GetSlotModel()!);

    protected override void BeginDrag()
    {
        base.BeginDrag();
        Helpings.Begin();
    }

    protected override void OnItemInstantiated(SceneObject copy)
    {
        copy.Get<DraggableItem>()?.Init(AnimalBuildingManager.GetFertilizer().Item);
        base.OnItemInstantiated(copy);
    }

    protected override void Use(AnimalSlotModel animal)
    {
        // As Repeats is true, further hits on the same animal arrive here too, and IsDue decides
        // which of them give a helping.
        if (!Helpings.IsDue(animal, AnimalBuildingManager.GetFertilizer().Count)) return;
        if (!AnimalBuildingManager.UseFertilizer(Popup.MapItem.Definition, animal)) DraggableItem.GrayscaleChangerUI?.ChangeToGrayscale();
    }
}
