namespace BrindleCove.Game.Map.State;

/// <summary>Small named states of single items that outlive the game: how something looks, whether it was claimed.</summary>
public interface IMapItemCustomStateDataManager : IService
{
    bool CustomStateExists(string mapIndex, string mapItemDefinitionId, string key);

    /// <summary>None where it was never set.</summary>
    string? GetCustomState(string mapIndex, string mapItemDefinitionId, string key);

    /// <summary>Replaces an older value and saves; fires <see cref="CustomStateAddedSignal"/> if asked to.</summary>
    void AddCustomState(string mapIndex, string mapItemDefinitionId, string key, string value, bool notify);

    /// <summary>Fires the signal with the stored value, if there is one.</summary>
    void NotifyCustomState(string mapIndex, string mapItemDefinitionId, string key);

    /// <summary>Fires the signal and stores nothing.</summary>
    void NotifyCustomState(string mapIndex, string mapItemDefinitionId, string key, string value);

    void RemoveCustomState(string mapIndex, string mapItemDefinitionId, string key);
}
