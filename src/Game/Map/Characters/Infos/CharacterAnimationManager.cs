using System.Collections;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Characters.Infos;

/// <summary>Lets people do what has a name, or what fits a kind of item.</summary>
public sealed class CharacterAnimationManager : Manager
{
    private readonly Dictionary<string, CharacterAnimationInfo> _animationInfosByTemplateName = new(StringComparer.Ordinal);
    private readonly Dictionary<(string TemplateName, string AnimationName), Clip> _animationClipCache = [];

    public override IReadOnlyList<IService?> GetDependencies() => [];

    public void PlayIdleAnimation(CharacterController characterController) => characterController.AnimationController.PlayIdleAnimation();
    public void PlayWalkAnimation(CharacterController characterController) => characterController.AnimationController.PlayWalkAnimation();

    /// <summary>Works as this character works on such an item.</summary>
    public void PlayWorkAnimation(
        CharacterController characterController, MapItemType mapItemType, Action? onCompleteCallback, Action? onStartCallback = null,
        Action? onHalfwayCallback = null)
    {
        var name = characterController.GetModel().TemplateName;
        if (_animationInfosByTemplateName.ContainsKey(name)) Work();
        else ReadInfo(name, Work); // a guest, whom nobody has expected to work

        void Work()
        {
            if (characterController.IsAlive()) WithClip(
                characterController, CharacterStates.Work, ClipFor(name, mapItemType),
                () => characterController.AnimationController.PlayWorkAnimation(onStartCallback, onCompleteCallback, onHalfwayCallback));
        }
    }

    public void PlayCustomStartAnimation(CharacterController characterController, string animationName, Action? onCompleteCallback) =>
        WithClip(
        characterController, CharacterStates.CustomStart, animationName,
        () => characterController.AnimationController.PlayCustomStartAnimation(onCompleteCallback));

    public void PlayCustomAnimation(CharacterController characterController, string animationName, Action? onCompleteCallback) => WithClip(
        characterController, CharacterStates.Custom, animationName,
        () => characterController.AnimationController.PlayCustomAnimation(onCompleteCallback));

    protected override IEnumerator PreloadAssets()
    {
        foreach (var name in CharacterManager.CharacterList)
        {
            ReadInfo(name);
        }

        yield return WaitForAssets();
        if (_animationInfosByTemplateName.Count < CharacterManager.CharacterList.Count) SetState(ServiceState.Failed);
    }

    private void ReadInfo(string name, Action? then = null) =>
        LoadAsset<CharacterAnimationInfo>(CharacterManager.BundleOf(name), CharacterAnimationInfo.AssetOf(name), info =>
    {
        if (info != null) _animationInfosByTemplateName[name] = info;
        then?.Invoke();
    });

    /// <summary>A kind that nobody has thought of is worked on like any other thing: whoever clears it must not wait for ever.</summary>
    private string ClipFor(string templateName, MapItemType mapItemType)
    {
        var clips = _animationInfosByTemplateName.GetValueOrDefault(templateName)?.AnimationNamesByMapItemType;
        if (clips == null) return "";
        if (clips.TryGetValue(mapItemType, out var data)) return data.AnimationName;
        LogManager.sendLogErrorEvent(
            "No work animation for this kind of item", LogPriority.HIGH, nameof(CharacterAnimationManager), nameof(PlayWorkAnimation),
            new Dictionary<string, object?> { ["Character"] = templateName, ["MapItemType"] = mapItemType.ToString() });
        return clips.GetValueOrDefault(MapItemType.Other)?.AnimationName ?? "";
    }

    /// <summary>From then on it is played in the very frame in which it is asked for.</summary>
    public void Prepare(string templateName, string animationName, Action then) => FindClip(templateName, animationName, _ => then());

    /// <summary>Plays on once the state has its clip.</summary>
    private void WithClip(CharacterController character, string state, string animationName, Action play)
    {
        var body = character.AnimationController;
        FindClip(character.GetModel().TemplateName, animationName, clip =>
        {
            if (!body.IsAlive()) return;
            // Without one the state plays its last clip, or ends at once: what waits for the animation goes on.
            if (clip != null) body.Player.ReplaceClip(state, clip);
            play();
        });
    }

    private void FindClip(string templateName, string animationName, Action<Clip?> found)
    {
        var key = (templateName, animationName);
        if (_animationClipCache.TryGetValue(key, out var known)) found(known);
        else LoadAsset<Clip>(CharacterManager.BundleOf(templateName), animationName, clip =>
        {
            if (clip != null) _animationClipCache.TryAdd(key, clip);
            found(clip);
        });
    }
}
