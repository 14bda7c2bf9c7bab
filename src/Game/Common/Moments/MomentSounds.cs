namespace BrindleCove.Game.Common.Moments;

/// <summary>What one hears at moments that several features have. All other sounds are named where they are played.</summary>
public static class MomentSounds
{
    /// <summary>What the player has tried can't be done.</summary>
    public const string FailedSound = "failedAction";
    public const string LockSound = "lockOpen";

    /// <summary>Something is done, and gets its tick.</summary>
    public const string TickSound = "tickLand";
    public const string DeliverySound = "orderDeliver";
    public const string SaleSound = "inventorySell";
    public const string PencilSound = "pencilWrite";

    /// <summary>The sea chart unrolls, or a window as large.</summary>
    public const string UnrollSound = "expeditionOpen";
}
