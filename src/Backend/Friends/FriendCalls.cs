using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Friends;

/// <summary>A player's list of friends, each with their id at a vendor.</summary>
internal sealed class FriendCalls(FriendStore friends, AccountStore accounts, string appId)
{
    /// <summary>The device's identity works like a password, so friends appear with their numbers in its place.</summary>
    public Outcome List(Call call)
    {
        var vid = call.Query("vid") ?? Vendors.Device;
        return Outcome.Ok(new JsonObject
        {
            ["list"] = new JsonArray([.. friends.Of(call.Player)
                .Select(friend => (Number: friend,
                    Id: vid == Vendors.Device
                        ? WireText.Of(friend)
                        : accounts.IdentitiesOf(friend).Find(identity => identity.Vid == vid)?.Uvid))
                .Where(friend => friend.Id != null)
                .Select(friend => new JsonObject { ["appuid"] = AppUserId.Format(friend.Number, appId), ["uvid"] = friend.Id })]),
        });
    }

    /// <summary>Befriends the players whom the vendor knows by these ids.</summary>
    public Outcome Add(Call call)
    {
        var body = call.ReadObject();
        var (vid, ids) = (body.Text("vid"), ReadIds(body["lst"]));
        return Sort(ids, id =>
        {
            if (vid is null or Vendors.Device || accounts.Find(vid, id) is not { Refusal: null } account || account.Number == call.Player)
                return false;
            friends.Join(call.Player, account.Number);
            return true;
        });
    }

    /// <summary>Games repeat here whom they have found on the list. Nobody becomes a friend by their number alone.</summary>
    public Outcome Confirm(Call call) => Sort(
        ReadIds((call.ReadObject()["list"] as JsonObject)?["appuid"]),
        id => long.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && friends.Are(call.Player, number));

    /// <summary>Without ids nobody is removed.</summary>
    public Outcome Remove(Call call)
    {
        foreach (var id in (call.Query("appuids") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries))
            if (AppUserId.Parse(id, appId) is { } friend) friends.Part(call.Player, friend);
        return Outcome.Ok(JsonValue.Create("ok"));
    }

    private static List<string> ReadIds(JsonNode? list)
    {
        if (list is not JsonArray ids || ids.Count > Limits.FriendsNamed) throw new JsonException("No list of ids");
        return [.. ids.Select(id => id is JsonValue value
            && value.TryGetValue<string>(out var text) ? text : throw new JsonException("No id"))];
    }

    private static Outcome Sort(List<string> ids, Predicate<string> isValid)
    {
        var (valid, invalid) = (new JsonArray(), new JsonArray());
        foreach (var id in ids) (isValid(id) ? valid : invalid).Add(JsonValue.Create(id));
        return Outcome.Ok(new JsonObject { ["valid"] = valid, ["invalid"] = invalid });
    }
}
