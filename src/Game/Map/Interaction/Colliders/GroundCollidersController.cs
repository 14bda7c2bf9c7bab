using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Respawn;

namespace BrindleCove.Game.Map.Interaction.Colliders;

/// <summary>Lets the ground of the map hear of touches, and knows which cells are water.</summary>
public sealed class GroundCollidersController : Component
{
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject(Optional = true)] private readonly ClearedRemains? _clearedRemains = null;

    private readonly Dictionary<GroundColliderType, CellSet> _cells = [];

    public List<GroundCollider> Colliders { get; } = [];

    /// <summary>Nobody stands here, though stones or a bridge may lead across.</summary>
    public bool IsWater(Vector2I cell) => IsWet(cell) || IsOf(GroundColliderType.Ford, cell);

    /// <summary>Whoever goes here gets wet feet. No ice bears them.</summary>
    public bool IsWet(Vector2I cell) => IsOf(GroundColliderType.Water, cell) || IsOf(GroundColliderType.Ice, cell);

    /// <summary>
    /// One may walk through a creek, behind a painted tree and through a hedge that was woken, but whoever stops there seems to stand on
    /// them, or can't be seen.
    /// </summary>
    public bool CanStopAt(Vector2I cell) =>
        !IsWater(cell) && !IsOf(GroundColliderType.Tree, cell) && _clearedRemains?.OutlineAt(cell) == null;

    public void Init()
    {
        foreach (var ground in Colliders) ground.Init(_mapInteractionManager);
    }

    private bool IsOf(GroundColliderType kind, Vector2I cell)
    {
        if (!_cells.TryGetValue(kind, out var cells)) _cells[kind] = cells = CellsOf(kind);
        return cells.Contains(cell);
    }

    private CellSet CellsOf(GroundColliderType kind)
    {
        var areas = Colliders.Where(ground => ground.GroundColliderType == kind).Select(ground => ground.Collider).OfType<PlaneCollider>()
            .SelectMany(plane => plane.Areas).Select(area => new RectI((int)area.X, (int)area.Y, (int)area.Size.X, (int)area.Size.Y))
                .ToList();
        if (areas.Count == 0) return new(default);
        var (x, y) = (areas.Min(area => area.X), areas.Min(area => area.Y));
        var cells = new CellSet(new(x, y, areas.Max(area => area.XMax) - x, areas.Max(area => area.YMax) - y));
        foreach (var area in areas) cells.Add(area);
        return cells;
    }
}
