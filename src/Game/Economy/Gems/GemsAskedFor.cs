namespace BrindleCove.Game.Economy.Gems;

/// <summary>
/// What takes gems and is in sight: each <see cref="GemButton"/>, and what bears <see cref="AsksForGems"/>. As long as there is something,
/// so are the gems that the player has.
/// </summary>
public sealed class GemsAskedFor
{
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly HashSet<Component> _places = [];

    public bool AreAny => _places.Count > 0;

    public void Add(Component place)
    {
        if (_places.Add(place) && _places.Count == 1) _signalBus.Fire<GemsAskedForSignal>();
    }

    public void Remove(Component place)
    {
        if (_places.Remove(place) && _places.Count == 0) _signalBus.Fire<GemsAskedForSignal>();
    }
}

/// <summary>A price in gems that is no <see cref="GemButton"/>.</summary>
public sealed class AsksForGems : Component
{
    [Inject] private readonly GemsAskedFor _gemsAskedFor = null!;

    protected override void OnEnable() => _gemsAskedFor.Add(this);
    protected override void OnDisable() => _gemsAskedFor.Remove(this);
}

/// <summary>The first price in gems has come in sight, or the last one has gone.</summary>
public sealed record GemsAskedForSignal;
