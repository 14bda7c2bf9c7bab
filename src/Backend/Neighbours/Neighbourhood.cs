namespace BrindleCove.Backend.Neighbours;

/// <summary>
/// The people who live here: in clans, on boards, as friends. They are no accounts, and who they are isn't stored: it follows
/// from their number, the seed and how the store began.
/// </summary>
internal sealed class Neighbourhood
{
    private readonly PeopleFile _file = ContentFiles.Read<PeopleFile>("people.json");
    private readonly Dictionary<int, PersonRow> _known;
    private readonly Neighbour?[] _people;
    private readonly Faces _faces;
    private readonly Dictionary<string, Lines> _lines = [];

    /// <param name="chance">Decides who they are.</param>
    /// <param name="since">When the store was made.</param>
    /// <param name="hasOldFaces">See <see cref="Faces"/>.</param>
    public Neighbourhood(Chance chance, long since, bool hasOldFaces = false)
    {
        (Chance, Since) = (chance, since);
        _known = _file.People.ToDictionary(person => person.Number);
        _people = new Neighbour?[_file.Count + 1];
        _faces = new(_file, chance, FirstLevelOf, hasOldFaces);
    }

    public Chance Chance { get; }

    /// <summary>When the store was made, from which on they grow.</summary>
    public long Since { get; }

    /// <summary>They have the numbers from 1 to this.</summary>
    public int Count => _file.Count;

    public PeopleFile Table => _file;

    /// <summary>Those of a store, for as long as it lives.</summary>
    public static Neighbourhood Of(Database database, Chance chance, TimeProvider clock)
    {
        const string Key = "since";
        const string RuleOfFaces = "faces";
        var now = WireText.Of(clock.Seconds());
        database.InTransaction(() => // with the first alone it would count as an older store for ever
        {
            if (database.WriteFirst(Key, now)) database.Write(RuleOfFaces, "by clan");
        });
        return new(chance, database.ReadNumber(Key)!.Value, hasOldFaces: database.ReadText(RuleOfFaces) == null);
    }

    /// <summary>False for players.</summary>
    public bool Has(long number) => number >= 1 && number <= Count;

    /// <param name="number">See <see cref="Has"/>.</param>
    public Neighbour Find(long number) => _people[number] ??= Make((int)number);

    public int LevelOf(Neighbour neighbour, long now)
    {
        var rule = _file.Level;
        var days = Math.Max(0, now - Since) / LiveCalendar.Day;
        var grown = neighbour.FirstLevel + days / (rule.Pace + Chance.Draw($"pace|{neighbour.Number}", rule.PaceSpread));
        return (int)Math.Min(rule.Most, Math.Max(grown, _faces.LevelFor(neighbour.Avatar)));
    }

    /// <summary>Nobody meets their own face, whichever they have chosen.</summary>
    /// <param name="neighbour">Whom they meet.</param>
    /// <param name="own">The face of the player who sees them.</param>
    public int FaceOf(Neighbour neighbour, long? own) => neighbour.Avatar != own ? neighbour.Avatar : _faces.OtherFor(neighbour.Number);

    /// <param name="language">Of the player who reads it.</param>
    public string NameOf(long number, string? language) => LinesIn(language).NameOf(Find(number));

    public Lines LinesIn(string? language)
    {
        var spoken = Lines.LanguageFor(language);
        return _lines.TryGetValue(spoken, out var lines) ? lines : _lines[spoken] = Lines.Read(spoken);
    }

    private Neighbour Make(int number)
    {
        var level = FirstLevelOf(number);
        if (_known.TryGetValue(number, out var row))
            return new(number, row.Name, row.Avatar, row.Voice, HoursOf(row.Hours), level, IsKnown: true);

        return new(
            number, "", _faces.Of(number), Chance.Pick($"voice|{number}", _file.Voices),
            HoursOf(Chance.Pick($"hours|{number}", [.. _file.Hours.Keys])), level, IsKnown: false);
    }

    private int FirstLevelOf(int number) => _file.Level.Least + Chance.Draw($"lvl|{number}", _file.Level.Spread);

    private WakingHours HoursOf(string name) => new(_file.Hours[name][0], _file.Hours[name][1]);
}
