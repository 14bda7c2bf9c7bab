/*
 * Stands between the haptic manager and whatever vibrates, so that the manager works the same with
 * a device that does nothing.
 */
namespace BrindleCove.Framework.Ui.Haptics;

/// <summary>What can vibrate.</summary>
public interface IHapticDevice
{
    bool IsAvailable { get; }
    void PlayEmphasis(HapticEmphasis emphasis);
    void PlayPattern(HapticPreset preset);
    void PlayConstant(float amplitude, float frequency, float duration);
    void PlayClip(string clip);
    void Stop();
}

/// <summary>A desktop: nothing on it vibrates.</summary>
public sealed class NoHapticDevice : IHapticDevice
{
    /// <summary>
    /// This keeps the manager's CanPlay false, so of the methods below it calls only Stop.
    /// </summary>
    public bool IsAvailable => false;
    public void PlayEmphasis(HapticEmphasis emphasis) { }
    public void PlayPattern(HapticPreset preset) { }
    public void PlayConstant(float amplitude, float frequency, float duration) { }
    public void PlayClip(string clip) { }
    public void Stop() { }
}
