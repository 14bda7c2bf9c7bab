/*
 * Names the HTTP methods as they are sent; a value outside the enum, such as 7, throws.
 */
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
    public static string ToCachedString(this Method method) =>
        Enum.GetName(method) ?? throw new ArgumentOutOfRangeException(nameof(method), method, null);
}
