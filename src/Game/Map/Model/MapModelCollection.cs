namespace BrindleCove.Game.Map.Model;

/// <summary>One run-time model per map.</summary>
public sealed class MapModelCollection<T> where T : class
{
    private readonly Dictionary<string, T> _models = new(StringComparer.Ordinal);

    public T Add(string mapIndex, T model) => _models[mapIndex] = model;
    public bool Remove(string mapIndex) => _models.Remove(mapIndex);
    public T? GetModel(string mapIndex) => _models.GetValueOrDefault(mapIndex);
    public bool ContainsMap(string mapIndex) => _models.ContainsKey(mapIndex);

    /// <summary>The live models, not a copy.</summary>
    public IReadOnlyDictionary<string, T> GetAllModels() => _models;

    /// <summary>Answers how many there were.</summary>
    public int Clear()
    {
        var count = _models.Count;
        _models.Clear();
        return count;
    }
}
