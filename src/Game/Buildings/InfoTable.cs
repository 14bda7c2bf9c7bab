namespace BrindleCove.Game.Buildings;

/// <summary>A table of content whose rows are found by their type.</summary>
public abstract class InfoTable<TInfo> : IInfoTable, ISerializationHooks where TInfo : class, ITypedInfo
{
    /// <summary>Each table shows it under a name of its own, for whoever wants all rows at once.</summary>
    protected Dictionary<string, TInfo> InfosByType { get; private set; } = [];

    /// <summary>The list that content fills.</summary>
    protected abstract List<TInfo> Infos { get; }

    public virtual void OnAfterDeserialize() => InfosByType = Infos.ByType();

    public bool Has(string type) => InfosByType.ContainsKey(type);
    public TInfo? Find(string type) => InfosByType.GetValueOrDefault(type);

    /// <exception cref="KeyNotFoundException">There is none.</exception>
    public TInfo Get(string type) => Find(type) ?? throw new KeyNotFoundException($"No {typeof(TInfo).Name} of type \"{type}\"");

    IEnumerable<ITypedInfo> IInfoTable.Infos => Infos;
    ITypedInfo? IInfoTable.Find(string type) => Find(type);
}

/// <summary>An <see cref="InfoTable{TInfo}"/> of whatever.</summary>
public interface IInfoTable
{
    IEnumerable<ITypedInfo> Infos { get; }

    ITypedInfo? Find(string type);
}
