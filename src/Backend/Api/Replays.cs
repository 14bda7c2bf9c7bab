namespace BrindleCove.Backend.Api;

/// <summary>An answer as it left.</summary>
/// <param name="IsSecret">It is never stored.</param>
internal sealed record Reply(int Status, byte[] Body, bool IsSecret = false)
{
    public bool IsSuccess => Status < 400;
}

/// <summary>
/// Remembers what writing calls were answered. A game that got no answer sends the same request again, and it must not
/// count twice.
/// </summary>
internal sealed class Replays(Database database, TimeProvider clock)
{
    private const long KeptSeconds = 900;

    private readonly Dictionary<(long Player, string RequestId), (long At, Reply Reply)> _secrets = [];

    private long Now => clock.Seconds();
    private long Oldest => Now - KeptSeconds;

    /// <param name="answer">What it does is undone if it refuses. So that isn't remembered, and may be tried again.</param>
    public Reply Once(long player, string requestId, Func<Reply> answer)
    {
        if (Find(player, requestId) is { } given) return given;
        var reply = database.InTransaction(() =>
        {
            var reply = answer();
            if (reply is { IsSuccess: true, IsSecret: false })
            {
                database.Run($"""
                    INSERT OR REPLACE INTO replays(num, request_id, status, body, at)
                    VALUES({player}, {requestId}, {reply.Status}, {reply.Body}, {Now})
                    """);
            }
            return reply;
        }, reply => reply.IsSuccess);
        if (reply.IsSecret) _secrets[(player, requestId)] = (Now, reply); // only now is it sure that all was stored
        return reply;
    }

    public void Sweep()
    {
        database.Run($"DELETE FROM replays WHERE at<={Oldest}");
        foreach (var (key, secret) in _secrets)
            if (secret.At <= Oldest) _secrets.Remove(key);
    }

    private Reply? Find(long player, string requestId)
    {
        if (_secrets.TryGetValue((player, requestId), out var secret) && secret.At > Oldest) return secret.Reply;
        return database.Rows(
            $"SELECT status, body FROM replays WHERE num={player} AND request_id={requestId} AND at>{Oldest}",
            row => new Reply(row.GetInt32(0), (byte[])row.GetValue(1))).FirstOrDefault();
    }
}
