namespace BrindleCove.Game.Common.Company;

/// <summary>Hears of the player's letters, from <see cref="IMessageManager.AddDelegate"/> on.</summary>
public interface IMessageSubscriber
{
    /// <param name="messageList">New ones, oldest first.</param>
    void MessageArrived(IReadOnlyList<WispMessageInfo> messageList);

    /// <summary>The server has taken one that the player has sent.</summary>
    /// <param name="toFriend">The receiver's app user id.</param>
    void MessageSent(WispMessageBase payload, string toFriend, WispMessageType messageType) { }
}
