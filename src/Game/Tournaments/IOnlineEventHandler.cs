namespace BrindleCove.Game.Tournaments;

/// <summary>One kind of contest. The main scene waits for all of them.</summary>
public interface IOnlineEventHandler : IService;
