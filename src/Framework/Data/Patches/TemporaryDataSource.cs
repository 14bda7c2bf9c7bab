namespace BrindleCove.Framework.Data.Patches;

/// <summary>The copy that patches work on. What was loaded stays untouched until all of them have succeeded.</summary>
public sealed class TemporaryDataSource(string dataSource, IReadOnlyDictionary<string, SerializableData> dataSourceOrigin)
    : IDataStorageModifier
{
    private readonly Dictionary<string, SerializableData> _dataSourceCopy = [];

    /// <summary>"local" or "cloud".</summary>
    public string DataSource => dataSource;

    public IReadOnlyDictionary<string, SerializableData> DataSourceOrigin => dataSourceOrigin;

    /// <summary>The same copy at every call.</summary>
    public T? GetData<T>(string keyword) where T : SerializableData
    {
        if (!_dataSourceCopy.TryGetValue(keyword, out var record) && dataSourceOrigin.TryGetValue(keyword, out var loaded))
            _dataSourceCopy.Add(keyword, record = loaded.Clone());
        return record as T;
    }

    public void SetData(string keyword, SerializableData record) => _dataSourceCopy[keyword] = record;

    /// <summary>Every record that was read or written, ready to be stored; none if there is none.</summary>
    public IReadOnlyDictionary<string, SerializableData>? SerializeDataSourceCopy()
    {
        foreach (var record in _dataSourceCopy.Values) record.Serialize();
        return _dataSourceCopy.Count == 0 ? null : _dataSourceCopy;
    }
}
