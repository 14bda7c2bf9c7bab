/*
 * Passes the backend client's messages on to App.Log. The methods that take a name choose a level
 * and a colour and leave the layout to Write, while the other two log a bare value or an
 * exception.
 */
namespace BrindleCove.Framework.Backend.Routines;

/// <summary>The backend client's lines in the engine's console.</summary>
public static class Debugger
{
    public static void debug(string name, string data) => Write(LogKind.Info, "white", name, data);
    /// <summary>
    /// A null value is logged as the word null.
    /// </summary>
    public static void debug(object? value) => App.Log(LogKind.Info, value?.ToString() ?? "null");
    public static void info(string name, string data) => Write(LogKind.Info, "blue", name, data);
    public static void success(string name, string data) => Write(LogKind.Info, "green", name, data);
    public static void warn(string name, string data) => Write(LogKind.Warning, "yellow", name, data);
    public static void error(string name, string data) => Write(LogKind.Error, "red", name, data);
    public static void exception(Exception exception) => App.Log(exception);

    /// <summary>
    /// The colour tag closes before the colon, so the colour covers the name and not the data.
    /// </summary>
    private static void Write(LogKind kind, string color, string name, string data) =>
        App.Log(kind, $"<color={color}>{name}</color>: {data}");
}
