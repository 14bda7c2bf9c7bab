using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.WebUtilities;

namespace BrindleCove.Backend.Api;

/// <summary>What a call ended with. Calls leave out what has no value: the game takes a missing member better than null.</summary>
internal sealed record Outcome(int Status, JsonNode? Data, string? ErrorCode)
{
    public static readonly Outcome BadRequest = Refused(400, "bad-request");
    public static readonly Outcome MalformedBody = Refused(400, "malformed-request-body");
    public static readonly Outcome Forbidden = Refused(403, "forbidden");
    public static readonly Outcome InvalidCredentials = Refused(403, "invalid-credentials");
    public static readonly Outcome UnknownUser = Refused(404, "user-not-found");
    public static readonly Outcome InvalidUserId = Refused(404, "invalid-user-id");

    public bool IsSuccess => Status < 400;

    /// <summary>It must not be written down, not even to be given again.</summary>
    public bool IsSecret { get; init; }

    private string Reason => ReasonOf(Status);

    public static string ReasonOf(int status) => ReasonPhrases.GetReasonPhrase(status);

    /// <summary>Without data there is an empty object in its place: the game can't read null.</summary>
    public static Outcome Ok(JsonNode? data = null) => new(200, data ?? new JsonObject(), null);

    /// <summary>The same with data that must not be written down.</summary>
    public static Outcome Secret(JsonNode data) => Ok(data) with { IsSecret = true };

    /// <param name="errorCode">Read by the game, so it keeps its spelling.</param>
    public static Outcome Refused(int status, string errorCode) => new(status, null, errorCode);

    public byte[] ToBody() => JsonSerializer.SerializeToUtf8Bytes(IsSuccess ? ToBatchEntry() : ErrorBody(), WireText.Compact);

    /// <summary>As one of the answers to a batch, where an error keeps its whole body: the game looks for its code there.</summary>
    public JsonObject ToBatchEntry() => new()
    {
        ["status"] = IsSuccess ? "success" : "error",
        ["code"] = Status,
        ["message"] = Reason,
        ["data"] = IsSuccess ? Data : ErrorBody(),
    };

    private JsonObject ErrorBody() => new()
    {
        ["status"] = "error",
        ["code"] = Status,
        ["message"] = Reason,
        ["error"] = new JsonObject { ["code"] = ErrorCode, ["details"] = "" },
    };
}
