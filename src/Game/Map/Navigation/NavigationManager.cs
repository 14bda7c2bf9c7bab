/*
 * Answers questions about where one can walk by fetching a set of cells from the controller and
 * testing cells or rectangles against it. Each question has a direct and an awaited form; both use
 * the same tests and differ only in how GetGroup or GetGroupAsync gets the set. Nothing about
 * areas is stored here: the only state is the depth for looking through clouds, read once during
 * initialization. Locks and waiting are passed on to the controller.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation.Groups;

namespace BrindleCove.Game.Map.Navigation;

/// <inheritdoc cref="INavigationManager"/>
public class NavigationManager : Service, INavigationManager
{
    /// <summary>Only a cheat stores a value under this key.</summary>
    public const string WallCloudDeepnessKey = "WallCloudDeepness";
    /// <summary>
    /// Caps the stored or configured depth: at 10, eight directions give 80 cells for each position
    /// looked at.
    /// </summary>
    private const int GreatestDepth = 10;

    /// <summary>
    /// Single steps to the four sides and four corners; GetNearPositions multiplies them by the
    /// distance.
    /// </summary>
    private static readonly Vector2I[] _directions =
        [new(1, 0), new(1, 1), new(1, -1), new(-1, 0), new(-1, 1), new(-1, -1), new(0, 1), new(0, -1)];

    [Inject] protected readonly MainNavGroupController NavigationGroupsController = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;

    /// <summary>
    /// Stays 0 until InitializeManager has read the configuration.
    /// </summary>
    private int _cloudDeepness;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_mapPlacementDataManager, _configurationManager, NavigationGroupsController];

    public IReadOnlySet<Vector2I> GetNavigationPositions(string mapIndex, NavigationGroupType navGroupType, bool allowDirtiedMap) =>
        GetGroup(mapIndex, navGroupType, allowDirtiedMap);

    public bool IsCellReachable(string mapIndex, RectI cellPosition, NavigationGroupType navGroupType, bool allowDirtiedMap) =>
        GetGroup(mapIndex, navGroupType, allowDirtiedMap).Reaches(cellPosition);

    public bool IsCellInNavGroup(string mapIndex, Vector2I cellPosition, NavigationGroupType navGroupType, bool allowDirtiedMap) =>
        GetGroup(mapIndex, navGroupType, allowDirtiedMap).Contains(cellPosition);

    /// <summary>
    /// Looks further than IsAnyNeighbourInNavGroup: from each side cell it goes on in eight
    /// directions, up to the configured depth.
    /// </summary>
    public bool IsAnyNeighbourNearNavGroup(string mapIndex, RectI rectInt, NavigationGroupType navGroupType, bool allowDirtiedMap) =>
        IsNear(rectInt, GetGroup(mapIndex, navGroupType, allowDirtiedMap));

    public bool IsAnyNeighbourInNavGroup(string mapIndex, RectI rectInt, NavigationGroupType navGroupType, bool allowDirtiedMap) =>
        GetGroup(mapIndex, navGroupType, allowDirtiedMap).Touches(rectInt);

    public bool IsAnyNeighbourInNavGroup(string mapIndex, Vector2I cellPosition, NavigationGroupType navGroupType, bool allowDirtiedMap) =>
        GetGroup(mapIndex, navGroupType, allowDirtiedMap).Touches(CellAsRect(cellPosition));

    public List<Vector2I> GetNeighboursInNavGroup(string mapIndex, RectI rectInt, NavigationGroupType navGroupType, bool allowDirtiedMap) =>
        NeighboursIn(rectInt, GetGroup(mapIndex, navGroupType, allowDirtiedMap));

    public NavigationPath GetPath(string mapIndex, Vector2I start, Vector2I end, NavigationGroupType navGroupType, bool allowDirtiedMap) =>
        FindPath(start, end, GetGroup(mapIndex, navGroupType, allowDirtiedMap));

    /// <summary>
    /// The caller gets the controller's set itself, not a copy, so its content may change after the
    /// await.
    /// </summary>
    public async Task<IReadOnlySet<Vector2I>> GetNavigationPositionsAsync(string mapIndex, NavigationGroupType navGroupType,
        bool allowDirtiedMap) =>
        await GetGroupAsync(mapIndex, navGroupType, allowDirtiedMap);

    public async Task<bool> IsCellReachableAsync(string mapIndex, RectI cellPosition, NavigationGroupType navGroupType,
        bool allowDirtiedMap) =>
        (await GetGroupAsync(mapIndex, navGroupType, allowDirtiedMap)).Reaches(cellPosition);

    public async Task<bool> IsCellInNavGroupAsync(string mapIndex, Vector2I cellPosition, NavigationGroupType navGroupType,
        bool allowDirtiedMap) =>
        (await GetGroupAsync(mapIndex, navGroupType, allowDirtiedMap)).Contains(cellPosition);

    public async Task<bool> IsAnyNeighbourNearNavGroupAsync(string mapIndex, RectI rectInt, NavigationGroupType navGroupType,
        bool allowDirtiedMap) =>
        IsNear(rectInt, await GetGroupAsync(mapIndex, navGroupType, allowDirtiedMap));

    public async Task<bool> IsAnyNeighbourInNavGroupAsync(string mapIndex, RectI rectInt, NavigationGroupType navGroupType,
        bool allowDirtiedMap) =>
        (await GetGroupAsync(mapIndex, navGroupType, allowDirtiedMap)).Touches(rectInt);

    public async Task<bool> IsAnyNeighbourInNavGroupAsync(string mapIndex, Vector2I cellPosition, NavigationGroupType navGroupType,
        bool allowDirtiedMap) =>
        (await GetGroupAsync(mapIndex, navGroupType, allowDirtiedMap)).Touches(CellAsRect(cellPosition));

    public async Task<List<Vector2I>> GetNeighboursInNavGroupAsync(string mapIndex, RectI rectInt, NavigationGroupType navGroupType,
        bool allowDirtiedMap) =>
        NeighboursIn(rectInt, await GetGroupAsync(mapIndex, navGroupType, allowDirtiedMap));

    public async Task<NavigationPath> GetPathAsync(string mapIndex, Vector2I start, Vector2I end, NavigationGroupType navGroupType,
        bool allowDirtiedMap) =>
        FindPath(start, end, await GetGroupAsync(mapIndex, navGroupType, allowDirtiedMap));

    /// <summary>
    /// A CellSet does the test itself; for other sets the side cells are tried one by one until one
    /// is found.
    /// </summary>
    public bool IsAnyNeighbourInNavGroup(RectI rectInt, IReadOnlySet<Vector2I> customNavGroup) =>
        customNavGroup is CellSet cells ? cells.Touches(rectInt) : SidesOf(rectInt).Any(customNavGroup.Contains);

    /// <summary>
    /// Only the name reaches the controller; the group is not used. The same name has to be given
    /// again to remove the lock.
    /// </summary>
    public void AddNavGroupCalculationLock(string lockName, NavigationGroupType navGroupType) =>
        NavigationGroupsController.AddCalculationLock(lockName);

    public void RemoveNavGroupCalculationLock(string lockName, NavigationGroupType navGroupType) =>
        NavigationGroupsController.RemoveCalculationLock(lockName);

    public bool IsPositionNavigatable(string mapIndex, Vector2I cellPosition)
    {
        // A map without a data model blocks nothing, so the answer is true.
        if (_mapPlacementDataManager.GetMapDataModel(mapIndex) is not { } model) return true;
        // A blocked cell is refused whatever stands there. Otherwise an empty cell passes, and an
        // occupied one passes only if its item is navigatable.
        return !model.CellsWith(MetaType.NavigationBlock).Contains(cellPosition)
            && (!model.MapItemDefinitionsByRectPositions.TryGetValue(cellPosition, out var item) || item.IsNavigatable);
    }

    public Wait GetCalculationWaiter(string mapIndex, NavigationGroupType navGroupType)
    {
        var isDone = false;
        // The callback sets a local flag that belongs to this waiter alone, so several callers can
        // wait for the same map independently.
        NavigationGroupsController.CallAfterCalculationCompleted(mapIndex, navGroupType, () => isDone = true);
        return Wait.Until(() => isDone);
    }

    /// <summary>The cells round one cell in eight directions, as deep as walls are seen through the fog.</summary>
    public List<Vector2I> GetNearPositions(Vector2I position)
    {
        // A value in the preferences wins over the configured one. The clamp matters at both ends:
        // a negative count would make Enumerable.Range throw, and a large one would make long
        // lists.
        var depth =
            Math.Clamp(Preferences.Has(WallCloudDeepnessKey) ? Preferences.GetInt(WallCloudDeepnessKey) : _cloudDeepness, 0, GreatestDepth);
        // The position itself isn't in the list. With depth 2, position (5, 5) and direction (1,
        // -1) give (6, 4) and (7, 3), and all directions together 16 cells. Depth 0 gives an empty
        // list.
        return [.. _directions.SelectMany(direction => Enumerable.Range(1, depth).Select(distance => position + (direction * distance)))];
    }

    protected override IEnumerator InitializeManager()
    {
        _cloudDeepness = _configurationManager.GetIntConfiguration("Navigation.Clouds.Wall.Deepness", 0);
        // Reported only after the depth is set, so whoever waits for this manager doesn't look
        // with the initial 0.
        SetManagerReady();
        yield break;
    }

    /// <summary>
    /// Lets a single cell go through the same test as a rectangle: cell (3, 4) becomes a rectangle
    /// at (3, 4) of size 1 by 1.
    /// </summary>
    private static RectI CellAsRect(Vector2I cell) => new(cell.X, cell.Y, 1, 1);
    /// <summary>
    /// Cells that touch only at a corner are left out: one has to stand beside the rectangle, not
    /// diagonally to it.
    /// </summary>
    private static RectIntNeighbourIterator SidesOf(RectI rect) => new(rect, includeDiagonal: false);
    /// <summary>
    /// Copied into a new list, so the result stays as it is when the group is refilled later.
    /// </summary>
    private static List<Vector2I> NeighboursIn(RectI rect, CellSet group) => [.. SidesOf(rect).Where(group.Contains)];
    /// <summary>
    /// The path stays on cells of the group but may go diagonally, unlike the neighbour tests.
    /// </summary>
    private static NavigationPath FindPath(Vector2I start, Vector2I end, CellSet group) =>
        new Pathfinder(group, allowDiagonalMove: true).Find(start, end);

    /// <summary>
    /// Stops at the first hit, but builds the full list of near cells for each side it tries, so
    /// the cost grows with depth and with the size of the rectangle.
    /// </summary>
    private bool IsNear(RectI rect, CellSet group) => SidesOf(rect).Any(side => GetNearPositions(side).Exists(group.Contains));

    /// <summary>
    /// With allowDirtiedMap false this may calculate the area inside the call, so it can take much
    /// longer than a lookup.
    /// </summary>
    private CellSet GetGroup(string mapIndex, NavigationGroupType navGroupType, bool allowDirtiedMap) =>
        NavigationGroupsController.GetGroup(mapIndex, navGroupType, allowDirtiedMap);

    private Task<CellSet> GetGroupAsync(string mapIndex, NavigationGroupType navGroupType, bool allowDirtiedMap) =>
        NavigationGroupsController.GetGroupAsync(mapIndex, navGroupType, allowDirtiedMap);
}
