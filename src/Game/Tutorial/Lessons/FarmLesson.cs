/*
 * Guides work on farm beds in two stages, both decided in Next. Subclasses say through IsWanted
 * which beds count; without an open farm window the prompt points at those beds, and with one
 * ShowDragHand supplies the drag over them. HarvestLesson drags the basket over ripe beds,
 * SowingLesson drags seeds over empty ones. The crop comes from the quest's first task.
 */
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Work with the first beds: open one of them, and lead something over all that want it.</summary>
/// <param name="lockName">Under this name it holds its locks.</param>
/// <param name="quest">It names the crop.</param>
/// <param name="words">Maren says them beside the beds.</param>
public abstract class FarmLesson(string lockName, int quest, string words) : GuidedLesson(lockName, quest), IFarmLesson
{
    /// <summary>In the other beds flowers grow.</summary>
    protected const string BedType = BuildingTypeConstants.FARMBED;

    [Inject] protected readonly IFarmManager Farms = null!;

    /// <summary>
    /// Needs an open quest with at least one task. Next checks Quest before it filters beds, since
    /// both versions of IsWanted read this.
    /// </summary>
    protected int Crop => Quest!.TaskModels[0].TaskInfo.TaskParameters.GetIntParam(TaskParameterConstants.RESOURCE_ITEM_TYPE);

    protected override Prompt? Next()
    {
        // Without a quest the list stays empty and IsWanted, which needs the crop, is not called.
        var beds = Quest == null ? [] : FindBeds(IsWanted);
        if (beds.Count == 0) return null;
        // While a round is on, the prompt only waits. Otherwise the way over the wanted beds is
        // laid from the bed the window belongs to; a window without one yields an empty way.
        return Window<FarmPopup>() is { } window
            ? window.IsRoundOn ? Prompt.Wait(window)
                : ShowDragHand(window, window.MapItem is null ? [] : RoundWay.Through(window.MapItem, beds))
            : ShowFarm(Prompt.Tap(beds[0], beds).Says(BubbleCharacter.Maren, Words));
    }

    protected virtual string Words => words;

    /// <summary>At the beds, before one is opened.</summary>
    protected virtual Prompt ShowFarm(Prompt atBeds) => atBeds;

    /// <summary>
    /// The type is compared first, so the farm model is only fetched for items that are beds of
    /// this type.
    /// </summary>
    protected List<MapItem> FindBeds(Predicate<FarmModel> filter) =>
        [.. Items.Where(item => item.Definition.ItemSubType == BedType && filter(Farms.GetFarmModel(item.Definition)))];

    protected override void OnLearned() => Close<FarmPopup>();

    protected abstract bool IsWanted(FarmModel bed);
    protected abstract Prompt? ShowDragHand(FarmPopup window, IReadOnlyList<Spot> beds);
}

/// <summary>The basket over the ripe ones.</summary>
public abstract class HarvestLesson(string lockName, int quest, string words) : FarmLesson(lockName, quest, words)
{
    /// <summary>
    /// A ripe bed with another crop does not count, so it alone brings no prompt.
    /// </summary>
    protected override bool IsWanted(FarmModel bed) => bed.State == FarmState.Complete && bed.ResourceItemType == Crop;
    protected override Prompt ShowFarm(Prompt atBeds) => atBeds.LitOnMap();

    /// <summary>
    /// Once the basket is being dragged the prompt only waits. If its place is not active there is
    /// nothing to drag, and no prompt comes.
    /// </summary>
    protected override Prompt? ShowDragHand(FarmPopup window, IReadOnlyList<Spot> beds) =>
        window.CollectArea.DraggableItem.IsDragging ? Prompt.Wait(window)
        : window.CollectArea.Place.Object.ActiveSelf ? Prompt.Drag(window.CollectArea, beds).Carrying(HandGoods.FarmCollect)
        : null;
}

/// <summary>The seeds over the empty ones.</summary>
public abstract class SowingLesson(string lockName, int quest, string words) : FarmLesson(lockName, quest, words)
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;

    /// <summary>
    /// The recipe check is the same for every bed: if the crop has no recipe or it is not ready, no
    /// bed is wanted, and Next gives no prompt even with empty beds.
    /// </summary>
    protected override bool IsWanted(FarmModel bed) =>
        bed.State == FarmState.Empty
            && _buildingInfoManager.GetFarmBuildingInfo(BedType).Recipes.Find(recipe => recipe.Product == Crop) is { } seeds
            && Farms.IsRecipeReady(seeds);

    /// <summary>
    /// No prompt while the seed selection is inactive, or when LeadTo finds nothing to lead.
    /// </summary>
    protected override Prompt? ShowDragHand(FarmPopup window, IReadOnlyList<Spot> beds) =>
        window.RecipeSelectArea.Object.ActiveSelf
            ? window.RecipeSelectArea.LeadTo(window, Crop, beds)?.Carrying(HandGoods.FarmPlant)
            : null;
}
