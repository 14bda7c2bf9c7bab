/*
 * Tells whether an invitation can be followed at this moment, and starts the guide that leads
 * there. One with a task is judged by the type of that task; one without is a wish, looked up by
 * quest id among the side quests of the open expeditions. InvitationManager asks IsStoryTold
 * first, picks with IsHere and then IsOpen, and calls LeadTo when the player follows. Openness is
 * worked out anew at each call; only the told story and the task followed last are remembered.
 */
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Common.Decorations;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.Invitations;

/// <summary>Which invitations the player could follow now, and the way there.</summary>
public sealed class InvitationChances
{
    /// <summary>
    /// These are filled by injection, so the container has to make this object, as
    /// InvitationManager does on first use.
    /// </summary>
    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly IMapSideQuestManager _mapSideQuestManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;
    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly IMergeOrders _mergeOrders = null!;
    [Inject] private readonly IFreeStands _freeStands = null!;
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly SideQuestTargets _targets = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly TaskGuide _taskGuide = null!;

    /// <summary>
    /// Once true, the getter no longer asks _storyAhead.
    /// </summary>
    private bool _isStoryTold;

    /// <summary>It stays so.</summary>
    public bool IsStoryTold => _isStoryTold = _isStoryTold || _storyAhead.IsTold;

    /// <summary>What the player was led to last. None: nothing yet but wishes, which count for themselves.</summary>
    public QuestTaskModel? Followed { get; private set; }

    /// <summary>
    /// Each call wraps the task in a new model, so progress has to be put on Followed itself, not
    /// on a second model of the same task.
    /// </summary>
    public static QuestTaskModel ModelOf(TaskInfo task) => new(new() { MapIndex = MapTypeHelper.BaseMapIndex }, task);

    /// <summary>
    /// A trip is open only while the player is elsewhere: with wishes left on an island, its
    /// invitation is open from home and closes on arrival. That is why NotifyProgress checks for a
    /// done task before it asks here. Types without a case of their own need only their building.
    /// </summary>
    public bool IsOpen(Invitation invitation) => invitation.Task is not { } task
        ? FindWish(invitation) != null
        : task.Type switch
        {
            nameof(TaskType.GoToExpedition) => task.MapIndex() != _mapLoadManager.GetActiveMapIndex()
                && _expeditionManager.GetExpeditionState(task.MapIndex()).IsOpen() && HasWishes(task.MapIndex()),
            nameof(TaskType.PlaceDecoration) => _freeStands.HasDecorationToPlace && HasFreeStand,
            nameof(TaskType.CompleteAnyTavernOrderXTimes) => IsKitchenOpen,
            nameof(TaskType.SendShip) => IsWhole(task) && IsShipIn,
            nameof(TaskType.GainEnergy) => _furnaceManager.FindOpenFishingCabin() != null,
            nameof(TaskType.CompleteMergeOrder) => _mergeOrders.IsAnyOrderLeft,
            _ => IsWhole(task),
        };

    /// <summary>A wish of the island where the player is.</summary>
    public bool IsHere(Invitation invitation) =>
        invitation.Task == null && FindWish(invitation) is { } wish && wish.QuestInfo.MapIndex == _mapLoadManager.GetActiveMapIndex();

    public void LeadTo(Invitation invitation)
    {
        // Followed is set before the guide starts. A wish leaves it as it was, so an earlier task
        // may still stand there.
        if (invitation.Task is { } task) _taskGuide.LeadTo(Followed = ModelOf(task));
        else if (FindWish(invitation) is { } wish) LeadTo(wish);
    }

    /// <summary>None if it has come true.</summary>
    private MapSideQuestModel? FindWish(Invitation invitation) => _expeditionManager.GetOpenExpeditionMapIndexes()
        .Select(_mapSideQuestManager.GetMapSideQuestsModel).OfType<MapSideQuestsModel>().SelectMany(map => map.MapSideQuestModels)
        .FirstOrDefault(wish => wish.QuestInfo.QuestId == invitation.WishId && !wish.IsCompleted);

    /// <summary>It only counts on its island.</summary>
    private void LeadTo(MapSideQuestModel wish)
    {
        // From elsewhere the guide leads only to the island; the wish's first unfinished task
        // needs another call after arrival.
        if (wish.QuestInfo.MapIndex != _mapLoadManager.GetActiveMapIndex())
        {
            _guideManager.ResetGuide();
            _guideManager.AddExpeditionGuide(wish.QuestInfo.MapIndex, indicateExpeditionArea: false);
        }
        else if (wish.GetFirstUnfinishedTaskModel() is { } task)
        {
            // Comes before the guide, which is then sent to a task whose targets have been seen
            // to.
            _targets.Ensure(wish);
            _taskGuide.LeadTo(task);
        }
    }

    /// <summary>
    /// Without a default tavern the kitchen counts as closed. A remaining down time of 0 is open, 1
    /// is not.
    /// </summary>
    private bool IsKitchenOpen => _tavernManager.GetDefaultMapItemDefinition() is { } kitchen
        && _tavernManager.GetTavernRemainingDownTime(kitchen.MapIndex, kitchen.Id!) <= 0;

    /// <summary>The building that it needs, if any.</summary>
    private bool IsWhole(TaskInfo task) => !task.NamesKind() || task.TargetsOn(Home).Exists(_restorationManager.IsWhole);

    /// <summary>
    /// One berth that is filling or ready to collect is enough; with no berths this is false.
    /// </summary>
    private bool IsShipIn => _cargoPortManager.GetSlotModels(_cargoPortManager.GetDefaultMapItemDefinition())
        .Any(berth => berth.State is CargoVehicleState.Filling or CargoVehicleState.ReadyToCollect);

    /// <summary>Out of the fog: the way there leads to it.</summary>
    private bool HasFreeStand => _mapItemSearcher.FindStands(_freeStands.IsFree).DirectlyInteractableItems.Count > 0;

    /// <summary>
    /// The base map even while the player is on an island, so buildings are judged by those at
    /// home.
    /// </summary>
    private UnifiedMapDataModel? Home => _mapPlacementDataManager.GetMapDataModel(MapTypeHelper.BaseMapIndex);

    /// <summary>Nobody sails to an island on which nothing is left to do.</summary>
    private bool HasWishes(string mapIndex) =>
        _mapSideQuestManager.GetMapSideQuestsModel(mapIndex)?.MapSideQuestModels.Any(wish => !wish.IsCompleted) == true;
}
