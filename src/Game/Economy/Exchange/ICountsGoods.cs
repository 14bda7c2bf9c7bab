namespace BrindleCove.Game.Economy.Exchange;

/// <summary>
/// A service of the main scene that counts what the player gets whenever it hears of it. It signs itself in by having this interface, and
/// listens once its start has ended: goods that were on their way when the game ended wait for that.
/// </summary>
public interface ICountsGoods : IService;
