/*
 * Checking is the default value of the status, and a number without a member gets the name
 * "Unknown" instead of failing.
 */
namespace BrindleCove.Framework.Backend.Connection;

/// <summary>Whether the backend answers.</summary>
public enum InternetReachability
{
    Checking = 0,
    Internet = 1,
    NoInternet = 2,
}

public static class InternetReachabilityExtensions
{
    public static string ToCachedString(this InternetReachability status) => Enum.GetName(status) ?? "Unknown";
}
