/*
 * Reads and writes one coordinate of a transform at a time, and walks the tree it stands in. The
 * setters read a whole vector, swap one part through the Replace helpers or a with expression, and
 * assign it back. The tree methods either climb the Parent links until there is none, or go down
 * through Children. Nothing is kept between calls.
 */
namespace BrindleCove.Framework.Core.SceneObjects;

/// <summary>Single coordinates of a transform, and its place in the tree.</summary>
public static class VelTransformExtensions
{
    public static float GetPositionX(this Transform transform) => transform.Position.X;
    public static float GetPositionY(this Transform transform) => transform.Position.Y;
    public static float GetPositionZ(this Transform transform) => transform.Position.Z;

    /// <summary>
    /// Vector3 is a value, so a changed coordinate counts only once the whole vector is assigned to
    /// the property again. The other two go back just as they were read.
    /// </summary>
    public static void SetPositionX(this Transform transform, float value) => transform.Position = transform.Position.ReplaceX(value);
    public static void SetPositionY(this Transform transform, float value) => transform.Position = transform.Position.ReplaceY(value);
    public static void SetPositionZ(this Transform transform, float value) => transform.Position = transform.Position.ReplaceZ(value);

    public static void SetLocalPositionX(this Transform transform, float value) =>
        transform.LocalPosition = transform.LocalPosition.ReplaceX(value);

    public static void SetLocalPositionY(this Transform transform, float value) =>
        transform.LocalPosition = transform.LocalPosition.ReplaceY(value);

    public static void SetLocalPositionZ(this Transform transform, float value) =>
        transform.LocalPosition = transform.LocalPosition.ReplaceZ(value);

    public static void SetLocalScaleX(this Transform transform, float value) => transform.LocalScale = transform.LocalScale.ReplaceX(value);
    public static void SetLocalScaleY(this Transform transform, float value) => transform.LocalScale = transform.LocalScale.ReplaceY(value);
    public static void SetLocalScaleZ(this Transform transform, float value) => transform.LocalScale = transform.LocalScale.ReplaceZ(value);

    /// <summary>
    /// The two other angles are written back as EulerAngles reports them at this moment.
    /// </summary>
    public static void SetEulerX(this Transform transform, float degrees) =>
        transform.EulerAngles = transform.EulerAngles.ReplaceX(degrees);
    public static void SetEulerY(this Transform transform, float degrees) =>
        transform.EulerAngles = transform.EulerAngles.ReplaceY(degrees);
    public static void SetEulerZ(this Transform transform, float degrees) =>
        transform.EulerAngles = transform.EulerAngles.ReplaceZ(degrees);

    public static void SetAnchoredPositionX(this RectTransform transform, float value) =>
        transform.AnchoredPosition = transform.AnchoredPosition with { X = value };

    public static void SetAnchoredPositionY(this RectTransform transform, float value) =>
        transform.AnchoredPosition = transform.AnchoredPosition with { Y = value };

    /// <summary>The children go before the frame is drawn, and stand there until then.</summary>
    public static void RemoveChildren(this Transform parent)
    {
        // Walks the copied list, so the loop doesn't depend on how Children changes meanwhile.
        foreach (var child in parent.GetChildrenList()) child.Object.Destroy();
    }

    /// <summary>"MainCanvas/PopupContainer/Button".</summary>
    public static string GetHierarchyPath(this Transform transform) =>
        string.Join("/", transform.GetHierarchyPathList().Select(step => step.Object.Name));

    /// <summary>From the root down to the transform itself.</summary>
    public static List<Transform> GetHierarchyPathList(this Transform transform)
    {
        var path = new List<Transform>();
        // Climbing yields Button, PopupContainer, MainCanvas; the reversal puts the root first.
        // The transform itself is always in the list, so a root gives a list of one.
        for (var step = transform; step != null; step = step.Parent) path.Add(step);
        path.Reverse();
        return path;
    }

    /// <summary>A copy, safe to walk while children come and go.</summary>
    public static List<Transform> GetChildrenList(this Transform transform) => [.. transform.Children];

    public static bool IsSelfAndParentActive(this Transform transform)
    {
        // Asks each object for its own switch, starting with the transform's. A single inactive
        // ancestor is enough for false, even if everything below it is switched on.
        for (var step = transform; step != null; step = step.Parent)
            if (!step.Object.ActiveSelf) return false;
        return true;
    }

    /// <summary>Depth first, but all direct children are tried before any of them is searched.</summary>
    public static Transform? FindDeepChild(this Transform aParent, string aName)
    {
        // A direct child wins over a deeper one of the same name. Otherwise the first child's
        // whole subtree is searched before the second child's, so the order of siblings decides
        // between equal names further down.
        if (aParent.Find(aName) is { } direct) return direct;
        foreach (var child in aParent.Children)
            if (child.FindDeepChild(aName) is { } deeper) return deeper;
        return null;
    }

    /// <summary>Whether the other rectangle lies inside, edges included. Negative sizes count to the other side.</summary>
    public static bool Includes(this RectI thisRect, RectI other) =>
        Covers(thisRect.X, thisRect.XMax, other.X, other.XMax) && Covers(thisRect.Y, thisRect.YMax, other.Y, other.YMax);

    /// <summary>
    /// Puts the ends in order first, because a negative size makes the far end the smaller one. A
    /// span from 5 to 2 counts as 2 to 5: it covers 3 to 5, but not 3 to 6.
    /// </summary>
    private static bool Covers(int from, int to, int otherFrom, int otherTo) =>
        Math.Min(otherFrom, otherTo) >= Math.Min(from, to) && Math.Max(otherFrom, otherTo) <= Math.Max(from, to);
}
