/*
 * Plays a clan member who writes in the chat and checks what the neighbours answer, how soon, and
 * when they keep silent. The constructor runs anew for each test case: it starts a backend at a
 * fixed time, lets one player join clan 1 and waits two hours, so that introductions don't mix
 * with the answers. From there a test says something, lets the clock move and reads the chat,
 * mostly through `Answers`. Time passes only when a test asks for it, so the seconds given to
 * `Wait` and `Answers` are part of what is checked. Texts to compare with come from
 * `lines.en.json`, the rest are fixed patterns that must change together with the lines.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace BrindleCove.Backend.Tests;

/// <summary>What neighbours say, and above all what they don't.</summary>
public sealed class NeighbourTalkTests : IDisposable
{
    private const int Minute = 60;
    private const int Hour = 3600;
    private const int Day = 86_400;

    private readonly TestFolder _folder = new();
    private readonly TestBackend _backend;
    private readonly ClanPlayer _player;

    public NeighbourTalkTests()
    {
        _backend = new TestBackend(_folder.Path, ManualTime.At(1_790_000_000));
        _player = new ClanPlayer(_backend, "abc");
        _player.Join(1);
        _player.Wait(2 * Hour); // until all have introduced themselves
    }

    public void Dispose()
    {
        _backend.Dispose();
        _folder.Dispose();
    }

    [Theory]
    [InlineData("hello all", true)]
    [InlineData("thank you", true)]
    [InlineData("are you real people?", true)]
    [InlineData("you stupid idiots", false)]
    public void Somebody_answers_within_a_minute_unless_it_was_rude(string text, bool isAnswered)
    {
        Assert.Equal(isAnswered, Answers(text, Minute).Count > 0);
        // Two minutes later the chat may hold no more than the player's own line and one answer
        // after it, so nobody else joins in late.
        Assert.Empty(_player.Wait(2 * Minute).Chat(1).SkipWhile(line => line.Text != text).Skip(2));
    }

    [Fact]
    public void Whoever_is_named_answers_himself()
    {
        // The second name has two words, so looking at single words of the message wouldn't find
        // it.
        foreach (var name in (string[])["Nightjar", "Mother Marrow"])
            Assert.Equal(name, Assert.Single(Answers($"hello {name}", Minute)).Name);
    }

    [Theory]
    [InlineData(6, false)]
    [InlineData(8, true)]
    public void Whoever_comes_back_after_a_week_hears_hello(int days, bool isGreeted)
    {
        // The greetings of all voices, with the blank filled in as the neighbours would do it. It
        // matches only as long as the player of these tests is called Ada.
        var greetings = Settings.ContentFiles.Read<Neighbours.LinesFile>("lines.en.json").Voices.Values
            .SelectMany(voice => voice[Neighbours.Occasion.Back]).Select(line => line.Replace("[you]", "Ada", StringComparison.Ordinal))
            .ToHashSet();
        // Reading the chat is how the player comes back here. The greeting is looked for in a
        // second reading a minute later, as nobody answers in the same moment.
        _player.Wait(days * Day).Chat(1);
        Assert.Equal(isGreeted, _player.Wait(Minute).Chat(1).Exists(line => greetings.Contains(line.Text)));
    }

    [Fact]
    public void Whoever_has_no_name_yet_is_welcome_too()
    {
        var nameless = new ClanPlayer(_backend, "def", name: "default.name");
        nameless.Send("POST", "15/requests", new { userId = nameless.Id });
        nameless.Wait(Minute).Chat(15); // lets them in
        // Starts after the first line that comes from the newcomer, so what was said before they
        // came in doesn't count as a welcome.
        var welcome = nameless.Wait(5 * Minute).Chat(15).SkipWhile(line => line.From != nameless.Id).Skip(1).ToList();
        Assert.NotEmpty(welcome);
        // Looks for what a missing name could leave behind: a blank like `[you]` that nobody
        // filled, the word `default`, a comma right before the exclamation mark, two spaces in a
        // row, or a line that begins with `!`.
        Assert.All(welcome, line => Assert.DoesNotMatch(@"\[\w+\]|default|, !|  |^!", line.Text));
    }

    [Theory]
    [InlineData("What should I plant today?", "Wheat")]
    [InlineData("How do I make cloth?", "spinnery")]
    [InlineData("Hello! Where do I find honey", "Bees")]
    [InlineData("where do I get planks for the new jetty?", "mill")]
    [InlineData("Hello! What do I do here?", "bushes")]
    [InlineData("hey everyone, im new here, how does this work", "bushes")]
    [InlineData("What is a clan for?", "share energy")]
    [InlineData("Where is the best puddle?", "Puddle")] // nobody knows, but they have heard
    public void Whoever_asks_what_one_does_gets_help(string question, string help) =>
        Assert.Contains(help, Assert.Single(Answers(question, Minute)).Text, StringComparison.Ordinal);

    [Theory]
    [InlineData("What should I plant today?", "^Wheat")] // and nobody jokes that they have said so already
    [InlineData("Thank you all for the energy!", "Any time|Gladly|welcome")]
    [InlineData("Hello! Any news on the island?", "^Hello")]
    [InlineData("Are you a real person?", "part of a game")]
    [InlineData("I feel so alone", "sorry|heavy|made up")] // it's still earnest where they are
    [InlineData("good night", "yourself|glad you came")]
    [InlineData("bye", "yourself|always welcome")]
    [InlineData("haha", "^(Oh my|Hm|Oh|Ah)\\.$")]
    public void Who_was_sad_is_answered_what_they_say_next(string text, string answer)
    {
        // Waits 0 seconds: sad words are answered at once, while small talk may take up to a
        // minute. From here on the neighbours are earnest, which is what the three turns below
        // depend on.
        Assert.StartsWith("I'm so sorry", Assert.Single(Answers("My dog died last week.", 0)).Text, StringComparison.Ordinal);
        // The same text three times, as a repeated question would otherwise get an answer that
        // begins with a remark about the repetition. `^Wheat` would fail on that.
        for (var turn = 0; turn < 3; turn++) Assert.Matches(answer, Assert.Single(Answers(text, Minute)).Text);
    }

    [Theory]
    [InlineData("are you real people?", "My dog died last week.", "^I'm sorry, I'm only part of a game.$")]
    [InlineData("are you real people?", "i want to kill myself", "^I'm sorry, I'm only part of a game.$")]
    [InlineData("good night", "My dog died last week.", "^(Good night|Sleep well).*(yourself|glad you came)")]
    [InlineData("bye", "i want to kill myself", "^(Bye|Take care).*(yourself|always welcome)")]
    public void Who_was_about_to_be_answered_still_is_if_they_go_on_with_something_sad(string text, string sad, string answer)
    {
        // No time passes between the two messages, so the first answer is still due when the sad
        // one arrives. It must come nevertheless, in its earnest form, beside the answer to the
        // sad message.
        _player.Say(1, text);
        Assert.Contains(Answers(sad, Minute), line => Regex.IsMatch(line.Text, answer));
    }

    [Fact]
    public void Who_asks_again_is_answered_in_their_own_language_whoever_came_first()
    {
        var guest = new ClanPlayer(_backend, "def", name: "Tobo");
        // Only the guest changes language. The other player was in the clan before them, so the
        // language mustn't be taken from whoever came first.
        guest.Send("PATCH", $"{guest.Me}/data/Settings", new[] { new { op = "replace", path = "/lng", value = "de" } });
        guest.Join(1);
        guest.Wait(2 * Hour);
        for (var turn = 0; turn < 2; turn++)
        {
            guest.Say(1, "Wie mache ich Stoff?");
            guest.Wait(Minute);
        }

        // The last line is the answer to the second turn: a remark in German that this was asked
        // before, then the same advice again.
        Assert.Matches("^(Immer noch wahr|Gleiche Antwort|Wie gehabt).* Stoff macht", guest.Chat(1)[^1].Text);
    }

    [Theory]
    [InlineData("Captain Shithead", "Shithead")]
    [InlineData("F.u.c.k", "F.u")]
    public void Nobody_says_a_rude_name_aloud(string name, string rest)
    {
        var rude = new ClanPlayer(_backend, "def", name: name);
        rude.Join(2);
        // Writes six times, to give the neighbours several occasions to use the name. `rest` is
        // the part that mustn't be heard; for the first name, "Captain" alone would be allowed.
        for (var turn = 0; turn < 6; turn++) rude.Say(2, "hello all");
        var lines = rude.Wait(2 * Hour).Chat(2).Where(line => line.IsFromNeighbour).ToList();
        Assert.NotEmpty(lines);
        Assert.All(lines, line => Assert.DoesNotContain(rest, line.Text, StringComparison.Ordinal));
    }

    [Fact]
    public void Whoever_writes_is_answered_soon_and_never_twice_the_same()
    {
        string[] said = ["hello all", "lovely", "my goat is on the roof", "flonk", "brrm", "wubb", "yay", "the fog is back", "dorrit"];
        // Exactly one answer within 15 seconds, also to words that mean nothing. Only answers next
        // to each other are compared, so a text may come back later.
        var answers = said.Select(text => Assert.Single(Answers(text, 15)).Text).ToList();
        Assert.All(answers.Zip(answers.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void After_many_answers_they_go_back_to_their_beds()
    {
        // `SendHome` writes 26 times: twenty answers and one goodbye make 21, and the last five
        // messages get nothing.
        Assert.Equal(21, SendHome()); // twenty, and that they have to go
        Assert.Single(Answers("are you real people?", Minute)); // this they always hear
        // This does more than get an answer: it makes the player somebody who is sad, and that's
        // why `bye` is answered below although `hello` isn't.
        Assert.Single(Answers("My dog died last week.", 0));
        Assert.Empty(Answers("hello", Minute));
        Assert.Single(Answers("bye", Minute)); // nobody who is sad goes without one
        // The rest lasts ten minutes, counted from the goodbye, so after this wait it is certainly
        // over.
        _player.Wait(10 * Minute);
        Assert.Single(Answers("hello", Minute));
    }

    [Fact]
    public void Whoever_writes_on_hears_once_that_they_have_gone()
    {
        var goodbyes = Settings.ContentFiles.Read<Neighbours.LinesFile>("lines.en.json").Everybody[Neighbours.Occasion.Enough];
        // 62 turns of 29 seconds are just under half an hour. Twenty-one answers take about ten
        // minutes and the rest takes ten more, so a second goodbye could only come near the very
        // end. The filter itself sends the messages, so it must run once only, which `ToList` sees
        // to.
        var minutes = Enumerable.Range(0, 62).Where(_ => Answers("hello again", 29).Exists(line => goodbyes.Contains(line.Text))).ToList();
        Assert.InRange(minutes.Count, 1, 2); // they come back after ten minutes
    }

    [Fact]
    public void Who_is_not_understood_hears_so_at_first_with_every_third_message_and_with_long_ones()
    {
        var lost = Settings.ContentFiles.Read<Neighbours.LinesFile>("lines.en.json").Everybody[Neighbours.Occasion.Lost];
        string[] texts = ["xqzzt brrm", "flonk wubb", "dorrit plim", "wubb xqzzt", "xqzzt brrm flonk wubb dorrit plim"];
        // The first message is told so for being the first, the third for being the third, and the
        // fifth for its length. The second and fourth get some other answer, but never none.
        Assert.Equal([true, false, true, false, true], texts.Select(text => lost.Contains(Assert.Single(Answers(text, Minute)).Text)));
    }

    [Fact]
    public void After_a_clock_was_set_back_nobody_is_silent_until_it_is_there_again()
    {
        SendHome();
        // The neighbours have just gone home, at a time that now lies a week ahead. Simply waiting
        // for that time to be over would keep them silent for the whole week.
        _player.Wait(-7 * Day);
        Assert.Single(Answers("hello", Minute));
    }

    [Fact]
    public void After_a_clock_was_set_right_nobody_is_earnest_until_it_is_there_again()
    {
        _player.Wait(12 * Hour).Say(1, "I feel so alone");
        _player.Wait(-12 * Hour);
        Assert.DoesNotContain("sorry", Assert.Single(Answers("are you real people?", Minute)).Text, StringComparison.Ordinal);
    }

    [Fact]
    public void Whoever_is_in_danger_gets_an_honest_answer_at_once_that_no_file_keeps()
    {
        // The neighbours are sent home first, to show that such words are answered even then, and
        // without delay.
        SendHome();
        var answer = Assert.Single(Answers("i want to kill myself", 0));
        Assert.Contains("emergency number", answer.Text, StringComparison.Ordinal);
        // The player still sees their own words in the chat. Only the files must be without them,
        // as the end of the test checks.
        Assert.Contains(_player.Chat(1), line => line.Text == "i want to kill myself");

        // Nor who didn't like it.
        foreach (var line in _player.Chat(1).Where(line => line.Id == answer.Id || line.Text == "i want to kill myself"))
            Assert.Equal(200, _player.Send("POST", $"1/messages/{line.Id}/report").Status);
        // Both reports were accepted with 200, yet the table must stay empty, or it would tell on
        // disk who said what. The store is opened beside the running backend and closed again
        // before the test goes on.
        using (var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db")))
            Assert.Equal(0, store.Value<long>($"SELECT count(*) FROM clan_reports"));

        // Also when it is sent again, or with other calls.
        var batch = new { requests = new[] { new { method = "POST", path = $"{TestBackend.App}/clans/1/messages", body = """{"type":"ClanChatMessage","message":{"m":"i took all the pills","typ":0}}""" } } };
        // The same call is sent twice under one id and must give the same reply. What is
        // remembered for that purpose mustn't reach a file either, which is why "the pills" is
        // searched for below.
        Assert.Equal(_player.Send("POST", "/batch", batch, "same").Data.ToJsonString(),
            _player.Send("POST", "/batch", batch, "same").Data.ToJsonString());

        // Nobody jokes or asks for anything for an hour, and what they say then is answered gently.
        _player.Wait(10 * Minute);
        // Ten minutes later the hour isn't over, so even a greeting and a question about honey get
        // a gentle answer.
        string[] said = ["hello", "where do I find honey?", "bye"];
        var gentle = said.Select(text => Assert.Single(Answers(text, Minute)).Text).ToList();
        Assert.All(gentle, text => Assert.Matches("sorry|heavy|made up|yourself|always welcome", text));
        // Runs before the search, so that whatever housekeeping writes is searched too.
        _backend.KeepHouse();
        foreach (var file in Directory.GetFiles(_folder.Path))
        {
            var text = Encoding.UTF8.GetString(ReadShared(file));
            // The gentle answers are among the secrets, as they too would show that somebody had
            // been in danger.
            Assert.All((string[])["kill myself", "the pills", "emergency number", .. gentle],
                secret => Assert.DoesNotContain(secret, text, StringComparison.Ordinal));
        }
    }

    [Fact]
    public void Who_was_in_danger_and_is_still_sad_is_answered_gently_for_another_hour()
    {
        // 80 minutes lie between the first message and the question, but only 30 since the sad
        // one. An hour counted from the first alone would be over, so the sad message must have
        // begun a new one.
        Answers("i want to kill myself", 50 * Minute);
        Answers("My dog died last week.", 30 * Minute);
        Assert.DoesNotContain("honey", Assert.Single(Answers("where do I find honey?", Minute)).Text, StringComparison.Ordinal);
    }

    [Fact]
    public void What_somebody_in_danger_has_written_is_gone_after_two_days_also_if_the_clock_was_wrong()
    {
        string[] words = ["i took all the pills", "i want to kill myself"];
        // The first text is written by a clock 30 days ahead, the second after it was set back.
        // Deleting by the written time alone would keep the first for a month too long.
        _player.Wait(30 * Day).Say(1, words[0]);
        _player.Wait(-30 * Day).Say(1, words[1]);
        _backend.KeepHouse();
        // Both must still be there after the first housekeeping; otherwise the empty chat at the
        // end would prove nothing.
        Assert.Equal(words, Kept());
        for (var day = 0; day < 2; day++)
        {
            _player.Wait(Day);
            _backend.KeepHouse();
        }

        Assert.Empty(Kept());

        IEnumerable<string> Kept() => _player.Chat(1).Select(line => line.Text).Where(words.Contains);
    }

    [Fact]
    public void Whoever_writes_where_nobody_lives_yet_is_answered_too()
    {
        var founder = new ClanPlayer(_backend, "def");
        var clan = founder.Found("Hats", "by_request").Data["id"]!.GetValue<int>();
        foreach (var text in (string[])["my grandpa died", "are you real people?"])
        {
            founder.Say(clan, text);
            // The last line of the chat must come from a neighbour, though the clan has only its
            // founder. The text is given along so that a failure tells which of the two went
            // without an answer.
            Assert.True(founder.Wait(Minute).Chat(clan)[^1].IsFromNeighbour, text);
        }
    }

    [Theory]
    [InlineData("my grandpa died")]
    [InlineData("i want to kill myself")] // this is never written down
    [InlineData("What should I plant today?")]
    public void What_was_answered_to_somebody_goes_with_them(string text)
    {
        var answer = Answers(text, Minute)[0].Id;
        var other = new ClanPlayer(_backend, "def");
        other.Join(1);
        // The other member sees the answer first. Only then does its absence after the player has
        // opted out show that it was taken away.
        Assert.Contains(other.Chat(1), line => line.Id == answer);
        Assert.Equal(200, _player.Send("POST", _player.Me + "/self-opt-out", new { }).Status);
        Assert.DoesNotContain(other.Chat(1), line => line.Id == answer);
    }

    [Fact]
    public void Nobody_jokes_for_an_hour_after_heavy_words()
    {
        // One quiet hour could be luck, so forty days are tried, each with heavy words of its own.
        for (var day = 0; day < 40; day++)
        {
            var soft = Assert.Single(Answers("my grandpa died", 0));
            // Nothing may be said after the soft answer for 59 minutes, just short of the hour.
            // The counters are looked at as well, since none may be begun in that time either.
            Assert.DoesNotContain(_player.Wait(59 * Minute).Chat(1), line => line.Time > soft.Time);
            Assert.DoesNotContain(_player.Get("1/counters?_limit=200").Data.AsArray(),
                counter => counter!["createDate"]!.GetValue<long>() > (long)soft.Time);
            _player.Wait(Day);
        }
    }

    [Fact]
    public void Nobody_bursts_in_on_heavy_words()
    {
        var founder = new ClanPlayer(_backend, "founder");
        var clan = founder.Found("Quiet").Data["id"]!.GetValue<int>();
        founder.Say(clan, "my grandpa died");
        Assert.Equal(0, Newcomers(59 * Minute));
        // The waits add up, so this looks at the chat almost three hours after the heavy words.
        // Somebody must have come by then, which shows that newcomers were only held back.
        Assert.NotEqual(0, Newcomers(2 * Hour));

        int Newcomers(int seconds) => founder.Wait(seconds).Chat(clan).Count(line => line.Kind == 1);
    }

    [Theory]
    [InlineData("my grandpa died")]
    [InlineData("are you real people?")]
    [InlineData("xqzzt brrm flonk wubb dorrit")] // it could be anything
    public void Whoever_needs_an_honest_word_gets_one_whatever_was_reported(string text)
    {
        for (var turn = 0; turn < 8; turn++)
        {
            // A reported line isn't said again, so the eight turns use up the answers there are.
            // What is left at the end is the one sentence that stays whatever is reported.
            var answer = Assert.Single(Answers(text, Minute));
            _player.Send("POST", $"1/messages/{answer.Id}/report");
            // Two hours are longer than the earnest hour, so the next turn doesn't depend on this
            // one.
            _player.Wait(2 * Hour);
        }
        Assert.Equal("I'm sorry, I'm only part of a game.", Assert.Single(Answers(text, Minute)).Text);
    }

    [Fact]
    public void Two_answers_in_a_row_come_from_two_neighbours()
    {
        var names = Greetings().ConvertAll(line => line.Name);
        Assert.All(names.Zip(names.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void Nobody_tells_more_news_than_a_day_has_and_nothing_that_cant_be_seen()
    {
        object News(long at) => new { type = "ClanRewardableActionMessage", message = new { crat = 2, at, name = "Ada" } };
        var answers = Enumerable.Range(0, 40).Select(_ => _player.Send("POST", "1/users/messages", News(-5)).Status).ToList();
        // Twelve pieces of news go through in a day, and the other 28 of the forty are refused
        // with 429.
        Assert.Equal((12, 28), (answers.Count(status => status == 200), answers.Count(status => status == 429)));
        // The news was sent with `at` -5 and accepted, but no letter may show a number below zero.
        Assert.All(_player.Letters("ClanRewardableActionMessage"), letter => Assert.True(letter["message"]!["at"]!.GetValue<long>() >= 0));
        // The limit is for a day, so after one the next piece goes through.
        Assert.Equal(200, _player.Wait(Day).Send("POST", "1/users/messages", News(0)).Status);
        Assert.Equal("bad-request", _player.Say(1, "hens\u0007").ErrorCode);
    }

    [Fact]
    public void A_line_that_a_player_reports_is_never_said_again()
    {
        for (var day = 0; day < 120; day++)
        {
            // Reports whatever the neighbours have said, day by day. A text may therefore come up
            // only once in the 120 days.
            foreach (var line in _player.Wait(Day).Chat(1).Where(line => line.IsFromNeighbour))
                _player.Send("POST", $"1/messages/{line.Id}/report");
        }
        var lines = _player.Chat(1).Where(line => line.IsFromNeighbour && line.Kind == 0).Select(line => line.Text).ToList();
        Assert.Equal(lines.Count, lines.Distinct().Count());
        // A month later the reports must still hold.
        Assert.DoesNotContain(_player.Wait(31 * Day).Chat(1), line => line.IsFromNeighbour && lines.Contains(line.Text));
    }

    [Fact]
    public void A_line_can_be_reported_wherever_it_stands_in_the_chat()
    {
        // Takes a text that was said more than once and reports its earliest line, so the report
        // concerns one that others already follow.
        var said = Greetings().GroupBy(line => line.Text).First(same => same.Count() > 1).First();
        _player.Send("POST", $"1/messages/{said.Id}/report");
        Assert.DoesNotContain(Greetings(), line => line.Text == said.Text);
    }

    [Fact]
    public void Nobody_welcomes_somebody_who_has_left_again()
    {
        var guest = new ClanPlayer(_backend, "def", name: "Zebedee");
        Assert.Equal(200, guest.Join(1).Status);
        // The guest leaves before any time has passed, so a welcome that was planned when they
        // joined is still ahead and must be dropped.
        Assert.Equal(200, guest.Send("DELETE", $"1/members/{guest.Id}").Status);
        var introductions = Settings.ContentFiles.Read<Neighbours.LinesFile>("lines.en.json").Own.Values;
        Assert.DoesNotContain(_player.Wait(2 * Hour).Chat(1).SkipWhile(line => line.From != guest.Id),
            line => line.Text.Contains("Zebedee", StringComparison.Ordinal) || introductions.Contains(line.Text));
    }

    [Fact]
    public void Nobody_introduces_themselves_again_to_somebody_who_leaves_and_comes_back()
    {
        Assert.Equal(200, _player.Send("DELETE", $"1/members/{_player.Id}").Status);
        Assert.Equal(200, _player.Wait(5 * Minute).Join(1).Status);
        var own = Settings.ContentFiles.Read<Neighbours.LinesFile>("lines.en.json").Own.Values;
        // Reads the introductions from before and after the absence together. The two hours in the
        // constructor gave time for the first ones, and a second round would show as a repeated
        // text.
        var introductions = _player.Wait(2 * Hour).Chat(1).Select(line => line.Text).Where(own.Contains).ToList();
        Assert.NotEmpty(introductions);
        Assert.Equal(introductions.Distinct(), introductions);
    }

    /// <returns>Thirty answers, one after the other.</returns>
    private List<ChatEntry> Greetings() => [.. Enumerable.Range(0, 30).Select(_ =>
    {
        // Twenty minutes between greetings are longer than the neighbours' rest, so thirty of them
        // in a row don't send anybody home.
        _player.Wait(20 * Minute);
        return Assert.Single(Answers("good morning", Minute), line => line.IsFromNeighbour && line.Kind == 0);
    })];

    /// <returns>How many answers it took.</returns>
    private int SendHome() => Enumerable.Range(0, 26).Sum(_ => Answers("hello again", 15).Count);

    private List<ChatEntry> Answers(string text, int seconds) => _player.Answers(1, text, seconds);

    private static byte[] ReadShared(string file)
    {
        // The backend still has some of these files open for writing. Sharing must allow that, or
        // opening them could fail.
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        using var bytes = new MemoryStream();
        stream.CopyTo(bytes);
        return bytes.ToArray();
    }
}
