/*
 * Lists which method and path lead to which handler, and who may call it. BackendApplication joins
 * both lists, then adds the clans' routes, and Router takes the first match, so a fixed path must
 * stand before one with a placeholder in the same position: /logs/identity comes before
 * /logs/{stream}, which would otherwise take it. A writing route open to Access.Anybody needs
 * IsRemembered = false, as /oauth2/token has, because a remembered answer is stored under the
 * player of a login that such a call may lack.
 */
namespace BrindleCove.Backend.Api;

/// <summary>The roads into the backend. Those of clans stand in <see cref="ClanHouse"/>.</summary>
internal static class Routes
{
    /// <summary>
    /// The router looks up the placeholder by the name "app", so the spelling matters. With the app
    /// id "brindlecove", a call to /apps/other/settings fits no route and ends as 404. Patterns
    /// without it, such as /batch, are taken to be for this app.
    /// </summary>
    public const string App = "/apps/{app}";
    /// <summary>
    /// Access.Owner compares the placeholder "me" with the caller's own number, so each route with
    /// that access must have it somewhere in its pattern, though not always here: the one for
    /// adding points ends with it. Without it the lookup would throw, and the game would get a 500.
    /// Paths that may name another player use {user} with Access.Player instead, and there the
    /// router doesn't compare the id with the caller.
    /// </summary>
    public const string Me = App + "/users/{me}";

    /// <summary>What a game needs for its own player.</summary>
    public static IReadOnlyList<ApiRoute> OfPlayer(
        AccountCalls accounts, DocumentCalls documents, SlotCalls slots, MessageCalls messages, ShopCalls shop, EventCalls events,
        BoardCalls boards, ServerSettings settings, LogCalls logs, BatchCall batch) =>
    [
        new("POST", "/oauth2/token", Access.Anybody, accounts.CreateToken) { MayBeBatched = false, IsRemembered = false },
        new("POST", "/batch", Access.Player, batch.Run) { MayBeBatched = false },

        new("POST", App + "/users", Access.Game, accounts.CreateUser),
        new("GET", Me + "/details", Access.Owner, accounts.Details),
        new("PUT", Me + "/devices", Access.Owner, accounts.RegisterDevice),
        new("POST", Me + "/self-opt-out", Access.Owner, accounts.Delete) { MayBeBatched = false },
        new("GET", App + "/settings", Access.Player, settings.Read),

        new("GET", App + "/users/{user}/data", Access.Player, documents.ReadAll),
        new("PATCH", Me + "/data/{keyword}", Access.Owner, documents.Patch),
        new("GET", App + "/data/{schema}", Access.Player, documents.ReadOfMany),

        new("GET", Me + "/tmpdata/{slot}", Access.Owner, slots.Read),
        new("PUT", Me + "/tmpdata/{slot}", Access.Owner, slots.Write),

        new("GET", Me + "/messages", Access.Owner, messages.Read),
        new("DELETE", Me + "/messages", Access.Owner, messages.Delete),
        new("POST", App + "/users/{user}/messages", Access.Player, messages.Send),

        new("GET", App + "/packages", Access.Player, shop.ListPackages),
        new("POST", Me + "/orders", Access.Owner, shop.CreateOrder),
        new("PUT", Me + "/orders/{order}", Access.Owner, shop.EndOrder),

        new("GET", App + "/multievents/current", Access.Player, events.ListRunning),
        new("GET", App + "/multievents/next", Access.Player, events.ListNext),
        new("GET", App + "/events/{event}", Access.Player, events.Read),
        new("POST", App + "/events/{event}/users", Access.Player, events.Join),
        new("PUT", App + "/leaderboards/{board}/members/{me}", Access.Owner, boards.AddPoints),
        new("GET", Me + "/leaderboards/{board}/members", Access.Owner, boards.Read),

        new("POST", "/logs/identity", Access.Player, logs.CreateIdentity) { MayBeBatched = false },
        new("POST", "/logs/{stream}", Access.Player, logs.Take) { MayBeBatched = false },
    ];

    /// <summary>Those to other devices and players, and to whoever runs the backend.</summary>
    public static IReadOnlyList<ApiRoute> OfCompany(IdentityCalls identities, FriendCalls friends, BookCalls book,
        HelpDeskCalls helpDesk) =>
    [
        new("PUT", Me + "/vendorusers", Access.Owner, identities.Add),
        new("POST", Me + "/vendorusers/merge", Access.Owner, identities.Merge),

        new("POST", App + "/auxiliaries/{name}/users/{me}", Access.Owner, identities.NoteAuxiliary),

        new("GET", Me + "/lists/friends", Access.Owner, friends.List),
        new("POST", Me + "/lists/friends", Access.Owner, friends.Add),
        new("POST", Me + "/lists/friends/members", Access.Owner, friends.Confirm),
        new("DELETE", Me + "/lists/friends", Access.Owner, friends.Remove),

        new("GET", Me + "/questions", Access.Owner, helpDesk.List),
        new("POST", Me + "/questions", Access.Owner, helpDesk.Write),
        new("PUT", Me + "/questions/read", Access.Owner, helpDesk.NoteRead),

        new("GET", App + "/harbourbook/pages", Access.Player, book.ListPages),
        new("POST", App + "/harbourbook/pages", Access.Player, book.OpenPage) { MayBeBatched = false, IsRemembered = false },
    ];
}
