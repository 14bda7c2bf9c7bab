using System.Collections;
using BrindleCove.Game.Map.Characters.Figures;

namespace BrindleCove.Game.Map.Wildlife;

/// <summary>What the animals are made of.</summary>
public sealed class WildLifeTemplateManager : Manager
{
    /// <summary>They share the people's atlas. None if it can't be loaded.</summary>
    public SpriteAtlas? Pictures { get; private set; }

    /// <summary>None if no animal is called so.</summary>
    public Template<WildLifeItem>? GetTemplate(string templateName) => WildLifeTemplates.Find(templateName);

    protected override IEnumerator PreloadAssets()
    {
        LoadAsset<SpriteAtlas>(CharacterFigureManager.Bundle, CharacterFigureManager.Bundle, atlas => Pictures = atlas);
        yield return WaitForAssets();
    }
}
