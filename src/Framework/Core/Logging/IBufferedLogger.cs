namespace BrindleCove.Framework.Core.Logging;

/// <summary>A logger, for those who end the game: what it hasn't written yet would be lost.</summary>
public interface IBufferedLogger
{
    void SaveForQuit();
}
