/*
 * Drives an ApiClient through the service classes, on a test loop whose server is the method
 * Answer. That method records each request in _sent and returns whatever _answer holds, so a test
 * sets _answer before it calls. CreateUser is the usual call: its callbacks append to _outcome,
 * and the test runs the loop until something stands there. Covered are the reading and writing of
 * JSON, errors, batches, repeated calls and the time of the server.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.AuthService;
using BrindleCove.Framework.Backend.Services.UserService;
using Actors = BrindleCove.Framework.Backend.Services.CounterService.Actors;

namespace BrindleCove.Tests.Framework.Backend;

public sealed class ApiClientTests : IDisposable
{
    private readonly List<HttpRequest> _sent = [];
    private readonly TestLoop _loop;
    private readonly ApiClient _client;
    private readonly BrindleCove.Framework.Backend.Services.UserService.GameApi _users;
    private HttpAnswer _answer = RealServer.Answer("{}");
    private string _outcome = "";

    public ApiClientTests()
    {
        // Handed over as a method that reads _answer at each request, so that tests can still
        // change the answer after this.
        _loop = TestLoop.Start(new() { Server = _ => Answer });
        _client = new ApiClient("http://server", new ResponseValidator(), 0);
        _users = new(_client, true);
    }

    public void Dispose() => _loop.Dispose();

    /// <summary>The language has taken some names for itself.</summary>
    [Fact]
    public void No_underscore_travels()
    {
        Assert.StartsWith("""{"ref":null,"credentials":null,""", Json.toJson(new UserRequest()));
        Assert.StartsWith("""{"class":"phone",""", Json.toJson(new UserDeviceMeta { _class = "phone" }));
        var actors = ApiClient.Deserialize<Actors>("""{"user:7.a":{"value":1},"default":{"value":2}}""");
        // The key "default" lands among the entries, giving two, while the member _default stays
        // null.
        Assert.Equal((2, 2, null), (actors.Count, actors["default"].value, actors._default));
    }

    [Theory]
    [InlineData("""{"status":"success","data":{"appuid":"1.a","crs":"2000"}}""", 200, "1.a 2000")]
    [InlineData("""{"APPUID":17,"unknown":{}}""", 200, "17 ")]
    [InlineData("""{"appuid":"1.a","crs":""}""", 200, "1.a ")]
    [InlineData("""{"appuid":{}}""", 200, "500")]
    [InlineData("null", 200, "500")]
    [InlineData("", 200, "500")]
    [InlineData("""{"status":"error","error":{"code":"user-exists"}}""", 409, "409 user-exists Error calling CreateUser: Error getting Response: Reason")]
    [InlineData("<html>", 502, "502  Error calling CreateUser: Error getting Response: Reason")]
    public void An_answer_reaches_one_of_the_callbacks(string body, int status, string expected)
    {
        // The body may be wrapped in "data" or bare, names match in any case, and the number 17 is
        // read as a text. A 200 whose body does not fit the model goes to the error callback as
        // 500. For other statuses the code in the body comes along; "<html>" has none, hence the
        // two blanks after 502.
        _answer = RealServer.Answer(body, status);
        CreateUser();
        _loop.RunUntil(() => _outcome.Length > 0);
        Assert.StartsWith(expected, _outcome);
    }

    /// <summary>Where no model says what comes, as after a HEAD.</summary>
    [Theory]
    [InlineData("", "\"\"")]
    [InlineData("true", "\"true\"")]
    [InlineData("""{"status":"success","data":{"a":1}}""", """{"a":1}""")]
    [InlineData("{", "500")]
    public void An_answer_of_no_known_kind_is_a_tree_or_a_text(string body, string expected)
    {
        // An empty body becomes an empty text and true the text "true", both shown in quotes. An
        // object comes out of its "data" as a tree, and broken JSON ends as 500.
        _answer = RealServer.Answer(body);
        new BrindleCove.Framework.Backend.Services.MessageService.GameApi(_client, true).ReportClanMessageAsync(
            "isle", "1", "2", answer => _outcome = answer.ToString(), error => _outcome = $"{error.ErrorCode}");
        _loop.RunUntil(() => _outcome.Length > 0);
        Assert.Equal(expected, _outcome);
    }

    [Fact]
    public void A_missing_parameter_is_the_callers_fault_and_named()
    {
        // Thrown to the caller at once instead of going to the error callback, and before anything
        // is sent.
        var error =
            Assert.Throws<ApiException>(() => _users.CreateUserAuxNameAsync("a", null!, null!, new AuxUserIDRequest(), _ => { }, _ => { }));
        Assert.Equal((400, "Missing required parameter 'auxName' when calling CreateUserAuxName"), (error.ErrorCode, error.Message));
        Assert.Empty(_sent);
    }

    [Fact]
    public void A_service_sends_by_the_client_that_it_has_now()
    {
        Assert.Same(_client, _users.apiClient);
        // Replaced after the service was built with _client; the next call must go to the new
        // address.
        _users.apiClient = new("http://elsewhere", new ResponseValidator(), 0);
        CreateUser();
        // Read without running the loop, since the request goes out within the call.
        Assert.StartsWith("http://elsewhere/", _sent.Single().Url, StringComparison.Ordinal);
    }

    [Fact]
    public void Requests_hold_every_member_and_say_so_where_there_is_none()
    {
        CreateUser();
        var body = System.Text.Encoding.UTF8.GetString(_sent.Single().Body!);
        // CreateUser sets just type. The members left at null are written out too, not dropped.
        Assert.Equal(
            """{"ref":null,"credentials":null,"crm":null,"device":null,"lang":null,"offlineId":null,"profile":"""
            + """null,"type":"1","uvid":null,"vid":null,"vap":null,"vat":null}""", body);
    }

    [Theory]
    [InlineData("""{"data":{"responses":[{"status":"success","code":0,"data":{"appuid":"1.a"}},{"status":"error","code":0}]}}""", 200, "1.a |499 |sent")]
    [InlineData("""{"data":{"responses":[{"status":"success","data":{}}]}}""", 200, "598 |598 |sent")]
    [InlineData("""{"status":"success","data":null}""", 200, "598 |598 |sent")]
    [InlineData("no json", 200, "598 |598 |failed 598")]
    [InlineData("{}", 403, "598 |598 |failed 403")]
    [InlineData("{}", 502, "502 |502 |failed 502")]
    public void Each_call_of_a_batch_hears_its_own_result(string body, int status, string expected)
    {
        // Two calls wait for one answer. Two results are dealt out in order, so the first hears
        // 1.a and the second 499. One result for two calls, or none, gives 598 to both, though the
        // batch itself counts as sent. With status 403 the calls get 598 and the batch 403; with
        // 502 all three get 502.
        _answer = RealServer.Answer(body, status);
        _client.StartBatch();
        CreateUser();
        CreateUser();
        // Between StartBatch and SendBatch calls are collected and not sent.
        Assert.Empty(_sent);
        _client.SendBatch(() => _outcome += "sent", error => _outcome += $"failed {error.ErrorCode}");
        _loop.RunUntil(() => _outcome.Contains("sent") || _outcome.Contains("failed"));
        // Cuts the message after each three-digit code up to the bar: "499 some text|" becomes
        // "499 |". A success such as "1.a |" stays as it is.
        Assert.Equal(expected, System.Text.RegularExpressions.Regex.Replace(_outcome, @"(\d{3}) [^|]*\|", "$1 |"));
        Assert.Single(_sent);
    }

    [Fact]
    public void A_call_refused_for_its_token_is_repeated_three_times_with_a_new_one()
    {
        var refreshes = 0;
        var token = new Token { token_type = "BEARER", access_token = "t", expires_in = "3600" };
        // The refresh just counts and leaves the token alone, so every request carries the same
        // "t". The type BEARER travels in small letters.
        _client.Authenticator = BrindleCove.Framework.Backend.Identity.AuhenticatorFactory.Create(token, () => refreshes++, "");
        _answer = RealServer.Answer("{}", 401);
        CreateUser();
        _loop.RunUntil(() => _outcome.Length > 0, maxSeconds: 60);
        // One first attempt and three repetitions make four requests, with a refresh before each
        // repetition.
        Assert.Equal((3, 4), (refreshes, _sent.Count));
        // The pauses between the attempts add up to this, which is why the loop above may run for
        // 60 seconds.
        Assert.InRange(Time.RealNow, 29, 30);
        Assert.All(_sent, request => Assert.Contains(("Authorization", "bearer t"), request.Headers));
    }

    [Theory]
    [InlineData(0, 500)]
    [InlineData(600, 0)] // the machine slept over it, and by now it is later
    public void Only_an_answer_that_comes_soon_tells_the_time(int secondsUnderWay, int expectedOffset)
    {
        // The server's clock is 500 seconds ahead of the device's. An answer that comes at once
        // sets the offset to 500; one that was under way for 600 seconds is not believed, and the
        // offset stays 0.
        var time = new DateTimeOffset(_loop.Clock.UtcNow).ToUnixTimeSeconds() + 500;
        _answer = _answer with { Headers = _answer.Headers.Append(new("x-timestamp", $"{time}")).ToDictionary() };
        CreateUser();
        // Skipped after the request has gone out, so the time counts as spent waiting for the
        // answer.
        _loop.Clock.Skip(secondsUnderWay);
        _loop.RunUntil(() => _outcome.Length > 0);
        Assert.Equal(expectedOffset, Timestamp.ServerTimeOffset);
    }

    [Fact]
    public void Only_texts_with_brackets_are_read_as_json()
    {
        Assert.Equal("42", Json.toObject("42")!.AsText());
        var tree = Json.toObject("""{"a":null,"b":{},"c":[1,"x"]}""")!;
        Assert.True(tree.ContainsKey("a"));
        // A member that is null gives null, whereas a missing one throws, as the last line shows.
        Assert.Null(tree["a"]);
        Assert.Equal(("{}", "x"), (tree["b"]!.ToString(), tree["c"]![1]!.AsText()));
        Assert.Throws<KeyNotFoundException>(() => tree["d"]);
    }

    /// <summary>
    /// Both callbacks append and end with a bar, so the results of several calls stay apart and in
    /// order.
    /// </summary>
    private void CreateUser() => _users.CreateUserAsync(
        "isle", new UserRequest { type = "1" },
        answer => _outcome += $"{answer.appuid} {answer.crs}|",
        error => _outcome += $"{error.ErrorCode} {error.ErrorData?._code} {error.Message}|");

    private HttpAnswer Answer(HttpRequest request)
    {
        _sent.Add(request);
        return _answer;
    }
}
