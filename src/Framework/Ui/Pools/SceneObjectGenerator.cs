namespace BrindleCove.Framework.Ui.Pools;

/// <summary>Makes scene objects from a template.</summary>
public sealed class SceneObjectGenerator<T>(Template<T> template, Transform parent) : IGenerator<T> where T : Component
{
    public Transform DefaultGenerationParent { get; } = parent;

    /// <summary>Where the next one is made.</summary>
    public Transform GenerationParent { get; set; } = parent;

    public T Generate() => Generate(GenerationParent);
    public T Generate(Transform parent) => template.Create(parent);
    public void ResetGenerationParent() => GenerationParent = DefaultGenerationParent;
}
