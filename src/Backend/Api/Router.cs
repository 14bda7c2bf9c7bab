using System.Text.Json;

namespace BrindleCove.Backend.Api;

/// <summary>Finds who answers a call and checks that the caller may ask.</summary>
internal sealed class Router(IReadOnlyList<ApiRoute> routes, string appId)
{
    /// <summary>Says why not, or names the route and the call for it.</summary>
    /// <param name="player">None for a token that doesn't count; 0 for the game itself.</param>
    public (Outcome? Refusal, ApiRoute? Route, Call? Call) Find(string method, string target, byte[] body, long? player)
    {
        if (target.Length > Limits.TargetCharacters) return (Outcome.Refused(414, "target-too-long"), null, null);
        var raw = new RawTarget(target);
        foreach (var route in routes)
        {
            if (route.Match(method, raw.Segments) is not { } names || names.GetValueOrDefault("app", appId) != appId) continue;
            return Refuse(route.Access, names, player) is { } refusal
                ? (refusal, route, null)
                : (null, route, new Call(raw, names, body, player ?? 0));
        }
        return (Outcome.Refused(404, "route-not-found"), null, null);
    }

    public static Outcome Run(ApiRoute route, Call call)
    {
        try
        {
            return route.Answer(call);
        }
        catch (JsonException)
        {
            return Outcome.Refused(400, "malformed-request-body");
        }
    }

    private Outcome? Refuse(Access access, Dictionary<string, string> names, long? player)
    {
        if (access == Access.Anybody) return null;
        if (player == null) return Outcome.Refused(401, "token-expired");
        var mayCall = access switch
        {
            Access.Game => player == 0,
            Access.Player => player != 0,
            _ => player != 0 && AppUserId.Parse(names["me"], appId) == player,
        };
        return mayCall ? null : Outcome.Refused(403, "forbidden");
    }
}
