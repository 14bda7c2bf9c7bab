namespace BrindleCove.Game.Common.Moments;

/// <summary>Part of the map's scene that falls silent while another scene is played over it. Only components are asked to.</summary>
public interface IInterruptible
{
    /// <summary>Whoever keeps locks adds this one.</summary>
    const string SCENE_INTERRUPT_LOCK_KEY = "SceneInterrupt";

    void LockInterrupt();
    void UnlockInterrupt();
}
