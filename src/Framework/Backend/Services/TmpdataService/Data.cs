namespace BrindleCove.Framework.Backend.Services.TmpdataService;

/// <summary>What a slot holds.</summary>
public sealed class Data
{
    /// <summary>Seconds it was written for.</summary>
    public long? ttl { get; set; }
    public object? value { get; set; }
}

public sealed class DeleteResponse;
