using BrindleCove.Game.Map.Characters;

namespace BrindleCove.Tools.Designer.People;

/// <summary>Reads how somebody is built, once.</summary>
public sealed class AnimationTestManager : Manager
{
    private readonly Dictionary<string, Template<CharacterController>> _templates = new(StringComparer.Ordinal);

    public override IReadOnlyList<IService?> GetDependencies() => [];

    /// <summary>Calls back with that as soon as it is there, and never for somebody whom the content doesn't know.</summary>
    public void SpawnCharacter(CharacterModel model, Action<Template<CharacterController>> completed)
    {
        var name = model.TemplateName;
        if (_templates.TryGetValue(name, out var known))
        {
            completed(known);
            return;
        }

        LoadAsset<Template<CharacterController>>(CharacterManager.BundleOf(name), name, template =>
        {
            if (template == null) return;
            _templates.TryAdd(name, template); // whoever has asked in the meantime gets the same one
            completed(_templates[name]);
        });
    }
}
