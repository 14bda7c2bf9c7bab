using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>Leads all tweens that run by the clock.</summary>
internal sealed class TweenRunner : EngineSystem
{
    private readonly List<Tweener> _tweens = [];
    private readonly List<Tweener> _unseen = [];
    private readonly Dictionary<Type, Stack<Motion>> _idleMotions = [];

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Tweens, FrameStep.Layout];

    public override void Run(FrameStep step)
    {
        if (step == FrameStep.Layout)
        {
            ShowUnseen();
            return;
        }

        // What a callback starts here takes its first step in the next frame.
        var count = _tweens.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = _tweens[i];
            if (!tween.IsPart) RunSafely(tween, static tween => tween.Advance());
        }

        ForgetEnded();
    }

    /// <summary>Most end with their objects, but a delay that nobody owns would call into the run that has ended.</summary>
    public override void OnRunEnd() => DropAll();

    public void Add(Tweener tween)
    {
        if (tween.IsListed) return;
        tween.IsListed = true;
        _tweens.Add(tween);
    }

    /// <summary>
    /// It has a start of its own. Made after the step of the tweens, it would else be drawn for one frame as it was before: something that
    /// slides in would flash up at its goal.
    /// </summary>
    public void ShowBeforeDrawing(Tweener tween) => _unseen.Add(tween);

    public int Kill(object target, bool complete)
    {
        var killed = 0;
        for (var i = _tweens.Count - 1; i >= 0; i--)
        {
            var tween = _tweens[i];
            if (tween.IsPart || !tween.IsOn(target) || tween.State is TweenState.Finished or TweenState.Killed) continue;
            killed++;
            if (complete) tween.Complete();
            tween.Kill();
        }

        return killed;
    }

    public void DropAll()
    {
        for (var i = 0; i < _tweens.Count; i++) _tweens[i].Drop();
    }

    public TMotion TakeMotion<TMotion>() where TMotion : Motion, new() =>
        _idleMotions.TryGetValue(typeof(TMotion), out var idle) && idle.TryPop(out var motion) ? (TMotion)motion : new TMotion();

    public TMotion? FindMotion<TMotion>(TMotion asking, Func<TMotion, TMotion, bool> isWanted) where TMotion : Motion
    {
        for (var i = 0; i < _tweens.Count; i++)
            if (_tweens[i].FindMotion(asking, isWanted) is { } found) return found;
        return null;
    }

    public void TakeBack(Motion motion)
    {
        motion.Clear();
        if (!_idleMotions.TryGetValue(motion.GetType(), out var idle)) _idleMotions.Add(motion.GetType(), idle = []);
        idle.Push(motion);
    }

    private void ShowUnseen()
    {
        for (var i = 0; i < _unseen.Count; i++) RunSafely(_unseen[i], static tween => tween.ShowBeginning());
        _unseen.Clear();
    }

    private static void RunSafely(Tweener tween, Action<Tweener> run)
    {
        try
        {
            run(tween);
        }
        catch (Exception error)
        {
            tween.Drop();
            App.Log(error, tween.ToString());
        }
    }

    private void ForgetEnded()
    {
        var kept = 0;
        for (var i = 0; i < _tweens.Count; i++)
        {
            var tween = _tweens[i];
            tween.IsListed = !tween.IsPart && tween.State is TweenState.Playing or TweenState.Paused;
            if (tween.IsListed) _tweens[kept++] = tween;
        }

        _tweens.RemoveRange(kept, _tweens.Count - kept);
    }
}
