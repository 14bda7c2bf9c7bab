namespace BrindleCove.Framework.Backend.Users;

/// <summary>Lines in the console for whoever looks for a fault in a login.</summary>
public static class UserDebug
{
    public static void Log(string message) => App.Log(LogKind.Info, "UserDebugLog : " + message);
}
