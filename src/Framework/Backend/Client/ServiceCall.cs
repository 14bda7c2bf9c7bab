using System.Globalization;
using System.Runtime.CompilerServices;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Client;

/// <summary>A call to a backend service while it is put together.</summary>
public sealed class ServiceCall
{
    private const int MissingParameter = 400;

    private readonly ApiClient _apiClient;
    private readonly int _retry;
    private readonly string _name;
    private readonly Method _method;
    private readonly string _path;
    private readonly Dictionary<string, string> _query = [];
    private string? _body;

    internal ServiceCall(ApiClient apiClient, int retry, string name, Method method, string path, ReadOnlySpan<object?> values)
    {
        _apiClient = apiClient;
        _retry = retry;
        _name = name;
        _method = method;
        _path = Fill(path, values);
    }

    /// <summary>Left out if it is null.</summary>
    public ServiceCall Query(string name, object? value)
    {
        if (value != null) _query[name] = ApiClient.ParameterToString(value);
        return this;
    }

    /// <exception cref="ApiException">It is null.</exception>
    public ServiceCall RequiredQuery(string name, object? value) => Query(name, value ?? throw Missing(name));

    /// <exception cref="ApiException">It is null, or can't be written.</exception>
    public ServiceCall Body(object? model, [CallerArgumentExpression(nameof(model))] string name = "")
    {
        _body = ApiClient.Serialize(model ?? throw Missing(name));
        return this;
    }

    /// <summary>Left out if it is null.</summary>
    /// <exception cref="ApiException">It can't be written.</exception>
    public ServiceCall OptionalBody(object? model)
    {
        _body = model == null ? null : ApiClient.Serialize(model);
        return this;
    }

    /// <summary>Exactly one of the callbacks runs, in a later frame; both if the first throws an <see cref="ApiException"/>.</summary>
    public void Send<T>(Action<T> callback, Action<ApiException> error, CancellationToken abort = default) =>
        _apiClient.CallApiAsync(_path, _method, _query, _body, response => Answer(response, callback, error), _retry, abort);

    private void Answer<T>(Response response, Action<T> callback, Action<ApiException> error)
    {
        if (response.IsError)
        {
            error(new ApiException((int)response.code!.Value, $"Error calling {_name}: {response.message}", response.data));
            return;
        }

        try
        {
            callback(ApiClient.Deserialize<T>(response.data));
        }
        catch (ApiException e)
        {
            error(e);
        }
    }

    /// <summary>The first value that is missing is told, in the order of the parameters, whatever the order in the path.</summary>
    private string Fill(string path, ReadOnlySpan<object?> values)
    {
        var parts = path.Split('{', '}'); // every second one stands for a value
        var places = new (int Part, string Name)[values.Length];
        for (var part = 1; part < parts.Length; part += 2)
        {
            var mark = parts[part].Split(':');
            places[mark.Length == 1 ? part / 2 : int.Parse(mark[0], CultureInfo.InvariantCulture)] = (part, mark[^1]);
        }

        for (var i = 0; i < values.Length; i++)
            parts[places[i].Part] = Url.Escape(ApiClient.ParameterToString(values[i] ?? throw Missing(places[i].Name)));
        return string.Concat(parts);
    }

    private ApiException Missing(string parameter) =>
        new(MissingParameter, $"Missing required parameter '{parameter}' when calling {_name}", null);
}
