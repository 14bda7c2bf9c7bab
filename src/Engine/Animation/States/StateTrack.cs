using BrindleCove.Engine.Animation.Clips;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Animation.States;

/// <summary>One state of a player after the other.</summary>
internal sealed class StateTrack(StatePlayer player)
{
    private StateRun _present = new();
    private StateRun _before = new();
    private Request? _request;
    private bool _wasStill;
    private int _newsHeard = -1;

    private readonly record struct Request(string State, float? From, Action<AnimationEnd>? Ended);

    public StateInfo Info => _present.Info(player.Speed);

    public void Ask(string state, float? from, Action<AnimationEnd>? ended)
    {
        var replaced = _request?.Ended;
        _request = new(state, from, ended);
        player.Tell(replaced, AnimationEnd.Replaced);
    }

    /// <summary>Starts over, except for what was asked for.</summary>
    public void Forget() => (_present, _before) = (new(), new());

    /// <summary>Hands over those who wait for an end that won't come now.</summary>
    public void GiveUp(List<Action<AnimationEnd>> waiting)
    {
        if (_present.Ended is { } present) waiting.Add(present);
        if (_request?.Ended is { } asked) waiting.Add(asked);
        _present.Ended = null;
        if (_request is { } request) _request = request with { Ended = null };
    }

    public void EnterAsked()
    {
        if (_request is not { } request) return;
        _request = null;
        if (request.From == null && request.State == _present.Name) return;
        if (Enter(request.State, request.From, request.Ended)) return;
        if (_request == null) _request = request; // for when the object wakes
        else player.Tell(request.Ended, AnimationEnd.Replaced);
    }

    public void EnterFirst(State? first)
    {
        if (_present.Name == "" && first != null) Enter(first.Name, null, null);
    }

    /// <param name="seconds">At the speed of the player.</param>
    /// <param name="byHand">A state that was entered in this frame moves too.</param>
    public void Advance(float seconds, bool byHand)
    {
        var run = _present;
        if (run.Name == "") return;
        if (byHand || run.EnteredIn != player.Frame)
        {
            run.Age += seconds;
            run.Clip.Advance(seconds * run.Speed);
        }

        PlayOut(run);
    }

    /// <summary>Answers whether the pose may have changed since the last call.</summary>
    public bool IsMoving()
    {
        var isStill = _present.Name == "" || ((_present.Clip.HasEnded || _present.Clip.Clip.Length <= 0) && FadeWeight >= 1);
        var moves = !isStill || !_wasStill;
        _wasStill = isStill;
        return moves;
    }

    /// <summary>It has played out what it plays, and nothing leads on from there.</summary>
    public bool IsAtRest =>
        _request == null && (_present.Name == "" || (_present.Clip.HasEnded && (_present.State == null || _newsHeard == player.News)));

    public void Mix(Pose pose)
    {
        if (_present.Name == "") return;
        var weight = FadeWeight;
        if (weight < 1) pose.Mix(_before.Clip.Clip, _before.Clip.Time, 1 - weight);
        pose.Mix(_present.Clip.Clip, _present.Clip.Time, weight);
    }

    private float FadeWeight => _present.State?.FadeIn is > 0 and var fade && _before.Name != "" ? Math.Min(1, _present.Age / fade) : 1;

    /// <summary>Calls what came due, in order. Any of it may lead elsewhere.</summary>
    private void PlayOut(StateRun run)
    {
        do
        {
            while (run.Clip.TakeEvent(out var due))
            {
                player.Call(due);
                if (IsInterrupted(run)) return;
            }

            if (!run.Clip.EndRound()) break;
            TellEnd(run);
            if (IsInterrupted(run)) return;
        }
        while (run.Clip.Loops);

        if (FindPassage(run) is { } next) Enter(next, null, null);
        else if (run.Clip.HasEnded && run.State?.Next is { } then) Enter(then, null, null);
    }

    private bool IsInterrupted(StateRun run) => _present != run || !player.IsAlive();

    private void TellEnd(StateRun run)
    {
        if (!run.Clip.Loops) Leave(run);
        var ended = run.Ended;
        run.Ended = null;
        player.Tell(ended, run.IsMissing ? AnimationEnd.Missing : AnimationEnd.Finished);
    }

    private void Leave(StateRun run)
    {
        if (run.Name == "" || run.HasLeft) return;
        run.HasLeft = true;
        player.TellLeft(run.Info(player.Speed));
    }

    /// <summary>Answers false if whoever heard of the end of the last one has switched the object off.</summary>
    private bool Enter(string name, float? from, Action<AnimationEnd>? ended)
    {
        var old = _present;
        Leave(old);
        var replaced = old.Ended;
        old.Ended = null;
        player.Tell(replaced, AnimationEnd.Replaced);
        if (!player.IsOn) return false;
        if (_present != old && _present.Name != "") // whoever heard of it has entered another state at once
        {
            player.Tell(ended, AnimationEnd.Replaced);
            return true;
        }

        var state = player.Graph.Find(name);
        var clip = player.ClipOf(name, state);
        if (state == null || (clip == null && ended != null)) player.WarnOfMissing(name);
        (_before, _present) = (old, new()); // never one that was there before: it tells who looks whether they were interrupted
        _present.Start(name, state, clip, from ?? player.StartOf(state), player.Frame);
        _present.Ended = ended;
        (_wasStill, _newsHeard) = (false, -1);
        player.TellEntered(_present.Info(player.Speed));
        return true;
    }

    /// <summary>None opens by itself, so each piece of news is looked at once in a state.</summary>
    private string? FindPassage(StateRun run)
    {
        if (run.State == null || _newsHeard == player.News) return null;
        _newsHeard = player.News;
        return player.FindOpen(run.State.Passages);
    }
}
