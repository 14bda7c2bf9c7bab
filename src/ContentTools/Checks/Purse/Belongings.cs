/*
 * Judges whether players can do a quest's task at the point of the story that a simulation has
 * reached. The simulation shares its player and its set of begun quests with this object and
 * reports what players gain through Add. FindFault then asks two things: whether a building where
 * the task is done is open, and whether the task's target is within what the player's level
 * allows. Answers hold only for the moment, so levels, quests and belongings must be up to date
 * before each question.
 */
using BrindleCove.ContentTools.Checks.Story;
using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CaveDoor;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>The animals, beds, ships and buildings that players have by now, and what their level allows of them.</summary>
internal sealed class Belongings
{
    /// <summary>Those that carry cargo.</summary>
    public const string Ships = "Ship";

    private readonly GameContent _content;
    private readonly ThriftyPlayer _player;
    /// <summary>
    /// Kept by reference, so quests that the owner adds to the set later open buildings here
    /// without another call.
    /// </summary>
    private readonly IReadOnlySet<int> _begun;
    private readonly HashSet<string> _ruins;

    /// <summary>The quests that buildings wait for; 0: none.</summary>
    private readonly ILookup<string, int> _locks;
    /// <summary>
    /// Counts by kind: beds and other buildings under their type, ships under Ships. A kind that
    /// was never added counts as 0.
    /// </summary>
    private readonly Dictionary<string, int> _counts = [];

    /// <param name="begun">The quests that are open or done.</param>
    public Belongings(GameContent content, ThriftyPlayer player, IReadOnlySet<int> begun)
    {
        (_content, _player, _begun) = (content, player, begun);
        // Buildings with stages start as ruins. For them IsOpen looks only at the count, so one
        // must be added once it is restored.
        _ruins = [.. content.Buildings().Where(building => building.Stages.Count > 0).Select(building => building.SubType)];
        // One type of building may stand in several places, hence a lookup and not a dictionary. A
        // free piece of land gives 0, any other the quest that opens it. Quests 12 and 0 for the
        // same type mean that it is open from the start.
        _locks = (from island in content.Islands
                  from item in island.Items
                  where item.ItemType.IsBuilding()
                  let piece = island.Pieces.GetValueOrDefault(item.Id!)
                  select (item.ItemSubType, Quest: piece is { IsFree: true } ? 0 : content.QuestOf(piece)))
            .ToLookup(building => building.ItemSubType, building => building.Quest);
        // Players are taken to begin with as many beds as their first level allows. BedLimit reads
        // the content and the player, so this must come after both are set.
        Add(BuildingTypeConstants.FARMBED, BedLimit(BuildingTypeConstants.FARMBED));
    }

    /// <summary>
    /// False right after construction, as the beds are filled up to the limit; it turns true when a
    /// higher level raises the limit above the count.
    /// </summary>
    public bool HasRoomForBed => CountOf(BuildingTypeConstants.FARMBED) < BedLimit(BuildingTypeConstants.FARMBED);

    public int CountOf(string kind) => _counts.GetValueOrDefault(kind);

    public void Add(string kind, int count) => _counts[kind] = CountOf(kind) + count;

    /// <summary>None: the task can be done by now.</summary>
    public Mistake? FindFault(StoryQuestInfo quest, TaskInfo task)
    {
        // A task without a place skips this check. Where several places would do, the fault arises
        // only if none of them is open, and it comes before the question of the target.
        if (PlacesOf(task).ToList() is { Count: > 0 } places && !places.Exists(IsOpen))
            return quest.Wrong($"{task.Type} needs the {string.Join(" or ", places)}, which is a ruin or locked by then.");
        // No limit means no fault, and a target equal to the limit is still fine. With room for 6
        // beds and 4 owned, MostFor gives 2: a task to buy 2 passes, one to buy 3 is reported.
        return MostFor(task) is { } most && task.Target > most
            ? quest.Wrong(
                $"\"Target\" of {task.Type} is {task.Target}, and at level {_player.Level} players get to {most}. "
                + "Lower it, or allow them more.")
            : null;
    }

    /// <summary>
    /// For a ruin only its restoration counts, not the quest that opens its land. Otherwise one
    /// place that is free or whose quest has begun is enough. A building that stands on no island
    /// has no entry, and DefaultIfEmpty turns that into a single 0, so it counts as open.
    /// </summary>
    public bool IsOpen(string building) => _ruins.Contains(building)
        ? CountOf(building) > 0
        : _locks[building].DefaultIfEmpty().Any(quest => quest == 0 || _begun.Contains(quest));

    /// <summary>The building where the task is done; of several, any will do.</summary>
    private IEnumerable<string> PlacesOf(TaskInfo task) => Enum.Parse<TaskType>(task.Type) switch
    {
        TaskType.BuyAnimal => [HouseOf(task).Type],
        TaskType.BuyFarm => PostsOf(task.SubType()).Select(post => post.Type),
        TaskType.EnergyCapacityUpgrade => [BuildingTypeConstants.LIGHTHOUSE],
        TaskType.CompleteMergeOrder => [BuildingTypeConstants.NET_LOFT],
        TaskType.PlaySlot => _content.Table<GameBuildingInfoCollection>().GameBuildingInfos.Select(building => building.Type),
        TaskType.ClaimFromClaimableBuilding => task.SubTypes(),
        TaskType.CompleteOrder => [task.TaskParameters.GetParam(TaskParameterConstants.MERCHANT_TYPE)],
        TaskType.CraftInBuilding => [task.SubType()],
        var type when TaskParameters.KindOf.ContainsKey(type) => [task.SubType()],
        _ => [],
    };

    /// <summary>
    /// Animals count whenever they moved in. Of beds and ships only those that they buy from now on do, but what they have takes up room.
    /// None: there is no limit.
    /// </summary>
    private int? MostFor(TaskInfo task) => Enum.Parse<TaskType>(task.Type) switch
    {
        TaskType.BuyAnimal => LimitHelper.GetLimit(HouseOf(task).Limits, _player.Level),
        TaskType.BuyFarm => BedLimit(task.SubType()) - CountOf(task.SubType()),
        TaskType.BuyShip => CountOpen(
            _content.Table<CargoPortBuildingInfoCollection>().CargoPortBuildings[0].SlotInfos, berth => berth.Level) - CountOf(Ships),
        TaskType.Upgrade => CountOpen(
            _content.Table<ProductionBuildingInfoCollection>().ProductionBuildings.Find(workshop => workshop.Type == task.SubType())!
                .UpgradeInfoList, step => step.UnlockLevel),
        TaskType.UpgradeSail => _content.Table<SailBuildingInfoCollection>().SailBuildings[0].ActiveUpgradeRequirements.Count,
        TaskType.InventoryUpgrade => CountOpen(
            _content.Table<InventoryStageInfoCollection>().InventoryStageInfos, stage => stage.UnlockLevel),
        TaskType.HaveResourceItem => _content.Table<InventoryStageInfoCollection>().InventoryStageInfos
            .Where(stage => stage.UnlockLevel <= _player.Level).Max(stage => stage.Capacity),
        TaskType.EnergyCapacityUpgrade => CountOpen(
            _content.Table<EnergyCapacityInfoCollection>().EnergyCapacityStageInfos, stage => stage.UnlockLevel),
        _ => null,
    };

    /// <summary>
    /// The first house with a recipe for the animal. Some house must have one, as the callers read
    /// its type or limits at once.
    /// </summary>
    private AnimalBuildingInfo HouseOf(TaskInfo task) => _content.Table<AnimalBuildingInfoCollection>().AnimalBuildings
        .Find(house => house.Recipes.Exists(animal => animal.AnimalType == AnimalOf(task)))!;

    private static string AnimalOf(TaskInfo task) => task.TaskParameters.GetParam(TaskParameterConstants.ANIMAL_TYPE);

    /// <summary>
    /// A kind of bed may be sold at several posts. For BuyFarm any open one will do, while BedLimit
    /// adds up what they allow.
    /// </summary>
    private IEnumerable<FarmPostInfo> PostsOf(string bed) =>
        _content.Table<FarmPostInfoCollection>().FarmPostInfos.Where(post => post.FarmBuildingType == bed);

    /// <summary>
    /// Two posts that allow 4 and 2 beds at the player's level make 6.
    /// </summary>
    private int BedLimit(string bed) => PostsOf(bed).Sum(post => post.LimitAt(_player.Level));

    /// <summary>
    /// Counts all steps within the player's level, so their order in the table doesn't matter.
    /// Levels 1, 3 and 5 give 2 for a player at level 3.
    /// </summary>
    private int CountOpen<T>(List<T> steps, Func<T, int> levelOf) => steps.Count(step => levelOf(step) <= _player.Level);
}
