namespace BrindleCove.MergeGame.Library;

/// <summary>What is done otherwise than in <see cref="MiniUtils"/>, and what only stands here.</summary>
public static class Utils
{
    /// <summary>It has the size and turn of its template in the world, whatever those of its parent are.</summary>
    public static Component? InstantiateSceneObject(ITemplate? obj, Vector3 position, Transform parent)
    {
        var made = MiniUtils.InstantiateSceneObject(obj, position, parent: null);
        made?.Transform.SetParent(parent);
        made?.Transform.LocalPosition = position;
        return made;
    }

    /// <param name="prefabName">What the object is called.</param>
    /// <param name="prefabPath">Of the template itself, not of its folder.</param>
    /// <param name="parent">What it hangs below.</param>
    public static Component? InstantiateUIPrefab(string prefabName, string prefabPath, Transform parent) =>
        MiniUtils.MakeForInterface(prefabName, prefabPath, parent);

    /// <returns>What lies between the last two numbers as the value does between the first two.</returns>
    public static float Remap(float value, float from1, float to1, float from2, float to2) =>
        ((value - from1) / (to1 - from1) * (to2 - from2)) + from2;
}
