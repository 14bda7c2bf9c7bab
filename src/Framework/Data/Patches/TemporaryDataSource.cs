namespace BrindleCove.Framework.Data.Patches;

/// <summary>The copy that patches work on. What was loaded stays untouched until all of them have succeeded.</summary>
public sealed class TemporaryDataSource(string dataSource, IReadOnlyDictionary<string, SerializableData> dataSourceOrigin)
    : IDataStorageModifier
{
    private readonly Dictionary<string, SerializableData> _copy = [];

    /// <summary>"local" or "cloud".</summary>
    public string DataSource => dataSource;

    public IReadOnlyDictionary<string, SerializableData> DataSourceOrigin => dataSourceOrigin;

    /// <summary>The same copy at every call.</summary>
    public T? GetData<T>(string keyword) where T : SerializableData
    {
        if (!_copy.TryGetValue(keyword, out var record) && dataSourceOrigin.TryGetValue(keyword, out var loaded))
            _copy.Add(keyword, record = loaded.Clone());
        return record as T;
    }

    public void SetData(string keyword, SerializableData record) => _copy[keyword] = record;

    /// <summary>Every record that was read or written, ready to be stored; none if there is none.</summary>
    public IReadOnlyDictionary<string, SerializableData>? SerializeDataSourceCopy()
    {
        foreach (var record in _copy.Values) record.Serialize();
        return _copy.Count == 0 ? null : _copy;
    }
}
