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

    /// <summary>None, and a line in the log, if there is no such template.</summary>
    public static Component? InstantiatePrefab(string name, Vector3 position, Transform parent)
    {
        if (Templates.Get(Prefabs + name) is not { } template)
        {
            App.Log(LogKind.Warning, $"Prefab {name} was not find.");
            return null;
        }

        var made = template.Create(parent);
        made.Transform.LocalPosition = position;
        return made;
    }

    public static Component? InstantiateUIPrefab(string prefabName, string prefabPath, Transform parent)
    {
        var made = InstantiatePrefab($"{prefabPath}/{prefabName}", Vector3.Zero, parent);
        if (made != null) (made.Object.Name, made.Transform.LocalScale) = (prefabName, Vector3.One);
        return made;
    }

    /// <summary>The whole picture, standing on the middle of its lower edge.</summary>
    public static Sprite GetSpriteFromTexture(Texture texture) =>
        new("", texture, new(0, 0, texture.Size.X, texture.Size.Y), new(0.5f, 0), pixelsPerUnit: 1);

    public static void SetSpriteFromTexture(SpriteRenderer renderer, Sprite sprite, int sortIndexInLayer, string? sortLayerName = null)
    {
        (renderer.Sprite, renderer.Order) = (sprite, sortIndexInLayer);
        if (sortLayerName != null) renderer.SortingLayer = sortLayerName;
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

    /// <summary>What follows the question mark. A name without one value has an empty one.</summary>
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

    public static float Remap(float value, float from1, float to1, float from2, float to2) =>
        ((value - from1) / (to1 - from1) * (to2 - from2)) + from2;
}
