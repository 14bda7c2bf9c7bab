namespace BrindleCove.Framework.Backend.Transport;

public enum Method
{
    GET = 0,
    PUT = 1,
    POST = 2,
    DELETE = 3,
    PATCH = 4,
    HEAD = 5,
    OPTIONS = 6,
}

public static class MethodExtensions
{
    public static string ToCachedString(this Method method) => method switch
    {
        Method.GET => nameof(Method.GET),
        Method.PUT => nameof(Method.PUT),
        Method.POST => nameof(Method.POST),
        Method.DELETE => nameof(Method.DELETE),
        Method.PATCH => nameof(Method.PATCH),
        Method.HEAD => nameof(Method.HEAD),
        Method.OPTIONS => nameof(Method.OPTIONS),
        _ => throw new ArgumentOutOfRangeException(nameof(method), method, null),
    };
}
