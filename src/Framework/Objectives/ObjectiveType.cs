using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Framework.Objectives;

public sealed class ObjectiveType
{
    public ObjectiveType() { }

    public ObjectiveType(string type, int order) => (Type, Order) = (type, order);

    public int Id { get; set; }
    public string Type { get; set; } = "";

    /// <summary>How many objectives of this type are open at once, at most.</summary>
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
