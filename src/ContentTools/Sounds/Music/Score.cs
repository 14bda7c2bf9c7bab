/*
 * Lays the notes of a tune out in time, section by section in the order of play. Of builds one
 * Score and hands each name to AddSection, where melodies go through AddMelody, which reads note
 * words, and patterns through AddPattern and AddStep, which pick notes from the chord of the
 * moment. Beats is the length so far and thus the start of the next section. Notes and
 * _lastVoicing live on across sections, so the bars of a part must be added in playing order.
 */
using System.Text.RegularExpressions;

namespace BrindleCove.ContentTools.Sounds.Music;

/// <summary>Turns the text of a tune into notes.</summary>
public sealed partial class Score
{
    private const double StrumSeconds = 0.017;
    private static readonly Dictionary<char, double> Lengths = new() { ['w'] = 4, ['h'] = 2, ['q'] = 1, ['e'] = 0.5, ['s'] = 0.25 };

    private readonly Tune _tune;
    /// <summary>
    /// Keys compare by value, as Part is a record. Chord.Voiced starts from the entry, so a chord
    /// lies near the last one of the same part.
    /// </summary>
    private readonly Dictionary<Part, int[]> _lastVoicing = [];

    private Score(Tune tune) => _tune = tune;

    /// <summary>
    /// Ordered by section, part and bar, not by time. Performance seeds the chance of each note
    /// with its index here, so another order changes the sound.
    /// </summary>
    public List<Note> Notes { get; } = [];
    public double Beats { get; private set; }

    public static Score Of(Tune tune)
    {
        var score = new Score(tune);
        foreach (var name in tune.Order)
        {
            score.AddSection(name);
        }

        return score;
    }

    private void AddSection(string name)
    {
        if (!_tune.Sections.TryGetValue(name, out var section))
        {
            throw new FormatException($"No section \"{name}\"");
        }

        if (section.Chords.Count == 0)
        {
            throw new FormatException($"Section {name}: a line \"chords\" is missing; it tells how many bars there are");
        }

        foreach (var part in _tune.Parts.Where(part => section.Bars.ContainsKey(part.Name)))
        {
            var bars = section.Bars[part.Name];
            var isPattern = section.Patterns.Contains(part.Name);
            if (!isPattern && bars.Count != section.Chords.Count)
            {
                throw new FormatException($"Section {name}: {part.Name} has {bars.Count} bars, the chords have {section.Chords.Count}");
            }

            for (var bar = 0; bar < section.Chords.Count; bar++)
            {
                var start = Beats + bar * _tune.Beats;
                var chords = section.Chords[bar].Split(' ').Select(Chord.Named).ToArray();
                if (isPattern)
                {
                    // Names are compared as text, the last chord of the bar before with the first
                    // of this one: after "Am F" a bar "F" rings on. In a section's first bar and
                    // under a new chord, leading dots are silent.
                    if (bar > 0 && section.Chords[bar - 1].Split(' ')[^1] == section.Chords[bar].Split(' ')[0])
                    {
                        RingOn(part, bars[bar % bars.Count], start);
                    }

                    AddPattern(part, bars[bar % bars.Count], start, chords);
                }
                else
                {
                    AddMelody(part, bars[bar], start, $"Section {name}, bar {bar + 1}, {part.Name}");
                }
            }
        }
        // Moves on only after the last part, since all parts of a section count from the same
        // start.
        Beats += section.Chords.Count * _tune.Beats;
    }

    private void AddMelody(Part part, string bar, double start, string place)
    {
        var beat = start;
        foreach (var word in bar.Split(' '))
        {
            var match = NoteWord().Match(word);
            if (!match.Success)
            {
                throw new FormatException($"{place}: \"{word}\" is no note; write D5q. or rh or -e");
            }

            // A dot adds half the length: "D5q. C5e rh" makes 1.5 + 0.5 + 2 = 4 beats.
            var beats = Lengths[match.Groups["length"].Value[0]] * (match.Groups["dot"].Length > 0 ? 1.5 : 1);
            var pitch = match.Groups["pitch"].Value;
            if (pitch == "-")
            {
                Hold(part, beat, beats);
            }
            else if (pitch != "r")
            {
                foreach (var name in pitch.Split('+'))
                {
                    Notes.Add(new(part, beat, beats, Pitch.Note(name) + part.Octave * 12, Accent(beat)));
                }
            }

            beat += beats;
        }
        if (Math.Abs(beat - start - _tune.Beats) > 0.001)
        {
            throw new FormatException($"{place}: {beat - start} beats instead of {_tune.Beats}");
        }
    }

    /// <summary>"-" lets the notes before it sound on.</summary>
    private void Hold(Part part, double beat, double beats)
    {
        for (var i = 0; i < Notes.Count; i++)
        {
            // Sums of fractions may miss by a hair, hence the tolerance. A stretched note ends
            // where the next "-" begins, so "D5q -q -q" is one note of 3 beats. After a rest no
            // note ends here and nothing is held.
            if (Notes[i].Part == part && Math.Abs(Notes[i].Beat + Notes[i].Beats - beat) < 0.001)
            {
                Notes[i] = Notes[i] with { Beats = Notes[i].Beats + beats };
            }
        }
    }

    /// <summary>Under the same chord, dots at the start of a bar continue the bar before.</summary>
    private void RingOn(Part part, string pattern, double start)
    {
        pattern = pattern.Replace(" ", "");
        var dots = pattern.Length - pattern.TrimStart('.').Length;
        // In a bar of 4 beats "..3." begins with 2 dots out of 4 signs, so the notes that end at
        // the bar line get 2 beats more.
        Hold(part, start, _tune.Beats * dots / (double)pattern.Length);
    }

    private void AddPattern(Part part, string pattern, double start, Chord[] chords)
    {
        pattern = pattern.Replace(" ", "");
        var step = _tune.Beats / (double)pattern.Length;
        for (var i = 0; i < pattern.Length; i++)
        {
            if (pattern[i] == '.')
            {
                continue;
            }

            // A note lasts through the dots behind it, even when the bar's next chord begins
            // there: "R.3." in 4 beats gives two notes of 2 beats.
            var next = i + 1;
            while (next < pattern.Length && pattern[next] == '.')
            {
                next++;
            }

            // Integer division shares the signs among the chords: of 8 signs under 2 chords, 0 to
            // 3 take the first and 4 to 7 the second.
            var chord = chords[i * chords.Length / pattern.Length];
            AddStep(part, pattern[i], start + i * step, (next - i) * step, chord);
        }
    }

    private void AddStep(Part part, char sign, double beat, double beats, Chord chord)
    {
        void Add(int pitch, double force = 1, double late = 0) =>
            Notes.Add(new(part, beat, beats, pitch, Accent(beat) * force, late));
        // Twelve notes in a row hold each pitch class once, so First finds it at or above Low.
        // Adding 12 turns the -1 of Cb into 11.
        int Bass(int pitchClass) => Enumerable.Range(part.Low, 12).First(note => note % 12 == (pitchClass + 12) % 12);
        if (sign is 'x' or 'o') { Add((part.Low + part.High) / 2, sign == 'x' ? 1 : 0.55); return; }
        if (sign is 'R') { Add(Bass(chord.Bass)); return; }
        if (sign is 'F') { Add(Bass(chord.Fifth), 0.85); return; }

        // The signs above have returned and leave the last voicing alone. Under an unchanged chord
        // the old voicing wins with distance 0, so digits in a row pick from the same notes.
        var voicing = _lastVoicing[part] = chord.Voiced(part.Low, part.High, part.Voices, _lastVoicing.GetValueOrDefault(part));
        if (sign is '*' or '^')
        {
            for (var i = 0; i < voicing.Length; i++)
            {
                // "*" strums from the lowest note up, "^" from the highest down. With 4 voices the
                // last note comes 3 * 0.017 = 0.051 seconds late.
                Add(voicing[i], sign == '*' ? 0.75 : 0.5, StrumSeconds * (sign == '*' ? i : voicing.Length - 1 - i));
            }
        }
        else if (sign >= '1' && sign < '1' + voicing.Length)
        {
            Add(voicing[sign - '1'], 0.9);
        }
        else
        {
            throw new FormatException(sign is >= '1' and <= '9'
                ? $"{part.Name}: there is no note {sign} in chords of {voicing.Length} voices"
                : $"{part.Name}: \"{sign}\" is no sign of a pattern");
        }
    }

    /// <summary>The first beat weighs most, what lies between the beats least; four bars swell and ebb.</summary>
    private double Accent(double beat)
    {
        // Before the swell, the beats of a 4-beat bar weigh 0.74, 0.58, 0.65 and 0.58, and what
        // lies between them 0.5. In 3 beats the middle, 1.5, lies between beats and gets no
        // accent. The swell adds at most 0.1, as the third bar of four begins.
        var inBar = beat % _tune.Beats;
        var weight = inBar == 0 ? 0.14 : inBar % 1 != 0 ? -0.1 : inBar == _tune.Beats / 2.0 ? 0.05 : -0.02;
        var phrase = beat / _tune.Beats % 4 / 4;
        return 0.6 + weight + 0.1 * Math.Sin(Math.PI * phrase);
    }

    [GeneratedRegex(@"^(?<pitch>r|-|[A-G][#b]?\d(\+[A-G][#b]?\d)*)(?<length>[whqes])(?<dot>\.?)$")]
    private static partial Regex NoteWord();
}
