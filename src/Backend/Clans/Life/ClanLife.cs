namespace BrindleCove.Backend.Clans.Life;

/// <summary>
/// Tells what neighbours have done since somebody last looked, in the order in which it happened. Nothing runs by itself; only clans
/// with a player in them have a life, and of a long absence only the last day is told, besides who has come and who has helped.
/// </summary>
internal sealed class ClanLife(
    MemberStore members, Gatherings gatherings, DailyLife daily, Comings comings, Helping helping, SharedTask task,
    Speech speech, Errands errands, LifeStore life, Neighbourhood neighbours, Rhythm rhythm, Database database, Action<string>? logFault)
{
    private const int SeenEverySeconds = 600;

    private readonly Dictionary<int, long> _told = [];
    private readonly Dictionary<long, long> _noticed = [];
    private long _lastLook;
    private long _nextLook;

    /// <summary>Whether anything can have happened, if only that this player is here.</summary>
    public bool IsDue(long now, long player) => now >= Math.Min(_nextLook, errands.Next) || now < _lastLook
        || now >= _noticed.GetValueOrDefault(player) + SeenEverySeconds;

    /// <param name="player">Who is looking.</param>
    public void TellUntil(long now, long player)
    {
        // A clock that was set back begins anew from there.
        if (now < _lastLook)
        {
            _told.Clear();
            _noticed.Clear();
        }
        var players = members.Players();
        var clans = players.Select(member => member.Clan).Distinct().ToList();

        // Before anything happens: a clan that lets a player in meanwhile calls for another look at once.
        var isAnythingDue = clans.Count > 0 || task.OwesShares; // also to who has left their clan
        (_lastLook, _nextLook) = (now, isAnythingDue ? ((now / Moment.Minute) + 1) * Moment.Minute : long.MaxValue);
        var minute = clans.Count == 0 ? now / Moment.Minute : clans.Min(clan => LastTold(clan, now)) + 1;
        for (; minute <= now / Moment.Minute; minute++)
        {
            RunErrands(minute * Moment.Minute, now);
            foreach (var clan in clans.Where(clan => minute > LastTold(clan, now)))
            {
                _told[clan] = minute;
                if (daily.Find(clan, minute) is not { } events) continue;
                var lived = minute;
                life.SetLastMinute(clan, lived);
                Try(() => daily.Live(clan, lived, events));
            }
        }
        RunErrands(now, now);
        comings.GiveUp(now);
        _noticed[player] = now;
        foreach (var (playing, seen) in _noticed)
            if (now - seen < SeenEverySeconds) task.PayShares(playing, now); // the next look of their own may be minutes away
        foreach (var clan in clans) TellOfTask(clan, now);
        foreach (var member in players) Honour(member, now);
        if (members.Find(player) is { } here) Notice(here, now);
    }

    /// <summary>After something was undone, or changed what can happen.</summary>
    public void LookAgain()
    {
        _told.Clear();
        errands.LookAgain();
        _nextLook = 0;
    }

    /// <summary>A player has founded a clan. It has no past to tell.</summary>
    public void Begin(int clan, long now)
    {
        life.SetLastMinute(clan, now / Moment.Minute);
        LookAgain();
    }

    /// <summary>An empty chat would look dead: whoever comes first to a clan finds its last day there.</summary>
    /// <param name="isHere">False if somebody else has let them in. Then they are greeted when they look in.</param>
    public void Welcome(Member player, bool isHere, long now)
    {
        if (members.PlayersOf(player.Clan).Count == 1)
        {
            var last = (now / Moment.Minute) - 1;
            var told = Math.Max(life.LastMinute(player.Clan) ?? 0, last - (Moment.Day / Moment.Minute));
            for (var minute = told + 1; minute <= last; minute++)
            {
                if (daily.Find(player.Clan, minute, isRetold: true) is not { } events) continue;
                var lived = minute;
                Try(() => daily.Live(player.Clan, lived, events, isRetold: true));
            }
            Try(() => daily.LetSomebodyAsk(player.Clan, last));

            life.SetLastMinute(player.Clan, now / Moment.Minute);
            life.SetLastNews(player.Clan, task.NewsOf(player.Clan, SharedTask.TurnAt(now), now));
        }
        if (isHere) comings.Welcome(player.Clan, player.Number, now);
        else members.MarkSeen(player.Number, Member.NotYet);
        LookAgain();
    }

    private long LastTold(int clan, long now)
    {
        var current = now / Moment.Minute;
        if (!_told.TryGetValue(clan, out var last)) last = _told[clan] = Math.Min(life.LastMinute(clan) ?? current, current);
        return Math.Max(last, current - (Moment.Day / Moment.Minute));
    }

    private void RunErrands(long until, long now)
    {
        while (errands.Take(until) is { } due) Try(() => RunOrPutOff(due, now));
    }

    /// <summary>Whoever stumbles holds nobody else up.</summary>
    private void Try(Action deed)
    {
        try
        {
            database.InSavepoint(deed);
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            logFault?.Invoke($"{e.GetType()} in the life of a clan{Environment.NewLine}{e.StackTrace}");
            errands.LookAgain();
        }
    }

    /// <summary>Nobody bursts in on heavy words.</summary>
    private void RunOrPutOff(DueErrand due, long now)
    {
        if (life.IsQuiet(due.Clan, due.Due) && comings.IsNeighbourComing(due.Errand))
            errands.Add(due.Clan, due.Due + Moment.Hour, due.Errand);
        else Run(due, now);
    }

    private void Run(DueErrand due, long now)
    {
        var when = new Moment(due.Due);
        // Somebody may have become sad since they were asked, or told goodbye.
        if (due.Errand is SayErrand { Occasion: Occasion.Real or Occasion.Night or Occasion.Bye } answer)
            due = due with { Errand = answer with { Occasion = Listening.InMood(life.MoodOf(due.Clan, due.Due), answer.Occasion) } };
        switch (due.Errand)
        {
            case SayErrand say when IsWorthTelling(due, now, say.Occasion) && IsThere(due.Clan, say.To) && IsThere(due.Clan, say.About):
                Say(gatherings.Of(due.Clan, when, say.To), say, when);
                break;
            case QuoteErrand quote when IsWelcome(due.Clan, quote.Who) && IsWorthTelling(due, now, Occasion.Day):
                speech.Quote(gatherings.Of(due.Clan, when), neighbours.Find(quote.Who), quote.Line, when);
                break;
            case AdviseErrand advise when IsWelcome(due.Clan, advise.Who) && IsWorthTelling(due, now, Occasion.CalmQuestion):
                speech.Advise(gatherings.Of(due.Clan, when, advise.To), neighbours.Find(advise.Who), advise.Line, when,
                    isQuiet: life.IsQuiet(due.Clan, due.Due), advise.To);
                break;
            case AidErrand aid:
                helping.Aid(aid, gatherings.Of(due.Clan, when, helping.AskerOf(aid)), when);
                break;
            case OpenErrand open when comings.Open(due, open) is { } player:
                Welcome(player, isHere: false, due.Due);
                comings.Announce(player, due.Due);
                break;
            case ArriveErrand arrive:
                comings.Arrive(due, arrive);
                break;
            case FollowErrand:
                comings.Follow(due);
                break;
            case ApplyErrand:
                comings.Apply(due);
                break;
        }
    }

    /// <summary>Nobody greets or thanks somebody who has left meanwhile.</summary>
    /// <param name="who">None is always there.</param>
    private bool IsThere(int clan, long? who) => who is not { } number || members.Find(number)?.Clan == clan;

    /// <summary>Whom a player has sent away says nothing more, whatever they were about to.</summary>
    private bool IsWelcome(int clan, int who) => !members.WasSentAway(clan, who);

    /// <summary>What was to be said more than a day ago is left unsaid, and after heavy words all that doesn't suit them.</summary>
    private bool IsWorthTelling(DueErrand due, long now, Occasion occasion) =>
        due.Due > now - Moment.Day && Listening.Suits(life.MoodOf(due.Clan, due.Due), occasion);

    private void Say(Gathering gathering, SayErrand say, Moment when)
    {
        if (say.Occasion == Occasion.Thanks && !speech.MayThank(gathering, when)) return;
        if (FindSpeaker(gathering, say, when) is { } who)
            speech.Say(gathering, who, say.Occasion, when, say.To, say.About,
                isUnwritten: life.MoodOf(gathering.Clan, when.Seconds) == Mood.Gentle, thing: say.Thing);
    }

    private Neighbour? FindSpeaker(Gathering gathering, SayErrand say, Moment when)
    {
        if (say.Who is { } number)
        {
            // Where nobody lives, players are answered all the same.
            var isGuest = gathering.People.Count == 0 && IsWelcome(gathering.Clan, number);
            return isGuest ? neighbours.Find(number) : gathering.People.FirstOrDefault(person => person.Number == number);
        }

        var listeners = gathering.Listeners();
        return listeners.Count > 0 ? neighbours.Chance.Pick($"say|{gathering.Clan}|{when.Seconds}", listeners) : null;
    }

    private void TellOfTask(int clan, long now)
    {
        var turn = SharedTask.TurnAt(now);
        var news = task.NewsOf(clan, turn, now);
        if (news <= life.LastNews(clan) || life.IsQuiet(clan, now)) return;
        var gathering = gatherings.Of(clan, new Moment(now));
        var awake = gathering.AwakeOf(gathering.Talkers);
        if (awake.Count == 0) return;
        life.SetLastNews(clan, news);
        var who = neighbours.Chance.Pick($"task|{clan}|{news}", awake);
        var isNamed = speech.CountHeard(gathering, Occasion.TaskNew, turn.Start) > 0; // those lines rest, too, and not every week has one
        speech.Say(
            gathering, who, SharedTask.OccasionOf(news, isNamed), new Moment(now), gathering.Players[0].Number, task: task.TaskOf(turn).Id);
    }

    /// <summary>A neighbour who owns a clan makes a player who has long helped moderator, if need be in another's place.</summary>
    private void Honour(Member player, long now)
    {
        var rule = rhythm.Moderator;
        if (player.Rank != Rank.User || player.Helps < rule.Helps || now - player.Joined < rule.Days * Moment.Day) return;
        if (!members.IsOwnedByNeighbour(player.Clan)) return;
        var moderators = members.Of(player.Clan).Where(member => member.Rank == Rank.Moderator).ToList();
        if (moderators.Count >= Member.MostModerators)
        {
            if (moderators.FindLast(member => neighbours.Has(member.Number)) is not { } steppingBack) return;
            members.SetRank(steppingBack.Number, Rank.User);
        }
        members.SetRank(player.Number, Rank.Moderator);
        comings.Notify(player, NoticeKind.RankChanged, now);
        if (!errands.Has<ApplyErrand>(player.Clan)) // as many come for two moderators as for one
            errands.Add(player.Clan, now + (rhythm.ApplicantDays * Moment.Day), new ApplyErrand());
    }

    /// <summary>Whoever comes for the first time is welcomed. After days away one says hello, and nobody asks where they were.</summary>
    private void Notice(Member player, long now)
    {
        if (now - player.LastSeen < SeenEverySeconds) return;
        if (player.LastSeen == Member.NotYet) comings.Welcome(player.Clan, player.Number, now);
        else if (now - player.LastSeen >= rhythm.AwayDays * Moment.Day)
        {
            var due = now + speech.Between(rhythm.Answer, $"back|{player.Number}|{now}");
            errands.Add(player.Clan, due, new SayErrand(Occasion.Back, To: player.Number));
        }
        members.MarkSeen(player.Number, now);
    }
}
