using System.Text.RegularExpressions;

namespace BrindleCove.Backend.Clans.Life;

/// <summary>Lets neighbours say the right line, in their own voice.</summary>
internal sealed class Speech(ClanChat chat, LineMemory memory, Errands errands, Neighbourhood neighbours, Profiles profiles, Rhythm rhythm)
{
    private const string You = "[you]";
    private const string Who = "[who]";
    private const string Good = "[good]";
    private const string Task = "[task]";
    private const string Thing = "[thing]";

    /// <summary>Neighbours are silent then, if they have no line left that the clan hasn't heard lately.</summary>
    private static bool IsSmallTalk(Occasion occasion) => occasion is Occasion.Day or Occasion.Ask or Occasion.Go or Occasion.Own
        or Occasion.TaskNew or Occasion.TaskHalf or Occasion.TaskLeft or Occasion.TaskDone;

    /// <summary>Here players must never meet silence: they may be in need, or want to know whom they are talking to.</summary>
    private static bool NeedsAnswer(Occasion occasion) => occasion is Occasion.Soft or Occasion.Loss or Occasion.Lost
        or Occasion.Real or Occasion.Honest;

    /// <param name="to">The player it is said to, perhaps by name.</param>
    /// <param name="about">Whose name it mentions.</param>
    /// <param name="task">The one on the board.</param>
    /// <param name="isUnwritten">It would tell who was in danger.</param>
    /// <param name="thing">What somebody has asked about.</param>
    /// <param name="answered">The player it is said to without their name.</param>
    public void Say(
        Gathering gathering, Neighbour who, Occasion occasion, Moment when, long? to = null, long? about = null, int? task = null,
        bool isUnwritten = false, string? thing = null, long? answered = null)
    {
        var player = to is { } number ? SpokenNameOf(number, gathering.Lines) : null;
        var other = about is { } somebody ? SpokenNameOf(somebody, gathering.Lines) : null;
        var choices = LinesFor(occasion);
        if (choices.Count == 0 && occasion == Occasion.New) choices = LinesFor(Occasion.Hello); // nobody says their name aloud
        var chosen = Choose(gathering, choices, IsSmallTalk(occasion), when, mustSpeak: occasion == Occasion.Grave);
        if (chosen == null && NeedsAnswer(occasion)) chosen = LinesFor(Occasion.Honest)[0];
        if (chosen == null) return;

        // All at once: a player may be called like one of these.
        var text = Regex.Replace(chosen, @"\[\w+\]", blank => blank.Value switch
        {
            You => player,
            Who => other,
            Good => neighbours.Chance.Pick($"good|{gathering.Clan}|{when.Seconds}", gathering.Lines.Goods),
            Task => task is { } id ? gathering.Lines.TaskName(id) : "",
            Thing => thing,
            _ => blank.Value,
        } ?? "");
        Write(gathering, who, chosen, text, when, isUnwritten,
            isComfort: occasion == Occasion.Grave || NeedsAnswer(occasion), addressee: to ?? about ?? answered);

        List<string> LinesFor(Occasion wanted) =>
            [.. gathering.Lines.For(wanted, who, gathering.Time).Where(line => !Lacks(line, You, player) && !Lacks(line, Who, other))];

        static bool Lacks(string line, string blank, string? name) => name == null && line.Contains(blank, StringComparison.Ordinal);
    }

    /// <summary>Just this line, if it has rested.</summary>
    public bool SayRested(Gathering gathering, Neighbour who, string line, Moment when)
    {
        if (Choose(gathering, [line], mustBeFresh: true, when, mustSpeak: false) == null) return false;
        Quote(gathering, who, line, when);
        return true;
    }

    /// <summary>Just this line.</summary>
    public void Quote(Gathering gathering, Neighbour who, string line, Moment when) =>
        Write(gathering, who, line, line, when, isUnwritten: false);

    /// <summary>Help with a question. Whoever asks the same twice in a row hears that it is still the same.</summary>
    /// <param name="isQuiet">Nobody jokes about it.</param>
    /// <param name="answered">The player who has asked.</param>
    public void Advise(Gathering gathering, Neighbour who, string advice, Moment when, bool isQuiet, long? answered)
    {
        var heard = memory.HeardBy(gathering.Clan);
        var isRepeated = !isQuiet && heard.TryGetValue(advice, out var last) && last == heard.Values.Max();
        var again = isRepeated
            ? Choose(gathering, gathering.Lines.For(Occasion.Again, who, gathering.Time), mustBeFresh: false, when, mustSpeak: false)
            : null;
        Write(gathering, who, advice, again == null ? advice : $"{again} {advice}", when, isUnwritten: false, opening: again,
            addressee: answered);
    }

    /// <summary>The best help with a question about goods and beds that no player has reported; none if nobody knows.</summary>
    public string? AdviceOn(Gathering gathering, string question)
    {
        var unsaid = memory.Unsaid();
        return gathering.Lines.AdviceOn(question).FirstOrDefault(line => !unsaid.Contains(line));
    }

    /// <summary>Two talk to each other.</summary>
    public bool SayDuet(Gathering gathering, IReadOnlyList<Neighbour> pair, Moment when)
    {
        var unsaid = memory.Unsaid();
        var whole = gathering.Lines.Duets.Where(duet => !duet.Any(unsaid.Contains)).Select(duet => duet[0]).ToList();
        if (Choose(gathering, whole, mustBeFresh: true, when, mustSpeak: false) is not { } first) return false;
        var turn = 0;
        foreach (var line in gathering.Lines.Duets.First(duet => duet[0] == first))
        {
            var who = pair[turn % pair.Count];
            if (turn == 0 || when.IsRetold) Quote(gathering, who, line, when);
            else errands.Add(gathering.Clan, when.Seconds, new QuoteErrand(who.Number, line));
            when = when.After(Between(rhythm.Pause, $"pause|{gathering.Clan}|{when.Seconds}"));
            turn++;
        }
        return true;
    }

    /// <summary>Thanks are rare, or they'd sound like a machine's.</summary>
    public bool MayThank(Gathering gathering, Moment when) =>
        CountHeard(gathering, Occasion.Thanks, when.Seconds - (long)gathering.Time.TimeOfDay.TotalSeconds) < rhythm.ThanksADay;

    /// <summary>How many of the lines that neighbours have for it the clan has heard since then.</summary>
    public int CountHeard(Gathering gathering, Occasion occasion, long since)
    {
        var heard = memory.HeardBy(gathering.Clan);
        return gathering.Talkers.SelectMany(person => gathering.Lines.For(occasion, person, gathering.Time)).Distinct()
            .Count(line => heard.GetValueOrDefault(line) >= since);
    }

    /// <summary>None for a player who hasn't given themselves one.</summary>
    public string? NameOf(long number, Lines lines) =>
        neighbours.Has(number) ? lines.NameOf(neighbours.Find(number)) : profiles.NameOf(number);

    private string? SpokenNameOf(long number, Lines lines) =>
        NameOf(number, lines) is { } name && (neighbours.Has(number) || !lines.IsRude(name)) ? name : null;

    /// <param name="range">The least and the most.</param>
    public int Between(int[] range, string question) => range[0] + neighbours.Chance.Draw(question, range[1] - range[0] + 1);

    private string? Choose(Gathering gathering, IReadOnlyList<string> lines, bool mustBeFresh, Moment when, bool mustSpeak)
    {
        var (heard, unsaid) = (memory.HeardBy(gathering.Clan), memory.Unsaid());
        var choices = lines.Where(line => mustSpeak || !unsaid.Contains(line)).ToList();
        var rested = when.Seconds - ((long)rhythm.RestDays * Moment.Day);
        if (mustBeFresh) choices.RemoveAll(line => heard.TryGetValue(line, out var last) && last > rested);
        if (choices.Count == 0) return null;

        // Of what must be fresh any will do, of the rest what the clan hasn't heard for the longest time.
        var longest = choices.Min(LastHeard);
        return neighbours.Chance.Pick($"line|{gathering.Clan}|{when.Seconds}",
            [.. choices.Where(line => mustBeFresh || LastHeard(line) == longest)]);

        long LastHeard(string line) => heard.GetValueOrDefault(line);
    }

    /// <param name="opening">A line that was said before this one, in one breath.</param>
    private void Write(
        Gathering gathering, Neighbour who, string line, string text, Moment when, bool isUnwritten, bool isComfort = false,
        string? opening = null, long? addressee = null)
    {
        var said = new ChatLine(who.Number, gathering.Lines.NameOf(who), text, IsComfort: isComfort, Addressee: addressee);
        var message = chat.Add(gathering.Clan, said, when, isUnwritten);
        if (isUnwritten) memory.NoteUnwritten(gathering.Clan, line, when.Seconds);
        else memory.Note(gathering.Clan, line, message.Id, when.Seconds);
        if (opening != null) memory.Note(gathering.Clan, opening, message.Id, when.Seconds);
    }
}
