namespace BrindleCove.MergeGame.Gateways;

/// <summary>The pictures of the things.</summary>
public interface ISpriteGateway : IGatewayModule
{
    /// <summary>By the template name of its definition; none while there is no such picture.</summary>
    Sprite? GetSprite(string templateName);
    Sprite? GetEventTokenSprite() => null;
}

/// <summary>Files of the content.</summary>
public interface IResourcesGateway : IGatewayModule
{
    /// <summary>Everything of that type below a path.</summary>
    IReadOnlyList<T> LoadAll<T>(string path) where T : class;
    T? Load<T>(string path) where T : class => null;
}

/// <summary>A text with its name.</summary>
public sealed record TextAsset(string Name, string Text);

/// <summary>Makes views from templates.</summary>
public interface IPrefabGateway : IGatewayModule
{
    /// <param name="path">Below the folder of the board's templates.</param>
    /// <param name="position">Local to the root.</param>
    /// <param name="root">What it hangs below.</param>
    /// <exception cref="InvalidOperationException">There is no such template.</exception>
    T InstantiatePrefab<T>(string path, Vector3 position, Transform root) where T : Component;
}

/// <summary>The tables of things, chains, generators and combiners.</summary>
public interface IDefinitionGateway : IGatewayModule
{
    T? GetDefinition<T>() where T : class;
}

/// <summary>Settings. What isn't set reads as 0 or none.</summary>
public interface IConfigurableGateway : IGatewayModule
{
    int GetIntVariable(string key);
    float GetFloatVariable(string key);
    string? GetStringVariable(string key);
}

public interface ILocalizationGateway : IGatewayModule
{
    string GetLocalizedString(string key);

    /// <param name="key">The text's key.</param>
    /// <param name="replacementList">Name and value in turns.</param>
    string GetLocalizedString(string key, params string[] replacementList);
}

public interface ISoundGateway : IGatewayModule
{
    void PlaySound(string soundAssetId, bool isLooped);
}
