namespace BrindleCove.Framework.Ui.Pools;

/// <summary>Knows from what a <see cref="SceneObjectGenerator{T}"/> makes its things.</summary>
public interface ITemplateProvider<T> where T : Component
{
    Template<T> Get();
}

/// <summary>Always the same.</summary>
public sealed class RawTemplateProvider<T>(Template<T> template) : ITemplateProvider<T> where T : Component
{
    public Template<T> Get() => template;
}
