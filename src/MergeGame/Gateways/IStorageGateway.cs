namespace BrindleCove.MergeGame.Gateways;

/// <summary>Keeps the board between visits.</summary>
public interface IStorageGateway : IGatewayModule
{
    void Save<T>(string keyPath, T data) { }
    T? Load<T>(string keyPath) => default;

    /// <summary>Writes the whole state down.</summary>
    void SaveWispData<T>(T data, bool isSync);

    /// <summary>
    /// As <see cref="SaveWispData"/>, but the writing may wait until something else is written. Called inside each change of the
    /// board that isn't saved at once, so that whatever is paid for it in the same call comes into the same save.
    /// </summary>
    void KeepWispData<T>(T data);

    /// <summary>What was saved last; a fresh state if there is none.</summary>
    T? LoadWispData<T>();
}
