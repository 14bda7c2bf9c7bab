using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Common.Live;

/// <summary>One kind of contest.</summary>
public interface IOnlineEventHandler : INeededForPlay;
