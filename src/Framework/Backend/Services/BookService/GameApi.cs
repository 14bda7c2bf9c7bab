using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.BookService;

/// <summary>The harbour book, in which each game on this computer can have a page. A backend elsewhere has none.</summary>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled)
{
    private const string Pages = "/apps/{appID}/harbourbook/pages";

    public void GetPagesAsync(string appID, Action<BookPages> callback, Action<ApiException> error) =>
        Operation("GetPages", Method.GET, Pages, appID).Send(callback, error);

    public void OpenPageAsync(string appID, PageRequest request, Action<OpenedPage> callback, Action<ApiException> error) =>
        Operation("OpenPage", Method.POST, Pages, appID).Body(request).Send(callback, error);
}

public sealed class PageRequest
{
    /// <summary>None: a new page.</summary>
    public string? id { get; set; }
}

public sealed class BookPages
{
    public int? most { get; set; }

    /// <summary>Those that have a game; the one opened last comes first.</summary>
    public List<BookPage>? pages { get; set; }
}

public sealed class BookPage
{
    public string? id { get; set; }

    /// <summary>When it was last opened: Unix seconds.</summary>
    public long? opened { get; set; }

    /// <summary>Its game is the player's.</summary>
    public bool? mine { get; set; }

    /// <summary>What everybody may know of whoever plays it.</summary>
    public JsonObject? data { get; set; }
}

/// <summary>With which a game logs in.</summary>
public sealed class OpenedPage
{
    public string? id { get; set; }
    public string? token { get; set; }
}
