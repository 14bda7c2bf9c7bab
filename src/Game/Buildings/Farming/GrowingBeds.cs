using BrindleCove.Game.Map.Clearing;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>
/// Looks after all beds of the map, so that not every bed has to do it for itself: crops grow, and ripe ones glitter now and then.
/// </summary>
public sealed class GrowingBeds : Component
{
    private const double _refreshDuration = 1; // in seconds
    private const double SecondsBetweenGlints = 3;
    private const float GlintSeconds = 2;

    [Inject] private readonly IMapFxManager _mapFxManager = null!;

    private readonly List<FarmItemBehaviour> _growing = [];
    private readonly List<FarmItemBehaviour> _ripe = [];
    private double _next;
    private double _nextGlint;

    public void Watch(FarmItemBehaviour bed, bool isRipe)
    {
        var (list, other) = isRipe ? (_ripe, _growing) : (_growing, _ripe);
        other.Remove(bed);
        if (!list.Contains(bed)) list.Add(bed);
    }

    public void Forget(FarmItemBehaviour bed)
    {
        _growing.Remove(bed);
        _ripe.Remove(bed);
    }

    protected override void OnUpdate()
    {
        if (Time.Now < _next) return;
        _next = Time.Now + _refreshDuration;
        for (var i = _growing.Count - 1; i >= 0; i--) _growing[i].RefreshView();
        if (Time.Now >= _nextGlint && _ripe.Count > 0) Glint(_ripe[Chance.Looks.Next(0, _ripe.Count)]);
    }

    private void Glint(FarmItemBehaviour bed)
    {
        _nextGlint = Time.Now + SecondsBetweenGlints;
        _mapFxManager.CreateFX(ClearingEffects.Glints, bed.MapItem.GetRectCenterWorldPosition(), 1, GlintSeconds);
    }
}
