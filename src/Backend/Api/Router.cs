/*
 * Turns a method and a raw target into a RoutedCall that its caller runs later. Find walks the
 * routes in the given order, and the first that fits method, path and app decides, even if its
 * access check then refuses. A handler runs only when Answer is invoked, so BackendApplication can
 * look at Writes first and choose between a plain read, a transaction and a remembered answer.
 */
using System.Text.Json;

namespace BrindleCove.Backend.Api;

/// <summary>Finds who answers a call and checks that the caller may ask.</summary>
internal sealed class Router(IReadOnlyList<ApiRoute> routes, string appId)
{
    /// <param name="login">None for a token that doesn't count.</param>
    public RoutedCall Find(string method, string target, byte[] body, Login? login)
    {
        if (target.Length > Limits.TargetCharacters) return Refuse(null, Outcome.Refused(414, "target-too-long"));
        var raw = new RawTarget(target);
        foreach (var route in routes)
        {
            if (route.Match(method, raw.Segments) is not { } names || names.GetValueOrDefault("app", appId) != appId) continue;
            if (Check(route.Access, names, login?.Player) is { } refusal) return Refuse(route, refusal);
            var call = new Call(raw, names, body, login ?? default);
            return new RoutedCall(route, () => Run(route, call), IsRefused: false);
        }
        return Refuse(null, Outcome.Refused(404, "route-not-found"));
    }

    private static RoutedCall Refuse(ApiRoute? route, Outcome refusal) => new(route, () => refusal, IsRefused: true);

    private static Outcome Run(ApiRoute route, Call call)
    {
        // A 400 is no success, so BackendApplication.Run has the transaction of a writing call
        // undone.
        try
        {
            return route.Answer(call);
        }
        catch (JsonException)
        {
            return Outcome.MalformedBody;
        }
    }

    private Outcome? Check(Access access, Dictionary<string, string> names, long? player)
    {
        if (access == Access.Anybody) return null;
        if (player == null) return Outcome.Refused(401, "token-expired");
        // From here on number 0 passes only Access.Game. An id that can't be parsed gives null and
        // equals no player.
        var mayCall = access switch
        {
            Access.Game => player == 0,
            Access.Player => player != 0,
            _ => player != 0 && AppUserId.Parse(names["me"], appId) == player,
        };
        return mayCall ? null : Outcome.Forbidden;
    }
}

/// <summary>A call with its answer at hand, which may be a refusal.</summary>
internal sealed record RoutedCall(ApiRoute? Route, Func<Outcome> Answer, bool IsRefused)
{
    /// <summary>
    /// IsRefused is asked first because a refused call may have no Route.
    /// </summary>
    public bool Writes => !IsRefused && Route!.Writes;
}
