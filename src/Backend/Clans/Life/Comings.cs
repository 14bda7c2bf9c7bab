using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Life;

/// <summary>How neighbours find a clan, and how a clan of neighbours opens to a player.</summary>
internal sealed class Comings(
    ClanStore clans, MemberStore members, RequestStore requests, Admission admission, Gatherings gatherings, Speech speech, ClanChat chat,
    MessageStore messages, Errands errands, Neighbourhood neighbours, Rhythm rhythm, string appId)
{
    public const string Notice = "ClanSystemMessage";
    public const int NoticeKeptSeconds = 30 * Moment.Day;

    private const int Greeters = 2;

    /// <summary>The first ones are on their way to a clan that a player has just founded.</summary>
    public void SendTo(Clan clan, long now) => errands.Add(clan.Id, now + (rhythm.Founded.Minutes[0] * Moment.Minute), new ArriveErrand(0));

    /// <summary>Earlier versions forgot a clan as soon as it was full, whoever has left it or given up since.</summary>
    public void SendAgain(long now)
    {
        foreach (var clan in members.Players().Select(player => player.Clan).Distinct())
            if (clans.Find(clan, null, now) is { IsFounded: true } && !errands.Has<ArriveErrand>(clan))
                errands.Add(clan, now + (rhythm.Founded.ThenDays * Moment.Day), new ArriveErrand(rhythm.Founded.Minutes.Length));
    }

    /// <summary>Two say hello, and all others who are known by name introduce themselves within the hour.</summary>
    public void Welcome(int clan, long player, long now)
    {
        var gathering = gatherings.Of(clan, new Moment(now));
        var awake = gathering.AwakeOf(gathering.Talkers);
        var greeters = awake.Concat(gathering.Talkers.Except(awake)).Take(Greeters).ToList();
        var due = now;
        foreach (var greeter in greeters)
        {
            due += speech.Between(rhythm.Answer, $"greet|{player}|{greeter.Number}");
            errands.Add(clan, due, new SayErrand(Occasion.New, greeter.Number, player, player));
        }
        foreach (var other in gathering.Talkers.Except(greeters).Where(person => person.IsKnown))
            errands.Add(clan, due + neighbours.Chance.Draw($"own|{player}|{other.Number}", Moment.Hour),
                new SayErrand(Occasion.Own, other.Number, player));
    }

    /// <summary>
    /// To a clan that a player has founded: some soon, then a few a day, then one. While it is full or no player lives there, they only
    /// look.
    /// </summary>
    public void Arrive(DueErrand due, ArriveErrand errand)
    {
        var rule = rhythm.Founded;
        if (clans.Find(due.Clan, null, due.Due) is not { } clan) return;
        GiveUp(due.Due); // its player may have been away for weeks
        var count = members.Count(due.Clan) + requests.OpenTo(due.Clan).Count;
        var isOpen = clan.HowToJoin == HowToJoin.Open || members.IsOwnedByNeighbour(clan.Id); // whoever looks after it lets them in
        if (count < rule.Most && members.PlayersOf(clan.Id).Count > 0 && Newcomer(clan, due.Due) is { } who)
        {
            if (isOpen) Enter(clan.Id, who, due.Due);
            else requests.Add(clan.Id, who.Number, due.Due);
        }
        var turn = errand.Turn + 1;
        var next = turn < rule.Minutes.Length
            ? due.Due + ((rule.Minutes[turn] - rule.Minutes[turn - 1]) * Moment.Minute)
            : due.Due + (count + 1 < rule.Up ? rule.ThenHours * Moment.Hour : rule.ThenDays * Moment.Day);
        errands.Add(clan.Id, next, new ArriveErrand(turn));
    }

    /// <summary>Those who have waited too long for an answer don't want to come any more.</summary>
    public void GiveUp(long now) => requests.GiveUp(neighbours.Count, now - (rhythm.Founded.RequestDays * Moment.Day), now);

    /// <summary>Whether it brings a neighbour into the clan.</summary>
    public bool IsNeighbourComing(Errand errand) => errand is ArriveErrand or FollowErrand
        || (errand is OpenErrand open && requests.Find(open.Request) is { } request && neighbours.Has(request.Number));

    /// <summary>Somebody whose voice and face are rare in the clan.</summary>
    public void Follow(DueErrand due)
    {
        if (clans.Find(due.Clan, null, due.Due) is not { } clan) return;
        if (members.Count(due.Clan) < Clan.MostMembers && Stranger(due.Clan, FreeFor(clan, due.Due), due.Due) is { } who)
            Enter(due.Clan, who, due.Due);
    }

    /// <summary>
    /// Somebody knocks where a player is among those who open; what they leave for a day the owner does. Where a player is the owner,
    /// people only come by <see cref="Arrive"/>.
    /// </summary>
    public void Apply(DueErrand due)
    {
        if (clans.Find(due.Clan, null, due.Due) is not { HowToJoin: HowToJoin.ByRequest } clan) return;
        if (!members.IsOwnedByNeighbour(due.Clan) || !members.PlayersOf(due.Clan).Exists(player => player.MayLetIn)) return;
        if (members.Count(due.Clan) < Clan.MostMembers && Stranger(due.Clan, FreeFor(clan, due.Due), due.Due) is { } who)
        {
            var request = requests.Add(due.Clan, who.Number, due.Due);
            errands.Add(due.Clan, due.Due + (rhythm.AnsweredAfterDays * Moment.Day), new OpenErrand(request.Id));
        }
        errands.Add(due.Clan, due.Due + (rhythm.ApplicantDays * Moment.Day), new ApplyErrand());
    }

    /// <summary>Lets in who has asked, if that is still so.</summary>
    /// <returns>The player who has a clan now.</returns>
    public Member? Open(DueErrand due, OpenErrand errand)
    {
        if (!members.IsOwnedByNeighbour(due.Clan)) return null; // a founder who is back decides that themselves
        if (requests.Find(errand.Request) is not { Status: RequestStatus.Pending } request) return null;
        if (clans.Find(due.Clan, null, due.Due) is not { } clan) return null;
        if (admission.WhyNot(clan, request.Number) != null)
        {
            requests.Close(request, RequestStatus.Rejected);
            return null;
        }
        if (neighbours.Has(request.Number))
        {
            Enter(clan.Id, neighbours.Find(request.Number), due.Due);
            return null;
        }

        return admission.Enter(clan.Id, request.Number, Rank.User, due.Due);
    }

    /// <summary>Somebody says hello to a neighbour whom a player has let in. Who is known by name says who they are.</summary>
    public void Introduce(Member neighbour, long now) =>
        Introduce(gatherings.Of(neighbour.Clan, new Moment(now)), neighbours.Find(neighbour.Number), now);

    /// <summary>Tells a player and their clan that they have been let in.</summary>
    public void Announce(Member player, long now)
    {
        Tell(player, ChatKind.Join, now);
        Notify(player, NoticeKind.Accepted, now);
    }

    /// <summary>Tells a clan that a player leaves it.</summary>
    public void SayGoodbye(Member player, long now) => Tell(player, ChatKind.Leave, now);

    /// <summary>Tells a player what the owner has done for them.</summary>
    public void Notify(Member player, NoticeKind kind, long now)
    {
        var owner = members.Of(player.Clan).First(member => member.Rank == Rank.Owner).Number;
        var letter = new JsonObject { ["aId"] = AppUserId.Format(owner, appId), ["cid"] = player.Clan, ["mes"] = "", ["st"] = (int)kind };
        messages.Send(player.Number, owner, Notice, letter, NoticeKeptSeconds, now);
    }

    private void Tell(Member player, ChatKind what, long now)
    {
        var name = speech.NameOf(player.Number, neighbours.LinesIn(null)) ?? Profiles.NoName;
        chat.Add(player.Clan, new ChatLine(player.Number, name, "", what), new Moment(now));
    }

    private void Enter(int clan, Neighbour who, long now)
    {
        admission.Enter(clan, who.Number, Rank.User, now);
        var gathering = gatherings.Of(clan, new Moment(now));
        chat.Add(clan, new ChatLine(who.Number, gathering.Lines.NameOf(who), "", ChatKind.Join), new Moment(now));
        Introduce(gathering, who, now);
    }

    private void Introduce(Gathering gathering, Neighbour who, long now)
    {
        var clan = gathering.Clan;
        if (who.IsKnown)
            errands.Add(clan, now + speech.Between(rhythm.Answer, $"own|{clan}|{who.Number}"), new SayErrand(Occasion.Own, who.Number));
        var awake = gathering.AwakeOf(gathering.Talkers.Where(talker => talker != who));
        if (awake.Count > 0)
        {
            var greeter = neighbours.Chance.Pick($"greeter|{clan}|{now}", awake);
            var due = now + (2 * speech.Between(rhythm.Answer, $"greet|{clan}|{who.Number}"));
            errands.Add(clan, due, new SayErrand(Occasion.New, greeter.Number, About: who.Number));
        }
    }

    private Neighbour? Newcomer(Clan clan, long now)
    {
        var free = FreeFor(clan, now);
        var first = neighbours.Table.Newcomers.FirstOrDefault(free.Contains);
        return first > 0 ? neighbours.Find(first) : Stranger(clan.Id, free, now);
    }

    /// <summary>Drawn anew each time, or the same few would come again and again.</summary>
    private Neighbour? Stranger(int clan, List<int> free, long now)
    {
        var others = members.Of(clan).Select(member => member.Number).Where(neighbours.Has).Select(neighbours.Find).ToList();
        return free.Except(neighbours.Table.Friends).Except(neighbours.Table.Newcomers)
            .Select(number => neighbours.Find(number))
            .MinBy(person => (
                others.Count(other => other.Voice == person.Voice), others.Count(other => other.Avatar == person.Avatar),
                neighbours.Chance.Draw($"next|{clan}|{now}|{person.Number}", int.MaxValue)));
    }

    private List<int> FreeFor(Clan clan, long now)
    {
        var leavers = chat.Leavers(clan.Id, now); // nobody is back while their farewell can still be read
        return members.Free().FindAll(number =>
            neighbours.LevelOf(neighbours.Find(number), now) >= clan.Level && !leavers.Contains(number) && IsWelcome(clan.Id, number, now));
    }

    /// <summary>Whom a player has sent away doesn't come again, and whoever was turned down not for about a week.</summary>
    private bool IsWelcome(int clan, int number, long now) =>
        !members.WasSentAway(clan, number) && !requests.HasAsked(clan, number, now);
}

/// <summary>The numbers are those of the game.</summary>
internal enum NoticeKind
{
    SentAway = 1,
    RankChanged = 2,
    Accepted = 3,
}
