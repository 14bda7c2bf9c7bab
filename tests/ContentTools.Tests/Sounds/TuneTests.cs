/*
 * Writes small tunes as text files, reads them with Tune.Read and checks the resulting notes,
 * clashes, mix or error. Score.Of turns a tune into notes, and Clashes.In and Performance.Render
 * work on that score. A line "like" names another file of the same folder without its ending, so
 * that file has to be written first. xUnit makes a new instance for each test case, so each has a
 * folder of its own.
 */
using BrindleCove.ContentTools.Sounds.Music;
using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Tests.Sounds;

public sealed class TuneTests : IDisposable
{
    /// <summary>
    /// Tests replace pieces of this text, so its spaces matter: if "lead  G4w" were written with
    /// one space, Replace would find nothing and change nothing.
    /// </summary>
    private const string Fair = """
        tempo 100
        loop  yes
        part  lead  flute
        part  low   bass
        play  A B
        section A
        chords G
        lead  G4w
        low   pattern R...
        section B
        chords C
        lead  C5w
        """;

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void A_tune_that_is_like_another_keeps_what_it_does_not_replace()
    {
        Write("fair", Fair);
        var tune = Tune.Read(Write("snow", """
            like fair
            tempo 80
            part lead glockenspiel octave 1
            play B A
            play B
            section B
            chords D
            lead  D5w
            """));

        // The tempo is replaced, while the loop comes from fair.
        Assert.Equal((80, true), (tune.Tempo, tune.IsLoop));
        // The two play lines add up to B A B, one bar of four beats each. Octave 1 lifts D5 to D6
        // and G4 to G5. Section A still has its bass, but the new section B replaces the old one
        // as a whole.
        Assert.Equal(
            ["0 glockenspiel D6", "4 glockenspiel G5", "4 bass G3", "8 glockenspiel D6"],
            Score.Of(tune).Notes.Select(note => $"{note.Beat} {note.Part.Instrument} {Pitch.Name(note.Pitch)}"));
    }

    [Theory]
    [InlineData("like snow")]
    [InlineData("like nothing")]
    [InlineData("tempo 80\nlike fair")]
    [InlineData("like fair\npart lead flyte")]
    [InlineData("like fair\nloop true")]
    [InlineData("loop yes\npart lead flute\nsection A\nchords G\nlead G4w")]
    [InlineData("like fair\nsection A\nlow pattern")]
    [InlineData("like fair\nsection B likes A")]
    public void A_tune_that_can_not_be_read_says_so(string text)
    {
        Write("fair", Fair);
        Assert.Throws<FormatException>(() => Tune.Read(Write("snow", text)));
    }

    /// <summary>
    /// The first two lines would be good ones inside a section, so the message must point there.
    /// Only "drum" is a name that nothing has declared.
    /// </summary>
    [Theory]
    [InlineData("low silent", "below a line \"section\"")]
    [InlineData("chords G | C", "below a line \"section\"")]
    [InlineData("drum silent", "neither a setting nor a part")]
    public void Bars_without_a_section_are_no_misspelt_part(string line, string reason)
    {
        Write("fair", Fair);
        var error = Assert.Throws<FormatException>(() => Tune.Read(Write("snow", "like fair\n" + line)));
        Assert.Contains(reason, error.Message, StringComparison.Ordinal);
    }

    /// <summary>
    /// A mistake within one setting is told with its line. What shows only when bars and chords are
    /// put together is told by section, bar or part: C5h fills just two of the four beats.
    /// </summary>
    [Theory]
    [InlineData("tempo 100", "tempo fast", "fair.txt(1): \"fast\"")]
    [InlineData("loop  yes", "room hall", "fair.txt(2): No room \"hall\"")]
    [InlineData("C5w", "C5h", "fair.txt: Section B, bar 1, lead: ")]
    [InlineData("chords G\nlead  G4w", "", "fair.txt: Section A: a line \"chords\" is missing")]
    [InlineData("chords G", "chords G/Bb7", "fair.txt: No chord \"G/Bb7\"")]
    [InlineData("chords G", "chords G/B/D", "fair.txt: No chord \"G/B/D\"")]
    [InlineData("R...", "5...", "fair.txt: low: there is no note 5 in chords of 4 voices")]
    public void A_mistake_in_a_tune_that_others_are_like_is_told_with_its_own_place(string part, string mistake, string place)
    {
        Write("fair", Fair.Replace(part, mistake, StringComparison.Ordinal));
        // Only snow is read here, and it is in order itself. The message must still begin with the
        // path of fair.txt.
        var error = Assert.Throws<FormatException>(() => Tune.Read(Write("snow", "like fair\ntempo 80")));
        Assert.StartsWith(Path.Combine(_folder.FullName, place), error.Message, StringComparison.Ordinal);
    }

    /// <summary>Each note as its pitch, and the beats at which it begins and ends.</summary>
    [Theory]
    [InlineData("C", "C5q. D5e C5+E5h", "C5 0-1.5, D5 1.5-2, C5 2-4, E5 2-4")]
    [InlineData("C | C", "C5h rq D5q | -h -q E5q", "C5 0-2, D5 3-7, E5 7-8")]
    [InlineData("C", "rh -q C5q", "C5 3-4")]
    [InlineData("C", "pattern 1.32", "C4 0-2, G4 2-3, E4 3-4")]
    [InlineData("C", "pattern *.^.", "C4 0-2, E4 0-2, G4 0-2, G4 2-4, E4 2-4, C4 2-4")]
    [InlineData("C/E", "pattern R.F.", "E4 0-2, G4 2-4")]
    [InlineData("C G", "pattern R1R1", "C4 0-1, C4 1-2, G4 2-3, D4 3-4")]
    [InlineData("C | C", "pattern R... | ..F.", "C4 0-6, G4 6-8")]
    [InlineData("C | G", "pattern R... | ..F.", "C4 0-4, D4 6-8")]
    public void Bars_are_played_as_they_are_written(string chords, string bars, string notes)
    {
        // Signs of a pattern share the bar evenly and a dot prolongs the one before: "1.32" gives
        // beats 0-2, 2-3 and 3-4. Dots carry a note over the bar line only while the chord stays,
        // so "R... | ..F." lasts until 6 over C and C, but until 4 over C and G.
        var tune = Tune.Read(Write("solo", $"part solo ukulele low C4 high B4 voices 3\nplay A\nsection A\nchords {chords}\nsolo {bars}"));
        // Notes of a spread chord share their beat, so Late decides: "*" runs upwards and "^"
        // downwards. Invariant keeps the point in 1.5 under any culture.
        Assert.Equal(notes, string.Join(", ", Score.Of(tune).Notes.OrderBy(note => note.Beat).ThenBy(note => note.Late)
            .Select(note => FormattableString.Invariant($"{Pitch.Name(note.Pitch)} {note.Beat}-{note.Beat + note.Beats}"))));
    }

    [Fact]
    public void Voices_begin_in_the_middle_and_take_the_shortest_way_to_the_next_chord()
    {
        var tune = Tune.Read(Write("solo", "part solo ukulele low C4 high C6 voices 3\nplay A\nsection A\nchords C | G\nsolo pattern *"));
        // The first chord lies around C5, the middle between C4 and C6. Then G4 stays, C5 falls
        // one semitone to B4 and E5 two to D5.
        Assert.Equal(["G4", "C5", "E5", "G4", "B4", "D5"], Score.Of(tune).Notes.Select(note => Pitch.Name(note.Pitch)));
    }

    [Fact]
    public void Only_what_rubs_for_a_while_is_sour()
    {
        // G3 lies under the whole bar. G#4 is 13 semitones above it and is told at both places,
        // while F#4, 11 above it, is not. Beats in the message count from 1, unlike note.Beat.
        var tune = Tune.Read(Write("fair", Fair.Replace("lead  G4w", "lead  F#4q G#4q G#4e F#4e F#4q", StringComparison.Ordinal)
            .Replace("part  low   bass", "part  low   bass low G3 high G4", StringComparison.Ordinal)));
        Assert.Equal(["bar 1, beat 2: low G3 against lead G#4", "bar 1, beat 3: low G3 against lead G#4"],
            Clashes.In(tune, Score.Of(tune)));
    }

    [Theory]
    [InlineData("C3w")]
    [InlineData("C7w")]
    public void A_player_in_the_middle_is_heard_there_however_high_he_plays(string melody)
    {
        var tune = Tune.Read(Write("solo", $"part lead flute pan 0 room 0\nplay A\nsection A\nchords C\nlead {melody}"));
        var mix = Performance.Render(tune, Score.Of(tune));
        // The louder side may be ahead by about two percent, for a low note as for a high one.
        Assert.InRange(Stereo.PeakOf(mix.Left) / Stereo.PeakOf(mix.Right), 0.98, 1.02);
    }

    /// <summary>
    /// Returns the full path, so that a call can stand right inside Tune.Read.
    /// </summary>
    private string Write(string name, string text)
    {
        var path = Path.Combine(_folder.FullName, name + ".txt");
        File.WriteAllText(path, text);
        return path;
    }
}
