using System.Collections;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Map.Model;

/// <summary>
/// A service that keeps one model for each map, and the save's record of them. It says which record, and how a model is
/// read and written; loading, saving, forgetting a map and beginning anew are done here. It saves at the end of every
/// operation that changes a model, with <see cref="Manager.Save"/>.
/// </summary>
/// <remarks>
/// Whoever takes part when the staff begin the game anew also names <see cref="IDataResettable"/>. Whoever has
/// dependencies of their own adds them to these.
/// </remarks>
/// <typeparam name="TModel">What is known of one map while the game runs.</typeparam>
/// <typeparam name="TRecord">What stands in the save under <see cref="Keyword"/>.</typeparam>
/// <typeparam name="TSaved">The part of one map in it.</typeparam>
public abstract class SavedByMap<TModel, TRecord, TSaved> : Manager, IDynamicMapData
    where TModel : class where TRecord : SerializableData where TSaved : SerializableData, new()
{
    [Inject] private readonly DataManager _dataManager = null!;

    /// <summary>Whoever has parts that work on the models as well shares a collection with them.</summary>
    protected virtual MapModelCollection<TModel> Maps { get; } = new();

    /// <summary>All that is kept, by map. Live, not a copy.</summary>
    protected IReadOnlyDictionary<string, TModel> Models => Maps.GetAllModels();

    protected abstract string Keyword { get; }

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    public IEnumerator ResetData()
    {
        if (Maps.Clear() > 0) Save();
        yield break;
    }

    public void InitMapData(string mapIndex) { }

    public virtual bool RemoveMapData(string mapIndex)
    {
        var isRemoved = Maps.Remove(mapIndex);
        if (isRemoved) Save();
        return isRemoved;
    }

    public override void LoadData()
    {
        if (Record is not { } record || MapsIn(record) is not { Count: > 0 } maps) return;
        Maps.Clear();
        foreach (var (mapIndex, saved) in maps) Maps.Add(mapIndex, Read(mapIndex, saved));
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        var maps = MapsIn(record);
        maps.Clear();
        foreach (var (mapIndex, model) in Models)
            if (Write(model) is { } saved) maps.Add(mapIndex, saved);
        _dataManager.SetData(Keyword, record, isImmediate);
    }

    protected abstract Dictionary<string, TSaved> MapsIn(TRecord record);

    protected abstract TModel Read(string mapIndex, TSaved saved);

    /// <summary>None if there is nothing worth keeping.</summary>
    protected abstract TSaved? Write(TModel model);

    protected TModel? GetModel(string mapIndex) => Maps.GetModel(mapIndex);

    /// <summary>Of a map of which nothing is known yet, what an empty record says.</summary>
    protected TModel GetOrCreateMapModel(string mapIndex) => Maps.GetModel(mapIndex) ?? Maps.Add(mapIndex, Read(mapIndex, new()));
    protected void SetModel(string mapIndex, TModel model) => Maps.Add(mapIndex, model);

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        yield break;
    }

    private TRecord? Record => _dataManager.GetData<TRecord>(Keyword);
}
