using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>What is dragged out of the window of a bed goes to that bed first. From there on it takes others along.</summary>
public sealed class FirstBed
{
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;

    private MapItem? _awaited;

    public void Await(MapItem bed) => _awaited = bed;

    /// <summary>False as long as the first bed wasn't reached. When it is, its light goes out.</summary>
    public bool TryReach(MapItem bed)
    {
        if (_awaited == null) return true;
        if (bed != _awaited) return false;
        _awaited = null;
        _treeFarmManager.SetSelectedTreeFarm(null, false);
        return true;
    }
}
