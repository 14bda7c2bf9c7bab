using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.HarbourBook;

/// <summary>
/// The book in the harbour: a page for each game on this computer, with which a lost save finds its way back. There is no password,
/// for whoever sits here may turn the pages, and nobody else reaches a <see cref="LocalBackend"/>.
/// </summary>
internal sealed class BookCalls(Database database, AccountStore accounts, Credentials credentials, Profiles profiles, TimeProvider clock)
{
    private const int MostPages = 4;
    private const int IdDigits = 12;

    private long Now => clock.Seconds();

    /// <summary>Also after the secrets were lost, each player has the page that is theirs before they open it.</summary>
    /// <param name="onJoined">Hears of each player who has one: earlier versions didn't tell of those who began with it.</param>
    public void RefreshPages(Action<long, string> onJoined)
    {
        foreach (var page in Pages())
        {
            if (page.Owner == null) continue;
            accounts.Refresh(Vendors.Book, page.Id);
            onJoined(page.Owner.Number, Vendors.Book);
        }
    }

    /// <summary>Takes the pages of these players out of the book. False if they have none.</summary>
    public bool TearOut(Predicate<Account> isGone)
    {
        var pages = Pages().FindAll(page => page.Owner is { } owner && isGone(owner));
        foreach (var page in pages) database.Run($"DELETE FROM book_pages WHERE id={page.Id}");
        return pages.Count > 0;
    }

    /// <summary>The one opened last comes first.</summary>
    public Outcome ListPages(Call call) => Outcome.Ok(new JsonObject
    {
        ["most"] = MostPages,
        ["pages"] = new JsonArray([.. Pages().Where(page => page.Owner != null).Select(page => Describe(page, call.Player))]),
    });

    /// <summary>
    /// Gives what a game needs to log in with a page: the one it names, or a new one. The new one belongs to the first game that
    /// joins it to its player.
    /// </summary>
    public Outcome OpenPage(Call call)
    {
        var pages = Pages();
        if (call.ReadObject().Text("id") is { } id)
        {
            if (pages.Find(page => page.Id == id) is not { } known) return Outcome.Refused(404, "page-not-found");

            // Whoever goes on with another's game opens its page once more, as its player. Until then they only look at it.
            return known.Owner == null || known.Owner.Number == call.Player ? Open(id) : Lend(id);
        }

        if (pages.Count < MostPages) return Open(RandomNumberGenerator.GetString("0123456789", IdDigits));

        // Mostly its game ended before it could write on it. The last one may still be about to.
        return pages.FindLast(page => page.Owner == null) is { } unused ? Open(unused.Id) : Outcome.Refused(403, "book-full");
    }

    private Outcome Open(string id)
    {
        database.Run($"INSERT OR REPLACE INTO book_pages(id, opened) VALUES({id}, {Now})");
        return Lend(id);
    }

    private Outcome Lend(string id) => Outcome.Ok(new JsonObject { ["id"] = id, ["token"] = credentials.Issue(Vendors.Book, id) });

    private List<Page> Pages() =>
    [
        .. database.Rows($"SELECT id, opened FROM book_pages ORDER BY opened DESC, id",
            row => (Id: row.GetString(0), Opened: row.GetInt64(1)))
            .Select(row => new Page(row.Id, row.Opened, accounts.Find(Vendors.Book, row.Id))),
    ];

    private JsonNode Describe(Page page, long reader) => new JsonObject
    {
        ["id"] = page.Id,
        ["opened"] = page.Opened,
        ["mine"] = page.Owner!.Number == reader,
        ["data"] = profiles.Of(page.Owner.Number, reader) ?? [],
    };

    private sealed record Page(string Id, long Opened, Account? Owner);
}
