namespace BrindleCove.Backend.Api;

/// <summary>An answer as it left.</summary>
/// <param name="IsSecret">It is never stored.</param>
internal sealed record Reply(int Status, byte[] Body, bool IsSecret = false);

/// <summary>
/// Remembers what writing calls were answered. A game that got no answer sends the same request again, and it must not
/// count twice.
/// </summary>
internal sealed class Replays(Database database, TimeProvider clock)
{
    private const long KeptSeconds = 900;

    private readonly Dictionary<(long Player, string RequestId), (long At, Reply Reply)> _secrets = [];

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    public Reply Once(long player, string requestId, Func<Reply> answer)
    {
        if (Find(player, requestId) is { } given) return given;
        var reply = answer();

        // What was refused did nothing, so it may be tried again.
        if (reply.IsSecret) _secrets[(player, requestId)] = (Now, reply);
        else if (reply.Status < 400)
        {
            database.Run($"""
                INSERT OR REPLACE INTO replays(num, request_id, status, body, at)
                VALUES({player}, {requestId}, {reply.Status}, {reply.Body}, {Now})
                """);
        }
        return reply;
    }

    public void Sweep()
    {
        database.Run($"DELETE FROM replays WHERE at<={Now - KeptSeconds}");
        foreach (var (key, secret) in _secrets)
            if (secret.At <= Now - KeptSeconds) _secrets.Remove(key);
    }

    private Reply? Find(long player, string requestId) =>
        _secrets.TryGetValue((player, requestId), out var secret) ? secret.Reply : database.Rows(
        $"SELECT status, body FROM replays WHERE num={player} AND request_id={requestId} AND at>{Now - KeptSeconds}",
        row => new Reply(row.GetInt32(0), (byte[])row.GetValue(1)))
        .FirstOrDefault();
}
