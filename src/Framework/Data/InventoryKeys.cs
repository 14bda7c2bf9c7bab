using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data;

/// <summary>Under which key <see cref="WispInventoryData"/> counts a thing.</summary>
public static class InventoryKeys
{
    public static string Of(int subType) => subType.ToString(CultureInfo.InvariantCulture);
}
