namespace BrindleCove.Engine.Wiring;

/// <summary>Marks what the container fills.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public sealed class InjectAttribute : Attribute
{
    public object? Id { get; init; }

    /// <summary>Without a binding the member keeps its own default.</summary>
    public bool Optional { get; init; }
}
