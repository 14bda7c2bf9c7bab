/*
 * Checks the exact words that the payment and message calls send, and how a list of packages is
 * read back. The constructor starts a loop whose server writes each request into _sent and gives
 * the same package list to all of them, then builds both services on one client. A test makes its
 * calls first and then runs the loop, since only that fills _sent or brings the callback. xUnit
 * makes a new instance for each test, so _sent begins empty.
 */
using System.Text;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Services.MessageService;
using BrindleCove.Framework.Backend.Services.PaymentService;
using Messages = BrindleCove.Framework.Backend.Services.MessageService.GameApi;
using Payments = BrindleCove.Framework.Backend.Services.PaymentService.GameApi;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>The words that the shop and the letter box of the backend understand.</summary>
public sealed class ShopServiceTests : IDisposable
{
    private readonly List<string> _sent = [];
    private readonly TestLoop _loop;
    private readonly Payments _payments;
    private readonly Messages _messages;

    public ShopServiceTests()
    {
        _loop = TestLoop.Start(new()
        {
            Server = _ => request =>
            {
                // Method, path and body become one line, and the host is cut off by its length.
                // TrimEnd takes away the space that a request without a body would leave, as in
                // "POST /apps/a/vendor-packages".
                _sent.Add(
                    $"{request.Method} {request.Url["http://server".Length..]} {Encoding.UTF8.GetString(request.Body ?? [])}".TrimEnd());
                return RealServer.Answer("""[{"id":7,"type":"offer.static","vendors":{"google":{"prices":[{"amount":4.99}]}},"requirements":[{"operator":"gte","value":3}]}]""");
            },
        });
        var client = new ApiClient("http://server", new ResponseValidator(), 0);
        (_payments, _messages) = (new(client, true), new(client, true));
    }

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void Calls_travel_as_the_backend_reads_them()
    {
        _payments.GetPackagesAsync("a", 0, 100, null, _ => { }, Ignore);
        _payments.UpdateUserOrderAsync("a", "1.a", 5, "well & good", new OrderUpdate { status = "Settled" }, _ => { }, Ignore);
        // The same property travels as "operator" in this update but as "_operator" in the
        // creation below. The two request types must therefore keep their own names for it.
        _payments.UpdatePackageRequirementAsync("a", 7, 8, new PackageRequirementBase { _operator = "eq" }, _ => { }, Ignore);
        _payments.CreatePackageRequirementAsync("a", 7, new PackageRequirementCreate { _operator = "eq" }, _ => { }, Ignore);
        _payments.CreateVendorPackageAsync("a", null, _ => { }, Ignore);
        _payments.CreateVendorPackagePriceAsync("a", 7, new() { currency = new() { code = "USD" } }, _ => { }, Ignore);
        _messages.DeleteUserMessagesAsync("a", "1.a", ["m1", "m2"], _ => { }, Ignore);
        // The fourth argument lands in _cursor and the fifth in _limit. The two nulls leave no
        // trace in the query.
        _messages.GetClanMessagesAsync("a", "3", "100", "-20", null, null, _ => { }, Ignore);
        _messages.CreateUserMessageAsync("a", "1.a", new MessageRequest { type = "GiftMessage" }, _ => { }, Ignore);
        // The expected list stands in the order of the calls, so the requests have to reach the
        // server in that order too.
        _loop.RunUntil(() => _sent.Count == 9);
        Assert.Equal(
            [
                "GET /apps/a/packages?_offset=0&_limit=100",
                """PUT /apps/a/users/1.a/orders/5?_message=well%20%26%20good {"status":"Settled"}""",
                """PUT /apps/a/packages/7/requirements/8 {"operator":"eq","field":null,"typeId":null,"value":null}""",
                """POST /apps/a/packages/7/requirements {"_operator":"eq","field":null,"typeId":null,"value":null}""",
                "POST /apps/a/vendor-packages",
                "POST /apps/a/vendor-packages/7/prices "
                    + """{"currency":{"code":"USD","type":null},"amount":0,"discountRateText":null,"discountedAmount":0,"type":0}""",
                "DELETE /apps/a/users/1.a/messages?mids=m1%2Cm2",
                "GET /apps/a/clans/3/messages?_cursor=100&_limit=-20",
                """POST /apps/a/users/1.a/messages {"exp":0,"message":null,"phase":null,"type":"GiftMessage"}""",
            ], _sent);
    }

    [Fact]
    public void Packages_are_read_with_all_their_parts()
    {
        List<Package>? packages = null;
        _payments.GetPackagesAsync("a", null, null, null, answer => packages = answer, Ignore);
        _loop.RunUntil(() => packages != null);
        var package = Assert.Single(packages!);
        Assert.Equal(
            (7, PackageTypeCode.OfferStatic, 4.99f, "gte"),
            (package.id, package.type, package.vendors!.google!.prices![0].amount, package.requirements![0]._operator));
        // With null in place of the second argument the call itself throws. Nothing goes to the
        // failure callback, and the loop needn't run.
        Assert.Throws<ApiException>(() => _payments.GetPackageItemsAsync("a", null, null, null, null, _ => { }, Ignore));
    }

    /// <summary>
    /// Swallows the error, so a call that fails shows only in what _sent or the answer lacks.
    /// </summary>
    private static void Ignore(ApiException e) { }
}
