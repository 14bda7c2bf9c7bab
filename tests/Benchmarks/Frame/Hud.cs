using SkiaSharp;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>Thirty plates with a text each, about as much as the game shows over the map.</summary>
internal sealed class Hud
{
    private readonly SceneObject _object = new("Hud");
    private readonly List<(SKRect To, Sprite Sprite)> _plates = [];

    public Hud(Sprite[] sprites, Vector2I screen)
    {
        var canvas = _object.Add<Canvas>();
        for (var i = 0; i < 30; i++)
        {
            var (place, text, sprite) = (new Vector2((i % 6 * 300) - 750, (i / 6 * 200) - 400), $"{i * 137} / 300", sprites[i % 3]);
            Add(canvas, place, text, sprite);

            var size = new Vector2(100) * screen.Y / 1080f;
            var corner = (screen.ToVector2() / 2) + (place * screen.Y / 1080f) - (size / 2);
            _plates.Add((SKRect.Create(corner.X, corner.Y, size.X, size.Y), sprite));
        }
    }

    public void Show(bool on) => _object.SetActive(on);

    /// <summary>The same pictures as pieces of a batch of their own, which reads the pages that follow the map's.</summary>
    public IEnumerable<BareBatch.Item> Plates(IReadOnlyList<Texture> pages)
    {
        foreach (var (to, sprite) in _plates)
        {
            var from = sprite.TextureRect;
            yield return new(to, SKRect.Create(from.X, from.Y, from.Width, from.Height),
                BareBatch.PagesInCall + pages.ToList().IndexOf(sprite.Texture), uint.MaxValue);
        }
    }

    private static void Add(Canvas canvas, Vector2 place, string text, Sprite sprite)
    {
        var plate = new SceneObject("Plate", canvas.Transform).Add<Image>();
        plate.Sprite = sprite;
        plate.RectTransform.AnchoredPosition = place;
        var label = new SceneObject("Text", canvas.Transform).Add<Label>();
        label.Text = text;
        label.RectTransform.AnchoredPosition = place;
    }
}
