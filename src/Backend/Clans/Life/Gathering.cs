namespace BrindleCove.Backend.Clans.Life;

/// <summary>A clan as its neighbours find it at some time.</summary>
/// <param name="People">The neighbours among the members.</param>
/// <param name="Talkers">Those who make small talk; the others only help.</param>
/// <param name="Players">Who came first stands first.</param>
/// <param name="Lines">In the language of the player they talk to, or else of the first one.</param>
/// <param name="Time">By the clock on the players' wall.</param>
internal sealed record Gathering(
    int Clan, IReadOnlyList<Member> Members, IReadOnlyList<Neighbour> People, IReadOnlyList<Neighbour> Talkers,
    IReadOnlyList<Member> Players, Lines Lines, DateTimeOffset Time)
{
    public List<Neighbour> AwakeOf(IEnumerable<Neighbour> people) => [.. people.Where(person => person.Hours.Hold(Time.Hour))];

    /// <summary>Whoever is awake, or else whoever is there.</summary>
    public IReadOnlyList<Neighbour> Listeners()
    {
        var awake = AwakeOf(Talkers);
        return awake.Count > 0 ? awake : Talkers;
    }
}

internal sealed class Gatherings(MemberStore members, Neighbourhood neighbours, Profiles profiles, TimeProvider clock)
{
    /// <summary>So many talk, those who came first, where no two are known by name.</summary>
    private const int FewTalkers = 4;

    /// <param name="player">Whom they talk to.</param>
    public Gathering Of(int clan, Moment when, long? player = null)
    {
        var all = members.Of(clan);
        var people = all.Where(member => neighbours.Has(member.Number)).ToList();
        var players = all.Where(member => !neighbours.Has(member.Number)).ToList();

        // Whoever came later was chosen for a rare voice, or is known by name.
        var known = people.Where(member => neighbours.Find(member.Number).IsKnown).ToList();
        var others = (known.Count > 1 ? known : people.Take(FewTalkers)).Union(people.Where(member => member.Joined > neighbours.Since));
        return new(
            clan, all, Neighbours(people), Neighbours(others), players,
            neighbours.LinesIn((player ?? players.FirstOrDefault()?.Number) is { } reader ? profiles.LanguageOf(reader) : null),
            TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(when.Seconds), clock.LocalTimeZone));
    }

    private List<Neighbour> Neighbours(IEnumerable<Member> people) => [.. people.Select(member => neighbours.Find(member.Number))];
}
