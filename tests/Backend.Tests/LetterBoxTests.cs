/*
 * MessageStore is used directly, on a database without a folder, to see what a box with 1000
 * places gives up when more letters come. Send fills the player's box, and Box reads the types
 * back from the oldest letter to the newest. The friend's box shows that places are counted for
 * each player.
 */
using BrindleCove.Backend.Messages;
using BrindleCove.Backend.Storage;

namespace BrindleCove.Backend.Tests;

public sealed class LetterBoxTests : IDisposable
{
    private const int Player = 100_000;
    private const int Friend = 100_001;
    private const int Places = 1000;

    private readonly ManualTime _clock = new();
    private readonly Database _database;
    private readonly MessageStore _messages;

    public LetterBoxTests()
    {
        _database = Store.Open(null, _clock, null);
        foreach (var number in new[] { Player, Friend }) _database.Run($"INSERT INTO users(num, created) VALUES({number}, 1)");
        _messages = new(_database, new MessageIds(_database), _clock);
    }

    public void Dispose() => _database.Dispose();

    /// <summary>Paid orders and presents from support are of the backend itself. A lost one would be lost money.</summary>
    [Fact]
    public void A_full_box_loses_notices_first_and_what_was_paid_for_never()
    {
        Send(Friend, "ClanSystemMessage");
        Send(null, "order_update");
        Send(Friend, "GiftMessage", "ClanHelpNotificationMessage", "GiftRequestMessage", "ClanSystemMessage");
        // 1 + 1 + 4 letters came before, so these 994 fill the box to exactly 1000.
        Send(null, [.. Enumerable.Repeat("SupportMessage", Places - 6)]);
        _messages.Send(Friend, Player, "GiftMessage", [], 1000); // another's box, with places of its own
        string[] paid = ["order_update", .. Enumerable.Repeat("SupportMessage", Places - 6)];

        Assert.Equal(["ClanSystemMessage", "order_update", "GiftMessage", "ClanHelpNotificationMessage"], Box()[..4]);
        // Each row is what remains beside the paid letters after one more order. Notices go first,
        // from the oldest on, then gifts and requests. After the fifth order all 1000 are paid
        // letters, and the sixth makes 1001: it is kept beyond the limit.
        string[][] left =
        [
            ["GiftMessage", "ClanHelpNotificationMessage", "GiftRequestMessage", "ClanSystemMessage"], // the oldest notice has gone
            ["GiftMessage", "GiftRequestMessage", "ClanSystemMessage"],
            ["GiftMessage", "GiftRequestMessage"],
            ["GiftRequestMessage"],
            [],
            [],
        ];
        for (var more = 1; more <= left.Length; more++)
        {
            Send(null, "order_update");
            // Except drops repeated types but keeps their order. Had the newer of the two clan
            // notices gone first, that type would stand at the front.
            Assert.Equal(left[more - 1], Box().Except(paid));
            Assert.Equal(paid.Length + more, Box().Count(paid.Contains));
        }

        Send(Friend, "GiftMessage"); // there is no place for it
        Assert.Empty(Box().Except(paid));
        Assert.Single(_messages.Read(Friend, new(Cursor: 0, Count: 2)));
    }

    private void Send(long? from, params string[] types)
    {
        foreach (var type in types) _messages.Send(Player, from, type, [], lifetimeSeconds: 1000);
    }

    /// <summary>
    /// Twice the places are read, so that letters beyond the limit are seen too.
    /// </summary>
    private List<string> Box() => _messages.Read(Player, new(Cursor: 0, Count: 2 * Places)).ConvertAll(letter => letter.Type);
}
