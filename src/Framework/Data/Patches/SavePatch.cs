using System.Collections;

namespace BrindleCove.Framework.Data.Patches;

/// <summary>
/// A patch that changes a save in one go. Patches know the numbers and names of their time by heart: what the game calls
/// them today is of no use to an old save. This repository begins with version 1.34.0, so quests and places that are named
/// here may never have been in its content.
/// </summary>
public abstract class SavePatch : VersionPatchBase
{
    [Inject] private readonly VersionUpdater _versionUpdater = null!;

    public sealed override IEnumerator UpdateRoutine(Action success)
    {
        if (TryApply(() => Change(_versionUpdater))) success();
        yield break;
    }

    /// <summary>All records that are read are stored again, so it is enough to change them.</summary>
    protected abstract void Change(IDataStorageModifier save);
}

public static class SavedRecords
{
    /// <summary>Every save has every record, if only an empty one.</summary>
    public static T Get<T>(this IDataStorageModifier save) where T : SerializableData =>
        save.GetData<T>(KeywordOf<T>()) ?? throw new InvalidOperationException($"The save has no record \"{KeywordOf<T>()}\"");

    public static void Replace<T>(this IDataStorageModifier save, T record) where T : SerializableData =>
        save.SetData(KeywordOf<T>(), record);

    /// <summary>One more of a thing that is counted by its id.</summary>
    public static void AddOne(this Dictionary<string, int> held, string id) => held[id] = held.GetValueOrDefault(id) + 1;

    /// <summary>What a record's class is called between "Wisp" and "Data".</summary>
    private static string KeywordOf<T>() => typeof(T).Name["Wisp".Length..^"Data".Length];
}
