/*
 * Lets a configured behaviour give a haptic pulse. The generator wraps the info with its presets
 * in a model, and the executor passes the model's Android preset to HapticFeedbackManager, which
 * decides whether anything is played.
 */
using BrindleCove.Framework.Core.Behaviours;

namespace BrindleCove.Framework.Ui.Haptics;

/// <summary>Gives a short pulse.</summary>
public sealed class HapticBehaviourInfo : BehaviourInfoBase
{
    public HapticPreset AndroidPreset = HapticPreset.LightImpact;
    public HapticPreset IosPreset = HapticPreset.LightImpact;

    public HapticBehaviourInfo() { }
    public HapticBehaviourInfo(HapticPreset androidPreset, HapticPreset iosPreset) =>
        (AndroidPreset, IosPreset) = (androidPreset, iosPreset);

    /// <summary>
    /// A field added to the info has to be passed on here too, or clones lose it.
    /// </summary>
    public override BehaviourInfoBase Clone() => new HapticBehaviourInfo(AndroidPreset, IosPreset);
}

public sealed class HapticBehaviourModel(HapticBehaviourInfo info) : BehaviourModelBase<HapticBehaviourInfo>(info);

public sealed class HapticBehaviourModelGenerator : BehaviourModelGeneratorBase<HapticBehaviourModel, HapticBehaviourInfo>
{
    public override HapticBehaviourModel Generate(HapticBehaviourInfo info) => new(info);
}

public sealed class HapticBehaviourExecutor : BehaviourExecutorBase<HapticBehaviourModel>
{
    [Inject] private HapticFeedbackManager _hapticFeedbackManager = null!;

    /// <summary>
    /// Execute can't do without the manager, so it is reported as a dependency.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_hapticFeedbackManager];
    public override void Execute(HapticBehaviourModel model) => _hapticFeedbackManager.PlayFeedback(model.Info.AndroidPreset);
}
