using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>What the player may clear beside the thing that a lesson marks, as long as enough energy is left for the story.</summary>
public sealed class Detours : Component
{
    /// <summary>More than the story asks for at once while lessons are given.</summary>
    private const int LeastEnergy = 20;

    /// <summary>So long after a click on something else, or with the mouse on it, the marked thing keeps quiet.</summary>
    private const float SecondsAway = 6;

    [Inject] private readonly ClearableItems _clearableItems = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;

    private readonly HashSet<MapItem> _open = [];
    private readonly HashSet<MapItem> _taken = [];
    private IReadOnlyList<MapItem>? _marked;
    private MapItem? _goal;
    private bool _areAllOpen;
    private bool _isOnlyWatched;
    private double _touchedAt = double.NegativeInfinity;
    private double _pointedAt = double.NegativeInfinity;

    private bool AreAffordable => _energyManager.GetEnergy(ScoreType.Energy) >= LeastEnergy;

    public bool AreOpen => _open.Count > 0;

    /// <summary>The player looks at the price of something else, or clears it.</summary>
    public bool IsOnOne => Math.Max(_touchedAt, _pointedAt) >= Time.UnscaledNow - SecondsAway;

    /// <summary>The player has clicked on it of their own accord.</summary>
    public bool IsTaken(MapItem item) => _taken.Contains(item);

    public bool IsTakenSince(double time) => _touchedAt >= time;

    /// <summary>The player looks for their way: what is marked speaks up again.</summary>
    public void End() => _touchedAt = _pointedAt = double.NegativeInfinity;

    /// <param name="marked">The lesson itself says when these can be touched.</param>
    /// <param name="goal">What the quest is about: for that the energy is kept.</param>
    public void Open(IReadOnlyList<MapItem> marked, MapItem? goal)
    {
        (_marked, _goal) = (marked, goal);
        OpenWhatIsInReach();
    }

    /// <summary>Nothing is shut: it is only noted what the player turns to.</summary>
    public void Watch(IReadOnlyList<MapItem> marked) => (_marked, _isOnlyWatched) = (marked, true);

    /// <summary>With little energy left only the goal stays open, and what costs nothing, such as chests.</summary>
    public void KeepAffordable()
    {
        if (_areAllOpen != AreAffordable) OpenWhatIsInReach();
    }

    public void Close()
    {
        Forbid();
        (_marked, _goal, _isOnlyWatched) = (null, null, false);
        End();
    }

    protected override void OnEnable()
    {
        Listen<MapItemTouchSuccessSignal>(signal => OnTouched(signal.MapItem));
        Listen<BasicMapItemUIClickedSignal>(signal => OnTouched(signal.MapItem));
        Listen<PricePointedAtSignal>(signal =>
            _pointedAt = signal.MapItem is { } item && IsBeside(item) ? Time.UnscaledNow : double.NegativeInfinity);
        Listen<MapItemCreationsEndedAfterRemoveSignal>(OpenWhatIsInReach);
        Listen<ExpeditionChangedSignal>(_taken.Clear);
    }

    /// <summary>Whoever has cleared a tree may go on with what stood behind it.</summary>
    private void OpenWhatIsInReach()
    {
        if (_marked == null || _isOnlyWatched) return;
        if (_areAllOpen != AreAffordable) Forbid();
        _areAllOpen = AreAffordable;
        foreach (var item in _clearableItems.FindAll().Except(_marked)
            .Where(item => _areAllOpen || item == _goal || !_requirementChecker.HasRequirement(item.Definition)).ToList())
            if (_open.Add(item)) _mapInteractionManager.GetMapItemInteractionsReverseLockBin().Add(item);
    }

    private void Forbid()
    {
        foreach (var item in _open) _mapInteractionManager.GetMapItemInteractionsReverseLockBin().Remove(item);
        _open.Clear();
    }

    private bool IsBeside(MapItem item) => _isOnlyWatched ? !_marked!.Contains(item) : _open.Contains(item);

    private void OnTouched(MapItem item)
    {
        if (!IsBeside(item)) return;
        _taken.Add(item);
        _touchedAt = Time.UnscaledNow;
    }
}
