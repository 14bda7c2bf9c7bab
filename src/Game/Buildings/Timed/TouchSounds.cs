using BrindleCove.Framework.Ui.Haptics;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Game.Buildings.Timed;

/// <summary>What the player's hand does in a bed or a pen is heard, and felt where something can vibrate.</summary>
public sealed class TouchSounds
{
    public const string Planting = "planting";
    public const string Watering = "waterUsed";
    public const string Feeding = "animalFeed";

    public static IReadOnlyList<string> All { get; } = [Planting, Watering, Feeding];

    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly HapticFeedbackManager _hapticFeedbackManager = null!;

    public void Play(string sound)
    {
        _hapticFeedbackManager.PlayFeedback(HapticPreset.LightImpact);
        _soundManager.PlaySoundIfExists(sound);
    }
}
