/*
 * Reads a tune line by line into settings, players, sections and an order of play, which Score and
 * Performance then use. Take sends each line to its handler by the first word; any word that is no
 * setting counts as bars for the section begun last. A line "like" runs another file through the
 * same Tune first, so later lines overwrite what it left. The private fields remember how far
 * reading has come, which makes the order of lines matter: a part and a section must stand above
 * the bars that use them.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Sounds.Instruments;
using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds.Music;

/// <summary>One player of a tune.</summary>
public sealed record Part(string Name, string Instrument)
{
    /// <summary>
    /// Decibels, while Room is the share of the dry sound that is also sent to the room.
    /// </summary>
    public double Gain { get; init; }
    public double Pan { get; init; }
    public double Room { get; init; }

    /// <summary>The range in which patterns look for the notes of a chord.</summary>
    public int Low { get; init; }
    /// <summary>
    /// Chord.Voiced counts this note as part of the range.
    /// </summary>
    public int High { get; init; }
    public int Voices { get; init; }

    /// <summary>Melodies are played so many octaves higher than they are written.</summary>
    public int Octave { get; init; }
}

/// <summary>A stretch of bars. A part that plays a pattern repeats it; any other has a text for each bar.</summary>
public sealed class Section
{
    public List<string> Chords { get; init; } = [];
    public Dictionary<string, List<string>> Bars { get; init; } = [];
    public HashSet<string> Patterns { get; init; } = [];

    /// <summary>
    /// The lists are copied too, because Clear and AddRange change them in place and would
    /// otherwise alter the section copied from.
    /// </summary>
    public Section Copy() => new()
    {
        Chords = [.. Chords],
        Bars = Bars.ToDictionary(part => part.Key, part => part.Value.ToList()),
        Patterns = [.. Patterns],
    };
}

/// <summary>A piece of music as its text source describes it.</summary>
public sealed class Tune
{
    /// <summary>
    /// Names whose bars were already given in the current section. The first line of a name
    /// replaces what a copy brought along, further lines add to it.
    /// </summary>
    private readonly HashSet<string> _replaced = [];
    private Section? _section;
    private bool _hasBegun;

    /// <summary>The order of sections is still that of the tune this one began as.</summary>
    private bool _isOrderTaken;

    /// <summary>
    /// Beats per minute: a beat takes 60 / Tempo seconds, 0.6 at 100.
    /// </summary>
    public double Tempo { get; private set; } = 100;
    public int Beats { get; private set; } = 4;
    /// <summary>
    /// Performance delays notes halfway between two beats by half of this, in beats: 0.2 makes them
    /// 0.1 beats late.
    /// </summary>
    public double Swing { get; private set; }
    public int Seed { get; private set; } = 1;
    public bool IsLoop { get; private set; }
    public double Loudness { get; private set; } = -22;
    public Room Room { get; private set; } = Room.Air;
    public List<Part> Parts { get; } = [];
    public List<string> Order { get; } = [];
    public Dictionary<string, Section> Sections { get; } = [];

    public static Tune Read(string path)
    {
        var tune = new Tune();
        tune.TakeAll(path);
        // Only an empty order is caught here; a name in it without a section is reported by
        // Score.Of.
        return tune.Order.Count > 0 ? tune : throw new FormatException("nothing is played; add a line \"play\" with the names of sections");
    }

    private void TakeAll(string path)
    {
        foreach (var line in SourceLine.Read(path))
        {
            line.Explain(() => Take(line, Path.GetDirectoryName(path)!));
        }
    }

    private void Take(SourceLine line, string folder)
    {
        switch (line.First)
        {
            case "like": BeginLike(Path.Combine(folder, line.Word(1) + ".txt")); break;
            case "tempo": Tempo = SourceLine.ToNumber(line.Word(1)); break;
            // The cast cuts off a fraction, so a bar has whole beats.
            case "beats": Beats = (int)SourceLine.ToNumber(line.Word(1)); break;
            case "swing": Swing = SourceLine.ToNumber(line.Word(1)); break;
            case "seed": Seed = (int)SourceLine.ToNumber(line.Word(1)); break;
            case "loop": IsLoop = ReadAnswer(line.Word(1)); break;
            case "loudness": Loudness = SourceLine.ToNumber(line.Word(1)); break;
            case "room": Room = Room.Named(line.Word(1)); break;
            case "part": Add(ReadPart(line)); break;
            case "play": AddOrder(line.Words.Skip(1)); break;
            case "section": Begin(line); break;
            default: AddBars(line); break;
        }

        _hasBegun = true;
    }

    private static bool ReadAnswer(string word) => word switch
    {
        "yes" => true,
        "no" => false,
        _ => throw new FormatException($"\"{word}\" is neither \"yes\" nor \"no\""),
    };

    /// <summary>"like cove" begins as another tune, whose settings, players, order and sections may be replaced.</summary>
    private void BeginLike(string path)
    {
        // Take sets _hasBegun after each line, so a "like" further down fails. It is set again
        // below before the other file is read, so a "like" in that file fails too and no chain or
        // circle can arise.
        if (_hasBegun)
        {
            throw new FormatException("\"like\" is the first line of its tune, and the tune that it names has no \"like\" itself");
        }

        if (!File.Exists(path))
        {
            throw new FormatException($"No tune \"{Path.GetFileNameWithoutExtension(path)}\"");
        }

        _hasBegun = true;
        TakeOther(path);
        // Without this, bars above the first "section" line would go into the last section of the
        // other tune.
        _section = null;
        _isOrderTaken = true;
    }

    /// <summary>Its mistakes are told with its own place: they don't stand in the tune that is like it.</summary>
    private void TakeOther(string path)
    {
        try
        {
            TakeAll(path);
            // The score is thrown away. Building it finds wrong notes and bar counts now, while
            // the tune holds nothing but the other file's lines.
            Score.Of(this);
        }
        catch (FormatException mistake)
        {
            throw new FormatException(AuthorMistakes.At(path, mistake.Message), mistake);
        }
    }

    private void Add(Part part)
    {
        var known = Parts.FindIndex(other => other.Name == part.Name);
        if (known < 0)
        {
            Parts.Add(part);
        }
        else
        {
            // The new part takes the old one's place in the list, which Performance uses to seed
            // its timing. It replaces the part whole: a value left out falls back to the default
            // of ReadPart, not to the earlier value.
            Parts[known] = part;
        }
    }

    private void AddOrder(IEnumerable<string> sections)
    {
        // The first "play" after "like" drops the inherited order, later ones append. Over an
        // inherited "A B", the lines "play A C" and "play C" give A C C.
        if (_isOrderTaken)
        {
            Order.Clear();
        }

        _isOrderTaken = false;
        Order.AddRange(sections);
    }

    private static Part ReadPart(SourceLine line)
    {
        var values = line.Pairs(3, "gain", "pan", "room", "low", "high", "voices", "octave");
        double Value(string name, double otherwise) =>
            values.TryGetValue(name, out var text) ? SourceLine.ToNumber(text) : otherwise;
        return new(line.Word(1), Orchestra.Checked(line.Word(2)))
        {
            Gain = Value("gain", 0),
            Pan = Value("pan", 0),
            Room = Value("room", 0.2),
            Voices = (int)Value("voices", 4),
            Octave = (int)Value("octave", 0),
            Low = Pitch.Note(values.GetValueOrDefault("low", "G3")),
            High = Pitch.Note(values.GetValueOrDefault("high", "E5")),
        };
    }

    /// <summary>"section B" begins empty; "section B like A" begins as a copy, whose lines may be replaced.</summary>
    private void Begin(SourceLine line)
    {
        _replaced.Clear();
        // The other section is looked up before the new one is stored, so "section A like A"
        // works: it keeps an inherited A except for the names given below it.
        _section = !line.Pairs(2, "like").TryGetValue("like", out var other) ? new Section()
            : Sections.GetValueOrDefault(other)?.Copy() ?? throw new FormatException($"No section \"{other}\" above");
        Sections[line.Word(1)] = _section;
    }

    private void AddBars(SourceLine line)
    {
        var name = line.First;
        if (name != "chords" && Parts.All(part => part.Name != name))
        {
            throw new FormatException($"\"{name}\" is neither a setting nor a part");
        }

        if (_section is null)
        {
            throw new FormatException($"The bars of \"{name}\" belong below a line \"section\"");
        }

        var isPattern = line.Word(1) == "pattern";
        // "chords C | Am F" gives two bars, "C" and "Am F". Empty pieces are dropped, so a "|" at
        // either end does no harm and no pattern reaches Score with length 0.
        var bars = string.Join(' ', line.Words.Skip(isPattern ? 2 : 1))
            .Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        if (bars.Length == 0)
        {
            throw new FormatException($"\"{name}\" has no bars");
        }

        // This comes before the test for "silent", which thereby removes the bars a copy brought
        // along and adds none; Score then skips the part.
        if (_replaced.Add(name))
        {
            Clear(_section, name);
        }

        if (name == "chords")
        {
            _section.Chords.AddRange(bars);
        }
        else if (bars is not ["silent"])
        {
            if (isPattern)
            {
                // One such line marks the part for the whole section.
                _section.Patterns.Add(name);
            }

            if (!_section.Bars.TryGetValue(name, out var known))
            {
                _section.Bars[name] = known = [];
            }

            known.AddRange(bars);
        }
    }

    private static void Clear(Section section, string name)
    {
        if (name == "chords")
        {
            section.Chords.Clear();
        }

        section.Bars.Remove(name);
        // The mark has to go with the bars, or a melody that replaces a copied pattern would be
        // read as a pattern.
        section.Patterns.Remove(name);
    }
}
