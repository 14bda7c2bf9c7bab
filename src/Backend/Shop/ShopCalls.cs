/*
 * Serves pages of the catalogue and keeps each purchase as a row in the orders table. CreateOrder
 * writes the row as open and hands out its id and token; EndOrder needs both to settle it, but
 * only the id to mark it failed or cancelled. The row holds the price from the moment of ordering,
 * and the letter about a settled order is built from that row, with the catalogue adding only
 * names.
 */
using System.Buffers.Text;
using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Shop;

/// <summary>
/// What is sold, and the orders of players. The price of an order is the catalogue's, whatever the game says; an order ends once,
/// and if it was settled, its player is told by a letter.
/// </summary>
internal sealed class ShopCalls(Catalogue catalogue, Database database, MessageStore messages, TimeProvider clock)
{
    private const int PageSize = 100;
    private const string Open = "Init";
    private const string Settled = "Settled";
    private const string OrderUpdate = "order_update";

    /// <summary>
    /// The open status isn't among them, so EndOrder refuses a request to reopen an order as a bad
    /// one.
    /// </summary>
    private static readonly string[] Ends = [Settled, "Failed", "Cancelled"];

    private long Now => clock.Seconds();

    /// <summary>
    /// A limit of 0 gives an empty page, while 101 is refused rather than cut down to 100.
    /// </summary>
    public Outcome ListPackages(Call call) =>
        ReadCount(call, "_offset", 0) is { } offset && ReadCount(call, "_limit", PageSize) is { } limit and <= PageSize
            ? Outcome.Ok(catalogue.Page(offset, limit, Now))
            : Outcome.BadRequest;

    public Outcome CreateOrder(Call call)
    {
        var body = call.ReadObject();
        if (body.Number("packageId") is not { } packageId || body.Text("vendorId") != Offer.Store)
            return Outcome.BadRequest;
        if (catalogue.Find(packageId) is not { } offer) return Outcome.Refused(404, "package-not-found");
        // 24 random bytes become 32 characters. The row keeps only their digest, so the token
        // can't be read back from it later.
        var token = Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(24));
        var id = database.Value<long>($"""
            INSERT INTO orders(num, package_id, status, price, currency, created, updated, token)
            VALUES({call.Player}, {packageId}, {Open}, {offer.Price.ToString(CultureInfo.InvariantCulture)}, {Offer.Currency}, {Now}, {Now},
                {SecretText.Digest(token)}) RETURNING id
            """);
        return Outcome.Secret(new JsonObject { ["id"] = id, ["token"] = token });
    }

    /// <summary>
    /// Says false for an order that has ended otherwise. Only the game that made an order knows its token, and only with it can one
    /// be settled.
    /// </summary>
    public Outcome EndOrder(Call call)
    {
        var body = call.ReadObject();
        var status = body.Text("status");
        if (!Ends.Contains(status) || call.Number("order") is not { } id) return Outcome.BadRequest;
        // The player is part of the search, so somebody else's order is answered like one that
        // doesn't exist.
        var order = database.Rows(
            $"SELECT package_id, status, price, token FROM orders WHERE id={id} AND num={call.Player}",
            row => new Order(row.GetInt64(0), row.GetString(1), row.GetString(2), row.IsDBNull(3) ? null : (byte[])row.GetValue(3)))
            .FirstOrDefault();
        if (order == null) return Outcome.Refused(404, "order-not-found");
        // A repeated request gets true if it names the status already stored, and no second letter
        // goes out. Asking for "Failed" after "Settled" gets false.
        if (order.Status != Open) return Outcome.Ok(JsonValue.Create(order.Status == status));

        if (status == Settled && !IsProof(body.Text("token"), order)) return Outcome.Ok(JsonValue.Create(false));

        // The statement doesn't look at the old status; the check above must come first.
        database.Run($"UPDATE orders SET status={status}, note={call.Query("_message")}, updated={Now} WHERE id={id}");
        if (status == Settled)
            messages.Send(call.Player, null, OrderUpdate, Describe(id, order), MessageStore.HalfYearSeconds);
        return Outcome.Ok(JsonValue.Create(true));
    }

    private static bool IsProof(string? token, Order order) =>
        order.Token == null || (token != null && CryptographicOperations.FixedTimeEquals(SecretText.Digest(token), order.Token));

    /// <summary>
    /// The package may have left the catalogue since the order was made; its names are then empty,
    /// but the letter still goes out.
    /// </summary>
    private JsonObject Describe(long id, Order order)
    {
        var offer = catalogue.Find(order.Package);
        return new JsonObject
        {
            ["id"] = id,
            ["previousStatus"] = Open,
            ["status"] = Settled,
            ["price"] = decimal.Parse(order.Price, CultureInfo.InvariantCulture),
            ["currency"] = Offer.Currency,
            ["usdExchange"] = 1,
            ["packageId"] = order.Package,
            ["vendorId"] = Offer.Store,
            ["vendorItemId"] = offer?.ProductId ?? "",
            ["referenceId"] = offer?.ReferenceId ?? "",
            ["items"] = new JsonArray(),
        };
    }

    /// <summary>
    /// The usual value stands in only for a missing parameter. Null means unusable text: "-1", "
    /// 5", an empty one or a number beyond int.
    /// </summary>
    private static int? ReadCount(Call call, string name, int usual)
    {
        if (call.Query(name) is not { } text) return usual;
        return int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var count) ? count : null;
    }

    /// <param name="Token">Its digest. None for orders from the time when nobody asked for one.</param>
    private sealed record Order(long Package, string Status, string Price, byte[]? Token);
}
