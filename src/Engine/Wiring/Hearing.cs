/*
 * Keeps subscriptions in two lists, so that those for the active time can be ended on their own,
 * again and again, while End closes both.
 */
namespace BrindleCove.Engine.Wiring;

/// <summary>What a component listens to.</summary>
internal sealed class Hearing
{
    private readonly List<Subscription> _lasting = [];
    private readonly List<Subscription> _whileActive = [];

    public void Add(Subscription subscription, bool isWhileActive) => (isWhileActive ? _whileActive : _lasting).Add(subscription);

    public void EndActive() => End(_whileActive);

    public void End()
    {
        EndActive();
        End(_lasting);
    }

    private static void End(List<Subscription> subscriptions)
    {
        foreach (var subscription in subscriptions) subscription.End();
        // Emptied, so that a later call doesn't end the same ones again.
        subscriptions.Clear();
    }
}
