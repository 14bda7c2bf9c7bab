namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Places that take one picture at a time, so that several don't land on each other.</summary>
public sealed class RewardTweenSlotHandler : Component
{
    private readonly HashSet<Transform> _taken = [];

    /// <summary>The first one is also for those who come when all are taken.</summary>
    public IReadOnlyList<Transform> Slots { get; set; } = []; // set by the template

    /// <param name="duration">Seconds for which the place is taken.</param>
    public Transform GetSlot(float duration)
    {
        if (Slots.FirstOrDefault(slot => !_taken.Contains(slot)) is not { } free) return Slots[0];
        _taken.Add(free);
        Tween.Delay(duration, () => _taken.Remove(free)).Unscaled().On(this);
        return free;
    }
}
