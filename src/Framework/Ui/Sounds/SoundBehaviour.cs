/*
 * Makes playing a sound available as a behaviour. The info holds the key, the generator wraps the
 * info in a model, and the executor passes the key from it to SoundManager.
 */
using BrindleCove.Framework.Core.Behaviours;

namespace BrindleCove.Framework.Ui.Sounds;

/// <summary>Plays a sound.</summary>
public sealed class SoundBehaviourInfo : BehaviourInfoBase
{
    /// <summary>
    /// Carried along by Clone, but the executor plays by AudioClipName alone.
    /// </summary>
    public string AudioClipGuid = "";

    /// <summary>The key of the sound.</summary>
    public string AudioClipName = "";

    public SoundBehaviourInfo() { }
    public SoundBehaviourInfo(string audioClipName) => AudioClipName = audioClipName;
    public SoundBehaviourInfo(string audioClipGuid, string audioClipName) =>
        (AudioClipGuid, AudioClipName) = (audioClipGuid, audioClipName);

    /// <summary>
    /// Copies field by field: a field added to this class must be added here, or clones lose it.
    /// </summary>
    public override BehaviourInfoBase Clone() => new SoundBehaviourInfo(AudioClipGuid, AudioClipName);
}

public sealed class SoundBehaviourModel(SoundBehaviourInfo info) : BehaviourModelBase<SoundBehaviourInfo>(info);

public sealed class SoundBehaviourModelGenerator : BehaviourModelGeneratorBase<SoundBehaviourModel, SoundBehaviourInfo>
{
    public override SoundBehaviourModel Generate(SoundBehaviourInfo info) => new(info);
}

public sealed class SoundBehaviourExecutor : BehaviourExecutorBase<SoundBehaviourModel>
{
    [Inject] private SoundManager _soundManager = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_soundManager];
    /// <summary>
    /// Played once, not looped. A key that isn't on the list stays silent here, whereas PlaySound
    /// would log a warning.
    /// </summary>
    public override void Execute(SoundBehaviourModel model) => _soundManager.PlaySoundIfExists(model.Info.AudioClipName);
}
