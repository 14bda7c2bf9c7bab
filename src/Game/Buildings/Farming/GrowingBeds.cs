namespace BrindleCove.Game.Buildings.Farming;

/// <summary>Looks after everything that grows on the map, so that not every bed has to do it for itself.</summary>
public sealed class GrowingBeds : Component
{
    private const double Period = 1;

    private readonly List<FarmItemBehaviour> _beds = [];
    private double _next;

    public void Watch(FarmItemBehaviour bed)
    {
        if (!_beds.Contains(bed)) _beds.Add(bed);
    }

    public void Forget(FarmItemBehaviour bed) => _beds.Remove(bed);

    protected override void OnUpdate()
    {
        if (Time.Now < _next) return;
        _next = Time.Now + Period;
        for (var i = _beds.Count - 1; i >= 0; i--) _beds[i].RefreshView();
    }
}
