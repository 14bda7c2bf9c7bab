using BrindleCove.Framework.Ui.Haptics;

namespace BrindleCove.Tools.Cheats.Entries.Device;

/// <summary>Lets one feel each kind of vibration.</summary>
public sealed class CheatHapticFeedback : BaseCheat
{
    [Inject] private readonly HapticFeedbackManager _hapticFeedbackManager = null!;

    public override string Icon => "vibration";

    public override void Prepare()
    {
        foreach (var preset in Enum.GetValues<HapticPreset>())
            this.SetButtonArgument("Haptic " + preset, () => _hapticFeedbackManager.PlayFeedback(preset));
        this.SetDescription("Vibration supported? ", _hapticFeedbackManager.HapticAvailable.ToString());
    }

    public override void ApplyCheat() { }
}
