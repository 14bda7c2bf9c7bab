namespace BrindleCove.Game.Map.Characters.Infos;

/// <summary>The sparks and drops of a thing in somebody's hands. They hang on the thing and go with it.</summary>
public sealed class CharacterItemVfxHandler : Component
{
    public List<SceneObject> VfxObjects { get; } = [];

    public void ActiveItemVfx(bool isActive)
    {
        foreach (var effect in VfxObjects.Where(effect => effect.IsAlive())) effect.SetActive(isActive);
    }

    public void DestroyAllVfx()
    {
        foreach (var effect in VfxObjects.Where(effect => effect.IsAlive())) effect.Destroy();
        VfxObjects.Clear();
    }

    protected override void OnDestroy() => DestroyAllVfx();
}
