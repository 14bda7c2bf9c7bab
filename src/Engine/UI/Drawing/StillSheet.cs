using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>
/// A texture as large as the window, with the pieces of the interface that stand still. Each lies there where it is seen; if something
/// else has that place, anywhere else.
/// </summary>
internal sealed class StillSheet : IDisposable
{
    /// <summary>Pixels between two places that are tried.</summary>
    private const int Step = 32;

    private readonly List<StillPicture> _pictures = [];
    private readonly RenderTexture _texture = new(1, 1);

    public Texture Texture => _texture;

    /// <summary>Something is to be painted in the next frame.</summary>
    public bool HasNew { get; private set; }

    /// <summary>Paints what has come since the last frame.</summary>
    public void Prepare(Vector2I size, GRContext? graphics)
    {
        if (_texture.Size != size)
        {
            Forget(static _ => true);
            _texture.Resize(size.X, size.Y);
        }

        if (!HasNew) return;
        HasNew = false;
        _texture.DrawOver(graphics, canvas =>
        {
            foreach (var picture in _pictures)
            {
                if (picture is { IsPainted: false, IsGone: false }) Paint(canvas, picture);
            }
        });
    }

    /// <summary>It gets a place, if there is any that nothing else needs which is still seen. It is painted in the next frame.</summary>
    public void Keep(StillPicture picture, int frame)
    {
        var bounds = SKRectI.Ceiling(picture.BoundsIn(_texture.Size), outwards: true);
        bounds.Intersect(new(0, 0, _texture.Size.X, _texture.Size.Y));
        var area = new RectI(bounds.Left, bounds.Top, bounds.Width, bounds.Height);
        Forget(other => other.IsGone || other == picture);
        if (FindRoom(area, frame) is not { } room) return;

        Forget(other => other.Room.Overlaps(room));
        (picture.Area, picture.Room) = (area, room);
        _pictures.Add(picture);
        HasNew = true;
    }

    /// <summary>It has moved: the texture would show it within its old borders.</summary>
    public void LetGo(StillPicture picture)
    {
        picture.IsPainted = false;
        _pictures.Remove(picture);
    }

    public void Dispose() => _texture.Dispose();

    private RectI? FindRoom(RectI area, int frame)
    {
        if (IsFree(area, frame)) return area;
        for (var y = 0; y + area.Height <= _texture.Size.Y; y += Step)
        {
            for (var x = 0; x + area.Width <= _texture.Size.X; x += Step)
            {
                var room = area with { X = x, Y = y };
                if (IsFree(room, frame)) return room;
            }
        }

        return null;
    }

    private bool IsFree(RectI room, int frame)
    {
        foreach (var other in _pictures)
        {
            if (other.Room.Overlaps(room) && other.LastFrame >= frame - 1) return false;
        }

        return true;
    }

    private void Paint(SKCanvas canvas, StillPicture picture)
    {
        var (area, room) = (picture.Area, picture.Room);
        var place = picture.Place.ToWindow(_texture.Size);
        (place.TransX, place.TransY) = (place.TransX + room.X - area.X, place.TransY + room.Y - area.Y);
        canvas.Save();
        canvas.ClipRect(room.ToDrawing());
        canvas.Clear();
        canvas.SetMatrix(place);
        canvas.DrawPicture(picture.Picture);
        canvas.Restore();
        picture.IsPainted = true;
    }

    private void Forget(Predicate<StillPicture> which)
    {
        foreach (var picture in _pictures) picture.IsPainted &= !which(picture);
        _pictures.RemoveAll(which);
    }
}
