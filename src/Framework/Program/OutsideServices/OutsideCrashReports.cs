namespace BrindleCove.Framework.Program.OutsideServices;

/// <summary>Takes what is to stand in the report of a crash.</summary>
public sealed class OutsideCrashReports() : OutsideService("Crash reports")
{
    public void SetUserId(string userId) => Note("user set");
    public void SetKeyValue(string key, string value) => Note($"{key} = {value}");
    public void Log(string message) => Note(message);
    public void LogException(Exception exception) => Note(exception.GetType().Name + ": " + exception.Message);
}
