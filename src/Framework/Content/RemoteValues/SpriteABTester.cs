/*
 * Waits in a routine until the injected wrapper is ready, then reads a number under
 * RemoteConfigKey and shows the matching sprite. OnEnable starts the routine and OnDisable stops
 * it; once _remoteChecked is set, neither does anything more.
 */
using System.Collections;

namespace BrindleCove.Framework.Content.RemoteValues;

/// <summary>Lets a remote number choose which of several sprites an image shows.</summary>
public sealed class SpriteABTester : Component
{
    public List<Sprite> SpriteList = [];
    public string RemoteConfigKey = "";

    private FirebaseRemoteConfigWrapper? _remoteConfigWrapper;
    private Routine? _checkRoutine;
    private bool _remoteChecked;

    [Inject]
    public void SetRemoteConfigReference(FirebaseRemoteConfigWrapper remoteConfigWrapper) => _remoteConfigWrapper = remoteConfigWrapper;

    /// <summary>An index outside the list shows its first or last sprite.</summary>
    public void SetSprite(int index)
    {
        // With three sprites, 5 becomes 2 and -1 becomes 0. An empty list must be ruled out first,
        // because Math.Clamp throws when its maximum is -1.
        if (SpriteList.Count > 0 && Object.Get<Image>() is { } image) image.Sprite = SpriteList[Math.Clamp(index, 0, SpriteList.Count - 1)];
    }

    protected override void OnEnable()
    {
        if (!_remoteChecked) _checkRoutine = StartRoutine(Check());
    }

    protected override void OnDisable()
    {
        if (!_remoteChecked) _checkRoutine?.Stop();
    }

    private IEnumerator Check()
    {
        while (_remoteConfigWrapper?.IsReady() != true) yield return null;
        // Leaves _remoteChecked unset, so the next enable tries again.
        if (Object.Get<Image>() == null)
        {
            App.Log(LogKind.Error, "Image component missing on SpriteABTester!");
            yield break;
        }
        _remoteChecked = true;
        SetSprite(_remoteConfigWrapper.GetInt(RemoteConfigKey, 0));
    }
}
