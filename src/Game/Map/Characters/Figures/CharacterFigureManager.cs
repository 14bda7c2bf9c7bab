using System.Collections;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Map.Characters.Figures;

/// <summary>How people are drawn: their parts and joints, and the movements that they share.</summary>
public sealed class CharacterFigureManager : Manager
{
    public const string Bundle = "characters";

    /// <summary>All figures that are drawn in parts. Two people may share one.</summary>
    public static readonly IReadOnlyList<string> FigureNames = ["Maren", "Arlen", "Tobo", "Bram", "Fenn", "Roon"];

    public const string ShadowSlot = "shadow";

    private readonly Dictionary<string, RigShape> _shapes = new(StringComparer.Ordinal);
    private SpriteAtlas _pictures = null!; // PreloadAssets sets all of these
    private Clip[] _clips = [];

    public override IReadOnlyList<IService?> GetDependencies() => [];

    /// <summary>Gives a rig its body, with the shadow apart: it lies below all things of the map.</summary>
    /// <exception cref="InvalidOperationException">Nobody has drawn such a figure.</exception>
    public void Dress(Rig rig, SpriteRenderer shadow, string figure)
    {
        var shape =
            _shapes.GetValueOrDefault(figure) ?? throw new InvalidOperationException($"No figure \"{figure}\" in the bundle \"{Bundle}\"");
        rig.Become(shape, _pictures, _clips);
        rig.SetPart(ShadowSlot, null);
        shadow.Sprite = _pictures.Get(figure.ToLowerInvariant() + MapItemPicture.ShadowEnding);
    }

    /// <summary>The pictures of somebody who has no parts.</summary>
    /// <param name="name">Who they are.</param>
    /// <param name="spriteNames">The sprite of each look.</param>
    /// <exception cref="InvalidOperationException">Nobody has drawn one of them.</exception>
    public SpriteAtlas GetLooks(string name, IReadOnlyDictionary<string, string> spriteNames) => new(spriteNames.ToDictionary(
        look => look.Key,
        look => _pictures.Get(look.Value)
            ?? throw new InvalidOperationException($"No picture \"{look.Value}\" for \"{name}\" in the bundle \"{Bundle}\"")), []);

    /// <summary>Of a tool or another part.</summary>
    public Sprite? GetPicture(string name) => _pictures.Get(name);

    /// <summary>The states of somebody who walks at that pace.</summary>
    public StateGraph CreateStates(Gait gait) => CharacterStates.Create(name => Array.Find(_clips, clip => clip.Name == name), gait);

    protected override IEnumerator PreloadAssets()
    {
        foreach (var name in FigureNames)
        {
            LoadAsset<RigShape>(Bundle, name, shape =>
            {
                if (shape != null) _shapes[name] = shape;
            });
        }

        LoadAsset<SpriteAtlas>(Bundle, Bundle, pictures => _pictures = pictures!);
        LoadAllAssets<Clip>(Bundle, clips => _clips = clips ?? []);
        yield return WaitForAssets();
        if (_pictures == null || _shapes.Count < FigureNames.Count) SetState(ServiceState.Failed);
    }
}
