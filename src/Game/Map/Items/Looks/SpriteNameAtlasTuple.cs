namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>Names a sprite in an atlas that the map holds.</summary>
public readonly record struct SpriteNameAtlasTuple(string SpriteName, string AtlasName);
