using System.Collections;
using System.Globalization;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.MergeGame.Library;

/// <summary>Small tools, most of them for boards to come: objects, sprites, times, enumerations and addresses.</summary>
public static class MiniUtils
{
    private const string Prefabs = "Prefabs/";
    private const int NoExclusion = int.MaxValue;

    public static T? GetAssetAtPath<T>(string path) where T : class => Assets.Resource<T>(path);
    public static IReadOnlyList<T> GetArrayOfAssetsAtPath<T>(string path) where T : class => Assets.Resources<T>(path.TrimEnd('/'));

    public static SceneObject CreateSceneObject(string name, Vector3 position, Transform parent)
    {
        var made = new SceneObject(name, parent);
        made.Transform.LocalPosition = position;
        return made;
    }

    /// <summary>None, and a line in the log, if there is nothing to make it from.</summary>
    public static Component? InstantiateSceneObject(ITemplate? obj, Vector3 position, Transform? parent)
    {
        if (obj == null)
        {
            App.Log(LogKind.Warning, "The template of an object is null.");
            return null;
        }

        var made = obj.Create(parent);
        made.Transform.LocalPosition = position;
        return made;
    }

    /// <inheritdoc cref="InstantiateSceneObject"/>
    public static Component? InstantiatePrefab(string name, Vector3 position, Transform parent) =>
        FindPrefab(name) is { } template ? InstantiateSceneObject(template, position, parent) : null;

    /// <summary>It stands where its template puts it.</summary>
    public static Component? InstantiateUIPrefab(string prefabName, string prefabPath, Transform parent) =>
        MakeForInterface(prefabName, $"{prefabPath}/{prefabName}", parent);

    /// <summary>The whole picture, standing on the middle of its lower edge.</summary>
    public static Sprite GetSpriteFromTexture(Texture texture) =>
        new("", texture, new(0, 0, texture.Size.X, texture.Size.Y), new(0.5f, 0), pixelsPerUnit: 1);

    public static void SetSpriteFromTexture(SpriteRenderer renderer, Texture texture, int sortIndexInLayer, string? sortLayerName = null) =>
        SetSpriteFromTexture(renderer, GetSpriteFromTexture(texture), sortIndexInLayer, sortLayerName);

    public static void SetSpriteFromTexture(SpriteRenderer renderer, Sprite sprite, int sortIndexInLayer, string? sortLayerName = null)
    {
        (renderer.Sprite, renderer.Order) = (sprite, sortIndexInLayer);
        if (sortLayerName != null) renderer.SortingLayer = sortLayerName;
    }

    /// <summary>Shows a picture as large as it fits into the given size. Without such a picture all stays as it is.</summary>
    public static void SetSpriteOfImage(Image image, string spritePath, Vector2 ratioRect)
    {
        if (GetAssetAtPath<Sprite>("Textures/" + spritePath) is not { } sprite) return;
        image.Sprite = sprite;
        image.RectTransform.SetSize(sprite.Size * Math.Min(ratioRect.X / sprite.Size.X, ratioRect.Y / sprite.Size.Y));
    }

    /// <summary>Lays the same picture side by side, to the right and upwards, as long as another begins inside the given size.</summary>
    public static void TileSprite(SpriteRenderer spriteObj, Vector2 amount)
    {
        if (spriteObj.Sprite is not { Area: { Width: > 0, Height: > 0 } area }) return;
        for (var x = 0; x * area.Width < amount.X; x++)
        {
            for (var y = 0; y * area.Height < amount.Y; y++)
                if ((x, y) != (0, 0)) CopyBeside(spriteObj, new(x * area.Width, y * area.Height, 0));
        }
    }

    /// <summary>What the main camera sees, in units of the world.</summary>
    public static Rect ScreenRect()
    {
        var camera = Camera.Main ?? throw new InvalidOperationException("No camera looks at anything");
        var (from, to) = (camera.ScreenToWorld(Vector2.Zero), camera.ScreenToWorld(camera.PixelSize));
        return Rect.Between(from.AsVector2(), to.AsVector2());
    }

    /// <param name="target">What is placed. Its depth stays.</param>
    /// <param name="center">The middle of the view.</param>
    /// <param name="x">From 0 at the left to 1 at the right.</param>
    /// <param name="y">From 0 at the bottom to 1 at the top.</param>
    public static void SetPositionRelativeToCenter(Transform target, Vector3 center, float x, float y)
    {
        var size = ScreenRect().Size;
        target.Position = new(center.X + (size.X * (x - 0.5f)), center.Y + (size.Y * (y - 0.5f)), target.Position.Z);
    }

    public static void ResizeSpriteByScreenWidth(SpriteRenderer sprite)
    {
        var size = sprite.Transform.LocalScale;
        sprite.Fit(ScreenRect().Size.X);
        sprite.Transform.LocalScale = size with { X = sprite.Transform.LocalScale.X };
    }

    /// <summary>For types without a name: the second argument only shows which one is meant.</summary>
    public static T CastType<T>(object obj, T type) => (T)obj;

    public static string GetPersistentFilePath(string fileName) => Path.Combine(GameLoop.Current.Host.DataFolder, fileName);

    /// <summary>Any number from the first up to, but not including, the second. Beside the excluded one there must be another.</summary>
    public static int GetRandom(int from, int to, int exclude = NoExclusion)
    {
        int drawn;
        do drawn = Chance.Play.Next(from, to);
        while (drawn == exclude);
        return drawn;
    }

    /// <summary>"12:34:56".</summary>
    public static string ChangeTimeValueToHMSValue(int seconds) =>
        string.Create(CultureInfo.InvariantCulture, $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}");

    /// <summary>Hours and minutes from an hour on, minutes and seconds below.</summary>
    public static string ChangeTimeValueToHMSValueShort(int seconds) => seconds >= 3600
        ? string.Create(CultureInfo.InvariantCulture, $"{seconds / 3600:00}:{seconds / 60 % 60:00}")
        : string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:00}:{seconds % 60:00}");

    /// <summary>"1*h 2*m 5*s", without what is 0. Minutes and seconds bring their blank along: " 5*s".</summary>
    public static string ChangeTimeValueToTimeString(int seconds)
    {
        var (hours, minutes, rest) = (seconds / 3600, seconds / 60 % 60, seconds % 60);
        return string.Create(CultureInfo.InvariantCulture,
            $"{(hours > 0 ? $"{hours}*h" : "")}{(minutes > 0 ? $" {minutes}*m" : "")}{(rest > 0 ? $" {rest}*s" : "")}");
    }

    public static float GetPercent(float value, float limit) => value * 100 / limit;
    public static int FloatToRoundInt(float value) => (int)MathF.Round(value);
    public static T[] EnumToArray<T>() where T : struct, Enum => Enum.GetValues<T>();
    public static T GetRandomEnum<T>() where T : struct, Enum => EnumToArray<T>()[Chance.Play.Next(0, EnumToArray<T>().Length)];

    public static IEnumerator Wait(float duration)
    {
        for (var passed = 0f; passed < duration; passed += Time.Delta) yield return null;
    }

    /// <summary>True also if one of them is empty.</summary>
    public static bool CheckListHasSameElement<T>(IReadOnlyCollection<T> list1, IReadOnlyCollection<T> list2) =>
        list1.Count == 0 || list2.Count == 0 || list1.Intersect(list2).Any();

    public static string EscapeURL(string? url) => url == null ? "Null" : Uri.EscapeDataString(url);

    /// <summary>What follows the question mark, or everything without one. A name that hasn't exactly one value has an empty one.</summary>
    public static Dictionary<string, string> GetUrlParameters(string url)
    {
        var parameters = new Dictionary<string, string>(StringComparer.Ordinal);
        var text = Uri.UnescapeDataString(url);
        foreach (var piece in text[(text.IndexOf('?') + 1)..].Split('&'))
            parameters[piece.Split('=')[0]] = piece.Split('=') is [_, var value] ? value : "";
        return parameters;
    }

    /// <summary>What comes before the question mark; nothing without one.</summary>
    public static string GetBaseUrl(string url) =>
        Uri.UnescapeDataString(url) is var text && text.IndexOf('?') is > 0 and var end ? text[..end] : "";

    internal static Component? MakeForInterface(string name, string path, Transform parent)
    {
        var made = FindPrefab(path)?.Create(parent);
        if (made != null) (made.Object.Name, made.Transform.LocalScale) = (name, Vector3.One);
        return made;
    }

    private static ITemplate? FindPrefab(string name)
    {
        var template = Templates.Get(Prefabs + name);
        if (template == null) App.Log(LogKind.Warning, $"Prefab {name} was not find.");
        return template;
    }

    private static void CopyBeside(SpriteRenderer original, Vector3 offset)
    {
        var copy = new SceneObject(original.Object.Name, original.Transform.Parent).Add<SpriteRenderer>();
        (copy.Sprite, copy.FlipX, copy.Material, copy.Tint) = (original.Sprite, original.FlipX, original.Material, original.Tint);
        (copy.SortingLayer, copy.Order) = (original.SortingLayer, original.Order);
        var place = original.Transform;
        (copy.Transform.LocalPosition, copy.Transform.LocalRotation) = (place.LocalPosition + offset, place.LocalRotation);
        copy.Transform.LocalScale = place.LocalScale;
    }
}
