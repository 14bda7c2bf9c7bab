/*
 * Fits what is stored for the map "Base" to its new ground. Characters go to one spot, cleared
 * items and the camera's state are forgotten, and beds are shifted by a fixed offset for their
 * kind. Beds are looked for among the placements as well as among the farms and tree farms, and
 * the same Move serves both, so that the records go on agreeing. Decorations come last and are not
 * told apart by map.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>
/// The home island was built anew: its woods stand again, and the player's beds have moved with the ground. All decorations, wherever they
/// stood, are back in storage.
/// </summary>
public sealed class VersionPatch_1_9_5 : SavePatch
{
    private const string MAP_INDEX = "Base";

    private static readonly Move Farmbed = new("PlayerPlacedMapItem-Base-FarmBuilding-Farmbed", 0, 6);
    private static readonly Move Flowerbed = new("PlayerPlacedMapItem-Base-FarmBuilding-Flowerbed", 41, -1);
    private static readonly Move TreeFarmBed = new("PlayerPlacedMapItem-Base-TreeFarmBed-TreeFarmBed", 10, -31);

    public override Version PatchVersion { get; } = new(1, 9, 5);

    protected override void Change(IDataStorageModifier save)
    {
        // Without an entry for the map the loop runs over an empty list. The loops below do the
        // same.
        foreach (var character in save.Get<WispCharacterLastStatesByMapData>().CharacterLastStatesOfMap.GetValueOrDefault(MAP_INDEX)
            ?.CharacterLastStates ?? [])
            (character.X, character.Y) = (2, 77);
        save.Get<WispMapClearDictData>().MapClears.Remove(MAP_INDEX);
        save.Get<WispCameraLastStatesByMapData>().CameraLastStatesOfMap.Remove(MAP_INDEX);

        foreach (var thing in save.Get<WispMapPlacementsDictData>().MapPlacements.GetValueOrDefault(MAP_INDEX)?.Placements ?? [])
            MoveAlong(thing.MapItemDefinitionId, ref thing.X, ref thing.Y, Farmbed, Flowerbed, TreeFarmBed);
        foreach (var farm in save.Get<WispFarmsByMapData>().FarmsOfMapDict.GetValueOrDefault(MAP_INDEX)?.Farms ?? [])
            MoveAlong(farm.MapItemDefinitionId, ref farm.X, ref farm.Y, Farmbed, Flowerbed);
        foreach (var farm in save.Get<WispTreeFarmsByMapData>().TreeFarmsOfMapDict.GetValueOrDefault(MAP_INDEX)?.TreeFarms ?? [])
            MoveAlong(farm.MapItemDefinitionId, ref farm.X, ref farm.Y, TreeFarmBed);

        StoreAll(save.Get<WispDecorationData>());
    }

    /// <summary>
    /// The coordinates come by reference, so the record's own fields change. An id needs only to
    /// contain the name of a kind; a null id moves nothing. A flowerbed at (10, 20) goes to (51,
    /// 19).
    /// </summary>
    private static void MoveAlong(string? id, ref int x, ref int y, params ReadOnlySpan<Move> moves)
    {
        foreach (var move in moves)
            if (id?.Contains(move.Id, StringComparison.Ordinal) == true) (x, y) = (x + move.X, y + move.Y);
    }

    private static void StoreAll(WispDecorationData decoration)
    {
        // Slots and counts change together: an emptied slot with a count left over would keep an
        // item out of storage.
        foreach (var stand in decoration.DecorationItemSlots) (stand.State, stand.DecorationItemDefinitionId) = (0, null);
        foreach (var item in decoration.DecorationItems) item.PlacedCount = 0;
    }

    private sealed record Move(string Id, int X, int Y);
}
