namespace BrindleCove.Framework.Data.Patches.Versions;

/// <summary>Things that several patches give, by their numbers in the save.</summary>
internal static class OldGoods
{
    public const string HearthOfFire = "4740";
}
