namespace BrindleCove.Game.Common.Features;

/// <summary>
/// Has something to tell the player when the game has started: a gift, a result, an offer. Whatever of the main scene has this
/// interface is asked once, when the loading screen has gone. The player waits until each such service has ended its start, so none may
/// wait for a connection; one that has failed says nothing. Windows belong into the queue.
/// </summary>
public interface IGreeting
{
    GreetingOrder Order { get; }
    void Greet();
}

/// <summary>Who speaks first. Which window comes first, its priority says: <see cref="Framework.Ui.Popups.PopupQueueOrders"/>.</summary>
public enum GreetingOrder
{
    /// <summary>What has gone wrong with their game.</summary>
    Loss,

    /// <summary>What the player has to know: a newer version, an answer from support.</summary>
    Notice,

    /// <summary>For whoever was away for long. Decides what those after it leave unsaid.</summary>
    Welcome,
    Gift,

    /// <summary>How something ended while the game was closed.</summary>
    Result,
    Offer,
}
