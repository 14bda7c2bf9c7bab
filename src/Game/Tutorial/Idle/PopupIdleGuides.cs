using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Mines.Popup;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Buildings.TreeFarms.Popup;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Tutorial.Lessons;

namespace BrindleCove.Game.Tutorial.Idle;

/// <summary>In a window from which something is dragged, the hand drags it, if that would do something now.</summary>
public abstract class PopupIdleGuide<TPopup>(IdleGuideType type) : IIdleGuideHandler where TPopup : BrcBasePopup
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IdleGuideHandController _idleGuideHandController = null!;
    [Inject] private readonly IInventoryCapacityController _storage = null!;

    private Transform? _shown;

    public IdleGuideType IdleGuideType => type;

    /// <summary>
    /// There may be something to do only later, while the player still rests. Where it is something else by then, this guide is over, and
    /// the next one shows that.
    /// </summary>
    public bool CanActivate() => Popup is { } popup && FindTarget(popup) is { } target && (_shown == null || _shown == target);

    public void StartGuide()
    {
        if (Popup is not { } popup || FindTarget(popup) is not { } target) return;
        _shown = target;
        if (FindThing(popup) == null) _idleGuideHandController.AnimateTap(target);
        else _idleGuideHandController.Drag(target, FindGoal(popup));
    }

    public void EndGuide() => _shown = null;

    private Transform? FindTarget(TPopup popup) => FindThing(popup) ?? FindWay(popup)?.Transform;

    private TPopup? Popup =>
        _popupManager.IsOpen<TPopup>() && !_popupManager.IsAnyOtherPopupOpen<TPopup>() ? _popupManager.GetActivePopup<TPopup>() : null;

    /// <summary>None if there is nothing to drag.</summary>
    protected abstract Transform? FindThing(TPopup popup);
    protected abstract Spot FindGoal(TPopup popup);

    /// <summary>Where nothing can be dragged: the button that leads to what is missing.</summary>
    protected virtual Component? FindWay(TPopup popup) => null;

    protected static Transform? Chosen(BaseSelectArea area) =>
        area.Object.ActiveInHierarchy && area.GetSelectedItem() is { DragStartArea.CanBeUsed: true } item ? item.Transform : null;

    protected static Transform? Usable(BaseActionArea area) => area.Object.ActiveInHierarchy && area.CanBeUsed ? area.Transform : null;

    /// <summary>A basket is of no use while the storage is full.</summary>
    protected Transform? UsableBasket(BaseActionArea area) => _storage.IsFull ? null : Usable(area);
}

public sealed class IdleGuideProductionHandler() : PopupIdleGuide<ProductionPopup>(IdleGuideType.Production)
{
    protected override Transform? FindThing(ProductionPopup popup) => Chosen(popup.ActiveSelectArea);
    protected override Spot FindGoal(ProductionPopup popup) => new(popup.DragEndArea.Transform);
}

public sealed class IdleGuideMineHandler() : PopupIdleGuide<MinePopup>(IdleGuideType.Mine)
{
    protected override Transform? FindThing(MinePopup popup) => Chosen(popup.SelectArea);
    protected override Spot FindGoal(MinePopup popup) => new(popup.DragEndArea);
}

public sealed class IdleGuideFarmHandler() : PopupIdleGuide<FarmPopup>(IdleGuideType.Farm)
{
    protected override Transform? FindThing(FarmPopup popup) =>
        Chosen(popup.RecipeSelectArea) ?? UsableBasket(popup.CollectArea) ?? Usable(popup.ProductionInfoArea);
    protected override Spot FindGoal(FarmPopup popup) => Spot.On(popup.NextBed);
}

public sealed class IdleGuideTreeFarmHandler() : PopupIdleGuide<TreeFarmPopup>(IdleGuideType.TreeFarm)
{
    protected override Transform? FindThing(TreeFarmPopup popup) =>
        Chosen(popup.TreeSelectArea) ?? Usable(popup.TreeFarmFeedArea) ?? UsableBasket(popup.CollectArea)
            ?? Usable(popup.ProductionInfoArea);
    protected override Spot FindGoal(TreeFarmPopup popup) => Spot.On(popup.MapItem);
}

public sealed class IdleGuideAnimalHandler() : PopupIdleGuide<AnimalPopup>(IdleGuideType.Animal)
{
    protected override Transform? FindThing(AnimalPopup popup) => popup.AnimalActionSelectArea.SelectedActionItem switch
    {
        AnimalCollectActionItem basket => UsableBasket(basket),
        { } item => Usable(item),
        _ => null,
    };

    /// <summary>The animal to which a click would give it.</summary>
    protected override Spot FindGoal(AnimalPopup popup) =>
        popup.FindNext(popup.AnimalActionSelectArea.SelectedActionItem!.State) is { } animal ? Spot.At(animal) : Spot.On(popup.MapItem);
    protected override Component? FindWay(AnimalPopup popup) =>
        popup.InfoArea.Object.ActiveInHierarchy ? popup.InfoArea.Feed.Slip.HintButton : null;
}
