using BrindleCove.Game.Buildings.Production.OnMap;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Merge.Hosting;

/// <summary>The building on the home island in which the table stands: a ruin like others, with a door once it is mended.</summary>
public static class NetLoft
{
    public const string Kind = "MapItem.NetLoft";

    public static void Register() => Templates.AddKind(Kind, (b, row) =>
    {
        var item = b.NewRestorable(row);
        item.AddBehaviour<NetLoftBehaviour>().Steam = b.Smoke(item);
        return item;
    });
}
