/*
 * Asks the provider for its template at each call, so a provider may change it in between.
 * SceneObjectPool redirects GenerationParent for a single Get and then resets it, while
 * DefaultGenerationParent stays the home of idle things.
 */
namespace BrindleCove.Framework.Ui.Pools;

/// <summary>Makes scene objects from a template.</summary>
public sealed class SceneObjectGenerator<T>(ITemplateProvider<T> templateProvider, Transform parent) : IGenerator<T> where T : Component
{
    public SceneObjectGenerator(Template<T> template, Transform parent) : this(new RawTemplateProvider<T>(template), parent) { }

    public Transform DefaultGenerationParent { get; } = parent;

    /// <summary>Where the next one is made.</summary>
    public Transform GenerationParent { get; set; } = parent;

    public T Generate() => Generate(GenerationParent);
    public T Generate(Transform parent) => templateProvider.Get().Create(parent);
    public void ResetGenerationParent() => GenerationParent = DefaultGenerationParent;
}
