using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Framework.Objectives;

public sealed class ObjectiveType
{
    public ObjectiveType() { }

    public ObjectiveType(string type, int order) => (Type, Order) = (type, order);

    public int Id { get; set; }
    public string Type { get; set; } = "";

    /// <summary>Once so many of this type are open, others wait. The next of a series doesn't, nor one that somebody chooses.</summary>
    public int Limit { get; set; }

    public int Order { get; set; }
}

[ContentTable("QuestTypes")]
public sealed class ObjectiveTypeCollection : ISerializationHooks
{
    private readonly Dictionary<int, ObjectiveType> _typesById = [];

    public List<ObjectiveType> ObjectiveTypes { get; set; } = [];

    public ObjectiveType? GetObjectiveType(int typeId) => _typesById.GetValueOrDefault(typeId);
    public int GetObjectiveTypeLimit(int typeId) => GetObjectiveType(typeId)?.Limit ?? 0;

    public void OnAfterDeserialize()
    {
        _typesById.Clear();
        foreach (var type in ObjectiveTypes) _typesById.Add(type.Id, type);
    }
}
