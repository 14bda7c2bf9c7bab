using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Help;

/// <summary>
/// What the game of whoever asks may decide about their request, besides its goal and its end. All members read it, and one that can't be
/// read would shut them out; so the rest of what they send is never kept.
/// </summary>
/// <param name="Name">Their own.</param>
/// <param name="MostOfEach">That much energy a member may give, unless their game insists, as it does when they tap the button.</param>
internal sealed record HelpForm(string Name, int MostOfEach)
{
    private const string Data = "data", UserName = "UserName", Tasks = "tasks", Conditions = "conditions", Most = "maxAmountPerUser";

    /// <summary>As it is stored. Old requests may hold anything.</summary>
    public static HelpForm? Of(string? stored)
    {
        if (stored == null) return null;
        try
        {
            if (StrictJson.Parse(stored) is JsonObject form) return Read(form);
        }
        catch (JsonException)
        {
            // As for what is no form at all.
        }
        return new("", Helping.MostAtOnce);
    }

    /// <exception cref="JsonException">It isn't what a game writes.</exception>
    public static HelpForm Read(JsonObject form)
    {
        var name = (form[Data] as JsonObject)?.Text(UserName) ?? "";
        var task = form[Tasks] is JsonArray { Count: > 0 } tasks ? tasks[0] as JsonObject : null;
        var most = (task?[Conditions] as JsonObject)?.Number(Most) ?? Helping.MostAtOnce;
        if (!Limits.IsPlain(name, Limits.MemberNameCharacters)) throw new JsonException("No name");
        return new(name, (int)Math.Clamp(most, 1, Helping.MostAtOnce));
    }

    /// <summary>Adds itself to a counter and its only task, where <see cref="Read"/> finds it.</summary>
    public JsonObject WriteTo(JsonObject counter, JsonObject task)
    {
        task[Conditions] = new JsonObject { [Most] = MostOfEach };
        (counter[Data], counter[Tasks]) = (new JsonObject { [UserName] = Name }, new JsonArray(task));
        return counter;
    }

    public override string ToString() => WriteTo(new(), new()).ToJsonString();
}
