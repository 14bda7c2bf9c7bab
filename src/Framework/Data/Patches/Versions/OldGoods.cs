namespace BrindleCove.Framework.Data.Patches.Versions;

/// <summary>Things that several patches give, by their numbers in the save.</summary>
internal static class OldGoods
{
    public const string RESOURCE_ITEM_HEARTH_OF_FIRE = "4740";
}
