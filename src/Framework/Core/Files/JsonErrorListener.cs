namespace BrindleCove.Framework.Core.Files;

/// <summary>Brings what <see cref="JsonSupport"/> has to say into the log. Without it a lost save would leave no trace.</summary>
public sealed class JsonErrorListener : IInitializable, IDisposable
{
    public void Initialize()
    {
        JsonSupport.JsonErrorEvent += OnJsonErrorEvent;
        JsonSupport.JsonLogEvent += OnJsonLogEvent;
    }

    public void Dispose()
    {
        JsonSupport.JsonErrorEvent -= OnJsonErrorEvent;
        JsonSupport.JsonLogEvent -= OnJsonLogEvent;
    }

    private static void OnJsonErrorEvent(Exception e) =>
        LogManager.sendLogErrorEvent(
            "Json exception. Check Details!", LogPriority.HIGH, nameof(JsonSupport), nameof(OnJsonErrorEvent), e.GetExtra());

    private static void OnJsonLogEvent(string message) =>
        LogManager.sendLogEvent(message, LogPriority.LOW, nameof(JsonSupport), nameof(OnJsonLogEvent));
}
