using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>
/// When the story is told, the fog over the rest of the cove has nothing left to hide. It goes the next time that the player begins the
/// game there or comes home, after all other scenes: whoever has seen it wants to stay and look.
/// </summary>
public sealed class LastFog : IInitializable
{
    /// <summary>"false" on the server: the fog stays where the story has left it.</summary>
    public const string SettingKey = "ClearSkyEnabled";
    public const string Scene = "cs_clear_sky";
    private const float SecondsBetweenLooks = 15;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly CloudsController _clouds = null!;
    [Inject] private readonly CutscenePlayQueue _queue = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private bool _isQueued;

    public void Initialize()
    {
        _signalBus.Subscribe<MainSceneVisibleSignal>(Look);
        _signalBus.Subscribe<ExpeditionVisibleSignal>(Look);
    }

    private void Look()
    {
        if (_isQueued || !_mapLoadManager.IsActiveMapBase() || _clouds.IsLifted || !_storyAhead.IsTold) return;
        if (!_userManager.IsSettingOn(SettingKey, usual: true)) return;
        _isQueued = true;
        AwaitQuiet();
    }

    private void AwaitQuiet() => Tween.Delay(SecondsBetweenLooks, () =>
    {
        if (!_mapLoadManager.IsActiveMapBase()) _isQueued = false; // they'll be back
        else if (_popupManager.IsAnyPopupOpen() || !_queue.IsIdle) AwaitQuiet();
        else _queue.Enqueue(Scene, MapTypeHelper.BaseMapIndex);
    }).On(this);
}
