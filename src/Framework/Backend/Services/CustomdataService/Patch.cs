namespace BrindleCove.Framework.Backend.Services.CustomdataService;

/// <summary>One change of a document.</summary>
public sealed class Patch
{
    /// <summary>"replace" or "remove".</summary>
    public string? op { get; set; }
    public object? path { get; set; }
    public object? value { get; set; }
}
