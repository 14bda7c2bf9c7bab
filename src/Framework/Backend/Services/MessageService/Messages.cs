namespace BrindleCove.Framework.Backend.Services.MessageService;

public sealed class MessageRequest
{
    /// <summary>Seconds that it is kept.</summary>
    public int exp { get; set; }

    /// <summary>What it says; its form depends on the type.</summary>
    public object? message { get; set; }
    public string? phase { get; set; }
    public string? type { get; set; }
}

/// <summary>A copy of a message in somebody's box.</summary>
public class ShortMessage
{
    public string? appuid { get; set; }

    /// <summary>Until when it is kept: Unix seconds, other than in a <see cref="MessageRequest"/>.</summary>
    public long? exp { get; set; }
    public string? from { get; set; }
    public object? message { get; set; }
    public string? mid { get; set; }
    public string? phase { get; set; }
    public string? type { get; set; }
}

public sealed class Message : ShortMessage
{
    public string? ts { get; set; }
}

public sealed class MIDResponse
{
    public string? mid { get; set; }
}

public sealed class MIDs
{
    public List<string> mids { get; set; } = [];
}

public sealed class UpdateMessageRequest
{
    public string? phase { get; set; }
}
