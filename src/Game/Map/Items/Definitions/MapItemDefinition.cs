using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Items.Definitions;

/// <summary>One thing placed on a map, by a designer or by the player. Two of them are the same when their ids are.</summary>
public sealed class MapItemDefinition : IEquatable<MapItemDefinition>
{
    public MapItemDefinition() { }

    public MapItemDefinition(string mapIndex, MapItemType itemType, string itemSubType, RectI rect)
    {
        MapIndex = mapIndex;
        ItemType = itemType;
        ItemSubType = itemSubType;
        Rect = rect;
    }

    /// <summary>None only until the maker has set it.</summary>
    public string? Id { get; set; }

    public string MapIndex { get; set; } = "";
    public MapItemType ItemType { get; set; }
    public string ItemSubType { get; set; } = "";
    public bool IsDestroyable { get; set; } = true;

    /// <summary>When somebody has cleared it, the game is saved at once. Until then it stands there, whatever saves say.</summary>
    public bool IsEssential { get; set; }

    /// <summary>Characters may walk here some day: once it is cleared, mended like a bridge or changed like the ice.</summary>
    public bool IsNavigatable { get; set; } = true;

    public bool IsRespawnable { get; set; }

    /// <summary>The cells it covers; its lowest corner is the main cell.</summary>
    public RectI Rect { get; set; }

    public int BaseSortingValue { get; set; }
    public bool Flipped { get; set; }
    public Vector3 PositionOffset { get; set; }
    public Vector3 ScaleOffset { get; set; }

    public static bool operator ==(MapItemDefinition? a, MapItemDefinition? b) => string.Equals(a?.Id, b?.Id, StringComparison.Ordinal);
    public static bool operator !=(MapItemDefinition? a, MapItemDefinition? b) => !(a == b);

    /// <summary>Takes up how its scene object stands: relative to the main cell, and to the usual size.</summary>
    public void SetTransformData(Vector3 localPosition, Vector3 localScale)
    {
        Flipped = localScale.X < 0;
        PositionOffset = new(localPosition.X - Rect.X, localPosition.Y, localPosition.Z - Rect.Y);
        ScaleOffset = localScale - (Flipped ? MapConstants.FlippedScale : Vector3.One);
    }

    /// <summary>Where its object stands on the map.</summary>
    public Vector3 GetLocalPosition() => new Vector3(Rect.X, 0, Rect.Y) + PositionOffset;

    public Vector3 GetLocalScale() => (Flipped ? MapConstants.FlippedScale : Vector3.One) + ScaleOffset;

    public Vector3 GetRectCenterWorldPosition() => new(Rect.Center.X, 0, Rect.Center.Y);

    public MapItemDefinition Clone() => (MapItemDefinition)MemberwiseClone();

    public bool Equals(MapItemDefinition? other) => this == other;
    public override bool Equals(object? obj) => obj is MapItemDefinition other && this == other;
    public override int GetHashCode() => Id?.GetHashCode(StringComparison.Ordinal) ?? 0;
    public override string ToString() => $"{Id} on {MapIndex} {Rect.Position}";
}
