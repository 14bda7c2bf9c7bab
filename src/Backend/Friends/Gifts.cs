using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Friends;

/// <summary>
/// Small things between friends: one a day to each, and one request. Neighbours send something by themselves on two days a week, and
/// what they are asked for if one of them has it. What they would have sent by now is worked out when the player looks, so of each there is
/// never more than one parcel in the box.
/// </summary>
internal sealed class Gifts(Database database, FriendStore friends, MessageStore messages, Neighbourhood neighbours, BackendOptions options)
{
    private const string Gift = "GiftMessage";
    private const string Request = "GiftRequestMessage";
    private const int DaysToSecondGift = 3;
    private const int DaysOfWeek = 7;
    private const int SecondsToAnswer = 60;

    /// <summary>Currencies, resources and potions, as the game counts them.</summary>
    private const int FirstType = 2, LastType = 4;

    private static readonly Func<JsonObject, JsonObject> Form = LetterForm.Of(["fId"], ["gty", "gsty"]);

    private long Now => options.Clock.Seconds();

    /// <summary>The games count their limits by the same days.</summary>
    private long Today => Now / LiveCalendar.Day;

    private int GiftSeconds => neighbours.Table.GiftDays * LiveCalendar.Day;

    public IEnumerable<LetterKind> Kinds =>
    [
        new(Gift, Form, GiftSeconds, letter => Refuse(Gift, letter)),
        new(Request, Form, GiftSeconds, RefuseRequest),
    ];

    /// <summary>Puts into the player's box what their neighbours have sent.</summary>
    public void Bring(long player)
    {
        var parcels = FindDue(player);
        if (parcels.Count == 0) return;
        database.InSavepoint(() =>
        {
            foreach (var parcel in parcels)
            {
                if (parcel.Day is { } day) database.Run($"UPDATE friends SET gift_day={day} WHERE num={player} AND friend={parcel.Friend}");
                else database.Run($"DELETE FROM asked_gifts WHERE num={player} AND friend={parcel.Friend}");
                messages.Send(player, parcel.Friend, Gift, parcel.Content, parcel.Seconds);
            }
        });
    }

    public void Sweep()
    {
        database.Run($"DELETE FROM friend_letters WHERE day<{Today - 1} OR day>{Today}");
        TurnBack(LiveCalendar.Ours.DayAt(Now));
    }

    /// <summary>After a clock was set back no neighbour waits with their gifts until it is there again.</summary>
    private void TurnBack(int day)
    {
        database.Run($"UPDATE friends SET since={Now} WHERE since>{Now}");
        database.Run($"UPDATE friends SET gift_day={day} WHERE gift_day>{day}");
        database.Run($"UPDATE asked_gifts SET due={Now} WHERE due>{Now + SecondsToAnswer}");
    }

    private Outcome? Refuse(string type, Letter letter)
    {
        if (!friends.Are(letter.From, letter.To) || !IsReadable(letter)) return Outcome.Forbidden;
        var isFirst = database.Run(
            $"INSERT OR IGNORE INTO friend_letters(num, friend, type, day) VALUES({letter.From}, {letter.To}, {type}, {Today})") > 0;
        return isFirst ? null : LetterKind.AlreadySent;
    }

    /// <summary>
    /// One letter that their game can't read would cost the friend their whole box, and goods that it doesn't know have no name there.
    /// Newer content may bring some that aren't known here.
    /// </summary>
    private bool IsReadable(Letter letter) =>
        letter.Body.Text("fId") == AppUserId.Format(letter.To, options.AppId)
        && letter.Body.Number("gty") is >= FirstType and <= LastType and var type
        && letter.Body.Number("gsty") is > 0 and <= int.MaxValue and var subType
        && (options.ContentFolder != null || KnownGoods.Has((int)type, (int)subType));

    /// <summary>Gems and the like are nobody's to give away.</summary>
    private bool AreAtHand(JsonObject wish) =>
        neighbours.Table.People.Any(person => person.Gift is { } gift && gift.Type == wish.Number("gty")
            && gift.SubType == wish.Number("gsty"));

    /// <summary>A neighbour who is asked sets out at once.</summary>
    private Outcome? RefuseRequest(Letter letter)
    {
        if (!neighbours.Has(letter.To)) return Refuse(Request, letter);
        if (!AreAtHand(letter.Body)) return Outcome.Forbidden;
        if (Refuse(Request, letter) is { } refusal) return refusal;
        database.Run($"""
            INSERT OR REPLACE INTO asked_gifts(num, friend, due, type, subtype)
            VALUES({letter.From}, {letter.To}, {Now + SecondsToAnswer}, {letter.Body.Number("gty")}, {letter.Body.Number("gsty")})
            """);
        return null;
    }

    private List<Parcel> FindDue(long player)
    {
        var rows = database.Rows(
            $"""
            SELECT f.friend, f.since, f.gift_day, a.type, a.subtype
            FROM friends f LEFT JOIN asked_gifts a ON a.num=f.num AND a.friend=f.friend AND a.due<={Now}
            WHERE f.num={player} AND NOT EXISTS(
                SELECT 1 FROM messages m WHERE m.owner=f.num AND m.from_num=f.friend AND m.type={Gift} AND m.expires>{Now})
            """,
            row => (Friend: row.GetInt64(0), Since: row.GetInt64(1), LastDay: row.GetInt64(2),
                Asked: row.IsDBNull(3) ? null : new Goods(row.GetInt32(3), row.GetInt32(4), 1)));
        return [.. rows.Where(row => neighbours.Has(row.Friend)).Select(row => row.Asked is { } asked
            ? new Parcel(row.Friend, Describe(player, asked), GiftSeconds, null)
            : FindOwn(player, row.Friend, Math.Max(row.LastDay + 1, LiveCalendar.Ours.DayAt(row.Since)))).OfType<Parcel>()];
    }

    /// <summary>What the neighbour has sent last of their own accord, if that was on this day or later.</summary>
    private Parcel? FindOwn(long player, long friend, long firstDay)
    {
        if (neighbours.Table.People.FirstOrDefault(person => person.Number == friend)?.Gift is not { } gift) return null;
        var weekday = neighbours.Chance.Draw($"gift|{friend}", DaysOfWeek);
        int[] weekdays = [weekday, (weekday + DaysToSecondGift) % DaysOfWeek];
        for (var day = LiveCalendar.Ours.DayAt(Now); day >= firstDay && day > LiveCalendar.Ours.DayAt(Now) - DaysOfWeek; day--)
        {
            var age = (LiveCalendar.Ours.DayAt(Now) - day) * LiveCalendar.Day;
            if (weekdays.Contains(LiveCalendar.PlaceInRound(day, DaysOfWeek)))
                return new Parcel(friend, Describe(player, gift), GiftSeconds - age, day);
        }
        return null;
    }

    private JsonObject Describe(long player, Goods goods) =>
        new() { ["fId"] = AppUserId.Format(player, options.AppId), ["gty"] = goods.Type, ["gsty"] = goods.SubType };

    /// <param name="Day">Of the week's gifts; none for one that was asked for.</param>
    private sealed record Parcel(long Friend, JsonObject Content, long Seconds, int? Day);
}
