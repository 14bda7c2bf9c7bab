namespace BrindleCove.Framework.Backend.Services.LogService;

public sealed class IdentityRequest
{
    public string? pool { get; set; }
}

public sealed class IdentityResponse
{
    public string? identityId { get; set; }
}

/// <summary>Records as their bytes in Base64.</summary>
public sealed class RecordBatch
{
    public List<string>? records { get; set; }
}

public sealed class RecordBatchResponse
{
    public int failed { get; set; }

    /// <summary>One for each record, in order; none for those that were taken.</summary>
    public List<string?>? errors { get; set; }
}
