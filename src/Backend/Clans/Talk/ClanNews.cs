using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Talk;

/// <summary>Letters about what somebody in a clan has achieved.</summary>
internal sealed class ClanNews(MessageStore messages)
{
    public const string Type = "ClanRewardableActionMessage";

    private const int KeptSeconds = Moment.Week;

    /// <param name="players">Who hears of it: all of the clan, also whoever has achieved it.</param>
    /// <param name="who">Of whom it tells.</param>
    /// <param name="name">Theirs.</param>
    /// <param name="kind">The number is the game's.</param>
    /// <param name="time">When it happened.</param>
    /// <param name="written">None is now.</param>
    public void Tell(IEnumerable<Member> players, long who, string name, long kind, long time, long? written = null)
    {
        foreach (var player in players)
        {
            var letter = new JsonObject { ["crat"] = kind, ["at"] = time, ["name"] = name };
            messages.Send(player.Number, who, Type, letter, KeptSeconds, written);
        }
    }

    /// <summary>A player is gone for good.</summary>
    public void Forget(long player) => messages.DeleteFrom(player, Type);
}
