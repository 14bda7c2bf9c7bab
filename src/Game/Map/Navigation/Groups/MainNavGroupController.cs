using System.Collections;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>
/// Keeps the areas of all maps up to date: at once for those who need them now, otherwise in slices over several frames. A
/// newer change stops the calculation that runs and takes over what that had to do.
/// </summary>
public sealed class MainNavGroupController : Service
{
    [Inject] private readonly List<INavigationGroupCalculator> _boundCalculators = [];
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly NavGroupTriggers _triggers = null!;
    [Inject] private readonly NavGroupCalculationPools _pools = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly NavigationCache _navigationCache = new();
    private readonly StringLockBin _calculationLockBin = new();
    private readonly Dictionary<string, MapCalculation> _calculations = new(StringComparer.Ordinal);
    private INavigationGroupCalculator[] _navGroupCalculators = [];

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_mapPlacementDataManager, _expeditionManager, _mapEventManager, _mapLoadManager, .. _boundCalculators];

    /// <summary>The live set. Empty for a map whose data isn't there.</summary>
    public CellSet GetGroup(string mapIndex, NavigationGroupType navGroup, bool allowDirtiedMap)
    {
        if (!_navigationCache.HasCache(mapIndex, navGroup) || (!allowDirtiedMap && IsMapDirty(mapIndex, navGroup)))
            CalculateGroups(mapIndex, navGroup, immediate: true);
        return _navigationCache.GetCachedPositions(mapIndex, navGroup);
    }

    /// <summary>As <see cref="GetGroup"/>, but a calculation that runs already is waited for.</summary>
    public async Task<CellSet> GetGroupAsync(string mapIndex, NavigationGroupType navGroup, bool allowDirtiedMap)
    {
        var isUnderWay = IsUnderWay(mapIndex);
        if (!_navigationCache.HasCache(mapIndex, navGroup) || (IsMapDirty(mapIndex, navGroup) && !isUnderWay && !allowDirtiedMap))
        {
            await CalculateGroupsAsync(mapIndex, navGroup, immediate: true);
            await WaitWhileUnderWay(mapIndex); // a newer change may have taken its turn
        }
        else if (isUnderWay && !allowDirtiedMap) await WaitWhileUnderWay(mapIndex);
        return _navigationCache.GetCachedPositions(mapIndex, navGroup);
    }

    /// <summary>Everything of the map that is dirty, inside the call.</summary>
    /// <param name="mapIndex">The map.</param>
    /// <param name="dirtyNavGroups">What has changed besides.</param>
    /// <param name="immediate">Even while a lock is held.</param>
    public void CalculateGroups(string mapIndex, NavigationGroupType dirtyNavGroups, bool immediate)
    {
        DirtyMap(mapIndex, dirtyNavGroups);
        StopAllCalculationsOfMap(mapIndex);
        if ((_calculationLockBin.IsLocked() && !immediate) || GetModel(mapIndex) is not { } model) return;

        var (eligible, uneligible) = (_pools.GetItemGroups(), _pools.GetItemGroups());
        try
        {
            foreach (var calculator in GetNavigationGroupCalculators(CalculationOf(mapIndex).DirtyGroups))
                calculator.Calculate(
                    _navigationCache.GetCachedPositions(mapIndex, calculator.GetNavGroup()), model, eligible, uneligible);
        }
        finally
        {
            _pools.ReleaseItemGroups(eligible);
            _pools.ReleaseItemGroups(uneligible);
        }

        Finish(CalculationOf(mapIndex));
    }

    /// <summary>The same in slices. It ends early when something newer takes over.</summary>
    public async Task CalculateGroupsAsync(string mapIndex, NavigationGroupType dirtyNavGroups, bool immediate, Action? callback = null)
    {
        DirtyMap(mapIndex, dirtyNavGroups);
        if (callback != null) CallAfterCalculationCompleted(mapIndex, dirtyNavGroups, callback);
        var calculation = CalculationOf(mapIndex);
        if (calculation is { IsPending: true, IsPendingCancelled: false }) return;
        if (calculation.IsCalculating && !await WaitForTurn(calculation)) return;

        var token = calculation.StartRun();
        try
        {
            var isDone = !await CalculateGroupsAsyncInternal(mapIndex, immediate, token).WasCancelled();
            calculation.EndRun();
            if (isDone) Finish(calculation);
            // Somebody couldn't wait and has done it all
            else if (calculation.DirtyGroups == NavigationGroupType.None) calculation.InvokeCalculationCallbacks();
        }
        catch
        {
            // Whoever waits goes on with what was known before.
            calculation.EndRun();
            calculation.InvokeCalculationCallbacks();
            throw;
        }
    }

    /// <summary>
    /// Calls now if nothing is being calculated and at least one of the areas is up to date, otherwise after the next calculation of the
    /// map.
    /// </summary>
    public void CallAfterCalculationCompleted(string mapIndex, NavigationGroupType navGroupType, Action callback)
    {
        if (IsMapCalculating(mapIndex) || IsMapDirty(mapIndex, navGroupType)) CalculationOf(mapIndex).CallWhenDone(callback);
        else callback();
    }

    public void AddCalculationLock(string lockName) => _calculationLockBin.Add(lockName);
    public void RemoveCalculationLock(string lockName) => _calculationLockBin.Remove(lockName);

    /// <summary>All of these groups are dirty.</summary>
    public bool IsMapDirty(string mapIndex, NavigationGroupType navGroup) =>
        _calculations.GetValueOrDefault(mapIndex)?.IsDirty(navGroup) ?? false;
    public bool IsMapCalculating(string mapIndex) => _calculations.GetValueOrDefault(mapIndex)?.IsCalculating ?? false;
    public bool IsCalculationPending(string mapIndex) => _calculations.GetValueOrDefault(mapIndex)?.IsPending ?? false;
    public bool IsPendingCalculationCancelled(string mapIndex) => _calculations.GetValueOrDefault(mapIndex)?.IsPendingCancelled ?? true;

    public void StopCalculationOfMap(string mapIndex) => _calculations.GetValueOrDefault(mapIndex)?.StopRun();
    public void StopPendingCalculationOfMap(string mapIndex) => _calculations.GetValueOrDefault(mapIndex)?.StopPending();

    public void StopAllCalculationsOfMap(string mapIndex)
    {
        StopCalculationOfMap(mapIndex);
        StopPendingCalculationOfMap(mapIndex);
    }

    public void ClearAllCache() => _navigationCache.ClearAllCache();

    public override void Dispose()
    {
        foreach (var mapIndex in _calculations.Keys) StopAllCalculationsOfMap(mapIndex);
    }

    internal bool HasReachableCells(string mapIndex) => _navigationCache.HasCache(mapIndex, NavigationGroupType.Reachable);
    internal void ForgetReachableCells(string mapIndex) => _navigationCache.ClearCache(mapIndex, NavigationGroupType.Reachable);
    internal void ForgetCallbacks(string mapIndex) => _calculations.GetValueOrDefault(mapIndex)?.ForgetCallbacks();

    protected override IEnumerator InitializeManager()
    {
        _navGroupCalculators = [.. _boundCalculators.OrderBy(calculator => calculator.GetNavGroup())];
        _triggers.Listen(this);
        _calculationLockBin.AddLockChangedListener(OnCalculationLockUpdated);
        SetManagerReady();
        yield break;
    }

    private IEnumerable<INavigationGroupCalculator> GetNavigationGroupCalculators(NavigationGroupType navGroups) =>
        _navGroupCalculators.Where(calculator =>
            calculator.GetNavGroup() is not NavigationGroupType.None and var group && (navGroups & group) == group);

    /// <summary>What was dirtied while it ran counts as done, too: whoever dirties a map asks for a new run.</summary>
    private static void Finish(MapCalculation calculation)
    {
        UnDirtyMap(calculation);
        calculation.InvokeCalculationCallbacks();
    }

    private static void UnDirtyMap(MapCalculation calculation) => calculation.DirtyGroups = NavigationGroupType.None;

    private static async Task<bool> WaitForTurn(MapCalculation calculation)
    {
        var token = calculation.StartWaiting();
        calculation.StopRun();
        while (calculation.IsCalculating) await Wait.NextFrame;
        calculation.EndWaiting();
        return !token.IsCancellationRequested;
    }

    private MapCalculation CalculationOf(string mapIndex) => _calculations.GetOrCreate(mapIndex);

    private void DirtyMap(string mapIndex, NavigationGroupType groups)
    {
        CalculationOf(mapIndex).DirtyGroups |= groups;
        _signalBus.Fire(new NavGroupDirtiedSignal(mapIndex, groups));
    }

    /// <summary>With the cells that designers keep under fog: nobody walks there.</summary>
    private UnifiedMapDataModel? GetModel(string mapIndex)
    {
        var model = _mapPlacementDataManager.GetMapDataModel(mapIndex);
        if (model is { CloudsModel: null }) _cloudManager.RefreshForcedHiddenPositions(model);
        return model;
    }

    private async Task CalculateGroupsAsyncInternal(string mapIndex, bool immediate, CancellationToken token)
    {
        if ((_calculationLockBin.IsLocked() && !immediate) || GetModel(mapIndex) is not { } model) throw new OperationCanceledException();

        var groups = CalculationOf(mapIndex).DirtyGroups;
        var (eligible, uneligible) = (_pools.GetItemGroups(), _pools.GetItemGroups());
        try
        {
            foreach (var calculator in GetNavigationGroupCalculators(groups))
                await calculator.CalculateAsync(
                    _navigationCache.GetCachedPositions(mapIndex, calculator.GetNavGroup()), model, eligible, uneligible, token);
        }
        finally
        {
            _pools.ReleaseItemGroups(eligible);
            _pools.ReleaseItemGroups(uneligible);
        }
    }

    /// <summary>Also between a run that was stopped and the one that takes over: the area is half filled then.</summary>
    private bool IsUnderWay(string mapIndex) => IsMapCalculating(mapIndex) || IsCalculationPending(mapIndex);

    private async Task WaitWhileUnderWay(string mapIndex)
    {
        while (IsUnderWay(mapIndex)) await Wait.NextFrame;
    }

    private void OnCalculationLockUpdated(bool isLocked)
    {
        if (isLocked) return;
        foreach (var (mapIndex, calculation) in _calculations.ToList())
        {
            if (calculation.DirtyGroups != NavigationGroupType.None)
                CalculateGroupsAsync(mapIndex, calculation.DirtyGroups, immediate: false).Forget();
        }
    }
}
