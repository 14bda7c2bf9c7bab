namespace BrindleCove.Game.Map.TimerItems;

/// <summary>Where this is bound, nobody plays: what would stay for a while only stays for good, and has no clock over it.</summary>
public sealed class TimelessIsland;
