namespace BrindleCove.Framework.Backend.Blocking;

/// <summary>The list as it is kept, here and on the backend.</summary>
internal sealed class UserBlockData
{
    public List<int> BlockedUsers { get; set; } = [];

    /// <summary>Who wrote it. None: they don't know yet what the account holds.</summary>
    public string? DeviceId { get; set; }
}
