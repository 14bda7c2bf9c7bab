using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.MessageService;

namespace BrindleCove.Game.Common.Company;

/// <summary>
/// The player's letter box on the server: gifts, news of their clan and their orders, and what the people write who help players.
/// </summary>
public interface IMessageManager : IService
{
    /// <summary>Seconds between two looks while nobody waits for a letter.</summary>
    const float UsualCheckPeriod = 60;

    /// <summary>The same while the player is where letters change what they see.</summary>
    const float EagerCheckPeriod = 5;

    /// <param name="messages">New ones, oldest first.</param>
    delegate void MessageArrivedEvent(IReadOnlyList<WispMessageInfo> messages);

    event MessageArrivedEvent MessageArrived;

    /// <summary>Tells the subscriber of letters that come and go. None is ignored.</summary>
    void AddDelegate(IMessageSubscriber? subscriber);
    void RemoveDelegate(IMessageSubscriber? subscriber);

    /// <summary>The box has been looked into since the game began.</summary>
    bool IsMessagesFetched { get; }

    /// <summary>Looks into the box again and again.</summary>
    void StartMessageSync();
    void StopMessageSync();

    /// <summary>Seconds between two looks.</summary>
    float CheckMessagePeriod { get; set; }

    /// <summary>Looks once, now. Nothing happens without a connection, or while it looks already.</summary>
    void CheckMessages();

    /// <summary>
    /// Those of a type that nobody has removed, in the order in which they came. Only their arrival asks for their age: none leaves the box
    /// because it has grown old there.
    /// </summary>
    IReadOnlyList<WispMessageInfo> GetMessages(WispMessageType type);

    /// <summary>It has done its work: as soon as that is saved, nobody sees it again.</summary>
    /// <param name="immediateCheck">Tells the server at once instead of at the next look.</param>
    void RemoveMessage(WispMessageInfo messageInfo, bool immediateCheck);

    /// <param name="targetWispAppId">The receiver's app user id.</param>
    void Send(
        WispMessageBase payload, string targetWispAppId, WispMessageType type, Action<MIDResponse> callback, Action<ApiException> error);

    /// <summary>Sends it, or keeps it until it can be sent.</summary>
    /// <param name="isScheduled">Told whether it was kept.</param>
    void SendOrSchedule(WispMessageBase payload, string targetWispAppId, WispMessageType type, Action<bool> isScheduled);
}
