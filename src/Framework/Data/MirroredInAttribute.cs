namespace BrindleCove.Framework.Data;

/// <summary>
/// The game works on this field, the save holds its entries as JSON texts in another one. So the cloud copy changes
/// entry by entry instead of as a whole.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class MirroredInAttribute(string field) : Attribute
{
    public string Field { get; } = field;
}
