namespace BrindleCove.Backend.Clans.Life;

/// <summary>
/// What neighbours answer to a player. Whoever may be in danger or sad gets an honest word at once, and no joke for an hour; what
/// nobody understands gets no joke either. Whoever asks about goods and beds gets help.
/// </summary>
internal sealed class Listening(
    MemberStore members, Gatherings gatherings, Speech speech, Errands errands, LifeStore life, Neighbourhood neighbours,
    Profiles profiles, Rhythm rhythm)
{
    private readonly Understanding _understanding = new();
    private readonly Dictionary<long, Conversation> _conversations = [];

    /// <summary>In these seconds answers count as one row.</summary>
    private long Row => rhythm.RowMinutes * Moment.Minute;

    /// <summary>A player has come to the chat and may write.</summary>
    public void Prepare() => _understanding.Prepare();

    public Meaning MeaningOf(int clan, long player, string text, long now)
    {
        var gathering = gatherings.Of(clan, new Moment(now), player);
        var named = FindNamed(gathering, text);
        return _understanding.MeaningOf(
            text, gathering.Lines.Language, profiles.NameOf(player), named == null ? null : gathering.Lines.NameOf(named));
    }

    public void Answer(int clan, long player, string text, Meaning meaning, long now)
    {
        var gathering = gatherings.Of(clan, new Moment(now), player);
        var named = FindNamed(gathering, text);
        var talk = _conversations.TryGetValue(player, out var known) ? known : _conversations[player] = new Conversation();
        if (meaning is Meaning.Grave or Meaning.Loss or Meaning.Heavy) Comfort(gathering, talk, player, named, meaning, now);
        else if (meaning == Meaning.Question && life.MoodOf(clan, now) != Mood.Gentle && speech.AdviceOn(gathering, text) is { } advice)
            Advise(gathering, talk, player, named, advice, now);
        else if (meaning != Meaning.Rude) Reply(gathering, talk, player, named, text, meaning, now);
    }

    /// <summary>To a player who tells of something they have done.</summary>
    public void Cheer(int clan, long player, long now) =>
        errands.Add(clan, now + speech.Between(rhythm.Answer, $"cheer|{player}|{now}"),
            new SayErrand(Occasion.Bravo, To: player, About: player));

    /// <summary>After a clock was set back, answers from the future would count as many until it is there again.</summary>
    public void TurnBack() => _conversations.Clear();

    /// <summary>What they say in such a mood in the place of something else.</summary>
    public static Occasion InMood(Mood mood, Occasion occasion) => (mood, occasion) switch
    {
        (Mood.Merry, _) or (_, Occasion.Lost) => occasion,
        (_, Occasion.Real) => Occasion.Honest,
        (_, Occasion.Night) => Occasion.CalmNight,
        (_, Occasion.Bye) => Occasion.CalmBye,
        (Mood.Calm, Occasion.Hello or Occasion.Tidings or Occasion.Doings or Occasion.Invitation or Occasion.Offer or Occasion.Kindness) =>
            Occasion.CalmHello,
        (Mood.Calm, Occasion.Welcome) => Occasion.CalmWelcome,
        (Mood.Calm, Occasion.Question) => Occasion.CalmQuestion,
        (Mood.Calm, Occasion.Chime or Occasion.Laugh) => Occasion.Nod,
        _ => Occasion.Soft,
    };

    /// <summary>Whether it is among the answers of such a mood.</summary>
    public static bool Suits(Mood mood, Occasion occasion) =>
        Enum.GetValues<Occasion>().Any(other => InMood(mood, other) == occasion);

    /// <summary>Always, at once, and by whoever is there: even in a clan where nobody lives yet.</summary>
    private void Comfort(Gathering gathering, Conversation talk, long player, Neighbour? named, Meaning meaning, long now)
    {
        var isGrave = meaning == Meaning.Grave;
        life.BeQuiet(gathering.Clan, now, isGrave);
        var who = talk.Turn(named ?? Somebody(gathering, talk, now));
        var occasion = isGrave ? Occasion.Grave : meaning == Meaning.Loss ? Occasion.Loss : Occasion.Soft;
        speech.Say(gathering, who, occasion, new Moment(now), isUnwritten: isGrave, answered: player);
    }

    /// <summary>Help isn't chatter, so it comes as often as somebody asks.</summary>
    private void Advise(Gathering gathering, Conversation talk, long player, Neighbour? named, string advice, long now)
    {
        var who = talk.Turn(named ?? Somebody(gathering, talk, now));
        errands.Add(gathering.Clan, DueOfAnswer(gathering, now), new AdviseErrand(who.Number, advice, player));
    }

    private void Reply(Gathering gathering, Conversation talk, long player, Neighbour? named, string text, Meaning meaning, long now)
    {
        var mood = life.MoodOf(gathering.Clan, now);
        if (meaning == Meaning.Lost && named != null && IsOnlyName(text, gathering.Lines.NameOf(named))) meaning = Meaning.Hello;
        var isPlain = meaning is Meaning.Lost or Meaning.Nod or Meaning.Talk && named == null;
        var isTurn = !isPlain || talk.Hear(meaning, Understanding.IsLong(text), rhythm.Nod, now);
        var answer = mood == Mood.Merry ? MerryAnswer(talk, meaning, isTurn, now) : QuietAnswer(talk, meaning, isTurn, mood, now);
        if (answer is not { } occasion) return;

        talk.Note(now);
        var who = talk.Turn(named ?? Somebody(gathering, talk, now));

        // What is lost could be a cry for help, so nobody waits. Errands are written down, too, and those would tell who was in danger.
        if (occasion == Occasion.Lost || mood == Mood.Gentle)
        {
            speech.Say(gathering, who, occasion, new Moment(now), player, isUnwritten: mood == Mood.Gentle);
            return;
        }

        var thing = occasion == Occasion.Question ? _understanding.ThingIn(text, gathering.Lines.Language) : null;
        errands.Add(gathering.Clan, DueOfAnswer(gathering, now),
            new SayErrand(thing == null ? occasion : Occasion.Wonder, who.Number, player, Thing: thing));
    }

    /// <summary>After many answers they say goodbye and are silent for a while.</summary>
    private Occasion? MerryAnswer(Conversation talk, Meaning meaning, bool isTurn, long now)
    {
        if (meaning == Meaning.Lost && !isTurn) meaning = Meaning.Nod; // they have just heard that it wasn't understood
        if (IsAlwaysAnswered(meaning)) return OccasionOf(meaning);
        if (talk.HaveGone(now)) return null;
        if (talk.CountSince(now - Row) < rhythm.AnswersInARow) return OccasionOf(meaning);
        talk.GoUntil(now + Row);
        return Occasion.Enough;
    }

    /// <summary>Nobody chats, and nobody who is sad goes without a goodbye.</summary>
    private Occasion? QuietAnswer(Conversation talk, Meaning meaning, bool isTurn, Mood mood, long now)
    {
        if (!isTurn) return null;
        var isAnswered = IsAlwaysAnswered(meaning) || meaning is Meaning.Night or Meaning.Bye
            || talk.CountSince(now - Row) <= rhythm.AnswersInARow;
        return isAnswered ? InMood(mood, OccasionOf(meaning)) : null;
    }

    private long DueOfAnswer(Gathering gathering, long now) => now + speech.Between(rhythm.Answer, $"answer|{gathering.Clan}|{now}");

    /// <summary>
    /// Not the same as the last time. Where only they are awake of those who talk, one of the quiet ones speaks up, and where nobody
    /// lives, the first who may still come, or anybody if all live elsewhere. Whoever was sent away stays silent.
    /// </summary>
    private Neighbour Somebody(Gathering gathering, Conversation talk, long now)
    {
        var listeners = gathering.Listeners();
        var others = Others(listeners);
        if (others.Count == 0) others = Others(gathering.AwakeOf(gathering.People));
        if (others.Count > 0) listeners = others;
        if (listeners.Count > 0) return neighbours.Chance.Pick($"listener|{gathering.Clan}|{now}", listeners);

        var free = members.Free();
        return neighbours.Find(neighbours.Table.Newcomers.Intersect(free).Concat(free).Concat(Enumerable.Range(1, neighbours.Count))
            .First(number => !members.WasSentAway(gathering.Clan, number)));

        List<Neighbour> Others(IEnumerable<Neighbour> people) => [.. people.Where(person => person != talk.LastSpeaker)];
    }

    private static bool IsOnlyName(string text, string name) => Understanding.WordsOf(text).Length <= Understanding.WordsOf(name).Length;

    private static Neighbour? FindNamed(Gathering gathering, string text)
    {
        var words = $" {string.Join(' ', Understanding.WordsOf(text))} ";
        return gathering.People.FirstOrDefault(person =>
            words.Contains($" {string.Join(' ', Understanding.WordsOf(gathering.Lines.NameOf(person)))} ", StringComparison.Ordinal));
    }

    /// <summary>Also after many other answers.</summary>
    private static bool IsAlwaysAnswered(Meaning meaning) => meaning is Meaning.Lost or Meaning.Real;

    private static Occasion OccasionOf(Meaning meaning) => meaning switch
    {
        Meaning.Tidings => Occasion.Tidings,
        Meaning.Real => Occasion.Real,
        Meaning.Joke => Occasion.Laugh,
        Meaning.Doings => Occasion.Doings,
        Meaning.Invitation => Occasion.Invitation,
        Meaning.Offer => Occasion.Offer,
        Meaning.Kindness => Occasion.Kindness,
        Meaning.Thanks => Occasion.Welcome,
        Meaning.Hello => Occasion.Hello,
        Meaning.Night => Occasion.Night,
        Meaning.Bye => Occasion.Bye,
        Meaning.Question => Occasion.Question,
        Meaning.Talk => Occasion.Chime,
        Meaning.Nod => Occasion.Company,
        _ => Occasion.Lost,
    };

    /// <summary>Neighbours don't talk a player's ears off. Forgotten at the end.</summary>
    private sealed class Conversation
    {
        private readonly List<long> _answers = [];
        private readonly Dictionary<Meaning, int> _heard = [];
        private long _lastLost = long.MinValue / 2;
        private long _backAt;

        public Neighbour? LastSpeaker { get; private set; }

        /// <summary>Notes a message that needs no answer.</summary>
        /// <returns>Whether it gets one even while nobody feels like talking.</returns>
        public bool Hear(Meaning meaning, bool isLong, int every, long now)
        {
            var count = _heard[meaning] = _heard.GetValueOrDefault(meaning) + 1;
            if (meaning != Meaning.Lost) return count % every == 0;

            // It could be a cry for help that no list knows.
            var isFirst = now - _lastLost >= Moment.Hour;
            _lastLost = now;
            return isFirst || isLong || count % every == 0;
        }

        public Neighbour Turn(Neighbour speaker) => LastSpeaker = speaker;

        /// <summary>They have said goodbye, and come back to chat after a while.</summary>
        public void GoUntil(long time) => _backAt = time;
        public bool HaveGone(long now) => now < _backAt;

        public int CountSince(long time) => _answers.Count(answer => answer > time);

        public void Note(long now)
        {
            _answers.RemoveAll(answer => answer <= now - Moment.Hour);
            _answers.Add(now);
        }
    }
}
