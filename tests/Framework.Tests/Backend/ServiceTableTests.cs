/*
 * Finds the backend's services by reflection, calls their methods against a server that keeps the
 * request, and writes each request back as a line of text to compare with operations.txt. The
 * values passed in carry the name or the position of their parameter, so they can be found again
 * in the address. Which parameters may be missing is learned by calling the method again without
 * them and reading the error.
 */
using System.Reflection;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>
/// Holds every operation of the backend's services against one table: method, road, query, body and result. A "?" marks what
/// may be missing. Each operation is really called, so a parameter at the wrong place shows.
/// </summary>
public sealed class ServiceTableTests
{
    /// <summary>
    /// The parameter at position 2 is sent as 900002. All these numbers have six digits, so none is
    /// the beginning of another when the address is searched for them.
    /// </summary>
    private const int FirstNumber = 900_000;

    [Fact]
    public void Every_operation_travels_as_the_table_says()
    {
        var table = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Backend", "operations.txt"));
        // Compared line by line, whatever line endings the file was stored with. A blank line
        // parts two services, and the file has to end with a line break.
        Assert.Equal(table.ReplaceLineEndings("\n").Split('\n'), (string.Join("\n\n", Services().Select(Describe)) + "\n").Split('\n'));
    }

    /// <summary>
    /// Only direct subclasses count. They are sorted because reflection promises no order, while
    /// the table has a fixed one.
    /// </summary>
    private static IEnumerable<Type> Services() => typeof(ServiceApi).Assembly.GetTypes()
        .Where(type => type.BaseType == typeof(ServiceApi)).OrderBy(type => type.Namespace, StringComparer.Ordinal);

    private static string Describe(Type service)
    {
        HttpRequest? sent = null;
        using var loop = TestLoop.Start(new()
        {
            Server = _ => request =>
            {
                sent = request;
                // Any answer would do, for only the request is looked at.
                return RealServer.Refusal(404, "");
            },
        });
        var api = Activator.CreateInstance(service, new ApiClient("http://server", new ResponseValidator(), 0), false)!;
        var rows = service.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .OrderBy(method => method.Name, StringComparer.Ordinal)
            .Select(method =>
            {
                // Otherwise the wait below could end at once with the request of the method
                // before.
                sent = null;
                var operation = new Operation(api, method);
                operation.Call();
                loop.RunUntil(() => sent != null);
                return operation.Describe(sent!);
            });
        // The rows are made only here, as Join asks for them one by one; the loop is still open
        // then, since it is closed after the return value stands.
        return $"[{service.Namespace!.Split('.')[^1]}]\n{string.Join('\n', rows)}";
    }

    /// <summary>A method of a service, called with values by which its parameters are known again.</summary>
    private sealed class Operation(object api, MethodInfo method)
    {
        private readonly ParameterInfo[] _parameters = method.GetParameters();

        private IEnumerable<ParameterInfo> Values => _parameters.Where(parameter => !IsCallback(parameter));

        /// <summary>
        /// What is missing is passed as null, which reflection turns into the default value where
        /// the parameter is a value type.
        /// </summary>
        public void Call(params ParameterInfo[] missing) =>
            method.Invoke(api, [.. _parameters.Select(parameter => missing.Contains(parameter) ? null : ValueFor(parameter))]);

        public string Describe(HttpRequest request)
        {
            // Escaped characters are turned back first, so that the tokens read as they were
            // passed in.
            var road = Uri.UnescapeDataString(request.Url["http://server".Length..]);
            foreach (var parameter in Values)
            {
                // Mark calls the operation again, so it is asked only for a parameter that is
                // really in the address.
                if (road.Contains(TokenOf(parameter), StringComparison.Ordinal))
                    road = road.Replace(TokenOf(parameter), $"{{{parameter.Name}{Mark(parameter)}}}", StringComparison.Ordinal);
            }
            // A body is told only if one was sent. It is the last parameter of a class other than
            // string; a list of strings is an interface here and doesn't count.
            var body = request.Body is { Length: > 0 } ? Values.Last(CanBeBody) : null;
            // The type argument of the first callback is the result. A plain Action has none,
            // which is told as "nothing".
            var result = _parameters.First(IsCallback).ParameterType.GetGenericArguments().FirstOrDefault();
            return $"{method.Name.Replace("Async", "", StringComparison.Ordinal)}: {request.Method} {road}"
                + (body == null ? "" : $" < {NameOf(body.ParameterType)}{Mark(body)}") + $" > {NameOf(result)}";
        }

        /// <summary>Everything behind it is missing, too: of all of these the first one that is needed is told.</summary>
        private string Mark(ParameterInfo parameter)
        {
            if (parameter.ParameterType == typeof(bool)) return "";
            try
            {
                Call([.. Values.Where(other => other.Position >= parameter.Position)]);
                return "?";
            }
            catch (TargetInvocationException e) when (e.InnerException is ApiException { ErrorCode: 400 } missing)
            {
                var operation = method.Name.Replace("Async", "", StringComparison.Ordinal);
                // Take a needed "a", a free "b" and a needed "c". Without "b" and "c" the error
                // names "c", so "b" gets its mark; without all three it names "a", which gets
                // none. This relies on the wording of the message and on operations checking their
                // parameters in order.
                return missing.Message == $"Missing required parameter '{parameter.Name}' when calling {operation}" ? "" : "?";
            }
        }

        private static bool IsCallback(ParameterInfo parameter) => typeof(Delegate).IsAssignableFrom(parameter.ParameterType);

        private static bool CanBeBody(ParameterInfo parameter) =>
            parameter.ParameterType.IsClass && parameter.ParameterType != typeof(string);

        private static string TokenOf(ParameterInfo parameter) =>
            parameter.ParameterType.IsValueType ? (FirstNumber + parameter.Position).ToString() : $"~{parameter.Name}~";

        private static object? ValueFor(ParameterInfo parameter)
        {
            var type = Nullable.GetUnderlyingType(parameter.ParameterType) ?? parameter.ParameterType;
            if (IsCallback(parameter)) return CallbackFor(type);
            if (type == typeof(string)) return TokenOf(parameter);
            if (type == typeof(int)) return FirstNumber + parameter.Position;
            if (type == typeof(long)) return (long)FirstNumber + parameter.Position;
            if (type == typeof(IEnumerable<string>)) return new[] { TokenOf(parameter) };
            // Bodies come here and need a public constructor without parameters. A bool becomes
            // false, which is no token, so it stays in the address as it was sent.
            return Activator.CreateInstance(type);
        }

        /// <summary>
        /// Ignore has one type parameter, so a callback has to be a plain Action or a delegate with
        /// exactly one type argument.
        /// </summary>
        private static Delegate CallbackFor(Type type) => type == typeof(Action)
            ? () => { }
        : typeof(Operation).GetMethod(nameof(Ignore), BindingFlags.NonPublic | BindingFlags.Static)!
                .MakeGenericMethod(type.GetGenericArguments()).CreateDelegate(type);

        private static void Ignore<T>(T answer) { }

        /// <summary>
        /// Type arguments are named in the same way, however deep: a Dictionary`2 of string and int
        /// becomes "Dictionary&lt;String, Int32&gt;".
        /// </summary>
        private static string NameOf(Type? type) => type switch
        {
            null => "nothing",
            { IsGenericType: true } => $"{type.Name.Split('`')[0]}<{string.Join(", ", type.GetGenericArguments().Select(NameOf))}>",
            _ => type.Name,
        };
    }
}
