namespace BrindleCove.Game.Buildings;

/// <summary>What the player learns from an order of the market or the port.</summary>
internal static class OrderExperience
{
    /// <param name="coins">What everything that it asks for is worth.</param>
    /// <param name="percent">The usual share of that.</param>
    /// <param name="margin">How far it may be from the usual, in percent of it.</param>
    public static int Draw(int coins, int percent, int margin)
    {
        var usual = (float)(coins * percent);
        var most = margin / 100f * usual;
        return (int)(Chance.Play.Next(usual - most, usual + most) / 100);
    }
}
