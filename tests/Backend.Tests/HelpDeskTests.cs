/*
 * Letters to the keeper and reports about chat lines go from the players' requests to a second
 * BackendApplication, which opens the same store folder as the running TestBackend, as the command
 * line does. What one side writes the other has to find in the store, so both must be given the
 * same folder. Answers travel back the same way and count as new until the player confirms a time
 * that is not before the answer. The sheets that print letters and reports are tested without a
 * backend.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Tests;

public sealed class HelpDeskTests : IDisposable
{
    private readonly TestFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    /// <summary>Whoever runs the backend reads and answers by its command line, also while it runs.</summary>
    [Fact]
    public void A_letter_is_read_and_answered_and_belongs_to_nobody_else()
    {
        using var backend = new TestBackend(_folder.Path);
        var (player, other) = (backend.AddPlayer("abc"), backend.AddPlayer("def"));
        Assert.Equal(200, Write(player, "Where is the mill?").Status);
        using (var desk = new BackendApplication(new BackendOptions { AppId = "isle", StoreFolder = _folder.Path }))
        {
            var letter = Assert.Single(desk.ReadQuestions());
            Assert.Equal((player.Id, "Where is the mill?", "1.0"), (letter.Player, letter.Text, letter.Facts["Version"]));
            // An unknown number is answered with false and changes nothing, so the letter can
            // still be answered below.
            Assert.False(desk.AnswerQuestion(letter.Id + 1, "?"));
            Assert.True(desk.AnswerQuestion(letter.Id, "Behind the hill."));
        }

        Assert.Equal((true, "Behind the hill."), Answer(player));
        var answered = Questions(player).Single()!["answered"]!.GetValue<long>();
        // A player confirms up to a moment, not a letter. With the time of the answer less one it
        // stays new, and with exactly that time it has been read.
        player.Do("PUT", $"{player.Me}/questions/read?until={answered - 1}"); // what they saw was older
        Assert.Equal((true, "Behind the hill."), Answer(player));
        Assert.Equal(200, player.Do("PUT", $"{player.Me}/questions/read?until={answered}").Status);
        Assert.Equal((false, "Behind the hill."), Answer(player));
        Assert.Empty(Questions(other));
        Assert.Equal(403, other.Get(player.Me + "/questions").Status);
        // What players write must not get into the log of the backend.
        Assert.DoesNotContain(backend.Log, line => line.Contains("mill", StringComparison.Ordinal));

        // The letters go together with the account, also one that has been answered.
        player.Do("POST", player.Me + "/self-opt-out");
        using var later = new BackendApplication(new BackendOptions { AppId = "isle", StoreFolder = _folder.Path });
        Assert.Empty(later.ReadQuestions());
    }

    [Fact]
    public void What_a_player_reports_of_another_is_read_for_a_week()
    {
        using var backend = new TestBackend(_folder.Path);
        var (player, other) = (new ClanPlayer(backend, "abc"), new ClanPlayer(backend, "def"));
        Assert.Equal((200, 200), (player.Join(1).Status, other.Join(1).Status));
        other.Say(1, "Your hat is ugly");
        // An hour later the chat also holds lines of neighbours, who are no players. Reporting
        // them is accepted with 200, but below just the line of the real player reaches the
        // keeper.
        var lines = player.Wait(3600).Chat(1);
        Assert.Contains(lines, line => line.IsFromNeighbour);
        foreach (var line in lines.Where(line => line.IsFromNeighbour || line.Text == "Your hat is ugly"))
            Assert.Equal(200, player.Send("POST", $"1/messages/{line.Id}/report").Status);
        // The desk shares the clock of the backend. With its own it would not notice that the week
        // has passed.
        using var desk = new BackendApplication(new BackendOptions { AppId = "isle", StoreFolder = _folder.Path, Clock = backend.Clock });
        var reported = Assert.Single(desk.ReadReports());
        Assert.Equal((other.Id, player.Id, "Your hat is ugly"), (reported.Player, reported.Reporter, reported.Text));

        player.Wait(8 * 86_400);
        Assert.Empty(desk.ReadReports());

        // Old reports are left out when reading, and housekeeping also removes their rows. A look
        // into the table itself is needed to tell the two apart.
        backend.KeepHouse();
        using var store = new Storage.Database(Path.Combine(_folder.Path, "backend.db"));
        Assert.Equal(0, store.Value<long>($"SELECT count(*) FROM clan_reports"));
    }

    [Fact]
    public void No_letter_gives_orders_to_the_keepers_screen()
    {
        var facts = new Dictionary<string, string> { ["Version"] = "1\r0" };
        var letter = HelpDesk.LetterSheet.Of(
            new HelpDesk.Question(12, "7.isle", DateTimeOffset.UnixEpoch, "Hello!\n\e[2JBye\u009b2J", facts, "Hi"));
        // Control characters become spaces, so a terminal gets no escape sequences. The line break
        // in the text stays, and its new line is indented by two spaces; the third space before
        // "[2J" was the escape character. In a fact the carriage return becomes a space too, "1
        // 0".
        Assert.EndsWith("  7.isle\n  Hello!\n   [2JBye 2J\n    Version: 1 0\n--> Hi\n", letter, StringComparison.Ordinal);
        var line = HelpDesk.LetterSheet.Of(new HelpDesk.ReportedLine("7.isle", "8.isle", DateTimeOffset.UnixEpoch, "Your hat\a"));
        Assert.EndsWith("  8.isle reports what 7.isle said:\n  Your hat \n", line, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("")]
    [InlineData("   ")]
    [InlineData(null)]
    public void An_empty_letter_is_no_letter(string? text)
    {
        using var backend = new TestBackend();
        var player = backend.AddPlayer("abc");
        Assert.Equal(400, Write(player, text).Status);
        // 2001 characters are too many. Neither refused letter may be kept, as the empty list
        // shows.
        Assert.Equal(400, Write(player, new string('a', 2001)).Status);
        Assert.Empty(Questions(player));
    }

    [Fact]
    public void Whoever_has_200_letters_without_an_answer_waits_for_one()
    {
        using var backend = new TestBackend(_folder.Path);
        var player = backend.AddPlayer("abc");
        for (var letter = 0; letter < 200; letter++) Assert.Equal(200, Write(player, "Hello?").Status);
        Assert.Equal("too-many-questions", Write(player, "Hello?").ErrorCode);
        using var desk = new BackendApplication(new BackendOptions { AppId = "isle", StoreFolder = _folder.Path });
        // The limit counts letters without an answer, not letters sent: one answer brings them
        // from 200 to 199, and there is room for the next.
        desk.AnswerQuestion(desk.ReadQuestions()[0].Id, "Hello!");
        Assert.Equal(200, Write(player, "Thank you!").Status);
    }

    private static TestAnswer Write(TestPlayer player, string? text) =>
        player.Do("POST", player.Me + "/questions", new { text, facts = new Dictionary<string, string> { ["Version"] = "1.0" } });

    private static JsonArray Questions(TestPlayer player) => player.Get(player.Me + "/questions").Data["questions"]!.AsArray();

    /// <summary>
    /// Single throws unless the player has exactly one letter, so this also checks that none was
    /// doubled or lost.
    /// </summary>
    private static (bool IsNew, string Text) Answer(TestPlayer player)
    {
        var question = Questions(player).Single()!;
        return (question["isNew"]!.GetValue<bool>(), question["answer"]!.GetValue<string>());
    }
}
