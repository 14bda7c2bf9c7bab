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
            return Outcome.Refused(400, "bad-request");
        var entries = requests.Select(request => Run(request as JsonObject, batch.Player).ToBatchEntry()).ToList();
        return Outcome.Ok(new JsonObject { ["responses"] = new JsonArray([.. entries]) });
    }

    private Outcome Run(JsonObject? request, long player)
    {
        try
        {
            if (request?.Text("method") is not { } method || request.Text("path") is not { } path) return Outcome.Refused(400, "bad-request");
            var call = router().Find(method, path, Encoding.UTF8.GetBytes(request.Text("body") ?? ""), player);
            return call.Route?.MayBeBatched == false
                ? Outcome.Refused(400, "bad-request")
                : database.InSavepoint(call.Answer, outcome => outcome.IsSuccess);
        }
        catch (JsonException)
        {
            return Outcome.Refused(400, "malformed-request-body");
        }
    }
}
