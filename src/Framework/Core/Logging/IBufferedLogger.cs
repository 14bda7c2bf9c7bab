namespace BrindleCove.Framework.Core.Logging;

/// <summary>The main logger, for those who end the game: what it hasn't written yet would be lost.</summary>
public interface IBufferedLogger
{
    void SaveForQuit();
}
