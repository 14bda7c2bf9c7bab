namespace BrindleCove.Game.Map.Navigation;

/// <summary>
/// Where one can walk. With <c>allowDirtiedMap</c> a caller takes the area as it is at once, and may miss cells for some frames while it is
/// calculated: nothing that lasts should hang on that. Without it an area that waits for its calculation is calculated inside the call.
/// </summary>
public interface INavigationManager : IService
{
    /// <summary>The live set: it is refilled when the map changes.</summary>
    IReadOnlySet<Vector2I> GetNavigationPositions(string mapIndex, NavigationGroupType navGroupType, bool allowDirtiedMap);

    /// <summary>The lowest corner or any side neighbour of the rectangle lies in the area.</summary>
    bool IsCellReachable(string mapIndex, RectI cellPosition, NavigationGroupType navGroupType, bool allowDirtiedMap);
    bool IsCellInNavGroup(string mapIndex, Vector2I cellPosition, NavigationGroupType navGroupType, bool allowDirtiedMap);
    bool IsAnyNeighbourNearNavGroup(string mapIndex, RectI rectInt, NavigationGroupType navGroupType, bool allowDirtiedMap);
    bool IsAnyNeighbourInNavGroup(string mapIndex, RectI rectInt, NavigationGroupType navGroupType, bool allowDirtiedMap);
    bool IsAnyNeighbourInNavGroup(string mapIndex, Vector2I cellPosition, NavigationGroupType navGroupType, bool allowDirtiedMap);
    List<Vector2I> GetNeighboursInNavGroup(string mapIndex, RectI rectInt, NavigationGroupType navGroupType, bool allowDirtiedMap);

    /// <summary>An empty path where there is no way.</summary>
    NavigationPath GetPath(string mapIndex, Vector2I start, Vector2I end, NavigationGroupType navGroupType, bool allowDirtiedMap);

    Task<IReadOnlySet<Vector2I>> GetNavigationPositionsAsync(string mapIndex, NavigationGroupType navGroupType, bool allowDirtiedMap);
    Task<bool> IsCellReachableAsync(string mapIndex, RectI cellPosition, NavigationGroupType navGroupType, bool allowDirtiedMap);
    Task<bool> IsCellInNavGroupAsync(string mapIndex, Vector2I cellPosition, NavigationGroupType navGroupType, bool allowDirtiedMap);
    Task<bool> IsAnyNeighbourNearNavGroupAsync(string mapIndex, RectI rectInt, NavigationGroupType navGroupType, bool allowDirtiedMap);
    Task<bool> IsAnyNeighbourInNavGroupAsync(string mapIndex, RectI rectInt, NavigationGroupType navGroupType, bool allowDirtiedMap);
    Task<bool> IsAnyNeighbourInNavGroupAsync(string mapIndex, Vector2I cellPosition, NavigationGroupType navGroupType,
        bool allowDirtiedMap);
    Task<List<Vector2I>> GetNeighboursInNavGroupAsync(string mapIndex, RectI rectInt, NavigationGroupType navGroupType,
        bool allowDirtiedMap);
    Task<NavigationPath> GetPathAsync(string mapIndex, Vector2I start, Vector2I end, NavigationGroupType navGroupType,
        bool allowDirtiedMap);

    bool IsAnyNeighbourInNavGroup(RectI rectInt, IReadOnlySet<Vector2I> customNavGroup);

    /// <summary>
    /// While any lock is held, for whichever area, nothing is calculated that nobody asks for: many items can go at once.
    /// </summary>
    void AddNavGroupCalculationLock(string lockName, NavigationGroupType navGroupType);
    void RemoveNavGroupCalculationLock(string lockName, NavigationGroupType navGroupType);

    /// <summary>Nothing blocks the cell for good; what can be cleared doesn't count.</summary>
    bool IsPositionNavigatable(string mapIndex, Vector2I cellPosition);

    /// <summary>
    /// Ends when the area is up to date. For several at once: when nothing is being calculated, and one of them is up to date.
    /// </summary>
    Wait GetCalculationWaiter(string mapIndex, NavigationGroupType navGroupType);
}
