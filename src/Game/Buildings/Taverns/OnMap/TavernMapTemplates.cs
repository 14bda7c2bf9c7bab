/*
 * Registers the template that builds a tavern as a restorable map item with a TavernItemBehaviour
 * on it.
 */
using BrindleCove.Game.Buildings.Production.OnMap;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Taverns.OnMap;

/// <summary>How taverns stand on islands.</summary>
internal static class TavernMapTemplates
{
    public const string Tavern = "MapItem.Tavern";

    public static void Register() => Templates.AddKind(Tavern, NewTavern);

    private static MapItem NewTavern(Builder b, AssetRow row)
    {
        var item = b.NewRestorable(row);
        // Arrow and smoke are handed over right here, because RefreshView uses Smoke without
        // asking whether it is there.
        var tavern = item.AddBehaviour<TavernItemBehaviour>();
        (tavern.ReadyArrowTemplate, tavern.Smoke) = (ArrowTemplates.WorldArrowPrefab, b.Smoke(item));
        return item;
    }
}
