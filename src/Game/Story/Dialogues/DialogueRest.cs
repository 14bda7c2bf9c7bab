/*
 * Locks the map's interactions for half a second after each DialogueFinishedSignal. Begin enters
 * Name in both lock bins and sets the end time; OnUpdate removes it from both once that time is
 * reached.
 */
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>Somebody who taps through a dialogue often taps once too often. For a moment after it the map doesn't mind.</summary>
public sealed class DialogueRest : Component
{
    private const string Name = "DialogueRest";
    private const float Seconds = 0.5f;

    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;

    /// <summary>
    /// Null means that no lock is held. Begin therefore adds Name only then, and otherwise just
    /// moves the end: dialogues finishing at 10.0 and 10.3 unlock the map once, at 10.8.
    /// </summary>
    private double? _end;

    protected override void OnCreate() => Listen<DialogueFinishedSignal>(Begin);

    protected override void OnUpdate()
    {
        if (_end is not { } end || Time.UnscaledNow < end) return;
        _end = null;
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().Remove(Name);
        _mapInteractionManager.GetOtherInteractionsLockBin().Remove(Name);
    }

    private void Begin()
    {
        if (_end == null)
        {
            _mapInteractionManager.GetAllMapItemInteractionsLockBin().Add(Name);
            _mapInteractionManager.GetOtherInteractionsLockBin().Add(Name);
        }

        _end = Time.UnscaledNow + Seconds;
    }
}
