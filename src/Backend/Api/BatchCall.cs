using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Api;

/// <summary>
/// Many calls in one request, run in their order. All that succeed reach the disk together; one that fails undoes only
/// itself.
/// </summary>
internal sealed class BatchCall(Database database, Func<Router> router)
{
    public Outcome Run(Call batch)
    {
        if (batch.ReadObject()["requests"] is not JsonArray requests || requests.Count > Limits.BatchEntries)
            return Outcome.BadRequest;
        var (entries, length, isSecret) = (new JsonArray(), 0L, false);
        foreach (var request in requests)
        {
            // A short request may ask for the whole save two hundred times.
            var outcome = length < Limits.BatchAnswerCharacters
                ? Run(request as JsonObject, batch.Login)
                : Outcome.Refused(413, "answer-too-large");
            var entry = outcome.ToBatchEntry();
            length += entry.ToJsonString().Length;
            entries.Add((JsonNode)entry);
            isSecret |= outcome.IsSecret;
        }
        return Outcome.Ok(new JsonObject { ["responses"] = entries }) with { IsSecret = isSecret };
    }

    private Outcome Run(JsonObject? request, Login login)
    {
        try
        {
            if (request?.Text("method") is not { } method || request.Text("path") is not { } path)
                return Outcome.BadRequest;
            var call = router().Find(method, path, Encoding.UTF8.GetBytes(request.Text("body") ?? ""), login);
            return call.Route?.MayBeBatched == false
                ? Outcome.BadRequest
                : database.InSavepoint(call.Answer, outcome => outcome.IsSuccess);
        }
        catch (JsonException)
        {
            return Outcome.MalformedBody;
        }
    }
}
