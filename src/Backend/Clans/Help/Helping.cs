using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Help;

/// <summary>
/// How requests for energy fill. Neighbours help each other slowly and without a word, which follows from the time alone; to a player
/// they come one after the other.
/// </summary>
internal sealed class Helping(HelpStore helps, Errands errands, MessageStore messages, Speech speech, Neighbourhood neighbours,
    Rhythm rhythm, string appId)
{
    public const int MostAtOnce = 10;

    /// <summary>The most energy that a player's request may want.</summary>
    public const int MostAskedFor = 60;

    public const string Notice = "ClanHelpNotificationMessage";

    /// <summary>Under this the notice names the request.</summary>
    public const string CounterId = "CounterId";

    private const int Anybody = 0;
    private const int MostSlowness = 1000;
    private const int SecondsToNextLook = 300;

    public List<Aid> AidsTo(Help help, Gathering gathering, long now)
    {
        var aids = helps.AidsTo(help.Id);
        if (!neighbours.Has(help.Asker)) return aids;
        var time = help.Created;
        foreach (var helper in gathering.People.Where(person => person.Number != help.Asker).OrderBy(person => SlownessOf(person, help)))
        {
            time += rhythm.HelpMinutes * Moment.Minute;
            if (time > now || aids.Sum(aid => aid.Amount) >= help.Goal) break;
            aids.Add(new Aid(helper.Number, MostAtOnce, time));
        }
        return aids;
    }

    public static int Sum(Help help, IEnumerable<Aid> aids) => Math.Min(help.Goal, aids.Sum(aid => aid.Amount));

    /// <summary>
    /// Sends the neighbours on their way to a player who has asked: first those who are awake. Where nobody lives yet, whoever moves in
    /// helps.
    /// </summary>
    public void Answer(Help help, Gathering gathering)
    {
        var awake = gathering.AwakeOf(gathering.People);
        var helpers = gathering.People.OrderBy(person => awake.Contains(person) ? 0 : 1)
            .ThenBy(person => neighbours.Chance.Draw($"aid|{help.Id}|{person.Number}", int.MaxValue)).ToList();
        var slowness = awake.Count > 0 ? 1 : rhythm.AidAsleep;
        var time = help.Created;
        for (var helper = 0; helper * MostAtOnce < help.Goal; helper++)
        {
            time += speech.Between(rhythm.Aid, $"aid|{help.Id}|{helper}") * slowness;
            errands.Add(help.Clan, time, new AidErrand(help.Id, helpers.Count == 0 ? Anybody : helpers[helper % helpers.Count].Number));
        }
    }

    /// <summary>Whom they come to help; none if the request is gone.</summary>
    public long? AskerOf(AidErrand errand) => helps.Find(errand.Help)?.Asker;

    /// <summary>
    /// One neighbour has arrived, or another in the place of one who has left. Where there are too few, they come again after a while.
    /// </summary>
    public void Aid(AidErrand errand, Gathering gathering, Moment when)
    {
        if (helps.Find(errand.Help) is not { IsCollected: false } help || help.Expires <= when.Seconds) return;
        var aids = helps.AidsTo(help.Id);
        var missing = help.Goal - Sum(help, aids);
        if (missing <= 0) return;

        var justHelped =
            aids.Where(aid => (when.Seconds - aid.Time) / Moment.Minute < rhythm.AgainMinutes).Select(aid => aid.Helper).ToHashSet();
        var free = gathering.People.Where(person => !justHelped.Contains(person.Number)).ToList();
        if ((free.Find(person => person.Number == errand.Who) ?? free.FirstOrDefault()) is not { } helper)
        {
            errands.Add(help.Clan, when.Seconds + SecondsToNextLook, errand);
            return;
        }

        helps.AddAid(help.Id, new Aid(helper.Number, Math.Min(missing, MostAtOnce), when.Seconds));
        messages.Send(help.Asker, helper.Number, Notice, new JsonObject
        {
            ["msg"] = WireText.Of(help.Clan),
            ["name"] = speech.NameOf(helper.Number, gathering.Lines),
            ["cd"] = "",
            ["mi"] = new JsonObject { [CounterId] = WireText.Of(help.Id) },
        }, MessageStore.HalfYearSeconds, when.Seconds);
    }

    /// <summary>As the game knows a counter.</summary>
    public JsonObject Describe(Help help, Gathering gathering, long now)
    {
        var aids = AidsTo(help, gathering, now);
        var sum = Sum(help, aids);
        var counter = Describe(help, HelpForm.Of(help.Form) ?? new(speech.NameOf(help.Asker, gathering.Lines) ?? "", MostAtOnce));
        counter["id"] = WireText.Of(help.Id);
        counter["createDate"] = help.Created;
        counter["from"] = new JsonObject { ["id"] = AppUserId.Format(help.Asker, appId), ["type"] = "user" };

        // A neighbour takes what they have got at once.
        counter["phase"] = help.IsCollected || (neighbours.Has(help.Asker) && sum >= help.Goal) ? "Accepted" : "New";
        var task = (JsonObject)counter["tasks"]![0]!;
        task["index"] = 0;
        task["current"] = sum;
        task["actors"] = new JsonObject(aids.Select(aid => CounterForm.Actor(AppUserId.Format(aid.Helper, appId), aid.Amount, aid.Time)));
        return counter;
    }

    /// <summary>Some are there for nearly everybody, others seldom come in time.</summary>
    private int SlownessOf(Neighbour person, Help help) =>
        neighbours.Chance.Draw($"slow|{person.Number}", MostSlowness)
            + neighbours.Chance.Draw($"helper|{help.Id}|{person.Number}", MostSlowness);

    private static JsonObject Describe(Help help, HelpForm form) => form.WriteTo(new()
    {
        ["type"] = "Request",
        ["startDate"] = help.Created,
        ["endDate"] = help.Expires,
        ["exp"] = help.Expires,
    }, task: new() { ["goal"] = help.Goal });
}
