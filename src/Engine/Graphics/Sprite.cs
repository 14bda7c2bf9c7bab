using System.Numerics;
using System.Runtime.Intrinsics;
using BrindleCove.Engine.Assets;
using BrindleCove.Engine.Graphics.Loading;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Graphics;

/// <summary>A named piece of a texture.</summary>
public sealed class Sprite : INamedAsset
{
    /// <summary>
    /// A cell of the map is a diamond 128 pixels wide, and its width in units is the square root of 2. The content build has a number of
    /// its own, so that it needn't paint everything anew whenever this file changes; a test holds the two together.
    /// </summary>
    public const float WorldPixelsPerUnit = 90.50967f;

    public Sprite(
        string name, Texture texture, Rect textureRect, Vector2 pivot, Insets border = default, float pixelsPerUnit = WorldPixelsPerUnit)
    {
        Name = name;
        Texture = texture;
        TextureRect = textureRect;
        Pivot = pivot;
        Border = border;
        PixelsPerUnit = pixelsPerUnit;
        Area = new(-Pivot.X * Size.X / PixelsPerUnit, -Pivot.Y * Size.Y / PixelsPerUnit, Size.X / PixelsPerUnit, Size.Y / PixelsPerUnit);
        Across = Vector256.Create(Area.X, Area.X, Area.XMax, Area.XMax, Area.XMax, Area.XMax, Area.X, Area.X);
        Upwards = Vector256.Create(Area.YMax, Area.YMax, Area.YMax, Area.YMax, Area.Y, Area.Y, Area.Y, Area.Y);
        Picks = Vector256.Create(textureRect.X, textureRect.Y, textureRect.XMax, textureRect.Y, textureRect.XMax, textureRect.YMax,
            textureRect.X, textureRect.YMax);
    }

    public string Name { get; }
    public Texture Texture { get; }

    /// <summary>In pixels.</summary>
    public Vector2 Size => TextureRect.Size;

    /// <summary>The point that stands on the object's place, from (0, 0) lower left to (1, 1) upper right.</summary>
    public Vector2 Pivot { get; }

    /// <summary>Its place in the texture in pixels, measured from the upper left corner as in picture files.</summary>
    public Rect TextureRect { get; }

    /// <summary>The sides that a nine-slice picture doesn't stretch, in pixels.</summary>
    public Insets Border { get; }

    /// <summary>How many pixels make one unit of the world, or of the interface.</summary>
    public float PixelsPerUnit { get; }

    /// <summary>How it moves in the world by itself. The interface shows it at rest.</summary>
    public Motion Motion { get; init; }

    /// <summary>
    /// The corners of what is painted of it, in units of the world from the pivot. None for most pictures of the interface.
    /// </summary>
    public Vector2[]? Outline { get; init; }

    /// <summary>Where it isn't air. None for most pictures of the interface.</summary>
    public PaintedSquares? Painted { get; init; }

    /// <summary>Drawn over it in the world, each with its own motion.</summary>
    public IReadOnlyList<SpritePart> Parts { get; internal set; } = [];

    /// <summary>What it covers round its pivot, in units of the world, y upwards.</summary>
    public Rect Area { get; }

    /// <summary>
    /// How far its corners are from the pivot, each number twice, for x and y of a place: upper left, upper right, lower right, lower left.
    /// </summary>
    internal Vector256<float> Across { get; }
    internal Vector256<float> Upwards { get; }

    /// <summary>The same corners in the texture.</summary>
    internal Vector256<float> Picks { get; }

    /// <summary>False while the picture is still being read: nothing is drawn until then.</summary>
    public bool IsReady => Texture.Image != null;

    /// <summary>Its picture is in a file and hasn't been read yet. Whoever asks lets it be read.</summary>
    internal bool IsOnItsWay => Texture is FileTexture { Image: null };

    /// <summary>Lets its picture be read from now on, and not when it is first drawn.</summary>
    public void ReadAhead() => _ = Texture.Image;

    /// <summary>The whole texture as one sprite.</summary>
    public static Sprite Of(Texture texture, string name = "") =>
        new(name, texture, new Rect(0, 0, texture.Size.X, texture.Size.Y), new Vector2(0.5f));

    object INamedAsset.Named(string name) =>
        new Sprite(name, Texture, TextureRect, Pivot, Border, PixelsPerUnit)
        {
            Motion = Motion,
            Parts = Parts,
            Outline = Outline,
            Painted = Painted,
        };

    public override string ToString() => Name;
}
