namespace BrindleCove.Game.Company.Friends.Gifts;

/// <summary>A friend has sent something, or several have.</summary>
public sealed record GiftReceivedSignal;

/// <summary>Agreed upon for whoever sends something to all friends at once. The game as it is has no such button.</summary>
public sealed record GiftSendAllSignal;

/// <summary>A friend asks for something, or several do.</summary>
public sealed record GiftRequestReceivedSignal;

/// <summary>The player has what a friend has sent.</summary>
public sealed record GiftAcceptedSignal;

/// <summary>What a friend has asked for is on its way.</summary>
public sealed record GiftRequestAcceptedSignal;
