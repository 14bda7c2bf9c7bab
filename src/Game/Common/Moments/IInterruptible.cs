namespace BrindleCove.Game.Common.Moments;

/// <summary>Part of the map's scene that falls silent while another scene is played over it.</summary>
public interface IInterruptible
{
    void LockInterrupt();
    void UnlockInterrupt();
}
