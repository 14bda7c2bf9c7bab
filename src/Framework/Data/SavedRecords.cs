namespace BrindleCove.Framework.Data;

/// <summary>Finds records by their class, for whoever changes a save.</summary>
internal static class SavedRecords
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
