using BrindleCove.Game.Features;

namespace BrindleCove.Game.Tournaments;

/// <summary>One kind of contest.</summary>
public interface IOnlineEventHandler : INeededForPlay;
