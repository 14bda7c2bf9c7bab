/*
 * Shows an event's island as scenery with thumbnails standing in it. The builder makes the frame,
 * the scenery and a masked layer for the things, and has to set both properties before Show is
 * called. Show paints the scenery and then adds one image per thing; it removes none, so call it
 * once for each picture.
 */
using BrindleCove.Framework.Ui.Sprites;

namespace BrindleCove.Game.Live.Islands.Popup;

/// <summary>An island in a frame.</summary>
public sealed class IslandPicture : Component
{
    /// <summary>In narrow pictures things are smaller, or they would stand in front of each other.</summary>
    private const float NarrowShare = 0.8f;

    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;

    public Scenery Scenery { get; set; } = null!; // both are set by the builder
    public RectTransform Things { get; set; } = null!;

    public void Show(EventInfo island)
    {
        Scenery.Show(island.View.Sky, island.View.Hills, island.View.IsSnowing);
        foreach (var thing in island.View.Things) Add(thing);
    }

    private void Add(EventViewThing thing)
    {
        var size = Things.Rect.Size;
        // A picture is narrow below a ratio of 1.3. Inside its rim the 726 by 298 one has 714 by
        // 286, so a Height of 0.5 gives 143; the 494 by 482 one has 482 by 470, less than 1.3 *
        // 470 = 611, and gives 235 * 0.8 = 188.
        var height = size.Y * thing.Height * (size.X < size.Y * 1.3f ? NarrowShare : 1);
        var picture = ThingTemplate.Create(Things);
        picture.Sized(height, height);
        // With pivot and anchors at the foot, things grow upwards from where they stand: X counts
        // from the middle and Y from the lower edge, both as shares of the size.
        picture.RectTransform.Pivot = new(0.5f, 0);
        (picture.RectTransform.AnchorMin, picture.RectTransform.AnchorMax) = (new(0.5f, 0), new(0.5f, 0));
        picture.RectTransform.AnchoredPosition = new(size.X * thing.X, size.Y * thing.Y);
        _thumbnailProvider.SetSprite(picture, DynamicSpriteBundleNames.QUEST_THUMBNAILS_BUNDLENAME, thing.Picture);
    }

    /// <summary>
    /// KeepsAspect lets a thumbnail of another shape fit the square that Add gives it without being
    /// stretched.
    /// </summary>
    private static Template<Image> ThingTemplate { get; } = new("Thing", b =>
    {
        var picture = b.New<Image>("Thing");
        (picture.TakesTouches, picture.KeepsAspect) = (false, true);
        return picture;
    });
}

public static class IslandPictureBuilders
{
    private const float Rim = 6;

    public static IslandPicture IslandPicture(this Builder b, Component parent, float width, float height)
    {
        var frame = b.Inset(parent, width, height).Named("Island");
        var view = b.New<Scenery>("Scenery", frame.Transform).Sized(width - (2 * Rim), height - (2 * Rim)).CenteredAt(Align.MiddleCenter);
        view.TakesTouches = false;
        var picture = frame.Object.Add<IslandPicture>();
        (picture.Scenery, picture.Things) = (view, b.New<RectMask>("Things", view.Transform).Filling().Rect());
        return picture;
    }
}
