using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Game.Economy.Exchange.Commits;

/// <summary>A gain or cost that was promised.</summary>
public sealed class ExchangeCommit
{
    public ExchangeData Exchange { get; set; } = new();
    public int ReasonId { get; set; }

    /// <summary>The thing that caused it, 0 if there is none.</summary>
    public int ReasonItemId { get; set; }
    public CommitState State { get; set; }

    /// <summary>Titles the window that is to show it. None: it is paid without one.</summary>
    public string? Title { get; set; }

    /// <summary>For the log only.</summary>
    public Dictionary<string, object?>? Extra { get; set; }

    /// <summary>The first save that holds the deed this pays for. None: every save does.</summary>
    public SavePoint? Deed { get; set; }

    /// <summary>It has been applied; the first save that holds the result. None: it hasn't.</summary>
    public SavePoint? Applied { get; set; }

    public bool IsFor(ExchangeData exchange, int reasonId, int reasonItemId) =>
        ReasonId == reasonId && ReasonItemId == reasonItemId
        && Exchange.Type == exchange.Type && Exchange.SubType == exchange.SubType && Exchange.Value == exchange.Value;

    public Dictionary<string, object?> GetLogExtra(CommitState? state = null)
    {
        var extra = Extra == null ? [] : new Dictionary<string, object?>(Extra);
        extra["exchangeCommitInfo"] = new Dictionary<string, object?>
        {
            ["reasonId"] = ReasonId,
            ["reasonItemId"] = ReasonItemId,
            ["type"] = Exchange.Type,
            ["subType"] = Exchange.SubType,
            ["value"] = Exchange.Value,
            ["state"] = (state ?? State).ToString(),
        };
        return extra;
    }
}
