namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>A group for each item of a map, under the item's number in its <see cref="Cells.ItemGrid"/>.</summary>
public sealed class ItemGroups
{
    private byte[] _groups = []; // one more than the group; 0 where nothing is known

    public bool TryGet(int item, out NavigationGroupType group)
    {
        var known = item < _groups.Length ? _groups[item] : 0;
        group = (NavigationGroupType)(known - 1);
        return known != 0;
    }

    public void Set(int item, NavigationGroupType group)
    {
        if (item >= _groups.Length) Array.Resize(ref _groups, Math.Max(item + 1, _groups.Length * 2));
        _groups[item] = (byte)(group + 1);
    }

    public void Clear() => Array.Clear(_groups);
}
