using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Present;

/// <summary>A present is out of sight.</summary>
/// <param name="Package">What was in it.</param>
/// <param name="IsAnswered">It was taken or left. Else something that came between has closed it.</param>
public sealed record PresentClosedSignal(Package Package, bool IsAnswered);
