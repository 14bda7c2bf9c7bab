using BrindleCove.Game.Hud;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Buttons that a lesson has hidden stay so for a moment. The next one often hides them, too, and they would only flash up in between.</summary>
public sealed class LessonCurtain : Component
{
    private const string LockName = nameof(LessonCurtain);
    private const float Seconds = 4;

    /// <summary>Counters come at once: rewards fly there.</summary>
    private static readonly HudAreaType[] Buttons = [HudAreaType.Map, HudAreaType.Clan, HudAreaType.Dynamite, HudAreaType.Shortcuts];

    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;

    private double? _end;

    /// <param name="hidden">What the lesson has kept out of sight.</param>
    /// <param name="isSceneNext">Rewards come later, after a scene that hides everything.</param>
    public void Hold(IEnumerable<HudAreaType> hidden, bool isSceneNext)
    {
        foreach (var area in isSceneNext ? hidden : hidden.Intersect(Buttons)) _hudController.AddHideLock(LockName, area);
        _end = Time.UnscaledNow + Seconds;
    }

    /// <summary>A lesson has begun that says itself what is in sight.</summary>
    public void Open()
    {
        if (_end == null) return;
        _end = null;
        _hudController.RemoveHideLockFromAll(LockName);
    }

    protected override void OnUpdate()
    {
        if (_end < Time.UnscaledNow && _cutscenePlayQueue.IsIdle) Open();
    }
}
