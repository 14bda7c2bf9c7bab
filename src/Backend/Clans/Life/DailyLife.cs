namespace BrindleCove.Backend.Clans.Life;

/// <summary>
/// What happens in a clan by itself: a few dry lines a day, a tired neighbour, a bit of news, and now and then a new face.
/// </summary>
internal sealed class DailyLife(
    Gatherings gatherings, Speech speech, Admission admission, HelpStore helps, Helping helping, ClanNews news, ClanChat chat,
    Errands errands, LifeStore life, Neighbourhood neighbours, Rhythm rhythm)
{
    private const int LevelUp = 2;

    /// <summary>The first player in a clan finds no more than this.</summary>
    private const int OpenAsksRetold = 2;

    private readonly bool _tellsNews = ContentFiles.Read("remote.json")["clan_reward_message_active"]?.GetValue<bool>() == true;

    /// <summary>None if nothing happens in that minute, as in nearly all.</summary>
    public Events? Find(int clan, long minute, bool isRetold = false)
    {
        var when = new Moment(minute * Moment.Minute, isRetold);
        var events = (Happens("chat", rhythm.Chat) ? Events.Talk : 0) | (Happens("ask", rhythm.Ask) ? Events.Request : 0);
        if (!isRetold)
        {
            events |= (Happens("act", rhythm.News) ? Events.News : 0) | (Happens("move", rhythm.Move) ? Events.Farewell : 0);
            if ((when.Seconds - neighbours.Since) % Moment.Day is >= 0 and < Moment.Minute) events |= Events.NewDay;
        }
        return events == 0 ? null : events;

        bool Happens(string what, int minutes) => neighbours.Chance.Draw($"{what}|{clan}|{minute}", minutes) == 0;
    }

    public void Live(int clan, long minute, Events events, bool isRetold = false)
    {
        var when = new Moment(minute * Moment.Minute, isRetold);
        var gathering = gatherings.Of(clan, when);
        if (!life.IsQuiet(clan, when.Seconds))
        {
            if (events.HasFlag(Events.Talk)) Chat(gathering, when);
            if (events.HasFlag(Events.Request)) Ask(gathering, gathering.AwakeOf(gathering.People), when);
            if (events.HasFlag(Events.Farewell)) Move(gathering, when);
        }
        if (events.HasFlag(Events.News) && gathering.People.Count > 0)
            Tell(gathering, Pick(gathering, "newsmaker", gathering.People, when), Pick(gathering, "kind", rhythm.NewsTypes, when), when);
        if (events.HasFlag(Events.NewDay)) TellLevels(gathering, when);
    }

    /// <summary>The first player in a clan finds somebody to help, even at night: another request may take hours.</summary>
    public void LetSomebodyAsk(int clan, long minute)
    {
        var when = new Moment(minute * Moment.Minute, IsRetold: true);
        var gathering = gatherings.Of(clan, when);
        if (life.IsQuiet(clan, when.Seconds) || FindAskers(gathering, when).Count > 0) return;
        var awake = gathering.AwakeOf(gathering.People);
        Ask(gathering, awake.Count > 0 ? awake : gathering.People, when);
    }

    private void Chat(Gathering gathering, Moment when)
    {
        var awake = gathering.AwakeOf(gathering.Talkers);
        if (awake.Count == 0) return;

        // Nobody talks to themselves while there are others.
        var last = chat.LastSpeaker(gathering.Clan);
        var others = awake.FindAll(person => person.Number != last);
        var who = Pick(gathering, "who", others.Count > 0 ? others : awake, when);
        if (Draws("weekday", rhythm.Weekday) && speech.SayRested(gathering, who, gathering.Lines.ForDate(gathering.Time), when)) return;
        if (awake.Count > 1 && Draws("duet", rhythm.Duet))
        {
            awake.Remove(who);
            if (speech.SayDuet(gathering, [who, Pick(gathering, "partner", awake, when)], when)) return;
        }
        speech.Say(gathering, who, Occasion.Day, when);

        bool Draws(string what, int lines) => neighbours.Chance.Draw($"{what}|{gathering.Clan}|{when.Seconds / Moment.Minute}", lines) == 0;
    }

    /// <summary>Neighbours who still wait for energy.</summary>
    private HashSet<long> FindAskers(Gathering gathering, Moment when) => helps.Of(gathering.Clan, when.Seconds)
        .Where(help => neighbours.Has(help.Asker) && Helping.Sum(help, helping.AidsTo(help, gathering, when.Seconds)) < help.Goal)
        .Select(help => help.Asker).ToHashSet();

    private void Ask(Gathering gathering, IReadOnlyList<Neighbour> people, Moment when)
    {
        var open = FindAskers(gathering, when);
        var tired = people.Where(person => !open.Contains(person.Number)).ToList();
        if (open.Count >= (when.IsRetold ? OpenAsksRetold : rhythm.OpenAsks) || tired.Count == 0) return;

        var who = Pick(gathering, "asker", tired, when);
        helps.Add(gathering.Clan, who.Number, rhythm.AskFor, when.Seconds, when.Seconds + (rhythm.AskHours * Moment.Hour), form: null);
        if (gathering.Talkers.Contains(who)) speech.Say(gathering, who, Occasion.Ask, when);
    }

    /// <summary>
    /// Somebody who has neither a rank nor a name of their own sails on, the quiet ones first, never from a clan that a player has founded;
    /// a day later somebody takes their place.
    /// </summary>
    private void Move(Gathering gathering, Moment when)
    {
        var plain = gathering.Members.Where(member => member.Rank == Rank.User).ToDictionary(member => member.Number);
        var leavers = gathering.People.Where(person => !person.IsKnown && plain.ContainsKey(person.Number)).ToList();
        var quiet = leavers.Except(gathering.Talkers).ToList();
        if (leavers.Count == 0 || gathering.Clan >= Clan.FirstFounded) return;

        var who = Pick(gathering, "leaver", quiet.Count > 0 ? quiet : leavers, when);
        speech.Say(gathering, who, Occasion.Go, when);
        chat.Add(gathering.Clan, new ChatLine(who.Number, gathering.Lines.NameOf(who), "", ChatKind.Leave), when);
        admission.Leave(plain[who.Number], when.Seconds);
        errands.Add(gathering.Clan, when.Seconds + (rhythm.NextAfterHours * Moment.Hour), new FollowErrand());
    }

    private void TellLevels(Gathering gathering, Moment when)
    {
        foreach (var person in gathering.People)
            if (neighbours.LevelOf(person, when.Seconds) > neighbours.LevelOf(person, when.Seconds - Moment.Day))
                Tell(gathering, person, LevelUp, when);
    }

    private void Tell(Gathering gathering, Neighbour who, int kind, Moment when)
    {
        if (_tellsNews) news.Tell(gathering.Players, who.Number, gathering.Lines.NameOf(who), kind, when.Seconds, when.Seconds);
    }

    private T Pick<T>(Gathering gathering, string what, IReadOnlyList<T> choices, Moment when) =>
        neighbours.Chance.Pick($"{what}|{gathering.Clan}|{when.Seconds / Moment.Minute}", choices);
}

/// <summary>What can happen in a minute.</summary>
[Flags]
internal enum Events
{
    Talk = 1,
    Request = 2,
    News = 4,
    Farewell = 8,
    NewDay = 16,
}
