using System.Runtime.CompilerServices;

namespace BrindleCove.Engine.Hosting;

/// <summary>
/// The systems of one game by their kinds. They are asked for many times in each frame, and a dictionary would take ten times as long.
/// </summary>
internal sealed class SystemTable
{
    private (nint Kind, EngineSystem? System)[] _places = new (nint, EngineSystem?)[128]; // a power of two, at most half full
    private int _count;

    public T? Find<T>() where T : EngineSystem => Unsafe.As<T>(_places[PlaceOf(_places, KindOf<T>())].System);

    public void Add<T>(T system) where T : EngineSystem
    {
        var place = PlaceOf(_places, KindOf<T>());
        if (_places[place].Kind == 0 && ++_count > _places.Length / 2)
        {
            Grow();
            place = PlaceOf(_places, KindOf<T>());
        }

        _places[place] = (KindOf<T>(), system);
    }

    /// <summary>Its place stays taken, or those behind it wouldn't be found.</summary>
    public void Remove<T>() where T : EngineSystem => _places[PlaceOf(_places, KindOf<T>())].System = null;

    private void Grow()
    {
        var places = new (nint Kind, EngineSystem? System)[_places.Length * 2];
        foreach (var taken in _places.Where(place => place.Kind != 0)) places[PlaceOf(places, taken.Kind)] = taken;
        _places = places;
    }

    /// <summary>Where it stands, or the free place where it would.</summary>
    private static int PlaceOf((nint Kind, EngineSystem? System)[] places, nint kind)
    {
        var place = (int)(kind >> 4) & (places.Length - 1); // the lowest bits are the same for all
        while (places[place].Kind != kind && places[place].Kind != 0) place = (place + 1) & (places.Length - 1);
        return place;
    }

    private static nint KindOf<T>() => typeof(T).TypeHandle.Value;
}
