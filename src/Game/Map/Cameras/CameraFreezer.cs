/*
 * Covers the map with a still picture for as long as at least one named lock is held. AddLock may
 * start Freeze, which takes or reuses a picture, fades it in and only then cuts the camera down to
 * the UI layer. Removing the last lock starts Unfreeze, which gives the camera its layers back,
 * fades the picture out and returns it to the pool. Both fades can be cancelled by one another, so
 * the code after them asks whether it still has a say.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Pools;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Map.Cameras;

/// <summary>
/// While a large window covers the map, a still picture of it is enough: the map is drawn once, at half its size, and then no
/// more until the last lock goes, unless the game's own window changes its size.
/// </summary>
public sealed class CameraFreezer : ICameraFreezer, IDisposable
{
    [Inject] private readonly CameraFrameCapturer _frameCapturer = null!;
    [Inject] private readonly GameBackgroundUI _gameBackgroundUI = null!;
    [Inject] private readonly RenderTexturePool _renderTexturePool = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly LayerMask _mainMaskState = LayerMask.Everything;
    private readonly LayerMask _frozenMaskState = LayerMask.Only("UI");
    private readonly StringLockBin _lockBin = new();
    private readonly Dictionary<string, float> _fadeDurationByLock = new(StringComparer.Ordinal);
    private RenderTexturePoolable? _lastCapturedFrame;
    /// <summary>
    /// Names the picture held, so that Freeze can tell whether the background still shows that one.
    /// </summary>
    private Guid _lastCapturedGuid;
    /// <summary>
    /// Remembered so that Unfreeze restores the camera that was frozen, even if another has become
    /// the main one.
    /// </summary>
    private Camera? _frozenCamera;
    private Routine? _fitting;

    public Task AddLock(string lockName, float fadeDuration, bool forceDuration)
    {
        _fadeDurationByLock[lockName] = fadeDuration;
        // Asked before the lock is added, since afterwards the bin would count as locked. With 0.4
        // seconds of a fade left, a further lock with 0.2 starts a new fade, while one with 0.5 is
        // only added, unless its duration is forced.
        var starts = IsCameraPresent()
            && (forceDuration || !_lockBin.IsLocked() || fadeDuration < _gameBackgroundUI.GetShowAnimRemainingTime());
        _lockBin.Add(lockName);
        return starts ? Freeze(fadeDuration) : Task.CompletedTask;
    }

    public Task RemoveLock(string lockName) => RemoveLock(lockName, _fadeDurationByLock.GetValueOrDefault(lockName));

    public Task RemoveLock(string lockName, float fadeDuration)
    {
        _fadeDurationByLock.Remove(lockName);
        // A lock that isn't held must not set off another unfreeze.
        if (!_lockBin.ContainsLockHash(lockName)) return Task.CompletedTask;
        _lockBin.Remove(lockName);
        return _lockBin.IsLocked() ? Task.CompletedTask : Unfreeze(fadeDuration);
    }

    public void Dispose() => ReleaseFrame();

    /// <summary>Of the still picture.</summary>
    public static Vector2I PictureSize => new((int)Screen.Size.X / 2, (int)Screen.Size.Y / 2);

    private bool IsCameraPresent() => GetCurrentCamera().IsAlive();
    private Camera? GetCurrentCamera() => _frozenCamera.Alive() ?? Camera.Main;

    private async Task Freeze(float fadeDuration)
    {
        var camera = _frozenCamera = GetCurrentCamera()!; // asked before
        var startingAlpha = 0f;
        // If the background still shows this picture, the fade goes on from its present alpha
        // instead of jumping back to 0.
        if (_lastCapturedFrame != null && _gameBackgroundUI.GetTextureGuid() == _lastCapturedGuid)
            startingAlpha = _gameBackgroundUI.GetCurrentAlpha();
        else CaptureCameraFrame(camera);
        // The routine ends by itself once the locks are gone, so one from an earlier freeze may
        // still be running and serves this one too.
        if (_fitting is not { IsRunning: true }) _fitting = Routine.Start(FitToWindow());

        _signalBus.Fire<CameraFreezeStarted>();
        var wasCancelled =
            await _gameBackgroundUI.ShowWithAnim(_lastCapturedFrame!, _lastCapturedGuid, fadeDuration, startingAlpha).WasCancelled();

        // Whoever cancelled it has the last word: another freeze, or the window has closed while it opened.
        if (wasCancelled || !_lockBin.IsLocked() || !camera.IsAlive()) return;
        // Not before the fade has ended: until then the map can still be seen through the picture.
        camera.Mask = _frozenMaskState;
        _signalBus.Fire<CameraFreezeCompleted>();
    }

    private async Task Unfreeze(float fadeDuration)
    {
        if (_lastCapturedFrame is not { } frame) return;
        if (GetCurrentCamera() is not { } camera)
        {
            ReleaseFrame();
            return;
        }

        (camera.Enabled, camera.Mask, _frozenCamera) = (true, _mainMaskState, null);
        // The camera draws the map again before the fade begins, so that there is something behind
        // the picture as it vanishes.
        _signalBus.Fire<CameraUnfreezeStarted>();
        // After a cancelled fade the picture is kept, because a new freeze may be showing it.
        if (!await _gameBackgroundUI.HideWithAnim(frame, _lastCapturedGuid, fadeDuration).WasCancelled()) ReleaseFrame();
        _signalBus.Fire<CameraUnfreezeCompleted>();
    }

    private void CaptureCameraFrame(Camera camera)
    {
        ReleaseFrame();
        _lastCapturedFrame = _frameCapturer.Capture(camera, PictureSize.X, PictureSize.Y);
        _lastCapturedGuid = Guid.NewGuid();
    }

    private IEnumerator FitToWindow()
    {
        while (_lockBin.IsLocked())
        {
            yield return null;
            // The picture is redrawn in place and keeps its Guid, so Freeze still recognises it
            // after a change of size.
            if (_lastCapturedFrame is not { } frame || frame.Size == PictureSize || GetCurrentCamera() is not { } camera) continue;
            CameraFrameCapturer.Draw(camera, frame, PictureSize.X, PictureSize.Y);
            _gameBackgroundUI.FitTexture();
        }
    }

    private void ReleaseFrame()
    {
        // Forgetting the picture along with its release means that a second call, such as Dispose
        // after an unfreeze, can't give it back twice.
        if (_lastCapturedFrame is { } frame) _renderTexturePool.Release(frame);
        (_lastCapturedFrame, _lastCapturedGuid) = (null, Guid.Empty);
    }
}
