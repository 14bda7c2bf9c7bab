namespace BrindleCove.Framework.Core.Logging;

/// <summary>Keeps records until a main logger is there. It is an <see cref="ILogger"/> too.</summary>
public interface IPersistentLogger : ILogger
{
    /// <summary>Logs everything kept once more.</summary>
    void ReplayLogs();

    /// <summary>What is kept from now on belongs to another run.</summary>
    void BeginRun();

    /// <summary>Logs once more what this run has kept so far, and goes on keeping it.</summary>
    void ReplayRun();
}
