using System.Collections;
using BrindleCove.Framework.Core.SceneObjects;

namespace BrindleCove.Framework.Backend.Routines;

/// <summary>A home for the routines of whoever has none. They end with the game.</summary>
public sealed class RoutineManager : Service
{
    private const float SecondsBetweenLooks = 0.2f;

    private readonly Dictionary<string, Routine> _routines = [];

    /// <summary>Calls back once, after that many seconds.</summary>
    public Routine Wait(float duration, Action callback) => this.CallAfterNSecond(duration, callback);

    /// <summary>Calls back as soon as the condition no longer holds; it is asked at once, then five times a second.</summary>
    public void WaitFor(Func<bool> sentence, Action callback)
    {
        StartRoutine(Run());

        IEnumerator Run()
        {
            while (sentence()) yield return Engine.Waiting.Wait.Seconds(SecondsBetweenLooks);
            callback();
        }
    }

    /// <summary>Calls at once and then every period, as long as the condition holds.</summary>
    public void RepeatFor(Func<bool> sentence, float period, Action callback, Action? endCallback = null) =>
        StartRoutine(VelMonoExtensions.repeatForRoutine(sentence, period, callback, endCallback));

    /// <summary>False if the key is taken. It stays taken when the routine has ended, until somebody stops or removes it.</summary>
    public bool RegisterAndStartRoutine(string routineKey, IEnumerator routine)
    {
        if (_routines.ContainsKey(routineKey)) return false;
        _routines.Add(routineKey, StartRoutine(routine));
        return true;
    }

    public bool StopRegisteredRoutine(string routineKey)
    {
        if (!_routines.Remove(routineKey, out var routine)) return false;
        routine.Stop();
        return true;
    }

    /// <summary>Frees the key and lets the routine run on.</summary>
    public bool RemoveRegisteredRoutine(string routineKey) => _routines.Remove(routineKey);

    public void StopAllRegisteredRoutines()
    {
        foreach (var routine in _routines.Values) routine.Stop();
        _routines.Clear();
    }
}
