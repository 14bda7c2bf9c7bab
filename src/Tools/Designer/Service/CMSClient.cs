/*
 * Sends JSON requests to a service over HTTP and hands each answer to a pair of callbacks. Get,
 * Post and Put build a request and put it in a queue; StartNext takes it out as soon as fewer than
 * MostAtOnce are running, and calls itself again after every answer. Reader turns the raw answer
 * into a call of either onSuccess or onError. Auth has to come before the requests that need it,
 * since the header is written while a request is built.
 */
using System.Text.Json;
using BrindleCove.Framework.Backend.Transport;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Tools.Designer.Service;

/// <summary>
/// Speaks to a content service. Reading and saving wait in a queue, so that a few are under way at a time; deleting goes at once.
/// </summary>
/// <param name="baseUrl">Of the service.</param>
/// <param name="retryCount">How often something is read again after a fault.</param>
public class CMSClient(string baseUrl, int retryCount = 1)
{
    private const int MostAtOnce = 6;
    /// <summary>
    /// HTTP statuses from 400 on report an error, so 200 or 204 counts as success in Reader and 404
    /// doesn't.
    /// </summary>
    private const int FirstFailure = 400;
    private const string JsonType = "application/json";

    private readonly Queue<CMSClientQueueItem> _requestQueue = new();
    /// <summary>
    /// Goes up when StartNext sends a request and down when its callback has ended. Both must stay
    /// paired, or the queue comes to a halt.
    /// </summary>
    private int _runningRequestCount;
    private string _username = "";
    private string _password = "";

    public RestClient RestClient { get; } = new(baseUrl, null);

    /// <summary>For all later requests.</summary>
    public void Auth(string username, string password) => (_username, _password) = (username, password);
    public void ResetAuth() => Auth("", "");

    public void Get<T>(string path, Action<T?> onSuccess, Action<string> onError, IReadOnlyList<string> queryList) where T : class =>
        GetRaw(path, Reader(onSuccess, onError), queryList);

    /// <param name="path">Below the address of the service.</param>
    /// <param name="callback">Gets the answer as it came.</param>
    /// <param name="queryList">Keys and values in turn.</param>
    public void GetRaw(string path, Action<IRestResponse> callback, IReadOnlyList<string> queryList) =>
        Enqueue(Build(path, Method.GET, null, queryList), callback);

    public void Post<T>(string path, object? body, Action<T?> onSuccess, Action<string> onError, IReadOnlyList<string> queryList)
        where T : class =>
        Enqueue(Build(path, Method.POST, body, queryList), Reader(onSuccess, onError));

    public void Put<T>(string path, object? body, Action<T?> onSuccess, Action<string> onError, IReadOnlyList<string> queryList)
        where T : class =>
        Enqueue(Build(path, Method.PUT, body, queryList), Reader(onSuccess, onError));

    /// <summary>
    /// Neither waits in the queue nor takes up one of the places that StartNext counts.
    /// </summary>
    public void Delete<T>(string path, Action<T?> onSuccess, Action<string> onError, IReadOnlyList<string> queryList) where T : class =>
        RestClient.ExecuteAsync(Build(path, Method.DELETE, null, queryList), Reader(onSuccess, onError));

    private RestRequest Build(string path, Method method, object? body, IReadOnlyList<string> queryList)
    {
        var request = new RestRequest(path, method);
        if (_username != "" && _password != "") request.AddHeader("auth", $"{_username}:{_password}");
        // Only reading is tried again. A POST whose answer got lost may already have taken effect,
        // and sending it twice could create the same thing twice.
        request.SetMaxRetry(method == Method.GET ? retryCount : 0);
        request.AddQueryList(queryList);
        if (body != null) request.SetRequestBody(JsonSupport.Serialize(body), JsonType);
        return request;
    }

    private void Enqueue(RestRequest request, Action<IRestResponse> callback)
    {
        _requestQueue.Enqueue(new(request, callback));
        StartNext();
    }

    private void StartNext()
    {
        // With six under way, a seventh request stays in the queue until one of them has been
        // answered and its callback has returned.
        if (_runningRequestCount >= MostAtOnce || !_requestQueue.TryDequeue(out var item)) return;
        _runningRequestCount++;
        RestClient.ExecuteAsync(item.Request, response =>
        {
            // An exception that left the callback would skip the two lines at the end, and this
            // place in the queue would be lost for good.
            try
            {
                item.Callback(response);
            }
            catch (Exception error)
            {
                App.Log(LogKind.Error, error.ToString());
            }

            _runningRequestCount--;
            StartNext();
        });
    }

    /// <summary>
    /// The order of the cases matters. A 404 goes to onError with its content, or with the message
    /// if it has none; an empty answer or the bare word null is a success without a value. Only
    /// then is the JSON read, so a null from Read can only mean that it failed.
    /// </summary>
    private static Action<IRestResponse> Reader<T>(Action<T?> onSuccess, Action<string> onError) where T : class => response =>
    {
        if (response.StatusCode >= FirstFailure) onError(response.Content ?? response.Message);
        else if (string.IsNullOrEmpty(response.Content) || response.Content == "null") onSuccess(null);
        else if (Read<T>(response.Content) is { } answer) onSuccess(answer);
        else onError("The answer of the content service can't be read."); // else whoever asked would wait for ever
    };

    /// <summary>
    /// Broken JSON is logged and becomes null, which Reader passes on as an error.
    /// </summary>
    private static T? Read<T>(string json) where T : class
    {
        try
        {
            return JsonSupport.LoadFromString<T>(json);
        }
        catch (JsonException error)
        {
            App.Log(LogKind.Error, error.ToString());
            return null;
        }
    }

    private readonly record struct CMSClientQueueItem(RestRequest Request, Action<IRestResponse> Callback);
}

public static class RestRequestExt
{
    /// <summary>Keys and values in turn. A last key without a value is left out.</summary>
    public static void AddQueryList(this RestRequest request, IReadOnlyList<string> queryList)
    {
        for (var i = 0; i + 1 < queryList.Count; i += 2) request.AddQueryParameter(queryList[i], queryList[i + 1]);
    }
}
