using System.Collections;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Story.Guides;

/// <summary>
/// What changes on the island out of sight waits for the player, and a picture at the edge of the screen shows them where. No remark hangs
/// over it while it changes.
/// </summary>
public sealed class ChangesToSee
{
    private const float SecondsBetweenLooks = 0.2f;
    private const float SecondsToWatch = 5;

    /// <summary>Behind a counter it is seen well enough after a while.</summary>
    private const int LooksPastCounters = 10;

    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly GuidePictures _pictures = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;

    private readonly Dictionary<MapItem, double> _watchedUntil = [];

    /// <summary>Shows where it will be, if that can't be seen now. Nothing hangs over a scene.</summary>
    public void Announce(MapItem item)
    {
        if (!_cutscenePlayQueue.IsPlaying()) _goalView.ShowUnasked(() => _pictures.LookAt(item));
    }

    /// <param name="item">It is about to change.</param>
    /// <param name="longest">Seconds. Whoever hasn't followed the picture by then has other things to do.</param>
    public IEnumerator Await(MapItem item, float longest)
    {
        var (end, looks) = (Time.SceneNow + longest, 0);
        while (Time.SceneNow < end && looks < LooksPastCounters && !_goalView.IsInSight(item.GetRectCenterWorldPosition()))
        {
            if (_pictures.Signpost == null) Announce(item);
            yield return Wait.Seconds(SecondsBetweenLooks);
            looks = _cameraController.GetCamera().Shows(item.GetRectCenterWorldPosition()) ? looks + 1 : 0;
        }

        _pictures.RemoveSignpost(item.Definition);
        _watchedUntil[item] = Time.SceneNow + SecondsToWatch;
    }

    /// <param name="pixels">A part of the screen.</param>
    public bool IsAnyIn(Rect pixels)
    {
        foreach (var (item, until) in _watchedUntil)
        {
            if (Time.SceneNow >= until || !item.IsValidObj())
            {
                _watchedUntil.Remove(item);
                continue;
            }

            if (item.GetActiveMapItemCollider()?.GetScreenBox(_cameraController.GetCamera()).Overlaps(pixels) == true) return true;
        }

        return false;
    }
}
