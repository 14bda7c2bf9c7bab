namespace BrindleCove.Engine.Assets;

/// <summary>One loaded object, or one that is on its way with those who wait for it.</summary>
internal sealed class AssetSlot(AssetRow row, AssetReader reader)
{
    private List<Action<object?>>? _waiting = [];

    public AssetRow Row => row;
    public AssetReader Reader => reader;
    public object? Asset { get; private set; }
    public bool IsLoaded => _waiting == null;

    /// <summary>At once if it is there.</summary>
    public void Then(Action<object?> next)
    {
        if (_waiting == null) next(Asset);
        else _waiting.Add(next);
    }

    /// <summary>The first one counts: what was needed at once may be done before its worker.</summary>
    public void Fill(object? asset)
    {
        if (_waiting == null) return;
        var waiting = _waiting;
        (Asset, _waiting) = (asset, null);
        foreach (var next in waiting) next(asset);
    }
}
